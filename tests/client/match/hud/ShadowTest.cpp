/*
 * Draws the shadows of one player on a white ground, seen from straight above, and reads four
 * points of the picture around him, first at night and then by day. Each time the stadium is set
 * to, three frames are drawn before the picture is taken. At night a shadow must fall towards each
 * of the four corners, by day towards one.
 */
#include "client/match/presentation/MatchRenderShadowComponent.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/model3d/stage/StadiumModel.h"
#include "engine/asset/Resources.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture.h"
#include "tests/engine/ui/OnScreen.h"
#include "tests/support/MadeUpMatch.h"

using namespace match;

namespace {

struct Shadows : OnScreen {
    Shadows() : OnScreen({90, 90}) {}
};

// Of each one the four corners around a player, seen from above.
TEST_F(Shadows, FallAwayFromTheSunAndFromFourRowsOfFloodlights) {
    MadeUpMatch match;
    const auto& common = MatchCommon::Common();
    common.Camera->Background = Color(1, 1, 1);
    common.Camera->Order = 100;
    common.Camera->FieldOfView = 20;
    common.Camera->Place().SetPosition({0, 9, 0});
    common.Camera->Place().SetRotation(Quaternion::Euler({90, 0, 0}));    // +x is to the right, +z is up
    const PlayerID player{defines::Side::Home, 0};
    NewObject("root_main", common.Stats->FindPlayer(player));
    const auto stadium = NewObject("stadium", common.RootTransform)->Add<model3d::StadiumModel>();
    const auto shadows = NewObject("shadows")->Add<render::MatchRenderShadowComponent>();
    shadows->PlayerShadowMaterial = shadows->BallShadowMaterial = Resources::Load<Material>("Match/shadow");
    shadows->SunShadowMaterial = Resources::Load<Material>("Match/sun_shadow");
    using CSDEF::MATCH3D::PERIOD_OF_TIME;
    for (const auto& [time, dark] : {std::pair(PERIOD_OF_TIME::NIGHT, "1111"), {PERIOD_OF_TIME::DAY, "1000"}}) {
        stadium->SetSelectedTime(time);
        Frames(3);
        const auto picture = Screen::Picture();
        std::string found;
        // A pixel has four bytes, and the first of them is 255 on the white background; below 245
        // counts as shadow. The 90 is the width given to OnScreen.
        for (const auto& [x, y] : {std::pair(62, 57), {28, 57}, {28, 33}, {62, 33}}) found += picture->Pixels()[std::size_t(y * 90 + x) * 4] < 245 ? '1' : '0';
        EXPECT_EQ(found, dark);
    }
}

}    // namespace
