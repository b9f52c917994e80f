/*
 * Gathers players in rooms before a match and keeps them in step once it runs. The rooms live in
 * one list in memory, and Find and All first sweep out those that are over. Begin closes a room to
 * newcomers and fixes its members; StartTogether then writes the room's code into each caller's
 * match notes, by which NextKickOff and LeaveMatch find the room again.
 */
#include "standin/server/Rooms.h"

#include "standin/server/Drawn.h"
#include "standin/server/Matches.h"
#include "standin/server/OtherUsers.h"

#include <algorithm>

namespace standin {

namespace {

constexpr double ABSENCE = 60, LONGEST_MATCH = 3600, TOGETHER = 2;    // seconds

bool isPlayer(const RoomMember& member) { return !IsOtherUser(member.User); }

}    // namespace

RoomMember* Room::Find(std::uint64_t user) {
    const auto found = std::ranges::find(Members, user, &RoomMember::User);
    return found == Members.end() ? nullptr : &*found;
}

// During the match nobody asks for the room. One of somebody made-up waits as long for players as players wait for each other.
void Lobby::forget(engine::DateTime now) {
    _rooms.remove_if([now](Room& room) {
        if (room.HasBegun) return now.SecondsSince(room._begun) > LONGEST_MATCH;
        // The host is read before anybody is erased, as the front may be another member
        // afterwards. If nobody is left, Find returns null and the last test doesn't touch an
        // empty list.
        const std::uint64_t host = room.Members.front().User;
        std::erase_if(room.Members, [now](auto& member) { return isPlayer(member) && now.SecondsSince(member.Heard) > ABSENCE; });
        // A made-up host isn't erased for silence and nothing renews his Heard, so that is the
        // date of opening. His room goes once it is over a minute old and holds no player.
        return !room.Find(host) || (std::ranges::none_of(room.Members, isPlayer) && now.SecondsSince(room.Members.front().Heard) > ABSENCE);
    });
}

void Lobby::leaveOthers(std::uint64_t user, const Room* room) {
    _rooms.remove_if([&](Room& other) {
        if (&other == room || other.HasBegun || !other.Find(user)) return false;
        const bool isHost = other.Members.front().User == user;
        std::erase_if(other.Members, [user](auto& member) { return member.User == user; });
        return isHost || std::ranges::none_of(other.Members, isPlayer);
    });
}

Room& Lobby::Open(const Call& call, const std::string& mode, std::size_t places, std::uint64_t host, Data::Table brings) {
    if (!IsOtherUser(host)) leaveOthers(host, nullptr);
    constexpr std::uint64_t ROOMS_OF_ONE = 1000;           // a server that starts anew counts from the first one again
    // The matches played move the draws on after a restart, when _count is zero again: after 3
    // matches the first room draws with 3001, after 4 with 4001. Each turn of the loop raises
    // _count, so a taken code leads to a new draw.
    const auto played = std::uint64_t(call.Notes["Matches"].Number());
    std::uint64_t number = 0;
    std::string code;
    do {
        number = 100'000 + Drawn(host, played * ROOMS_OF_ONE + ++_count, 900'000);
        code = std::to_string(number).insert(3, "-");
    } while (std::ranges::find(_rooms, code, &Room::Code) != _rooms.end());
    Room& room = _rooms.emplace_back();
    room.Mode = mode, room.Code = code, room.Places = places, room.Seed = std::uint32_t(number);
    room.Members = {{host, std::move(brings), IsOtherUser(host), call.Now, call.Now}};
    return room;
}

Room* Lobby::Find(const Call& call, const std::string& mode, const std::string& code) {
    // The sweep comes before Heard is renewed: before the match, a caller who was silent for 61
    // seconds has already lost his place, and if he is the host, the room.
    forget(call.Now);
    const auto found = std::ranges::find(_rooms, code, &Room::Code);
    if (found == _rooms.end() || found->Mode != mode) return nullptr;
    if (RoomMember* caller = found->Find(IdOf(call))) caller->Heard = call.Now;
    return &*found;
}

