// Battles between friends, who meet in rooms for two or play the team of somebody else.
#include "client/workdata/enums/ModeFm.h"
#include "client/workdata/enums/User.h"
#include "standin/server/Deeds.h"
#include "standin/server/Drawn.h"
#include "standin/server/GameServer.h"
#include "standin/server/Matches.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Purse.h"
#include "standin/server/Ranking.h"
#include "standin/server/Supporters.h"
#include "standin/server/Tables.h"
#include "standin/server/Teams.h"

namespace standin {

namespace {

using CSDEF::MATCH::TYPE, CSDEF::MODE_FM::MATCH_STATE, CSDEF::UNIFORM::SIDE, CSDEF::USER::SUPPORTER_STATE;

// MODE is handed to the lobby wherever a room is opened, looked up or listed. The other two are
// paths inside a player's Mode: they are read from the caller's own, and in isOpenTo from the
// host's.
constexpr char MODE[] = "fm", SUPPORTED[] = "Supporter.SupportUserIds", SUPPORTERS[] = "Supporter.SupporterUserIds";
constexpr std::int64_t SETTING = 6, GUEST_SETTING = 19, FOLLOW_SETTING = 18;    // they differ in what giving up costs

// ---- The room ------------------------------------------------------------------------------------------------------

MATCH_STATE stateOf(const Room& room) {
    using enum MATCH_STATE;
    // The order of these checks matters. A room that has begun stays READY_TO_MATCH whatever else
    // holds, and the size has to be compared before Members[1] is read, which isn't there until a
    // guest has come.
    if (room.HasBegun) return READY_TO_MATCH;
    if (room.Members.size() < room.Places) return WAITING_FOR_GUEST_ENTRY;
    return room.Members[1].IsReady ? WAITING_FOR_HOST_START_MATCH : WAITING_FOR_GUEST_READY_TO_MATCH;
}

MatchPlan planOf(const Call& call, const Room& room) {
    // The flag also serves as an index. For the host it is 1, so the rival is Members[1] and his
    // own team Members[0]; for the guest it is the other way round. So both members must be there
    // before this is called. Only the host pays BP and gets experience.
    const bool isHost = room.Members[0].User == IdOf(call);
    return {.Type = TYPE::FRIEND, .Name = TextFor(call, "フレンドマッチ | Friend match"), .Rival = room.Members[isHost].Brings,
            .Own = room.Members[!isHost].Brings, .IsHome = isHost, .Setting = isHost ? SETTING : GUEST_SETTING,
            .Bp = isHost ? CSDEF::MODE_FM::CONSUME_BP : 0, .UserExp = isHost ? 30 : 0, .CardExp = isHost ? 300 : 0, .Result = "Fm"};
}

// Each sees both teams as soon as there are two.
void tell(Call& call, const Room& room) {
    const bool isFull = room.Members.size() == room.Places;
    // The whole table is written anew, and with it MatchState, so a FINISHED that end has set
    // would be lost here. GuestUserId stays 0 until the second place is taken.
    call.Mode["Fm.Room"] = Data::Table{{"HostUserId", std::int64_t(room.Members[0].User)}, {"GuestUserId", isFull ? std::int64_t(room.Members[1].User) : 0},
                                       {"InviteCode", room.Code}, {"MatchState", int(stateOf(room))}};
    // planOf needs two members. A room begins only from a state that stateOf gives to a full one,
    // so both branches keep to that.
    if (room.HasBegun) StartTogether(call, room, planOf(call, room));
    else if (isFull) WatchMatch(call, planOf(call, room));
}

Data::Table ownTeam(const Call& call, SIDE kit) { return OwnTeam(call, call.Params["DeckId"].Number(), kit); }

void createRoom(Call& call) { tell(call, call.Server.Rooms.Open(call, MODE, 2, IdOf(call), ownTeam(call, SIDE::HOME))); }

// Each reports his deck and whether he is ready, and hears the same of the other one.
void getRoomData(Call& call) {
    constexpr double ALONE = 10, BESIDE_OTHERS = 120;      // seconds until a made-up friend comes; players may want to come first
    Lobby& rooms = call.Server.Rooms;
    // Without a room, or when the caller is not one of its members, self is null, and the client
    // hears that the room is deleted and the host has left.
    Room* const room = rooms.Find(call, MODE, call.Params["InviteCode"].Text());
    RoomMember* const self = room ? room->Find(IdOf(call)) : nullptr;
    if (!self) {
        call.Result["Mode.Fm.GetRoomData.IsRoomDeleted"] = true;
        call.Mode["Fm.Room.MatchState"] = int(MATCH_STATE::HOST_LEAVED);
        return;
    }
    // Whoever has finished his match may still poll. Going on to tell would put READY_TO_MATCH
    // over his FINISHED and start the same match once more.
    if (room->HasBegun && MATCH_STATE(call.Mode["Fm.Room.MatchState"].Number()) == MATCH_STATE::FINISHED) return;
    if (!room->HasBegun) {
        const bool isHost = self == &room->Members[0], isReady = call.Params["IsReady"].Flag();
        // Without a DeckId the team that he brought earlier stays. The host wears the home kit,
        // the guest the away kit.
        if (call.Params["DeckId"].Number()) self->Brings = ownTeam(call, isHost ? SIDE::HOME : SIDE::AWAY);
        // Only a guest's readiness is stored in the room. That of the host counts just for the
        // poll that brings it.
        if (!isHost) self->IsReady = isReady;
        const bool isHostReady = isHost ? isReady : room->Members[0].IsReady;    // only a made-up one is so without asking
        // Say the guest polls with IsReady: it is stored, and the state becomes
        // WAITING_FOR_HOST_START_MATCH. The host's next poll with IsReady then begins the match.
        // If the host is a made-up one who is ready, the guest's own poll begins it.
        if (isHostReady && stateOf(*room) == MATCH_STATE::WAITING_FOR_HOST_START_MATCH) rooms.Begin(call, *room);
        else rooms.LetOthersCome(call, *room, call.Server.HasOthersBeside(call) ? BESIDE_OTHERS : ALONE,
                                 [&](std::uint64_t user) { return Merged(UserTeam(call, user), {{"UniformSide", int(SIDE::AWAY)}}); });
    }
    // This comes last, so that the caller already hears of what his own poll has changed.
    tell(call, *room);
}

void leaveRoom(Call& call) {
    call.Server.Rooms.Leave(call);
    call.Mode["Fm.Room"].Remove();
}

// ---- Rooms that are open to supporters -----------------------------------------------------------------------------

void unlockRoom(Call& call) {
    Room* const room = call.Server.Rooms.Find(call, MODE, call.Params["InviteCode"].Text());
    // Only the host, who is the first member, may decide to whom the room is open.
    if (!room || room->Members[0].User != IdOf(call)) throw Refusal();
    Value(room->About)["OpenTo"] = call.Params["SupporterState"].Number();
}

bool isOpenTo(const Call& call, Room& room) {
    Player* const host = FindPlayer(call, room.Members[0].User);
    // A made-up guest doesn't count as taking the place, so such a room can still be listed and
    // found for a real supporter.
    const bool isTaken = room.Members.size() == room.Places && !IsOtherUser(room.Members[1].User);
    if (!host || isTaken) return false;
    const Value mode = Value(host->Work)["Mode"];
    const auto openTo = SUPPORTER_STATE(Value(room.About)["OpenTo"].Number());
    // Both are seen from the host's side: the caller is among those who support the host, and the
    // host supports the caller in return.
    const bool isSupporter = mode[SUPPORTERS][IdOf(call)].Exists(), isSupported = mode[SUPPORTED][IdOf(call)].Exists();
    // SUPPORTER asks only for the first of the two, BOTH asks for both. With any other value the
    // room stays closed to the list.
    return isSupporter && (openTo == SUPPORTER_STATE::SUPPORTER || (openTo == SUPPORTER_STATE::BOTH && isSupported));
}

// One of the made-up users whom the player supports waits for him, each day another one. 0: he supports none.
std::uint64_t waitingFriend(const Call& call) {
    std::vector<std::uint64_t> friends;
    for (auto& [id, ignored] : call.Mode[SUPPORTED].Table()) if (IsOtherUser(std::stoull(id))) friends.push_back(std::stoull(id));
    // The draw depends on the player, the day and the number of such friends, so getUnlockedRooms
    // and findRoom come to the same one as long as the supported users stay the same. The check
    // for an empty list keeps the index valid.
    return friends.empty() ? 0 : friends[Drawn(IdOf(call), std::uint64_t(DayOf(call.Now)), friends.size())];
}

void getUnlockedRooms(Call& call) {
    const Value hosts = call.Result["Mode.Fm.GetUnlockedRooms.OtherUsers"];
    for (Room* room : call.Server.Rooms.All(call, MODE))
        if (const std::uint64_t host = room->Members[0].User; isOpenTo(call, *room)) hosts[host] = MetUser(call, host);
    // He is listed although no room of his needs to exist yet: findRoom opens it when the player
    // enters.
    if (const std::uint64_t host = waitingFriend(call)) hosts[host] = MetUser(call, host);
}

// By its code, or from the list by its host.
Room* findRoom(const Call& call, std::uint64_t host) {
    Lobby& rooms = call.Server.Rooms;
    // The code alone is enough here; whether the room is open to supporters is asked only on the
    // way over the list.
    if (!host) return rooms.Find(call, MODE, call.Params["InviteCode"].Text());
    if (host == waitingFriend(call)) return &rooms.Open(call, MODE, 2, host, UserTeam(call, host));
    // isOpenTo is asked again, because the room may have been taken or closed since the list was
    // shown.
    for (Room* room : rooms.All(call, MODE)) if (room->Members[0].User == host && isOpenTo(call, *room)) return room;
    return nullptr;
}

void entryRoom(Call& call) {
    const Data::Table team = ownTeam(call, SIDE::AWAY);
    Room* const room = findRoom(call, std::uint64_t(call.Params["HostUserId"].Number()));
    // Enter is tried only when a room was found, and it may still fail. Then the client gets
    // IsFound as false and no room.
    const bool isFound = room && call.Server.Rooms.Enter(call, *room, team);
    call.Result["Mode.Fm.EntryRoom.IsFound"] = isFound;
    if (isFound) tell(call, *room);
}

// ---- Against the team of somebody whom the player supports ----------------------------------------------------------

// Who can't play, as his deck has gaps, is told without a team.
void getFollowUsers(Call& call) {
    for (auto& [id, ignored] : call.Mode[SUPPORTED].Table()) {
        Data::Table followed{{"FollowUserId", std::int64_t(std::stoll(id))}};
        // One user's refused team must not spoil the whole list, so the refusal ends here and his
        // entry goes out without "Team".
        try { followed["Team"] = UserTeam(call, std::stoull(id)); } catch (const Refusal&) {}
        call.Work["Mode.Fm.TeamPower"][id] = followed;
    }
}

// They take and bring nothing. First both teams are only told. Clients know such a match by its name.
void startFollowMatch(Call& call) {
    const auto rival = std::uint64_t(call.Params["FollowUserId"].Number());
    // Otherwise a client could play the team of any user by sending his number.
    if (!call.Mode[SUPPORTED][rival].Exists()) throw Refusal();
    // The costs and gains are not set, so they keep the defaults of MatchPlan. isCreateSuspend
    // then decides whether the match starts or is only shown.
    const MatchPlan plan{.Type = TYPE::FRIEND, .Name = "Follow Match", .Rival = UserTeam(call, rival), .Setting = FOLLOW_SETTING, .Result = "Fm"};
    (call.Params["isCreateSuspend"].Flag() ? StartMatch : WatchMatch)(call, plan);
}

// ---- What a battle brings ------------------------------------------------------------------------------------------

constexpr std::int64_t FIRST_MEETINGS = 46000;             // a group of MasterReward: by how many there have been

// The highest reward_range_end in the group: with rows that end at 1, 5 and 10 it is 10. Without
// such rows it is 0, and then no first meeting is paid.
std::int64_t mostMeetings() {
    double most = 0;
    for (auto row = Table("MasterReward"); row.Next();)
        if (std::int64_t(row.Number("reward_group_id")) == FIRST_MEETINGS) most = std::max(most, row.Number("reward_range_end"));
    return std::int64_t(most);
}

void begin(const Owner& player, bool) {
    // RemainFirstMeetingBonusNum starts full and is counted down by payFirstMeeting.
    player.Mode["Fm"] = Data::Table{{"ConsumeBp", CSDEF::MODE_FM::CONSUME_BP}, {"StoreId", int(CSDEF::COIN_STORE::STORE_ID::FRIEND)}, {"PollingIntervalSec", 3},
                                    {"FirstMeetingRewardGroupId", FIRST_MEETINGS}, {"RemainFirstMeetingBonusNum", mostMeetings()}};
}

// Once for each pair of players, as long as there are bonuses left.
void payFirstMeeting(Call& call, std::uint64_t rival, const Value& popup) {
    // Both are handles to stored values, so the assignments below change the player's notes and
    // Mode themselves.
    const Value hasMet = call.Notes["MetFriends"][rival], left = call.Mode["Fm.RemainFirstMeetingBonusNum"];
    if (hasMet.Flag() || left.Number() <= 0) return;
    hasMet = true;
    popup["Title"] = Data::Table{{"StrKey", "TXT_FB__FIRST_MEETING_TITLE"}};
    popup["Message"] = Data::Table{{"StrKey", "TXT_FB__FIRST_MEETING"}};
    // The place is worked out from what is left: with 10 in all and 10 left it is the 1st, with 8
    // left the 3rd. So it must be read before the count goes down.
    popup["Rewards"] = GiveForPlace(call, FIRST_MEETINGS, mostMeetings() - left.Number() + 1);
    left += -1;
}

// Only matches in rooms bring something, and each room has one.
void end(Call& call, const MatchEnd& match) {
    const bool isInRoom = match.Match["Room"].Exists();
    // This stands before the check for NONE, so that a match without a result also ends the
    // polling in getRoomData.
    if (isInRoom) call.Mode["Fm.Room.MatchState"] = int(MATCH_STATE::FINISHED);
    if (match.Result == CSDEF::MATCH::RESULT::NONE) return;
    Count(call, Deed::FRIEND_MATCH);
    if (!isInRoom) return;
    // Two lines, shown one by one: a win brings 10 + 5 = 15 coins, any other result 10.
    std::vector<CoinLine> coins{{"TXT_FB__PLAYED", 10}};
    if (match.Result == CSDEF::MATCH::RESULT::WIN) coins.push_back({"TXT_FB__WON", 5});
    PayCoins(call, match, CSDEF::COIN_STORE::STORE_ID::FRIEND, coins);
    // The rival is on the other side from the player, and the owner of his team's first card tells
    // who he is. With 0 there is nobody to meet, but the coins are already paid.
    const Value team = match.Match["Reply"][match.Match["Reply.IsHome"].Flag() ? "AwayTeam" : "HomeTeam"];
    const auto rival = std::uint64_t(team["Cards.1.User.UserId"].Number());
    if (!rival) return;
    payFirstMeeting(call, rival, match.Answer["FirstMeetingRewardPopup"]);
    const Data::Table met = MetUser(call, rival);
    if (!call.Mode[SUPPORTED][rival].Exists()) match.Answer["SupportSuggests"][rival] = met;
}

}    // namespace

const Beginning FRIENDS_BEGINNING(begin);
// Rooms and follow matches share TYPE::FRIEND, so both arrive in end, which tells them apart by
// the "Room" of the match.
const Ending FRIENDS_ENDING(TYPE::FRIEND, end);

// StartMatch serves only follow matches. A battle in a room starts through the polls of
// GetRoomData.
const Commands FRIENDS{
    {"mode.fm.CreateRoom", createRoom},
    {"mode.fm.GetRoomData", getRoomData},
    {"mode.fm.LeaveRoom", leaveRoom},
    {"mode.fm.UnlockRoom", unlockRoom},
    {"mode.fm.GetUnlockedRooms", getUnlockedRooms},
    {"mode.fm.EntryRoom", entryRoom},
    {"mode.fm.GetFollowUsers", getFollowUsers},
    {"mode.fm.StartMatch", startFollowMatch},
};

}    // namespace standin
