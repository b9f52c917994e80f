/*
 * Runs the game's music from download to fade-out. The fixture builds a pack with the resident
 * sounds, writes a music bundle to a temporary folder, lets a local server offer it and waits for
 * the bundle manager before SoundManager is made. Setting up and loading take some frames, during
 * which requests, stops and removals of labels can overlap. The tests therefore let a chosen
 * number of frames pass between the calls, and then ask which label plays or how loud the left
 * side is.
 */
#include "client/assets/AsBundleManager.h"
#include "client/framework/StartingOver.h"
#include "client/sound/SoundManager.h"
#include "client/storage/LocalSaveData.h"
#include "engine/asset/BundleCache.h"
#include "engine/asset/Resources.h"
#include "standin/content/WritePacks.h"
#include "standin/server/GameServer.h"
#include "tests/client/sound/SoundTest.h"

using namespace Qm;
using enum SoundManager::BGM_TYPE;

namespace {

// Builds one XML element with a child for each pair, in the order given. Nothing is escaped, so
// names and values must be free of markup.
std::string Set(std::string kind, std::vector<std::pair<std::string, std::string>> values) {
    std::string text = "<" + kind + ">";
    for (auto& [name, value] : values) text += "<" + name + ">" + value + "</" + name + ">";
    return text + "</" + kind + ">";
}

std::string Table(const std::string& sets) { return "<t>" + sets + "</t>"; }

struct SoundManagerTest : testing::Test {
    // The process id keeps test runs that go on at the same time out of each other's files.
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / ("vmard-music-" + std::to_string(getpid()));
    engine::World world;
    Audio audio{Audio::Output::MEMORY};
    std::optional<standin::GameServer> server;

    SoundManagerTest() {
        engine::Clock::Drive({});
        Resources::Use(Pack::Read(Pack::Write({
            {"Sound/MasterXML/MasterSettings.xml",
             Table(Set("MasterSet", {{"MasterName", "BGM"}}) + Set("MasterSet", {{"MasterName", "SE_SYSTEM"}}))},
            {"Sound/CategoryXML/CategorySettings.xml", Table(Set("CategorySet", {{"CategoryName", "BGM"}, {"MasterName", "BGM"}}))},
            {"Sound/LabelXML/SE_SYSTEM.xml", Table(Set("LabelSet", {{"LabelName", SoundManager::SE_OK}, {"FileName", "click"}}) +
                                                   Set("LabelSet", {{"LabelName", SoundManager::SE_NG}, {"FileName", "missing"}}))},
            {"Sound/AudioClip/SE/click.wav", Tone(0.1)}})));
        serveMusic();
        NewObject("SoundManager")->Add<SoundManager>();
    }
    ~SoundManagerTest() override {
        AudioManager::Terminate();
        engine::Clock::Release();
        std::filesystem::remove_all(folder);
    }

    void serveMusic() {
        std::string labels;
        // bgm_gacha_01 gets a label but no clip. Pan -1 puts the music on the left, the side that
        // Frame reads, and bgm_result_01 fades for 12 s instead of 0.05 to keep the next music
        // waiting.
        for (std::string label : {"bgm_main_menu_01", "bgm_edit_01", "bgm_gacha_01", "bgm_result_01"})
            labels += Set("LabelSet", {{"LabelName", label}, {"FileName", label}, {"CategoryName", "BGM"}, {"Loop", "true"},
                                       {"SingleGroup", "bgm"}, {"Pan", "-1"}, {"FadeOutTime", label == "bgm_result_01" ? "12" : "0.05"}});
        content::WritePacks(folder, {{"qm/sound/qm_sound_bgm", {
            {"BGM.xml", Table(labels)}, {"bgm_main_menu_01.wav", Tone(1)}, {"bgm_edit_01.wav", Tone(1)}, {"bgm_result_01.wav", Tone(1)}}}});
        BundleCache::SetFolder(folder / "cache");
        server.emplace(standin::GameServer::Options{.Downloads = folder / "bundles"});
        const auto bundles = NewObject("AsBundleManager")->Add<AsBundleManager>();
        bundles->SetAssetBundleURL(server->Addresses().Find("asset")->As<std::string>());
        bundles->StartUp();
        // Stops after 600 frames, so that a failed download ends in failing tests and not in an
        // endless loop.
        for (int i = 0; i < 600 && !bundles->IsDone(); i++) world.Frame(SoundTest::FRAME);
    }

    // The table is a copy in the routine's own frame, so it lasts as long as the loading does,
    // whatever becomes of the caller's string.
    static Routine loadLabels(int loadId, std::string table) { co_await SoundManager::LoadLabels(loadId, table); }

    static Routine after(int frames, std::function<void()> call) {
        while (frames--) co_await NextFrame;
        call();
    }

