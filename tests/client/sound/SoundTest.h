// A running sound library with a tone as its only clip, heard in memory.
#pragma once

#include "client/sound/AudioManager.h"
#include "client/sound/MannerMode.h"
#include "client/sound/SoundLibrary.h"
#include "engine/device/Clock.h"
#include "engine/device/PhoneSound.h"
#include "tests/engine/Tone.h"

#include <gtest/gtest.h>

using namespace Tonvi;
using engine::Audio;
using engine::AudioClip;
using Status = AudioDefine::INSTANCE_STATUS;

struct SoundTest : testing::Test {
    static constexpr double FRAME = 0.01;

    engine::World world;
    Audio audio{Audio::Output::MEMORY};

    SoundTest() {
        engine::Clock::Drive({});    // frames wait for other threads
        AudioManager::Initialize();
        AudioManager::AddAudioClip(std::make_shared<AudioClip>("tone", Tone(1)));
        library().Define(AudioMasterSettings{.masterName = "Master"});
        library().Define(AudioCategorySettings{.categoryName = "SE", .masterName = "Master"});
    }
    ~SoundTest() override {
        AudioManager::Terminate();
        engine::Clock::Release();
    }

    static SoundLibrary& library() { return *SoundLibrary::Running(); }

    // A label of the tone on the left side, so that it's as loud as its volumes say.
    static AudioLabelSettings Label(std::string name) {
        return {.name = std::move(name), .clipName = "tone", .categoryName = "SE", .pan = -1};
    }
    static void Define(const AudioLabelSettings& label) { library().Define(label); }

    float Frame(int count = 1) {    // how loud it is then
        while (count--) world.Frame(FRAME);
        return Hear(audio).left;
    }
};
