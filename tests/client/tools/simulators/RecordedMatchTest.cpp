/*
 * Takes recorded matches from a server's reply through reading, computing again, showing and
 * saving. setupOf and entryOf make up a recorded match, read wraps such entries in a reply and has
 * ReadMatches unpack them, and the tests work on what comes out. A recorded match holds its setup
 * beside what was reported of its result, so it can be computed again and compared.
 */
#include "client/tools/simulators/MatchRepeatSimulator.h"
#include "client/tools/simulators/MatchSimulator.h"
#include "engine/data/Json.h"
#include "tests/support/DataFolder.h"

using namespace DravoInterface;
using tools::RecordedMatch;

namespace {

// With all that a match may be told.
drvInitData setupOf(std::uint32_t seed) {
    auto setup = drvInitData::GetDummyData();
    setup.match.uRandSeed = seed;
    setup.match.fHalfMatchTime = 1.75F, setup.match.fFoulRate = 0.1F;
    setup.aiVersion = {.uAIVer = 11500, .nIndependentVerNum = 2, .anIndependentVer = {3, 4}};
    for (auto& action : setup.aAction) action = {1000, 300, {1, -2}};
    // Values in later places and below zero show whether writing and reading keep the indices and
    // the signs.
    auto& sense = setup.aAdditionalKnack[20].aKnack[1];
    sense.nID = 7;
    sense.aTargetParam[2].value = -5;
    return setup;
}

// The setup and the result are JSON texts inside the entry, and the category is a number in a
// text, so the reader has to unpack these once more.
Data entryOf(std::uint32_t seed, int id) {
    return Data::Table{{"StartMatchConf", tools::WriteSetup(setupOf(seed), false)}, {"BattleResult", R"({"SelfScore":2,"RivalScore":1,"SelfPkScore":0,"SelfEp":30})"},
                       {"UserId", 5}, {"MatchCategoryId", "1"}, {"LogId", id}};
}

// The entries lie in a result within the result, keyed by their place.
std::vector<RecordedMatch> read(Data::Table result) {
    Qm::Net::CommandResult reply;
    EXPECT_TRUE(reply.Load(ToJson(Data::Table{{"resultCode", 200}, {"errorCode", ""}, {"result", Data::Table{{"result", std::move(result)}}}})));
    return tools::ReadMatches(reply);
}

}    // namespace

TEST(RecordedMatch, IsTheMatchThatWasPlayed) {
    // Place 5 is the sixth and falls away. The gap at 1 and the log id 0 at place 2 do no harm,
    // which leaves two matches.
    const auto matches = read({{"0", entryOf(3, 11)}, {"2", entryOf(4, 0)}, {"5", entryOf(5, 13)}});
    ASSERT_EQ(matches.size(), 2u) << "only the first five places count";
    EXPECT_EQ(matches[0].logId, 11);
    EXPECT_EQ(matches[0].category, 1);
    EXPECT_EQ(matches[0].aiVersion, 11500u);
    // Both setups are written out again, so a value that got lost on the way shows up as a
    // difference in the text.
    EXPECT_EQ(ToJson(Write(matches[0].setup)), ToJson(Write(setupOf(3))));
    const auto played = match::ComputeMatch(setupOf(3), 11500, nullptr), again = match::ComputeMatch(matches[0].setup, matches[0].aiVersion, nullptr);
    ASSERT_TRUE(played && again);
    EXPECT_TRUE(match_repeat_simulator::AreSame(played->result, again->result));
}

TEST(RecordedMatch, IsRefusedIfSomethingOfItIsMissing) {
    for (const char* member : {"StartMatchConf", "BattleResult", "LogId"}) {
        auto entry = entryOf(3, 1).As<Data::Table>();
        entry.Erase({member});
        EXPECT_ANY_THROW(read({{"0", entry}})) << member;
    }
    auto entry = entryOf(3, 1).As<Data::Table>();
    entry["StartMatchConf"] = "";
    EXPECT_ANY_THROW(read({{"0", entry}}));
    // No entries at all make an empty list and not an error.
    EXPECT_TRUE(read({}).empty());
}

TEST(RecordedMatch, IsShownFromTheUsersSide) {
    match_simulator::SharedParam shared;
    shared.Take(read({{"0", entryOf(3, 1)}, {"1", entryOf(4, 2)}, {"2", entryOf(5, 3)}}));
    // The entries report 2 goals for the user and 1 for the rival. With the user as AWAY, the 1
    // has to come first.
    const std::string reported = shared.Reported();
    EXPECT_LT(reported.find("HOME\n"), reported.find("AWAY(user)\n"));
    EXPECT_LT(reported.find("\"score\": 1"), reported.find("\"score\": 2")) << "the user was away: " << reported;
    EXPECT_EQ(shared.Computed(), "計算していません");
    drvResultData shootout;
    // The 5 goals of the away team include 3 from the shoot-out: 5 - 3 = 2 is the reported
    // SelfScore, and the excitement of 30 is the SelfEp, so both texts must agree.
    shootout.aTeamStats[0].uScore = 1;
    shootout.aTeamStats[1].uScore = 5, shootout.aTeamStats[1].uPKMatchScore = 3, shootout.aTeamStats[1].uExcitement = 30;
    shared.matches[0].report.SelfPkScore = 3;
    shared.results[0] = shootout;
    EXPECT_EQ(shared.Computed(), shared.Reported()) << "a report has the goals of a shoot-out apart";
    // Three matches are held, so a step back from 0 goes round to 2, and a step on from there to
    // 0.
    shared.Step(-1);
    EXPECT_EQ(shared.matchIndex, 2u);
    shared.Step(1);
    EXPECT_EQ(shared.matchIndex, 0u);
}

TEST(RecordedMatch, LeavesThreeFilesIfItEndsOtherwise) {
    const DataFolder folder;
    const auto match = read({{"0", entryOf(3, 21)}}).front();
    const auto computed = match::ComputeMatch(match.setup, 1, nullptr);
    ASSERT_TRUE(computed);
    auto other = computed->result;
    // Flipping the lowest bit changes the count by one whatever it was, and so small a difference
    // must be noticed.
    other.aPlayerStats[35].uShoot ^= 1;
    EXPECT_FALSE(match_repeat_simulator::AreSame(computed->result, other));
    EXPECT_EQ(match_repeat_simulator::Save(match, "4/10", computed->result, other), "error! logid:21 index:4/10\n");
    std::map<std::string, Data> files;
    // Keyed by name alone, so it doesn't matter in which folder below they lie.
    for (auto& file : std::filesystem::recursive_directory_iterator(match_repeat_simulator::GetSaveDirectory()))
        if (file.is_regular_file()) files[file.path().filename()] = ParseJson(Files::Read(file.path()).value());
    ASSERT_EQ(files.size(), 3u);
    drvResultData written;
    Read(written, files.at("21_result2.json"));
    EXPECT_EQ(written.aPlayerStats[35].uShoot, other.aPlayerStats[35].uShoot);
    EXPECT_NE(ToJson(files.at("21_result1.json")), ToJson(files.at("21_result2.json")));
    EXPECT_EQ(files.at("21_init.json").As<Data::Table>().Find("match")->As<Data::Table>().Find("uRandSeed")->Whole(), 3);
}
