/*
 * Stores the position of a repeater run as JSON in the preferences under a single key, so there is
 * one unfinished run at most and each Save replaces the one before.
 */
#include "client/tools/simulators/repeater/MatchRepeaterParam.h"

#include "client/tools/Preferences.h"
#include "engine/data/Json.h"
#include "engine/device/Files.h"

namespace match_repeater {

namespace { constexpr char MATCHVIEWER_MATCHLOG_KEY[] = "MatchViewer_MatchLog_Key"; }

std::optional<MatchLog> MatchLog::Load() {
    const auto stored = tools::Preferences::Get(MATCHVIEWER_MATCHLOG_KEY);
    if (!stored) return std::nullopt;
    // An entry that can't be read counts as no run: the error is logged, and nothing half read
    // gets out.
    try {
        MatchLog log;
        Read(log, ParseJson(*stored));
        return log;
    } catch (const std::exception& error) {
        Log(error.what());
        return std::nullopt;
    }
}

void MatchLog::Save() const { tools::Preferences::Set(MATCHVIEWER_MATCHLOG_KEY, ToJson(Write(*this))); }
void MatchLog::Delete() { tools::Preferences::Delete(MATCHVIEWER_MATCHLOG_KEY); }
std::filesystem::path MatchLog::BasePath() const { return Files::DataFolder / "MatchRepeater" / mMatchDate / ""; }

}    // namespace match_repeater
