// Kits that can't be told apart, and what keepers wear.
#include "client/match/setup/Kits.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/match/setup/Teams.h"
#include "client/profile/KitPlayer.h"
#include "client/profile/UniformColorChecker.h"
#include "client/workdata/nodes/Card.h"
#include "engine/asset/Bundles.h"
#include "engine/asset/Resources.h"
#include "tests/client/match/setup/SetupTables.h"

using namespace MatchDataManager;
using namespace UniformColorChecker;
using enum CSDEF::UNIFORM::SIDE;

namespace {

// Checks how kits are told apart by colour, who changes if they can't be, and which colour keepers
// get. Tests put two teams into startInfo, or build UniformInfo themselves, let the checker decide
// and measure the outcome with GetDiff. Answers that arrive over several frames go through run,
// and through take where a value comes back. Colours are ids of the master tables, which GetColor
// turns into real ones.
constexpr std::uint32_t WHITE = 1, BLACK = 4, YELLOW = 11, GREEN = 19, BLUE = 22, SKY = 21, RED = 30, CUSTOM = 1;
// Two main colours count as different only if GetDiff is above this; 30 itself is still alike.
constexpr float CLEAR = 30;

struct Kits : SetupTables {
    // Steps up to 1000 frames and fails if the routine is still running then, so an answer that
    // never comes can't hang the test.
    void run(Routine routine) {
        const Running running = api->Start(std::move(routine));
        for (int frame = 0; frame < 1000 && running; ++frame) Frames(1);
        EXPECT_FALSE(running);
    }
    // The routine shares ownership of the target, so a late answer still has somewhere to go when
    // the caller has given up.
    template <class T>
    static Routine take(Answer<T> answer, std::shared_ptr<T> into) { *into = co_await std::move(answer); }
    std::uint32_t keeperOf(WornKit own, WornKit rival, bool isUser) {
        const auto color = std::make_shared<std::uint32_t>();
        run(take(GetColorIdCustomGK(own, rival, isUser), color));
        return *color;
    }
};

Color bytes(int r, int g, int b) { return Color::Bytes(r, g, b); }

}    // namespace

TEST_F(Kits, ColoursAreComparedAsEyesSeeThem) {
    // Two blacks give 5, not 0, and a dark grey counts as black. Two reds of different brightness
    // give about 0. All of these stay below CLEAR, while red against blue and black against white
    // lie above it.
    EXPECT_EQ(GetDiff(bytes(0, 0, 0), bytes(0, 0, 0)), 5);
    EXPECT_EQ(GetDiff(bytes(0, 0, 0), bytes(30, 30, 30)), 5);
    EXPECT_NEAR(GetDiff(bytes(255, 0, 0), bytes(200, 0, 0)), 0, 0.1);
    EXPECT_NEAR(GetDiff(bytes(255, 0, 0), bytes(0, 0, 255)), 172.5, 0.5);
    EXPECT_NEAR(GetDiff(bytes(0, 0, 0), bytes(255, 255, 255)), 50.4, 0.5);
}

// Whichever side the player has, it's the opponent who changes, and only if that helps.
TEST_F(Kits, TheOpponentChangesIfBothLookAlike) {
    struct Case { std::uint32_t own, rivalHome, rivalAway; CSDEF::UNIFORM::SIDE worn; };
    // Blue against red needs no change. Blue against blue or sky sends the rival into his away
    // kit. With nothing but green he wears the away kit as well.
    for (const Case& each : {Case{BLUE, RED, WHITE, HOME}, {BLUE, BLUE, YELLOW, AWAY}, {BLUE, SKY, RED, AWAY}, {GREEN, GREEN, GREEN, AWAY}})
        for (const bool isHome : {true, false}) {
            startInfo.isHome = isHome;
            const auto kit = [](std::uint32_t color) { return Kit{CUSTOM, 101, color, color}; };
            // Left is the player's team for either value of isHome, so the same expectations hold
            // for host and guest.
            startInfo.Team(startInfo.Left()) = {.uniformSide = HOME, .kits = {kit(each.own), kit(WHITE)}};
            startInfo.Team(startInfo.Right()) = {.uniformSide = HOME, .kits = {kit(each.rivalHome), kit(each.rivalAway)}};
            run(CheckUniformColor());
            EXPECT_EQ(startInfo.Team(startInfo.Right()).uniformSide, each.worn) << each.own << " " << each.rivalHome << " " << isHome;
            EXPECT_EQ(startInfo.Team(startInfo.Left()).uniformSide, HOME);
        }
}

TEST_F(Kits, OfTwoKitsInTheSameColoursTheRivalWearsTheOtherShirt) {
    for (const auto worn : {HOME, AWAY}) {
        startInfo.Team(startInfo.Left()) = {.uniformSide = HOME, .kits = {Kit{CUSTOM, 101, BLUE, WHITE}, Kit{CUSTOM, 101, WHITE, BLUE}}};
        // His first shirt, sky, is too close to the player's blue, so he changes from it. His
        // second, white, is already clear, so he keeps it. Both rounds end in AWAY.
        startInfo.Team(startInfo.Right()) = {.uniformSide = worn, .kits = {Kit{CUSTOM, 101, SKY, WHITE}, Kit{CUSTOM, 101, WHITE, SKY}}};
        run(CheckUniformColor());
        EXPECT_EQ(startInfo.Team(startInfo.Right()).uniformSide, AWAY);
    }
}

