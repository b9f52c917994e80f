/*
 * Follows single playbacks from their start to their end: states, loudness, position, pitch and
 * choice of source. Apart from the first test, which has no library, the tests define labels,
 * start them by name and go on with the id that Play or Prepare returns. Calls change a playback's
 * state at once, while what is heard moves on with Frame, which lasts 10 ms, or 441 samples at
 * normal pitch, and returns the loudness. A stopped playback is cleared away by a frame, after
 * which its id gives -1 for the samples.
 */
#include "tests/client/sound/SoundTest.h"

using namespace Tonvi::AudioManager;

namespace {

TEST_F(SoundTest, EverythingDoesNothingWithoutALibrary) {
    Terminate();
    EXPECT_FALSE(IsInitialized());
    EXPECT_EQ(Play("a"), 0);
    EXPECT_EQ(GetInstanceStatus(1), Status::STOP);
    // The answers differ by kind: a master counts as full, a category as 0 and a time as -1.
    EXPECT_EQ(GetMasterVolume("Master"), 1);
    EXPECT_EQ(GetCategoryVolume("SE"), 0);
    EXPECT_EQ(GetPlayTime(0), -1);
    EXPECT_FALSE(LoadBinaryTable("", 0));
    StopAll();
    SetMute(true);
    EXPECT_FALSE(GetMuteStatus());
}

TEST_F(SoundTest, AllVolumesCount) {
    AudioLabelSettings label = Label("a");
    label.volume = 0.8f;
    Define(label);
    // The label's 0.8 times the 0.5 of this start is 0.4, and the master's 0.5 then makes it 0.2.
    const int id = PlayOption("a", 0.5f, 0, AudioDefine::DEFAULT_PAN, AudioDefine::DEFAULT_PITCH);
    EXPECT_NEAR(Frame(3), 0.4f, 0.01f);
    SetMasterVolume("Master", 0.5f);
    EXPECT_EQ(GetMasterVolume("Master"), 0.5f);
    EXPECT_NEAR(Frame(3), 0.2f, 0.01f);
    SetCategoryVolume("SE", 0.5f);
    SetVolume(id, 1);
    EXPECT_NEAR(Frame(3), 0.2f, 0.01f);
    SetVolume(id, 1.5f);    // out of range: as it was started
    EXPECT_NEAR(Frame(3), 0.1f, 0.01f);
    SetMute(true);
    EXPECT_NEAR(Frame(3), 0, 0.01f);
    // Defining the master again must not lift the mute.
    library().Define(AudioMasterSettings{.masterName = "Master"});
    EXPECT_NEAR(Frame(3), 0, 0.01f);
    SetMute(false);
    SetMasterVolume("Master", 1, 0.1f);
    // Halfway from 0.5 to 1 the master stands at 0.75, and 0.75 * 0.2 is 0.15.
    EXPECT_NEAR(Frame(5), 0.15f, 0.02f);
    EXPECT_NEAR(Frame(7), 0.2f, 0.01f);
}

TEST_F(SoundTest, StopsAndPausesAtOnceOrFading) {
    // What a playback becomes at once, and when the fade of 5 frames is over.
    struct {
        const char* what;
        void (*doIt)(int id);
        // After Stop and OffPause the state reads PLAY although the fade goes on and ends in STOP.
        // A paused sound stops at once, even with a fade time, as there is nothing to be heard
        // fading.
        Status now, later;
    } cases[] = {
        {"stop", [](int id) { Stop(id, 0); }, Status::STOP, Status::STOP},
        {"fade out", [](int id) { Stop(id); }, Status::STOP_SOON, Status::STOP},
        {"pause", [](int id) { OnPause(id, 0); }, Status::PAUSE, Status::PAUSE},
        {"fade to pause", [](int id) { OnPause(id); }, Status::PAUSE_SOON, Status::PAUSE},
        {"resume", [](int id) { OnPause(id, 0); OffPause(id); }, Status::PLAY, Status::PLAY},
        {"come back from a fade", [](int id) { OnPause(id); OffPause(id); }, Status::PLAY, Status::PLAY},
        {"no pause while stopping", [](int id) { Stop(id); OnPause(id, 0); }, Status::STOP_SOON, Status::STOP},
        {"resume doesn't hold up a stop", [](int id) { Stop(id); OffPause(id); }, Status::PLAY, Status::STOP},
        {"stop while paused", [](int id) { OnPause(id, 0); Stop(id); }, Status::STOP, Status::STOP},
        {"stop while resuming", [](int id) { OnPause(id, 0); OffPause(id); Stop(id); }, Status::STOP_SOON, Status::STOP},
    };
    AudioLabelSettings label = Label("a");
    label.fadeOutTime = label.fadeOutTimeOnPause = label.fadeInTimeOffPause = 0.05f;
    // A loop doesn't end by itself, so a sound that is over was ended by the calls.
    label.isLoop = true;
    Define(label);
    for (auto& each : cases) {
        const int id = Play("a");
        Frame(3);
        each.doIt(id);
        EXPECT_EQ(GetInstanceStatus(id), each.now) << each.what;
        // Twice the fade time, so that the later state has been reached.
        const float loudness = Frame(10);
        EXPECT_EQ(GetInstanceStatus(id), each.later) << each.what;
        EXPECT_NEAR(loudness, each.later == Status::PLAY ? 1 : 0, 0.02f) << each.what;
        Stop(id, 0);
        Frame();
        EXPECT_EQ(GetPlaySamples(id), -1) << each.what;
    }
}

TEST_F(SoundTest, PreparedSoundsWaitAndCanBeStopped) {
    Define(Label("a"));
    const int id = Prepare("a");
    EXPECT_EQ(Frame(3), 0);
    EXPECT_EQ(GetInstanceStatus(id), Status::PREPARE);
    EXPECT_TRUE(IsPlayingLabel("a"));
    PlayInstance(id);
    EXPECT_NEAR(Frame(3), 1, 0.01f);

    const int other = Prepare("a");
    Stop(other);
    Frame();
    EXPECT_EQ(GetPlaySamples(other), -1);
}

TEST_F(SoundTest, DelaysDontCountIntoFades) {
    AudioLabelSettings label = Label("a");
    label.fadeInTime = 0.2f;
    label.playStartDelay = 0.1f;
    Define(label);
    const int id = Play("a");
    EXPECT_EQ(Frame(10), 0);
    // This is frame 22 since the start but frame 12 of a fade of 20: had the delay counted, the
    // sound would be at full loudness.
    EXPECT_NEAR(Frame(12), 0.5f, 0.1f);
    EXPECT_EQ(GetInstanceStatus(id), Status::PLAY);
    EXPECT_NEAR(Frame(12), 1, 0.01f);
    Stop(id, 0.1f);
    EXPECT_NEAR(Frame(6), 0.5f, 0.1f);
}

TEST_F(SoundTest, PitchAndPanMove) {
    AudioLabelSettings label = Label("a");
    label.isMovePitch = label.isMovePan = true;
    label.pitchMoveTime = label.panMoveTime = 0.1f;
    label.pitchStart = 1200;
    label.panStart = 1;
    label.panEnd = -1;
    Define(label);
    const int id = Play("a");
    Frame();
    // 1200 cents are an octave, so the first frame takes 2 * 441 = 882 samples; at -1200 it takes
    // half of 441.
    EXPECT_NEAR(GetPlaySamples(id), 882, 2);
    EXPECT_LT(Hear(audio).left, 0.01f);
    Frame(20);
    const int sample = GetPlaySamples(id);
    EXPECT_NEAR(Frame(), 1, 0.01f);
    EXPECT_EQ(GetPlaySamples(id), sample + 441);
    SetPitch(id, -1200);
    SetPan(id, 1);
    Frame(3);
    EXPECT_NEAR(GetPlaySamples(id), sample + 441 + 3 * 441 / 2, 2);
    EXPECT_LT(Hear(audio).left, 0.01f);
    SetPan(id, 2);    // out of range: the label's own
    EXPECT_NEAR(Frame(2), 1, 0.05f);
}

TEST_F(SoundTest, LoopsGoOnWhereTheyWere) {
    AudioLabelSettings label = Label("a");
    label.isPlayLastSamples = label.isLoop = true;
    label.fadeInTimeOldSamples = 0.1f;
    Define(label);
    // A sound stopped before its first frame leaves no position to go on from: the next one starts
    // at 0, or the third couldn't stand at 10 * 441.
    Stop(Play("a"), 0);
    const int first = Play("a");
    EXPECT_NEAR(Frame(10), 1, 0.01f);
    Stop(first, 0);
    Frame(2);
    const int second = Play("a");
    EXPECT_EQ(GetPlaySamples(second), 10 * 441);
    // A sound that goes on in the middle fades in over 10 frames, so after 3 it is still quiet.
    EXPECT_LT(Frame(3), 0.5f);
    Stop(second, 0);
    Frame();
    ResetPlayPosition("a");
    EXPECT_EQ(GetPlaySamples(Play("a")), 0);
}

TEST_F(SoundTest, RandomValuesKeepToTheirSteps) {
    AudioLabelSettings label = Label("a");
    label.isVolumeRandom = label.inconsecutiveVolume = true;
    label.volumeRandomMin = 0.8f;    // the wrong way round
    label.volumeRandomMax = 0.2f;
    // From 0.2 in steps of 0.3 up to 0.8 there are three values, 0.2, 0.5 and 0.8, compared below
    // as the tenths 2, 5 and 8.
    label.volumeRandomUnit = 0.3f;
    label.isPitchRandom = label.inconsecutivePitch = true;
    label.pitchRandomMin = 100;
    label.pitchRandomMax = 101;      // with this unit there's only one
    // With a single value to choose from, the rule against repeats has to give way.
    label.pitchRandomUnit = 5;
    Define(label);
    std::set<int> volumes;
    int previous = -1;
    for (int i = 0; i < 50; i++) {
        const int id = Play("a"), volume = int(std::lround(GetInstanceVolume(id) * 10));
        EXPECT_NE(volume, previous);
        volumes.insert(previous = volume);
        EXPECT_NEAR(library().Playbacks.Find(id)->Voice().Pitch, std::exp2(100 / 1200.), 1e-5);
        Stop(id, 0);
        Frame();
    }
    EXPECT_EQ(volumes, (std::set{2, 5, 8}));
}

TEST_F(SoundTest, RandomSourcesTakeTurns) {
    AudioLabelSettings other = Label("b");
    other.clipName = "short";
    other.volume = 0.5f;
    Define(other);
    AudioLabelSettings label = Label("a");
    label.isRandomPlay = label.inconsecutiveSource = true;
    label.randomSource = {"b", "unknown"};
    Define(label);
    AddAudioClip(std::make_shared<AudioClip>("short", Tone(0.5)));
    SetAudioClipToLabelAll();
    // The unknown label stays in the list of sources but brings no clip.
    EXPECT_EQ(GetAudioClipNames("a"), (Names{"tone", "short"}));
    EXPECT_EQ(GetRandomSourceNames("a"), (Names{"a", "b", "unknown"}));
    Play("a");
    const float first = Frame(3);
    StopAll(0);
    Play("a");
    // One start plays a at 1 and the other b at 0.5, in either order; the same source twice would
    // give 2 or 1.
    EXPECT_NEAR(first + Frame(3), 1.5f, 0.02f);
}

TEST_F(SoundTest, NativeSoundsPlayInThePhone) {
    engine::PhoneSound phone;
    AudioLabelSettings label = Label("a");
    label.isAndroidNative = true;
    label.volume = 0.5f;
    label.fadeInTime = 1;
    Define(label);
    SetAndroidNativeToLabel("a", "tone.ogg", "Class", "function");
    const int id = Play("a");
    // The label counts as in use until a frame has passed, though the phone plays the sound.
    EXPECT_FALSE(UnsetAudioClipToLabel("a"));
    Frame();
    EXPECT_EQ(GetInstanceStatus(id), Status::STOP);
    EXPECT_TRUE(UnsetAudioClipToLabel("a"));
    // The volume is handed over as 0.5 at once: the label's fade-in of 1 s isn't applied.
    EXPECT_EQ(phone.Calls, (Names{"load Class function tone.ogg", "play 1 0.5 1", "unload 1"}));
}

}    // namespace
