// A player who has plenty, and sends commands straight to the game server.
#pragma once

#include "standin/server/GameServer.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Untold.h"

#include <gtest/gtest.h>

struct RichPlayer : testing::Test {
    using Call = standin::Call;
    using Data = standin::Data;
    using Value = standin::Value;

    engine::DateTime now{2026, 4, 1, 12};
    standin::GameServer server;
    standin::Player player = standin::NewPlayer(7, now, true);
    Data params, reply;
    const Value work{player.Work}, user = work["User"];

    explicit RichPlayer(standin::GameServer::Options options = {}) : server(std::move(options)) {}

    Call call() {
        return {{user, work["Mode"], Value(player.Notes), now}, Value(params), Value(reply)["Result"], Value(reply)["Work"], Value(reply), "", &player, server};
    }
    void startAnew() { standin::TellAgain(call()); }           // the game has ended, and the player signs in again
    Value send(const char* command, Data::Table parameters = {}) {
        params = std::move(parameters);
        reply = {};
        Call sent = call();
        standin::GoOn(sent, command);
        standin::Commands::Find(command)->Run(sent);
        return Value(reply)["Result"];
    }
};