    float Frame(int count = 1) {
        while (count--) world.Frame(SoundTest::FRAME);
        return Hear(audio).left;
    }
};

TEST_F(SoundManagerTest, LoadsTheResidentSounds) {
    EXPECT_FALSE(SoundManager::IsInitialized());
    Frame(6);
    EXPECT_TRUE(SoundManager::IsInitialized());
    EXPECT_NE(AudioManager::Play(SoundManager::SE_OK), 0);
    EXPECT_EQ(AudioManager::Play(SoundManager::SE_NG), 0);
    // 0.8 is what the master gets when nothing is saved, and so the loudness expected of the music
    // below.
    EXPECT_NEAR(AudioManager::GetMasterVolume("BGM"), 0.8f, 1e-6);
}

TEST_F(SoundManagerTest, StartingOverTakesTheVolumesThatAreKeptThen) {
    Frame(6);
    LocalSaveData::SaveBgmMute(true);
    SoundManager::SetVolume();
    EXPECT_EQ(AudioManager::GetMasterVolume("BGM"), 0);
    LocalSaveData::ClearData();            // as with the account
    StartingOver::Reset();
    // Reset itself takes over the saved volumes: SetVolume isn't called again.
    EXPECT_NEAR(AudioManager::GetMasterVolume("BGM"), 0.8f, 1e-6);
}

TEST_F(SoundManagerTest, PlaysOneMusicAtATime) {
    Frame(6);
    SoundManager::PlayBgm(MainMenu);
    EXPECT_TRUE(SoundManager::IsPlayBgmLoading());
    EXPECT_NEAR(Frame(20), 0.8f, 0.02f);
    EXPECT_FALSE(SoundManager::IsPlayBgmLoading());
    // The id tells this playback from a new one of the same label, which would sound alike.
    const int first = SoundLibrary::Running()->Playbacks.begin()->get()->Id;
    // The label that plays already, two numbers without music and a label without a clip must
    // leave the running playback alone.
    SoundManager::PlayBgm(MainMenu);
    SoundManager::PlayBgm(SoundManager::BGM_TYPE(27));
    SoundManager::PlayBgm(SoundManager::BGM_TYPE(-1));
    SoundManager::PlayBgm(Gacha);    // has no clip
    Frame(20);
    EXPECT_EQ(AudioManager::GetInstanceStatus(first), Status::PLAY);
    SoundManager::PlayBgm(EditMode);
    EXPECT_NEAR(Frame(20), 0.8f, 0.02f);
    EXPECT_FALSE(AudioManager::IsPlayingLabel("bgm_main_menu_01"));
    EXPECT_TRUE(AudioManager::IsPlayingLabel("bgm_edit_01"));
    const auto isOpen = [] { return AssetBundles::AssetBundleManager::Instance()->ContainsLoadedAssetBundle("qm/sound/qm_sound_bgm"); };
    EXPECT_TRUE(isOpen());           // the bundle is large: it isn't opened for each song
    SoundManager::StopBgm();
    // Still true during the fade, which takes 5 frames.
    EXPECT_TRUE(SoundManager::IsBgmPlaying());
    EXPECT_LT(Frame(10), 0.01f);
    EXPECT_FALSE(SoundManager::IsBgmPlaying());
    SoundManager::ClearBgmLabel();
    Frame(3);
    EXPECT_FALSE(SoundManager::IsClearedBusy());
    EXPECT_FALSE(isOpen());
    EXPECT_FALSE(AudioManager::FindLabel("bgm_main_menu_01"));
    SoundManager::SetupBgmLabel();
    Frame(3);
    EXPECT_TRUE(AudioManager::FindLabel("bgm_main_menu_01"));
    SoundManager::PlayBgm(MainMenu);
    EXPECT_NEAR(Frame(20), 0.8f, 0.02f);
}

TEST_F(SoundManagerTest, StoppingCancelsWhatLoads) {
    Frame(6);
    SoundManager::PlayBgm(MainMenu);
    Frame(2);
    SoundManager::StopBgm();
    EXPECT_FALSE(SoundManager::IsBgmPlaying());
    EXPECT_LT(Frame(30), 0.01f);
    // The cancelled request must not stand in the way of a new one for the same label.
    SoundManager::PlayBgm(MainMenu);
    EXPECT_NEAR(Frame(20), 0.8f, 0.02f);
}

TEST_F(SoundManagerTest, NewestRequestCountsAlsoForTheMusicThatPlays) {
    Frame(6);
    SoundManager::PlayBgm(MainMenu);
    EXPECT_NEAR(Frame(20), 0.8f, 0.02f);
    SoundManager::StopBgm();
    Frame(2);
    // The same label still sounds, 2 frames into its fade of 5, and yet the request may not be
    // dismissed as already playing.
    SoundManager::PlayBgm(MainMenu);       // while it fades out
    EXPECT_NEAR(Frame(60), 0.8f, 0.02f);
    SoundManager::PlayBgm(EditMode);
    SoundManager::PlayBgm(MainMenu);       // before the other one has loaded
    Frame(60);
    EXPECT_TRUE(AudioManager::IsPlayingLabel("bgm_main_menu_01"));
}

TEST_F(SoundManagerTest, WhoStopsTwiceStopsOnlyWhatPlayed) {
    Frame(6);
    // The fade takes 5 frames, so the request for EditMode comes before, at and after its end. The
    // second stop, after 2 frames, precedes the request in each round and must not keep the new
    // music from playing.
    for (int frames = 4; frames < 12; frames++) {
        SoundManager::PlayBgm(MainMenu);
        Frame(30);
        SoundManager::Instance()->Start(after(frames, [] { SoundManager::PlayBgm(EditMode); }));
        SoundManager::Instance()->Start(after(2, SoundManager::StopBgm));      // the next screen does so, too, before it has music of its own
        SoundManager::StopBgm();
        Frame(40);
        EXPECT_TRUE(AudioManager::IsPlayingLabel("bgm_edit_01")) << frames;
    }
}

TEST_F(SoundManagerTest, MusicThatNobodyWaitsForIsNotHeard) {
    Frame(6);
    SoundManager::PlayBgm(EditMode);
    SoundManager::PlayBgm(MatchResult);
    SoundManager::PlayBgm(MainMenu);
    // Looks at each frame, since a start that is soon replaced would no longer show at the end.
    for (int i = 0; i < 60; i++) {
        Frame();
        EXPECT_FALSE(AudioManager::IsPlayingLabel("bgm_edit_01") || AudioManager::IsPlayingLabel("bgm_result_01")) << i;
    }
    EXPECT_TRUE(AudioManager::IsPlayingLabel("bgm_main_menu_01"));
}

TEST_F(SoundManagerTest, LabelsGoOnceTheirSoundsHaveFadedOut) {
    constexpr int ID = SoundManager::LOADID_MATCH3D;
    const std::string table = Table(Set("LabelSet", {{"LabelName", "whistle"}, {"FileName", "click"}}) + Set("LabelSet", {{"LabelName", "kick"}, {"FileName", "click"}}));
    Frame(6);
    SoundManager::Instance()->Start(loadLabels(ID, table));
    Frame(3);
    AudioManager::Play("whistle");
    Frame(2);
    AudioManager::StopLabel("whistle", 0.05f);
    // The idle kick goes at once. whistle stays for its fade of 5 frames, so it is still found
    // after 2 but no longer after 12.
    SoundManager::RemoveLabels(ID);
    EXPECT_FALSE(AudioManager::FindLabel("kick"));
    SoundManager::SetupBgmLabel();     // the next screen brings labels of its own
    Frame(2);
    EXPECT_TRUE(AudioManager::FindLabel("whistle"));
    Frame(10);
    EXPECT_FALSE(AudioManager::FindLabel("whistle"));
    EXPECT_TRUE(AudioManager::FindLabel("bgm_edit_01"));

    SoundManager::Instance()->Start(loadLabels(ID, table));
    Frame(3);
    EXPECT_TRUE(AudioManager::Play("whistle")) << "the clip is one that all may use, and went with its labels";
    Frame(2);
    SoundManager::RemoveLabels(ID);
    // The removal still waits for whistle, whose clip of 0.1 s ends within the next 20 frames; it
    // must not take along the labels that are loaded again under the same ID.
    SoundManager::Instance()->Start(loadLabels(ID, table));    // the next screen needs the same ones
    Frame(20);
    EXPECT_TRUE(AudioManager::FindLabel("kick") && AudioManager::FindLabel("whistle"));
}

TEST_F(SoundManagerTest, GivesUpWaitingForMusicThatFadesForLong) {
    Frame(6);
    Log = [](std::string_view) {};
    SoundManager::PlayBgm(MatchResult);
    Frame(20);
    SoundManager::StopBgm();    // takes 12 s
    SoundManager::PlayBgm(MainMenu);
    // At 10 ms a frame the fade needs 1200 frames. The new request still waits after 900 and has
    // given up after 1100, so its limit lies between 9 and 11 s. The next request comes in the
    // fade's last second and plays once that is over.
    Frame(900);
    EXPECT_TRUE(SoundManager::IsPlayBgmLoading());
    Frame(200);
    EXPECT_FALSE(SoundManager::IsPlayBgmLoading());
    SoundManager::PlayBgm(MainMenu);
    Frame(200);
    EXPECT_TRUE(AudioManager::IsPlayingLabel("bgm_main_menu_01"));
}

}    // namespace
