// Another player of a test's server, who meets others in rooms.
#pragma once

#include "client/workdata/enums/ModeFm.h"
#include "engine/data/Json.h"
#include "standin/server/GameServer.h"
#include "standin/server/Untold.h"

// Commands skip HTTP and run straight on the server's handlers within the test's thread, so each
// answer is complete when Send returns. Mode, Id, Bp and Code read the player's stored work, while
// Match reads the last reply.
struct Friend {
    standin::GameServer& server;
    engine::DateTime& now;
    standin::Player& player{*server.Players.Find(server.AddPlayer().Id)};
    standin::Data reply{};

    // Straight to the server, as if from another phone.
    standin::Value Send(const char* command, standin::Data::Table parameters = {}) {
        standin::Data params = std::move(parameters);
        // Emptied first, so nothing of the previous answer remains. The handler fills it through
        // all, and the Value returned below looks into the same data: read it before the next
        // Send.
        reply = {};
        const standin::Value all(reply);
        standin::Call call{standin::OwnerOf(player, now), standin::Value(params), all["Result"], all["Work"], all, "", &player, server, player.Id};
        standin::GoOn(call, command);
        standin::Commands::Find(command)->Run(call);
        return all["Result"];
    }
    standin::Value Mode() { return standin::Value(player.Work)["Mode"]; }
    std::int64_t Id() { return standin::Value(player.Work)["User.UserId"].Number(); }
    std::int64_t Bp() { return standin::Value(player.Work)["User.BpLastUpdated"].Number(); }
    std::string Code() { return Mode()["Fm.Room.InviteCode"].Text(); }

    auto Enter(const std::string& code, std::int64_t host = 0) {
        return Send("mode.fm.EntryRoom", {{"HostUserId", host}, {"InviteCode", code}, {"DeckId", 1}})["Mode.Fm.EntryRoom.IsFound"].Flag();
    }
    // Sends the room code found in the player's own work, so a room must have been entered before.
    // The state is then read from that work and not from the reply.
    auto Ask(bool isReady = false) {
        Send("mode.fm.GetRoomData", {{"InviteCode", Code()}, {"IsReady", isReady}});
        return CSDEF::MODE_FM::MATCH_STATE(Mode()["Fm.Room.MatchState"].Number());
    }
    // Only finds something if the latest Send brought a StartMatch, since the result of Find is
    // dereferenced unchecked.
    std::string Match(const char* part) { return engine::ToJson(*standin::Value(reply)["Result.StartMatch"][part].Find()); }
    standin::Value KickOff(int step) { return Send("match.SyncMatchStartPolling", {{"StepNo", step}})["Match.SyncMatchStartPolling"]; }
};
