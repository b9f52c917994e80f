// The whole game, with a server and its downloads beside it, at the title.
#pragma once

#include "app/Player.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/net/BuildSettings.h"
#include "client/net/Net.h"
#include "client/net/commands/Account.h"
#include "client/storage/UserSaveData.h"
#include "client/workdata/WorkData.h"
#include "engine/asset/BundleCache.h"
#include "engine/asset/Resources.h"
#include "engine/audio/Audio.h"
#include "engine/device/Clock.h"
#include "engine/device/Input.h"
#include "engine/scene/Scene.h"
#include "standin/server/GameServer.h"
#include "standin/server/NewPlayer.h"
#include "tests/engine/InWorld.h"

#include <filesystem>

// SetUp leaves the game settled at the title with nobody signed in. Time moves only through
// Frames, so a test asks for something and then runs frames until it shows, mostly by RunUntil.
struct Game : InWorld {
    using Action = Qm::SceneManager::Action;

    Audio audio{Audio::Output::MEMORY};
    standin::GameServer server{{.Downloads = Resources::Folder() / "bundles",
                                .Site = "content/site",
                                .FollowsClient = true}};
    Ref<Qm::SceneManager> scenes;
    Ref<Qm::DialogManager> dialogs;

    void SetUp() override {
        InWorld::SetUp();
        // Fixed before anything loads, so that each run sees the same date. TearDown hands the
        // clock back, as it is shared with other tests.
        Clock::Drive(DateTime(2026, 4, 1, 3));
        Resources::Open();
        BundleCache::SetFolder(std::filesystem::temp_directory_path() / "vmard" / "bundles");
        // Has to be set before Common is loaded, because the game begins by itself from there and
        // needs to reach this server.
        Qm::Net::BuildSettings::Instance().Url = server.Api();
        NewObject("Starter")->Add<Component>()->Start(Scene::Load("Common"));
        // The managers come with the Common scene, so their instances can only be fetched after
        // some frames.
        Frames(3);
        scenes = Qm::SceneManager::Instance();
        dialogs = Qm::DialogManager::Instance();
        RunUntil([this] { return IsAt("Title"); });
    }
    void TearDown() override { Clock::Release(); }

    bool IsAt(const std::string& scene) const { return scenes->GetActiveScenePath() == scene && scenes->IsSettled(); }

    // Asks before the first frame, so a condition that already holds costs none, and gives up
    // after 3000. It is asked once more for the check, so it should change nothing. A failure
    // shows the end of the log: of 5000 characters the last 2000, of 500 all.
    void RunUntil(const std::function<bool()>& isSo) {
        for (int frame = 0; frame < 3000 && !isSo(); ++frame) Frames(1);
        EXPECT_TRUE(isSo()) << told.substr(told.size() - std::min<std::size_t>(told.size(), 2000));
    }
    // The game shows what a player has, though nobody is signed in: no mission asks for what would be sent then.
    static void ShowRichPlayer() {
        Qm::WorkData::Work::Import(standin::NewPlayer(1, Clock::UtcNow(), true).Work);
        const std::string deckValue = "18";
        Qm::WorkData::Work::Import(Data::Table{{"User", Data::Table{{"Mission", Data::Table{{"Missions", Data::Table{{deckValue, Data::Table{{"NormaCondCat1", 0}}}}}}}}}});
    }
    void SignIn() {
        const auto player = server.AddPlayer();
        Qm::UserSaveData::SavePlayerId(player.Id);
        // The routine advances with the frames that RunUntil runs, and signing turns false once it
        // has ended. Whether the server agreed is checked inside the routine.
        const Running signing = scenes->Start(sendSignIn(player.Token));
        RunUntil([&] { return !signing; });
    }
    // The token is taken by value, since a coroutine keeps its own copy of such a parameter across
    // the wait for the reply.
    static Routine sendSignIn(std::string token) {
        const Qm::Net::CommandResult reply = co_await Qm::Net::Request(Qm::Net::Account::SignIn{.token = token});
        EXPECT_FALSE(reply.HasError);
    }
    void Play(const std::string& file) {               // of tests/game/
        Player player;
        player.Play("tests/game/" + file);
        while (!player.HasEnded()) Frames(1);
        EXPECT_FALSE(player.HasFailed());
    }
    // Down and up get a frame each, so the game sees the key held for one frame and released
    // before another press.
    void Press(Key key) {
        Input::Add({.kind = InputEvent::Kind::KEY_DOWN, .key = key});
        Frames(1);
        Input::Add({.kind = InputEvent::Kind::KEY_UP, .key = key});
        Frames(1);
    }
};
