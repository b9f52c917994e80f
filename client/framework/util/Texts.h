// Dates, periods and lengths as the player reads them.
#pragma once

#include "client/Client.h"
#include "engine/text/DateTime.h"

#include <vector>

namespace Qm::Util {

std::string GetDateString(DateTime dt);                        // "2019/3/5"
std::string GetDateString(DateTime dt, std::string_view format);

// Minutes, hours or days, whichever fits. Three texts with a "{0}" may replace the usual ones, in this order.
std::string GetRestTimeString(double seconds, const std::vector<std::string>& replaceText = {});
std::string GetRestTimeString(DateTime nowDt, DateTime endDt, const std::vector<std::string>& replaceText = {});    // empty at the end

int ComparePeriod(DateTime checkDt, DateTime startDt, DateTime endDt);    // -1 before it, 0 within, 1 after it

int GetLineNum(std::string_view text);
std::string CutText(const std::string& baseText, int cutNum);  // to that many characters, with dots in place of the last

}    // namespace Qm::Util
