/*
 * Follows the Toggle on the same object, which must be there, by enabling one of two images.
 */
#include "client/common/widgets/buttons/ToggleGraphicChanger.h"

#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"

STORED(ToggleGraphicChanger, _onImage, _offImage)

void ToggleGraphicChanger::OnStart() {
    const auto toggle = Owner()->Get<Toggle>();
    toggle->Changed.Add({this, &ToggleGraphicChanger::show});
    // Shows the state at the start without waiting for a change.
    show(toggle->IsOn());
}

void ToggleGraphicChanger::show(bool on) {
    if (_onImage) _onImage->SetEnabled(on);
    if (_offImage) _offImage->SetEnabled(!on);
}
