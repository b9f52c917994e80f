// The normal league: ten play a week, three sections a day, and rest on the last one, unless they play for a place in another division. The
// server plays it for them. Who hasn't been there for weeks goes on from the last season that he knows.
#include "client/workdata/enums/Deck.h"
#include "standin/server/Drawn.h"
#include "standin/server/LeagueReplies.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Plans.h"
#include "standin/server/Ranking.h"
#include "standin/server/Teams.h"
#include "standin/server/Untold.h"

namespace standin {

namespace {

using engine::DateTime;
using CSDEF::LEAGUE::CAT, CSDEF::LEAGUE::DIV, CSDEF::LEAGUE::CARD_RANKING_CAT;

constexpr std::int64_t WEEK = 7;
constexpr std::size_t USERS = 10;
constexpr int SECTIONS = 18;
constexpr double HOUR = 3600, KICK_OFFS[] = {9 * HOUR, 13 * HOUR, 17 * HOUR};              // from 3 o'clock on

constexpr std::int64_t FOR_PLACES = 2101, FOR_OPEN_PLACES = 2102, FOR_SCORERS = 2103, FOR_ASSISTS = 2104;    // groups of MasterReward

// ---- Who goes up and down ------------------------------------------------------------------------------------------

// The last who goes up, the last who may play for it, the first who has to play for staying, the first who goes down. 0: nobody.
struct Borders { int Up = 0, UpMatch = 0, DownMatch = 0, Down = 0; };

Borders bordersOf(CAT cat, DIV div) {
    if (div == DIV::TRIAL) return {.Up = 5};
    Borders borders = cat == CAT::NORMAL ? Borders{2, 5, 7, 9} : Borders{3, 0, 0, 8};
    if (div == DIV::DIV1) borders.Up = borders.UpMatch = 0;
    if (div == DIV::DIV8) borders.Down = borders.DownMatch = 0;    // nobody is tried twice
    return borders;
}

// ---- A season ------------------------------------------------------------------------------------------------------

struct Season {
    std::int64_t No;
    CAT Cat;
    DIV Div;
    std::vector<std::uint64_t> Users;              // the first is the player
    Competition League;
    const Value Notes;

    Borders GetBorders() const { return bordersOf(Cat, Div); }
    int Over() const { return League.SectionsOver(); }
    bool IsOver() const { return Over() == int(League.Sections().size()); }
    bool HasPlayOffs() const { return League.Sections().size() > SECTIONS; }
    Standing Own(const Call& call, int section) const { return OwnStanding(call, League, std::min(section, SECTIONS), Users); }

