/*
 * Collects reset functions and runs them, for Reset() in the order of the steps and within a step
 * in the order of joining; they stay joined for the next time.
 */
#include "client/framework/StartingOver.h"

#include <array>
#include <vector>

namespace Qm::StartingOver {

namespace {

using List = std::vector<void (*)()>;

// Static inside the function, so the lists exist at the first Join(), even one from another file's
// static initialisation.
std::array<List, CANVASES + 1>& steps() {
    static std::array<List, CANVASES + 1> all;
    return all;
}

List& accounts() {
    static List all;
    return all;
}

// One that fails keeps no other from it.
void run(const List& list) {
    for (const auto reset : list) try { reset(); } catch (...) { engine::LogError({}, "starting over"); }
}

}    // namespace

bool Join(Step step, void (*reset)()) { return steps().at(step).push_back(reset), true; }
void Reset() { for (auto& list : steps()) run(list); }

bool JoinAccount(void (*forget)()) { return accounts().push_back(forget), true; }
void AccountChanged() { run(accounts()); }

}    // namespace Qm::StartingOver
