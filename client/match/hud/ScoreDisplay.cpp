/*
 * Shows the added time and the state of a shoot-out, driven by the events of the match. The
 * regular score removes its object when a shoot-out starts. The shoot-out's display first replays
 * the kicks already recorded, through the same handlers that later events use, so both ways lead
 * to the same lamps and numbers.
 */
#include "client/match/hud/ScoreDisplay.h"

#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/Pitch.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace match::panel {

namespace {

constexpr int HALF_SECONDS = 45 * 60, MAX_SCORE = 99;

}    // namespace

// ---- The match -----------------------------------------------------------------------------------------------------

STORED(MatchPanelScoreComponent, AdditionalTimePanel)
HANDLERS(MatchPanelScoreComponent, OnOurTeamEmblemClicked, OnTheirTeamEmblemClicked)

void MatchPanelScoreComponent::OnStart() {
    AdditionalTimePanel->SetActive(false);
    const auto hub = MatchEventMan::GetInstance();
    // The panel appears after the 45th minute is full, whichever half it is: 2700 seconds still
    // hide it, 2701 show it.
    hub->OnTimeChanged.Add({this, [this](defines::MatchHalf, int time) { AdditionalTimePanel->SetActive(time > HALF_SECONDS); }});
    hub->OnPenaltyShootoutStarted.Add({this, [this] { Destroy(Owner()); }});
}

void MatchPanelScoreComponent::OnOurTeamEmblemClicked() {
    MatchEventMan::GetInstance()->OnShowFormation(TeamTargetEx::GetSide(defines::TeamTarget::Our));
}

void MatchPanelScoreComponent::OnTheirTeamEmblemClicked() {
    MatchEventMan::GetInstance()->OnShowFormation(TeamTargetEx::GetSide(defines::TeamTarget::Their));
}

// ---- The shoot-out -------------------------------------------------------------------------------------------------

STORED(MatchPanelPenaltyShootoutScoreComponent, Scores)

void MatchPanelPenaltyShootoutScoreComponent::OnStart() {
    for (auto& row : Scores) row.ScoreText->SetText("0");
    resetLamps();
    // For each kick the kicker's change comes first, as in play, because that is what clears full
    // lamps before the next kick is entered.
    if (const auto& stats = MatchCommon::Common().Stats)    // the match may have been interrupted among its kicks
        for (auto& [kicker, isSucceeded] : stats->PenaltyShootoutKicks) onKickerChanged(kicker), onKicked(kicker, isSucceeded);
    const auto hub = MatchEventMan::GetInstance();
    hub->OnPenaltyShootoutKickerChanged.Add({this, &MatchPanelPenaltyShootoutScoreComponent::onKickerChanged});
    hub->OnPenaltyShootoutKicked.Add({this, &MatchPanelPenaltyShootoutScoreComponent::onKicked});
}

// Repeated with each update, because all layers come back after a scene.
void MatchPanelPenaltyShootoutScoreComponent::OnUpdate() { MatchPanelMan::SetVisible(PanelLayer::ExcitementPointPanel, false); }

void MatchPanelPenaltyShootoutScoreComponent::resetLamps() {
    // Only the lamps start again; _scores goes on counting.
    _kickCount = {};
    for (auto& row : Scores)
        for (auto& lamp : row.ScoreLamps) lamp.Off->SetEnabled(true), lamp.Failed->SetEnabled(false), lamp.Success->SetEnabled(false);
}

void MatchPanelPenaltyShootoutScoreComponent::onKicked(PlayerID kicker, bool isSucceeded) {
    // False and true become 0 and 1: our side is row 0, the other row 1.
    const std::size_t index = kicker.Side != TeamTargetEx::GetSide(defines::TeamTarget::Our);
    const auto& row = Scores.at(index);
    if (isSucceeded) row.ScoreText->SetText(std::to_string(_scores[index] = std::min(_scores[index] + 1, MAX_SCORE)));
    // The score is already written by now, so a goal still counts when the row has no lamp left.
    if (_kickCount[index] >= row.ScoreLamps.size()) return;
    const auto& lamp = row.ScoreLamps[_kickCount[index]++];
    (isSucceeded ? lamp.Success : lamp.Failed)->SetEnabled(true);
}

// After the regular kicks the lamps begin again.
void MatchPanelPenaltyShootoutScoreComponent::onKickerChanged(PlayerID) {
    // Clearing waits until both rows are full and the next kicker comes, so the last lamp can be
    // seen until then. With five lamps each, 5 and 4 kicks change nothing, while 5 and 5 clear
    // them for the sixth round.
    for (std::size_t i = 0; i < Scores.size(); ++i) if (_kickCount.at(i) < Scores[i].ScoreLamps.size()) return;
    resetLamps();
}

}    // namespace match::panel
