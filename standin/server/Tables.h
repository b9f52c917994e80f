// The rules of the game as content/master tells them: what things cost, what they bring.
//
//     for (auto step = Table("MasterMissionNorma"); step.Next();) goals += step.Number("norma_value");
#pragma once

#include "standin/content/Rows.h"

#include <cstdint>

namespace standin {

content::Rows Table(const std::string& name);    // as it was in its files a second ago at most

// The first row with that number in that column. What isn't there is refused.
content::Rows FindRow(const std::string& table, std::string_view column, std::int64_t number);

}    // namespace standin
