/*
 * Plays a list of fixtures one after another and shows the tally, a filtered list and the details
 * of a match. Fixtures, NowRepeatCount and Results belong to VMARDMatchSimulatorDataManager and
 * not to the screen, so OnStart() can go on with a run. A start button fills them through Begin(),
 * and run() works them off. showResults() rebuilds _shown from Results, and the grids then ask
 * fillRow() or fillSides() for each line by its index in _shown.
 */
#include "client/tools/simulator/VMARDMatchSimulatorBaseObj.h"

#include "client/common/widgets/lists/CellGrid.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/tools/SignIn.h"
#include "engine/text/Format.h"
#include "engine/text/Number.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace VMARDMatchSimulatorDataManager;
using tools::SimulatedMatch;
using enum CSDEF::MATCH::RESULT;

STORED(SimulatedRange, _deckId, _tglUseDeck, _txtMin, _txtMax, _txtRepeat)
STORED(VMARDMatchSimuratorResultObj, _matchNum, _score, _pkScore, _winImg, _drawImg, _loseImg)
HANDLERS(VMARDMatchSimuratorResultObj, OpenMatchDetailScreen)
STORED(VMARDMatchSimulatorBaseObj, _normalSimurateObj, _rangeSimurateObj, _txtHomeId, _txtAwayId, _txtRepeatCount, _btnStart, _txtProgressNum, _progress,
       _txtWin, _txtDraw, _txtLose, _txtWinPercent, _filter, _tglResultPKAdapt, _contentHomeAway, _contentBySide, _matchDetailScreenObj, _txtHomeDetail,
       _txtAwayDetail)
HANDLERS(VMARDMatchSimulatorBaseObj, OnFirstStartMatch, OnChangeSimulateType, UpdarePKAdapt, UpdateShowResult, CheckRepeat, OnCloseScreen)

namespace {

// Text that can't be read as a number becomes 0, which chosen() and FixturesOf() take as missing
// for a team.
std::uint32_t numberIn(Ref<InputField> field) { return ReadNumber<std::uint32_t>(field->GetText()).value_or(0); }

std::string detailOf(const SimulatedMatch::Team& team) {
    std::string text = Format("【総合力】\n{0}\n\n【獲得EP量】\n{1} pt\n\n【点数を決めた選手】\n", team.strength, team.points);
    for (auto& scorer : team.scorers) text += scorer + "\n";
    return text;
}

}    // namespace

// ---- What is to be played ------------------------------------------------------------------------------------------

std::optional<Range> SimulatedRange::Chosen() const {
    // Empty fields aren't refused here: FixturesOf() skips a range whose Min or Max is 0, and a
    // Repeat of 0 adds no fixture.
    if (!_tglUseDeck->IsOn()) return std::nullopt;
    return Range{_deckId, numberIn(_txtMin), numberIn(_txtMax), numberIn(_txtRepeat)};
}

void VMARDMatchSimulatorBaseObj::OnStart() {
    showResults();
    // showProgress() divides by the number of fixtures, so it must not be called without any.
    if (!Fixtures.empty()) showProgress();
    if (NowRepeatCount < Fixtures.size()) Start(run());
}

void VMARDMatchSimulatorBaseObj::OnChangeSimulateType(bool isRange) {
    _normalSimurateObj->SetActive(!isRange);
    _rangeSimurateObj->SetActive(isRange);
}

