// Eleven Match: eleven users bring one card each and play the computer. They meet by chance, or in somebody's room.
#include "client/workdata/enums/Em.h"
#include "standin/server/CardGrowth.h"
#include "standin/server/CardTeams.h"
#include "standin/server/Drawn.h"
#include "standin/server/GameServer.h"
#include "standin/server/Matches.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Plans.h"
#include "standin/server/Supporters.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

using CSDEF::EM::GROUP_MATCH_STATE, CSDEF::MATCH::RESULT, CSDEF::MATCH::TYPE;
using engine::DateTime;

// Two kinds of room in the same lobby. They are kept apart by these names, so searchRooms doesn't
// list the teams that chance brings together.
constexpr char ROOM[] = "em", SEARCH[] = "em search";
constexpr std::int64_t EVENT = 1, BP = 1, SETTING = 15, FIRST_RIVAL = 2700;    // the row of MasterNpc before that of the first difficulty
constexpr std::int64_t EPP_CAMPAIGN = 27;

// Cards learn more on two days of four.
constexpr std::int64_t CAMPAIGN_DAYS = 2;
// The first day of the latest campaign, today included. Days 10 and 11 are campaign days and both
// give 10; so do days 12 and 13, when it is over, and day 14 begins the next.
std::int64_t campaignDay(DateTime now) { return DayOf(now) - (DayOf(now) + 2) % (2 * CAMPAIGN_DAYS); }

// ---- What is played ------------------------------------------------------------------------------------------------

content::Rows levelOf(std::int64_t difficulty) {
    // The row is returned while the cursor stands on it, so callers can read its columns at once.
    // A difficulty without a row is refused.
    for (auto row = Table("MasterEmMatch"); row.Next();) if (std::int64_t(row.Number("difficulty")) == difficulty) return row;
    throw Refusal();
}

// The room itself carries its difficulty, since search, planOf and searchRooms read it from there
// and not from a player's request.
void setDifficulty(Room& room, std::int64_t difficulty) {
    Value(room.About)["Difficulty"] = difficulty;
    Value(room.About)["CardLevel"] = std::int64_t(levelOf(difficulty).Number("unlock_card_level"));
}

// Each difficulty opens once the one before has been cleared, and at a level of its own.
void check(const Call& call, std::int64_t difficulty) {
    // With 1 cleared, difficulty 2 passes the first test, as 1 + 1 >= 2, but 3 doesn't. The first
    // difficulty is open at any level.
    const bool isOpen = difficulty == 1 || (call.Notes["Eleven.Cleared"].Number() + 1 >= difficulty && call.User["Level"].Number() >= std::int64_t(levelOf(difficulty).Number("unlock_user_level")));
    if (call.Params["EmId"].Number() != EVENT || !isOpen || BpOf(call) < BP) throw Refusal();
}

// Difficulty 2 plays against row 2702. The own team is made from the room, so this is called only
// once the room has begun.
MatchPlan planOf(const Call& call, Room& room) {
    return {.Type = TYPE::PLAY22, .Id = EVENT, .Name = TextFor(call, "イレブンマッチ | Eleven Match"),
            .Rival = RivalOfCards(call, FIRST_RIVAL + Value(room.About)["Difficulty"].Number()), .Own = TeamOfCards(call, room),
            .Setting = SETTING, .EpReward = EVENT, .Bp = BP, .UserExp = 30, .CardExp = 600, .Result = "Em"};
}

// The players of a team that is complete hear so first, and at the next question that the match begins.
void tellTeam(Call& call, Room& room) {
    // Find is used without a test, so the caller must be a member of the room; poll makes sure of
    // that before it comes here.
    RoomMember& self = *room.Find(IdOf(call));
    call.Result["Mode.Em.Polling.CurrentUserNum"] = std::int64_t(room.Members.size());
    call.Work["Mode.Em.MatchRoomId"] = room.Code;
    // exchange sets IsReady and hands back what it was, so the first call after the beginning
    // stops here and the next goes on to the match. Before the room has begun the flag isn't
    // touched.
    if (!room.HasBegun || !std::exchange(self.IsReady, true)) return;
    StartTogether(call, room, planOf(call, room));
    // Kept with the match, so that end knows which difficulty a win has cleared.
    call.Notes["Match.Difficulty"] = Value(room.About)["Difficulty"].Number();
}

