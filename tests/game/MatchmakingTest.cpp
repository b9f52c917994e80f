/*
 * Runs a search with functions that let the player in but bring no opponent, and counts how often
 * it asks before its patience is over.
 */
#include "client/modes/common/Matchmaking.h"
#include "tests/support/Game.h"

using Qm::Net::CommandResult;

namespace {

int questions;

Answer<CommandResult> takeIn(std::uint32_t, CSDEF::UNIFORM::SIDE) { co_return CommandResult(); }
Answer<CommandResult> findNobody() {
    ++questions;
    co_return CommandResult();
}
Answer<CommandResult> letGo() { co_return CommandResult(); }

Routine search() {
    const auto found = co_await Matchmaking::Search(
        {.enter = takeIn, .refusedUntil = [] { return std::optional<DateTime>(); }, .poll = findNobody, .hasFailed = [] { return false; }, .cancel = letGo,
         .interval = [] { return 0u; }, .patience = [] { return 5u; }}, 1, CSDEF::UNIFORM::SIDE::HOME);
    EXPECT_EQ(found, Matchmaking::Outcome::NOBODY);
}

TEST_F(Game, ServerThatTellsNoIntervalIsAskedOnceASecond) {
    const Running searching = scenes->Start(search());
    RunUntil([&] { return !searching; });
    // Asking once a second for 5 seconds gives up to five questions, while an interval of 0 taken
    // literally would ask far more often.
    EXPECT_GE(questions, 3);
    EXPECT_LE(questions, 5);
}

}    // namespace
