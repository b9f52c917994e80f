/*
 * Takes recorded matches from the server, computes them again and lets a developer compare both
 * outcomes. The setting page asks for the matches and hands them to the SharedParam held by the
 * controller, the match page computes them one after another and fills in the results, and the
 * result page shows the entry at matchIndex. Take has to run before the match page opens, because
 * it makes one empty place in results for each match, and the later pages go by index.
 */
#include "client/tools/simulators/MatchSimulator.h"

#include "client/tools/debug/DebugCommands.h"
#include "engine/data/Json.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

namespace match_simulator {

STORED(MatchSimulatorController)
STORED(SimulatorSettingView, _userIdInput, _matchSettingIdInput, _logIdInput, _modeText, _modePages, _error, _loading)
HANDLERS(SimulatorSettingView, OnEdit, OnClickMode, OnClickGameStart)
STORED(SimulatorMatchView, _error, _loading)
STORED(SimulatorResultView, _clientText, _serverText, _matchIndexText, _userIdText, _matchSettingIdText, _logIdText)
HANDLERS(SimulatorResultView, OnClickMatch)

namespace Match = Qm::Net::DebugDrxs2::Match;
using tools::RecordedMatch;

namespace {

// One side's numbers. Computed and Reported both go through this record, so their texts have the
// same keys and can be compared line by line.
struct MatchResult {
    std::uint32_t score = 0, pkScore = 0, totalEp = 0;
    RECORD(score, pkScore, totalEp)
};

std::string write(const std::array<MatchResult, 2>& sides, bool isUserHome) {
    const auto side = [&](const char* name, bool isUser, const MatchResult& result) {
        return std::string(name) + (isUser ? "(user)" : "") + "\n" + ToJson(Write(result), JsonStyle::INDENTED);
    };
    return side("HOME", isUserHome, sides[0]) + "\n\n" + side("AWAY", !isUserHome, sides[1]);
}

SharedParam& sharedBy(const Component& view) { return view.Owner()->GetAbove<MatchSimulatorController>()->Shared; }

}    // namespace

void SharedParam::Take(std::vector<RecordedMatch> recorded) {
    matches = std::move(recorded);
    results.assign(matches.size(), {});
    matchIndex = 0;
}

// The size is added first so that a step back doesn't fall below zero: with 3 matches at index 0,
// a step of -1 gives (0 + 3 - 1) % 3 = 2, the last one. With no matches the modulo would divide by
// zero, so nothing happens.
void SharedParam::Step(int step) {
    if (!matches.empty()) matchIndex = (matchIndex + matches.size() + std::size_t(step)) % matches.size();
}

std::string SharedParam::Computed() const {
    if (!results.at(matchIndex)) return "計算していません";
    std::array<MatchResult, 2> sides;
    for (std::size_t side = 0; side < sides.size(); ++side) {
        const auto& stats = results[matchIndex]->aTeamStats[side];
        // uScore includes the shoot-out, which the report counts apart: 5 with 4 from the
        // shoot-out becomes score 1 and pkScore 4.
        sides[side] = {std::uint32_t(stats.uScore - stats.uPKMatchScore), stats.uPKMatchScore, stats.uExcitement};     // as it's reported
    }
    return write(sides, matches[matchIndex].isUserHome);
}

// The report is told from the user's side, the text from the home side. For a user who played away
// the two are swapped: SelfScore 2 and RivalScore 1 become HOME 1 and AWAY(user) 2.
std::string SharedParam::Reported() const {
    const auto& [report, isUserHome] = std::tie(matches.at(matchIndex).report, matches[matchIndex].isUserHome);
    std::array<MatchResult, 2> sides{{{report.SelfScore, report.SelfPkScore, report.SelfEp}, {report.RivalScore, report.RivalPkScore, report.RivalEp}}};
    if (!isUserHome) std::swap(sides[0], sides[1]);
    return write(sides, isUserHome);
}

// ---- Which matches -------------------------------------------------------------------------------------------------

void SimulatorSettingView::OnEdit() {
    _userId = tools::TakeNumber(_userIdInput, _userId);
    _matchSettingId = tools::TakeNumber(_matchSettingIdInput, _matchSettingId);
    _logId = tools::TakeNumber(_logIdInput, _logId);
}

void SimulatorSettingView::OnClickMode() {
    _mode = (_mode + 1) % _modePages.size();
    showMode();
}

void SimulatorSettingView::showMode() {
    constexpr const char* MODES[]{"ユーザーID指定", "試合ログID指定"};
    for (std::size_t mode = 0; mode < _modePages.size(); ++mode) _modePages[mode]->SetActive(mode == _mode);
    _modeText->SetText(MODES[_mode]);
}

Routine SimulatorSettingView::OnClickGameStart() {
    const auto loading = _loading->Show();
    const auto wanted = _mode ? Qm::Net::RequestData(Match::GetEndMatchInfoById{.LogId = _logId})
                              : Match::GetEndMatchInfo{.UserId = _userId, .MatchCategoryId = _matchSettingId};
    auto answer = co_await tools::AskForMatches(wanted);
    // This case goes first and without a message, as the developer has been told already. Its list
    // is empty too, and would otherwise be taken for a reply without matches.
    if (!answer.hasAnswer) co_return;
    if (!answer.isReadable) co_return _error->Tell("GetEndMatchInfo json error");
    if (answer.matches.empty()) co_return _error->Tell("有効なレスポンスがありません");
    // The match page starts its run from OnChange, so the matches have to be in place before the
    // page changes.
    sharedBy(*this).Take(std::move(answer.matches));
    GetViews()->ChangeView<SimulatorMatchView>();
}

// ---- The matches ---------------------------------------------------------------------------------------------------

Routine SimulatorMatchView::run() {
    const auto loading = _loading->Show();
    auto& shared = sharedBy(*this);
    for (std::size_t i = 0; i < shared.matches.size(); ++i) {
        // ComputeAgain takes its match by value, so the one here stays for the page of results. If
        // the second of three is refused, results[0] is filled and the other two stay empty.
        const auto computed = co_await tools::ComputeAgain(shared.matches[i], shared.matches[i].aiVersion);
        if (!computed) {                               // the others aren't tried, and the page of results says so
            Log("drvInit エラー");
            _error->Tell("drvInit エラー");
            GetViews()->BackView();
            co_return;
        }
        shared.results[i] = computed->result;
    }
    GetViews()->ChangeView<SimulatorResultView>();
}

// ---- How they ended ------------------------------------------------------------------------------------------------

void SimulatorResultView::OnClickMatch(int step) {
    sharedBy(*this).Step(step);
    OnChange();
}

void SimulatorResultView::OnChange() {
    const auto& shared = sharedBy(*this);
    // Computed and Reported look up the match with at(), which throws if there is none.
    if (shared.matches.empty()) return;
    const auto& match = shared.matches[shared.matchIndex];
    _clientText->SetText(shared.Computed());
    _serverText->SetText(shared.Reported());
    _matchIndexText->SetText(Format("{0} / {1}", shared.matchIndex + 1, shared.matches.size()));
    _userIdText->SetText(std::to_string(match.userId));
    _matchSettingIdText->SetText(std::to_string(match.category));
    _logIdText->SetText(match.logId ? std::to_string(match.logId) : "-----");
}

}    // namespace match_simulator
