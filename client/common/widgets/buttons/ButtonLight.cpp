/*
 * Builds a mask with a streak of light in it under a button, and moves the streak through it from
 * top to bottom. Add() returns the light and not the mask; switching that object on starts sweep()
 * through OnEnabled.
 */
#include "client/common/widgets/buttons/ButtonLight.h"

#include "engine/anim/Motion.h"
#include "engine/asset/Resources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"

STORED(ButtonLight)

constexpr double PLAY_TIME = 0.5, DELAY_TIME = 1.5;        // seconds: of a sweep, and before each

Ref<Object> ButtonLight::Add(Ref<Object> button) {
    // ButtonSpriteChanger finds this object by its name.
    const auto mask = NewObject("ImageMask", button);
    mask->Place().Fill();
    const auto shape = mask->Add<Image>();
    shape->SetCatchesTouches(false);
    if (const auto image = button->Get<Image>()) {
        shape->SetSprite(image->GetSprite());
        shape->SetType(image->Type());
    }
    mask->Add<Mask>()->SetVisible(false);

    const auto light = NewObject("ImageLight", mask);
    light->Place().Fill();
    const auto streak = light->Add<Image>();
    streak->SetSprite(Resources::Load<Sprite>("ui/Obj_eff_btn01_03"));
    streak->SetCatchesTouches(false);
    light->Add<ButtonLight>();
    return light;
}

void ButtonLight::OnEnabled() { Start(sweep()); }

Routine ButtonLight::sweep() {
    for (;;) {
        const float height = Place().Size().y;
        Place().SetAnchoredPosition({0, height});
        co_await Seconds(DELAY_TIME);
        // The move adds to the position, so a tween left over from the last round would carry it
        // too far.
        StopTweens(Owner());
        // At a height of 80 it goes from 80 to -80, from just above the mask to just below it.
        Move(Owner(), Way::ADD, {.y = -2 * height}, {.seconds = PLAY_TIME, .ease = "easeOutQuart"});
        co_await Seconds(PLAY_TIME);
    }
}
