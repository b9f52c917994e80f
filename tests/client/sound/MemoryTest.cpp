/*
 * Counts heap allocations on the test's thread while sounds start, by means of the sanitizer's
 * hooks. A first round of starts may fill tables and buffers; the same round again must get by
 * without any.
 */
#include "tests/client/sound/SoundTest.h"

#if __has_feature(address_sanitizer)    // it can count
#include <sanitizer/allocator_interface.h>

namespace {

thread_local int allocations = 0;    // others may still be at work

// Without an output, since the audio library allocates a little for each start.
TEST(SoundMemoryTest, StartingASoundAllocatesNothing) {
    // Static, so that a repeated run doesn't install the hooks twice and count double.
    static const bool COUNTS = __sanitizer_install_malloc_and_free_hooks(
        [](const volatile void*, std::size_t) { allocations++; }, [](const volatile void*) {});
    ASSERT_TRUE(COUNTS);
    engine::World world;
    AudioManager::Initialize();
    SoundLibrary& library = *SoundLibrary::Running();
    AudioManager::AddAudioClip(std::make_shared<AudioClip>("tone", Tone(1)));
    library.Define(AudioCategorySettings{.categoryName = "SE", .maxPlaybacksNum = 4});
    AudioLabelSettings label = SoundTest::Label("a");
    label.isVolumeRandom = true;
    label.duckingCategories = {"SE"};
    label.singleGroup = "group";
    library.Define(label);
    // Too long for a string's inline buffer: a std::string made of it would allocate.
    library.Define(SoundTest::Label("a sound with a rather long name"));
    const auto playAll = [] {
        for (int i = 0; i < 8; i++) AudioManager::Play(i % 2 ? "a" : "a sound with a rather long name");
    };
    playAll();
    world.Frame(SoundTest::FRAME);
    const int before = allocations;
    playAll();
    EXPECT_EQ(allocations, before);
    // Without this, a round in which each start was refused would pass as well.
    EXPECT_TRUE(AudioManager::IsPlayingLabel("a"));
}

}    // namespace

#endif
