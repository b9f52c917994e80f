// Series of cards that belong together: a deck may hold only so many cards of one group.
#pragma once

#include "client/Client.h"

#include <string>

namespace Qm::CardUtil {

enum class SeriesGroupId : std::uint32_t {};    // 0: the series belongs to no group

SeriesGroupId GetSeriesGroupId(std::uint32_t seriesId);
std::uint32_t GetSeriesGroupDeckLimitNum(SeriesGroupId group);    // 0 if there is no such group
std::string GetSeriesGroupName(SeriesGroupId group);
bool IsSameSeriesGroupId(std::uint32_t seriesA, std::uint32_t seriesB);

}    // namespace Qm::CardUtil
