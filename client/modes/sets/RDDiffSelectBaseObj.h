// A set begins here: the player chooses how hard it will be, and whether to spend a headband on it, which multiplies its points. Who has
// earned the hardest sets finds them in the place of the second hardest.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/sets/RDCommon.h"
#include "engine/ui/Pointer.h"

namespace engine { class Text; class Toggle; }
class RDOssanNavigatorObj;

// A mark that tells about the headband when it's touched.
class RDDeterminationObj : public Component, public PointerClickHandler {
    COMPONENT(RDDeterminationObj, Component)

    Ref<Object> _baloonRoot;

    void OnEnabled() override { _baloonRoot->SetActive(false); }
    void OnPointerClick(const PointerEvent&) override;
};

class RDDiffSelectBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(RDDiffSelectBaseObj, Component)

    using LEVEL = RDCommon::LEVEL;

    std::vector<Ref<Object>> _levelPlates;             // by level
    std::vector<Ref<Text>> _consumeGpTexts;
    Ref<Text> _chickenRestValue, _superStageCountdown, _superStageRemaining;
    Ref<Object> _chickenPlateMaskObj;                  // none is left
    Ref<Text> _determinationHasValue, _streakNum;
    Ref<Toggle> _determinationToggle;
    Ref<Object> _determinationMaskImage;               // it is chosen
    Ref<RDOssanNavigatorObj> _ossan;

    void show();
    Routine enter();
    Routine slidePlates(bool isIn);
    Answer<bool> confirm(LEVEL level);

    Routine OnLevelPlateButtonClicked(int level);
    Routine OnClickRevertToAdvanced();
    void OnCheckDeterminationToggle(bool on);

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(enter()); }
    bool HasFooter() const override { return false; }
    void OnClickBackButton() override;
};
