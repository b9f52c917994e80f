/*
 * Keeps a season's matches and tables by division and display sec, and puts together what the
 * server tells in pieces. Set takes schedules first, then results, then ranks, since the later
 * ones look for matches that the earlier ones made; ApplyYell likewise only adds to matches
 * already held. Once the matches told for a sec are all fixed, so are its days, and IsReload no
 * longer asks for them. The functions in Utils turn the season's sec into a division's display sec
 * and back.
 */
#include "client/modes/pravel/DisplaySecMatchBinder.h"

#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/device/Clock.h"

using namespace Qm;
using WorkData::Work;

namespace PravelDataManager {

// A league match needs both ranks besides its result: 2-1 with away.rank still 0 isn't fixed. A
// play-off match needs the result alone.
bool Match::IsFixed() const { return matchResult != MatchResult::NONE && (div == DIV::PLAYOFF || (home.rank && away.rank)); }
bool Match::IsStarted() const { return HxTime::GetNowJST() > startTime; }

// ---- Finding -------------------------------------------------------------------------------------------------------

const DisplaySecMatchBinder::Section* DisplaySecMatchBinder::find(DIV div, std::uint32_t displaySec) const {
    // Creates no section, as _sections[...] would. The address stays good until Set forgets the
    // season.
    const auto found = _sections.find({div, displaySec});
    return found == _sections.end() ? nullptr : &found->second;
}

const DisplaySecMatchBinder::Matches* DisplaySecMatchBinder::GetMatchDataByDisplaySec(DIV div, std::uint32_t displaySec) const {
    const Section* section = find(div, displaySec);
    // A section can hold a table without matches or the reverse, so an empty list is answered like
    // a missing one.
    return section && !section->matches.empty() ? &section->matches : nullptr;
}

const DisplaySecMatchBinder::Rankings* DisplaySecMatchBinder::GetRankingDataByDisplaySec(DIV div, std::uint32_t displaySec) const {
    const Section* section = find(div, displaySec);
    return section && !section->rankings.empty() ? &section->rankings : nullptr;
}

bool DisplaySecMatchBinder::IsReload(DIV div, std::uint32_t displaySec) const {
    constexpr double RELOAD_INTERVAL = 10;
    const Section* section = find(div, displaySec);
    // lastUpdate is set once, so the seconds count from the first arrival: a day that isn't fixed
    // is left alone at 10 s, but asked for at 11 s and from then on.
    return !section || (!section->isFixed && Clock::UtcNow().SecondsSince(section->lastUpdate) > RELOAD_INTERVAL);
}

// The pointer is good only until another match is added to the same section.
Match* DisplaySecMatchBinder::findMatch(std::uint32_t matchId) {
    for (auto& [key, section] : _sections)
        for (Match& match : section.matches)
            if (match.matchId == matchId) return &match;
    return nullptr;
}

// ---- What the server has told --------------------------------------------------------------------------------------

// What another player or another season had is forgotten: its last matchdays would stay for good.
void DisplaySecMatchBinder::Set(const WorkData::WorkNodeDic<WorkData::Mode::Pravel::MatchesBySecWork>& sections) {
    const std::pair season{Work::User().UserId(), Work::Mode().Pravel().State().No()};
    if (season != _season) *this = {};
    _season = season;
    for (const auto section : sections) set(section);
}

void DisplaySecMatchBinder::set(const WorkData::Mode::Pravel::MatchesBySecWork& told) {
    const auto base = Work::Mode().Pravel().Base();
    const bool isNamed = Work::Mode().Pravel().State().State() != CSDEF::PRAVEL::STATE::ENTRY;
    const auto meet = [&](Match::MatchUser& side, std::uint32_t clubId, std::uint64_t userId) {
        side.clubId = clubId;
        side.userId = userId;
        side.userName = isNamed ? base.MatchUsers()[userId].UserName() : "";
    };
    std::vector<std::uint32_t> ids;
    for (const auto schedule : told.MatchSchedules()) {
        const auto div = DIV(schedule.Division());
        Section& section = _sections[{div, schedule.DisplaySec()}];
        if (section.lastUpdate == DateTime()) section.lastUpdate = Clock::UtcNow();
        auto match = std::ranges::find(section.matches, schedule.MatchId(), &Match::matchId);
        // A new match goes to the end, which keeps the server's order. A known one is filled in
        // place, so its score, ranks and yells stay.
        if (match == section.matches.end()) match = section.matches.insert(match, Match{.matchId = schedule.MatchId()});
        match->startTime = Utils::GetRealStartTime(schedule.StartTime());
        match->div = div;
        match->displaySec = schedule.DisplaySec();
        match->sec = schedule.Sec();
        meet(match->home, schedule.HomeClubId(), schedule.HomeUserId());
        meet(match->away, schedule.AwayClubId(), schedule.AwayUserId());
        ids.push_back(match->matchId);
    }
    for (const auto result : told.MatchResults()) {
        Match* match = findMatch(result.MatchId());
        if (!match) continue;
        match->home.score = result.HomeScore();
        match->away.score = result.AwayScore();
        match->matchResult = Match::MatchResult(result.HomeResult());
        // A draw in the play-offs counts as a win for the home side: 1-1 becomes HOME_WIN.
        if (match->div == DIV::PLAYOFF && match->matchResult == Match::MatchResult::DRAW) match->matchResult = Match::MatchResult::HOME_WIN;
    }
    for (const auto division : told.RankingRecords())
        for (const auto section : division)
            for (const auto record : section) setRank(told.Sec(), record);

    // Each id was inserted above, so findMatch finds it. With no matches told the test holds as
    // well, and the days of this sec become fixed at once, even where that creates an empty
    // section.
    if (!std::ranges::all_of(ids, [this](std::uint32_t id) { return findMatch(id)->IsFixed(); })) return;
    for (const DIV div : {DIV::P1, DIV::P2, DIV::PLAYOFF})
        if (const std::uint32_t displaySec = Utils::GetDisplaySecBySec(div, told.Sec())) _sections[{div, displaySec}].isFixed = true;
}

void DisplaySecMatchBinder::setRank(std::uint32_t sec, const WorkData::Mode::Pravel::RankingRecordWork& record) {
    const std::uint64_t userId = record.UserId();
    // sec picks the matches that get the rank, while the table below goes by the record's own Sec.
    for (auto& [key, section] : _sections)
        for (Match& match : section.matches)
            for (auto* side : {&match.home, &match.away})
                if (match.sec == sec && side->userId == userId) side->rank = record.Rank();

    const auto div = DIV(record.Division());
    const std::uint32_t displaySec = Utils::GetDisplaySecBySec(div, record.Sec());
    if (!displaySec) return;
    Ranking& row = _sections[{div, displaySec}].rankings[record.Rank()];
    const auto user = Work::Mode().Pravel().Base().MatchUsers()[userId];
    if (user.Exists()) row.clubId = user.ClubId(), row.userName = user.UserName();
    // The whole row is built before it's assigned, so it can take club and name from the row it
    // replaces: they stay when the user isn't in MatchUsers.
    row = {record.Rank(), row.clubId, userId, row.userName, record.WinPt(), record.WinCnt(), record.LoseCnt(), record.DrawCnt(), record.GoalCnt(), record.LostCnt()};
}

void DisplaySecMatchBinder::ApplyYell() {
    for (const auto yell : Work::Mode().Pravel().State().Yells()) {
        Match* match = findMatch(yell.MatchId());
        if (!match) continue;
        match->home.yellLv = yell.HomeYellLv(), match->home.yellNum = yell.HomeYellNum(), match->home.yellLvBuff = yell.HomeYellLvBuff();
        match->away.yellLv = yell.AwayYellLv(), match->away.yellNum = yell.AwayYellNum(), match->away.yellLvBuff = yell.AwayYellLvBuff();
    }
}

// ---- Matchdays -----------------------------------------------------------------------------------------------------

namespace {

auto daysOf(DIV div) { return Work::Mode().Pravel().Base().SecMap()[int(div)]; }

}    // namespace

std::uint32_t Utils::GetSecByDisplaySec(DIV div, std::uint32_t displaySec) { return daysOf(div)[displaySec].Sec(); }

std::uint32_t Utils::GetDisplaySecBySec(DIV div, std::uint32_t sec) {
    // The map goes by display sec, so the way back is a search.
    for (const auto day : daysOf(div))
        if (day.Sec() == sec) return day.DisplaySec();
    return 0;
}

std::uint32_t Utils::LastDisplaySec(DIV div, std::uint32_t sec) {
    // With display secs 1, 2, 3 at secs 1, 2, 4, sec 3 gives 2, as the third day comes later; sec
    // 0 gives 0.
    std::uint32_t last = 0;
    for (const auto day : daysOf(div))
        if (day.Sec() <= sec) last = std::max(last, day.DisplaySec());
    return last;
}

std::uint32_t Utils::GetSelectableDisplaySec(DIV div, std::uint32_t displaySec) {
    const auto days = daysOf(div);
    if (days.ContainsKey(displaySec)) return displaySec;
    // At least 1, even for a division without days. Asking for 42 where 34 is the last gives 34.
    std::uint32_t last = 1;
    for (const auto day : days) last = std::max(last, day.DisplaySec());
    return last;
}

bool Utils::IsPlayOff(std::uint32_t sec) { return GetDisplaySecBySec(DIV::PLAYOFF, sec); }

DateTime Utils::GetRealStartTime(DateTime time) {
    const DateTime SAMPLE_BASE_OPEN_TIME(2019, 1, 1);
    // Only the distance from the sample start counts, and a negative one becomes 0. 3 January
    // 19:00 lies 241200 s after it, so with a start on 5 March the match begins on 7 March at
    // 19:00.
    return Work::Mode().Pravel().Schedule().BatStartDate().Midnight().AddSeconds(std::max(0., time.SecondsSince(SAMPLE_BASE_OPEN_TIME)));
}

}    // namespace PravelDataManager
