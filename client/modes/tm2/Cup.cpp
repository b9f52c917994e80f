/*
 * Works out from the cup's work data what its screens show of the player: rank, scores, the last
 * day's result, gifts for supporters and the draw. GetModeWork is the common source, and GetState
 * decides what is held back, such as the rank during the count or the draw before the end.
 * GetDaysResultData gathers the scores and the last rank, and GetGiftText builds its sentence on
 * that.
 */
#include "client/modes/tm2/Cup.h"

#include "client/framework/text/TextResources.h"
#include "client/modes/tm2/RewardTables.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"

#include <numeric>

using namespace Qm;
using CSDEF::TM2::GACHA_LEVEL;

namespace tm2::DataManager {

bool IsEntryEnable() {
    const auto taikai = GetModeWork();
    return taikai.Exists() && !taikai.User().Entered() && IsParticipateEnbale(STAGE::FINAL_FN);
}

std::uint32_t GetRank() { return GetState() == STATE::COLLECT ? 0 : GetModeWork().User().Rank(); }

std::array<std::uint32_t, 3> GetScores() {
    std::array<std::uint32_t, 3> scores{};
    std::size_t place = 0;
    // Takes the first three values and leaves out the rest; missing days stay 0. Two days with 500
    // and 300 give 500, 300, 0 and a total of 800.
    for (const auto day : GetModeWork().User().EpHiScores())
        if (place < scores.size()) scores[place++] = day.Value();
    return scores;
}

std::uint32_t GetScoreTotal() {
    const auto scores = GetScores();
    return std::accumulate(scores.begin(), scores.end(), 0u);
}

std::uint32_t GetBestScore() {
    std::uint32_t best = 0;
    for (const auto score : GetModeWork().User().BestEpHiScores()) best += score.Value();
    return best;
}

std::optional<DaysResultData> GetDaysResultData() {
    const auto result = GetModeWork().LastDailyResult();
    if (!result.Exists() || (GetState() == STATE::END && !IsDayOf(STAGE::FINAL_FN, result.Day()))) return {};
    const auto days = GetSchedules();
    const std::uint32_t day = result.Day(), rank = result.Rank();
    // The test of day comes first and guards days[day - 1] against day 0 and days beyond the
    // schedule. One border is enough: with borders at 100 and 500, rank 300 is clear.
    const bool isClear = day && day <= days.size() && std::ranges::any_of(days[day - 1].Borders, [=](auto& border) { return rank <= border.second; });
    return DaysResultData{day, rank, isClear, GetScores(), GetScoreTotal()};
}

std::uint32_t GetGiftNum() {
    const auto taikai = GetModeWork();
    const std::uint32_t rank = taikai.LastDailyResult().Rank();
    // Both ends of a band belong to it, and the number is the Option of its first reward. A rank
    // outside the bands gives 0.
    for (const auto& band : RewardFacade::GetGift(taikai.TmId(), taikai.TmNo()))
        if (band.RangeStart <= rank && rank <= band.RangeEnd) return band.Rewards.front().Option;
    return 0;
}

std::string GetGiftText() {
    const auto result = GetDaysResultData();
    return Format(TextResources::GetText("TXT_TM__00085"), result ? result->Rank : 0, GetGiftNum());
}

MEMENTO GetMemento(STAGE stage, std::uint32_t rank) {
    constexpr std::uint32_t BEST = 100;
    if (stage == STAGE::FINAL_FT) return MEMENTO::MEDAL_SILVER;
    if (stage != STAGE::FINAL_FN) return MEMENTO::NONE;
    // In this stage rank 1 gets the trophy, 2 to 100 the shield and 101 onwards the golden medal.
    return rank == 1 ? MEMENTO::TROPHY : rank <= BEST ? MEMENTO::SHIELD : MEMENTO::MEDAL_GOLDEN;
}

GACHA_LEVEL GetGachaLevel() { return GetModeWork().User().CurrentGachaLevel(); }

GachaInfoWork GetGachaInfo(GACHA_LEVEL level) { return GetModeWork().GachaInfos()[std::uint32_t(level)]; }

GachaInfoWork GetGachaInfoNext() {
    const auto now = GetGachaLevel();
    // Without a level there is no next one either. Otherwise the first higher level in the list is
    // taken, which relies on the list going upwards.
    if (now != GACHA_LEVEL::NONE)
        for (const auto info : GetModeWork().GachaInfos())
            if (info.Level() > now) return info;
    return {};
}

bool IsGachaEnable() { return GetState() == STATE::END && !GetModeWork().User().IsGachaExecuted() && GetGachaLevel() != GACHA_LEVEL::NONE; }

std::map<std::uint32_t, std::vector<std::uint32_t>> GetSpecialCardIds() {
    std::map<std::uint32_t, std::vector<std::uint32_t>> byDay;
    // Several entries for the same day are joined into one list.
    for (const auto info : GetModeWork().SpecialEffectiveInfos())
        for (const auto card : info.CardIds()) byDay[info.Day()].push_back(card.Value());
    return byDay;
}

}    // namespace tm2::DataManager
