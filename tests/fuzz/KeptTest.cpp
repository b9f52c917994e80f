/*
 * Runs a list of kept data through the ways in, without a fuzzer. Each entry names its way, and
 * TryWayIn() uses the data in a new world, where being refused with an exception is as good as
 * being used. A crash ends the test program itself, so only the growth of memory needs an
 * expectation.
 */
#include "engine/data/Base64.h"
#include "tests/fuzz/WaysIn.h"

#include <gtest/gtest.h>

#include <sys/resource.h>

namespace {

// Each clip shows the next one twice.
std::string clipsWithinClips(int count) {
    // For a count of 1 this gives c0 with two parts that show c1, and c1 without parts. A count of
    // 20 makes only 21 clips, but unfolded they would hold 2 to the power of 20, over a million,
    // of the last one.
    std::string clips;
    for (int i = 1; i <= count; ++i) {
        const std::string part = R"({"name": "a", "clip": "c)" + std::to_string(i) + "\"}";
        clips += R"({"name": "c)" + std::to_string(i - 1) + R"(", "parts": [)" + part + ", " + part + "]}, ";
    }
    // The last clip is added by itself: it ends the chain, and no comma may follow it.
    return R"({"clips": [)" + clips + R"({"name": "c)" + std::to_string(count) + R"("}]})";
}

// This peak never falls, so the difference of two calls shows only what went beyond all earlier
// use.
long memory() {    // the most that there was, in kB
    rusage used;
    getrusage(RUSAGE_SELF, &used);
    return used.ru_maxrss;
}

// Each of them once crashed the game, froze it or took all memory.
TEST(DamagedData, IsUsedOrRefusedAtOnce) {
    // Data that isn't text is kept as Base64.
    const std::pair<const char*, std::string> kept[] = {
        {"layout", R"({"parts": [{}]})"},
        {"layout", R"({"place": {"anchors": [0, 1e300, 1, 1]}, "below": [{"place": {"anchors": [0, 1, 1, 1]},
                       "parts": [{"is": "VerticalGroup"}, {"is": "SizeFitter", "with": {"height": "preferred"}}]}]})"},
        {"layout", R"({"place": {"anchors": [0, 0, 1, 1], "offsets": [0, 0, -1e18, 0]}, "parts": [{"is": "GridGroup", "with": {"cell": "118 62"}}], "below": [{}]})"},
        {"layout", R"({"parts": [{"is": "MatchPanelCountUpTextComponent", "with": {"pointText": "Number", "maxTime": "nan"}}],
                       "below": [{"name": "Number", "parts": [{"is": "Text", "with": {"text": "9"}}]}]})"},
        {"layout", R"({"parts": [{"is": "ParticleSystem", "with": {"rate": 1e300}}]})"},
        {"layout", R"({"parts": [{"is": "TweenManager", "with": {"tweenDatas": [{"TargetObject": ".", "FirstStart": "true", "TweenType": -7}]}}]})"},
        {"layout", R"({"below": [{"parts": [{"is": "MatchPanelPlayerLabelComponent"}, {"is": "MatchPanelChallengePanelComponent"},
                       {"is": "MatchPanelExcitementPointGageComponent"}, {"is": "MatchPanelOptionButtonComponent"},
                       {"is": "MatchEffectLocusComponent"}, {"is": "UserInfoUniform"}]}]})"},    // parts of a match without one
        {"picture", FromBase64("iVBORw0KGgoAAAANSUhEUgAAIAAAACAAAQAAAABa0ff0AAAACUlEQVQ=")},
        {"clip", FromBase64("ZkxhQ4AAACIQABAAAAAAAAAACsRC8A////8AAAAAAAAAAAAAAAAAAAAA")},
        {"sounds", FromBase64("dmVyIAMAAAAAAAAAAQAAAHhjdGdyAQAAAAIAAABTRRAAAD8EAAAVAAAAAAYAAAAA")},
        {"skeleton", R"({"Hrc": [{"Name": "root", "Pos": "0 nan 0"}]})"},
        {"vanim", clipsWithinClips(20)},
        {"vanim", R"({"clips": [{"frames": 9, "labels": [{"name": "a"}], "parts": [{"keys": [{"frame": -2147483648}, {"frame": 9}]}]}]})"}};
    for (auto& [way, data] : kept) {
        // It is taken anew for each entry, so that one isn't blamed for the growth of another. The
        // limit is about 100 MB.
        const long before = memory();
        TryWayIn(WaysIn().at(way), data);
        EXPECT_LT(memory() - before, 100'000) << way << " " << data.substr(0, 40);
    }
}

}    // namespace
