/*
 * Answers the commands by which a player dresses his team, and gathers his statistics. The setters
 * take ids from the request, hold them against the master tables and what the player owns, throw
 * Refusal for what he may not have, and write the rest below Team in his data. The clubs' kits tie
 * them together: choosing a club puts on its latest pair, and the emblem stored then decides which
 * club kits may be worn later. Statistics are put together on request from counters in the notes,
 * the cards and the history of cups. A new player's first kits, badges and, for the rich, counters
 * are set here too.
 */
#include "client/workdata/enums/Deck.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/UserStats.h"
#include "standin/server/Cup.h"
#include "standin/server/Deeds.h"
#include "standin/server/Matches.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

void setUserBadgeId(Call& call) {
    const auto badge = std::uint64_t(call.Params["BadgeId"].Number());
    // A badge of 0 needs no ownership and is stored as it is. Any other must be among the player's
    // BadgeIds.
    if (badge && !call.User["BadgeIds"][badge].Exists()) throw Refusal();
    call.User["Team.BadgeId"] = badge;
}

// ---- Clubs and their kits --------------------------------------------------------------------------------------------

// What a club wears since its last season, by the number of the kit.
std::int64_t kitOf(std::int64_t club, std::int64_t kitNo) {
    // Stays 0 if the club has no kit of that number, which the caller has to check.
    std::int64_t latest = 0, kit = 0;
    for (auto row = Table("MasterTeamUniform"); row.Next();) {
        if (Whole(row, "team_id") != club || Whole(row, "season_year") < latest) continue;
        // The season moves on only when the number fits as well, so a newer season that lacks this
        // kit leaves the older one in place. With fitting rows of 2019, 2021 and 2020 in that
        // order, the second replaces the first and the third is passed over. Of two rows from the
        // same season the later one in the table wins.
        if (Whole(FindRow("MasterUniform", "id", Whole(row, "uniform_id")), "uniform_no") != kitNo) continue;
        latest = Whole(row, "season_year");
        kit = Whole(row, "uniform_id");
    }
    return kit;
}

void setUserEmblem(Call& call) {
    const std::int64_t emblem = call.Params["EmblemId"].Number();
    // Either is enough: the emblem is one that players have from the start, or it's among those he
    // was given. The table is asked first, even for an emblem that he owns.
    if (!Whole(FindRow("MasterEmblem", "id", emblem), "has_initially") && !call.User["EmblemIds"][std::uint64_t(emblem)].Exists()) throw Refusal();
    call.User["Team.EmblemId"] = emblem;
}

void setUserFavoriteTeam(Call& call) {
    using CSDEF::DECK::ID;
    // One number is the club, its emblem and the key of its league rows. Kit 1 is worn at home and
    // kit 2 away; a club that lacks either in MasterTeamUniform is refused below.
    const std::int64_t club = call.Params["EmblemId"].Number(), home = kitOf(club, 1), away = kitOf(club, 2);
    FindRow("MasterLeagueDivision", "id", club);
    if (!home || !away) throw Refusal();
    call.User["Team.EmblemId"] = club;
    call.User["Team.TeamName"] = TextFor(call, FindRow("MasterLeagueTeam", "id", club).Text("team_name"));      // as it's called in rankings
    call.User["Team.HomeUniform.UniformId"] = home;
    call.User["Team.AwayUniform.UniformId"] = away;
    // A deck that the player doesn't have yet is passed over, not created.
    for (const ID deck : {ID::NORMAL_1, ID::LEAGUE_1})
        if (const Value own = call.User["Decks"][std::uint64_t(deck)]; own.Exists()) own["ClubId"] = club;
}

// The kits of the player's club, those that he has been given, and what he wears already. Whose is the first kit of a pair is the
// other one, too.
bool mayWear(const Call& call, std::int64_t kit) {
    // What he wears on either side passes before the tables are asked. So a kit of his former club
    // stays allowed while it's worn, and a home kit may also be chosen for away.
    for (auto side : {"HomeUniform", "AwayUniform"}) if (call.User["Team"][side]["UniformId"].Number() == kit) return true;
    const auto uniform = FindRow("MasterUniform", "id", kit);
    if (Whole(uniform, "is_custom_socks")) return false;
    // Counts back to number 1 of the pair, which needs ids that follow each other: kit 502 with
    // uniform_no 2 gives 502 - 2 + 1 = 501. It works one way only, as for 501 itself both ids are
    // 501, and owning 502 doesn't help.
    const std::int64_t first = kit - Whole(uniform, "uniform_no") + 1;
    for (const std::int64_t id : {kit, first}) if (call.User["UniformIds"][std::uint64_t(id)].Exists()) return true;
    // Kits of any season will do here, while kitOf picks the latest one.
    for (auto row = Table("MasterTeamUniform"); row.Next();)
        if (Whole(row, "uniform_id") == kit && Whole(row, "team_id") == call.User["Team.EmblemId"].Number()) return true;
    return false;
}

