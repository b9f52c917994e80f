// The camp: three matches with their tasks, the bonus that the last one has brought, and the way to the practice menu.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/camp/CPCommon.h"
#include "client/workdata/enums/Camp.h"

namespace engine { class Image; class Text; }
class ImageSelecter;
class NumberPlate;
class StageAnimation;

// What the next match brings more. Both halves of the ribbon come in from the sides.
class CPBonusTelopObj : public Component {
    COMPONENT(CPBonusTelopObj, Component)

    Ref<Object> _upper, _lower;
    Ref<Text> _nameText, _explainText;
    Ref<ImageSelecter> _ground;                        // of ordinary ones, and of big ones

public:
    void Show(CSDEF::CAMP::BONUS_CAT bonus);
};

class CPTopBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(CPTopBaseObj, Component)

    struct MatchPlate {
        Ref<Object> rect;
        Ref<Text> missionText, consumeGpText;
        RECORD(rect, missionText, consumeGpText)
    };
    std::vector<MatchPlate> _plates;                   // from the easy one on
    Ref<Object> _disable;                              // over them, while there are no matches
    Ref<NumberPlate> _campCoinPlate;
    Ref<Text> _limitText;
    Ref<Object> _limit;                                // all that tells of the time left
    Ref<Object> _animRoot;
    Ref<StageAnimation> _anim;
    Ref<CPBonusTelopObj> _bonusTelop;

    EventCommon::State _state{};
    Running _leavingPlates;

    void updateInfo();
    std::vector<Ref<Object>> matches() const;          // that there are
    Answer<bool> getEventDataProc();                   // false: the player is led away
    Routine enter();
    Routine bonusStagingProc(CSDEF::CAMP::BONUS_CAT bonus);

    void OnMatchButtonClicked(int difficulty);
    void OnCampMenuButtonClicked();
    void OnHelpButtonClicked();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(enter()); }
    bool IsBusy() const override;
    void OnClickBackButton() override;

    bool StartDisappearMatchPlate();                   // false: none are there
    bool IsBusyDisappearMatchPlate() const { return bool(_leavingPlates); }
};
