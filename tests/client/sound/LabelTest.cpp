/*
 * Checks how labels hold and release their clips, and how sounds react to the phone, to an object
 * in space and to a particle effect. A label can be removed or lose its clip once no playback of
 * it is left, and a stopped playback is cleared away by the next frame, which is why a Frame
 * stands between Stop and a removal that has to succeed. Loudness is read on the left side unless
 * a test asks for the right.
 */
#include "client/sound/ParticleSound.h"
#include "engine/data/Json.h"
#include "tests/client/sound/SoundTest.h"

using namespace Tonvi::AudioManager;

namespace {

TEST_F(SoundTest, LabelsGoWhenNothingOfThemIsLive) {
    AudioLabelSettings label = Label("a");
    label.loadId = 5;
    Define(label);
    label.name = "b";
    Define(label);
    SetAudioClipToLabelAll();
    const int id = Play("a");
    Frame(2);
    Stop(id, 0);
    EXPECT_FALSE(CanRemoveLabel("a"));
    EXPECT_FALSE(RemoveLabel("a"));
    // Both labels have loadId 5: b goes at once, while a stays because its stopped playback still
    // exists.
    RemoveLabelLoadId(5);
    EXPECT_EQ(GetLabelNameList(), Names{"a"});
    EXPECT_FALSE(IsExistAudioClip("tone"));    // it went with the other label
    Frame();
    EXPECT_TRUE(RemoveLabel("a"));
    // A label that is already gone counts as removed.
    EXPECT_TRUE(RemoveLabel("a"));
    EXPECT_FALSE(FindLabel("a"));

    Define(label);
    Prepare("b");
    RemoveAll();
    Frame();
    EXPECT_EQ(std::tuple(GetMasterNum(), GetCategoryNum()), std::tuple(0, 0));
    EXPECT_TRUE(CanRemoveLabel("b"));
}

TEST_F(SoundTest, LabelsFindTheirClipsWhenTheyFirstPlay) {
    AudioLabelSettings label = Label("a");
    label.clipName = "later";
    Define(label);
    EXPECT_EQ(Play("a"), 0);
    EXPECT_EQ(GetLabelLength("a"), 0);
    EXPECT_EQ(GetAudioClipNameAll(), Names{"later"});
    const auto clip = std::make_shared<AudioClip>("later", Tone(0.5));
    AddAudioClip(clip);
    // No call has tied the clip to the label: Play looks for it again after the failure above.
    const int id = Play("a");
    EXPECT_NE(id, 0);
    EXPECT_NEAR(GetLabelLength("a"), 0.5, 1e-6);
    EXPECT_FALSE(UnsetAudioClipToLabel("a"));
    // Must not cut off the sound that is playing.
    UnloadAudioDataAll();
    EXPECT_NEAR(Frame(3), 1, 0.01f);
    Stop(id, 0);
    Frame();
    EXPECT_TRUE(UnsetAudioClipToLabel("a"));
    EXPECT_EQ(Play("a"), 0);
}

TEST_F(SoundTest, SilentPhonesSilenceTheGameIfToldTo) {
    engine::PhoneSound phone;
    phone.RingerMode = engine::PhoneSound::Ringer::VIBRATE;
    // The library is started anew, now that the phone exists and is set to vibrate.
    Terminate();
    Initialize();
    library().Define(AudioMasterSettings{.masterName = "Master"});
    const auto report = [&](const char* status) {
        phone.HeadsetPlug(status);
        return library().Masters.Find("Master")->manner;
    };
    EXPECT_EQ(report("noisy"), 1);
    ANDROID_MANNER_MODE_MUTE = true;
    EXPECT_EQ(report("noisy"), 0);
    EXPECT_EQ(report("something"), 1);
    EXPECT_EQ(report("mute_on"), 0);
    phone.IsSpeakerOut = false;
    EXPECT_EQ(report("false"), 1);
    phone.RingerMode = engine::PhoneSound::Ringer::NORMAL;
    EXPECT_EQ(report("noisy"), 1);
    // The flag is global and would otherwise stay set for the tests that follow.
    ANDROID_MANNER_MODE_MUTE = false;
}

TEST_F(SoundTest, SoundsFollowWhatTheyBelongTo) {
    SetAudio3DSettingsFromJson(R"({"spatialName": "near", "rolloffMode": 1, "minDistance": 0, "maxDistance": 10})");
    EXPECT_THROW(SetAudio3DSettingsFromJson(R"({"spatialName": "near"})"), std::invalid_argument);
    AudioLabelSettings label = Label("a");
    label.spatialGroup = "near";
    label.isLoop = true;
    Define(label);
    const auto ball = engine::World::Top()->Attach(std::make_unique<engine::Object>("ball"));
    ball->Place().SetPosition({-5, 0, 0});
    Play3D("a", ball);
    // The loudness falls evenly from distance 0 to 10, so at 5 it is 1 - 5 / 10 = 0.5, first on
    // the left and then on the right.
    EXPECT_NEAR(Frame(3), 0.5, 0.02);
    ball->Place().SetPosition({5, 0, 0});
    EXPECT_NEAR(Frame(9), 0, 0.02);
    EXPECT_NEAR(Hear(audio).right, 0.5, 0.02);
    StopAll(0);
    Play2D("a");
    EXPECT_NEAR(Frame(3), 1, 0.02);
}

TEST_F(SoundTest, ParticleEffectsAreHeardEachTimeTheyStart) {
    Define(Label("spark"));
    const auto object = engine::NewObject("effect");
    // Inactive until ParticleSound has its labels, so that the effect can't start before there is
    // a sound for it.
    object->SetActive(false);
    const auto effect = object->Add<engine::ParticleSystem>();
    object->Add<ParticleSound>()->Fill(engine::ParseJson(R"({"_SoundLabels": [{"Label": "spark", "delay": 0}]})"), *object);
    object->SetActive(true);
    for (int i = 0; i < 2; i++) {
        EXPECT_NEAR(Frame(5), 1, 0.01) << i;
        EXPECT_EQ(std::ranges::distance(library().Playbacks), 1);
        effect->Stop();
        StopAll(0);
        EXPECT_LT(Frame(3), 0.01);
        // The first round is started by the activation, the second by this call.
        effect->Play();
    }
}

}    // namespace
