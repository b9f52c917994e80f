// For tests of all that sends commands: the client's connection and the stand-in server, with real HTTP between them.
//
//     struct DeckTest : WithServer {};
//
//     TEST_F(DeckTest, TakesItsName) {
//         SignIn();
//         EXPECT_FALSE(Send(User::SetDeckName{.DeckId = 1, .DeckName = "A"}).HasError);
//     }
#pragma once

#include "client/net/BuildSettings.h"
#include "client/net/HxTime.h"
#include "client/net/Neighbours.h"
#include "client/net/ServerUrl.h"
#include "client/net/WebApiManager.h"
#include "client/net/commands/Account.h"
#include "client/net/webapi/HxClientConfig.h"
#include "client/storage/UserSaveData.h"
#include "client/workdata/WorkData.h"
#include "engine/device/Clock.h"
#include "engine/net/WebRequest.h"
#include "standin/server/GameServer.h"

#include <gtest/gtest.h>

#include <chrono>
#include <deque>

// The player in front of the error dialogs.
struct PlayerAtDialogs {
    static inline std::vector<Qm::Net::ErrorDialog> Seen;
    static inline std::deque<int> Presses;            // the buttons, one for each dialog; without one it stays open
    static inline std::vector<std::string> Scenes;    // that the client went on to
    static inline std::string Logged;

    static Answer<int> Press(Qm::Net::ErrorDialog dialog) {
        Seen.push_back(dialog);
        while (Presses.empty()) co_await NextFrame;
        const int button = Presses.front();
        Presses.pop_front();
        co_return button;
    }
};

struct WithServer : testing::Test, PlayerAtDialogs {
    World world;
    standin::GameServer server;
    standin::Player player;    // who is known to the server, and to the client once it has signed in
    Ref<Qm::Net::WebApiManager> api;

    explicit WithServer(standin::GameServer::Options options = {}) : server(std::move(options)) {
        Clock::Drive(DateTime(2018, 9, 3, 6));    // 15:00 in Japan
        server.SetClock(DateTime(2018, 9, 3, 15));
        player = server.AddPlayer();

        Seen.clear(), Presses.clear(), Scenes.clear(), Logged.clear();
        Log = [](std::string_view line) { (Logged += line) += '\n'; };
        auto& neighbours = Qm::Net::Neighbours::Instance();
        neighbours.ShowDialog = Press;
        neighbours.LeaveFor = [](const std::string& scene, bool) { Scenes.push_back(scene); };

        Orvane::Hx::WebApi::HxClientConfig::SessionID.clear();
        Qm::Net::BuildSettings::Instance() = {server.Api(), "0123456789abcdef", "abcdefghijklmnop", "fedcba9876543210",
                                              "ponmlkjihgfedcba"};
        Qm::Net::ServerUrl::Set({});
        Qm::HxTime::SetServerOffsetMs(0);
        Qm::UserSaveData::SavePlayerId("");
        Qm::WorkData::Work::Init();
        api = NewObject("WebApiManager")->Add<Qm::Net::WebApiManager>();
    }
    ~WithServer() override {
        WebRequest::Patience = _usualPatience;
        Clock::Release();
    }

    // The keys that the client is built with.
    static standin::GameServer::Cipher Cipher() {
        return {"0123456789abcdef", "abcdefghijklmnop", "fedcba9876543210", "ponmlkjihgfedcba"};
    }

    void Frames(int count) { while (count--) world.Frame(1 / 64.0); }

    // Sends a command and runs the game until its result is there.
    Qm::Net::CommandResult Send(Qm::Net::RequestData request, bool dispErrorDialog = true) {
        const auto result = std::make_shared<std::optional<Qm::Net::CommandResult>>();
        const auto take = [result](Qm::Net::CommandResult reply) { *result = std::move(reply); };
        Qm::Net::Request(std::move(request), Callback<Qm::Net::CommandResult>(api, take), true, dispErrorDialog);
        const auto end = std::chrono::steady_clock::now() + PATIENCE;
        while (!*result && std::chrono::steady_clock::now() < end) Frames(1);
        EXPECT_TRUE(*result) << "no answer";
        return result->value_or(Qm::Net::CommandResult::Failure());
    }

    void SignIn() {
        Qm::UserSaveData::SavePlayerId(player.Id);
        EXPECT_FALSE(Send(Qm::Net::Account::GetServerURL{}).HasError);
        EXPECT_FALSE(Send(Qm::Net::Account::SignIn{.token = player.Token}).HasError);
    }

private:
    // The server may have a season to play first. Frames don't wait for one that seems to be silent, and then the client's minute is soon over.
    static constexpr std::chrono::minutes PATIENCE{2};
    const std::chrono::milliseconds _usualPatience = std::exchange(WebRequest::Patience, PATIENCE);
};
