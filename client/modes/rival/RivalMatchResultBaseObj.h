// After a match against a rival: the challenges that were met count up, the boxes that its points have reached open, and a list says where
// each reward went.
#pragma once

#include "client/framework/scene/PlainScreen.h"

namespace engine { class Text; }
class EpGauge;
class RivalMatchEpBoxVanimObj;
class RivalMatchMissionInfo;
class RivalMatchTreasureTextInfo;

class RivalMatchResultBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(RivalMatchResultBaseObj, Component)

    std::vector<Ref<RivalMatchMissionInfo>> _missions;
    Ref<Text> _txtSumPt, _txtTotalPt;                  // of this match, and all
    Ref<Object> _over;                                 // in place of the challenges of an event that is over
    Ref<EpGauge> _gauge;
    std::vector<Ref<RivalMatchEpBoxVanimObj>> _boxAnimes;      // by reward
    Ref<Object> _objTreasureTextTop;                   // the list
    Ref<RivalMatchTreasureTextInfo> _treasureTemplate;
    Ref<Object> _okButton;

    std::size_t _missionNum = 0;                       // that the rival had
    Counted _opening;                                  // boxes

    Routine play();
    Routine countMissions();
    Routine countUp(Ref<Text> text, std::uint32_t from, std::uint32_t to);
    void onReward(std::size_t number) { Start(openBox(number)); }
    Routine openBox(std::size_t number);

    Routine OnClickOk();

public:
    Answer<bool> Setup() override;
    bool HasFooter() const override { return false; }
    void OnAppearSceneEnd() override { Start(play()); }
    void OnClickBackButton() override { Start(OnClickOk()); }
};