// The requests that follow don't say where the player is, so poll finds the room again by this
// note.
void note(Call& call, const char* mode, const Room& room) { call.Notes["Eleven.In"] = Data::Table{{"Mode", mode}, {"Room", room.Code}}; }

// ---- With whoever comes --------------------------------------------------------------------------------------------

void search(Call& call, std::int64_t difficulty, std::uint64_t card) {
    // A room that doesn't take the card is passed over for the next one. If none does, the player
    // opens a room, and its difficulty lets the searches of others find it.
    for (Room* room : call.Server.Rooms.All(call, SEARCH))
        if (Value(room->About)["Difficulty"].Number() == difficulty && EnterWithCard(call, *room, card)) return note(call, SEARCH, *room);
    Room& room = OpenForCards(call, SEARCH, card);
    setDifficulty(room, difficulty);
    note(call, SEARCH, room);
}

// Who has just given up a search has to wait a little.
void enter(Call& call) {
    const std::int64_t difficulty = call.Params["Difficulty"].Number(), card = call.Params["UserCardId"].Number();
    check(call, difficulty);
    // The time isn't removed once it is over; it just no longer lies ahead. Until then the player
    // is told when to come again, and no room is entered.
    if (const Value left = call.Notes["Eleven.LeftUntil"]; left.Exists() && call.Now < DateTime::Parse(left.Text())) {
        call.Result["Mode.Em.Entry.NextEntryAvailableDt"] = left.Text();
        return;
    }
    search(call, difficulty, std::uint64_t(card));
    // Keeps the wish, so that poll can repeat the search with the same card if the room is gone.
    call.Notes["Eleven.Wants"] = Data::Table{{"Difficulty", difficulty}, {"Card", card}};
    call.Work["Mode.Em.StoreId"] = call.Mode["Em.StoreId"].Number();           // without work data no entry counts as taken
}

// Made-up users come more slowly while another player may still join.
void poll(Call& call) {
    const int atOnce = call.Server.HasOthersBeside(call) ? 1 : 2;
    const Value in = call.Notes["Eleven.In"], wants = call.Notes["Eleven.Wants"];
    // Looks the room up afresh by the note at each call, because a repeated search writes another
    // room into it.
    const auto find = [&] { return call.Server.Rooms.Find(call, in["Mode"].Text(), in["Room"].Text()); };
    Room* room = find();
    const bool isSearch = in["Mode"].Text() == SEARCH;
    if (!room && isSearch && wants.Exists()) {             // whoever was there first has left: the search goes on
        search(call, wants["Difficulty"].Number(), std::uint64_t(wants["Card"].Number()));
        room = find();
    }
    // A room in which the player is no member counts as failed too. The return below then keeps
    // the rest from using a missing room or member.
    call.Result["Mode.Em.Polling.IsMatchingFailed"] = !room || !room->Find(IdOf(call));
    if (call.Result["Mode.Em.Polling.IsMatchingFailed"].Flag()) return;
    // Only a search is filled up here; in a room that somebody made, the loop doesn't run.
    for (int i = 0; isSearch && i < atOnce; ++i) LetOthersBringCards(call, *room, 0);
    // HasBegun is asked first, so that a full room begins once and not again at each poll of its
    // members.
    if (!room->HasBegun && room->Members.size() == room->Places) call.Server.Rooms.Begin(call, *room);
    tellTeam(call, *room);
}

void cancel(Call& call) {
    constexpr double PAUSE = 3;
    call.Server.Rooms.Leave(call);
    // Without Wants, poll can't take up the search again. The two are removed by name, because
    // Cleared lies in the same table and has to stay.
    for (auto name : {"In", "Wants"}) call.Notes["Eleven"][name].Remove();
    call.Notes["Eleven.LeftUntil"] = call.Now.AddSeconds(PAUSE).ToText();
}

