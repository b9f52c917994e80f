/*
 * Computes recorded matches over and over and checks that the result stays the same.
 * RepeatSettingView collects the matches and the count in the SharedParam of the controller above
 * both views, and RepeatMatchView works through a copy of it. The first result of each match is
 * the measure for its later ones; at the first difference Save() writes the setup and both results
 * to files.
 */
#include "client/tools/simulators/MatchRepeatSimulator.h"

#include "client/tools/debug/DebugCommands.h"
#include "engine/data/Json.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/text/Format.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

#include <cstring>

namespace match_repeat_simulator {

STORED(MatchRepeatSimulatorController)
STORED(RepeatSettingView, _logIdInput, _matchCountInput, _userIdInput, _categoryIdInput, _searchResultLabel, _registeredLabel)
HANDLERS(RepeatSettingView, OnEdit, OnClickSearchLogId, OnClickRegister, OnClickClear, OnClickMatch)
STORED(RepeatMatchView, _messageLabel, _errorsLabel, _logIdLabel, _userIdLabel, _categoryIdLabel, _indexLabel)
HANDLERS(RepeatMatchView, OnClickSuspend)

namespace Match = Qm::Net::DebugDrxs2::Match;
using tools::RecordedMatch;

namespace {

constexpr std::uint32_t AI_VERSION = 1;                // whatever the match was played with

SharedParam& sharedBy(const Component& view) { return view.Owner()->GetAbove<MatchRepeatSimulatorController>()->Shared; }

}    // namespace

bool AreSame(const drvResultData& one, const drvResultData& other) {
    // memcmp also compares padding bytes, which may differ between equal values. The assertion
    // stops the build if the type ever gets any.
    static_assert(std::has_unique_object_representations_v<drvResultData>);
    return std::memcmp(&one, &other, sizeof one) == 0;
}

// The empty last part makes the path end with a separator.
std::filesystem::path GetSaveDirectory() { return Files::DataFolder / "matchrepeatsimulator" / ""; }

std::string Save(const RecordedMatch& match, const std::string& index, const drvResultData& baseData, const drvResultData& resultData) {
    // Put together before the try, so the caller gets this line even if writing fails. The reason
    // is then added to it instead of ending the run.
    const std::string told = Format("error! logid:{0} index:{1}\n", match.logId, index);
    // Matches saved within the same second share a folder; the log id in the file names keeps them
    // apart.
    const auto folder = GetSaveDirectory() / FormatDate(Clock::LocalNow(), "yyyyMMdd_HHmmss");
    const auto save = [&](const char* name, const auto& record) { Files::Write(folder / (std::to_string(match.logId) + name), ToJson(Write(record))); };
    try {
        save("_init.json", match.setup);
        save("_result1.json", baseData);
        save("_result2.json", resultData);
        return told;
    } catch (const std::exception& error) {
        return told + error.what() + "\n";
    }
}

// ---- Which matches, and how often ----------------------------------------------------------------------------------

void RepeatSettingView::OnStart() { _categoryIdInput->SetText(std::to_string(_categoryId)); }

// Reads all four fields whichever has changed. The count goes straight to the shared settings,
// while the ids stay in this view until a button uses them.
void RepeatSettingView::OnEdit() {
    _logId = tools::TakeNumber(_logIdInput, 0);
    _userId = tools::TakeNumber(_userIdInput, 0);
    _categoryId = tools::TakeNumber(_categoryIdInput, 0);
    sharedBy(*this).matchCount = tools::TakeNumber(_matchCountInput, 0);
}

void RepeatSettingView::showRegistered() {
    std::string ids;
    for (auto& match : sharedBy(*this).matches) ids += std::to_string(match.logId) + "\n";
    _registeredLabel->SetText(ids);
}

Routine RepeatSettingView::OnClickSearchLogId() {
    const auto answer = co_await tools::AskForMatches(Match::GetEndMatchInfo{.UserId = _userId, .MatchCategoryId = _categoryId});
    // Leaves the last list on the screen if the search brought nothing usable.
    if (!answer.hasAnswer || !answer.isReadable) co_return;
    std::string ids;
    for (auto& match : answer.matches) ids += std::to_string(match.logId) + "\n";
    _searchResultLabel->SetText(ids);
}

Routine RepeatSettingView::OnClickRegister() {
    // Keeps a match from being listed, and so computed, twice.
    const auto isRegistered = [this] { return std::ranges::count(sharedBy(*this).matches, _logId, &RecordedMatch::logId) > 0; };
    if (isRegistered()) co_return;
    const auto answer = co_await tools::AskForMatches(Match::GetEndMatchInfoById{.LogId = _logId});
    // An id that finds no match adds nothing and stays in its field, where it can be corrected.
    if (!answer.isReadable || answer.matches.empty()) co_return;
    sharedBy(*this).matches.push_back(answer.matches.front());
    _logIdInput->SetText("");                          // for the next one
    showRegistered();
}

void RepeatSettingView::OnClickClear() {
    sharedBy(*this).matches.clear();
    showRegistered();
}

void RepeatSettingView::OnClickMatch() { GetViews()->ChangeView<RepeatMatchView>(); }

// ---- The matches ---------------------------------------------------------------------------------------------------

void RepeatMatchView::OnChange() { if (sharedBy(*this).IsValid() && !_run) _run = Start(run()); }

bool RepeatMatchView::OnBack() {
    GetViews()->ChangeView<RepeatSettingView>();
    return true;
}

Routine RepeatMatchView::run() {
    _suspend = false;
    // A copy, not a reference: the settings can be edited or cleared during the waits below
    // without disturbing the loop.
    const auto shared = sharedBy(*this);
    _messageLabel->SetText("試合中");
    _errorsLabel->SetText("");
    // repeat() answers false only if it was suspended or couldn't compute, and has then set the
    // message itself. A differing result doesn't stop the matches after it.
    for (auto& match : shared.matches) if (!co_await repeat(match, shared.matchCount)) co_return;
    // The label's text is the only record of errors, which is why it is emptied before the loop.
    const bool hasErrors = !_errorsLabel->GetText().empty();
    _messageLabel->SetText(hasErrors ? "エラー有り" : "エラー無し");
    if (hasErrors) _errorsLabel->SetText(_errorsLabel->GetText() + Format("結果出力先:\n{0}", GetSaveDirectory().string()));
}

Answer<bool> RepeatMatchView::repeat(RecordedMatch match, std::int32_t count) {
    std::optional<drvResultData> baseData;
    _logIdLabel->SetText(std::to_string(match.logId));
    _userIdLabel->SetText(std::to_string(match.userId));
    _categoryIdLabel->SetText(std::to_string(match.category));
    // A count of 0 or less computes nothing and passes as without errors.
    for (std::int32_t i = 0; i < count; ++i) {
        _indexLabel->SetText(Format("{0}/{1}", i + 1, count));
        const auto computed = co_await tools::ComputeAgain(match, AI_VERSION);
        // Looked at only after a computation, so a suspension waits for the current one to end.
        // The index in the failure message counts from 0, while the label counts from 1.
        if (!computed || _suspend) {
            _messageLabel->SetText(computed ? "中断しました" : Format("logid:{0} index:{1} drvInitの初期化処理に失敗しました", match.logId, i));
            co_return false;
        }
        // The first result is compared with itself and passes; with a count of 3, the second and
        // third are held against it.
        if (!baseData) baseData = computed->result;
        if (AreSame(*baseData, computed->result)) continue;
        _errorsLabel->SetText(_errorsLabel->GetText() + Save(match, _indexLabel->GetText(), *baseData, computed->result));
        // One difference is enough for a match: its remaining rounds are skipped, and the next
        // match follows.
        break;
    }
    co_return true;
}

}    // namespace match_repeat_simulator