std::vector<Fixture> VMARDMatchSimulatorBaseObj::chosen() {
    if (_rangeSimurateObj->IsActive()) {
        std::vector<Range> ranges;
        for (const auto range : _rangeSimurateObj->GetBelow<SimulatedRange>())
            if (const auto chosen = range->Chosen()) ranges.push_back(*chosen);
        auto fixtures = FixturesOf(ranges);
        if (fixtures.empty()) tell("【ERROR】どのデッキも選択していないか、どこのNPCIDも入力していませんので、試合しません");
        return fixtures;
    }
    // The deck isn't checked here. If it can't play, Simulate() brings no match and run() stops
    // with a message. A repeat of 3 gives three equal fixtures.
    const auto repeat = numberIn(_txtRepeatCount), npc = numberIn(_txtAwayId);
    if (!repeat) tell("【ERROR】繰り返し数が0以下なので試合を行いません。");
    else if (!npc) tell("【ERROR】NPCIDが0以下なので試合を行いません。");
    else return {repeat, {numberIn(_txtHomeId), npc}};
    return {};
}

void VMARDMatchSimulatorBaseObj::tell(const std::string& why) {
    Log(why);
    _txtProgressNum->SetText(why);
}

void VMARDMatchSimulatorBaseObj::OnFirstStartMatch() {
    // Begin() replaces the list that run() is reading, so a new run has to wait until the last one
    // has let go of _busy.
    if (!_busy.IsFree()) return;
    auto fixtures = chosen();
    if (fixtures.empty()) return;
    Begin(std::move(fixtures));
    showResults();                                     // there are none yet
    Start(run());
}

Routine VMARDMatchSimulatorBaseObj::run() {
    // Lives as long as the coroutine, through every wait in it.
    const auto busy = _busy.Take();
    _btnStart->SetInteractable(false);
    // Without decks the loop is skipped and NowRepeatCount stays, so the next OnStart() tries the
    // same fixtures again.
    const bool hasDecks = co_await tools::EnsureSignedIn();
    while (hasDecks && NowRepeatCount < Fixtures.size()) {
        // Raised before the match is computed: the first pass reads Fixtures[0] and files its
        // result under 1. If the screen goes away during the wait, the next run starts with the
        // following fixture.
        const auto [deck, npc] = Fixtures[NowRepeatCount++];
        showProgress();
        Log(Format("{0}:{1} - {2}", NowRepeatCount, deck, npc));
        if (const auto match = co_await tools::Simulate(deck, npc)) {
            Results[NowRepeatCount] = *match;
            Log(RecordOf(NowRepeatCount, _tglResultPKAdapt->IsOn()));
            continue;
        }
        // Ends the loop and leaves nothing for a later OnStart() to resume. If the 4th of 10
        // fails, 4 fixtures remain with a count of 4, and 3 results.
        Fixtures.resize(NowRepeatCount);               // that was all
        co_await Qm::DialogManager::Instance()->Ask({.message = Format("試合を始められませんでした。\nデッキ{0} - NPC{1}", deck, npc)});
    }
    showResults();
    _btnStart->SetInteractable(true);
}

void VMARDMatchSimulatorBaseObj::showProgress() {
    _txtProgressNum->SetText(Format("{0} / {1}", NowRepeatCount, Fixtures.size()));
    _progress->SetValue(float(NowRepeatCount) / float(Fixtures.size()));
}

// ---- What came of it -----------------------------------------------------------------------------------------------

void VMARDMatchSimulatorBaseObj::showResults() {
    std::map<CSDEF::MATCH::RESULT, int> count;
    _shown.clear();
    // Indexed by the filter's value, so the order has to match the dropdown's entries: 0 shows
    // all, then wins, losses and draws. A fifth entry would read past the end.
    constexpr CSDEF::MATCH::RESULT WANTED[]{NONE, WIN, LOSE, DRAW};
    const auto wanted = WANTED[_filter->Value()];
    const bool isBySide = _contentBySide->Owner()->IsActive();
    for (auto& [number, match] : Results) {
        const auto outcome = OutcomeOf(match, isBySide || _tglResultPKAdapt->IsOn());
        // Counted before the filter is applied, so the totals cover all matches and not only the
        // listed ones.
        ++count[outcome];
        if (wanted == NONE || wanted == outcome) _shown.push_back(number);
    }
    _txtWin->SetText(std::to_string(count[WIN]));
    _txtDraw->SetText(std::to_string(count[DRAW]));
    _txtLose->SetText(std::to_string(count[LOSE]));
    // Draws and losses both count against the rate: 3 wins in 8 matches give 37.5%. The dash
    // avoids a division by 0.
    _txtWinPercent->SetText(Results.empty() ? "-" : Format("{0:F1}%", float(count[WIN]) / float(Results.size()) * 100));
    if (isBySide) _contentBySide->Show(int(_shown.size()), {this, &VMARDMatchSimulatorBaseObj::fillSides});
    else _contentHomeAway->Show(int(_shown.size()), {this, &VMARDMatchSimulatorBaseObj::fillRow});
}

