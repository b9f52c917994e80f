// What the second special league gives: for points in all, for going up or staying after each day, and for the division at its end. The row
// that counts for the player now is marked.
#pragma once

#include "client/common/events/EventPopup.h"
#include "client/common/events/RewardData.h"
#include "client/workdata/enums/SpLeague.h"

namespace engine { class ScrollView; }

class LeagueSpecialRewardItemObj : public Component {
    COMPONENT(LeagueSpecialRewardItemObj, Component)

    Ref<Image> _image;
    Ref<Text> _text, _emptyText;

public:
    void SetItem(const EventCommon::RewardData& reward);
    void SetEmpty();
};

// For some points, or for a division. What its layout leaves out isn't shown.
class LeagueSpecialRewardRewardObj : public Component {
    COMPONENT(LeagueSpecialRewardRewardObj, Component)

    Ref<Object> _content, _content2, _nowIcon;
    Ref<LeagueSpecialRewardItemObj> _item;
    Ref<Image> _divisionIcon;
    Ref<Text> _targetText;

    void fill(Ref<Object> list, const std::vector<EventCommon::RewardData>& rewards);

public:
    struct Reward {
        CSDEF::SP_LEAGUE::DIV division{};
        std::string target;
        std::vector<EventCommon::RewardData> items, others = {};
        bool isNow = false;
    };
    void SetReward(const Reward& reward);
};

class LeagueSpecialRewardObj : public EventPopup {
    COMPONENT(LeagueSpecialRewardObj, EventPopup)

    std::vector<Ref<ScrollView>> _lists;               // points, days, the end
    std::vector<Ref<LeagueSpecialRewardRewardObj>> _rows;      // the same
    Ref<Text> _point, _caution;                        // points in all; until when rewards can be received

    void fill(std::size_t page, const std::vector<LeagueSpecialRewardRewardObj::Reward>& rewards);
    void showCaution();

public:
    Routine Show();
};
