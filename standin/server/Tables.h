// The rules of the game as content/master tells them: what things cost, what they bring.
//
//     for (auto step = Table("MasterMissionNorma"); step.Next();) goals += step.Number("norma_value");
#pragma once

#include "standin/content/Rows.h"

#include <cstdint>
#include <vector>

namespace standin {

content::Rows Table(const std::string& name);    // as it was in its files a second ago at most

// The first row with that number in that column. What isn't there is refused.
content::Rows FindRow(const std::string& table, std::string_view column, std::int64_t number);

inline std::int64_t Whole(const content::Rows& row, std::string_view column) { return std::int64_t(row.Number(column)); }

// Rows of a group may belong to a campaign, and replace the others while it runs. Returns whose rows count now: those of the highest one;
// 0 has the ordinary ones.
std::int64_t CampaignOf(const std::string& table, std::string_view groupColumn, std::int64_t group, const std::vector<std::uint64_t>& running);

}    // namespace standin