// How many want to play where: another picture each hour.
void getEntryRates(Call& call) {
    const Value rates = call.Result["Mode.Em.GetEntryRates"];
    for (auto [index, percent] : {std::pair{1, 30}, {2, 70}}) rates["RateThreshold"][std::uint64_t(index)] = Data::Table{{"Index", index}, {"Value", percent}};
    // The draw depends on the number of the hour and the role, so asking again within the hour
    // shows the same rates.
    const auto hour = std::uint64_t(call.Now.Ticks / DateTime::SECOND / 3600);
    for (int role = 1; role <= 13; ++role)
        rates["RoleEntryRates"][std::uint64_t(role)] = Data::Table{{"Role", role}, {"Rate", std::int64_t(5 + Drawn(hour, std::uint64_t(role), 95))}};
}

// ---- In rooms ------------------------------------------------------------------------------------------------------

void tellRoom(Call& call, const Room& room) {
    // Until the room has begun, its members are told that it waits for the host, who is whoever
    // stands first among the members.
    const auto state = room.HasBegun ? GROUP_MATCH_STATE::SECOND_POLLING_OK : GROUP_MATCH_STATE::WAITING_FOR_READY_HOST;
    call.Work["Mode.Em.Room"] = Data::Table{{"RoomCode", room.Code}, {"HostUserId", std::int64_t(room.Members[0].User)}, {"MatchState", int(state)}};
}

void createRoom(Call& call) {
    const std::int64_t difficulty = call.Params["Difficulty"].Number();
    // Comes before the room is opened, so that a refused request leaves no room behind.
    check(call, difficulty);
    Room& room = OpenForCards(call, ROOM, std::uint64_t(call.Params["UserCardId"].Number()));
    setDifficulty(room, difficulty);
    note(call, ROOM, room);
    tellRoom(call, room);
}

// While nobody else has made a room, two of somebody made-up are there.
void searchRooms(Call& call) {
    constexpr std::uint64_t HOSTS = 2;
    Lobby& rooms = call.Server.Rooms;
    // The number of the current ten minutes, from which the hosts and the count of their guests
    // are drawn.
    const std::uint64_t no = std::uint64_t(call.Now.Ticks / DateTime::SECOND / 600);
    if (rooms.All(call, ROOM).empty())
        for (std::uint64_t i = 0; i < HOSTS; ++i) {
            // Each host is drawn from a share of the ids, the second from a share that begins
            // COUNT / HOSTS further on, so the two aren't the same user.
            Room& room = OpenForCards(call, ROOM, FindOtherUser(OtherUser::FIRST_ID + Drawn(no, i, OtherUser::COUNT / HOSTS) + i * OtherUser::COUNT / HOSTS, call.Now));
            setDifficulty(room, std::int64_t(i + 1));
            for (std::uint64_t guests = 2 + Drawn(no, i + 9, 4); guests; --guests) LetOthersBringCards(call, room, 0);
        }
    // The lobby is asked again here, so rooms made just above are in the list. Each stands under
    // the id of its host, and the player's own room is left out.
    const Value found = call.Result["Mode.Em.Room.SearchRooms.FollowerRooms"];
    for (Room* room : rooms.All(call, ROOM))
        if (room->Members[0].User != IdOf(call))
            found[room->Members[0].User] = Merged(RowOf(call, *room), {{"Difficulty", Value(room->About)["Difficulty"].Number()}});
}

void getRoomInfo(Call& call) { TellRoomInfo(call, ROOM, call.Result["Mode.Em.Room.GetRoomInfo"]); }

void enterRoom(Call& call) {
    Room* const room = call.Server.Rooms.Find(call, ROOM, call.Params["RoomCode"].Text());
    if (BpOf(call) < BP) throw Refusal();
    // An unknown code and a card that isn't taken get the same answer, IsFound false, rather than
    // a refusal. The note is written only after the entry has worked, so a failed try leaves the
    // old one alone.
    const bool isFound = room && EnterWithCard(call, *room, std::uint64_t(call.Params["UserCardId"].Number()));
    call.Result["Mode.Em.Room.EnterRoom.IsFound"] = isFound;
    if (!isFound) return;
    note(call, ROOM, *room);
    tellRoom(call, *room);
}