std::vector<Room*> Lobby::All(const Call& call, const std::string& mode) {
    forget(call.Now);
    std::vector<Room*> all;
    for (Room& room : _rooms) if (room.Mode == mode && !room.HasBegun) all.push_back(&room);
    return all;
}

RoomMember* Lobby::Enter(const Call& call, Room& room, Data::Table brings) {
    const std::uint64_t user = IdOf(call);
    const auto isAgain = [user](const RoomMember& member) { return member.User == user; };
    if (!room.HasBegun && !isAgain(room.Members.front())) std::erase_if(room.Members, isAgain);    // his game was closed meanwhile
    const bool isFull = room.Members.size() >= room.Places;
    // The search skips the host, who keeps his place even if he is made up.
    const auto madeUp = std::find_if_not(room.Members.begin() + 1, room.Members.end(), isPlayer);
    if (room.HasBegun || room.Find(user) || (isFull && madeUp == room.Members.end())) return nullptr;
    if (isFull) room.Members.erase(madeUp);
    leaveOthers(user, &room);
    return &room.Members.emplace_back(user, std::move(brings), false, call.Now, call.Now);
}

void Lobby::Leave(const Call& call) { leaveOthers(IdOf(call), nullptr); }

void Lobby::LetOthersCome(const Call& call, Room& room, double seconds, const std::function<Data::Table(std::uint64_t)>& brings) {
    // At most one comes per call, and the wait counts from the last arrival, be it a player or
    // not.
    if (room.HasBegun || room.Members.size() >= room.Places || call.Now.SecondsSince(room.Members.back().Came) < seconds) return;
    std::uint64_t user = 0;
    do user = OtherUser::FIRST_ID + Drawn(room.Seed, ++_count, OtherUser::COUNT);
    while (room.Find(user));
    room.Members.push_back({user, brings(user), true, call.Now, call.Now});
}

void Lobby::Begin(const Call& call, Room& room) {
    room.HasBegun = true;
    room._begun = call.Now;
}

Room* Lobby::matchOf(const Call& call) {
    const auto room = std::ranges::find(_rooms, call.Notes["Match.Room"].Text(), &Room::Code);
    return room == _rooms.end() ? nullptr : &*room;
}

void Lobby::LeaveMatch(const Call& call) {
    // He is only noted as gone: Members stay as they are, and NextKickOff stops waiting for him.
    if (Room* const room = matchOf(call)) room->_gone.insert(IdOf(call));
}

std::optional<Lobby::KickOff> Lobby::NextKickOff(const Call& call, std::int64_t step, double patience) {
    Room* const room = matchOf(call);
    if (!room || std::ranges::count_if(room->Members, isPlayer) < 2) return std::nullopt;
    Room::Step& next = room->_steps[step];
    if (next.There.empty()) next.Since = call.Now;
    next.There.insert(IdOf(call));
    const auto isMissing = [&](auto& member) { return isPlayer(member) && !next.There.contains(member.User) && !room->_gone.contains(member.User); };
    const bool isComplete = std::ranges::none_of(room->Members, isMissing);
    // The date is set once and then told to each who asks, a little ahead so that the others can
    // hear of it at their own polls. With a patience of 10, somebody who asks alone from 0 on gets
    // at 10 a kick-off at 12, with IsTogether false.
    if (next.KickOff == engine::DateTime() && (isComplete || call.Now.SecondsSince(next.Since) >= patience))
        next.KickOff = call.Now.AddSeconds(TOGETHER), next.IsTogether = isComplete && next.There.size() > 1;
    return KickOff{next.KickOff, next.IsTogether};
}

void StartTogether(Call& call, const Room& room, MatchPlan plan) {
    const Value match = call.Notes["Match"];
    if (match["Room"].Text() == room.Code) {
        call.Result["StartMatch"] = match["Reply"];
        return;
    }
    plan.Seed = room.Seed;
    StartMatch(call, plan);
    // Noted last: if StartMatch throws, the next poll tries again instead of repeating a reply.
    match["Room"] = room.Code;
}

}    // namespace standin
