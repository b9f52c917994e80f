// What the client knows of the season that mirrors the real league: the matches of each matchday and the tables after it. The server numbers
// the matchdays of the whole season ("sec"); each division counts its own from 1 on ("display sec"), and so do the play-offs.
#pragma once

#include "client/Client.h"
#include "client/workdata/nodes/Pravel.h"

#include <map>

namespace PravelDataManager {

using CSDEF::PRAVEL::DIV;

struct Match {
    enum class MatchResult { NONE = 1, HOME_WIN, DRAW, AWAY_WIN };         // as the server tells it of who plays at home
    struct MatchUser {
        std::uint64_t userId = 0;                  // 0, as the club: it isn't known yet who plays
        std::string userName;
        std::uint32_t clubId = 0, score = 0, rank = 0;     // after this matchday
        std::uint32_t yellLv = 0, yellLvBuff = 0;
        std::uint64_t yellNum = 0;
    };

    std::uint32_t matchId = 0, displaySec = 0, sec = 0;
    DIV div{};
    DateTime startTime = DateTime(INT64_MAX);
    MatchUser home, away;
    MatchResult matchResult = MatchResult::NONE;

    bool IsFixed() const;                          // nothing of it changes any more
    bool IsStarted() const;
    bool HasClub(std::uint32_t clubId) const { return home.clubId == clubId || away.clubId == clubId; }
};

struct Ranking {
    std::uint32_t rank = 0, clubId = 0;
    std::uint64_t userId = 0;
    std::string userName;
    std::uint32_t winPoint = 0, win = 0, lose = 0, draw = 0, goal = 0, lost = 0;
};

class DisplaySecMatchBinder {
public:
    using Matches = std::vector<Match>;            // in the order of the server
    using Rankings = std::map<std::uint32_t, Ranking>;     // by rank

    void Set(const Qm::WorkData::WorkNodeDic<Qm::WorkData::Mode::Pravel::MatchesBySecWork>& sections);
    void ApplyYell();                              // those that the last reply has told

    bool IsReload(DIV div, std::uint32_t displaySec) const;        // it isn't there yet, or may have changed
    const Matches* GetMatchDataByDisplaySec(DIV div, std::uint32_t displaySec) const;      // none if nothing is known of it
    const Rankings* GetRankingDataByDisplaySec(DIV div, std::uint32_t displaySec) const;

private:
    struct Section {
        bool isFixed = false;
        DateTime lastUpdate;                       // when it came first
        Matches matches;
        Rankings rankings;
    };
    std::map<std::pair<DIV, std::uint32_t>, Section> _sections;
    std::pair<std::uint64_t, std::uint32_t> _season;       // whose it is, and which one

    const Section* find(DIV div, std::uint32_t displaySec) const;
    Match* findMatch(std::uint32_t matchId);
    void set(const Qm::WorkData::Mode::Pravel::MatchesBySecWork& section);
    void setRank(std::uint32_t sec, const Qm::WorkData::Mode::Pravel::RankingRecordWork& record);
};

namespace Utils {

std::uint32_t GetSecByDisplaySec(DIV div, std::uint32_t displaySec);       // 0 if there is none, here and below
std::uint32_t GetDisplaySecBySec(DIV div, std::uint32_t sec);
std::uint32_t LastDisplaySec(DIV div, std::uint32_t sec);                  // of that section, or before it if the division rests then
std::uint32_t GetSelectableDisplaySec(DIV div, std::uint32_t displaySec);  // it, or the last one of a division that has fewer
bool IsPlayOff(std::uint32_t sec);
DateTime GetRealStartTime(DateTime time);                                  // of those that the server tells as if the season began in 2019

}    // namespace Utils

}    // namespace PravelDataManager
