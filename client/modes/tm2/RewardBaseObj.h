// What the cup brings, page by page: the draw at its end, rewards for places, coins for matches, and rewards for scores.
#pragma once

#include "client/modes/tm2/BaseObj.h"

class ButtonAction;
class EventRewardList;
class ImageSelecter;
class SnapScrollRect;
namespace engine { class Image; class Text; class Toggle; }

namespace tm2 {

class RewardBaseObj : public BaseObj {
    COMPONENT(RewardBaseObj, BaseObj)

    Ref<SnapScrollRect> _Snap;
    std::vector<Ref<Toggle>> _ButtonToggle;            // its pages, as REWARD_INDEX has them
    std::vector<Ref<Image>> _medals;                   // of the player's club: gold, silver, bronze
    Ref<Toggle> _forSupporters;                        // places also bring them something
    Ref<Object> _pageRanks, _pageGifts;
    Ref<EventRewardList> _ranks, _gifts, _matches, _scores;
    Ref<Text> _TxtNotice;

    void OnClickToggle();
    void OnClickRankToggle();
    void onPageIndexChanged(int page);

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override;
    void OnClickBackButton() override;
};

// The draw: once, after the last day. The better the place, the better its level.
class RewardGachaObj : public Component, public ISubObj {
    COMPONENT(RewardGachaObj, Component)

    std::string _StrUrlHelp;
    Ref<ButtonAction> _ButtonAction;
    Ref<ImageSelecter> _levelHeader, _levelBody;       // none is 0; the first one goes out with the draw
    Ref<Text> _TxtEnd, _TxtBanner, _TxtName, _TxtIntro, _TxtRankName, _TxtRank, _TxtNext;

    void OnStateChanged() override;
    void OnClickGacha();
    Routine DoGacha();
    void OnClickHelp();
    Routine DispHelp();
};

}    // namespace tm2
