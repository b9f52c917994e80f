// The normal league: ten play a week, three sections a day, and rest on the last one. The server plays it for them.
#include "client/workdata/enums/League.h"
#include "standin/server/Competition.h"
#include "standin/server/Drawn.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Plans.h"

namespace standin {

namespace {

using engine::DateTime;

constexpr std::int64_t WEEK = 7;
constexpr std::size_t USERS = 10;

std::uint64_t idOf(const Owner& player) { return std::uint64_t(player.User["UserId"].Number()); }

// Whom the player meets changes with each season.
Competition season(Call& call, std::int64_t firstDay, std::int64_t no) {
    constexpr double HOUR = 3600, KICK_OFFS[] = {9 * HOUR, 13 * HOUR, 17 * HOUR};              // from 3 o'clock on
    std::vector<std::uint64_t> users{idOf(call)};
    const std::uint64_t first = Drawn(users[0], std::uint64_t(no), OtherUser::COUNT);
    while (users.size() < USERS) users.push_back(OtherUser::FIRST_ID + (first + users.size()) % OtherUser::COUNT);
    std::vector<DateTime> kickOffs;
    for (std::int64_t day = 0; day < WEEK - 1; ++day)
        for (const double time : KICK_OFFS) kickOffs.push_back(BeginOfDay(firstDay + (no - 1) * WEEK + day).AddSeconds(time));
    return {call, {.Match = {.Type = CSDEF::MATCH::TYPE::LEAGUE, .Id = no, .Name = TextFor(call, "リーグ | League"), .Setting = CSDEF::LEAGUE::MATCH_SETTING_ID},
                   .Sections = EachMeetsEach(users, kickOffs)}};
}

Data::Table write(Call& call, const Competition& league, int section) {
    const CompetitionMatch& match = *league.MatchOf(section, idOf(call));
    const std::size_t self = match.Away == idOf(call);
    const std::uint64_t rival = self ? match.Home : match.Away;
    const OtherUser other = FindUser(call, rival);
    return {{"SecNo", section}, {"MatchDt", league.Sections()[std::size_t(section - 1)].KickOff.ToText()}, {"IsHome", !self}, {"RivalUserId", std::int64_t(rival)},
            {"RivalTeam", Data::Table{{"TeamName", other.Name}, {"ShortTeamName", other.Name}, {"EmblemId", other.Club}, {"BadgeId", other.Badge}}},
            {"SelfScore", match.Goals[self]}, {"RivalScore", match.Goals[1 - self]}};
}

std::int64_t noOf(const Call& call, std::int64_t firstDay) { return (DayOf(call.Now) - firstDay) / WEEK + 1; }

void getReplayData(Call& call) {
    const auto firstDay = FirstDayOf(call, "league");
    const std::int64_t no = call.Params["LeagueNo"].Number();
    if (!firstDay || no < 1 || no > noOf(call, *firstDay)) throw Refusal();
    WatchMatch(call, season(call, *firstDay, no).Replay(int(call.Params["SecNo"].Number()), idOf(call)));
}

}    // namespace

void TellLeague(Call& call) {
    const auto firstDay = FirstDayOf(call, "league");
    if (!firstDay) return;
    const std::int64_t no = noOf(call, *firstDay);
    const Competition league = season(call, *firstDay, no);
    const int over = league.SectionsOver(), count = int(league.Sections().size());
    const auto ownAfter = [&](int section) {
        const auto table = league.TableAfter(section);
        return section > 0 ? *std::ranges::find(table, idOf(call), &Standing::User) : Standing{.Rank = 0};
    };
    const Standing own = ownAfter(over);
    Data::Table sections;
    for (int section = 1; section <= count; ++section) sections[std::to_string(section)] = write(call, league, section);
    using enum CSDEF::LEAGUE::STATE;
    const Value mode = call.Mode["League"];
    mode = Data::Table{{"LeagueNo", no}, {"LeagueCat", int(CSDEF::LEAGUE::CAT::NORMAL)}, {"UnlockUserLevel", CSDEF::LEAGUE::UNLOCK_USER_LV},
                       {"LeagueState", int(over == count ? FINISHED : league.IsInPlay() ? IN_PLAY : READY)}, {"Div", int(CSDEF::LEAGUE::DIV::DIV8)},
                       {"MaxSecNo", count}, {"NextSecNo", over + 1}, {"IsEntry", true}, {"Rank", own.Rank}, {"PrevRank", ownAfter(over - 1).Rank},
                       {"WinCnt", own.Wins}, {"DrawCnt", own.Draws}, {"LoseCnt", own.Losses}, {"Secs", sections}};
}

const Commands LEAGUE{
    {"mode.league.GetLeagueData", TellLeague},
    {"mode.league.GetReplayData", getReplayData},
};

}    // namespace standin
