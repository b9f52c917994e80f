// How the clubs of a division stand: the whole table, and a piece of it beside the matches.
#pragma once

#include "client/modes/pravel/DisplaySecMatchBinder.h"

namespace engine { class Image; class ScrollView; class Text; }
class ObjectSelecter;

class PravelQuickRankingItem : public Component {
    COMPONENT(PravelQuickRankingItem, Component)

    Ref<Text> _txtRank, _txtUserName, _txtWinPoint, _txtScore;
    Ref<Image> _imgIcon;
    Ref<Object> _objHighLight;

public:
    void Show(const PravelDataManager::Ranking& ranking, bool isOwn);
};

class PravelQuickRanking : public Component {
    COMPONENT(PravelQuickRanking, Component)

    std::vector<Ref<PravelQuickRankingItem>> _items;

public:
    bool Show(CSDEF::PRAVEL::DIV div, std::uint32_t displaySec, std::uint32_t entryClubId);      // false: there is nothing to show

    // The ranks around the own one, as many as there is room for.
    struct Window { std::uint32_t first, last; };
    static Window Around(std::uint32_t own, std::uint32_t lowest, std::uint32_t highest, std::uint32_t room);
};

class PravelRankingItem : public Component {
    COMPONENT(PravelRankingItem, Component)

    Ref<Text> _txtRank, _txtUserName, _txtWinPoint, _txtWinCount, _txtDrawCount, _txtLoseCount, _txtScore;
    Ref<Image> _imgIcon, _zone;
    Ref<ObjectSelecter> _rankDiff;                 // up, as before, down
    Ref<Object> _objHighLight;
    std::uint64_t _userId = 0;

    void OnClickShowDeck();

public:
    enum class Zone { NORMAL, UPPER, LOWER, PLAYOFF };
    static Zone ZoneOf(CSDEF::PRAVEL::DIV div, std::uint32_t rank);

    void Show(CSDEF::PRAVEL::DIV div, std::uint32_t rank, const PravelDataManager::Ranking* ranking, std::optional<std::uint32_t> before, bool isOwn);
};

class PravelRanking : public Component {
    COMPONENT(PravelRanking, Component)

    Ref<ScrollView> _list;
    Ref<PravelRankingItem> _item;                  // that all are copies of
    std::vector<Ref<PravelRankingItem>> _items;
    CSDEF::PRAVEL::DIV _div{};                     // that was shown last

public:
    void Show(CSDEF::PRAVEL::DIV div, std::uint32_t displaySec, std::uint32_t entryClubId);
};
