/*
 * Lets a button open a window with both teams' challenges. The button's component spawns the
 * window when it is created, fills it and leaves it inactive. From then on the window's own
 * ChallengeWatch switches the marks, while the button's component looks at the touch and at the
 * options menu each frame to close the window and to choose which button is seen.
 */
#include "client/match/hud/challenge/ChallengeDialog.h"

#include "client/match/hud/ObjectPanel.h"
#include "client/match/hud/challenge/ChallengeDetail.h"
#include "client/match/hud/controls/OptionMenu.h"
#include "client/match/playback/Pitch.h"
#include "engine/device/Input.h"

namespace match::panel {

using defines::Side, defines::TeamTarget;

// ---- The window ----------------------------------------------------------------------------------------------------

STORED(MatchPanelChallengeDialogComponent, DetailUser, DetailRival)

void MatchPanelChallengeDialogComponent::SetUp() {
    DetailUser->SetUp(TeamTargetEx::GetSide(TeamTarget::Our));
    DetailRival->SetUp(TeamTargetEx::GetSide(TeamTarget::Their));
    // Only our own results count here, and the owner picks the detail: if we do the other team's
    // challenge, DetailRival gets the mark. What the other team does or loses is passed over.
    _watch.emplace([this](Side who, Side owner, bool isCleared) {
        const Side ours = TeamTargetEx::GetSide(TeamTarget::Our);
        if (who != ours) return;
        const auto detail = owner == ours ? DetailUser : DetailRival;
        isCleared ? detail->SetClear() : detail->SetDisable();
    });
}

// ---- The button ----------------------------------------------------------------------------------------------------

STORED(MatchPanelChallengeDialogPanelComponent, Dialog, ButtonOff, ButtonOn)
HANDLERS(MatchPanelChallengeDialogPanelComponent, OnClickOpenDialog)

void MatchPanelChallengeDialogPanelComponent::OnCreated() {
    if (!HasChallenges()) return Destroy(Owner());
    ButtonOn->SetActive(false);
    // Without a blueprint, or without the component on it, _dialog stays null. The button remains,
    // but a click on it does nothing.
    const auto window = Dialog ? Spawn(*Dialog) : nullptr;
    _dialog = window ? window->Get<MatchPanelChallengeDialogComponent>() : nullptr;
    if (!_dialog) return;
    MatchPanelMan::Binder().ResetAllTarget();
    MatchPanelMan::Binder().BindValue(window);
    _dialog->SetUp();                              // after it: both have seals of their own
    MatchPanelMan::AddUI(PanelLayer::ChallengeDialog, window);
    window->SetActive(false);
}

void MatchPanelChallengeDialogPanelComponent::OnStart() { _options = FindFirst<MatchPanelOptionButtonComponent>(Among::ALL); }
void MatchPanelChallengeDialogPanelComponent::OnDisabled() { if (_dialog) _dialog->CloseImmidiate(); }

void MatchPanelChallengeDialogPanelComponent::OnClickOpenDialog() {
    // The check of IsOpenProcess keeps a second click from starting Open again before the first is
    // through.
    if (!_dialog || _dialog->IsOpen() || _dialog->IsOpenProcess() || isUnderOptions()) return;
    Start(_dialog->Open({.showSpinner = true}));
}

bool MatchPanelChallengeDialogPanelComponent::isUnderOptions() const { return _options && _options->IsOpen(); }

// Any touch closes it.
void MatchPanelChallengeDialogPanelComponent::OnUpdate() {
    // Waits for the opening to end, so a touch released during it can't start Close on top of
    // Open.
    if (IsOpen() && !_dialog->IsOpenProcess() && Input::WentUp()) Start(_dialog->Close(true));
    ButtonOn->SetActive(IsOpen());
    // With the options open and the window closed, neither button is shown.
    ButtonOff->SetActive(!IsOpen() && !isUnderOptions());    // its layer lies above them
}

namespace {

struct MatchPanelChallengeDialogConfig : MatchPanelPartConfig { RECORD_ON(MatchPanelPartConfig) };

struct MatchPanelChallengeDialogDisablerConfig : MatchPanelConfig { RECORD_ON(MatchPanelConfig) };

// Runs as the program's globals are set up. The second panel is registered only if the first
// registration returns true.
const bool KNOWN = AddPartPanel<MatchPanelChallengeDialogConfig, MatchPanelChallengeDialogPanelComponent>(PanelLayer::ChallengeDialog) &&
                   AddPanel<MatchPanelChallengeDialogDisablerConfig, DisablerPanel<PanelLayer::ChallengeDialog>>();

}    // namespace

}    // namespace match::panel
