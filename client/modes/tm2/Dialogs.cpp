/*
 * Opens the cup's dialogs one of a kind at a time, and decides whether a tap counts. Dialogs::Show
 * registers the kind, loads its blueprint and spawns the dialog, whose own Show prepares it under
 * a spinner, opens it and waits until it has closed. The set of open kinds is shared with
 * IsAnyOpen, and Shown keeps it right however the routine ends.
 */
#include "client/modes/tm2/Dialogs.h"

#include "client/assets/Assets.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "engine/text/Format.h"
#include "engine/ui/Pointer.h"

#include <set>

using namespace Qm;
using Tonvi::AudioManager::Play;

namespace tm2 {

STORED(DialogBaseObj)
HANDLERS(DialogBaseObj, OnClick)

// ---- One thing at a time -------------------------------------------------------------------------------------------

bool ClickBlock::Accept(const char* sound) const {
    // A second finger on the screen also refuses the tap, and the player hears that.
    const bool isAccepted = !IsBlocked() && Pointers::TouchCount() < 2;
    Play(isAccepted ? sound : SoundManager::SE_NG);
    return isAccepted;
}

ClickBlock& ClickBlock::Of(const Component& button) { return *button.Owner()->GetAbove<ClickBlock>(); }

// ---- A dialog ------------------------------------------------------------------------------------------------------

// It doesn't stay over the next screen.
void DialogBaseObj::OnCreated() { SceneManager::Instance()->OnSceneRequested.Add({this, &DialogBaseObj::leave}); }

Routine DialogBaseObj::Show(DialogOptions how) {
    // Setup may already read the options, so they are stored before it runs.
    options = how;
    auto spinner = SpinnerManager::Take();
    co_await Setup();
    co_await Init();
    // The spinner goes only when both steps are done, just before the dialog appears.
    spinner = {};
    co_await Open({.isTournament = true});
    co_await Until([this] { return !IsOpen(); });
}

Routine DialogBaseObj::OpenPostProcess() {
    co_await DialogBase::OpenPostProcess();
    co_await Fill();
}

void DialogBaseObj::OnClick() {
    if (Accept()) Start(Close(true));
}

// ---- All of them ---------------------------------------------------------------------------------------------------

namespace {

std::set<DIALOG> open;

// Also closes it if who has opened it has gone.
struct Shown {
    DIALOG kind;
    Ref<DialogBaseObj> dialog;

    explicit Shown(DIALOG dialog) : kind(dialog) { open.insert(kind); }
    // A copy would delete the dialog and free its kind while it's still shown.
    Shown(const Shown&) = delete;
    ~Shown() {
        open.erase(kind);
        if (dialog) dialog->Delete();
    }
};

}    // namespace

bool Dialogs::IsAnyOpen() { return !open.empty(); }

Routine Dialogs::Show(DIALOG dialog, DialogOptions options) {
    // Indexed by the value of DIALOG, so both need the same order: SCORE is 5 and finds "score"
    // and "Score", which leads to DialogScoreObj.
    constexpr struct { const char *bundle, *asset; } ALL[] = {
        {"menu", "Menu"}, {"schedule", "Schedule"}, {"watch", "Watch"}, {"rank_final", "RankFinal"}, {"rank_qualifiers", "RankQualifiers"}, {"score", "Score"},
        {"gacha", "Gacha"}, {"entry", "Entry"}, {"special", "Special"}, {"history", "HistoryTm"}, {"result", "Result"}, {"gift", "Gift"}};
    // Has to come before Shown, whose end would otherwise remove the entry of the dialog that is
    // already open.
    if (open.contains(dialog)) co_return;
    Shown shown(dialog);
    auto spinner = SpinnerManager::Take();
    const auto& [bundle, asset] = ALL[std::size_t(dialog)];
    const auto blueprint = co_await Assets::LoadBlueprint(Format("qm/menu/match/tm2/dialog/{0}/qm_menu_match_tm2_dialog_{0}_base", bundle), Format("Dialog{0}Obj", asset));
    if (!blueprint) co_return;
    shown.dialog = Spawn(*blueprint, {})->Get<DialogBaseObj>();
    spinner = {};
    co_await shown.dialog->Show(options);
}

}    // namespace tm2
