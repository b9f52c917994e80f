// A key opens a group of special matches for half an hour.
#include "client/workdata/enums/Item.h"
#include "standin/server/Plans.h"
#include "tests/standin/server/RichPlayer.h"

using standin::Refusal;

namespace {

constexpr int CLOSED = 4, LOCKED = 7, ALWAYS = 2;         // groups at noon

struct SpecialMatchPlayer : RichPlayer {
    // Both look into the player's data and don't copy it: keys shows what is left after an unlock,
    // and setting it to 0 further down really takes the keys away.
    const Value keys = user["Items.4.1.ItemNum"], groups = work["Mode.SpMatch.SkillAndGuerrillaMatchGroups"];

    void seeHome(int minutes = 0) {
        now = now.AddSeconds(minutes * 60);
        standin::TellPlans(call());
    }
    void unlock(int group) { send("mode.spmatch.UseSpMatchUnlockItem", {{"SpMatchGroupId", group}}); }
    // The first match of a group has the number group * 10 + 1, so group 4 starts with match 41.
    void play(int group) { send("mode.spmatch.StartMatch", {{"SpMatchId", group * 10 + 1}, {"DeckId", 1}, {"UniformSide", 1}}); }
};

TEST_F(SpecialMatchPlayer, OpensAGroupWithAKey) {
    seeHome();
    const auto had = keys.Number();
    for (const int group : {CLOSED, LOCKED}) {
        EXPECT_THROW(play(group), Refusal) << group;
        unlock(group);
        play(group);
        // An open group can't be opened again, so no key is wasted; that is why exactly two are
        // gone after the loop.
        EXPECT_THROW(unlock(group), Refusal) << group << " is open";
    }
    EXPECT_THROW(unlock(ALWAYS), Refusal);
    EXPECT_EQ(keys.Number(), had - 2);
    EXPECT_EQ(work["Mode.SpMatch.LastUnlockSpMatchGroupId"].Number(), LOCKED);

    seeHome(20);
    play(LOCKED);
    // 20 + 11 = 31 minutes after the unlock, one more than the key gives.
    seeHome(11);
    EXPECT_THROW(play(LOCKED), Refusal) << "its time is over";
    EXPECT_FALSE(groups[LOCKED].Exists());
    keys = 0;
    EXPECT_THROW(unlock(LOCKED), Refusal) << "without a key";
}

TEST_F(SpecialMatchPlayer, EachDayHasItsPresentAlsoIfYesterdaysEndsToday) {
    constexpr int PRESENT = 31;
    const auto play = [&] { send("mode.spmatch.StartMatch", {{"SpMatchId", PRESENT}, {"DeckId", 1}, {"UniformSide", 1}}); };
    // The cipher is the score XOR 0x5AA5, which for a score of 0 is the constant itself.
    const auto end = [&] { send("match.EndMatch", {{"SelfScore", 0}, {"SelfCipherScore", 0x5AA5}}); };
    seeHome();
    play();
    // The first match is still open when the day changes. Ending it counts for the day on which it
    // began, so today's can be played as well, but not a second one.
    seeHome(24 * 60);
    end();
    play();
    end();
    EXPECT_THROW(play(), Refusal);
    seeHome();
    EXPECT_THROW(play(), Refusal);
}

}    // namespace
