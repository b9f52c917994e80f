/*
 * Writes dates, remaining times and shortened texts, with the saved language deciding how a date
 * looks.
 */
#include "client/framework/util/Texts.h"

#include "client/framework/text/TextResources.h"
#include "client/storage/LocalSaveData.h"
#include "engine/text/Characters.h"
#include "engine/text/Format.h"

namespace Qm::Util {

namespace {

bool isEnglish() { return LocalSaveData::LoadLanguage() == CSDEF::OPTION::LANGUAGE::ENG; }

}    // namespace

std::string GetDateString(DateTime dt) { return FormatDate(dt, isEnglish() ? "d/MMM/yyyy" : "yyyy/M/d"); }

std::string GetDateString(DateTime dt, std::string_view format) {
    return FormatDate(dt, format, isEnglish() ? Culture::ENGLISH : Culture::JAPANESE);
}

std::string GetRestTimeString(double seconds, const std::vector<std::string>& replaceText) {
    constexpr std::int64_t MINUTE = 60, HOUR = 3600, DAY = 86400, MAX_DAY = 99;
    constexpr const char* TEXTS[] = {"TXT_SYS__MINUTE", "TXT_SYS__HOUR", "TXT_SYS__DAY"};
    const auto write = [&](std::size_t unit, std::int64_t count) {
        // Replacements count only if there are exactly three.
        return Format(replaceText.size() == 3 ? replaceText[unit] : TextResources::GetText(TEXTS[unit]), count);
    };
    // Rounds up to whole seconds: 59.2 gives 59200 thousandths, then 60, so it reads as one minute
    // and not as none.
    const std::int64_t rest = (std::llround(seconds * double(DateTime::SECOND)) / 10'000 + 999) / 1000;    // begun ones count
    // A time already past reads as 0 minutes.
    if (rest < HOUR) return write(0, std::max<std::int64_t>(rest, 0) / MINUTE);
    // Hours go on to 47; days begin at two and stop at 99.
    if (rest < 2 * DAY) return write(1, rest / HOUR);
    return write(2, std::min(rest / DAY, MAX_DAY));
}

std::string GetRestTimeString(DateTime nowDt, DateTime endDt, const std::vector<std::string>& replaceText) {
    return nowDt < endDt ? GetRestTimeString(endDt.SecondsSince(nowDt), replaceText) : "";
}

int ComparePeriod(DateTime checkDt, DateTime startDt, DateTime endDt) {
    // Both ends belong to the period.
    return checkDt < startDt ? -1 : checkDt > endDt ? 1 : 0;
}

// A line break at the end opens one more line, so "a" with a break after it counts 2.
int GetLineNum(std::string_view text) { return text.empty() ? 0 : 1 + int(std::ranges::count(text, '\n')); }

std::string CutText(const std::string& baseText, int cutNum) {
    // Below 1 there is no limit.
    if (cutNum < 1 || std::size_t(cutNum) >= CountCharacters(baseText)) return baseText;
    // "abcdef" cut to 4 keeps "abc" before the dots.
    return std::string(FirstCharacters(baseText, std::size_t(cutNum - 1))) + "･･･";
}

}    // namespace Qm::Util