void VMARDMatchSimulatorBaseObj::fillRow(Ref<Object> cell, int index) {
    const auto number = _shown[std::size_t(index)];
    const auto& match = Results.at(number);
    const auto& [home, away] = match.teams;
    cell->Get<VMARDMatchSimuratorResultObj>()->SetResult(number, Format("{0} - {1}", home.score, away.score), Format("PK {0} - {1}", home.shootout, away.shootout),
                                                         OutcomeOf(match, _tglResultPKAdapt->IsOn()));
}

void VMARDMatchSimulatorBaseObj::fillSides(Ref<Object> cell, int index) {
    const auto number = _shown[std::size_t(index)];
    const auto& match = Results.at(number);
    // The away side's outcome is the home side's turned round; a draw is one for both.
    const auto home = OutcomeOf(match, true), away = home == WIN ? LOSE : home == LOSE ? WIN : DRAW;
    const auto halves = cell->GetBelow<VMARDMatchSimuratorResultObj>();
    // The first half below the cell is the home side. A cell may hold two halves at most, as at()
    // throws for a third.
    for (std::size_t side = 0; side < halves.size(); ++side)
        halves[side]->SetResult(number, std::to_string(match.teams.at(side).score), "", side ? away : home);
}

void VMARDMatchSimulatorBaseObj::UpdarePKAdapt() {
    if (Results.empty()) tell("シミュレート結果が無いため、更新を行いません");
    else showResults();
}

void VMARDMatchSimulatorBaseObj::UpdateShowResult() { showResults(); }

void VMARDMatchSimulatorBaseObj::CheckRepeat(bool isBySide) {
    // Must come before showResults(), which looks at whether this grid is active to choose the
    // grid and whether the shoot-out counts.
    _contentBySide->Owner()->SetActive(isBySide);
    _contentHomeAway->Owner()->SetActive(!isBySide);
    showResults();
}

void VMARDMatchSimuratorResultObj::SetResult(std::size_t number, const std::string& score, const std::string& shootout, CSDEF::MATCH::RESULT outcome) {
    _number = number;
    _matchNum->SetText(std::to_string(number));
    _score->SetText(score);
    // The label is optional, and fillSides() has no text for it.
    if (_pkScore) _pkScore->SetText(shootout);
    _winImg->SetActive(outcome == WIN);
    _drawImg->SetActive(outcome == DRAW);
    _loseImg->SetActive(outcome == LOSE);
}

// A line that was never filled still has number 0. Matches count from 1, so OpenMatchDetail()
// finds none and opens nothing.
void VMARDMatchSimuratorResultObj::OpenMatchDetailScreen() { Owner()->GetAbove<VMARDMatchSimulatorBaseObj>()->OpenMatchDetail(_number); }

void VMARDMatchSimulatorBaseObj::OpenMatchDetail(std::size_t number) {
    const auto match = Results.find(number);
    if (match == Results.end()) return;
    _txtHomeDetail->SetText(detailOf(match->second.teams[0]));
    _txtAwayDetail->SetText(detailOf(match->second.teams[1]));
    _matchDetailScreenObj->SetActive(true);
}

void VMARDMatchSimulatorBaseObj::OnCloseScreen() { _matchDetailScreenObj->SetActive(false); }