void pollRoom(Call& call) {
    if (Room* const room = PollRoom(call, ROOM, 2, call.Result["Mode.Em.Room.Polling"])) tellRoom(call, *room);
}

// Unlike cancel, this sets no time to wait, so the player may enter a search at once.
void leaveRoom(Call& call) {
    call.Server.Rooms.Leave(call);
    call.Notes["Eleven.In"].Remove();
    call.Work["Mode.Em.Room"] = Data::Table{{"MatchState", int(GROUP_MATCH_STATE::DESTROYED)}};
}

// ---- What a match brings -------------------------------------------------------------------------------------------

// The card that was brought learns by how the match was played, and by whom.
void teachCard(Call& call, const MatchEnd& match, const Value& team) {
    constexpr std::int64_t FOR_A_GRADE = 120;
    std::int64_t userCardId = 0;
    // Finds the one card of the team that belongs to this player. If there is none the id stays 0,
    // and at the end no card learns anything.
    for (auto& [place, ignored] : team["Cards"].Table())
        if (std::uint64_t(team["Cards"][place]["User.UserId"].Number()) == IdOf(call)) userCardId = team["Cards"][place]["Card.UserCardId"].Number();
    const CardTeamFigures figures = FiguresOf(team);
    const std::int64_t goals = call.Params["SelfScore"].Number() - call.Params["RivalScore"].Number();
    // One grade each for the goal difference, the rarity, the number of users and the levels; the
    // two numbers after each figure are the bounds it is graded by.
    const std::int64_t grades[]{GradeOf(goals, -2, 4), GradeOf(figures.Rarity, 100, 450), GradeOf(figures.Users, 1, 11), GradeOf(figures.Levels, 11, 440)};
    // The mean is cut to a whole number before it is multiplied: grades of 5, 4, 4 and 2 add up to
    // 15, which makes 3 and so 360 points.
    const std::int64_t total = (grades[0] + grades[1] + grades[2] + grades[3]) / 4, points = total * FOR_A_GRADE;
    const Value told = match.Answer["EppReward"];
    told = Data::Table{{"UserCardId", userCardId}, {"EppCalcGradeGoalDiff", grades[0]}, {"EppValueGoalDiff", goals}, {"EppCalcGradeAvgRarity", grades[1]},
                       {"EppValueAvgRarity", figures.Rarity}, {"EppCalcGradeMemberNum", grades[2]}, {"EppValueMemberNum", figures.Users},
                       {"EppCalcGradeTotalCardLv", grades[3]}, {"EppValueTotalCardLv", figures.Levels}, {"EppTotalCalcGrade", total}, {"EppTotalGetValue", points}};
    std::int64_t more = 0;
    // The difference runs from 0 to 3, and only 0 and 1 are campaign days.
    if (DayOf(call.Now) - campaignDay(call.Now) < CAMPAIGN_DAYS) {
        // value1 is a percentage: 50 would add 180 to 360 points. The extra is told under
        // Campaigns, not in EppTotalGetValue, and the card gets both together.
        more = points * std::int64_t(FindRow("MasterCampaign", "id", EPP_CAMPAIGN).Number("value1")) / 100;
        told["Campaigns.1"] = Data::Table{{"Index", 1}, {"Value", more}};
        call.Result["EndMatch.CampaignIds.1"] = Data::Table{{"Index", 1}, {"Value", EPP_CAMPAIGN}};
    }
    if (const Value card = call.User["Cards"][std::uint64_t(userCardId)]; card.Exists()) AddEpp(card, points + more);
}

