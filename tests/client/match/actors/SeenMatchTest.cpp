// What the cameras of a match show of it.
#include "client/match/presentation/MatchCameraMan.h"
#include "engine/render/Camera.h"
#include "tests/client/match/PlayedMatch.h"
#include "tests/engine/InWorld.h"

using namespace match;
using namespace match::playback;

namespace {

// AroundMatch is a base, so the common data is there before a test makes its PlayedMatch and gone
// only after it.
struct SeenMatch : InWorld, AroundMatch {};

// With the camera that a match begins with.
TEST_F(SeenMatch, BallAndGoalAreInThePictureWhichNeverJumps) {
    const auto tables = Motions::Open("qm/ma/mama");
    MatchCommon::Common().CameraDB = tables->Load<Store>("CameraDB");
    MatchCommon::Common().RootTransform = NewObject("root");
    // PlayedMatch sets the direction for the first half only. This turns it when the half changes,
    // which the goal check below relies on.
    const auto changed = MatchEventMan::GetInstance()->OnHalfChanged.Listen([](defines::MatchHalf half) { SideEx::SetOffenseDir(half); });
    const auto camera = NewObject("camera")->Add<Camera>();
    camera->IsOrthographic = false;
    PlayedMatch match(12);
    for (auto& body : match.bodies) body->SetParent(MatchCommon::Common().RootTransform, Keep::LOCAL);
    auto& playback = match.playback;
    playback.CreateCamera(tables->Load<Store>("CameraMan")->Find<camera::MatchCameraManConfig>("CameraMan"), camera);
    const auto isSeen = [&](Vec3 point) {
        const Vec3 pixel = camera->WorldToScreen(point);
        // A point behind the camera can also fall inside the picture's bounds, so the depth is
        // asked first.
        return pixel.z > 0 && Box{{}, camera->Pixels()}.Contains(Vec2(pixel));
    };
    constexpr float BUTTONS = 0.21F;               // so much of the picture they cover
    int frames = 0, seen = 0, empty = 0, covered = 0, attacks = 0, goals = 0;
    float roughest = 0, straightest = 1;
    Vec3 at, ahead, step;
    for (int inPlay = 0; !playback.IsMatchFinished();) {
        match.Frame();
        // The values of the last frame are kept on each pass, also when the frame isn't judged, so
        // that the next one has something to compare with.
        const Vec3 before = std::exchange(at, camera->Place().WorldPosition()), aheadBefore = std::exchange(ahead, camera->Place().WorldRotation() * Vec3(0, 0, 1));
        const Vec3 stepBefore = std::exchange(step, at - before);
        inPlay = playback.InPlay() ? inPlay + 1 : 0;
        // Comparing two steps takes three camera places. From the third frame in play on, all
        // three lie after the cut; earlier, the cut would count as a jump.
        if (inPlay < 3) continue;                  // a cut comes before
        const Vec3 ball = playback.GetBallPos();
        ++frames;
        seen += isSeen(ball);
        empty += std::ranges::none_of(match.bodies, [&](auto& body) { return isSeen(body->Place().WorldPosition()); });
        covered += camera->WorldToScreen(ball).y < BUTTONS * camera->Pixels().y;
        // Measured along Home's attack, so only Home's attacks count, in either half.
        const bool isBeforeGoal = GetOffenseCoordinate(ball, defines::Side::Home).x > GOAL_LINE - 25 && std::abs(ball.z) < 18;    // from the wings it's too far aside
        // Which goal it is follows from the ball's own side of the pitch, as Home's direction
        // changes. The point is the goal's middle, 1 m up.
        if (isBeforeGoal) ++attacks, goals += isSeen({ball.x > 0 ? GOAL_LINE : -GOAL_LINE, 1, 0});
        roughest = std::max(roughest, (step - stepBefore).Length());
        // The dot product of two directions is the cosine of the angle between them, so the
        // smallest one belongs to the sharpest turn.
        straightest = std::min(straightest, Dot(ahead, aheadBefore));
    }
    // The limits are shares of the frames judged. The comparison is strict, so a match with no
    // such frames fails here, as one without attacks does below.
    EXPECT_GT(seen, frames * 0.98);
    EXPECT_LT(empty, frames * 0.015) << "nothing but grass and the ball";
    EXPECT_LT(covered, frames * 0.015);
    EXPECT_GT(goals, attacks * 0.65);
    EXPECT_LT(roughest, 0.2F) << "metres a frame, faster or slower than in the last one";
    // 0.044 radians are about 2.5 degrees, and a smaller turn has a larger cosine.
    EXPECT_GT(straightest, std::cos(0.044F)) << "two and a half degrees";
}

}    // namespace
