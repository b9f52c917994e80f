// What the ladder's ranks bring: at the end of a term by rank and level, and once for who reaches a rank for the first time.
#pragma once

#include "client/common/events/EventPopup.h"
#include "client/common/events/RewardData.h"

namespace engine { class Image; class ScrollView; class Text; }

namespace VsRewards {

std::vector<EventCommon::RewardData> Of(std::uint32_t group);          // of each kind its sum
std::string WithNextTerm(std::string_view textId);                     // {0} its day and {1} its time, as the player's clock has them
float PlaceToSee(float middle, float list, float view);                // of a list, so that this is in the middle of its view: 1 is its top

}    // namespace VsRewards

// A rank, with its levels.
class VsModeRewardInfo : public Component {
    COMPONENT(VsModeRewardInfo, Component)

    Ref<Image> _imgStadiumRankIcon;
    Ref<Text> _txtStadiumRank, _txtRankDown;
    Ref<Object> _objNowRank, _objNotAttain;        // marks: it's the player's; he has never been there. A layout may leave them out
    Ref<Object> _objRankDownTop;
    std::vector<Ref<Object>> _rankRewards;
    Ref<Object> _levelItem;                        // two rewards, and the level's text

public:
    void Setup(std::uint32_t rank);
};

// What is there for who reaches a rank.
class VsModeAttainRewardInfo : public Component {
    COMPONENT(VsModeAttainRewardInfo, Component)

    Ref<Image> _imgStadiumRankIcon;
    Ref<Text> _txtStadiumRank, _txtRewardName;
    Ref<Object> _reward, _objGetItem;              // the player has got it

public:
    void Setup(std::uint32_t rank);
};

// Both, in a window with two tabs. It opens where the player stands.
class VsModeTopPopupObj : public EventPopup {
    COMPONENT(VsModeTopPopupObj, EventPopup)

    Ref<Toggle> _rankTab;
    Ref<ScrollView> _rankList, _attainList;
    Ref<VsModeRewardInfo> _rankItem;
    Ref<VsModeAttainRewardInfo> _attainItem;
    Ref<Text> _txtDescription;

    Ref<Object> _ownRow;

    void scrollNowRank(bool = true);               // again with each change of the tab

public:
    void Setup();
    Routine Show();
};

// Who has reached a new rank sees what it brings.
class VsModeResultRewardInfo : public WindowPopup {
    COMPONENT(VsModeResultRewardInfo, WindowPopup)

    Ref<VsModeRewardInfo> _rank;
    Ref<Text> _txtWarning;
    Ref<Object> _btnOk;

public:
    Routine Show(std::uint32_t rank);
    void OnBackKeyRecieved() override { OnClickButton(OK); }
};
