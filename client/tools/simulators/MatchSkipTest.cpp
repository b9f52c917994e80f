/*
 * Fetches one recorded match and computes it on another thread while the screen goes on drawing.
 * The Counter that is passed to the computation writes frames and goals into a shared Progress,
 * and OnUpdate copies them to the labels; its fields are atomic, so neither side needs a lock.
 * _busy keeps fetching and computing from overlapping.
 */
#include "client/tools/simulators/MatchSkipTest.h"

#include "client/tools/debug/DebugCommands.h"
#include "engine/routine/Background.h"
#include "engine/text/Format.h"
#include "engine/text/Number.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace rd_match_skip {

STORED(MatchSkipTestController, _userIdText, _matchCategoryText, _frameText, _scoreText, _epText, _idleButtons)
HANDLERS(MatchSkipTestController, OnClickGetData, OnClickStart)

using match::ComputedMatch;

namespace {

struct Counter : match::ai::IAIParser {
    Progress& progress;

    explicit Counter(Progress& progress) : progress(progress) {}
    void Abort(double) override {}
    void Parse(match::ai::AIMatchInfo& info) override {
        const auto frame = info.MatchInfo.uFrameCount;
        // Frame 0 would pass the modulo test as well, so it is ruled out first.
        if (frame && frame % 1000 == 0) Log(Format("fc:{0}", frame));
        progress.frame = frame;
        for (std::size_t side = 0; side < 2; ++side) progress.score[side] = info.MatchInfo.auScore[side];
    }
};

std::optional<ComputedMatch> compute(const tools::RecordedMatch& match, Progress& progress) {
    Counter counter(progress);
    const auto computed = match::ComputeMatch(match.setup, match.aiVersion, nullptr, &counter);
    if (!computed) return std::nullopt;
    const auto& [home, away] = computed->result.aTeamStats;
    Log(Format("試合結果:{0}-{1} PK:{2}-{3}", home.uInMatchScore, away.uInMatchScore, home.uPKMatchScore, away.uPKMatchScore));
    Log(Format("EP:{0}-{1}", home.uExcitement, away.uExcitement));
    // EP is taken from the finished result, so the screen shows 0-0 until the run is over.
    progress.ep[0] = home.uExcitement, progress.ep[1] = away.uExcitement;
    return computed;
}

}    // namespace

void MatchSkipTestController::OnUpdate() {
    _frameText->SetText(std::to_string(_progress->frame));
    _scoreText->SetText(Format("{0}-{1}", _progress->score[0].load(), _progress->score[1].load()));
    _epText->SetText(Format("{0}-{1}", _progress->ep[0].load(), _progress->ep[1].load()));
    for (const auto button : _idleButtons) button->SetInteractable(_busy.IsFree());
}

Routine MatchSkipTestController::OnClickGetData() {
    // The buttons are switched off by OnUpdate, not by the click itself. A second click that comes
    // before that ends here.
    if (!_busy.IsFree()) co_return;
    const auto busy = _busy.Take();
    const auto number = [](Ref<InputField> field) { return ReadNumber<std::int32_t>(field->GetText()).value_or(0); };
    // With 1 as the limit, just the entry "0" of the reply is looked at.
    auto answer = co_await tools::AskForMatches(
        Qm::Net::DebugDrxs2::Match::GetEndMatchInfo{.UserId = number(_userIdText), .MatchCategoryId = number(_matchCategoryText)}, 1);
    if (!answer.hasAnswer || !answer.isReadable) co_return;
    if (answer.matches.empty()) co_return Log("有効なレスポンスがありません");
    _match = std::move(answer.matches.front());
    Log("GetData success!");
}

Routine MatchSkipTestController::OnClickStart() {
    if (!_busy.IsFree()) co_return;
    const auto busy = _busy.Take();
    Log("start..");
    const auto progress = _progress = std::make_shared<Progress>();    // a run that outlasts the screen by a moment has its own
    // The lambda owns a copy of the match and a share of the Progress, and doesn't use the screen,
    // so it can finish after the screen is gone.
    const auto computed = co_await InBackground([match = _match, progress] { return compute(match, *progress); });
    Log(computed ? "finish.." : "エラー");
}

}    // namespace rd_match_skip
