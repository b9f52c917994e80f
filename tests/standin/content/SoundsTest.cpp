#include "client/sound/SoundManager.h"
#include "engine/data/Xml.h"
#include "standin/content/GameSounds.h"
#include "standin/content/Scores.h"

#include <gtest/gtest.h>

namespace {

// The largest step from one sample to the next.
float Roughness(const std::vector<float>& samples) {
    float most = 0;
    for (std::size_t i = 1; i < samples.size(); i++) most = std::max(most, std::abs(samples[i] - samples[i - 1]));
    return most;
}

TEST(SoundsTest, LoopsHaveNoSeam) {
    const std::string instruments = "instrument\twave\tattack\ttail\tfall\nflute\tsoft\t0.01\t0.3\t20\n";
    const auto songs = content::MakeSongs(instruments, "song\tbeats\tinstrument\tnotes\nscale\t240\tflute\tC4 E4 G4 C5+E5 . -\n");
    const auto& song = songs.at("scale");
    EXPECT_EQ(song.Left().size(), std::size_t(6 * 0.125 * content::Sound::RATE));
    for (auto* side : {&song.Left(), &song.Right()})
        EXPECT_LE(std::abs(side->front() - side->back()), Roughness(*side));
    EXPECT_EQ(song.File(), content::MakeSongs(instruments, "song\tbeats\tinstrument\tnotes\nscale\t240\tflute\tC4 E4 G4 C5+E5 . -\n").at("scale").File());
}

TEST(SoundsTest, EverySystemSoundHasAClip) {
    const auto files = content::MakeSystemSounds("content/sounds");
    std::map<std::string, std::string> clips;
    const auto table = engine::ParseXml(files.at("Sound/LabelXML/SE_SYSTEM.xml"));
    for (auto* label : table.FindAll("LabelSet"))
        clips[label->children.at(0).text] = label->children.at(1).text;
    EXPECT_EQ(clips.size(), 79u);
    for (auto& [label, clip] : clips) EXPECT_TRUE(files.contains("Sound/AudioClip/SE/" + clip + ".flac")) << label;
    EXPECT_TRUE(clips.contains(Qm::SoundManager::SE_OK));
}

}    // namespace
