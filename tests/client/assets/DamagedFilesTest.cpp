/*
 * Feeds broken or absurd files to the readers of layouts, pictures, clips, sounds and animations,
 * and then uses whatever they return. Each file goes through the function that `uses` holds for
 * its kind, and two frames follow so that trouble in later updates shows as well. A file passes if
 * it is used or refused with an exception, as long as the peak memory of the process hardly grows.
 */
#include "client/sound/AudioManager.h"
#include "engine/asset/AssetKind.h"
#include "engine/asset/Blueprint.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/data/Base64.h"
#include "engine/device/Clock.h"
#include "engine/render/Texture.h"
#include "engine/vanim/Vanim.h"
#include "tests/engine/InWorld.h"

#include <sys/resource.h>

namespace {

// Goes through the reader registered for the kind, as a real asset would. The cast is unchecked
// and relies on the kind named after T producing a T.
template <class T>
std::shared_ptr<T> read(const std::string& file) {
    return std::static_pointer_cast<T>(FindAssetKind(NameOf<T>())->read({"damaged", file, {}}));
}

// Each clip shows the next one twice.
std::string clipsWithinClips(int count) {
    // The text grows by one line per clip, but the pictures double: with a count of 20, following
    // all parts would reach the last clip 2^20 = 1,048,576 times. That last clip has no parts and
    // ends the chain.
    std::string clips;
    for (int i = 1; i <= count; ++i) {
        const std::string part = R"({"name": "a", "clip": "c)" + std::to_string(i) + "\"}";
        clips += R"({"name": "c)" + std::to_string(i - 1) + R"(", "parts": [)" + part + ", " + part + "]}, ";
    }
    return R"({"clips": [)" + clips + R"({"name": "c)" + std::to_string(count) + R"("}]})";
}

struct DamagedFiles : InWorld {
    Audio audio{Audio::Output::MEMORY};

    // Reading alone isn't enough, since some damage only shows when a layout becomes active,
    // pixels are asked for or an animation advances.
    const std::map<std::string, std::function<void(const std::string&)>> uses{
        {"clip", read<AudioClip>},
        {"layout", [](auto& file) { Spawn(*read<Blueprint>(file))->SetActive(true); }},
        {"picture", [](auto& file) { read<Texture>(file)->Pixels(); }},
        {"sounds", [](auto& file) { Tonvi::AudioManager::LoadBinaryTable(file, 1); }},
        {"vanim", [](auto& file) {
            const auto vanim = NewObject("Vanim")->Add<Vanim>();
            if (vanim->Load({.path = "damaged", .data = [&](auto&) { return file; }})) vanim->Advance(1);
        }}};

    // A peak never falls, so memory that was taken and freed again between two readings still
    // counts.
    static long Memory() {    // the most that there was, in kB
        rusage used;
        getrusage(RUSAGE_SELF, &used);
        return used.ru_maxrss;
    }
};

// Each of them once crashed the game, froze it or took all memory.
TEST_F(DamagedFiles, AreUsedOrRefusedAtOnce) {
    const std::pair<const char*, std::string> files[] = {
        {"layout", R"({"parts": [{}]})"},
        {"layout", R"({"place": {"anchors": [0, 1e300, 1, 1]}, "below": [{"place": {"anchors": [0, 1, 1, 1]},
                       "parts": [{"is": "VerticalGroup"}, {"is": "SizeFitter", "with": {"height": "preferred"}}]}]})"},
        {"picture", FromBase64("iVBORw0KGgoAAAANSUhEUgAAIAAAACAAAQAAAABa0ff0AAAACUlEQVQ=")},
        {"clip", FromBase64("ZkxhQ4AAACIQABAAAAAAAAAACsRC8A////8AAAAAAAAAAAAAAAAAAAAA")},
        {"sounds", FromBase64("YnZlciADAAAAAAAAAAEAAAB4Y3RncgEAAAACAAAAU0UQAAA/BAAAFQAAAAAGAAAAAA==").substr(1)},
        {"vanim", clipsWithinClips(20)}};
    Clock::Drive({});    // frames wait for what goes on in the background
    Tonvi::AudioManager::Initialize();
    for (auto& [kind, file] : files) {
        const long before = Memory();
        // An exception counts as a refusal; a crash or a hang would stop the whole run.
        try { uses.at(kind)(file); } catch (const std::exception&) {}
        Frames(2);
        // The limit is about 100 MB for each file.
        EXPECT_LT(Memory() - before, 100'000) << kind << " " << file.substr(0, 40);
    }
    Tonvi::AudioManager::Terminate();
    Clock::Release();
}

}    // namespace
