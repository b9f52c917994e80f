/*
 * Computes a tutorial match on the game's own master tables while a TutorialCourse follows it, and
 * checks that the course has its lessons with the seed of the start info and with seed 1. Ordinary
 * matches with ten seeds serve as the counter-check.
 */
#include "client/tools/scenes/TutorialSeeds.h"

#include "client/match/ComputeMatch.h"
#include "client/match/engine/MatchAIAnimationDB.h"
#include "client/match/setup/StartInfo.h"
#include "engine/device/Files.h"
#include "tests/client/master/MasterTables.h"
#include "tests/client/match/Motions.h"

namespace {

struct TutorialSeeds : MasterTables {};

TEST_F(TutorialSeeds, TheTutorialsOwnHasAllLessonsInTime) {
    // A stem with a dot in it is left out: a.b.tsv has the stem a.b, while a.tsv is loaded as a.
    for (auto& file : std::filesystem::directory_iterator("content/master"))
        if (const auto name = file.path().stem().string(); file.path().extension() == ".tsv" && name.find('.') == name.npos) use(name, Files::Read(file.path()).value());
    MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::TUTORIAL});
    ASSERT_TRUE(MatchDataManager::SetInfoForStartMatch());
    const auto motions = Motions::Open("qm/ma/mama")->Load<match::ai::MatchAIAnimationDB>("AnimDB");
    const auto hasLessons = [&](std::uint32_t seed, bool isTutorial = true) {
        DravoInterface::drvInitData data;
        data.Setup();
        data.match.uRandSeed = seed;
        data.match.bTutorial = isTutorial;
        // Each match gets a fresh course, so that lessons from one seed can't count for the next.
        selbrin::TutorialCourse course(data.match.fHalfMatchTime);
        EXPECT_TRUE(match::ComputeMatch(data, MatchDataManager::startInfo.AIVersion, motions.get(), &course));
        return course.HasLessons();
    };
    EXPECT_TRUE(hasLessons(MatchDataManager::startInfo.seed));
    EXPECT_TRUE(hasLessons(1)) << "whatever its seed";
    int others = 0;
    // Each bool adds 0 or 1, so a check that said yes to everything would reach 10 and fail.
    for (std::uint32_t seed = 1; seed <= 10; ++seed) others += hasLessons(seed, false);
    EXPECT_LT(others, 10) << "not every match has them";
    MatchDataManager::Clear();
}

}    // namespace
