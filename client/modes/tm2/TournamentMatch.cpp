// The matches of the tournament, against whoever is found.
#include "client/common/Festival.h"
#include "client/common/cards/CardRole.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/match/setup/ModeRow.h"
#include "client/modes/common/Matchmaking.h"
#include "client/modes/tm2/Cup.h"
#include "client/net/HxTime.h"
#include "client/net/commands/Match.h"
#include "client/workdata/enums/Deck.h"
#include "engine/text/Format.h"

#include <numeric>

namespace MatchDataManager {

using Gap = CSDEF::TM2::MATCH_POWER_GAP;
using Qm::Net::CommandResult;
using Qm::SceneManager;
using Qm::TextResources::GetText;
using namespace tm2::DataManager;

namespace {

void setInfo(StartInfo& info) {
    info.matchName = GetText("TXT_TM__00094");
    info.isHome = true;
    info.SetCost(CostType::BP, GetModeWork().User().ConsumeBp());
}

// Only costs of 1 and 2 have a text. costColor makes the same distinction, so a new cost needs a
// case in both.
std::string notice() {
    const auto bp = GetModeWork().User().ConsumeBp();
    return bp == 1 ? Format(GetText("TXT_TM__00238"), bp) : bp == 2 ? Format(GetText("TXT_TM__00239"), bp) : "";
}

Color costColor() {
    const auto bp = GetModeWork().User().ConsumeBp();
    return bp == 1 ? Color::Bytes(88, 166, 255) : bp == 2 ? Color::Bytes(47, 214, 138) : Color();
}

CondFlags tips() {
    using Constants::Menu::Match::FesState;
    const auto state = Constants::Menu::Match::GetFesState();
    return state == FesState::Finals ? CondFlags::FesFinal : state == FesState::Qualifiers ? CondFlags::FesQualify : CondFlags::Other;
}

// A replay gets the victory music whatever the stage.
Bgm music() {
    const bool isFinal = GetModeWork().User().CurrentStage() == CSDEF::TM2::STAGE::FINAL;
    return isFinal || IsReplay() ? Bgm::MatchVictory : Bgm::MatchCommon;
}

// The day's result is shown to who has played. He has also if the game ends before the server's answer.
void addToReport(Qm::Net::Match::EndMatch& report) {
    report.MatchPowerGap = GetGap();
    if (const auto taikai = GetModeWork(); taikai.Exists()) tm2::LocalManager::SaveEnterDayMatch(taikai.Day(), true);
}

// ---- The search for an opponent ------------------------------------------------------------------------------------

Answer<CommandResult> send(auto command) {
    // The command is taken by value and gets the ids of the current tournament here, so callers
    // fill in only what is particular to their request.
    const auto taikai = GetModeWork();
    command.TmId = taikai.TmId(), command.TmNo = taikai.TmNo();
    return Request(command);
}

// Reads the latest answer to EnterMatch. The comparison is strict: at the very moment of next the
// refusal is already over, and nothing is returned.
std::optional<DateTime> refusedUntil() {
    const DateTime next = Work::Result().Mode().Tm2().EnterMatch().NextEntryAvailableDt();
    return Qm::HxTime::GetNowJST() < next ? std::optional(next) : std::nullopt;
}

Routine tell(const char* messageId) {
    constexpr int HEIGHT = 100;
    co_await Qm::DialogManager::Instance()->Ask({.message = GetText(messageId), .title = GetText("TXT_TM__00032"),
                                                 .height = HEIGHT, .option = {.valign = true, .isTournament = true}});
}

// Until there is one or the player has had enough. If there can't be any now it leads to the tournament.
Answer<CommandResult> start(std::uint32_t deckId, Side side) {
    // Every way out that brings no match returns Failure, but only some change the scene: a player
    // below the level goes to the match menu, and one whose period is over goes to the cup's top
    // screen.
    const auto leave = [](const char* scene) { SceneManager::Instance()->RequestScene(Follow, scene); };
    if (!IsEnterEnable()) {
        leave(kMatchMenu);
        co_return CommandResult::Failure();
    }
    // NOBODY is the starting value so that, outside a period, the search is skipped and the
    // message below still appears. Within the search, hasFailed gives way to a StartMatch that has
    // already arrived, even if polling reports a failure.
    auto outcome = Matchmaking::Outcome::NOBODY;
    if (GetState() == tm2::STATE::PERIOD)
        outcome = co_await Matchmaking::Search(
            {.isTournament = true, .enter = [](std::uint32_t deck, Side side) { return send(Send::Tm2::EnterMatch{.DeckId = deck, .UniformSide = side}); },
             .refusedUntil = refusedUntil, .poll = [] { return send(Send::Tm2::Polling{}); },
             .hasFailed = [] { return Work::Result().Mode().Tm2().Polling().IsMatchingFailed() && !Work::Result().StartMatch().Exists(); },
             .cancel = [] { return send(Send::Tm2::CancelMatch{}); }, .interval = [] { return Work::Mode().Tm2().PollingIntervalSec(); },
             .patience = [] { return Work::Mode().Tm2().PollingTimeoutSec(); }}, deckId, side);
    if (outcome == Matchmaking::Outcome::FOUND) co_return CommandResult();
    if (outcome == Matchmaking::Outcome::NOBODY) {
        // The state is asked again because the period may have ended during the search. If it has,
        // the player is told so and leaves; if it still runs, he only hears that nobody was found.
        // An outcome other than FOUND or NOBODY ends without a message.
        const bool isOver = GetState() != tm2::STATE::PERIOD;
        co_await tell(isOver ? "_ERROR_DIALOG__MSG_700_EXPIRED" : "TXT_TM__00138");
        if (isOver) leave(kTM2Top);
    }
    co_return CommandResult::Failure();
}

// ---- How strong he is ----------------------------------------------------------------------------------------------

// What the players of each line are worth on average: forwards, midfielders, defenders with the keeper, and reserves.
std::array<float, 4> linesOf(const TeamInfo& team) {
    using enum CSDEF::CARD::ROLE4;
    constexpr std::pair<CSDEF::CARD::ROLE4, std::size_t> LINES[]{{FW, 0}, {MF, 1}, {DF, 2}, {GK, 2}, {NONE, 3}};
    std::array<float, 4> sums{}, counts{};
    for (auto& card : team.matchCardList) {
        const auto role = Qm::CardUtil::TransRoleToRole4(card.posRole);
        const auto line = std::ranges::find(LINES, role, [](auto& each) { return each.first; })->second;
        sums[line] += float(std::accumulate(card.paramArr.begin(), card.paramArr.end(), std::accumulate(card.paramArrAdd.begin(), card.paramArrAdd.end(), 0u)));
        ++counts[line];
    }
    // A line without cards keeps its 0 instead of dividing by zero. gap takes such a 0 as a sign
    // that the teams can't be compared.
    for (std::size_t line = 0; line < sums.size(); ++line) if (counts[line] > 0) sums[line] /= counts[line];
    return sums;
}

// Adds up, line by line, the rival's strength divided by one's own, weighted in percent. With four
// weights of 25, equal teams reach 1.0 and a rival twice as strong in each line reaches 2.0. No
// line of self may be 0, which gap ensures beforehand.
Gap gapBy(const Qm::WorkData::Mode::Tm2::TaikaiWork& rules, const std::array<float, 4>& self, const std::array<float, 4>& rival) {
    constexpr float PERCENT = 100;
    float ratio = 0;
    for (std::size_t line = 0; line < self.size(); ++line) ratio += rival[line] * float(rules.MatchGapBonusCList()[line].Value()) / PERCENT / self[line];
    // Goes from the hardest step to the easiest and takes the first whose threshold is exceeded,
    // so the thresholds have to fall in this order. A threshold of 110 needs a ratio above 1.1;
    // exactly 1.1 falls through to the next step.
    for (const Gap gap : {Gap::VERY_HARD, Gap::HARD, Gap::NORMAL, Gap::EASY, Gap::VERY_EASY})
        if (ratio > float(rules.MatchGapBonusThresholdList()[gap].Value()) / PERCENT) return gap;
    return Gap::NONE;
}

// Compares the left team, as self, with the right one. The first tournament in the list is asked
// first, and only that one; if it gives NONE, the rules of the current tournament decide. An empty
// line on either side means NONE.
Gap gap() {
    const auto self = linesOf(startInfo.Team(startInfo.Left())), rival = linesOf(startInfo.Team(startInfo.Right()));
    if (std::ranges::find(self, 0.f) != self.end() || std::ranges::find(rival, 0.f) != rival.end()) return Gap::NONE;
    for (const auto rules : Work::Mode().Tm2().Taikais()) {
        if (const auto gap = gapBy(rules, self, rival); gap != Gap::NONE) return gap;
        break;
    }
    const auto rules = GetModeWork();
    return rules.Exists() ? gapBy(rules, self, rival) : Gap::NONE;
}

}    // namespace

// This row is how the common match flow reaches the cup: its functions are called from there, so
// they read the current state each time instead of keeping any. A rank of 0 is shown as dashes.
// After a match the way leads through kMatchGetExp to kTM2MatchResult, whereas a replay returns to
// the top screen and skips both.
const ModeRow TOURNAMENT_ROW{{
    .type = TOURNAMENT2, .isTournament = true, .setInfo = setInfo, .decks = CSDEF::DECK::CAT::EVENT_P,
    .ownTeam = [] { return TeamOfDeck({.deckId = std::uint32_t(CSDEF::DECK::ID::EVENT_PRAVEL), .hasBadge = true}); }, .rival = TeamToCome,
    .addToTeam = [](TeamInfo& team, const auto& answer) {
        const auto tournament = answer.Mode().Tm2();
        team.rank = tournament.Rank(), team.winningStreak = tournament.WinningStreak();
    },
    .tellsSides = NOWHERE, .showsBadges = true, .belowName = [](const TeamInfo& team) { return GetText("TXT_TM__00076") + "\n" + (team.rank ? std::to_string(team.rank) : "---"); },
    .notice = notice, .costColor = costColor, .showGround = [] { return tm2::Grounds::Set(tm2::BG::MATCH, tm2::STAGE::NONE); },
    .tips = tips, .start = start, .resume = [](const auto& match) { Id = match.MatchId(); },
    .isWatched = IsReplay, .isRivalSecret = [] { return !IsReplay(); }, .gap = gap,
    .music = music, .chatRoom = [] { return std::string(Work::Result().Mode().Tm2().Polling().MatchRoomId()); }, .waits = {30, 30},
    .addToReport = addToReport, .result = "Tm2",
    .showGroundAfter = [] { return tm2::Grounds::Set(tm2::BG::TOP, GetStage()); },
    .beforeFormation = kMatchBefore, .afterRetired = kTM2Top,
    .afterMatch = [] { return IsReplay() ? SceneInfo{kTM2Top, Follow} : SceneInfo{kMatchGetExp}; }, .afterGetExp = {kTM2MatchResult}}};

}    // namespace MatchDataManager
