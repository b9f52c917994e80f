/*
 * Runs a commentator with a few made-up sentences and callbacks, and compares the labels it starts
 * with those expected. A test hands its wishes to After(), which queues them, makes some steps and
 * returns what was started meanwhile. A sentence goes on until the test clears `playing`, so
 * whether one is still being spoken carries over from one After() to the next.
 */
#include "client/match/presentation/Commentary.h"

using namespace match::sound;

namespace {

constexpr MatchVoiceGroupID GOAL{8, 1}, SHOT{5, 1}, FOUL{11, 1}, SAVE{6, 1}, CHANGE{16, 1};

struct CommentaryTest : testing::Test {
    std::vector<std::string> said;
    std::string playing;
    int drawn = 0, changes = 0;
    // Random gives the number that the test has set, kept below the bound. TakeMemberChange looks
    // before it counts down, so `changes` never falls below 0.
    Commentary commentary{{{GOAL, "goal", 3, 10}, {GOAL, "in", 5, 10}, {SHOT, "shot", 1, 15}, {FOUL, "foul", 1, 30}, {FOUL, "whistle", 1, 30}, {SAVE, "save", 1, 20}, {CHANGE, "change", 1, 20}},
                          {.Play = [this](auto& label) { said.push_back(playing = label); return int(said.size()); },
                           .IsPlaying = [this](auto& label) { return playing == label; },
                           .Stop = [this](int) { playing.clear(); },
                           .Random = [this](int below) { return std::min(drawn, below - 1); },
                           .TakeMemberChange = [this] { return changes > 0 && changes--; }}};

    std::vector<std::string> After(std::initializer_list<MatchVoiceGroupID> wishes, int steps = 3) {
        said.clear();
        for (auto& wish : wishes) commentary.Add(wish);
        for (int i = 0; i < steps; ++i) commentary.Step(1 / 60.0);
        return said;
    }
};

using Said = std::vector<std::string>;

TEST_F(CommentaryTest, SentencesAreDrawnByTheirWeightAndNotRepeated) {
    // The weights are 3 and 5, so 2 still falls to "goal".
    drawn = 2;
    EXPECT_EQ(After({GOAL}), Said{"goal"});
    playing.clear();
    // A 0 would be "goal" again if the last sentence still took part.
    drawn = 0;
    EXPECT_EQ(After({GOAL}), Said{"in"});
    playing.clear();
    EXPECT_EQ(After({SHOT}), Said{"shot"});
    playing.clear();
    EXPECT_EQ(After({SHOT}), Said{});                  // the only one it has
    EXPECT_EQ(After({{0, 1}, {99, 1}, GOAL}), Said{"goal"});
}

TEST_F(CommentaryTest, WhatIsMoreImportantCutsShortWhatMayBeCut) {
    EXPECT_EQ(After({SHOT}), Said{"shot"});
    EXPECT_EQ(After({FOUL}), Said{});                  // no time to wait
    EXPECT_EQ(After({GOAL}), Said{"goal"});
    EXPECT_EQ(After({SAVE}), Said{});
    playing.clear();
    EXPECT_EQ(After({}), Said{"save"});
    EXPECT_EQ(After({SHOT, GOAL}), Said{});
    playing.clear();
    EXPECT_EQ(After({}), Said{"goal"});                // the shot has waited too long
}

TEST_F(CommentaryTest, ChangesAreSpokenOfWhenTheyAreShown) {
    EXPECT_EQ(After({CHANGE, SHOT}), Said{});
    changes = 1;
    EXPECT_EQ(After({}), Said{"change"});
    playing.clear();
    EXPECT_EQ(After({}), Said{"shot"});
    playing.clear();
    EXPECT_EQ(After({SAVE}), Said{"save"});
    playing.clear();
    // 700 steps are nearly 12 seconds, in which the change gives way to the goal.
    EXPECT_EQ(After({CHANGE, GOAL}, 700), Said{"goal"});    // this one is never shown
}

}    // namespace
