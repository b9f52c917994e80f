/*
 * Tests what happens around the title screen before the game proper: reading codes and player ids,
 * dates and build details, saving the account, and reporting the first steps of the tutorial. The
 * title tests call static functions directly and need no screen. Those that save use a DataFolder
 * of their own, and only the last one talks to a server, whose answers it replaces.
 */
#include "client/boot/BulkDownloadBaseObj.h"
#include "client/boot/title/OrvaneId.h"
#include "client/boot/title/TitleBaseObj.h"
#include "client/boot/title/TitleController.h"
#include "client/match/setup/MatchQueries.h"
#include "client/options/TutorialDataManager.h"
#include "client/storage/UserSaveData.h"
#include "engine/asset/Pack.h"
#include "engine/asset/Resources.h"
#include "tests/support/DataFolder.h"
#include "tests/support/WithServer.h"

TEST(Title, TakesCodesOnlyFromTheAccountService) {
    Qm::Net::BuildSettings::Instance().UrlScheme = "jp.orvane.vmard";
    EXPECT_EQ(OrvaneId::CodeOf("jp.orvane.vmard://orvaneid?code=a1"), "a1");
    // The code is refused when it is empty or contains another "=", and the address when the
    // expected beginning stands further inside or the host is a different one.
    for (auto other : {"", "jp.orvane.vmard://orvaneid?code=", "jp.orvane.vmard://orvaneid?code=a=1",
                       "https://else.example/?to=jp.orvane.vmard://orvaneid?code=a1", "jp.orvane.vmard://invite?code=a1"})
        EXPECT_EQ(OrvaneId::CodeOf(other), "") << other;
}

TEST(Title, SpellsPlayerIds) {
    // Nine digits are split into groups of three, and an id that is already split stays as it is.
    // Anything of another length gives an empty text.
    EXPECT_EQ(TitleBaseObj::SpellPlayerId("100000001"), "100-000-001");
    EXPECT_EQ(TitleBaseObj::SpellPlayerId("100-000-001"), "100-000-001");
    for (auto wrong : {"", "12345678", "100-000-0011"}) EXPECT_EQ(TitleBaseObj::SpellPlayerId(wrong), "") << wrong;
}

TEST(Title, TellsWhenAccountsCanBeHandedOverAgain) {
    const DateTime now(2018, 12, 31);
    // The answer is the first day of the month after the given one, so December leads into the
    // next year.
    EXPECT_EQ(TitleBaseObj::MigrateResetDt("201812", now), DateTime(2019, 1, 1));
    EXPECT_EQ(TitleBaseObj::MigrateResetDt("201801", now), DateTime(2018, 2, 1));
    // A month that can't be read is replaced by the current one, which makes December 2018 give
    // January 1st, 2019.
    for (auto unknown : {"", "2018", "201813", "2018ab"}) EXPECT_EQ(TitleBaseObj::MigrateResetDt(unknown, now), DateTime(2019, 1, 1)) << unknown;
}

TEST(Title, TellsDevelopersOfTheBuild) {
    EXPECT_EQ(TitleController::Information() + MatchDataManager::GetRivision(), "");
    // The last entry of the list counts. Its version is shown without the quotes here, while
    // GetRivision keeps them.
    Resources::Use(Pack::Read(Pack::Write({{"build_info.json", R"([{"version_name": "1"}, {"version_name": "'1.2'", "build_date": "May"}])"}})));
    EXPECT_NE(TitleController::Information().find("リビジョン:1.2 ()\nビルド日時:May\n"), std::string::npos) << TitleController::Information();
    EXPECT_EQ(MatchDataManager::GetRivision(), "'1.2'");
    Resources::Use({});
}

TEST(Title, HearsOfAccountsThatCantBeKept) {
    const DataFolder folder;
    // A folder with something in it, placed where the save writes its temporary file, makes the
    // write fail.
    const auto obstacle = folder.path / "userdata.bytes.tmp" / "x";
    EXPECT_TRUE(Qm::UserSaveData::SaveAccount({"100-000-001", "old"}));
    std::filesystem::create_directories(obstacle);
    EXPECT_FALSE(Qm::UserSaveData::SaveAccount({"100-000-002", "new"}));
    std::filesystem::remove_all(obstacle.parent_path());
    EXPECT_TRUE(Qm::UserSaveData::SaveAccount({"100-000-002", "new"}));
    // Drops what is held in memory, so the token below has to come from the disk.
    DataFolder::Restart();
    EXPECT_EQ(Qm::UserSaveData::LoadAuthToken(), "new");
}

TEST(BulkDownload, ShowsWholePercentages) {
    // Halves go to the even neighbour: 12.5 becomes 12, 14.5 becomes 14 and 99.5 becomes 100.
    // Rates above 1 stay at 100%.
    const std::pair<float, const char*> rates[] = {{0, "0%"}, {0.125f, "12%"}, {0.145f, "14%"}, {0.995f, "100%"}, {1.5f, "100%"}};
    for (auto [rate, text] : rates) EXPECT_EQ(BulkDownloadBaseObj::Percent(rate), text);
}

struct FirstSteps : WithServer {};

TEST_F(FirstSteps, AreReportedOnce) {
    using enum TutorialDataManager::TUTORIAL_FLAGS;
    const DataFolder folder;
    SignIn();
    std::vector<std::string> sent;
    // Notes each request and answers it with an error in place of the real server.
    server.Intercept([&](auto& request) -> std::optional<standin::HttpReply> {
        sent.push_back(request.body);
        return standin::HttpReply{.status = 500};
    });
    // The same step is reported twice and the first report fails, yet only one request may go out:
    // a step counts as reported once it has been tried.
    for (int time = 0; time < 2; ++time) {
        const auto reporting = api->Start(TutorialDataManager::setTutorialFlags(FLAG3));
        for (int frame = 0; frame < 5000 && reporting; ++frame) Frames(1);
        EXPECT_FALSE(reporting);
    }
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_NE(sent[0].find("\"checkPoint\":3"), std::string::npos) << sent[0];
    EXPECT_TRUE(Seen.empty());
}