void setUserUniform(Call& call) {
    // The side is a std::string so that it can be joined with the names below: "Home" and
    // "UniformId" make the parameter HomeUniformId.
    for (const std::string side : {"Home", "Away"}) {
        const auto param = [&](const char* name) { return call.Params[side + name].Number(); };
        if (!mayWear(call, param("UniformId"))) throw Refusal();
        // Socks have rows in the same table as kits and are told apart by this flag alone. mayWear
        // turns them down as kits, and here nothing else is accepted.
        if (!Whole(FindRow("MasterUniform", "id", param("SocksUniformId")), "is_custom_socks")) throw Refusal();
        for (auto color : {"MainColorId", "SubColorId"}) FindRow("MasterUniformColor", "id", param(color));
        for (auto name : {"UniformId", "SocksUniformId", "MainColorId", "SubColorId"}) call.User["Team"][side + "Uniform"][name] = param(name);
    }
}

// ---- Records ---------------------------------------------------------------------------------------------------------

void getUserStats(Call& call) {
    using enum CSDEF::USER_STATS::CAT;
    constexpr int HIGH_EP_LEVEL = 5;
    // A Value refers to the data it's made from, so the history needs a variable that lives as
    // long as cups does.
    Data history = Cup::History(call);
    const Value records = call.Notes["Records"], cups(history);
    const auto matchesOf = [&](CSDEF::MATCH::TYPE type) { return records["Types"][std::uint64_t(type)].Number(); };
    std::int64_t skilled = 0, bestPlace = 0;
    for (auto& [id, ignored] : call.User["Cards"].Table()) skilled += call.User["Cards"][id]["EpLevel"].Number() >= HIGH_EP_LEVEL;
    // A place of 0 means none and is skipped, and bestPlace is 0 until one is found. Places 0, 5
    // and 3 give 3; without the first test the 0 would win.
    for (auto& [index, ignored] : cups.Table())
        if (const std::int64_t place = cups[index]["BestRank"].Number(); place && (!bestPlace || place < bestPlace)) bestPlace = place;
    const std::pair<CSDEF::USER_STATS::CAT, std::int64_t> stats[] = {
        {TOTAL_LOGIN, records["LOGIN"].Number()},
        {TOTAL_MONEY_GET, records["Money"].Number()},
        {TOTAL_MATCH_PLAY, records["MATCH"].Number()},
        {TOTAL_MATCH_SCORE, records["GOAL"].Number()},
        {BEST_MATCH_SCORE, records["MostGoals"].Number()},
        {BEST_EP, records["MostEp"].Number()},
        {TOTAL_LIMIT_BREAK, records["LIMIT_BREAK"].Number()},
        {TOTAL_KNACK_GET, records["SENSE"].Number()},
        {CARD_BOOK_CNT, std::ssize(call.Notes["CardBook"].Table())},
        {TOTAL_KNACK_GET_NUM, records["PassedOn"].Number()},
        {TOTAL_EPP_LV_5, skilled},
        {TOTAL_ELEVEN_MATCH_PLAY, matchesOf(CSDEF::MATCH::TYPE::PLAY22)},
        {TOTAL_VSMODE_PLAY, matchesOf(CSDEF::MATCH::TYPE::VS_MODE)},
        {TOTAL_TAIKAI_ENTRY, records["Cups"].Number()},
        {TOTAL_TAIKAI_FINALIST, std::ssize(cups.Table())},
        {BEST_TAIKAI_FINAL_RANK, bestPlace}};
    // Each entry carries its category twice, as the key and in UserStatsCat.
    for (auto [category, value] : stats)
        call.Result["User.GetUserStats.UserStats"][std::uint64_t(category)] = Data::Table{{"UserStatsCat", int(category)}, {"Value", value}};
}

// The rich have played for years.
void begin(const Owner& player, bool isRich) {
    constexpr std::uint64_t SPECIAL_KITS[] = {9011, 9021, 9031}, BADGES[] = {1000, 1004, 1008};
    Give(player, {CATE::UNIFORM, SPECIAL_KITS[0]});
    for (const auto badge : BADGES) Give(player, {CATE::BADGE, badge});
    if (!isRich) return;
    for (const auto kit : SPECIAL_KITS) Give(player, {CATE::UNIFORM, kit});
    // Replaces the records as a whole. Types is keyed by the number of the match type as text,
    // which is where matchesOf looks it up.
    player.Notes["Records"] = Data::Table{{"LOGIN", 312},   {"MATCH", 1284},     {"WIN", 803},       {"GOAL", 3902},  {"MostGoals", 9},
                                          {"MostEp", 4870}, {"Money", 86'420'500}, {"LIMIT_BREAK", 88}, {"SENSE", 214}, {"PassedOn", 163},
                                          {"Types", Data::Table{{std::to_string(int(CSDEF::MATCH::TYPE::PLAY22)), 96}}}};
}

}    // namespace

const Beginning PROFILE_BEGINNING(begin);

const Commands PROFILE{
    {"user.SetUserBadgeId", setUserBadgeId},
    {"user.SetUserEmblem", setUserEmblem},
    {"user.SetUserFavoriteTeam", setUserFavoriteTeam},
    {"user.SetUserUniform", setUserUniform},
    {"user.GetUserStats", getUserStats},
};

}    // namespace standin
