// Two players of one server meet in a room: one plays at this screen. What the other one's phone does reaches the server right before
// the screen asks for the room the next time.
#include "client/boot/TitleCommon.h"
#include "client/master/MasterData.h"
#include "client/match/setup/ComputeResult.h"
#include "client/platform/Platform.h"
#include "client/storage/LocalSaveData.h"
#include "client/storage/UserSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Fm.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/device/Window.h"
#include "engine/ui/Text.h"
#include "tests/support/Friend.h"
#include "tests/support/Game.h"

using Qm::WorkData::Work;
using enum CSDEF::MODE_FM::MATCH_STATE;

namespace {

// The player at this screen has a stored account and a finished tutorial, while the other one is a
// Friend who talks to the same server without a screen. Meanwhile slips an act of the friend in
// before a room query, and Sees then waits for the words that it brings to the screen.
struct Friends : Game {
    Window window{{.width = 720, .height = 1280, .offScreen = true}};
    DateTime now{2026, 4, 1, 12};
    std::optional<Friend> other;

    void SetUp() override {
        Game::SetUp();
        server.SetClock(now);                          // it stands still: nobody is away for too long
        other.emplace(server, now);
        const auto account = server.AddPlayer();
        Qm::UserSaveData::SaveAccount({.PlayerId = account.Id, .AuthToken = account.Token});
        Qm::LocalSaveData::SaveTutorialProgress(Qm::LocalSaveData::PROGRESS::END);
        TitleCommon::PlayerId = account.Id;
    }
    void TearDown() override {
        // The handler and the link are taken away before the base is torn down, so that neither
        // reaches into what comes after this test.
        server.Intercept(nullptr);
        IntentPlugin::ClearInitializeUrl();
        Game::TearDown();
    }

