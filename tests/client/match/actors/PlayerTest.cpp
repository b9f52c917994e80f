/*
 * Drives a Player through a scheduler and checks who is asked for the next motion, when, and where
 * the body then is. Choose queues a handler for a time, and To runs the scheduler up to a time, on
 * the way to which the handler is called. The handler pushes a clip and tells by its result
 * whether it wants to be asked again. Distances follow from the clips: 0.1 m a frame is 3 m a
 * second.
 */
#include "client/match/playback/actors/Player.h"
#include "tests/client/match/actors/MadeUpMotions.h"
#include "tests/engine/InWorld.h"

using namespace match;
using namespace match::playback;

namespace {

using enum Player::HandlerResult;
constexpr auto Start = Player::NextAnimMode::Start, Change = Player::NextAnimMode::Change, Next = Player::NextAnimMode::Next;
using Cause = Player::StopCause;

// He stands (clip 0), or does something for a second that leads 3 m ahead (clip 1) or 6 m (clip 2).
struct Body : InWorld {
    // Clips 1 and 2 have 40 frames, but their blend starts at 30, so they last one second. Clip 3
    // has no blend start and takes no time, which the last test needs.
    std::shared_ptr<const PlayerAnimationDBCore> table = std::make_shared<PlayerAnimationDBCore>(
        tableOf({{clip(30, 0, {}, {}, 0, 0), IDLE | LOOP}, {clip(40, 30, {15}, {}), 0}, {clip(40, 30, {}, {}, 0, 0.2F), 0}, {clip(40, 0, {}, {}), 0}}));
    Ref<Object> object = NewObject("player");
    TaskScheduler scheduler;
    std::optional<Player> player;

