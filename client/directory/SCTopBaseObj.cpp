/*
 * Runs the screen on which the player fills the ten places of the stamp deck. Setup links the
 * hand, the list and the filter dialog; each drop then changes _deck and redraws places and list.
 * Saving, filtering and leaving are coroutines that hold _busy until they end, and their handlers
 * start nothing while IsBusy is true. Both ways out, the back button and the menu, ask mayLeave,
 * which puts a question if there are unsaved changes.
 */
#include "client/directory/SCTopBaseObj.h"

#include "client/common/widgets/lists/CellGrid.h"
#include "client/directory/SCDialogCategoryObj.h"
#include "client/directory/StampHand.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/dialog/SharedWindow.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/text/TextResources.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/options/FirstExplainManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"

using namespace Qm;
using TextResources::GetText;
using Tonvi::AudioManager::Play;

STORED(SCTopBaseObj, _deckPlaces, scrollView, _hand, buttonSave, buttonFilterOff, buttonFilterOn, arrowLeft, arrowRight, _none)
HANDLERS(SCTopBaseObj, OnClickButtonSave, OnClickCategory, OnClickBackButton)

constexpr char BUNDLE_PATH_SC_BASE[] = "qm/menu/stamp/menu_stamp";
constexpr int DIALOG_HEIGHT = 300;

Answer<bool> SCTopBaseObj::Setup() {
    // Comes first because showList reads the dialog's states. If it can't be made, Setup answers
    // false before any callback is linked.
    const auto dialog = co_await MakeDialog(Owner(), BUNDLE_PATH_SC_BASE, "SCDialogCategoryObj");
    if (!dialog) co_return false;
    _category = dialog->Owner()->Get<SCDialogCategoryObj>();
    _deck = StampDeck(WorkData::Work::User().StampDeck().GetStampIds());
    _hand->Dropped.Add({this, &SCTopBaseObj::onDropped});
    showDeck();
    showList();
    TransitionLeader::callbackExecBeforeChangeScene = {this, &SCTopBaseObj::beforeChangeScene};
    co_return true;
}

void SCTopBaseObj::OnAppearSceneEnd() { Start(explain()); }

Routine SCTopBaseObj::explain() {
    constexpr std::uint32_t STAMPS = 15;
    const auto busy = _busy.Take();
    co_await FirstExplainManager::ShowExplain(STAMPS);
}

// ---- What is shown ---------------------------------------------------------------------------------------------------

void SCTopBaseObj::showDeck() {
    // Each place learns its index, which comes back through Dropped as the place for Put. at()
    // throws if there are more than ten places.
    for (std::size_t place = 0; place < _deckPlaces.size(); ++place) _deckPlaces[place]->Init(_hand, _deck.All().at(place), int(place));
    // IsChanged compares with the saved deck: two stamps swapped and swapped back leave nothing to
    // save.
    buttonSave->SetInteractable(_deck.IsChanged());
}

void SCTopBaseObj::showList() {
    _stamps = StampPacks::OwnStamps();
    // With the states {1: true, 2: false}, stamps of pack 2 go, while those of pack 1 and of an
    // unlisted pack 3 stay.
    std::erase_if(_stamps, [states = _category->GetStatePack()](std::uint32_t stamp) {
        const auto pack = states.find(StampPacks::PackOf(stamp));
        return pack != states.end() && !pack->second;      // new ones may have come meanwhile
    });
    scrollView->Show(int(_stamps.size()), {this, &SCTopBaseObj::fillCell});
    _none->SetActive(_stamps.empty());
    buttonFilterOn->SetActive(_category->IsFilter());
    buttonFilterOff->SetActive(!_category->IsFilter());
}

void SCTopBaseObj::fillCell(Ref<Object> cell, int index) {
    const auto stamp = cell->Get<SCTopStampElementObj>();
    stamp->Init(_hand, _stamps.at(std::size_t(index)));
    stamp->SetFrame(_deck.Has(stamp->StampId()));
}

// Arrows tell where there is more.
void SCTopBaseObj::OnUpdate() {
    constexpr float NEAR = 40;                     // units from an end
    const auto scroll = scrollView->Owner()->Get<ScrollView>();
    // The content moves to the left as the list scrolls, hence the minus. At x = -30 with 500
    // hidden, 30 are passed and 470 remain, so just the right arrow shows.
    const float passed = -scroll->Content()->Place().AnchoredPosition().x;
    arrowLeft->SetActive(passed > NEAR);
    arrowRight->SetActive(scroll->Hidden().x - passed > NEAR);
}

void SCTopBaseObj::onDropped(std::uint32_t stampId, int place) {
    _deck.Put(stampId, std::size_t(place));
    showDeck();
    // The frames need it: the stamp that came in gets one, and one that was pushed out loses it.
    scrollView->Refill();
}

// ---- What the player does --------------------------------------------------------------------------------------------

bool SCTopBaseObj::takesTap() const { return !IsBusy() && Pointers::TouchCount() <= 1; }

void SCTopBaseObj::OnClickButtonSave() {
    if (takesTap()) Start(saveDeck());
}

Routine SCTopBaseObj::saveDeck() {
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    const auto& stamps = _deck.All();
    const Net::CommandResult reply = co_await Net::Request(Net::User::SetStampDeck{.StampIds = {stamps.begin(), stamps.end()}});
    if (reply.HasError) co_return;                 // the changes are still there to be saved
    // Makes the saved copy equal to the deck; showDeck then finds no change and disables the
    // button.
    _deck.Save();
    showDeck();
    co_await DialogManager::Instance()->Ask({.message = GetText("TXT_SC__00015"), .backKey = 0, .height = DIALOG_HEIGHT});
}

void SCTopBaseObj::OnClickCategory() {
    if (takesTap()) Start(category());
}

Routine SCTopBaseObj::category() {
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    co_await _category->Open({.showSpinner = true});
    co_await Until([this] { return !_category->IsOpen(); });
    showList();
}

// ---- The way out -----------------------------------------------------------------------------------------------------

Answer<bool> SCTopBaseObj::mayLeave() {
    if (!_deck.IsChanged()) co_return true;
    constexpr int OK = 1;
    // Just the answer 1 lets the player go. The back key gives 0, which means stay.
    co_return OK == co_await DialogManager::Instance()->Ask({.message = GetText("TXT_SC__00006"),
                                                             .templ = DialogManager::TemplateType::CancelOk,
                                                             .title = GetText("TXT_SC__00014"), .backKey = 0, .height = DIALOG_HEIGHT});
}

void SCTopBaseObj::OnClickBackButton() {
    if (!IsBusy()) Start(sceneBack());
}

Routine SCTopBaseObj::sceneBack() {
    const auto busy = _busy.Take();
    Play(SoundManager::SE_CANCEL);
    MainHomeBaseObj::IsShowMenuDefault = true;     // the player came from there
    if (co_await mayLeave()) go(SceneManager::Action::Back);
}

// The menu waits for the answer: while something else is under way it's no.
Routine SCTopBaseObj::beforeChangeScene(std::string, std::function<void(bool)> answer) {
    // Has to be tested before Take, which makes the screen busy itself. Each path calls answer
    // once, as the caller waits for it.
    if (IsBusy()) co_return answer(false);
    const auto busy = _busy.Take();
    answer(co_await mayLeave());
}