    // Lets act happen inside the server, before it answers a GetRoomData. The exchange lets just
    // the first such request through, and returning nothing makes the server answer with the state
    // that act has left. The flag is shared because the handler stays in place after this method
    // has returned. It needs a screen that keeps asking for the room, or the wait is in vain.
    void Meanwhile(std::function<void()> act) {
        const auto isDone = std::make_shared<std::atomic<bool>>();
        server.Intercept([=](const standin::HttpRequest& request) -> std::optional<standin::HttpReply> {
            const auto command = request.query.find("_cmd_chk");
            if (command != request.query.end() && command->second == "mode.fm.GetRoomData" && !isDone->exchange(true)) act();
            return std::nullopt;
        });
        RunUntil([&] { return isDone->load(); });
    }
    // Looks through the texts anew on each try, since the screen may replace them, and a part of a
    // text is enough.
    void Sees(const std::string& words) {
        RunUntil([&] { return std::ranges::any_of(FindAll<Text>(), [&](auto& text) { return text->GetText().find(words) != std::string::npos; }); });
    }
    // The seed is what the friend was told for the match, so equal seeds mean that both were sent
    // into the same one.
    void IsTheSameMatch() { EXPECT_EQ(other->Match("Seed"), std::to_string(MatchDataManager::startInfo.seed)); }
};

TEST_F(Friends, ComeIntoTheRoomOfWhoPlaysHere) {
    Play("friends_host.play");
    // The room exists only once the play file has led there, so the code can't be read earlier.
    const std::string code = Work::Mode().Fm().Room().InviteCode();
    Meanwhile([&] { EXPECT_TRUE(other->Enter(code)); });
    Sees("相手の準備を待っています");
    Meanwhile([&] { other->Ask(true); });
    Sees("相手の準備ができました");
    Meanwhile([&] { other->Ask(false); });
    Sees("相手の準備を待っています");
    Meanwhile([&] { other->Send("mode.fm.LeaveRoom"); });
    Sees("コードを友だちに伝えましょう");
    // The friend comes a second time with the same code: the room has to outlast a guest who
    // leaves.
    Meanwhile([&] { EXPECT_TRUE(other->Enter(code)); });
    Meanwhile([&] { other->Ask(true); });
    Play("friends_kick_off.play");
    // Asking once more gets the friend the state after the kick-off at this screen.
    EXPECT_EQ(other->Ask(true), READY_TO_MATCH);
    IsTheSameMatch();
}

TEST_F(Friends, InviteWhoPlaysHereByALink) {
    other->Send("mode.fm.CreateRoom", {{"DeckId", 1}});
    // The link has to be there before the play file starts, as it is what leads into the friend's
    // room.
    IntentPlugin::Launch("jp.orvane.vmard://room_friend=" + other->Code());
    Play("friends_invited.play");
    // The guest at this screen is ready by now, so the host's first word is enough for
    // READY_TO_MATCH.
    Meanwhile([&] { EXPECT_EQ(other->Ask(true), READY_TO_MATCH); });
    RunUntil([&] { return IsAt("MatchScene"); });
    IsTheSameMatch();
}

// Computes one match for each reply, one after the other, and notes the score and the excitement
// of both teams, the latter cut to whole numbers. A reply without a result adds nothing, so the
// caller has to check the count. The replies are taken by value because the coroutine goes on
// after the call has returned.
Routine compute(std::array<std::string, 2> replies, std::shared_ptr<std::vector<std::array<int, 4>>> results) {
    co_await Qm::MasterData::Load();
    for (const auto& reply : replies) {
        const auto result = co_await MatchDataManager::ComputeResult(Qm::WorkData::WorkUtil::LoadDebug<Qm::WorkData::Result::StartMatch::StartMatchWork>(reply));
        if (!result) continue;
        const auto &home = result->teamResultInfo[0].teamStats, &away = result->teamResultInfo[1].teamStats;
        results->push_back({home.uScore, away.uScore, int(home.uExcitement), int(away.uExcitement)});
    }
}

// Each phone computes it by itself, from what the server has told there.
TEST_F(Friends, SeeTheSameMatch) {
    Friend guest{server, now};
    other->Send("mode.fm.CreateRoom", {{"DeckId", 1}});
    EXPECT_TRUE(guest.Enter(other->Code()));
    guest.Ask(true);
    EXPECT_EQ(other->Ask(true), READY_TO_MATCH);
    // The guest's first reply came before the host was ready. He has to ask again to be told of
    // the match.
    EXPECT_EQ(guest.Ask(true), READY_TO_MATCH);
    const auto replyOf = [](Friend& one) { return ToJson(*standin::Value(one.reply)["Result.StartMatch"].Find()); };
    const auto results = std::make_shared<std::vector<std::array<int, 4>>>();
    SignIn();
    const Running computing = scenes->Start(compute({replyOf(*other), replyOf(guest)}, results));
    RunUntil([&] { return !computing; });
    // With a single result, front and back would be the same element and the comparison would
    // prove nothing.
    ASSERT_EQ(results->size(), 2u);
    EXPECT_EQ(results->front(), results->back());
    // Two matches in which nothing happened would be equal too, so the home team must have some
    // excitement.
    EXPECT_GT(results->front()[2], 0);
}

TEST_F(Friends, StayInTheListWhenItCantBeAskedForAgain) {
    Play("friends_search.play");
    // Set after the first search has gone through, so the list is already filled when asking for
    // it again fails.
    server.Intercept([](const standin::HttpRequest& request) -> std::optional<standin::HttpReply> {
        const auto command = request.query.find("_cmd_chk");
        if (command == request.query.end() || command->second != "mode.fm.GetUnlockedRooms") return std::nullopt;
        return standin::HttpReply{.body = standin::GameServer::ErrorReply(700)};
    });
    Play("friends_rooms.play");
}

TEST_F(Friends, AreMissedWhenTheyCloseTheirRoom) {
    other->Send("mode.fm.CreateRoom", {{"DeckId", 1}});
    IntentPlugin::Launch("jp.orvane.vmard://room_friend=" + other->Code());
    Play("friends_invited.play");
    // The host leaves while this screen is still asking for the room, and the next answer has to
    // tell the guest.
    Meanwhile([&] { other->Send("mode.fm.LeaveRoom"); });
    Sees("ルームはなくなりました");
    Frames(60);
    Press(Key::BACK);
    RunUntil([&] { return IsAt("MainHome"); });
}

}    // namespace
