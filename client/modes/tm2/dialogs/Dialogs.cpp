/*
 * Opens the cup's dialogs, keeps them to one of each kind and leads each from loading to closing.
 * A button's DialogOpener passes its ClickBlock and calls Dialogs::Show, which loads the layout,
 * spawns it and waits for DialogBaseObj::Show. That runs Setup and Init before the dialog opens,
 * and Fill follows from OpenPostProcess. Since each of these routines waits for the next, the
 * button's block and the entry in the set of open kinds last until the dialog has closed.
 */
#include "client/modes/tm2/dialogs/Dialogs.h"

#include "client/assets/Assets.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/dialog/MessageDialog.h"
#include "client/framework/scene/ScreenBlock.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/modes/tm2/Requests.h"
#include "client/modes/tm2/Selectors.h"
#include "client/platform/WebViewManager.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Pointer.h"

#include <set>

using namespace Qm;
using Tonvi::AudioManager::Play;

namespace tm2 {

STORED(DialogBaseObj)
HANDLERS(DialogBaseObj, OnClick)
STORED(DialogOpener)
HANDLERS(DialogOpener, OnClickDialog, OnClickRanking)

// ---- One thing at a time -------------------------------------------------------------------------------------------

bool ClickBlock::Accept(const char* sound) const {
    // A tap with a second finger down is refused too. Either way there is a sound, so call this
    // once for each tap.
    const bool isAccepted = !IsBlocked() && Pointers::TouchCount() < 2;
    Play(isAccepted ? sound : SoundManager::SE_NG);
    return isAccepted;
}

// The button needs a ClickBlock above it, as the result is dereferenced at once.
ClickBlock& ClickBlock::Of(const Component& button) { return *button.Owner()->GetAbove<ClickBlock>(); }

// ---- A dialog ------------------------------------------------------------------------------------------------------

// It doesn't stay over the next screen.
void DialogBaseObj::OnCreated() { SceneManager::Instance()->OnSceneRequested.Add({this, &DialogBaseObj::leave}); }

void DialogBaseObj::leave(SceneManager::Action, ScenePath, ScenePath) {
    // Requests reach the dialog from its creation on, even when it isn't open.
    if (!IsOpen()) return;
    Play(SoundManager::SE_CANCEL);
    CloseImmidiate();
}

Routine DialogBaseObj::Show() {
    auto spinner = SpinnerManager::Take();
    Selector::SetAll(Owner());
    co_await Setup();
    co_await Init();
    // Given back before opening, so that the spinner covers only the preparation.
    spinner = {};
    co_await Open({.isTournament = true});
    // Whoever shows the dialog relies on this wait: Dialogs::Show deletes it right afterwards.
    co_await Until([this] { return !IsOpen(); });
}

Routine DialogBaseObj::OpenPostProcess() {
    co_await DialogBase::OpenPostProcess();
    co_await Fill();
}

void DialogBaseObj::OnClick() {
    if (Accept()) Start(Close(true));
}

bool DialogBaseObj::leaveFor(const char* scene) {
    if (!Accept()) return false;
    // Closing isn't done here: the request comes back through OnSceneRequested to leave.
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, scene);
    return true;
}

Routine DialogBaseObj::offerSupport(WorkData::Common::OtherUserWork user) {
    const auto busy = Take();
    // If nobody is left in the list, a message tells why, with a text of its own for the player's
    // own entry.
    const auto users = AfterMatch::NotSupported(std::vector{user});
    if (!users.empty()) co_return co_await DispSupporterWindow(users);
    auto look = MessageDialog::Option::Default();
    look.isTournament = true;
    const bool isSelf = user.UserId() == WorkData::Work::User().UserId();
    co_await Qm::DialogManager::Instance()->Ask({.message = TextResources::GetText(isSelf ? "TXT_TM__00149" : "TXT_TM__00150"), .title = TextResources::GetText("TXT_SL__00020"), .option = look});
}

// ---- What opens them -----------------------------------------------------------------------------------------------

void DialogOpener::OnClickDialog(int dialog) {
    if (ClickBlock::Of(*this).Accept()) Start(open(dialog));
}

void DialogOpener::OnClickRanking(int stage) {
    // Written before the dialog opens, because its Setup reads the stage from there.
    CacheManager::DispStageDialogRank = STAGE(stage);
    const bool isFinal = CacheManager::DispStageDialogRank == STAGE::FINAL_FN || CacheManager::DispStageDialogRank == STAGE::FINAL_FT;
    OnClickDialog(int(isFinal ? DIALOG::RANK_FINAL : DIALOG::RANK_QUALIFIERS));
}

Routine DialogOpener::open(int dialog) {
    const auto busy = ClickBlock::Of(*this).Take();
    co_await Dialogs::Show(DIALOG(dialog));
}

// ---- All of them ---------------------------------------------------------------------------------------------------

namespace {

// Holds a kind from the start of its loading, not only once it's seen.
std::set<DIALOG> open;

// Also closes it if who has opened it has gone.
struct Shown {
    DIALOG kind;
    Ref<DialogBaseObj> dialog;

    explicit Shown(DIALOG dialog) : kind(dialog) { open.insert(kind); }
    Shown(const Shown&) = delete;
    // Runs at each end of Dialogs::Show, also if the layout can't be loaded or the routine is
    // dropped halfway. The dialog may be empty then.
    ~Shown() {
        open.erase(kind);
        if (dialog) dialog->Delete();
    }
};

}    // namespace

bool Dialogs::IsAnyOpen() { return !open.empty(); }

Routine Dialogs::Show(DIALOG dialog) {
    // In the order of DIALOG, whose value is the index, so a new kind needs its entry at the same
    // place. SCHEDULE is 1 and gives the folder "schedule" and the asset "DialogScheduleObj".
    constexpr struct { const char *bundle, *asset; } ALL[] = {
        {"menu", "Menu"}, {"schedule", "Schedule"}, {"watch", "Watch"}, {"rank_final", "RankFinal"}, {"special", "Special"}, {"score", "Score"},
        {"result", "Result"}, {"history", "HistoryTm"}, {"gacha", "Gacha"}, {"entry", "Entry"}, {"rank_qualifiers", "RankQualifiers"}, {"gift", "Gift"}};
    if (open.contains(dialog)) co_return;
    // Nothing is awaited between the check and this entry, so two calls can't both get past it for
    // one kind.
    Shown shown(dialog);
    const auto blocked = BlockScreens();           // also while it loads: nothing else may begin below it
    auto spinner = SpinnerManager::Take();
    const auto& [bundle, asset] = ALL[std::size_t(dialog)];
    const auto blueprint = co_await Assets::LoadBlueprint(Format("qm/menu/match/tm2/dialog/{0}/qm_menu_match_tm2_dialog_{0}_base", bundle), Format("Dialog{0}Obj", asset));
    if (!blueprint) co_return;
    shown.dialog = Spawn(*blueprint, {})->Get<DialogBaseObj>();
    spinner = {};
    co_await shown.dialog->Show();
}

Routine Dialogs::ShowPage(std::string page) {
    const auto taikai = DataManager::GetModeWork();
    // Without a cup there are no numbers for the address, so no page is opened.
    if (!taikai.Exists()) co_return;
    WebViewManager::OpenWebViewSite(Format(page, taikai.TmId(), taikai.TmNo()));
    co_await Until([] { return !WebViewManager::IsWebViewOpen(); });
}

}    // namespace tm2
