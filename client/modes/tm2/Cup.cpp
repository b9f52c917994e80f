#include "client/modes/tm2/Cup.h"

#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"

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
    for (const auto day : GetModeWork().User().EpHiScores())
        if (place < scores.size()) scores[place++] = day.Value();
    return scores;
}

std::uint32_t GetScoreTotal() {
    const auto scores = GetScores();
    return std::accumulate(scores.begin(), scores.end(), 0u);
}

GACHA_LEVEL GetGachaLevel() { return GetModeWork().User().CurrentGachaLevel(); }

GachaInfoWork GetGachaInfo(GACHA_LEVEL level) { return GetModeWork().GachaInfos()[std::uint32_t(level)]; }

GachaInfoWork GetGachaInfoNext() {
    const auto now = GetGachaLevel();
    if (now != GACHA_LEVEL::NONE)
        for (const auto info : GetModeWork().GachaInfos())
            if (info.Level() > now) return info;
    return {};
}

bool IsGachaEnable() { return GetState() == STATE::END && !GetModeWork().User().IsGachaExecuted() && GetGachaLevel() != GACHA_LEVEL::NONE; }

std::map<std::uint32_t, std::vector<std::uint32_t>> GetSpecialCardIds() {
    std::map<std::uint32_t, std::vector<std::uint32_t>> byDay;
    for (const auto info : GetModeWork().SpecialEffectiveInfos())
        for (const auto card : info.CardIds()) byDay[info.Day()].push_back(card.Value());
    return byDay;
}

}    // namespace tm2::DataManager
