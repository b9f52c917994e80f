/*
 * Sizes the image on its own object once, at the start.
 */
#include "client/common/widgets/AutoImageSetNativeSize.h"

#include "engine/ui/Image.h"

STORED(AutoImageSetNativeSize)

void AutoImageSetNativeSize::OnStart() {
    if (const auto image = Owner()->Get<Image>()) image->SetNativeSize();
}
