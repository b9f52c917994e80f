/*
 * Owns the shared MatchParam for as long as the screen lives, and switches between the pages that
 * edit it and the match that plays it. The pages change Param().mData directly; Save writes it out
 * on request and on the way back, and does nothing without a valid selection or for an original
 * dump.
 */
#include "client/tools/matchviewer/MatchViewerController.h"

#include "client/framework/scene/SceneNames.h"
#include "client/tools/Views.h"
#include "client/tools/matchviewer/DumpView.h"
#include "client/tools/matchviewer/Dumps.h"
#include "client/tools/matchviewer/FormationView.h"
#include "client/tools/matchviewer/MatchParam.h"
#include "client/tools/matchviewer/MatchView.h"
#include "engine/ui/Button.h"

namespace match_viewer {

STORED(MatchViewerController, _views, _commonView, _matchView, _validButtons)
HANDLERS(MatchViewerController, OnClickStartGame, OnClickSave, OnClickAI, OnClickFormation)

void MatchParam::Save() const { if (IsValid && !IsOrigin) Dumps::SaveEdits(mSelectName, mData); }

// Made before OnStart opens the first page, because Param() dereferences Instance without a check.
void MatchViewerController::OnCreated() { MatchParam::Instance = std::make_unique<MatchParam>(); }
void MatchViewerController::OnDestroyed() { MatchParam::Instance = nullptr; }

void MatchViewerController::OnStart() { _views->ChangeView<DumpView>(); }

void MatchViewerController::OnUpdate() { for (const auto button : _validButtons) button->SetInteractable(Param().IsValid); }

Routine MatchViewerController::OnClickStartGame() {
    // Once a match has hidden the common view, a second start ends here.
    if (!_commonView->IsOn()) co_return;               // two fingers
    _commonView->SetActive(false);
    co_await _matchView->Run();
    _commonView->SetActive(true);
    _views->ReloadView();
}

void MatchViewerController::OnClickBack() {
    // The page on top may use up the step back; otherwise the edits are stored and the screen is
    // left.
    const auto view = _views->PeekHistory();
    if (view && view->OnBack()) return;
    Param().Save();
    leave(Qm::SceneNames::kInitial);                   // the client starts again
}

void MatchViewerController::OnClickSave() { Param().Save(); }
void MatchViewerController::OnClickAI() { _views->ChangeView<DumpView>(); }
void MatchViewerController::OnClickFormation() { _views->ChangeView<FormationView>(); }

}    // namespace match_viewer
