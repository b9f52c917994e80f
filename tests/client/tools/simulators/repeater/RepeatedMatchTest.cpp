// Teams of other users, from a server for developers.
#include "client/match/ComputeMatch.h"
#include "client/tools/debug/DebugCommands.h"
#include "client/tools/simulators/repeater/RepeatedMatch.h"
#include "client/tools/simulators/repeater/UserExport.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/data/Json.h"
#include "tests/client/master/MasterTables.h"
#include "tests/support/WithServer.h"

using namespace match_repeater;

namespace {

// The tables of the game are loaded before signing in, and each test then asks the server for the
// teams it needs.
struct RepeatedMatches : WithServer {
    RepeatedMatches() : WithServer({.TakesDebug = true}) {}
    void SetUp() override {
        MasterTables::UseAllOfTheGame();
        SignIn();
    }
    void TearDown() override { Qm::MasterDataContainer::Clear(); }

    // The command answers with the team of any user as HomeTeam, even one that will play away. The
    // answer lands in work data shared by all commands, so it is copied in full before the next
    // call can replace it.
    MatchTeamWork teamOf(std::int32_t user, std::int32_t side) {
        EXPECT_FALSE(Send(Qm::Net::DebugDrxs2::Match::GetHomeTeamInfo{.DeckId = 1, .UniformSide = side, .UserId = user}).HasError);
        return DeepCopy(Qm::WorkData::Work::Result().StartMatch().HomeTeam());
    }
};

}    // namespace

TEST_F(RepeatedMatches, FollowTheRulesOfTheRepeater) {
    const auto home = teamOf(200'000'001, 1), away = teamOf(200'000'002, 2);
    const auto plain = PrepareMatch(home, away, 0, 9);
    EXPECT_EQ(plain.teams[0].teamName, home.TeamName());
    EXPECT_EQ(plain.teams[1].matchCardList.size(), 18u);
    const auto& rules = plain.setup.match;
    EXPECT_EQ(rules.uRandSeed, 9u);
    EXPECT_EQ(rules.fHalfMatchTime, 1.75F);
    EXPECT_FALSE(rules.bPKMatch || rules.bRedCard || rules.bInjury || rules.bMemberChange || rules.bHalfMatch || rules.bTutorial);
    EXPECT_EQ(rules.auMemberChangeHPRate[0], 180);
    EXPECT_EQ(plain.setup.aiVersion.nIndependentVerNum, 32);
    std::uint32_t roles = 0;
    // The roles are added and not or-ed, so a role given twice would raise the sum. 30 is 2 + 4 +
    // 8 + 16, which fits one flag for each of the four roles.
    for (int no = 0; no < 18; ++no) roles += plain.setup.aCardPlayer[std::size_t(no)].uTeamRole;
    EXPECT_EQ(roles, 30u) << "a captain, and who takes free kicks, corners and penalties";
    EXPECT_TRUE(match::ComputeMatch(plain.setup, 10700, nullptr));

    const auto set = PrepareMatch(home, away, 1, 9);
    // With setting 0 all of these were off, so one that is on is enough to show that the setting
    // was looked up.
    EXPECT_TRUE(set.setup.match.bPKMatch || set.setup.match.bMemberChange || set.setup.match.bRedCard) << "the setting has its say";
}

// Both have the same cards: who has more senses isn't the stronger one.
TEST_F(RepeatedMatches, CompareWhatCardsAreWorthByThemselves) {
    constexpr int ALWAYS = 407, AGAINST_STRONGER_ONES = 408;
    const auto team = teamOf(200'000'001, 1);
    // Builds the team anew with the given sense as Knack1Id of its first cards, as many as there
    // are owners. The other cards stay as they were.
    const auto withSense = [&](int sense, std::size_t owners) {
        const auto part = [](const Data::Table& table, const std::string& name) { return table.Find(name)->As<Data::Table>(); };
        Data::Table changed = team.Dic(), cards = part(changed, "Cards");
        for (std::size_t place = 1; place <= owners; ++place) {
            // Places are counted from 1. part returns copies, so each changed table has to be put
            // back into the one around it, from the card outwards; otherwise the change would be
            // lost.
            Data::Table entry = part(cards, std::to_string(place)), card = part(entry, "Card");
            card["Knack1Id"] = sense;
            entry["Card"] = card;
            cards[std::to_string(place)] = entry;
        }
        changed["Cards"] = cards;
        // The changed table is put under HomeTeam in a tree of its own, so it is read like an
        // answer from the server and the original team stays untouched.
        const auto tree = std::make_shared<Qm::WorkData::WorkTree>(Data::Table{{"HomeTeam", changed}});
        return Qm::WorkData::Result::StartMatch::StartMatchWork{Qm::WorkData::WorkNode(tree)}.HomeTeam();
    };
    // Home has the sense on 18 cards and away on one. If active senses counted towards strength,
    // home would seem the stronger side and the sense of away's first card would be enabled.
    const auto match = PrepareMatch(withSense(ALWAYS, 18), withSense(AGAINST_STRONGER_ONES, 1), 0, 9);
    EXPECT_FALSE(match.teams[1].matchCardList[0].knackEnableMatchBefore[1]);
}

TEST_F(RepeatedMatches, MeetAtHomeAndAway) {
    // Each team meets each other one twice with the sides swapped, so 3 teams make 3 * 2 = 6
    // pairings, and one alone makes none.
    EXPECT_EQ(CreateSetHomeAndAway({1, 2, 3}), (std::vector<Pairing>{{1, 2}, {1, 3}, {2, 1}, {2, 3}, {3, 1}, {3, 2}}));
    EXPECT_TRUE(CreateSetHomeAndAway({1}).empty());
}

TEST_F(RepeatedMatches, AreWrittenForLeagues) {
    const auto team = teamOf(200'000'001, 1);
    const auto data = LeagueDataOf(team, 42, 7);
    const std::string json = ToJson(data);
    // The quote after the last colon matters: the members of a card are texts, even where they
    // hold numbers.
    EXPECT_NE(json.find(R"("seed":7,"user_id":42,"pos1_user_card":{"card_ep_level_tn":")"), std::string::npos) << json;
    const auto member = [&](const char* place, const char* name) { return data.Find(place)->As<Data::Table>().Find(name)->As<std::string>(); };
    EXPECT_EQ(member("pos3_user_card", "card_id"), std::to_string(team.Cards()[3].Card().CardId()));
    // A team without cards still fills its places up to 18, with texts such as "0" and without
    // null.
    const auto nobody = LeagueDataOf({}, 42, 7);
    EXPECT_EQ(ToJson(*nobody.Find("pos18_user_card")).find("null"), std::string::npos);
    EXPECT_EQ(nobody.Find("pos18_user_card")->As<Data::Table>().Find("is_kira_f")->As<std::string>(), "0");
}
