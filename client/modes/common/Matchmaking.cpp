/*
 * Brings a player into a search and asks the server until there is a match, time is up or the
 * player gives up. The open dialog is itself the sign that he still wants to: enter and poll look
 * at it in their loops, and closing it ends them.
 */
#include "client/modes/common/Matchmaking.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/StartMatch.h"

using Qm::DialogManager;

namespace Matchmaking {

namespace {

constexpr auto DIALOG = DialogManager::TYPE_DEPLICATE::TMDialogMatching;

bool isSearching() { return DialogManager::Instance()->IsActiveDeplicate(DIALOG); }    // the player closes it if he doesn't want to any more

enum class Entry { TAKEN, LEFT, FAILED };

Answer<Entry> enter(Way way, std::uint32_t deckId, CSDEF::UNIFORM::SIDE side) {
    while (isSearching()) {
        // Waits in steps of a second instead of all at once, so that a closed dialog is noticed
        // soon. Once the time has passed, entering is tried again.
        if (const auto until = way.refusedUntil(); until && Qm::HxTime::GetNowJST() < *until) {
            co_await Seconds(1);
            continue;
        }
        const CommandResult reply = co_await way.enter(deckId, side);
        if (reply.HasError) co_return Entry::FAILED;
        if (!way.refusedUntil()) co_return Entry::TAKEN;
    }
    co_return Entry::LEFT;
}

// A match that was found in the moment in which the player gave up is played.
Answer<Outcome> poll(Way way) {
    const double start = World::Time();
    // Patience is read anew each time and counts from the first wait in poll, not from entering.
    // Without the function, or with 0, time is never up.
    const auto isTimeUp = [=] { return way.patience && way.patience() && World::Time() - start > way.patience(); };
    while (isSearching()) {
        const double asked = World::Time();
        const auto isDue = [=] { return World::Time() - asked > Qm::WorkData::WorkUtil::GetPollingSec(way.interval()); };
        co_await Until([=] { return isDue() || isTimeUp() || !isSearching(); });
        // The wait was ended by time or by the player, so no further question is sent. With 5
        // seconds between questions and a patience of 12, it asks after about 5 and 10 and stops
        // at 12.
        if (!isDue()) break;
        const CommandResult reply = co_await way.poll();
        if (reply.HasError) co_return Outcome::LEFT;
        if (way.hasFailed()) co_return Outcome::NOBODY;
        if (Qm::WorkData::Work::Result().StartMatch().Exists()) co_return Outcome::FOUND;
        if (isTimeUp()) break;
    }
    // A dialog that is still open means that time ran out, and the player doesn't know yet.
    co_return isSearching() ? Outcome::NOBODY : Outcome::LEFT;
}

}    // namespace

Answer<Outcome> Search(Way way, std::uint32_t deckId, CSDEF::UNIFORM::SIDE side) {
    const auto dialogs = DialogManager::Instance();
    dialogs->ShowDialogTMMatching(way.isTournament);
    // Both loops take a dialog that isn't there for a player who has left, so it has to be loaded
    // first.
    co_await Until([=] { return !dialogs->IsLoading(); });
    const Entry entry = co_await enter(way, deckId, side);
    const Outcome outcome = entry == Entry::TAKEN ? co_await poll(way) : Outcome::LEFT;
    co_await dialogs->CloseDialogDeplicate(DIALOG, false);

    // Who is no longer looked for says so, unless the server has given up by itself.
    if (entry == Entry::TAKEN && outcome != Outcome::FOUND && !way.hasFailed()) [[maybe_unused]] const CommandResult reply = co_await way.cancel();
    co_return outcome;
}

}    // namespace Matchmaking