// Whichever kit a new player has on.
TEST_F(Kits, TeamsOfTheGameCanBeToldApartFromANewPlayers) {
    startInfo.isHome = true;
    auto& [own, rival] = startInfo.teamInfo;
    own.kits = TeamOfDeck({}).kits;
    for (const auto npc : Qm::MasterData::Npc)
        for (const auto side : {HOME, AWAY}) {
            own.uniformSide = side;
            rival = TeamOfNpc(std::uint32_t(npc.Id()));
            // Has to follow the line above, which replaces the whole team and its side with it.
            rival.uniformSide = HOME;
            run(CheckUniformColor());
            EXPECT_GT(GetDiff(GetColor(own.WornKit().mainColorId), GetColor(rival.WornKit().mainColorId)), CLEAR) << npc.Id() << " against " << int(side);
        }
}

// Each of them and a new player, as host and as guest, whichever kits they come in.
TEST_F(Kits, ClubsCanBeToldApartWhenTheyMeet) {
    Resources::Open();
    std::vector<std::shared_ptr<Pack>> packs;
    // The new player's kits, blue and white, get their colours directly; those of the clubs are
    // asked for below.
    std::vector<UniformInfo> teams{{.uniformIds = {CUSTOM, CUSTOM}, .colors = {{GetColor(BLUE), GetColor(WHITE)}, {GetColor(WHITE), GetColor(BLUE)}}}};
    for (const auto club : Qm::MasterData::LeagueTeam) {
        const auto bundle = "bundles/Android/qm/3d/00000001/3dux00000001_" + std::to_string(club.Id());
        Bundles::Add(packs.emplace_back(Pack::Open(Resources::Folder() / bundle)));
        // The reference points into the vector and is good only until the next emplace_back, so it
        // is used within this round alone.
        UniformInfo& team = teams.emplace_back(UniformInfo{.uniformIds = {club.TeamUniformHome(), club.TeamUniformAway()}});
        for (const int kit : {0, 1}) {
            const auto colors = std::make_shared<ColorInfo>();
            run(take(GetColorInfo(team.uniformIds[kit], 0, 0), colors));
            team.colors[kit] = *colors;
        }
    }
    // With too few clubs loaded, the count of 0 at the end would prove nothing.
    ASSERT_GT(teams.size(), 40u);
    int meetings = 0, alike = 0;
    for (UniformInfo& own : teams)
        for (UniformInfo& rival : teams)
            for (const auto& [ownKit, rivalKit] : {std::pair(0, 0), {0, 1}, {1, 0}, {1, 1}}) {
                if (&own == &rival) continue;
                own.worn = ownKit, rival.worn = rivalKit;
                // The kits have the indexes 0 and 1, so 1 - rivalKit is the other one.
                const int worn = IsChangeUniform(own, rival) ? 1 - rivalKit : rivalKit;
                ++meetings;
                alike += GetDiff(own.colors[ownKit].main, rival.colors[worn].main) <= CLEAR;
            }
    EXPECT_EQ(alike, 0) << "of " << meetings;
}

TEST_F(Kits, KeepersDifferFromBothTeamsAndFromOneAnother) {
    // The colour for a kit taken by itself. The form used by keeperOf also looks at the rival and
    // has to be awaited.
    EXPECT_EQ(GetColorIdCustomGK(CUSTOM, YELLOW), 4u);
    EXPECT_EQ(GetColorIdCustomGK(CUSTOM, WHITE), 14u);
    EXPECT_EQ(GetColorIdCustomGK(1011, WHITE), 1u);
    // By itself a yellow kit leads to keeper colour 4, but that is BLACK, which the rival wears
    // here, so 18 is taken instead.
    EXPECT_EQ(keeperOf({CUSTOM, YELLOW}, {CUSTOM, BLACK}, true), 18u);
    EXPECT_EQ(keeperOf({CUSTOM, BLACK}, {CUSTOM, YELLOW}, false), 34u);
    // All 36 pairs, those in equal colours included. The second call swaps the kits and the flag,
    // which gives the keeper of the other team in the same match.
    for (const auto first : {WHITE, BLACK, YELLOW, GREEN, BLUE, RED})
        for (const auto second : {WHITE, BLACK, YELLOW, GREEN, BLUE, RED})
            EXPECT_NE(keeperOf({CUSTOM, first}, {CUSTOM, second}, true), keeperOf({CUSTOM, second}, {CUSTOM, first}, false)) << first << " " << second;
}

TEST_F(Kits, KeepersOfTheClubAreShownInTheirOwnColour) {
    using namespace Qm::WorkData;
    const Data::Table worn{{"UniformId", int(CUSTOM)}, {"SocksUniformId", 101}, {"MainColorId", int(YELLOW)}, {"SubColorId", int(RED)}};
    const Common::UniformWork kit{WorkNode(std::make_shared<const WorkTree>(WorkTree{worn}))};
    EXPECT_EQ(LookIn(kit), (model3d::PlayerLook{.UniformId = CUSTOM, .SocksUniformId = 101, .MainColorId = YELLOW, .SubColorId = RED}));
    // The keeper's 4 is the colour that GetColorIdCustomGK gives for a yellow kit. It replaces the
    // main and the sub colour, while shirt and socks keep their ids.
    EXPECT_EQ(LookIn(kit, true), (model3d::PlayerLook{.UniformId = CUSTOM, .SocksUniformId = 101, .MainColorId = 4, .SubColorId = 4, .IsKeeper = true}));
}
