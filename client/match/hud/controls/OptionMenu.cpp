/*
 * Lets the player switch options during a match, and opens and closes the menu that holds them.
 * The button spawns the menu once, hidden, and a tap activates it; the menu then refreshes its
 * rows and notes in _before what was chosen. A tap on a row goes through Choose, which stores the
 * option and makes it work. Return saves and closes, while cancel, the back action and the end of
 * the first half or the match put the noted values back through the same Choose.
 */
#include "client/match/hud/controls/OptionMenu.h"

#include "client/framework/text/TextResources.h"
#include "client/match/hud/MatchPanelMan.h"
#include "client/match/hud/challenge/ChallengeDialog.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/scene/formation/MatchSceneDialogFormationObj.h"
#include "client/sound/Sound.h"
#include "engine/asset/Blueprint.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

namespace match::panel {

using MatchOption::Choice;
using stage::MatchStageMan;

// ---- A row -----------------------------------------------------------------------------------------------------------

STORED(MatchPanelOptionRowComponent, Choice, IsTurned, Button1Disabled, Button1Enabled, Button2Disabled, Button2Enabled)
HANDLERS(MatchPanelOptionRowComponent, OnClicked)

void MatchPanelOptionRowComponent::Refresh() const {
    // Without a config nothing is shut. Options other than the two named here have no switch in
    // the config, so panel stays null for them.
    const auto& config = MatchCommon::Common().Config;
    const char* panel = Choice == Choice::Stamp ? "StampSender" : Choice == Choice::DoubleSpeedPlayback ? "SpeedCtrl" : nullptr;
    const bool isShut = panel && config && !config->GetBool(true, {"match", "panel", panel, "enable"});    // this match doesn't have it
    // IsTurned swaps the meaning of the two buttons. With double speed on and IsTurned set, true
    // != true gives false, so the second button is shown as chosen; without IsTurned it would be
    // the first.
    const bool first = MatchOption::IsChosen(Choice) != IsTurned;
    Button1Enabled->SetActive(first && !isShut);
    Button1Disabled->SetActive(!first || isShut);
    Button2Enabled->SetActive(!first && !isShut);
    Button2Disabled->SetActive(first || isShut);
    // A shut row shows both of its disabled pictures, and the group keeps either button from being
    // tapped.
    GetOrAdd<CanvasGroup>(Owner())->SetInteractable(!isShut);
}

void MatchPanelOptionRowComponent::Choose(bool on) {
    // Stored first, because Refresh below reads the option back from MatchOption.
    MatchOption::Choose(Choice, on);
    if (Choice == Choice::Stamp) MatchEventMan::GetInstance()->InvokeStampDispChanged(on);
    const auto man = MatchStageMan::Instance();
    // Worked out from the default speed, not the present one, so repeated taps can't add up: a
    // default of 1.5 gives 3 when on and 1.5 when off. Without a stage the option is merely
    // stored.
    if (Choice == Choice::DoubleSpeedPlayback && man) man->SetSpeed(playback::DefaultPlaybackSpeed() * (on ? 2 : 1));
    Refresh();
}

// ---- The menu --------------------------------------------------------------------------------------------------------

STORED(MatchPanelOptionComponent, RetireText, RetireButtonLabel, WatchRetireButtonLabel)
HANDLERS(MatchPanelOptionComponent, OnReturnClicked, OnCancelClicked, OnRetireClicked, OnPlaySE)

void MatchPanelOptionComponent::OnEnabled() {
    const auto& config = MatchCommon::Common().Config;
    const std::string own = config ? config->GetString("", "match/dialog/retire/open") : "";
    // The match's own text id goes first, then the one for watching, then the usual one.
    RetireText->SetText(Qm::TextResources::GetText(!own.empty() ? own : playback::WatchMode() ? WatchRetireButtonLabel : RetireButtonLabel));
    // Emptied at each opening, so that cancel goes back to this opening and not to an earlier one.
    _before.clear();
    for (const auto row : Owner()->GetBelow<MatchPanelOptionRowComponent>(Among::ALL)) {
        row->Refresh();
        _before.emplace_back(row, row->IsChosen());
    }
}

void MatchPanelOptionComponent::OnReturnClicked() {
    // The rows have already taken effect, so all that is left is to save them.
    MatchOption::Save();
    Owner()->SetActive(false);
}

void MatchPanelOptionComponent::OnCancelClicked() {
    // Going through Choose also undoes the effects, such as the stage's speed. Rows that are as
    // they were are passed over, so no event is sent for them.
    for (auto& [row, chosen] : _before) if (row->IsChosen() != chosen) row->Choose(chosen);
    Owner()->SetActive(false);
    Util::ForcedCloseDialog();
}

void MatchPanelOptionComponent::OnRetireClicked() { MatchStageMan::Instance()->ShowRetireDialog(); }
void MatchPanelOptionComponent::OnPlaySE(std::string label) { Tonvi::AudioManager::Play(label); }

// ---- Its button ------------------------------------------------------------------------------------------------------

STORED(MatchPanelOptionButtonComponent, MenuPanel)
HANDLERS(MatchPanelOptionButtonComponent, OnOpenClicked, OnPlaySE)

void MatchPanelOptionButtonComponent::OnCreated() {
    // Without a blueprint _menu stays empty, and IsOpen and OnOpenClicked both allow for that.
    if (!MenuPanel) return;
    const auto menu = Spawn(*MenuPanel);
    _menu = menu->Get<MatchPanelOptionComponent>();
    menu->SetActive(false);
    // The binder is shared, so targets set for another panel are cleared before the menu is bound.
    MatchPanelMan::Binder().ResetAllTarget();
    MatchPanelMan::Binder().BindValue(menu);
    MatchPanelMan::AddUI(PanelLayer::OptionMenu, menu);

    const auto hub = MatchEventMan::GetInstance();
    // Lets the button work again after the first half's end has shut it off.
    hub->OnSetplayStarted.Add({this, [this](PlayerID, CSDEF::MATCH::SETPLAY) { _allowClick = true; }});
    hub->OnOutOfPlayStarted.Add({this, [this](playback::OutOfPlayCause cause) {
        if (cause != playback::OutOfPlayCause::Timeup1stHalf && cause != playback::OutOfPlayCause::MatchEnd) return;
        // Closed as by cancel: changes not yet confirmed with return are taken back.
        if (IsOpen()) _menu->OnCancelClicked();
        _allowClick = false;
    }});
    _back = MatchPanelMan::ListenToBack(PanelLayer::OverlayedHUD, [this] {
        const auto man = MatchStageMan::Instance();
        // While the retire dialog is up, or the menu is closed, the back action isn't used here.
        if (!IsOpen() || (man && man->IsRetireDialogShown())) return false;
        _menu->OnCancelClicked();
        return true;
    });
}

void MatchPanelOptionButtonComponent::OnDestroyed() {
    // The listener uses _menu, so it's let go before the menu is destroyed.
    _back = nullptr;
    if (_menu) Destroy(_menu->Owner());
}

bool MatchPanelOptionButtonComponent::IsOpen() const { return _menu && _menu->Owner()->IsActive(); }

void MatchPanelOptionButtonComponent::OnOpenClicked() {
    const auto challenges = FindFirst<MatchPanelChallengeDialogPanelComponent>();
    const auto formation = FindFirst<MatchScene::MatchSceneDialogFormationObj>();
    // An absent dialog counts as closed. Activating the menu is what leads to OnEnabled, and so to
    // a new _before.
    if (_allowClick && _menu && !(challenges && challenges->IsOpen()) && !(formation && formation->IsOpen())) _menu->Owner()->SetActive(true);
}

void MatchPanelOptionButtonComponent::OnPlaySE(std::string label) { Tonvi::AudioManager::Play(label); }

// ---- The formation -----------------------------------------------------------------------------------------------------

class MatchPanelFormationButtonComponent : public Component {
    COMPONENT(MatchPanelFormationButtonComponent, Component)

    void OnClicked() { MatchEventMan::GetInstance()->InvokeShowFormation2(); }
};
STORED(MatchPanelFormationButtonComponent)
HANDLERS(MatchPanelFormationButtonComponent, OnClicked)

}    // namespace match::panel