    Body() {
        auto stand = std::make_shared<behavior::MatchPlaybackPlayerBehaviorSelector>();
        // The one word answers with clip 0, so he stands while nothing else is chosen.
        stand->m_data = {0x5000};
        behavior::SetSelector(behavior::Kind::Idle, stand);
        anim3d::AddBones(bones(), object);
        player.emplace(object, table);
    }
    // What Choose has queued waits until a call reaches its time.
    void To(double time) {
        scheduler.AddTask(time, 0, this, player->CreateUpdateTask(time, UpdateMode::PlayAnim));
        scheduler.Update(time);
    }
    void Choose(double time, Player::NextAnimMode mode, Player::SelectHandler select) {
        scheduler.AddTask(time, 0, this, player->CreateChangeAnimTask(time, mode, std::move(select)));
    }
    void Push(int clipNo, PlayerAnimation anim = {}) {
        // The table holds each clip plain and mirrored, so the plain one is at twice its number.
        // Times and handlers already set in anim are kept.
        anim.Info = std::make_shared<AnimInfo>(table->Get(2 * clipNo));
        player->PushAnim(std::move(anim));
    }
    float Z() const { return player->CurrentPos().z; }
};

TEST_F(Body, WhoeverChoosesIsAskedAtEachEnd) {
    std::vector<std::pair<int, Cause>> asked;      // in tenths of a second
    Choose(1, Start, [&](double time, auto&, Cause cause) {
        asked.push_back({int(std::lround(time * 10)), cause});
        if (asked.size() == 4) return Finished;
        Push(1);
        return Continue;
    });
    To(2.5);
    // One whole motion and half of the next: 3 + 1.5 m.
    EXPECT_NEAR(Z(), 4.5, 1e-3);
    // The knock cuts the second motion at 2.7. Pushed again, it needs just the 0.3 s that were
    // left, so the next question comes at 3, and the way is 6 m in all.
    player->KnockAnimSelector(2.7);
    To(9);
    EXPECT_EQ(asked, (std::vector<std::pair<int, Cause>>{{10, Cause::AnimLoopTime}, {20, Cause::AnimLoopTime}, {27, Cause::AnimKnockTime}, {30, Cause::AnimLoopTime}}));
    EXPECT_NEAR(Z(), 6, 0.01) << "chosen again, a motion that was cut goes on from there";
}

TEST_F(Body, WhatComesAtOnceComesInOrder) {
    std::string happened;
    const auto then = [&](std::string what) { return [&happened, what](auto&&...) { happened += what; }; };
    Choose(0, Start, [&, n = 0](double, auto&, Cause cause) mutable {
        happened += "?" + std::to_string(int(cause)) + " ";
        // Knock, stop and event all fall on 0.5 s, to show their order. Later calls push nothing.
        if (n++ == 0) Push(1, {.KnockTime = 0.5, .StopTime = 0.5, .StopHandler = then("stop "), .EventTime = 0.5, .EventHandler = then("event ")});
        return n == 3 ? Finished : Continue;
    });
    To(0.6);
    EXPECT_EQ(happened, "?0 event stop ?2 ") << "the event doesn't end it, and the knock came with its end";
}

TEST_F(Body, WhatTakesOverWhen) {
    // Start and Change cut the running motion at 1.5, while Next waits for its end at 2. Mere
    // standing isn't waited for, so there Next begins at once too.
    struct { Player::NextAnimMode mode; bool isChosen; double begins; } cases[]{{Start, true, 1.5}, {Change, true, 1.5}, {Next, true, 2}, {Next, false, 1.5}};
    for (auto& [mode, isChosen, begins] : cases) {
        player.emplace(object, table);
        // A new scheduler, so that no task of the case before is left for the new player.
        scheduler = {};
        if (isChosen) Choose(1, Start, [&](double, auto&, Cause) { return Push(1), Finished; });
        To(1.5);
        double began = 0;
        Choose(1.5, mode, [&](double time, auto&, Cause) { return began = time, Push(2), Finished; });
        To(2.2);
        EXPECT_NEAR(began, begins, 1e-6) << int(mode) << isChosen;
    }
}

TEST_F(Body, AMotionGoesOnIfNothingTakesItsPlace) {
    Choose(0, Start, [&](double, auto&, Cause) { return Push(1), Finished; });
    // Takes over without pushing anything. The motion under way must go on at its 0.3 m a tenth,
    // with no stop or jump.
    Choose(0.5, Change, [](double, auto&, Cause) { return Finished; });
    To(0.4);
    for (int tenth = 5; tenth <= 10; tenth++) {
        To(tenth / 10.);
        EXPECT_NEAR(Z(), tenth * 0.3, 1e-3);
    }
}

TEST_F(Body, ItsWayIsBentBitByBit) {
    // Two corrections one after the other: he turns by 90 degrees in the first half second and is
    // moved 1 m to the right in the second.
    player->OnCorrectAnimation = [&](PlayerAnimation&) {
        player->PositionCorrector.SetTarget(0.5, 1, {1, 0, 0});
        player->RotationCorrector.SetTarget(0, 0.5, 90);
    };
    Choose(0, Start, [&](double, auto&, Cause) { return Push(1), Finished; });
    To(0.25);
    EXPECT_NEAR(player->CurrentRotY(), 45, 1e-3);
    // The time counts from the motion's start, not from now: at 0.75 half of the shift is done.
    EXPECT_NEAR(player->GetFuturePos(0.75).x, 0.5, 1e-4);
    // The hit is at 0.5 s, after 1.5 m ahead. The hand at (-0.5, 1, 1) is turned by 90 degrees to
    // (1, 1, 0.5), which makes (1, 1, 2). The way itself isn't turned, and the shift has not
    // begun.
    EXPECT_LT((player->GetHitInfoPos(0) - Vec3(1, 1, 2)).Length(), 1e-3) << "he'll have turned: what was ahead is to the right";
    To(1);
    EXPECT_NEAR(player->CurrentPos().x, 1, 1e-3);
}

TEST_F(Body, AfterAJumpInTimeHeIsWhereHeWas) {
    player->OnCorrectAnimation = [&](PlayerAnimation&) { player->PositionCorrector.SetTarget(0, 1, {1, 0, 0}); };
    Choose(0, Start, [&](double, auto&, Cause) { return Push(1), Finished; });
    To(0.5);
    const Vec3 place = player->CurrentPos();
    // Player and scheduler must both be told of the jump, or their times would no longer agree.
    player->Skip(100);
    scheduler.SetCurrentTime(100);
    To(100.01);
    // The 0.01 s after the jump may take him 0.03 m ahead and 0.01 m aside, which is within this.
    EXPECT_LT((player->CurrentPos() - place).Length(), 0.05);
    bool isAsked = false;
    Choose(100.02, Start, [&](double, auto&, Cause) { return isAsked = true, Finished; });
    To(100.03);
    EXPECT_TRUE(isAsked);
}

TEST_F(Body, NothingHoldsHimUpForEver) {
    int asked = 0;
    // A handler that yields could be asked without end at the same moment. It is given up after
    // ten calls.
    Choose(0, Start, [&](double, auto&, Cause) { return asked++, Yield; });
    To(0.5);
    EXPECT_EQ(asked, 10);
    // With Continue, each end of this clip asks again at the same time. The update must still
    // reach 2.
    Choose(1, Start, [&](double, auto&, Cause) { return Push(3), Continue; });    // a motion that takes no time
    To(2);
    EXPECT_EQ(player->CurrentTime(), 2);
    player.emplace(NewObject("without bones"), table);
    To(3);
    EXPECT_EQ(player->CurrentTime(), 3);
}

}    // namespace
