/*
 * Shows the next object of a ring wherever the screen is pressed, so that quick taps can overlap.
 */
#include "client/common/widgets/moving/RippleGenerator.h"

#include "client/assets/VanimPlayer.h"
#include "engine/device/Input.h"
#include "engine/ui/Canvas.h"

STORED(RippleGenerator, tapVanim)

void RippleGenerator::OnStart() {
    std::erase_if(tapVanim, [](auto& object) { return !object; });
    for (const auto object : tapVanim) object->SetActive(false);
}

void RippleGenerator::OnUpdate() {
    if (!Input::WentDown() || tapVanim.empty()) return;
    const auto object = tapVanim[targetCount++ % tapVanim.size()];
    const bool wasActive = object->IsOn();
    object->SetActive(true);
    object->Place().SetPosition(ScreenToLocal(*object->Parent(), Input::Position()));
    // After a full round an object may still be on, and its animation has to be sent back by hand.
    if (const auto player = object->Get<VanimPlayer>(); player && wasActive) player->GoToAndPlay(Vanim::ROOT, 0);
}