void end(Call& call, const MatchEnd& match) {
    // A match without a result pays nothing, teaches no card and clears nothing.
    if (match.Result == RESULT::NONE) return;
    const Value team = match.Match["Reply.HomeTeam"];
    teachCard(call, match, team);
    std::vector<CoinLine> coins{{"TXT_TB__PLAYED", 20}};
    // The lines add up, so a win brings 30 coins and any other result 20.
    if (match.Result == RESULT::WIN) coins.push_back({"TXT_TB__WON", 10});
    PayCoins(call, match, CSDEF::COIN_STORE::STORE_ID::EM, coins);
    for (const auto mate : MatesIn(call, team)) {
        const Data::Table met = MetUser(call, mate);
        // Users whom the player supports already aren't suggested again, though MetUser is called
        // for them as well.
        if (!call.Mode["Supporter.SupportUserIds"][mate].Exists()) match.Answer["SupportSuggests"][mate] = met;
    }
    const Value cleared = call.Notes["Eleven.Cleared"];
    // max keeps the highest: winning at difficulty 1 after 2 was cleared leaves 2.
    if (match.Result == RESULT::WIN) cleared = std::max(cleared.Number(), match.Match["Difficulty"].Number());
    // Has to come after Cleared is raised, since it tells the client that number and with it what
    // is open next.
    TellElevenMatch(call);
}

}    // namespace

// One is always there, each from Monday on.
void TellElevenMatch(const Owner& player) {
    constexpr std::int64_t DIFFICULTIES = 3, WEEK = 7;
    const std::int64_t today = DayOf(player.Now), campaign = campaignDay(player.Now);
    // The end is the beginning of the first day that no longer counts, so a week from day 98 ends
    // as day 105 begins.
    const auto days = [](std::int64_t from, std::int64_t count) { return Data::Table{{"Index", 1}, {"StartDt", BeginOfDay(from).ToText()}, {"EndDt", BeginOfDay(from + count).ToText()}}; };
    // The division drops the days since the week began: 100 / 7 * 7 is 98. This gives Mondays as
    // long as DayOf counts from one.
    Data::Table match = Merged(days(today / WEEK * WEEK, WEEK), {{"EmId", EVENT}, {"MenuDispId", 1}, {"DispId", 1}, {"EmMatchGroupId", 1}, {"ConsumeBp", BP},
                                            {"TodaysFormationId", TodaysFormation(player.Now)}, {"ClearedDifficulty", player.Notes["Eleven.Cleared"].Number()}});
    Data::Table rivals;
    // Rows 2701 to 2703, by the same sum as in planOf; the two have to agree, or the client shows
    // another rival than the one that plays.
    for (std::int64_t i = 1; i <= DIFFICULTIES; ++i) rivals[std::to_string(i)] = Data::Table{{"Index", i}, {"Value", FIRST_RIVAL + i}};
    match["NpcIds"] = rivals;
    // Between two campaigns this is the one just over, as campaignDay looks back and not ahead.
    match["Campaigns"] = Data::Table{{"1", Merged(days(campaign, CAMPAIGN_DAYS), {{"CampaignId", EPP_CAMPAIGN}})}};
    player.Mode["Em.Matches"] = Data::Table{{"1", match}};
    player.Mode["Em.PollingIntervalSec"] = 2;
    player.Mode["Em.TimeoutSecSinceLastUpdated"] = 30;
    // enter copies this into the work data, so it has to be told before a player enters.
    player.Mode["Em.StoreId"] = int(CSDEF::COIN_STORE::STORE_ID::EM);
}

// The type has to be the one that planOf gives the match, or end isn't called for it.
const Ending ELEVEN_ENDING(TYPE::PLAY22, end);

const Commands ELEVEN{
    {"mode.em.Entry", enter},
    {"mode.em.Polling", poll},
    {"mode.em.CancelJoin", cancel},
    {"mode.em.GetEntryRates", getEntryRates},
    {"mode.em.room.CreateRoom", createRoom},
    {"mode.em.room.SearchRooms", searchRooms},
    {"mode.em.room.GetRoomInfo", getRoomInfo},
    {"mode.em.room.EnterRoom", enterRoom},
    {"mode.em.room.Polling", pollRoom},
    {"mode.em.room.LeaveRoom", leaveRoom},
};

}    // namespace standin