    // A draw over both play-offs leaves all as it was.
    DIV Next(const Call& call) const {
        const Borders borders = GetBorders();
        const int place = Own(call, SECTIONS).Rank;
        if (place <= borders.Up) return DIV(int(Div) + 1);
        if (borders.Down && place >= borders.Down) return DIV(int(Div) - 1);
        int lead = 0;
        for (int section = SECTIONS + 1; section <= Over(); ++section) {
            const CompetitionMatch& match = *League.MatchOf(section, IdOf(call));
            lead += (match.Goals[0] - match.Goals[1]) * (match.Home == IdOf(call) ? 1 : -1);
        }
        return DIV(int(Div) + (place <= borders.UpMatch ? lead > 0 : -(lead < 0)));
    }
};

// In the open league all divisions meet. Whom the player meets changes with each season.
std::vector<std::uint64_t> usersOf(const Call& call, std::int64_t no, CAT cat, DIV div) {
    return DrawGroup(call, no, USERS, [&](const OtherUser& user) { return cat == CAT::OPEN || user.Division == int(div); });
}

// Two matches against somebody of the other division. Nobody takes note of him, so this draw always has to find the same one again.
std::vector<Section> playOffs(const Call& call, std::int64_t no, DIV other, DateTime day) {
    const auto all = OthersWho(call, [=](const OtherUser& user) { return user.Division == int(other); });
    const std::uint64_t self = IdOf(call), rival = all[(Drawn(self, std::uint64_t(no), all.size()) + all.size() / USERS * (USERS - 1)) % all.size()];
    return {{day.AddSeconds(KICK_OFFS[0]), {{rival, self}}}, {day.AddSeconds(KICK_OFFS[1]), {{self, rival}}}};
}

// They go with the day on which the league has begun for this player.
Value notesOf(const Call& call) { return call.Notes["Begun.league.Seasons"]; }

Season open(Call& call, std::int64_t firstDay, std::int64_t no) {
    const Value notes = notesOf(call)[std::uint64_t(no)];
    if (!notes.Exists()) throw Refusal();
    const std::int64_t begin = firstDay + (no - 1) * WEEK;
    std::vector<DateTime> kickOffs;
    for (std::int64_t day = begin; day < begin + WEEK - 1; ++day)
        for (const double time : KICK_OFFS) kickOffs.push_back(BeginOfDay(day).AddSeconds(time));
    const std::vector<std::uint64_t> users = notes["Users"].Numbers();
    Season season{no, CAT(notes["Cat"].Number()), DIV(notes["Div"].Number()), users,
                  {call, {.Match = {.Type = CSDEF::MATCH::TYPE::LEAGUE, .Id = no, .Name = TextFor(call, "リーグ | League"), .Setting = CSDEF::LEAGUE::MATCH_SETTING_ID},
                          .Sections = EachMeetsEach(users, kickOffs), .Deck = int(CSDEF::DECK::ID::LEAGUE_1)}}, notes};
    if (season.Over() < SECTIONS) return season;
    const Borders borders = season.GetBorders();
    const int place = season.Own(call, SECTIONS).Rank;
    const bool isUp = place > borders.Up && place <= borders.UpMatch, isDown = borders.DownMatch && place >= borders.DownMatch && place < borders.Down;
    if (isUp || isDown) season.League.Add(playOffs(call, no, DIV(int(season.Div) + (isUp ? 1 : -1)), BeginOfDay(begin + WEEK - 1)));
    return season;
}

// ---- What it brings ------------------------------------------------------------------------------------------------

// The place of the player's best card; 0: none is among them.
int placeOfCard(const Call& call, const Season& season, CARD_RANKING_CAT by) {
    Data cards = TellCards(call, season.League, by);
    for (auto& [index, ignored] : cards.As<Data::Table>())
        if (const Value card = Value(cards)[index]; std::uint64_t(card["UserId"].Number()) == IdOf(call)) return int(card["Rank"].Number());
    return 0;
}

// In a grand prix good scorers and assistants bring something, too.
Data::Table giveRewards(Call& call, const Season& season, const std::string& letter = "") {
    season.Notes["IsReceived"] = true;
    Data::Table popups;
    const auto give = [&](std::int64_t group, int place, const char* message) {
        const Data::Table rewards = GiveForPlace(call, group, place, group == FOR_OPEN_PLACES ? 0 : int(season.Div), letter);
        if (!rewards.empty()) popups[std::to_string(popups.size() + 1)] = RewardPopup(call, "リーグ報酬 | League rewards", message, rewards);
    };
    give(season.Cat == CAT::OPEN ? FOR_OPEN_PLACES : FOR_PLACES, season.Own(call, SECTIONS).Rank, "順位報酬を獲得しました。 | For your place in the league.");
    if (season.Cat != CAT::GP) return popups;
    give(FOR_SCORERS, placeOfCard(call, season, CARD_RANKING_CAT::SCORER), "得点ランキング報酬を獲得しました。 | For your best scorer.");
    give(FOR_ASSISTS, placeOfCard(call, season, CARD_RANKING_CAT::ASSIST), "アシストランキング報酬を獲得しました。 | For your best assistant.");
    return popups;
}

// Clients come for those of the last season only.
void forget(Call& call, const Season& season) {
    if (season.IsOver() && !season.Notes["IsReceived"].Flag()) giveRewards(call, season, "前のシーズンのリーグ報酬です。 | From an earlier season of the league.");
    season.Notes.Remove();
}

// ---- One after the other -------------------------------------------------------------------------------------------

// After two normal ones there is a grand prix or an open league. Who is on trial plays normal ones.
CAT catOf(std::int64_t no, DIV div) {
    constexpr CAT KINDS[] = {CAT::NORMAL, CAT::NORMAL, CAT::GP, CAT::NORMAL, CAT::NORMAL, CAT::OPEN};
    return div == DIV::TRIAL ? CAT::NORMAL : KINDS[std::size_t(no - 1) % std::size(KINDS)];
}

// The player's seasons: the present one, and the one before if there is any.
struct Seasons { std::int64_t Now = 0, Before = 0; };

// A new player may have been given a division and a kind of league to begin with. Who sets his clock back stays in his season.
Seasons seasonsOf(Call& call, std::int64_t firstDay) {
    const Value all = notesOf(call);
    Seasons seasons{std::max<std::int64_t>(1, (DayOf(call.Now) - firstDay) / WEEK + 1)};
    for (auto& [known, ignored] : all.Table()) seasons.Now = std::max<std::int64_t>(seasons.Now, std::stoll(known));
    for (auto& [known, ignored] : all.Table())
        if (const std::int64_t no = std::stoll(known); no < seasons.Now) seasons.Before = std::max(seasons.Before, no);
    const Value now = all[std::uint64_t(seasons.Now)];
    if (now.Exists()) return seasons;
    const Value given = call.Mode["League"];
    const DIV div = seasons.Before ? open(call, firstDay, seasons.Before).Next(call) : DIV(std::max<std::int64_t>(given["Div"].Number(), int(DIV::TRIAL)));
    const CAT cat = !seasons.Before && given["LeagueCat"].Exists() ? CAT(given["LeagueCat"].Number()) : catOf(seasons.Now, div);
    now = Data::Table{{"Cat", int(cat)}, {"Div", int(div)}, {"Users", engine::Write(usersOf(call, seasons.Now, cat, div))}};
    for (auto& [known, ignored] : all.Table())
        if (const std::int64_t no = std::stoll(known); no != seasons.Now && no != seasons.Before) forget(call, open(call, firstDay, no));
    return seasons;
}

std::int64_t firstDayOf(const Call& call) {
    if (const auto day = FirstDayOf(call, "league")) return *day;
    throw Refusal();
}

// The one that is over and brings rewards; it may be the present one.
std::optional<Season> lastOf(Call& call, std::int64_t firstDay) {
    const Seasons seasons = seasonsOf(call, firstDay);
    if (Season now = open(call, firstDay, seasons.Now); now.IsOver()) return now;
    return seasons.Before ? std::optional(open(call, firstDay, seasons.Before)) : std::nullopt;
}

// ---- What clients are told -----------------------------------------------------------------------------------------

Data::Table tell(const Call& call, const Season& season) {
    const Borders borders = season.GetBorders();
    const Standing own = season.Own(call, season.Over());
    return {{"LeagueNo", season.No}, {"LeagueCat", int(season.Cat)}, {"Div", int(season.Div)}, {"NextDiv", int(season.IsOver() ? season.Next(call) : season.Div)},
            {"MaxSecNo", SECTIONS}, {"Rank", own.Rank}, {"WinCnt", own.Wins}, {"DrawCnt", own.Draws}, {"LoseCnt", own.Losses},
            {"UpAutoChangeRankBottom", borders.Up}, {"UpMatchChangeRankBottom", borders.UpMatch}, {"DownMatchChangeRankUpper", borders.DownMatch},
            {"DownAutoChangeRankUpper", borders.Down}, {"Secs", TellSections(call, season.League)}};
}

void getReplayData(Call& call) {
    WatchMatch(call, open(call, firstDayOf(call), call.Params["LeagueNo"].Number()).League.Replay(int(call.Params["SecNo"].Number()), IdOf(call)));
}

void getLeagueDeck(Call& call) { call.Result["Mode.League.GetLeagueDeck"] = UserDeck(call, std::uint64_t(call.Params["UserId"].Number()), int(CSDEF::DECK::ID::LEAGUE_1)); }

// Of the present season, or of the last one.
template <bool isLast>
Season asked(Call& call) {
    const std::int64_t firstDay = firstDayOf(call);
    if (!isLast) return open(call, firstDay, seasonsOf(call, firstDay).Now);
    auto last = lastOf(call, firstDay);
    return last ? std::move(*last) : throw Refusal();
}

template <bool isLast>
void getUserRanking(Call& call) {
    const Season season = asked<isLast>(call);
    call.Result[isLast ? "Mode.League.GetPrevUserRanking.UserRanking" : "Mode.League.GetUserRanking.UserRanking"] =
        TellTable(call, season.League, std::min(season.Over(), SECTIONS), season.Users);
}

template <bool isLast>
void getCardRanking(Call& call) {
    call.Result[isLast ? "Mode.League.GetPrevCardRanking.CardRanking" : "Mode.League.GetCardRanking.CardRanking"] =
        TellCards(call, asked<isLast>(call).League, CARD_RANKING_CAT(call.Params["LeagueCardRankingCat"].Number()));
}

// Once.
void receiveReward(Call& call) {
    const Season season = asked<true>(call);
    if (!season.Notes["IsReceived"].Flag()) Keep(call, "League", giveRewards(call, season));
    else if (!IsUntold(call, "League")) throw Refusal();
    call.Result["Mode.League.ReceiveReward.RewardPopups"] = TellUntold(call, "League");
    call.Mode["League.LastResult.IsReceived"] = true;
}

}    // namespace

void TellLeague(Call& call) {
    const auto firstDay = FirstDayOf(call, "league");
    if (!firstDay) return;
    const Season season = open(call, *firstDay, seasonsOf(call, *firstDay).Now);
    using enum CSDEF::LEAGUE::STATE;
    using CSDEF::LEAGUE::DIV_CHANGE_STATE;
    const bool isGp = season.Cat == CAT::GP;
    Data::Table league = Merged(tell(call, season), {
        {"UnlockUserLevel", CSDEF::LEAGUE::UNLOCK_USER_LV}, {"IsEntry", true},
        {"LeagueState", int(season.IsOver() ? FINISHED : season.League.IsInPlay() ? IN_PLAY : READY)}, {"NextSecNo", season.Over() + 1},
        {"DivChangeState", int(season.HasPlayOffs() ? DIV_CHANGE_STATE::MATCH : season.IsOver() ? DIV_CHANGE_STATE::AUTO : DIV_CHANGE_STATE::NONE)},
        {"PrevRank", season.Own(call, std::min(season.Over(), SECTIONS) - 1).Rank},
        {"UserRankRewardGroupId", season.Cat == CAT::OPEN ? FOR_OPEN_PLACES : FOR_PLACES},
        {"ScorerRankRewardGroupId", isGp ? FOR_SCORERS : 0}, {"AssistRankRewardGroupId", isGp ? FOR_ASSISTS : 0}});
    if (const auto last = lastOf(call, *firstDay)) league["LastResult"] = Merged(tell(call, *last), {{"IsReceived", last->Notes["IsReceived"].Flag() && !IsUntold(call, "League")}});
    call.Mode["League"] = league;
}

const Commands LEAGUE{
    {"mode.league.GetLeagueData", TellLeague},
    {"mode.league.GetUserRanking", getUserRanking<false>},
    {"mode.league.GetPrevUserRanking", getUserRanking<true>},
    {"mode.league.GetCardRanking", getCardRanking<false>},
    {"mode.league.GetPrevCardRanking", getCardRanking<true>},
    {"mode.league.GetLeagueDeck", getLeagueDeck},
    {"mode.league.GetReplayData", getReplayData},
    {"mode.league.ReceiveReward", receiveReward},
};

}    // namespace standin
