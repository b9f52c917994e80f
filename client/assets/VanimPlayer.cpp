/*
 * Fills a missing path from the object's name, then fits the height if loading succeeds.
 */
#include "client/assets/VanimPlayer.h"

STORED(VanimPlayer, Path, UseAdditionalColor, FitHeight)

void VanimPlayer::OnStart() {
    if (Path.empty()) Path = Owner()->Name();
    if (Load({.path = Path, .additionalColor = UseAdditionalColor})) FitForHeight(FitHeight);
}
