// What a league gives, and which cards of the player's deck a special one doesn't admit: windows over its main screen and over the entry.
#pragma once

#include "client/framework/dialog/WindowPopup.h"

class CardView;
class EventRewardPopup;
class LeagueSpecialRewardObj;
namespace engine { class Image; class ScrollView; class Text; }

// A card that may not play.
class LeagueMainPlayerCardInfo : public Component {
    COMPONENT(LeagueMainPlayerCardInfo, Component)

    Ref<CardView> _objCardView;
    Ref<Image> _imgFrame;
    Ref<Text> _txtTotalEtc;

public:
    void setCardInfo(std::uint32_t cardId, bool bKira);
};

class LeagueTargetPlayerPopup : public WindowPopup {
    COMPONENT(LeagueTargetPlayerPopup, WindowPopup)

    Ref<ScrollView> _list;
    Ref<LeagueMainPlayerCardInfo> _card;

    void OnClickGoFormation();

public:
    void Show(const std::vector<std::uint64_t>& userCardIds);
};

class LeagueMainPopupObj : public Component {
    COMPONENT(LeagueMainPopupObj, Component)

    Ref<EventRewardPopup> _rewards;
    Ref<LeagueSpecialRewardObj> _specialRewards;   // of the second special league
    Ref<LeagueTargetPlayerPopup> _targetPlayer;

public:
    bool HasRewards() const;
    void ShowReward();
    void ShowTargetPlayer();
};
