// Rooms in which players of this server meet for a match. Their commands look like this:
//
//     Room& room = call.Server.Rooms.Open(call, "fm", 2, own, team);          // the caller is its host, his friend types room.Code
//     Room* const found = call.Server.Rooms.Find(call, "fm", code);           // none: it's over
//     if (!found || !call.Server.Rooms.Enter(call, *found, team)) ...         // it's full
//     if (isEverybodyReady) call.Server.Rooms.Begin(call, room);
//     if (room.HasBegun) StartTogether(call, room, plan);                     // at the next poll of each member
//
// A member who doesn't ask for his room with Find for a minute has left it. Without its host a room is over.
#pragma once

#include "standin/server/Command.h"

#include <functional>
#include <list>
#include <map>
#include <optional>
#include <set>

namespace standin {

struct MatchPlan;

struct RoomMember {
    std::uint64_t User = 0;
    Data::Table Brings;                            // his team, his card: what the mode needs for the match
    bool IsReady = false;
    engine::DateTime Came, Heard;
};

struct Room {
    std::string Mode, Code;                        // "123-456"
    std::size_t Places = 0;
    std::vector<RoomMember> Members;               // the host first. Once the match has begun they stay as they are
    Data About;                                    // what else the mode notes of it
    std::uint32_t Seed = 0;                        // of the match, which is the same for all
    bool HasBegun = false;

    RoomMember* Find(std::uint64_t user);

private:
    friend class Lobby;
    struct Step {
        std::set<std::uint64_t> There;
        engine::DateTime Since, KickOff;
        bool IsTogether = true;
    };
    std::map<std::int64_t, Step> _steps;
    std::set<std::uint64_t> _gone;                 // who has done with the match
    engine::DateTime _begun;
};

class Lobby {
public:
    // Who opens or enters one leaves that in which he was. A made-up user can be the host of one that the caller enters at once.
    Room& Open(const Call& call, const std::string& mode, std::size_t places, std::uint64_t host, Data::Table brings);
    Room* Find(const Call& call, const std::string& mode, const std::string& code);
    std::vector<Room*> All(const Call& call, const std::string& mode);        // that haven't begun
    RoomMember* Enter(const Call& call, Room& room, Data::Table brings);      // none if it's full or has begun
    void Leave(const Call& call);

    // Made-up users come too, each so many seconds after the last who came. They are ready, and give way to players.
    void LetOthersCome(const Call& call, Room& room, double seconds, const std::function<Data::Table(std::uint64_t user)>& brings);

    void Begin(const Call& call, Room& room);

    // When the next part of the caller's match begins, for all who play it: once they are there, or have been waited for. Nobody waits for
    // who has left it. No answer if the caller plays with nobody else.
    struct KickOff {
        engine::DateTime Time;                     // the earliest date while somebody is missing
        bool IsTogether;
    };
    std::optional<KickOff> NextKickOff(const Call& call, std::int64_t step, double patience);
    void LeaveMatch(const Call& call);

private:
    Room* matchOf(const Call& call);
    void forget(engine::DateTime now);
    void leaveOthers(std::uint64_t user, const Room* room);

    std::list<Room> _rooms;
    std::uint64_t _count = 0;
};

// Starts the match for the caller, or tells of it again. The plan names the same teams for all, and on which side he is.
void StartTogether(Call& call, const Room& room, MatchPlan plan);

}    // namespace standin
