// One picture over the whole screen that fades between colours. A fade that is begun while another runs goes on from the
// colour shown, so nothing jumps.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"
#include "engine/data/Geometry.h"

namespace engine { class Image; }

namespace Qm {

// Everything static does nothing, and reads as a white fade that doesn't run, while there is no manager.
class FadeManager : public SingletonBehaviour<FadeManager> {
    COMPONENT(FadeManager, Component)

    Ref<Image> mImage;
    Color mColorBase, mColorStart, mColorGoal;
    double mSecLimit = 0, mSecTimer = 0;
    bool mIsFade = false;

    void OnCreated() override;
    void OnUpdate() override;

    void startFade(Color goal, double seconds);
    void step(double delta);

public:
    static constexpr float DEFAULT_FADE_SEC = 0.5f;

    static void StartFade(Color goal, double seconds);
    static void FadeOut(double seconds);    // covers the screen
    static void FadeIn(double seconds);     // uncovers it
    static bool IsFade();
    static Color GetImageColor();
    static Color GetFadeColor();
    static void SetFadeColor(Color color);
    static void SetFadeRaycastTarget(bool on);    // whether the picture catches touches
    static bool IsFadeRaycastTarget();
};

}    // namespace Qm
