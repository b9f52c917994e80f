// How commands are answered. Each area has a file below commands/, which ends with a list such as
//
//     const Commands USER{
//         {"user.SetDeckName", setDeckName},
//     };
//
// The rules of the game stand in Tables.h, rewards and prices in Purse.h.
#pragma once

#include "engine/text/DateTime.h"
#include "standin/server/Value.h"

#include <memory>

namespace standin {

class GameServer;
class MatchProgram;
struct Player;

// Whose things they are.
struct Owner {
    const Value User, Mode;        // the work data: what changes here is kept, and sent with the reply
    const Value Notes;             // for the server alone
    const engine::DateTime Now;    // in Japan
};
inline Data::Table AccountOf(const Owner& player) { return {{"User", player.User.Table()}, {"Mode", player.Mode.Table()}}; }
inline std::uint64_t IdOf(const Owner& player) { return std::uint64_t(player.User["UserId"].Number()); }
Owner OwnerOf(Player& player, engine::DateTime now);    // for what happens to somebody else than the caller

// What a command works with.
struct Call : Owner {
    const Value Params;
    const Value Result;            // what only this reply says: call.Result["User.CheckNgWord.IsOk"] = true
    const Value Work;              // other work data for the client
    const Value Reply;             // the reply's members beside the work data
    const std::string Session;
    Player* const Caller;          // none before the sign-in
    GameServer& Server;
    const std::string Sender = "";    // the name of the player that the client sends: another one than the caller's after SuperSignIn
    std::shared_ptr<MatchProgram> Matches = nullptr;    // computes them, from the first on that is needed: see MatchResults.h
};

// Thrown by a command, it is the reply. Nothing that the command changed is kept.
struct Refusal {
    int Code = 700;                // what the player asks for isn't possible
    std::string Error = "";
};

enum class Caller { PLAYER, ANYBODY };

struct Command {
    std::string_view Name;
    void (*Run)(Call& call);
    Caller By = Caller::PLAYER;
};

// Days have numbers, and begin at 03:00 in Japan.
constexpr std::int64_t DAY_CHANGE = 3 * 3600 * engine::DateTime::SECOND;
constexpr std::int64_t DayOf(engine::DateTime time) { return (time.Ticks - DAY_CHANGE) / engine::DateTime::DAY; }
constexpr engine::DateTime BeginOfDay(std::int64_t day) { return engine::DateTime(day * engine::DateTime::DAY + DAY_CHANGE); }

struct Commands {
    Commands(std::initializer_list<Command> commands);
    static const Command* Find(std::string_view name);
};

}    // namespace standin
