/*
 * Plays short tones into an output in memory and measures what would be heard. Time passes only
 * when a test advances it, so positions and loudness can be checked frame by frame. A Voice plays
 * an AudioClip, and its pan, mixer group and place in space shape the sound before it reaches the
 * output. Levels are compared with a tolerance, positions exactly.
 */
#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/Spatial.h"
#include "engine/audio/Voice.h"
#include "engine/device/Input.h"

#include "tests/engine/Tone.h"

using namespace engine;

namespace {

constexpr double FRAME = 0.01;    // 441 samples, and whole waves of the tone

// Gives each test an output and a voice with a mono tone of 0.1 seconds, which is 4410 samples or
// ten frames. Frame advances the output by that many frames and then measures the loudness on each
// side.
struct AudioTest : testing::Test {
    Audio audio{Audio::Output::MEMORY};
    Voice voice;

    AudioTest() { voice.Clip = std::make_shared<AudioClip>("tone", Tone(0.1)); }
    Loudness Frame(int count = 1) { while (count--) audio.Advance(FRAME); return Hear(audio); }
};

TEST_F(AudioTest, PlaysExactlyAsFarAsTheFramesGo) {
    voice.Play();
    Frame(3);
    // Three frames of 441 samples make 1323, with no rounding allowed.
    EXPECT_EQ(voice.Sample(), 3 * 441);
    EXPECT_NEAR(voice.Time(), 0.03, 1e-9);
    Frame(6);
    EXPECT_TRUE(voice.IsPlaying());
    // The clip lasts ten frames: after nine it still plays, after eleven it has ended by itself.
    Frame(2);
    EXPECT_FALSE(voice.IsPlaying());
    EXPECT_EQ(Frame().left, 0);

    voice.Loop = true;
    voice.Pitch = 2;
    voice.SetSample(441);
    voice.Play();
    Frame(5);
    // Pitch 2 moves 882 samples a frame, so five frames cover the whole clip of 4410. From 441 the
    // position wraps round to 441 again.
    EXPECT_EQ(voice.Sample(), 441 + 10 * 441 - 4410);
}

TEST_F(AudioTest, CountsAsPlayingWhileItWaitsButNotWhilePaused) {
    // The wait is two and a half frames long. The five frames spent paused must not use it up, or
    // the sound would have moved past sample 0 by the check below.
    voice.Play(0.025);
    EXPECT_TRUE(voice.IsPlaying());
    EXPECT_EQ(Frame(2).left, 0);
    voice.Pause();
    EXPECT_FALSE(voice.IsPlaying());
    Frame(5);
    voice.Resume();
    Frame(1);
    EXPECT_EQ(voice.Sample(), 0);
    EXPECT_GT(Frame(2).left, 0.5);
    voice.Pause();
    const int sample = voice.Sample();
    // Pausing makes the sound die away within these frames, but the position stays where it was
    // when Pause was called.
    EXPECT_LT(Frame(3).left, 0.01);
    EXPECT_EQ(voice.Sample(), sample);
    voice.Resume();
    EXPECT_GT(Frame(2).left, 0.5);
    voice.Stop();
    EXPECT_LT(Frame(3).left, 0.01);
}

TEST_F(AudioTest, StopsWithoutAClick) {
    constexpr float STEEPEST = 0.05f;          // from one sample of the tone to the next
    // Four starting points put the cut at different places of the wave, since a stop near a peak
    // makes the largest jump.
    for (int start = 0; start < 100; start += 25) {    // a wave has 100 samples
        std::optional<Voice> film(std::in_place);
        film->Clip = voice.Clip;
        film->Pan = -1;
        film->Loop = true;
        film->SetSample(start);
        film->Play();
        Frame(2);
        // Samples alternate left and right, so the last left one is the second from the end. With
        // the pan at -1 the tone is on the left.
        float last = audio.Heard()[audio.Heard().size() - 2];
        film->Stop();
        EXPECT_FALSE(film->IsPlaying());
        // The voice is destroyed right after Stop, so the sound that fades out must live on in the
        // output without it.
        film.reset();                          // as one that is skipped
        Frame();
        // Starting from the last sample before the stop, no step may be steeper than the tone
        // itself, also across the border between the frames.
        for (std::size_t i = 0; i < audio.Heard().size(); i += 2) {
            EXPECT_LT(std::abs(audio.Heard()[i] - last), STEEPEST) << start << ", sample " << i / 2;
            last = audio.Heard()[i];
        }
        EXPECT_LT(Frame(2).left, 0.01);
    }
}

TEST_F(AudioTest, ManySoundsAtOnceStayWithinWhatTheOutputTakes) {
    Voice others[4];
    // Four equal tones on one side would add up to four times the level of one.
    for (Voice& each : others) each.Clip = voice.Clip, each.Pan = -1, each.Loop = true, each.Play();
    for (int i = 0; i < 10; i++) {
        Frame();
        EXPECT_LE(std::ranges::max(audio.Heard()), 1) << i;
    }
    // The limit must not simply turn the sum down to one voice, which measures about 1 on its own.
    EXPECT_GT(Hear(audio).left, 1.5);
}

TEST_F(AudioTest, PansBothKindsOfClips) {
    // A mono clip in the middle gives 0.6 on both sides. The two-channel tone is heard on the left
    // at pan 0, and moving the pan to the right carries it across, with 0.6 each at 0.5.
    struct { int channels; float pan, left, right; } cases[] = {
        {1, -1, 1, 0}, {1, 0, 0.6, 0.6}, {1, 1, 0, 1},
        {2, -1, 1, 0}, {2, 0, 1, 0}, {2, 0.5, 0.6, 0.6}, {2, 1, 0, 1},
    };
    for (auto& each : cases) {
        voice.Clip = std::make_shared<AudioClip>("tone", Tone(0.1, each.channels));
        voice.Pan = each.pan;
        voice.Play();
        const auto heard = Frame(3);
        EXPECT_NEAR(heard.left, each.left, 0.02) << each.channels << " channels, " << each.pan;
        EXPECT_NEAR(heard.right, each.right, 0.02) << each.channels << " channels, " << each.pan;
    }
}

TEST_F(AudioTest, GroupsAndSnapshotsSetTheVolume) {
    // Volumes are in decibels: -6 is a factor of about 0.5, and -20 is 0.1. A group passes through
    // its parent, so the levels along the path multiply.
    AudioMixer mixer("Main", "group\tparameter\tNormal\tQuiet\nMaster\t\t0\t-20\nMaster/BGM\tBgm\t-6\t-6\nMaster/SE\t\t0\t0\n");
    ASSERT_EQ(mixer.FindGroups("Master/BGM").size(), 1u);
    // A group is found by its path or its whole name. GM is merely the end of BGM and finds
    // nothing.
    EXPECT_TRUE(mixer.FindGroups("GM").empty());
    voice.Group = mixer.FindGroups("BGM").at(0);
    voice.Pan = -1;
    voice.Loop = true;
    voice.Play();
    EXPECT_NEAR(Frame(3).left, 0.5, 0.02);
    EXPECT_TRUE(mixer.SetFloat("Bgm", 0));
    EXPECT_NEAR(Frame(3).left, 1, 0.02);
    EXPECT_TRUE(mixer.GoTo("Quiet", 0.1));
    // Halfway, Master is near -10 and BGM near -3, together a factor of about 0.22, and the sound
    // is louder on the way there. Fading the factors themselves would leave far more.
    EXPECT_NEAR(Frame(5).left, 0.27, 0.05);
    // The snapshot also takes BGM back from the 0 set by hand to -6, so 0.1 times 0.5 remains.
    EXPECT_NEAR(Frame(7).left, 0.05, 0.01);
    EXPECT_FALSE(mixer.GoTo("Loud", 0));
    // SetFloat goes by the parameter column, which is empty for Master. The name of a group is not
    // enough.
    EXPECT_FALSE(mixer.SetFloat("Master", 0));
}

TEST_F(AudioTest, FadesAndTurnsWithThePlaceInSpace) {
    auto space = std::make_shared<Spatial>();
    voice.Space = space;
    voice.Loop = true;
    // Four units to the right of the listener, the volume falls to a quarter.
    voice.Position = {4, 0, 0};
    voice.Play();
    EXPECT_NEAR(Frame(3).right, 0.25, 0.02);
    EXPECT_NEAR(Hear(audio).left, 0, 0.02);
    // Half a turn about the vertical axis brings the same place to the left ear.
    audio.SetListener({}, Quaternion::Euler({0, 180, 0}));
    EXPECT_NEAR(Frame(3).left, 0.25, 0.02);
    // The voice shares this object, so changes apply while it plays. At blend 0 the place no
    // longer counts, and the tone is centred as in the pan test.
    space->spatialBlend = 0;
    EXPECT_NEAR(Frame(3).left, 0.6, 0.02);
    space->spatialBlend = 1;
    space->rolloffMode = Rolloff::LINEAR;
    // Falling in a straight line from distance 1 to 5, the volume at 4 is (5 - 4) / (5 - 1) =
    // 0.25.
    space->maxDistance = 5;
    EXPECT_NEAR(Frame(3).left, 0.25, 0.02);
}

TEST(AudioOutputTest, ClipsOutliveItAndTheirSampleData) {
    const auto clip = std::make_shared<AudioClip>("tone", Tone(0.1));
    std::optional<Voice> voice;
    for (int i = 0; i < 2; i++) {
        Audio audio(Audio::Output::MEMORY);
        // In the second round this destroys a voice whose output is already gone, which must work
        // too.
        voice.emplace();
        voice->Clip = clip;
        voice->Play();
        // Unloading right after Play must not silence the voice, and the next round has to be able
        // to play the clip again.
        clip->UnloadData();
        audio.Advance(0.05);
        EXPECT_GT(Hear(audio).left, 0.5);
        EXPECT_TRUE(voice->IsPlaying());
    }
    // With the output gone the voice has stopped, and Play has no effect instead of failing.
    EXPECT_FALSE(voice->IsPlaying());
    voice->Play();
    EXPECT_FALSE(voice->IsPlaying());
    EXPECT_THROW(AudioClip("broken", "RIFF, but no sound"), std::runtime_error);
}

TEST_F(AudioTest, IsSilentWhileTheGameIsInTheBackground) {
    World world;
    voice.Loop = true;
    voice.Play();
    const auto heardAfter = [&](InputEvent::Kind kind) {
        Input::Add({.kind = kind});
        // Frames of the world carry both the input event and the audio, so the fixture's own Frame
        // is not used here.
        for (int i = 0; i < 4; i++) world.Frame(FRAME);
        return Hear(audio).left;
    };
    EXPECT_LT(heardAfter(InputEvent::Kind::PAUSED), 0.01);
    // In the background the voice is silent but still counts as playing, so code that waits for
    // its end is not misled.
    EXPECT_TRUE(voice.IsPlaying());
    EXPECT_GT(heardAfter(InputEvent::Kind::RESUMED), 0.5);
}

TEST_F(AudioTest, LoopsGoOnWithAnotherOutput) {
    Voice once, paused;
    once.Clip = paused.Clip = voice.Clip;
    voice.Loop = paused.Loop = true;
    for (Voice* each : {&voice, &once, &paused}) each->Play();
    paused.Pause();
    Frame();
    // Moving to another device ends the sound that plays once. The loop goes on, and the paused
    // loop stays paused until it is resumed.
    audio.MoveTo(std::make_shared<AudioDevice>(true));
    EXPECT_TRUE(voice.IsPlaying());
    EXPECT_FALSE(once.IsPlaying());
    EXPECT_FALSE(paused.IsPlaying());
    EXPECT_GT(Frame(2).left, 0.5);
    voice.Stop();
    EXPECT_LT(Frame(12).left, 0.01);
    paused.Resume();
    once.Play();
    EXPECT_GT(Frame(2).left, 0.5);

    // Silence belongs to the audio as a whole and has to carry over to the next device.
    audio.SetSilent(true);
    audio.MoveTo(std::make_shared<AudioDevice>(true));
    EXPECT_LT(Frame(2).left, 0.01);
}

TEST_F(AudioTest, TellsFrequenciesApart) {
    // One wave takes 32 samples. The 256 strengths stand for a window of 512 samples, which holds
    // 16 whole waves, so the peak falls exactly on entry 16 and hardly spreads to distant ones.
    voice.Clip = std::make_shared<AudioClip>("tone", Tone(0.2, 1, 44100 / 32.));
    voice.Play();
    Frame();
    std::vector<float> strengths(256);
    voice.Spectrum(strengths, 0, SpectrumWindow::HANNING);
    EXPECT_EQ(std::ranges::max_element(strengths) - strengths.begin(), 512 / 32);
    EXPECT_NEAR(strengths[16], 0.25, 0.02);
    EXPECT_LT(strengths[40], 0.001);
}

}    // namespace
