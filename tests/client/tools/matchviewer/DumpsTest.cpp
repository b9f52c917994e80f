/*
 * Checks the files in which matches are kept for the viewer. Recorded dumps lie in one folder,
 * copies of them in a second, and the edits of a copy in a third under the same name with another
 * ending. The tests put files there, call the functions on them, and then look at return values
 * and at what is on disk, also where something in the way makes a write or a deletion fail.
 */
#include "client/tools/matchviewer/Dumps.h"
#include "engine/device/Clock.h"
#include "tests/engine/InWorld.h"
#include "tests/support/DataFolder.h"

#include <fstream>

using namespace match_viewer;
namespace fs = std::filesystem;

namespace {

struct DumpsTest : InWorld {
    DataFolder folder;

    static void Put(const fs::path& file, std::string_view bytes = "") { Files::Write(file, bytes); }
    // A missing file reads as "nothing", which keeps it apart from an empty one.
    static std::string TextOf(const fs::path& file) { return Files::Read(file).value_or("nothing"); }
};

TEST_F(DumpsTest, TheLastTwentyMatchesStay) {
    const fs::path own = Dumps::GetAIPath() / "a_dump_of_somebody_else.ai";
    Put(own);
    Dumps::Record record = Dumps::Record::GetDummyData();
    // Matches 0 to 21 are kept a minute apart, and 20 of them stay, so 2 is the oldest left. The
    // file of somebody else isn't counted among them and sorts first, which is why the dumps begin
    // at names[1].
    for (std::uint32_t match = 0; match < 22; ++match) {
        Clock::Drive(DateTime(2026, 4, 1).AddSeconds(match * 60));
        record.match.uRandSeed = match;
        record.jsonText = "{}";
        Dumps::Keep(record);
    }
    Clock::Release();
    const auto names = Dumps::GetFiles(Dumps::GetAIPath());
    ASSERT_EQ(names.size(), 21u);
    EXPECT_TRUE(fs::exists(own));
    const auto first = Dumps::Load(Dumps::GetAIPath() / names[1]), last = Dumps::Load(Dumps::GetAIPath() / names.back());
    ASSERT_TRUE(first && last);
    EXPECT_EQ(first->match.uRandSeed, 2u);
    EXPECT_EQ(last->match.uRandSeed, 21u);
    EXPECT_EQ(last->jsonText, "{}");
    EXPECT_EQ(last->aCardPlayer[35].uCardID, record.aCardPlayer[35].uCardID);
    EXPECT_EQ(last->aFormation[1].avPos, record.aFormation[1].avPos);
}

TEST_F(DumpsTest, WhatIsNoDumpIsNone) {
    const fs::path dump = Dumps::GetAIPath() / "x.ai";
    // The length 9 is given because the text has zeros in it, and would otherwise end at the
    // first.
    for (const std::string& bytes : {std::string(), std::string("\1\0\0\0short", 9), std::string(200000, '\2')}) {
        Put(dump, bytes);
        EXPECT_FALSE(Dumps::Load(dump));
    }
    EXPECT_FALSE(Dumps::Load(Dumps::GetAIPath() / "none.ai"));
    TakeFirstError();
}

TEST_F(DumpsTest, EditsAreOneLineOfJson) {
    Dumps::SaveEdits("x.ai", {});
    const std::string text = TextOf(Dumps::GetUserEditPath() / "x.aidata");
    EXPECT_TRUE(text.starts_with(R"({"mSeed":0,"mTeams":[{"mFormationId":0,"mPlanOffensive":5,"mPlanAggressive":5,"mPlayers":[)"
                                 R"({"mCardId":0,"mCardLv":0,"mTeamRole":0,"mKira":0,"mLBCnt":0,"mSkills":[{"mID":0,"mLv":0},)")) << text;
    EXPECT_TRUE(text.ends_with(R"("mSenses":[{"mID":0},{"mID":0},{"mID":0},{"mID":0}]}]}]})" "\n"));
    EXPECT_EQ(Dumps::LoadEdits("x.ai"), MatchViewerData());
}

TEST_F(DumpsTest, CopiesGetNamesThatAreFree) {
    const fs::path dump = Dumps::GetAIPath() / "x.ai";
    Put(dump, "bytes");
    Put(Dumps::GetUserAIPath() / "x.ai"), Put(Dumps::GetUserAIPath() / "xd.ai");
    // Without a wished name the dump's own is taken, and a "d" added until it is free: "x" and
    // "xd" are in use here.
    EXPECT_EQ(Dumps::Copy(dump, "", {.mSeed = 7}), "xdd.ai");
    EXPECT_EQ(TextOf(Dumps::GetUserAIPath() / "xdd.ai"), "bytes");
    EXPECT_EQ(Dumps::LoadEdits("xdd.ai")->mSeed, 7u);

    // Folders and the ending are cut off a wished name, so the copy stays in the folder for
    // copies.
    EXPECT_EQ(Dumps::Copy(dump, "../../outside/mine.txt", {}), "mine.ai");
    EXPECT_EQ(TakeFirstError(), "");
    EXPECT_EQ(Dumps::Copy(dump, "xd", {}), "");        // that one stays as it is
    Put(Dumps::GetUserEditPath() / "half.aidata" / "something");                 // a folder in its place
    // The edits can't be written, so the copied dump is taken back as well: no copy is left
    // without its edits.
    EXPECT_EQ(Dumps::Copy(dump, "half", {}), "");
    EXPECT_FALSE(fs::exists(Dumps::GetUserAIPath() / "half.ai"));
    EXPECT_NE(TakeFirstError().find("コピーに失敗しました"), std::string::npos);
    EXPECT_EQ(TextOf(Dumps::GetUserAIPath() / "xd.ai"), "");
    EXPECT_FALSE(fs::exists(Dumps::GetUserEditPath() / "xd.aidata"));
}

TEST_F(DumpsTest, WhatCannotBeDeletedIsNotGone) {
    Put(Dumps::GetUserAIPath() / "x.ai"), Put(Dumps::GetUserEditPath() / "x.aidata");
    EXPECT_TRUE(Dumps::Delete("x.ai"));
    EXPECT_TRUE(Dumps::GetFiles(Dumps::GetUserAIPath()).empty() && Dumps::GetFiles(Dumps::GetUserEditPath()).empty());
    Put(Dumps::GetUserAIPath() / "y.ai" / "something");                        // a folder with something in it
    EXPECT_FALSE(Dumps::Delete("y.ai"));
    TakeFirstError();
}

}    // namespace
