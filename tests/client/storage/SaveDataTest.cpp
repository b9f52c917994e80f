/*
 * Checks that settings, accounts and developer switches outlast the game, through LocalSaveData,
 * UserSaveData and ConfigManager. These are used without objects, so their state is shared by the
 * whole process, and DataFolder::Restart between writing and reading makes a test see what was
 * stored and not what was still in memory. Device::IsDevelopmentBuild is shared in the same way,
 * so a test that sets it has to set it back.
 */
#include "client/framework/StartingOver.h"
#include "client/platform/Platform.h"
#include "client/storage/ConfigManager.h"
#include "client/storage/LocalSaveData.h"
#include "client/storage/UserSaveData.h"
#include "tests/support/DataFolder.h"

namespace Qm {

struct SaveData : testing::Test {
    DataFolder folder;
};

TEST_F(SaveData, SurvivesARestart) {
    // What a player gets before anything was saved.
    EXPECT_EQ(LocalSaveData::LoadSeVolume(), 0.8f);
    EXPECT_EQ(LocalSaveData::LoadNationalFlagId(), 260);
    EXPECT_FALSE(LocalSaveData::LoadMatchDeckIdList());

    // Saved as 1.5 but read back as 1, the upper end of the range.
    LocalSaveData::SaveSeVolume(1.5f);
    // The movie volume is never saved here, yet it reads 0.3 below: it follows the music until it
    // has a value of its own.
    LocalSaveData::SaveBgmVolume(0.3f);
    LocalSaveData::SaveUserName("太郎");
    LocalSaveData::SaveMatchDeckIdList(MatchDeckIdList{{{CSDEF::MATCH::TYPE::LEAGUE, 4}}});
    // Load gives access to the stored data itself, so this entry and the flag below are changed in
    // place, without a save call of their own. The half second checks that fractions are kept.
    LocalSaveData::LoadDispPopupAnns()[7] = DateTime(2018, 9, 3).AddSeconds(0.5);
    LocalSaveData::LoadTm2Data().IsDispStage[1][2][3] = true;
    LocalSaveData::SaveSpLeague2Flags(9, 40, true);
    // Creates the id on the first call. Later calls must return the same one, also after a
    // restart.
    const std::string guid = LocalSaveData::LoadOrCreateGuid();
    LocalSaveData::SaveIsCacheClear(true);

    DataFolder::Restart();
    EXPECT_EQ(LocalSaveData::LoadSeVolume(), 1);
    EXPECT_EQ(LocalSaveData::LoadMovieVolume(), 0.3f);
    EXPECT_EQ(LocalSaveData::LoadUserName(), "太郎");
    EXPECT_EQ(LocalSaveData::LoadMatchDeckIdList()->config.at(CSDEF::MATCH::TYPE::LEAGUE), 4u);
    EXPECT_EQ(LocalSaveData::LoadDispPopupAnns().at(7), DateTime(2018, 9, 3).AddSeconds(0.5));
    EXPECT_TRUE(LocalSaveData::LoadTm2Data().IsDispStage[1][2][3]);
    EXPECT_TRUE(LocalSaveData::LoadSpLeague2AllFlags(9, 3)[40]);
    EXPECT_EQ(LocalSaveData::LoadOrCreateGuid(), guid);
    EXPECT_EQ(guid.size(), 32u);

    LocalSaveData::ClearData();
    DataFolder::Restart();
    EXPECT_EQ(LocalSaveData::LoadUserName(), "");
}

TEST_F(SaveData, KnowsWhatWasExplained) {
    // The first and last valid ids, and the two on either side of a multiple of 64. 0 and 513 lie
    // just outside and are ignored.
    const std::vector<std::uint32_t> known{1, 64, 65, 512};
    for (const auto id : known) LocalSaveData::SaveFirstExplainFlag(id, true);
    for (const std::uint32_t outside : {0, 513}) LocalSaveData::SaveFirstExplainFlag(outside, true);
    DataFolder::Restart();
    std::vector<std::uint32_t> found;
    // Goes through the whole range and one id beyond each end, so a flag that landed on a
    // neighbour would show up too. Ids are found in rising order, as in known.
    for (std::uint32_t id = 0; id <= 513; ++id) if (LocalSaveData::LoadFirstExplainFlag(id)) found.push_back(id);
    EXPECT_EQ(found, known);

    // Resetting has no effect outside development builds.
    LocalSaveData::ResetFirstExpainFlags();
    EXPECT_TRUE(LocalSaveData::LoadFirstExplainFlag(64)) << "players keep what they have seen";
    Device::IsDevelopmentBuild = true;
    LocalSaveData::ResetFirstExpainFlags();
    Device::IsDevelopmentBuild = false;
    for (const auto id : known) EXPECT_FALSE(LocalSaveData::LoadFirstExplainFlag(id)) << id;
}

TEST_F(SaveData, GameIsInJapaneseWhateverWasChosen) {
    LocalSaveData::isNewUser = false;
    EXPECT_EQ(LocalSaveData::LoadLanguage(), CSDEF::OPTION::LANGUAGE::JPN);
    // Loading a language when none was saved marks the player as new. The exchange reads the mark
    // and clears it for the check further down.
    EXPECT_TRUE(std::exchange(LocalSaveData::isNewUser, false));
    LocalSaveData::SaveLanguage(CSDEF::OPTION::LANGUAGE::ENG);
    // The saved choice doesn't change the language, but it keeps the player from being marked as
    // new again.
    EXPECT_EQ(LocalSaveData::LoadLanguage(), CSDEF::OPTION::LANGUAGE::JPN);
    EXPECT_FALSE(LocalSaveData::isNewUser);
}

TEST_F(SaveData, AnotherCountryHasOtherTerms) {
    using enum LocalSaveData::TermsType;
    const auto country = CSDEF::OPTION::COUNTRY(5);
    LocalSaveData::SaveTermsVersion(TermsOfUse, 3);
    // Copies the versions accepted so far to the user's own, which stay at 3 when the change of
    // country sets the others back to 0.
    LocalSaveData::SaveUserTermsVersion();
    LocalSaveData::SaveLegalCountry(country);
    EXPECT_EQ(LocalSaveData::LoadTermsVersion(TermsOfUse), 0u);
    EXPECT_EQ(LocalSaveData::LoadUserTermsVersion(TermsOfUse), 3u);
    LocalSaveData::SaveTermsVersion(PrivacyPolicy, 4);
    // The same country again is no change, so the privacy policy keeps its 4.
    LocalSaveData::SaveLegalCountry(country);
    EXPECT_EQ(LocalSaveData::LoadTermsVersion(PrivacyPolicy), 4u);
    // With a player id, a version of 0 is read as 1.
    UserSaveData::SavePlayerId("1");
    EXPECT_EQ(LocalSaveData::LoadTermsVersion(TermsOfUse), 1u) << "older accounts have accepted the first version";
}

TEST_F(SaveData, NewResultsAreToldOnce) {
    EXPECT_TRUE(LocalSaveData::TrySetPravelLastEntryNo(3));
    EXPECT_TRUE(LocalSaveData::TrySetPravelLastResultNo(5));
    EXPECT_FALSE(LocalSaveData::TrySetPravelLastResultNo(5));
    // Result 5 settles entry 5 as well, although the last entry set was 3.
    EXPECT_FALSE(LocalSaveData::TrySetPravelLastEntryNo(5));

    // The number is a set of bits, here bit 63 and bit 2. Clearing 4 leaves bit 63 alone, which is
    // the sign bit and has to survive being stored.
    LocalSaveData::SaveLeagueFlags(2, 1ll << 63 | 4, true);
    LocalSaveData::SaveLeagueFlags(2, 4, false);
    DataFolder::Restart();
    EXPECT_EQ(LocalSaveData::LoadLeagueAllFlags(2), 1ll << 63);
}

// The test doesn't take its handler out again, so the counter has to outlive the test.
int accountChanges = 0;

TEST_F(SaveData, OthersHearOfAnotherAccount) {
    Qm::StartingOver::JoinAccount([] { ++accountChanges; });
    UserSaveData::SaveAccount({"100-000-001", "token"});
    UserSaveData::SaveAccount({"100-000-001", "another token"});
    // A new token for the same player id is no other account. The next id and the clearing each
    // count, which makes 3.
    EXPECT_EQ(accountChanges, 1);
    UserSaveData::SavePlayerId("100-000-002");
    UserSaveData::ClearActiveUser();
    EXPECT_EQ(accountChanges, 3);
}

TEST_F(SaveData, AccountIsKeptAsBackup) {
    EXPECT_EQ(UserSaveData::LoadPlayerId(), "");
    UserSaveData::SaveAccount({"100-000-001", "token"});
    // Clearing moves the active account into the backup, from where it can be read after a
    // restart.
    UserSaveData::ClearActiveUser();
    UserSaveData::ClearActiveUser();    // nothing is active, so the backup stays
    DataFolder::Restart();
    EXPECT_EQ(UserSaveData::LoadPlayerId(), "");
    EXPECT_EQ(UserSaveData::LoadAuthToken(), "");
    const auto backup = UserSaveData::LoadBackupPlayerIdAndAuthToken();
    ASSERT_TRUE(backup);
    EXPECT_EQ(backup->PlayerId, "100-000-001");
    EXPECT_EQ(backup->AuthToken, "token");
    UserSaveData::ClearBackupUser();
    EXPECT_FALSE(UserSaveData::LoadBackupPlayerIdAndAuthToken());
}

TEST_F(SaveData, DamagedAccountIsReplacedByItsCopy) {
    const auto damage = [&](const char* file) { std::filesystem::resize_file(folder.path / file, 100); };
    UserSaveData::SaveAccount({"100-000-001", "token"});
    // The second round shows that the copy is still good after it has stood in once.
    for (int time = 0; time < 2; ++time) {
        damage("userdata.bytes");
        DataFolder::Restart();
        EXPECT_EQ(UserSaveData::LoadAuthToken(), "token");
        EXPECT_FALSE(UserSaveData::IsLost());
    }
    std::filesystem::rename(folder.path / "userdata.bytes", folder.path / "kept");
    // A folder of the same name can't be read as a file, which is a different failure from damaged
    // contents.
    std::filesystem::create_directory(folder.path / "userdata.bytes");
    DataFolder::Restart();
    EXPECT_EQ(UserSaveData::LoadAuthToken(), "token") << "though the file can't be read at all";
    // The folder has to go before the file can take its name back, and remove works because it is
    // empty.
    std::filesystem::remove(folder.path / "userdata.bytes");
    std::filesystem::rename(folder.path / "kept", folder.path / "userdata.bytes");

    damage("userdata.bytes");
    damage("userdata.copy");
    DataFolder::Restart();
    EXPECT_EQ(UserSaveData::LoadPlayerId(), "");
    // With both files damaged the account is gone, and IsLost tells this apart from a player who
    // never had one. Saving a new account ends that state.
    EXPECT_TRUE(UserSaveData::IsLost());
    UserSaveData::SaveAccount({"100-000-002", "new"});
    EXPECT_FALSE(UserSaveData::IsLost());
}

TEST_F(SaveData, SwitchesAreForDevelopersOnly) {
    EXPECT_FALSE(ConfigManager::Dev().IsSceneSelecterStart);
    Device::IsDevelopmentBuild = true;
    auto data = ConfigManager::Load();
    // In a development build this switch is on until something else is saved.
    EXPECT_TRUE(data.dev.IsSceneSelecterStart);
    data.dev.IsSceneSelecterStart = false;
    data.dev.AddCardId = 7;
    EXPECT_TRUE(ConfigManager::Save(data));
    DataFolder::Restart();
    EXPECT_FALSE(ConfigManager::Dev().IsSceneSelecterStart);
    EXPECT_EQ(ConfigManager::Dev().AddCardId, 7u);
    Device::IsDevelopmentBuild = false;
    // The file still holds the 7, but outside development builds the defaults are used.
    EXPECT_EQ(ConfigManager::Dev().AddCardId, 0u);
}

}    // namespace Qm
