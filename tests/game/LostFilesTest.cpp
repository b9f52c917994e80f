// A returning player whose files are damaged. The play files say how it goes on.
#include "client/boot/TitleCommon.h"
#include "client/storage/LocalSaveData.h"
#include "client/storage/UserSaveData.h"
#include "engine/device/Window.h"
#include "tests/support/DataFolder.h"
#include "tests/support/Game.h"

namespace {

// Gives each test a data folder of its own with the account of an earlier run in it. Damage is
// done to the files of that folder, and the play files then start the game on what is left.
struct LostFiles : Game {
    DataFolder folder;
    Window window{{.width = 720, .height = 1280, .offScreen = true}};

    void SetUp() override {
        Game::SetUp();
        const auto account = server.AddPlayer();
        // The tutorial state is set at the server alone. Nothing about it is saved on this side.
        standin::Value(server.Players.Find(account.Id)->Work)["User.TutorialState"] = 4;
        Qm::UserSaveData::SaveAccount({.PlayerId = account.Id, .AuthToken = account.Token});
        TitleCommon::PlayerId = account.Id;
    }

    void LoseAccount() {
        // The file and its copy are both cut off, since a whole copy could still bring the account
        // back.
        for (auto file : {"userdata.bytes", "userdata.copy"}) std::filesystem::resize_file(folder.path / file, 100);
        DataFolder::Restart();
        // The id is also kept in memory, where damaged files don't change it, so it is read again
        // as at a fresh start.
        TitleCommon::PlayerId = Qm::UserSaveData::LoadPlayerId();
    }
};

TEST_F(LostFiles, LeadNobodyBackIntoTheTutorial) { Play("lost_settings.play"); }

TEST_F(LostFiles, AreToldIfTheyHeldTheAccount) {
    LoseAccount();
    Play("lost_account.play");
}

TEST_F(LostFiles, LeaveNothingToWhoBeginsAnew) {
    // Name and flag belong to the former player, and the checks below make sure that the new one
    // doesn't inherit them.
    Qm::LocalSaveData::SaveUserName("ハヤト");
    Qm::LocalSaveData::SaveFirstExplainFlag(1, true);
    LoseAccount();
    Play("lost_account_new.play");
    EXPECT_EQ(Qm::LocalSaveData::LoadUserName(), "");
    EXPECT_FALSE(Qm::LocalSaveData::LoadFirstExplainFlag(1)) << "he is shown around";
    EXPECT_NE(Qm::LocalSaveData::LoadTermsVersion(Qm::LocalSaveData::TermsType::TermsOfUse), 0) << "he has just accepted them";
}

}    // namespace
