/*
 * Checks the game's generated sounds, first as bare samples and files, then through the audio path
 * that the game uses. The loop test makes one short song from tables given as text and compares
 * its two ends, before and after it has gone through a file. The other test loads system and match
 * sounds, plays label after label into an output in memory and measures what is heard. That test
 * shares one world, clock and output throughout, so each label has to be stopped before the next
 * is measured.
 */
#include "client/sound/AudioManager.h"
#include "engine/asset/Resources.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/device/Clock.h"
#include "standin/content/GameSounds.h"
#include "standin/content/Scores.h"
#include "standin/content/SourceFile.h"

#include <gtest/gtest.h>

#include <regex>

namespace {

// The largest step from one sample to the next.
float Roughness(const std::vector<float>& samples) {
    // Stays 0 for fewer than two samples. The direction of a step doesn't count: 0, 0.5, 0.2 gives
    // 0.5.
    float most = 0;
    for (std::size_t i = 1; i < samples.size(); i++) most = std::max(most, std::abs(samples[i] - samples[i - 1]));
    return most;
}

TEST(SoundsTest, LoopsHaveNoSeam) {
    const std::string instruments = "instrument\twave\tattack\ttail\tfall\nflute\tsoft\t0.01\t0.3\t20\n";
    const auto songs = content::MakeSongs(instruments, "song\tbeats\tinstrument\tnotes\nscale\t240\tflute\tC4 E4 G4 C5+E5 . -\n");
    const auto& song = songs.at("scale");
    // The notes have six entries, the chord C5+E5 being one of them, and each lasts 0.125 seconds.
    // The instrument's tail must not make the song longer.
    EXPECT_EQ(song.Left().size(), std::size_t(6 * 0.125 * content::Sound::RATE));
    // In a loop the first sample follows the last one, so that step may be no larger than the
    // largest within the song.
    for (auto* side : {&song.Left(), &song.Right()})
        EXPECT_LE(std::abs(side->front() - side->back()), Roughness(*side));
    for (const auto format : {content::Sound::Format::EXACT, content::Sound::Format::SMALL}) {
        // Making the same song again has to give the same bytes.
        EXPECT_EQ(song.File(format), content::MakeSongs(instruments, "song\tbeats\tinstrument\tnotes\nscale\t240\tflute\tC4 E4 G4 C5+E5 . -\n").at("scale").File(format));
        const AudioClip clip("scale", song.File(format));
        EXPECT_EQ(std::size_t(clip.Samples()), song.Left().size());
        const auto heard = clip.Read(0, clip.Samples(), 0);
        EXPECT_LE(std::abs(heard.front() - heard.back()), Roughness(heard));
    }
}

// As the game loads and plays them, each alone.
TEST(SoundsTest, EverySoundIsHeardAndNoneIsTooLoud) {
    engine::World world;
    engine::Audio audio(engine::Audio::Output::MEMORY);
    engine::Clock::Drive({});
    engine::Resources::Use(engine::Pack::Read(engine::Pack::Write(content::MakeSystemSounds("content/sounds"))));
    engine::NewObject("SoundManager")->Add<Qm::SoundManager>();
    // Gives the manager at most 60 frames, a second of game time, to get ready.
    for (int i = 0; i < 60 && !Qm::SoundManager::IsInitialized(); i++) world.Frame(1 / 60.);
    EXPECT_EQ(Tonvi::AudioManager::GetLabelNum(), 81);
    EXPECT_TRUE(Tonvi::AudioManager::FindLabel(Qm::SoundManager::SE_OK));

    constexpr int OF_MATCH = 1;
    const auto ofMatch = content::MakeMatchSounds("content/sounds", "label\n");
    // Clips are named by their path without the five characters of ".flac". The label table in the
    // same map isn't a clip and is loaded by itself below.
    for (auto& [name, file] : ofMatch)
        if (name.ends_with(".flac")) Tonvi::AudioManager::AddAudioClip(std::make_shared<AudioClip>(name.substr(0, name.size() - 5), file));
    Tonvi::AudioManager::LoadLabelXml(OF_MATCH, ofMatch.at("BundleData/Sound/Match/Base/Table/SE_MATCH.xml"));
    for (int i = 0; i < 60; i++) world.Frame(1 / 60.);
    // Ties clips to the labels that were loaded under this id, so it has to come after the table
    // and the frames that follow it.
    Tonvi::AudioManager::SetAudioClipToLabelLoadId(OF_MATCH);
    EXPECT_TRUE(Tonvi::AudioManager::FindLabel("se_m_whistle_05_end"));

    for (auto& label : Tonvi::AudioManager::GetLabelNameList()) {
        constexpr int FRAMES = 40;
        Tonvi::AudioManager::Play(label);
        float loudest = 0, power = 0;      // a steady tone startles long before it's the highest
        for (int i = 0; i < FRAMES; i++) {
            world.Frame(1 / 60.);
            // Half the buffer's size makes two samples count as one, so both sides add up: a
            // steady 0.1 on each gives a power of 0.02 after all frames, and a root of about 0.14.
            for (float sample : audio.Heard()) loudest = std::max(loudest, std::abs(sample)), power += sample * sample / float(audio.Heard().size() / 2 * FRAMES);
        }
        EXPECT_GT(loudest, 0.1f) << label;
        EXPECT_LT(loudest, 0.7f) << label;
        EXPECT_LT(std::sqrt(power), 0.22f) << label;
        Tonvi::AudioManager::StopAll(0);
        world.Frame(1 / 60.);
    }

    // A screen and the way back from it both play this: together they would be too loud.
    EXPECT_NE(Tonvi::AudioManager::Play(Qm::SoundManager::SE_CANCEL), 0);
    EXPECT_EQ(Tonvi::AudioManager::Play(Qm::SoundManager::SE_CANCEL), 0);

    // An animation that names none of them is silent.
    const std::regex called("\"seCall_(\\w+)\"");
    for (auto& entry : std::filesystem::recursive_directory_iterator("content/bundles")) {
        if (!entry.path().string().ends_with(".vanim.xml")) continue;
        const std::string text = content::ReadSource(entry.path());
        // The first group is the name without its prefix: "seCall_abc" asks for the label abc.
        // Match labels are loaded by now and count as well.
        for (std::sregex_iterator found(text.begin(), text.end(), called), end; found != end; ++found)
            EXPECT_TRUE(Tonvi::AudioManager::FindLabel(found->str(1))) << entry.path() << " " << found->str(1);
    }
    engine::Clock::Release();
}

}    // namespace
