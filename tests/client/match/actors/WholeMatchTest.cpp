/*
 * Plays whole seeded matches frame by frame, counts movements that would look wrong, and holds the
 * sums against limits after the last match. A listener notes the touches of the ball while a frame
 * runs, and the loop then judges them against the bodies as that frame has left them. Place,
 * heading and motion of the frame before are kept for comparison, so their order of update
 * matters. The shorter tests drive a single footballer through a scheduler, or look up the motions
 * that out-of-play records choose.
 */
#include "tests/client/match/PlayedMatch.h"
#include "tests/engine/InWorld.h"

using namespace match;
using namespace match::playback;

namespace {

struct WholeMatch : InWorld, AroundMatch {};

// At each touch the ball is near a foot, a hand or the head of who plays it. Nobody jumps or turns round at once, and a keeper who
// dives comes down before he stands again. They hardly ever run through one another, nor slide to a ball
// that they trap or kick standing. Before a kick the ball lies on the grass, and a throw begins above it.
TEST_F(WholeMatch, FootballersMeetTheBallAndRunSmoothly) {
    // DOWN is compared with the time within a dive's motion, WIDEST_TURN with degrees a frame. At
    // 60 frames a second a step of 0.3 is 18 a second, well beyond a sprint.
    constexpr float NEAR = 0.3F, AFAR = 0.4F, LONGEST_STEP = 0.3F, WIDEST_TURN = 20, DOWN = 1;
    // They stand outside the loop over the seeds, so the limits at the end apply to both matches
    // together.
    int met = 0, missed = 0, wonFromAfar = 0, jumps = 0, spins = 0, dives = 0, cutDives = 0, thrownFromBelow = 0, traps = 0, slidTraps = 0, kicks = 0, slidKicks = 0, frames = 0, crowded = 0;
    float highest = 0;
    for (const unsigned seed : {12, 13}) {
        PlayedMatch match(seed);
        auto& playback = match.playback;
        struct Touch { PlayerID who; Vec3 ball; float apart; bool isThrown; };
        std::vector<Touch> touches;
        // The distance is measured at once, while the bones still stand as before this frame's
        // movement. Only a dribble takes its player from the statistics; for other kinds of
        // movement it's whoever is nearest.
        const auto heard = MatchEventMan::GetInstance()->OnBallMoveTypeChanged.Listen([&](BallMoveType type) {
            const Vec3 ball = playback.GetBallPos();
            const PlayerID who = type == BallMoveType::Dribble ? MatchCommon::Common().Stats->BallPlayer : match.Nearest(ball);
            // Between two touches a dribbler's ball is only led to where the next one will be.
            if (type != BallMoveType::Dribble || match.IsTouching(who)) touches.push_back({who, ball, match.Apart(who, ball), type == BallMoveType::Throw});
        });
        // Holds from the start of a set play until the ball is in play. Throw-ins are left out, as
        // there the ball is in somebody's hands and not on the grass.
        bool isPlaced = false;
        const auto restarted = MatchEventMan::GetInstance()->OnSetplayStarted.Listen([&](PlayerID, CSDEF::MATCH::SETPLAY cause) { isPlaced = cause != CSDEF::MATCH::SETPLAY::THROWIN; });
        std::vector<Vec3> places(match.bodies.size());
        std::vector<float> headings(match.bodies.size());
        // What he played in the last frame, how far that had got, and where he was when it began.
        struct Playing { std::string motion; float time = 0; Vec3 from; };
        std::vector<Playing> playing(match.bodies.size());
        double last = 0;
        // One close pair is enough, so a crowded frame counts once however many stand together.
        const auto isCrowded = [&] {
            std::vector<Vec3> seen;
            // The player's index comes from the element's address within the vector, so this loop
            // has to go by reference.
            for (auto& body : match.bodies) if (body && playback.IsPlayerExists(PlayerID::OfIndex(int(&body - match.bodies.data())))) seen.push_back(body->FindBelow("root_main")->Place().WorldPosition());
            for (auto a = seen.begin(); a != seen.end(); ++a)
                if (std::any_of(a + 1, seen.end(), [&](Vec3 b) { return GroundDistance(*a, b) < NEAR; })) return true;
            return false;
        };
        while (!playback.IsMatchFinished()) {
            match.Frame();
            if (playback.InPlay()) ++frames, crowded += isCrowded();
            // Bones move once a frame: the touch was before it or after it.
            for (auto& touch : std::exchange(touches, {})) {
                // The nearer of both counts: 0.5 at the event and 0.2 after the frame is a touch
                // that was met.
                const float apart = std::min(touch.apart, match.Apart(touch.who, touch.ball));
                (apart <= NEAR ? met : missed)++;
                thrownFromBelow += touch.isThrown && playback.GetBallPos().y < 1;
                if (!playback.GetPlayerCtrl(touch.who)) continue;                  // he was sent off for it
                const auto motion = match.Of(touch.who).Body().Main().CurrentAnim();
                // Only slides and tackles are held to this wider limit. Another touch from as far
                // away counts as missed and nothing more.
                wonFromAfar += apart > AFAR && motion && (motion->name.starts_with("slid") || motion->name.starts_with("tackle"));
            }
            // Has to come before the height is taken, or the first frame of a kick's flight would
            // count as a ball lying on the grass.
            isPlaced = isPlaced && !playback.InPlay();
            if (isPlaced) highest = std::max(highest, playback.GetBallPos().y);
            const double seconds = playback.CurrentTime() - std::exchange(last, playback.CurrentTime());
            for (std::size_t i = 0; i < places.size(); i++) {
                // Stored before the checks below can skip him, so that a later step is measured
                // from the frame before it and not from an older one.
                const Vec3 from = std::exchange(places[i], match.bodies[i] ? match.bodies[i]->Place().Position() : Vec3());
                if (!match.bodies[i] || !playback.IsPlayerExists(PlayerID::OfIndex(int(i)))) continue;
                const auto& player = match.Of(PlayerID::OfIndex(int(i)));
                // The plain difference may contain a full circle, as from 359 to 1, so it goes
                // through NarrowAngle before it's compared.
                const float turn = player.Body().CurrentRotY() - std::exchange(headings[i], player.Body().CurrentRotY());
                // The new record takes over the old starting place, which stays valid as long as
                // the motion is the same. The old record keeps the time that its motion had
                // reached.
                const Playing was = std::exchange(playing[i], {player.Playing(), player.Body().Main().Time, playing[i].from});
                if (was.motion != playing[i].motion) {
                    // The old motion ends here and the new one starts here, so the distance
                    // between both places is how far he moved during the old one.
                    const Vec3 start = std::exchange(playing[i].from, places[i]);
                    if (was.motion == "trap") ++traps, slidTraps += GroundDistance(start, places[i]) > 0.5F;
                    if (was.motion == "long_pass") ++kicks, slidKicks += GroundDistance(start, places[i]) > 0.8F;
                }
                // The time is that of the last frame in which he still dived: a change at 0.8
                // counts as cut short, one at 1.2 doesn't.
                if (was.motion.starts_with("dive") && was.motion != playing[i].motion) ++dives, cutDives += was.time < DOWN;
                // Steps and turns are judged only in play and over ordinary frames: 1/60 is about
                // 0.017 and passes, while a longer leap of the clock may rightly move people far.
                // The counts above also include what happens out of play.
                if (!playback.InPlay() || seconds <= 0 || seconds >= 0.02) continue;
                jumps += (places[i] - from).Length() > LONGEST_STEP;
                spins += std::abs(NarrowAngle(turn)) > WIDEST_TURN;
            }
        }
    }
    // The lower bounds on touches, dives, traps and kicks keep the other expectations from passing
    // merely because nothing happened.
    EXPECT_GT(met, 300);
    // At least 19 of 20 touches are met: with 380 met, 20 may be missed.
    EXPECT_GE(met, missed * 19);
    EXPECT_EQ(wonFromAfar, 0);
    EXPECT_EQ(jumps, 0);
    EXPECT_EQ(spins, 0);
    EXPECT_GT(dives, 3);
    EXPECT_EQ(cutDives, 0);
    EXPECT_EQ(thrownFromBelow, 0);
    EXPECT_GT(traps, 50);
    // The division is of integers: of 57 traps fewer than 5 may have slid.
    EXPECT_LT(slidTraps, traps / 10);
    EXPECT_GT(kicks, 50);
    EXPECT_LT(slidKicks, kicks / 7);
    EXPECT_LT(crowded, frames / 200);
    EXPECT_LT(highest, 0.12F);
}

TEST_F(WholeMatch, OneWhoStandsTurnsOnTheSpot) {
    const Motions motions;
    MatchPlaybackManager man;
    TaskScheduler scheduler;
    // The scheduler and the manager are declared before the footballer who is built on them, so
    // they outlive him.
    Footballer player(scheduler, man, {}, motions.MakeBody("player"), false, motions.db);
    player.SetPosition(0, {3, 0, 0}, 0);
    // From x 3 to x 9 he has to look along the x axis. Heading 0 looks along z, hence the 90
    // expected below.
    player.SetBodyDirTarget(0.1, BodyDirTarget::LookAtPos, {9, 0, 0});
    player.Turn(0.2);
    for (double time = 0; time < 1; time += 1 / 60.) {
        scheduler.AddTask(time, 0, nullptr, player.CreateUpdateTask(time, UpdateMode::PlayAnim));
        scheduler.Update(time);
    }
    EXPECT_NEAR(player.Body().CurrentRotY(), 90, 1);
    EXPECT_LT(GroundDistance(player.CurrentPos(), {3, 0, 0}), 0.05F);
}

// Also for whom the ball is out of play: a motion without a length would leave him as he stood.
TEST_F(WholeMatch, EveryReactionIsAMotion) {
    using behavior::OutOfPlayParameters;
    const Motions motions;
    // The types are stepped through by adding one to their number, so a new type is covered here
    // only if it's numbered between Move and PKWin.
    for (const bool isKeeper : {false, true})
        for (auto type = OutOfPlayParameters::ActionType::Move; type <= OutOfPlayParameters::ActionType::PKWin; type = OutOfPlayParameters::ActionType(int(type) + 1))
            for (int i = 0; i < 20; ++i) {         // one of several is drawn
                OutOfPlayParameters record;
                record.SetType(type);
                record.SetIsKeeper(isKeeper);
                // The draws are repeated to reach the rarer motions too: one of four equally
                // likely ones would be missed by 20 draws in about 0.3 percent of runs.
                const auto& motion = motions.db->Get(record.SelectAnimation());
                EXPECT_GT(motion.BlendTime(), 0.5F) << int(type);
            }
}

TEST_F(WholeMatch, WhoeverStumblesLateDoesNotRushThroughIt) {
    const Motions motions;
    MatchPlaybackManager man;
    TaskScheduler scheduler;
    Footballer player(scheduler, man, {}, motions.MakeBody("player"), false, motions.db);
    player.SetPosition(0, {}, 0);
    // Both times lie only 0.02 apart, and the one update falls between them at 0.21. A motion
    // squeezed into so little time would have to run many times faster than the limit of 1.5.
    player.Stumble(0.2, 0.22, {0, 0, 1});
    scheduler.AddTask(0.21, 0, nullptr, player.CreateUpdateTask(0.21, UpdateMode::PlayAnim));
    scheduler.Update(0.21);
    EXPECT_EQ(player.Playing(), "stumble");
    EXPECT_LE(player.Body().Main().Speed, 1.5F);
}

}    // namespace
