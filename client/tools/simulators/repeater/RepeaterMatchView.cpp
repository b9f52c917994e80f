/*
 * Plays one match and tells how it ended. Run starts play as a routine of its own and waits for
 * it, while OnUpdate looks at the fingers and presses the skip button for the user. They meet in
 * _ending: play fills it when there is a result, leave when the match is broken off, and Run reads
 * it once the routine is over.
 */
#include "client/tools/simulators/repeater/RepeaterMatchView.h"

#include "client/match/playback/stage/MatchStageMan.h"
#include "client/tools/PlainMatch.h"
#include "engine/device/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace match_repeater {

STORED(RepeaterMatchView, _seedValueLabel, _homeUserIdLabel, _awayUserIdLabel, _setLabel, _matchLabel, _aiVerLabel)
HANDLERS(RepeaterMatchView, OnClickSuspend)

using match::stage::MatchStageMan;

void RepeaterMatchView::Show(const Shown& match) {
    _seedValueLabel->SetText(std::to_string(match.seed));
    _homeUserIdLabel->SetText(std::to_string(match.homeUserId));
    _awayUserIdLabel->SetText(std::to_string(match.awayUserId));
    _setLabel->SetText(std::to_string(match.set));
    _matchLabel->SetText(std::to_string(match.match));
}

Answer<MatchEnding> RepeaterMatchView::Run(RepeatedMatch match) {
    // The ending starts as FAILED, and stays so if play finishes without a result.
    _ending = {}, _frame = 0, _isSkipped = false;
    _aiVerLabel->SetText(std::to_string(match.setup.aiVersion.uAIVer));
    Owner()->SetActive(true);
    _match = Start(play(std::move(match)));
    co_await _match;
    const MatchEnding ending = _ending;
    Owner()->SetActive(false);
    co_return ending;
}

Routine RepeaterMatchView::play(RepeatedMatch match) {
    const auto result = co_await tools::PlayMatch(Owner(), co_await ConfigOf(std::move(match)));
    if (result) _ending = {MatchEnding::PLAYED, *result};
}

void RepeaterMatchView::OnUpdate() {
    constexpr int SKIP_FRAME = 181;
    if (Input::Fingers() >= 3) return leave(MatchEnding::STOPPED);
    // Frames 1 to 180 only count; the button is first looked for in frame 181, then in each frame
    // until it's found. It's pressed once.
    if (_isSkipped || ++_frame < SKIP_FRAME) return;
    const auto panel = FindObject("SpeedCtrl(Clone)");
    const auto skip = panel ? panel->Find("Skip") : Ref<Object>();
    if (!skip) return;
    _isSkipped = true;
    skip->Get<Button>()->Clicked.Call(skip->Get<Button>());
}

void RepeaterMatchView::leave(MatchEnding::Way way) {
    // Set before the routine is stopped, since Run goes on from there and reads it.
    _ending.way = way;
    if (const auto stages = MatchStageMan::Instance()) stages->Retire();
    _match.Stop();
}

}    // namespace match_repeater
