// The matches of the ladder, against whoever is found.
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/match/setup/ModeRow.h"
#include "client/modes/common/Matchmaking.h"
#include "client/modes/vs/Vs.h"
#include "client/net/HxTime.h"
#include "client/workdata/nodes/Vs.h"
#include "engine/text/Format.h"

namespace MatchDataManager {

using Qm::Net::CommandResult;
using Qm::TextResources::GetText;

namespace {

std::string stadiumOf(const TeamInfo& team) {
    if (!team.vsStadium) return "";
    const std::string stadium = VsModeDataManager::getStadiumRankName(team.vsStadium->rank) + " " + Format(GetText("TXT_VM__00008"), team.vsStadium->level);
    return team.isNPC ? stadium + "\n<size=20><color=#5aeaff>" + GetText("TXT_VM__00051") + "</color></size>" : stadium;
}

void addToTeam(TeamInfo& team, const Qm::WorkData::Result::StartMatch::MatchTeamWork& answer) {
    const auto vs = answer.Mode().Vs();
    team.vsChallenge = {std::uint32_t(vs.VsChallengeId()), vs.VsChallengeAp(), vs.VsChallengeApUpRate(), vs.ConsumeBp()};
    team.vsStadium = {vs.VsStadiumRank(), vs.VsStadiumLv()};
}

std::optional<DateTime> refusedUntil() {
    const auto entry = Work::Result().Mode().Vs().EnterMatch();
    return entry.Exists() ? std::optional(entry.NextEntryAvailableDt()) : std::nullopt;
}

// Looks for an opponent, until there is one or the player has had enough.
Answer<CommandResult> start(std::uint32_t deckId, Side side) {
    using Qm::DialogManager;
    const auto outcome = co_await Matchmaking::Search(
        {.enter = [](std::uint32_t deck, Side side) {
             return Request(Send::Vs::EnterMatch{.DeckId = deck, .UniformSide = side, .ConsumeScarf = useScarfNum, .ConsumeBp = Current.consumeBp});
         },
         .refusedUntil = refusedUntil, .poll = [] { return Request(Send::Vs::Polling{}); },
         .hasFailed = [] { return Work::Result().Mode().Vs().Polling().IsMatchingFailed(); },
         .cancel = [] { return Request(Send::Vs::CancelMatch{}); }, .interval = [] { return Work::Mode().Vs().PollingIntervalSec(); }}, deckId, side);
    const auto dialogs = DialogManager::Instance();
    if (outcome == Matchmaking::Outcome::NOBODY) co_await dialogs->Tell("TXT_TM__00032", "TXT_TM__00138");
    if (outcome != Matchmaking::Outcome::FOUND) co_return CommandResult::Failure();

    // A computer may play in the place of a player who was found.
    const bool isStandIn = Work::Result().Mode().Vs().Polling().RivalUserId() && Work::Result().StartMatch().AwayTeam().IsNpc();
    if (isStandIn) co_await dialogs->Ask({.message = GetText("TXT_VM__00078"), .size = DialogManager::SizeType::Small});
    co_return CommandResult();
}

}    // namespace

const ModeRow VS_ROW{{
    .type = VS_MODE, .isVersus = true, .setInfo = [](StartInfo& info) { info.SetCost(CostType::BP, Current.consumeBp); }, .ownTeam = OwnTeam, .rival = TeamToCome,
    .addToTeam = addToTeam, .tellsSides = NOWHERE, .belowName = stadiumOf, .tips = CondFlags::VSMode,
    .isOpen = [] { return Qm::HxTime::GetNowJST() < Work::Mode().Vs().MatchEntryEndDt(); }, .start = start,
    .music = Bgm::MatchSpecial, .chatRoom = [] { return std::string(Work::Result().Mode().Vs().Polling().MatchRoomId()); }, .waits = {30, 30},
    .result = "Vs", .beforeFormation = kMatchBefore, .afterRetired = kVsModeTop, .afterGetExp = {kVsModeResult}}};

}    // namespace MatchDataManager
