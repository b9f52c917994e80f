/*
 * Measures a frame with 64 sounds under way and the starting of 32 sounds, with the output going
 * to memory. Both need the same order: world, audio, Initialize, then load, which uses the running
 * library without asking whether there is one.
 */
#include "client/sound/AudioManager.h"
#include "client/sound/SoundLibrary.h"
#include "tests/bench/Measure.h"
#include "tests/engine/Tone.h"

namespace {

using namespace Tonvi;

// A label of the category that everything here plays in.
void load(const char* name) {
    AudioManager::AddAudioClip(std::make_shared<AudioClip>("tone", Tone(60)));
    SoundLibrary& library = *SoundLibrary::Running();
    library.Define(AudioMasterSettings{.masterName = "Master"});
    // The limit of 64 is just what the larger measure starts at once.
    library.Define(AudioCategorySettings{.categoryName = "SE", .maxPlaybacksNum = 64, .masterName = "Master"});
    library.Define(AudioLabelSettings{.name = name, .clipName = "tone", .isLoop = true, .categoryName = "SE"});
}

MEASURE(FadeSounds64, 100us) {
    World world;
    Audio audio(Audio::Output::MEMORY);
    AudioManager::Initialize();
    load("tone");
    for (int i = 0; i < 64; i++) AudioManager::PlayOption("tone", 1, 1000, 0, 0);
    for (auto _ : state) world.Frame(1 / 60.);
    AudioManager::Terminate();
}

MEASURE(StartSounds32, 30us) {
    World world;
    Audio audio(Audio::Output::MEMORY);
    AudioManager::Initialize();
    load("tone");
    for (auto _ : state) {
        for (int i = 0; i < 32; i++) AudioManager::Play("tone");
        // Stopping and the frame after it stay off the clock, so the time is that of the 32 calls
        // and sounds do not pile up over the rounds.
        state.PauseTiming();
        AudioManager::StopAll(0);
        world.Frame(1 / 60.);
        state.ResumeTiming();
    }
    AudioManager::Terminate();
}

}    // namespace
