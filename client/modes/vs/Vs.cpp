#include "client/modes/vs/Vs.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/match/MatchDataManager.h"
#include "client/modes/common/Matchmaking.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/StartMatch.h"
#include "client/workdata/nodes/Vs.h"

using namespace Qm;
using WorkData::Work;

namespace {

namespace Send = Net::Mode::Vs;

Answer<Net::CommandResult> enter(std::uint32_t deckId, CSDEF::UNIFORM::SIDE side) {
    return Net::Request(Send::EnterMatch{.DeckId = deckId, .UniformSide = side, .ConsumeScarf = MatchDataManager::useScarfNum,
                                         .ConsumeBp = MatchDataManager::Current.consumeBp});
}

std::optional<DateTime> refusedUntil() {
    const auto entry = Work::Result().Mode().Vs().EnterMatch();
    return entry.Exists() ? std::optional(entry.NextEntryAvailableDt()) : std::nullopt;
}

}    // namespace

Answer<Net::CommandResult> VsModeDataManager::StartMatch(std::uint32_t deckId, CSDEF::UNIFORM::SIDE side) {
    const auto outcome = co_await Matchmaking::Search(
        {.enter = enter, .refusedUntil = refusedUntil, .poll = [] { return Net::Request(Send::Polling{}); },
         .hasFailed = [] { return Work::Result().Mode().Vs().Polling().IsMatchingFailed(); },
         .cancel = [] { return Net::Request(Send::CancelMatch{}); }, .interval = [] { return Work::Mode().Vs().PollingIntervalSec(); }}, deckId, side);
    const auto dialogs = DialogManager::Instance();
    if (outcome == Matchmaking::Outcome::NOBODY) co_await dialogs->Tell("TXT_TM__00032", "TXT_TM__00138");
    if (outcome != Matchmaking::Outcome::FOUND) co_return Net::CommandResult::Failure();

    // A computer may play in the place of a player who was found.
    const bool isStandIn = Work::Result().Mode().Vs().Polling().RivalUserId() && Work::Result().StartMatch().AwayTeam().IsNpc();
    if (isStandIn) co_await dialogs->Ask({.message = TextResources::GetText("TXT_VM__00078"), .size = DialogManager::SizeType::Small});
    co_return Net::CommandResult();
}

std::string VsModeDataManager::getStadiumRankName(std::uint32_t rank) { return TextResources::GetText("VS__RANK_" + std::to_string(rank)); }
