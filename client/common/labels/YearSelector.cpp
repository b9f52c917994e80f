/*
 * Fills the dropdown at start, newest year first, counting from the current year in UTC.
 */
#include "client/common/labels/YearSelector.h"

#include "engine/device/Clock.h"
#include "engine/ui/Dropdown.h"

STORED(YearSelector, dropdown)

void YearSelector::OnStart() {
    constexpr int FIRST = 1900;
    std::vector<std::string> years;
    for (int year = Clock::UtcNow().Year(); year >= FIRST; --year) years.push_back(std::to_string(year));
    dropdown->AddOptions(years);
}
