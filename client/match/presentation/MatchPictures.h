// Loads the pictures that the display shows into the match's data: cards and what shines on them, senses, seals, stamps, emblems.
#pragma once

#include "client/match/playback/PlayerID.h"

namespace match {

Routine LoadMatchPictures(Ref<Component> owner);           // all at once; of cards those that begin
Routine LoadCardPicture(PlayerID player);                  // of one who comes on

}    // namespace match
