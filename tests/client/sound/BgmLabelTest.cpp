/*
 * Checks which music label SoundManager picks for a moment of the game. Chants come from a small
 * table by club and timing, with the club taken from the match, else from the user's team, else
 * from what the phone has saved; the menu's music depends on the festival schedule. The tests
 * write these sources into global stores and compare what getBgmLabel answers, without playing
 * anything.
 */
#include "client/master/MasterDataContainer.h"
#include "client/match/setup/StartInfo.h"
#include "client/sound/SoundManager.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "engine/data/Json.h"
#include "engine/device/Clock.h"
#include "standin/content/MasterTables.h"

#include <gtest/gtest.h>

using namespace Qm;
using enum SoundManager::BGM_TYPE;

namespace {

struct BgmLabelTest : testing::Test {
    engine::World world;

    BgmLabelTest() {
        Clock::Drive(DateTime(2026, 4, 1));
        MasterDataContainer::Add({{"MasterSoundClubChant", MasterDataDic::Read(content::MakeTable(
            "id\tclub_id\ttiming_id\tlabel\n1\t5\t1\tfive_loading\n2\t5\t3\tfive_end\n3\t7\t1\tseven_loading\n4\t9\t1\tmine\n", true))}});
    }
    // These stores outlive the test, so what it has written is cleared for the next one.
    ~BgmLabelTest() override {
        WorkData::Work::Init();
        LocalSaveData::ClearData();
        MasterDataContainer::Clear();
        Clock::Release();
    }
};

TEST_F(BgmLabelTest, SupportersOfTheMatchSing) {
    // In the second case the home team is an NPC, so its EmblemId 7 counts instead of its ClubId
    // 5. A ClubId of 0 passes the choice on, first to the away team and then to the saved emblem
    // 9, but club 6, which has no row, ends it with an empty label.
    struct { const char *home, *away, *label; } cases[] = {
        {R"("ClubId": 5, "EmblemId": 7)", R"("ClubId": 7)", "five_loading"},
        {R"("ClubId": 5, "EmblemId": 7, "IsNpc": true)", R"("ClubId": 5)", "seven_loading"},
        {R"("ClubId": 0)", R"("ClubId": 5)", "five_loading"},
        {R"("ClubId": 0)", R"("ClubId": 0)", "mine"},
        {R"("ClubId": 6)", R"("ClubId": 5)", ""},
    };
    LocalSaveData::SaveTeamEmblemId(9);
    EXPECT_EQ(SoundManager::getBgmLabel(ChantLoading), "mine");
    for (auto& each : cases) {
        WorkData::Work::Init();
        WorkData::Work::Import(ParseJson(std::string(R"({"Result": {"StartMatch": {"HomeTeam": {)") + each.home + R"(}, "AwayTeam": {)" +
                                         each.away + "}}}}"));
        EXPECT_EQ(SoundManager::getBgmLabel(ChantLoading), each.label) << each.home << each.away;
    }
    WorkData::Work::Init();
    WorkData::Work::Import(ParseJson(R"({"User": {"Team": {"EmblemId": 5}}})"));
    EXPECT_EQ(SoundManager::getBgmLabel(ChantLoading), "five_loading") << "the phone remembers the club of another account";
    WorkData::Work::Import(ParseJson(R"({"Result": {"StartMatch": {"HomeTeam": {"ClubId": 5}}}})"));
    // Winning and losing share timing 3, while ChantHalf finds no row in the table.
    EXPECT_EQ(SoundManager::getBgmLabel(ChantWin), "five_end");
    EXPECT_EQ(SoundManager::getBgmLabel(ChantLose), "five_end");
    EXPECT_EQ(SoundManager::getBgmLabel(ChantHalf), "");

    MatchDataManager::SetMatchInGameWork();
    WorkData::Work::Import(ParseJson(R"({"User": {"Team": {"EmblemId": 9}}})"));
    // Club 9 has just a row for timing 1, so a look at the new team would give an empty label
    // here.
    EXPECT_EQ(SoundManager::getBgmLabel(ChantWin), "five_end") << "the server has answered something else meanwhile";
    MatchDataManager::Clear();
}

TEST_F(BgmLabelTest, FestivalsHaveTheirOwnMenuMusic) {
    const auto import = [](const char* finals) {
        WorkData::Work::Import(ParseJson(std::string(R"({"Mode": {
            "Home": {"HomeSchedule": {"1": {"ProcCat": 1, "StartDt": "2026-04-01 00:00:00", "EndDt": "2026-04-02 00:00:00"}}},
            "Tm2": {"Taikais": {"3": {"FinalsSchedule": {"StartDt": ")") + finals + R"("}}}}}})"));
    };
    import("2026-04-01 20:00:00");
    EXPECT_EQ(SoundManager::getBgmLabel(MainMenu), "bgm_main_menu_01");    // the player doesn't know yet what that is
    LocalSaveData::SaveFirstExplainFlag(1, true);
    EXPECT_EQ(SoundManager::getBgmLabel(MainMenu), "bgm_fes_menu_01_yosen");
    import("2026-04-01 09:00:00");
    // The clock was set to 2026-04-01 without an hour, yet finals from 09:00 have begun and those
    // from 20:00 haven't, so the time they are compared with lies between the two.
    EXPECT_EQ(SoundManager::getBgmLabel(MainMenu), "bgm_fes_menu_02_final");
    EXPECT_EQ(SoundManager::getBgmLabel(None), "");
    EXPECT_EQ(SoundManager::getBgmLabel(SoundManager::BGM_TYPE(27)), "");
}

}    // namespace
