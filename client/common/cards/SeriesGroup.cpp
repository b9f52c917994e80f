/*
 * Finds the group of a series by searching the master table, and answers questions about that
 * group.
 */
#include "client/common/cards/SeriesGroup.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"

namespace Qm::CardUtil {

SeriesGroupId GetSeriesGroupId(std::uint32_t seriesId) {
    if (!seriesId) return {};                          // rows with few series are filled up with 0
    static KeptByRow<SeriesGroupId> kept;
    // Groups are tried in table order, and the first that lists the series wins. Without the check
    // above, series 0 would match a row that is filled up with 0.
    return kept.Of(std::int32_t(seriesId), [&] {
        for (auto group : MasterData::CardSeriesGroup) {
            const auto& ids = group.GetSeriesIds();
            if (std::ranges::find(ids, seriesId) != ids.end()) return SeriesGroupId(group.Id());
        }
        return SeriesGroupId();
    });
}

std::uint32_t GetSeriesGroupDeckLimitNum(SeriesGroupId group) {
    const auto id = std::uint32_t(group);
    // Group 0, for series without a group, goes through this check too.
    return MasterData::CardSeriesGroup.Exists(id) ? MasterData::CardSeriesGroup[id].DeckLimitNum() : 0;
}

std::string GetSeriesGroupName(SeriesGroupId group) {
    const auto id = std::uint32_t(group);
    return MasterData::CardSeriesGroup.Exists(id) ? MasterData::CardSeriesGroup[id].SeriesGroupName() : "";
}

bool IsSameSeriesGroupId(std::uint32_t seriesA, std::uint32_t seriesB) {
    if (seriesA == seriesB) return true;
    const auto group = GetSeriesGroupId(seriesA);
    // Two different series without a group both yield 0, so equal ids alone would wrongly join
    // them. The same series passes above even without a group.
    return group != SeriesGroupId() && group == GetSeriesGroupId(seriesB);
}

}    // namespace Qm::CardUtil
