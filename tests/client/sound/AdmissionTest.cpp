/*
 * Checks which sounds may start when places are short, and what becomes of those that already
 * play. The tests define labels and categories with limits, start sounds by label and compare what
 * comes back: an id of 0 is a refusal, STOP_SOON a sound that gives up its place and fades. A
 * frame lasts 10 ms, so a fade of 0.05 s still runs a few frames after a start and is over after
 * nine. The last test follows how a voice lowers the music of another category.
 */
#include "tests/client/sound/SoundTest.h"

using namespace Tonvi::AudioManager;

namespace {

struct AdmissionTest : SoundTest {
    AudioLabelSettings label = Label("a");

    // Starts them one after another and lets each be heard.
    std::vector<int> PlayAll(std::initializer_list<const char*> labels) {
        std::vector<int> ids;
        for (auto* each : labels) ids.push_back(Play(each)), Frame();
        return ids;
    }
    void DefineWithPriority(std::string name, int priority, BEHAVIOR behavior = {}) {
        AudioLabelSettings each = Label(std::move(name));
        each.priority = priority;
        each.maxPlaybacksBehavior = behavior;
        each.fadeOutTime = 0.05f;
        Define(each);
    }
};

TEST_F(AdmissionTest, FullLabelsDropTheOldestOrRefuse) {
    label.maxPlaybacksNum = 2;
    label.fadeOutTime = 0.05f;
    Define(label);
    const auto ids = PlayAll({"a", "a", "a"});
    EXPECT_EQ(GetInstanceStatus(ids[0]), Status::STOP_SOON);
    EXPECT_EQ(GetInstanceStatus(ids[1]), Status::PLAY);

    label.isStealOldest = false;
    Define(label);
    Frame();
    const auto more = PlayAll({"a", "a", "a"});
    EXPECT_EQ(more[2], 0);
    // No frame passes between Stop and Play, so the place has to be free from the call on, before
    // the fade is over.
    Stop(more[0]);
    EXPECT_NE(Play("a"), 0);
}

TEST_F(AdmissionTest, PreparedSoundsKeepTheirPlace) {
    label.maxPlaybacksNum = 1;
    Define(label);
    const int prepared = Prepare("a"), second = Play("a");
    EXPECT_NE(second, 0);
    PlayInstance(prepared);
    EXPECT_EQ(GetInstanceStatus(prepared), Status::PLAY);
}

TEST_F(AdmissionTest, FullCategoriesGoByPriority) {
    using enum BEHAVIOR;
    library().Define(AudioCategorySettings{.categoryName = "SE", .maxPlaybacksNum = 3, .masterName = "Master"});
    // Playing are low (64), high (32) and low (64), oldest first, and a smaller number ranks
    // higher. The field stopped is the index of the sound that must yield, or -1 when the new one
    // is refused: 64 still pushes out the first low, 70 doesn't, and JUST_FAIL is refused even
    // with 0.
    struct { int priority; BEHAVIOR behavior; int stopped; } cases[] = {
        {64, STEAL_OLDEST, 0}, {40, STEAL_OLDEST, 0}, {32, STEAL_OLDEST, 0}, {70, STEAL_OLDEST, -1}, {0, JUST_FAIL, -1}, {64, QUEUE, 0},
    };
    for (auto& each : cases) {
        // Sounds of the case before would still hold places in the category.
        StopAll(0);
        Frame();
        DefineWithPriority("high", 32);
        DefineWithPriority("low", 64);
        DefineWithPriority("new", each.priority, each.behavior);
        const auto ids = PlayAll({"low", "high", "low"});
        // Told to wait a second, the new sound has no samples after nine frames. With QUEUE it
        // has, as the 50 ms fade of the one that yields is over by then.
        const int id = Play("new", 1);
        EXPECT_EQ(id != 0, each.stopped >= 0) << each.priority;
        for (int i = 0; i < 3; i++)
            EXPECT_EQ(GetInstanceStatus(ids[i]), i == each.stopped ? Status::STOP_SOON : Status::PLAY) << each.priority;
        Frame(9);
        EXPECT_EQ(GetPlaySamples(id) > 0, each.behavior == QUEUE) << each.priority;    // the others wait as they were told
    }
}

TEST_F(AdmissionTest, OnlyOneOfAGroupPlays) {
    label.singleGroup = "music";
    label.fadeOutTime = 0.05f;
    Define(label);
    label.name = "b";
    label.priority = 100;
    Define(label);
    const auto ids = PlayAll({"a", "a", "b"});
    EXPECT_EQ(GetInstanceStatus(ids[0]), Status::STOP_SOON);
    EXPECT_EQ(GetInstanceStatus(ids[1]), Status::STOP_SOON);
    EXPECT_EQ(GetInstanceStatus(ids[2]), Status::PLAY);

    // In a full category the group goes before the rank.
    Frame(9);
    library().Define(AudioCategorySettings{.categoryName = "SE", .maxPlaybacksNum = 1, .masterName = "Master"});
    EXPECT_NE(Play("a"), 0);
    EXPECT_EQ(GetInstanceStatus(ids[2]), Status::STOP_SOON);
}

TEST_F(AdmissionTest, LabelsKeepTheirInterval) {
    label.playInterval = 0.1f;
    Define(label);
    EXPECT_NE(Play("a"), 0);
    Frame(5);
    EXPECT_EQ(Play("a"), 0);
    // The refused try doesn't start the interval anew: the next one comes 110 ms after the first
    // sound, but just 60 ms after that try.
    Frame(6);
    EXPECT_NE(Play("a"), 0);
}

TEST_F(AdmissionTest, LabelsDuckOtherCategories) {
    library().Define(AudioCategorySettings{.categoryName = "BGM", .masterName = "Master"});
    AudioLabelSettings music = Label("music");
    music.categoryName = "BGM";
    Define(music);
    const auto duck = [&](std::string name, float factor, float restoreTime = -1, bool autoRestore = true) {
        AudioLabelSettings voice = Label(std::move(name));
        // Mute, so that the loudness Frame returns is that of the music alone and shows the
        // ducking factor directly.
        voice.volume = 0;
        voice.duckingCategories = {"BGM", "unknown"};
        voice.duckingVolumeFactor = factor;
        voice.duckingStartTime = voice.duckingEndTime = 0.05f;
        voice.restoreTime = restoreTime;
        voice.autoRestoreDucking = autoRestore;
        Define(voice);
    };
    duck("half", 0.5f);
    duck("deep", 0.3f);
    duck("brief", 0.5f, 0.1f);
    duck("lasting", 0.5f, -1, false);
    Play("music");
    const int half = Play("half");
    EXPECT_NEAR(Frame(9), 0.5f, 0.01f);
    const int deep = Play("deep");
    // The lower factor counts, 0.3, not the product 0.15.
    EXPECT_NEAR(Frame(9), 0.3f, 0.01f);
    Stop(deep);
    EXPECT_NEAR(Frame(9), 0.3f, 0.01f);    // until the last one lets go
    Stop(half);
    EXPECT_NEAR(Frame(9), 1, 0.01f);
    Stop(Play("half"), 0);                 // over before it could lower anything
    EXPECT_NEAR(Frame(9), 1, 0.01f);
    Play("brief");
    EXPECT_NEAR(Frame(9), 0.5f, 0.01f);
    // A restoreTime of 0.1 s and a duckingEndTime of 0.05 s make 150 ms, and 180 have passed.
    EXPECT_NEAR(Frame(9), 1, 0.01f);
    // Without autoRestoreDucking even a voice that is stopped at once lowers the music, which
    // stays low until ResetDucking.
    Stop(Play("lasting"), 0);
    EXPECT_NEAR(Frame(9), 0.5f, 0.01f);
    ResetDucking("BGM", 0);
    EXPECT_NEAR(Frame(3), 1, 0.01f);
}

}    // namespace
