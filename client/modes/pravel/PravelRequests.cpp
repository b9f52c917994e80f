/*
 * Keeps the one binder of matches and rankings that the season's screens share, and the coroutines
 * that fill it. A load sends its command, waits, hands the sections of the reply to the binder and
 * then applies the player's cheers; on an error or without sections it leaves the binder as it
 * was. The loads also note lastLoadedSec, from which DefaultDiv and DefaultDisplaySec derive what
 * to open with.
 */
#include "client/modes/pravel/PravelRequests.h"

#include "client/deck/OtherDecks.h"
#include "client/framework/StartingOver.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/util/Texts.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"

using namespace Qm;
using Net::CommandResult, TextResources::GetText, WorkData::Work;

namespace PravelDataManager {

namespace Commands = Net::Mode::Pravel;

namespace {

DisplaySecMatchBinder binder;
std::uint32_t lastLoadedSec = 1;

// It exists for its initialiser, which registers the reset. All three are cleared together, or
// lastLoadedSec would name a matchday that the emptied binder no longer has.
[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::HELD, [] {
    binder = {};
    lastLoadedSec = 1;
    MatchUserDeckWork = {};
});

}    // namespace

const DisplaySecMatchBinder& MatchBinder() { return binder; }

void OnUpdateWithWorkData() { binder.ApplyYell(); }

Routine LoadBase() {
    const CommandResult reply = co_await Net::RequestInTurn(Commands::GetBase{});
    const auto sections = Work::Result().Mode().Pravel().GetBase().MatchesBySecs();
    if (reply.HasError || !sections.Exists()) co_return;
    binder.Set(sections);
    // The first section of the reply counts here, whereas LoadDisplaySecMatch takes the highest.
    lastLoadedSec = (*sections.begin()).Sec();
    binder.ApplyYell();
}

Routine LoadDisplaySecMatch(DIV div, std::vector<std::uint32_t> displaySecs) {
    std::string secs;
    // Asks just for what the binder wants again, by section number instead of display number:
    // sections 7 and 8 give "7,8".
    for (const std::uint32_t displaySec : displaySecs)
        if (binder.IsReload(div, displaySec)) secs += (secs.empty() ? "" : ",") + std::to_string(Utils::GetSecByDisplaySec(div, displaySec));
    if (secs.empty()) co_return;
    Log("<color=yellow>LoadDisplaySecMatch - " + secs + "</color>");
    const CommandResult reply = co_await Net::RequestInTurn(Commands::GetMatchesBySec{.SecsCsv = secs});
    const auto sections = Work::Result().Mode().Pravel().GetMatchesBySec().MatchesBySecs();
    if (reply.HasError || !sections.Exists()) co_return;
    binder.Set(sections);
    // Sections 5, 7 and 6 give 7, which replaces even a higher former value. If it stays 0, the
    // former one is kept.
    std::uint32_t last = 0;
    for (const auto section : sections) last = std::max(last, section.Sec());
    if (last) lastLoadedSec = last;
    binder.ApplyYell();
}

DIV DefaultDiv() { return Utils::IsPlayOff(lastLoadedSec) ? DIV::PLAYOFF : DIV(Work::Mode().Pravel().Base().EntryDivision()); }
std::uint32_t DefaultDisplaySec() { return Utils::LastDisplaySec(DefaultDiv(), lastLoadedSec); }

Answer<bool> LoadMatchUserDeck(std::uint64_t userId) {
    const CommandResult reply = co_await Net::RequestInTurn(Commands::GetPravelDeck{.UserId = userId});
    // On failure the deck loaded before stays in MatchUserDeckWork, so callers have to look at the
    // answer.
    if (reply.HasError) co_return false;
    MatchUserDeckWork = DeepCopy(Work::Result().Mode().Pravel().GetPravelDeck());
    co_return true;
}

Answer<WorkData::Result::Mode::Pravel::ReceiveRewardWork> ReceiveReward() {
    const CommandResult reply = co_await Net::RequestInTurn(Commands::ReceiveReward{});
    if (reply.HasError) co_return {};
    co_return DeepCopy(Work::Result().Mode().Pravel().ReceiveReward());
}

// ---- As players read it --------------------------------------------------------------------------------------------

std::string ToRankString(std::uint32_t rank) { return rank ? Format(GetText("TXT_PRAVEL__00010"), rank) : GetText("TXT_PRAVEL__00015"); }
std::string ToYellLvString(std::uint32_t level) { return Format(GetText("TXT_PRAVEL__00011"), level); }

std::string ToKickOffString(DateTime japan) {
    // Translated before its parts are read, since the day and the month can differ from those in
    // Japan, too.
    const DateTime time = HxTime::TransLocal(japan);
    return Format(GetText("TXT_PRAVEL__00007"), time.Month(), time.Day(), time.Hour(), FormatDate(time, "mm")) + GetText("TXT_PRAVEL__00008");
}

std::string ToOpenDateString(DateTime time) { return Format(GetText("TXT_PRAVEL__00005"), Util::GetDateString(time, "yyyy"), Util::GetDateString(time, "MMM")); }

std::string RoundName(std::uint32_t displaySec) {
    constexpr const char* NAMES[] = {"TXT_PRAVEL__00016", "TXT_PRAVEL__00017", "TXT_PRAVEL__00018"};
    // The subtraction is unsigned: 0 wraps to the largest value and, like 4, gets the plain number
    // instead of reading outside NAMES.
    return displaySec - 1 < std::size(NAMES) ? GetText(NAMES[displaySec - 1]) : std::to_string(displaySec) + "回戦";
}

}    // namespace PravelDataManager
