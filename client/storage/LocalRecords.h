// What modes and lists keep on this device, as LocalSaveData stores it for them.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Match.h"
#include "engine/data/Data.h"
#include "engine/text/DateTime.h"

#include <map>

namespace Constants::Card {
enum class SORT : std::int32_t;
enum class FILTER : std::int32_t;
enum class ORDER : std::int32_t;
}    // namespace Constants::Card

namespace match {

struct MatchLocalSaveData {
    enum : std::uint64_t {
        F_BGM_OFF = 1, F_SE_OFF = 2, F_VOICE_OFF = 4, F_STAMP_OFF = 8, F_PLAYBACK_DOUBLESPEED = 16, F_STADIUM_SOUND_OFF = 32
    };
    std::uint64_t m_flags = 0;
    RECORD(m_flags)
};

}    // namespace match

struct MatchDeckIdList {
    std::map<CSDEF::MATCH::TYPE, std::uint32_t> config;    // the deck that each kind of match starts with
    RECORD(config)
};

namespace tm2 {

// What the tournaments have shown, by tournament id and number, and some of it by day.
struct LocalData {
    template <class T> using ByNumber = std::map<std::uint32_t, std::map<std::uint32_t, T>>;
    using ByDay = ByNumber<std::map<std::uint32_t, bool>>;

    ByDay IsDispDayResult, IsEnterDayMatch, IsDispDailyBonus, IsDispStage;
    ByNumber<bool> IsDispChamp, IsDispQ2ndDialog;
    ByNumber<std::uint32_t> EnterDay;
    RECORD(IsDispDayResult, IsEnterDayMatch, IsDispDailyBonus, IsDispStage, IsDispChamp, IsDispQ2ndDialog, EnterDay)
};

}    // namespace tm2

// The card that the player last brought to a mode played by several people.
struct BroughtCard {
    std::uint64_t currentCardId = 0;
    RECORD(currentCardId)
};

struct EventStageSaveData {
    std::uint32_t stageId = 0;
    DateTime startDt, endDt;
    RECORD(stageId, startDt, endDt)
};

namespace Review {

struct SRLocalData {
    DateTime _DateReview;
    std::uint32_t _CntReview = 0, _CntNow = 0;
    RECORD(_DateReview, _CntReview, _CntNow)
};

}    // namespace Review

namespace JDCommon {

struct LocalSaveData {
    std::uint32_t jdid = 0;    // of the event that the two flags are about
    bool playedTreasureAnim = false, playedDailyAnim = false;
    RECORD(jdid, playedTreasureAnim, playedDailyAnim)
};

}    // namespace JDCommon

using CardFilters = std::map<Constants::Card::FILTER, std::vector<int>>;

struct CardListSortFilter {
    bool sortReverse = false;
    Constants::Card::SORT sortType{};
    CardFilters filter;
    RECORD(sortReverse, sortType, filter)
};

struct FormationSortFilter {
    struct SortData {
        Constants::Card::SORT SortKbn{};
        Constants::Card::ORDER AscDescKbn{};
        RECORD(SortKbn, AscDescKbn)
    };
    std::vector<SortData> _sortTarget;
    CardFilters _filterTarget;
    bool _sortAscDesc = false;
    RECORD(_sortTarget, _filterTarget, _sortAscDesc)
};

struct DirectorySortFilter {
    Constants::Card::SORT Sort{3};      // by grade
    CardFilters DicFilter;
    Constants::Card::ORDER Order{2};    // from the highest
    std::uint32_t teamId = 0;
    RECORD(Sort, DicFilter, Order, teamId)
};
