// The windows over Legion's first screen: who leads, how the days went, whom the player plays for today, and when matches bring more.
#pragma once

#include "client/common/events/EventPopup.h"

namespace Qm::WorkData::Common::Legion { struct EventOtherUserWork; }
namespace engine { class Image; class ScrollView; class Text; }
class CardView;
class EventRankingTable;
class ImageSelecter;
class TweenManager;

// A member of the player's team.
class LegionMemberObj : public Component {
    COMPONENT(LegionMemberObj, Component)

    Ref<Text> _rankText, _nameText, _levelText, _lastPlayText, _pointText;
    Ref<Image> _emblemIcon, _supportFlagIcon;      // who of them supports whom
    Ref<CardView> _cardView;
    Ref<ImageSelecter> _basePlate;                 // of others, of the player

public:
    void Set(const Qm::WorkData::Common::Legion::EventOtherUserWork& member);
};

class LegionRankingPopupObj : public EventPopup {
    COMPONENT(LegionRankingPopupObj, EventPopup)

    Ref<EventRankingTable> _totalPage;
    Ref<LegionMemberObj> _member;
    Ref<ScrollView> _members;
    Ref<Object> _emptyMsg;
    std::vector<Ref<Object>> _rows;

public:
    void UpdateTeamPage();                         // as the last answers tell
    void UpdateRankPage();
    Routine Show();                                // until the player has closed it
};

// How one of the days went, for the team or for the player.
class LegionDayObj : public Component {
    COMPONENT(LegionDayObj, Component)

    Ref<Text> _dayText, _nameText, _rankText, _pointText;
    Ref<ImageSelecter> _basePlate;                 // another day, today

public:
    void Set(std::uint32_t day, bool isToday, const std::string& name, const std::string& rank, const std::string& point, Color color);
};

class LegionLogPopupObj : public EventPopup {
    COMPONENT(LegionLogPopupObj, EventPopup)

    Ref<LegionDayObj> _day;
    std::vector<Ref<ScrollView>> _lists;           // of the team, of the player
    std::vector<Ref<LegionDayObj>> _teamDays, _userDays;

public:
    Routine Show();
};

class LegionTeamAssignPopupObj : public EventPopup {
    COMPONENT(LegionTeamAssignPopupObj, EventPopup)

    std::vector<Ref<Object>> _baseRects;           // as wide as nothing until the window stands there
    Ref<TweenManager> _openTM;                     // widens them
    Ref<Text> _teamName, _itemBaseNumText, _itemAddNumText, _itemTotalNumText;
    Ref<Image> _emblemIcon, _formationIcon;

    bool isMoving() const override;
    void set();

public:
    Routine Show();
};

// Its pages, for members and allies, have nothing to show yet, and nothing opens it.
class LegionTeamInfoPopupObj : public EventPopup { COMPONENT(LegionTeamInfoPopupObj, EventPopup) };

class LegionBonusBaloonObj : public EventPopup {
    COMPONENT(LegionBonusBaloonObj, EventPopup)

    struct EntryInfo {
        Ref<Object> Obj;
        Ref<Text> NoText, LocalTime, EventTime;    // the period on the device's clock, and on that of the event day, which counts down
        RECORD(Obj, NoText, LocalTime, EventTime)
    };
    Ref<Text> _dayText;
    std::vector<EntryInfo> _infos;

public:
    Routine Show();
};
