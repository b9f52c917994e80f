/*
 * Makes up 200 users from their ids alone, and brings real accounts into the same OtherUser form.
 * Each trait is drawn from the id with a draw number of its own, so a user is the same at each
 * call and only LastSeen moves with the time. FindUser looks for an account first and falls back
 * to the drawn users. From the result, Work tells clients who somebody is, while Account has draft
 * pick a whole team for matches.
 */
#include "standin/server/OtherUsers.h"

#include "client/workdata/enums/Deck.h"
#include "client/workdata/enums/League.h"
#include "client/workdata/enums/Tm2.h"
#include "engine/data/Json.h"
#include "engine/text/Characters.h"
#include "engine/text/Format.h"
#include "standin/server/Decks.h"
#include "standin/server/Drawn.h"
#include "standin/server/GameServer.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Tables.h"

#include <bitset>
#include <map>

namespace standin {

namespace {

// 40 names in 5 forms make exactly the 200 names that OtherUser::COUNT needs. With fewer of
// either, NameOfOtherUser would read past the end of FORMS.
constexpr const char* NAMES[] = {"ハルカ", "みなと", "ソラ", "たいよう", "KAZE", "つばめ", "レン", "ひまわり", "アオイ", "まつり",
                                 "NORTH9", "こはく", "リク", "さざなみ", "ユズ", "ほしぞら", "GINGA", "かえで", "ナギ", "あさひ",
                                 "シオン", "ことり", "TOMO", "わかば", "カイト", "ゆきんこ", "ラムネ", "いなずま", "MIRAI", "すばる",
                                 "イブキ", "はやて", "ミモザ", "こだま", "SORA10", "あかつき", "トキワ", "しぶき", "コテツ", "ひなた"};
// Their teams are called like them, and stand in one list with the player's club.
constexpr const char* FORMS[] = {"{0}", "{0}FC", "{0}クラブ", "{0}イレブン", "チーム{0}"};
constexpr int FIRST_BADGE = 1000;

// Counted from 0, while table columns and deck positions count from 1, hence the + 1 where it is
// used for those. FindOtherUser, draft and Account must all use this one place, or the captain
// wouldn't be the main card.
std::size_t placeOfMainCard(std::uint64_t id) { return Drawn(id, 5, 11); }

// Neighbours are in different ones, and so are those of the same first name.
int clubOf(std::uint64_t id) {
    // 7 and 40 share no factor, so any 40 ids within one block of names reach all 40 clubs. The
    // division moves each further block on by one: index 0 gives club 1, index 1 club 8, and index
    // 40, with the first name again, 281 % 40 + 1 = 2.
    constexpr std::uint64_t STEP = 7;
    const std::uint64_t index = id - OtherUser::FIRST_ID;
    return int((index * STEP + index / OtherUser::CLUBS) % OtherUser::CLUBS) + 1;
}

// His main card leads the team, where it stands in its club. All others are drawn from those who suit their places: the higher his level,
// the better ones.
struct Drafted { std::int64_t Grade, Id, Rarity; std::bitset<18> Suits; };
// Gives 18 cards in the order of deck places, starters first. Place by place, it lists the free
// cards that suit, draws one from a window that rises with the level, and takes it out of the free
// ones. The same user and the same tables always give the same team.
std::vector<Drafted> draft(const OtherUser& user, const content::Rows& formation) {
    constexpr std::size_t STARTERS = 11, BENCH[] = {1, 3, 5, 7, 9, 10, 11}, PLACES = STARTERS + std::size(BENCH), HIGHEST_LEVEL = 122;
    std::array<std::string, PLACES> columns;
    // Places 0 to 10 use the roles of pos1 to pos11. The bench repeats some of these: place 11
    // covers pos1, place 12 covers pos3. PLACES is 18 and must fit the bitset in Drafted.
    for (std::size_t place = 0; place < PLACES; ++place)
        columns[place] = "pos_apt_" + engine::ToLower(formation.Text("pos" + std::to_string(place < STARTERS ? place + 1 : BENCH[place - STARTERS]) + "_role"));

    std::vector<Drafted> free;
    for (auto row = Table("MasterCard"); row.Next();) {
        if (row.Number("is_glory")) continue;              // a deck may hold few of them
        Drafted card{std::int64_t(row.Number("card_grade")), std::int64_t(row.Number("id")), std::int64_t(row.Number("card_rarity_id")), {}};
        const bool isMain = card.Id == user.MainCard;
        // The main card suits its own place and no other, and nothing else suits that place. So
        // exactly this card is picked there, and it can't be taken earlier for another place.
        for (std::size_t place = 0; place < PLACES; ++place)
            card.Suits[place] = place == placeOfMainCard(user.Id) ? isMain : !isMain && row.Text(columns[place]) == "GOOD";
        free.push_back(card);
    }
    // The id settles equal grades, so the draw below doesn't depend on the order of rows in the
    // table.
    std::ranges::sort(free, {}, [](auto& card) { return std::pair(card.Grade, card.Id); });

    std::vector<Drafted> team;
    for (std::size_t place = 0; place < PLACES; ++place) {
        std::vector<Drafted> suited;
        std::ranges::copy_if(free, std::back_inserter(suited), [&](auto& card) { return card.Suits[place]; });
        // The window is as long as the upper half and moves up with the level. Of 20 suited cards,
        // level 3 draws from 0 to 9, level 61 from 5 to 14 and level 122 from 10 to 19. A level
        // above 122 could reach past the end. If no card suits, at() throws.
        const std::size_t half = suited.size() / 2;
        team.push_back(suited.at(half * std::size_t(user.Level) / HIGHEST_LEVEL + Drawn(user.Id, 20 + place, std::max<std::size_t>(1, suited.size() - half))));
        // Without this a card that suits several places could be in the team twice.
        std::erase_if(free, [&](auto& card) { return card.Id == team.back().Id; });
    }
    return team;
}

}    // namespace

// Some look in each hour, most once a day, and the others after days or weeks, always at a time of their own.
engine::DateTime OtherUserSeen(std::uint64_t id, engine::DateTime now) {
    using engine::DateTime;
    constexpr std::int64_t MINUTE = 60 * DateTime::SECOND, HOUR = 60 * MINUTE;
    const std::uint64_t kind = Drawn(id, 1, 4);
    // Kind 0 comes hourly, 1 and 2 daily, and 3 every 2 to 40 days.
    const std::int64_t each = kind == 0 ? HOUR : kind < 3 ? DateTime::DAY : DateTime::DAY * std::int64_t(2 + Drawn(id, 2, 39));
    const std::int64_t first = MINUTE * std::int64_t(Drawn(id, 3, std::uint64_t(each / MINUTE)));
    // The last moment up to now that lies a whole number of periods after first. With an hour as
    // period and first at 17 minutes, 10:05 gives 9:17. It is never later than now, and less than
    // one period ago.
    return DateTime(now.Ticks - (now.Ticks - first) % each);
}

// Index 41 takes form 1 and name 1, which gives みなとFC. The id isn't checked here, so it must be
// one for which IsOtherUser holds.
std::string NameOfOtherUser(std::uint64_t id) {
    const std::uint64_t index = id - OtherUser::FIRST_ID;
    return engine::Format(FORMS[index / std::size(NAMES)], NAMES[index % std::size(NAMES)]);
}

// The lowest id of the club; the first 40 ids reach each club once, so the search is short. The
// club must be from 1 to 40, as clubOf gives no other and the loop would go on.
std::uint64_t LeaderOfClub(int club) {
    std::uint64_t id = OtherUser::FIRST_ID;
    while (clubOf(id) != club) ++id;
    return id;
}

bool IsOtherUser(std::uint64_t id) { return id >= OtherUser::FIRST_ID && id < OtherUser::FIRST_ID + OtherUser::COUNT; }

// Levels run from 3 to 122, which is the HIGHEST_LEVEL that draft reckons with. Change both
// together.
OtherUser FindOtherUser(std::uint64_t id, engine::DateTime now) {
    if (!IsOtherUser(id)) throw Refusal();
    const int club = clubOf(id), level = int(3 + Drawn(id, 4, 120));
    // The club's row has card parameters as JSON for each position. The user's main card is the
    // one at his drawn place, so it belongs to his club.
    const auto card = engine::ParseJson(FindRow("MasterNpc", "id", club).Text("pos" + std::to_string(placeOfMainCard(id) + 1) + "_npc_card_params_js"));
    // Level 3 is in the TRIAL division, level 63 is 4 above it and level 122 is 8 above it. Two
    // draws of three give a badge, from 1000 to 1029. One in five gives a tournament rank; these
    // are drawn one by one, so two users may share a rank.
    return {.Id = id,
            .Name = NameOfOtherUser(id),
            .Level = level,
            .Club = club,
            .Badge = Drawn(id, 6, 3) ? int(FIRST_BADGE + Drawn(id, 7, 30)) : 0,
            .Division = int(CSDEF::LEAGUE::DIV::TRIAL) + (level - 3) * 9 / 120,
            .Supporters = int(Drawn(id, 8, 150)),
            .MainCard = card.As<Data::Table>().Find("CardId")->Whole(),
            .IsKira = Drawn(id, 9, 4) == 0,
            .LastTournamentRank = Drawn(id, 10, 5) ? 0 : int(1 + Drawn(id, 11, OtherUser::COUNT)),
            .LastSeen = OtherUserSeen(id, now)};
}

Player* FindPlayer(const Call& call, std::uint64_t id) { return id < OtherUser::FIRST_ID ? call.Server.Players.Find(PlayerId(int(id))) : nullptr; }

// His main card is that of the captain.
OtherUser FindUser(const Call& call, std::uint64_t id) {
    // An id below FIRST_ID without an account also ends up in FindOtherUser, which refuses it.
    Player* const player = FindPlayer(call, id);
    if (!player) return FindOtherUser(id, call.Now);
    const Value user = Value(player->Work)["User"], deck = user["Decks"][std::uint64_t(user["CurrentDeckId"].Number())];
    // From the captain's position to the owned card's number in the deck, and from there to the
    // card itself.
    const Value card = user["Cards"][std::uint64_t(deck[CardAt(deck["CpPosIndex"].Number())].Number())];
    const Value notes(player->Notes), seen = notes["LastSeen"];
    // The history is numbered from 1, so its size is the key of the latest entry. A LastCup under
    // the user's own id is newer and goes first.
    const Value cups = notes["CupHistory"], last = notes["LastCup"][id];       // which joins the others once the next one begins
    // Somebody who has no LastSeen yet counts as seen when the account was created. A division
    // below TRIAL is raised to it.
    return {.Id = id,
            .Name = user["UserName"].Text(),
            .Level = int(user["Level"].Number()),
            .Club = int(user["Team.EmblemId"].Number()),
            .Badge = int(user["Team.BadgeId"].Number()),
            .Division = int(std::max<std::int64_t>(Value(player->Work)["Mode.League.Div"].Number(), int(CSDEF::LEAGUE::DIV::TRIAL))),
            .Supporters = int(Value(player->Work)["Mode.Supporter.SupporterUserIds"].Table().size()),
            .MainCard = card["CardId"].Number(),
            .IsKira = card["IsKira"].Flag(),
            .LastTournamentRank = int((last.Exists() ? last : cups[cups.Table().size()]["BestRank"]).Number()),
            .LastSeen = engine::DateTime::Parse((seen.Exists() ? seen : user["CreatedAt"]).Text())};
}

// Everything follows from the fields, the club's row and the draft, so nothing is stored. Decks,
// cards and formations refer to each other by id, and each id used in the deck has its entry in
// the result.
Data::Table OtherUser::Account() const {
    constexpr int DECK = 1, BALANCED = 5, LEVELS_FOR_A_BREAK = 25;
    const auto club = FindRow("MasterNpc", "id", Club), formation = FindRow("MasterFormation", "id", Whole(club, "formation_id"));
    std::map<std::int64_t, std::int64_t> highest;          // levels, by rarity
    for (auto row = Table("MasterCardRarity"); row.Next();) highest.emplace(Whole(row, "card_rarity_id"), Whole(row, "max_card_level"));

    Data::Table deck{{"DeckId", DECK}, {"DeckCat", int(CSDEF::DECK::CAT::NORMAL)}, {"ClubId", Club}, {"FormationId", Whole(formation, "id")},
                     {"ChPlanBtl", BALANCED}, {"ChPlanAgg", BALANCED}, {"CpPosIndex", std::int64_t(placeOfMainCard(Id) + 1)},
                     {"FkPosIndex", Whole(club, "fk_pos")}, {"CkPosIndex", Whole(club, "ck_pos")}, {"PkPosIndex", Whole(club, "pk_pos")}};
    Data::Table cards;
    for (const Drafted& card : draft(*this, formation)) {
        // Counted before the card is added, so no is its deck position from 1 to 18. The first
        // card of user 200000001 is 20000000101; with 100 numbers for each user, none overlap.
        const auto no = std::int64_t(cards.size() + 1), id = std::int64_t(Id) * 100 + no;
        // Each break lifts the limit of the card's rarity by one level. At level 122 there are 4
        // breaks and CardLevel is 64, so a card limited to 50 gets 54, and one limited to 70 gets
        // 64. A rarity that isn't in the table makes at() throw.
        const int breaks = Level / LEVELS_FOR_A_BREAK;
        cards[std::to_string(id)] = Data::Table{
            {"UserCardId", id}, {"CardId", card.Id}, {"Level", std::min<std::int64_t>(CardLevel(), highest.at(card.Rarity) + breaks)}, {"LbCnt", breaks},
            {"SpSkill1Lv", 1}, {"SpSkill2Lv", 1}, {"SpSkill3Lv", 1}, {"IsKira", IsKira && card.Id == MainCard}};
        deck[CardAt(no)] = id;
    }
    const Data::Table team{{"TeamName", Name}, {"ShortTeamName", Name}, {"EmblemId", Club}, {"CountryId", 1}, {"BadgeId", Badge},
                           {"HomeUniform", engine::ParseJson(club.Text("npc_uniform_js"))}, {"AwayUniform", engine::ParseJson(club.Text("npc_uniform2_js"))}};
    return {{"UserId", std::int64_t(Id)}, {"UserName", Name}, {"Team", team}, {"CurrentDeckId", DECK}, {"Decks", Data::Table{{std::to_string(DECK), deck}}},
            {"Cards", cards}, {"Formations", Data::Table{{formation.Text("id"), Data::Table{{"FormationId", Whole(formation, "id")}}}}}};
}

Data::Table OtherUser::Work() const {
    Data::Table work{{"UserId", std::int64_t(Id)}, {"UserName", Name}, {"TeamName", Name}, {"ShortTeamName", Name}, {"UserLevel", Level}, {"EmblemId", Club},
                     {"BadgeId", Badge}, {"CountryId", 1}, {"Division", 1}, {"LeagueDivision", Division}, {"SupporterNum", Supporters},
                     {"LastLoginDt", LastSeen.ToText()}, {"LastMatchDt", LastSeen.ToText()}, {"MainCard", Data::Table{{"CardId", MainCard}, {"IsKira", IsKira}}}};
    // Without a rank the tournament entries are left out altogether, rather than sent as 0.
    if (!LastTournamentRank) return work;
    return Merged(std::move(work), {{"LastTmId", CSDEF::TM2::ID}, {"LastTmNo", 1}, {"LastTmRank", LastTournamentRank}, {"LastTmStage", int(CSDEF::TM2::STAGE::FINAL)}});
}

}    // namespace standin
