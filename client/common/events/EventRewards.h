// What an event gives, page by page, in a window: rewards for points and ranks, and what is in its boxes. Each page opens where the
// player stands, and later where it was left.
//
//     _rewards->Setup({{"ポイント", RowsFor(PointRewards{.group = jd.TotalPtRewardGroupId(), .point = jd.User().Pt()})},
//                      {"ランキング", RowsFor(RankRewards{.group = jd.RankingRewardGroupId()})}});    // with the screen around it
//     _rewards->MarkRank(1, jd.User().Rank());
//     co_await _rewards->Show();                                                                        // until the player has closed it
#pragma once

#include "client/common/events/EventPopup.h"
#include "client/common/events/RewardRows.h"

namespace engine { class Image; class ScrollView; class Text; }
class ImageSelecter;

// A reward with its picture, its name, and how many there are.
class EventRewardLine : public Component {
    COMPONENT(EventRewardLine, Component)

    Ref<Image> _icon;
    Ref<Text> _name, _num;

public:
    void Show(const EventCommon::RewardData& reward);
};

// What a row's layout leaves out isn't shown.
class EventRewardRow : public Component {
    COMPONENT(EventRewardRow, Component)

    Ref<ImageSelecter> _ground;                        // ordinary, highlighted, got, the next one
    Ref<Text> _caption;
    Ref<Object> _got, _now;                            // marks: the player has earned it; the player's rank is among these
    Ref<Image> _box;
    Ref<Object> _shine;                                // behind a golden box
    Ref<EventRewardLine> _line;

    EventCommon::RewardRow _row;

public:
    void Setup(EventCommon::RewardRow row);
    void MarkRank(std::uint32_t rank) { if (_now) _now->SetActive(_row.HoldsRank(rank)); }
    bool IsForPoints() const { return _row.kind == EventCommon::RewardRow::Kind::POINT; }
};

// The list that has them. It opens where the player stands.
class EventRewardList : public Component {
    COMPONENT(EventRewardList, Component)

    Ref<ScrollView> _list;
    std::vector<Ref<EventRewardRow>> _templates;       // by RewardRow::Kind

    std::vector<Ref<EventRewardRow>> _rows;
    int _reached = -1, _earned = 0;                    // of the rows that points earn
    bool _isPlaced = false;

public:
    void Add(std::vector<EventCommon::RewardRow> rows);
    void MarkRank(std::uint32_t rank);                 // 0: none
    void Place();                                      // once it has its size; the player's own scrolling stays
    void PlaceAtNext();                                // the last one in sight is the highest that was reached, so the next one is above it
};

class EventRewardPopup : public EventPopup {
    COMPONENT(EventRewardPopup, EventPopup)

public:
    struct Page {
        std::string tab;
        std::vector<EventCommon::RewardRow> rows;
        std::string note = {};                         // above them
    };

    void Setup(std::vector<Page> pages, std::size_t first = 0);    // which one is open at first
    void MarkRank(std::size_t page, std::uint32_t rank);           // 0: none
    Routine Show();

private:
    Ref<Toggle> _tab;
    Ref<CanvasGroup> _page;                            // has an EventRewardList, and a Note above it

    struct Shown {
        Ref<Toggle> tab;
        Ref<CanvasGroup> group;
        Ref<EventRewardList> list;
    };
    std::vector<Shown> _all;
};
