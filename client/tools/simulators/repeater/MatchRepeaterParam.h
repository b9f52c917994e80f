// What the repeater's pages share, and how far its run has come: that outlasts the game, so that a run which was cut off can go on.
#pragma once

#include "client/Client.h"
#include "engine/data/Data.h"

#include <filesystem>
#include <optional>

namespace match_repeater {

struct MatchLog {
    std::vector<std::int32_t> mUsers;
    std::int32_t mSetCount = 0, mCurrentSetId = 0, mCurrentMatchId = 0;        // the last ones that have begun, from 1 on
    std::string mMatchDate;                            // when the run began; its folder has that name
    std::int32_t mCurrentIndex = -1;                   // of the last match within its set
    RECORD(mUsers, mSetCount, mCurrentSetId, mCurrentMatchId, mMatchDate, mCurrentIndex)

    static std::optional<MatchLog> Load();             // of a run that has not ended
    void Save() const;
    static void Delete();

    std::filesystem::path BasePath() const;            // where its tables are
};

struct MatchRepeaterParam {
    std::vector<std::int32_t> mUsers;                  // each once
    std::int32_t mSetCount = 1, mMatchSettingID = 0;   // the second is a row, or 0
    std::string mMatchDate;
};

}    // namespace match_repeater
