/*
 * Lets the player rearrange which event deck plays which match, and sends the new order to the
 * server. Setup fills the plates; each Show then reads the stored order into two copies, one to
 * compare with and one to edit, and hangs the plates into the places of the matches. Closing, or
 * leaving by a tap on a plate, first asks about unsaved changes. The handlers share a busy
 * counter, so that a second tap is refused while one is still being worked on.
 */
#include "client/modes/sets/RDDeckSettingPopupObj.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/deck/FormationDataManager.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/sets/RDCommon.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"

STORED(RDDeckPlateObj, _plateBase, _cardIcon, _formationIcon, _alertIcon)
HANDLERS(RDDeckPlateObj, OnPlateButtonClicked)
STORED(RDDeckSettingPopupObj, _deckPlates, _plateRoots, _changeButtons, _viewModeRoot, _editModeRoot, _saveButton)
HANDLERS(RDDeckSettingPopupObj, OnChangeButtonClicked, OnSaveButtonClicked, OnCloseButtonClicked)

using namespace Qm;
using Tonvi::AudioManager::Play;
using WorkData::Work;

// ---- A deck --------------------------------------------------------------------------------------------------------

void RDDeckPlateObj::Setup(std::uint32_t deckId, bool isShared, Callback<std::uint32_t> onClicked) {
    // A deck without a usable captain falls back to zeros; then no formation picture is loaded.
    const auto deck = RDCommon::GetDeckInfo(deckId).value_or(RDCommon::DeckInfo());
    _deckId = deckId;
    _onClicked = std::move(onClicked);
    _plateBase->SetValue(RDCommon::ConvSeqNoFromEventDeckId(deckId));
    _cardIcon->SetMasterCard(deck.cardId, deck.isKira);
    _alertIcon->SetActive(isShared);
    // Hidden first, so that a plate that is set up again for such a deck doesn't keep the earlier
    // icon.
    _formationIcon->SetEnabled(false);
    if (deck.formationId) ShowPicture(_formationIcon, TextureLoader::FormationIconAgent::Load(deck.formationId));
}

// ---- Their order ---------------------------------------------------------------------------------------------------

void RDDeckSettingPopupObj::Setup() {
    const auto ids = RDCommon::GetEventDeckIds(), shared = RDCommon::GetDuplicateEventDeckIds();
    // Stops at the shorter list, as the player may have fewer event decks than there are plates,
    // or more.
    for (std::size_t i = 0; i < std::min(ids.size(), _deckPlates.size()); ++i)
        _deckPlates[i]->Setup(ids[i], std::ranges::find(shared, ids[i]) != shared.end(), {this, &RDDeckSettingPopupObj::onDeckPlateClicked});
}

// Both copies start out equal, so nothing is dirty, and changes that were given up last time are
// gone. Ids beyond the three places are ignored.
void RDDeckSettingPopupObj::readOrder() {
    std::size_t match = 0;
    for (const auto deck : Work::Mode().Rd().EventUser().DeckIds()) if (match < _initDeckIds.size()) _initDeckIds[match++] = deck.Value();
    _editDeckIds = _initDeckIds;
    _lockMode = RDCommon::GetEventState() != EventCommon::State::Event ||
                std::ranges::any_of(_initDeckIds, [](auto deck) { return Work::User().Decks()[deck].IsLocked(); });
}

void RDDeckSettingPopupObj::showOrder() {
    // Plates keep their deck for good and just change their parent. They are found by deck id, so
    // the order of _deckPlates doesn't matter here.
    for (std::size_t match = 0; match < _plateRoots.size(); ++match)
        for (auto& plate : _deckPlates) if (plate->DeckId() == _editDeckIds[match]) plate->Owner()->SetParent(_plateRoots[match], Keep::LOCAL);
    _viewModeRoot->SetActive(_lockMode);
    _editModeRoot->SetActive(!_lockMode);
    _changeButtons->SetInteractable(!_lockMode);
    // Swapping and swapping back restores the initial order, and the button goes dead again.
    _saveButton->SetInteractable(isDirty());
}

// The order has to be read before it's shown, since showOrder depends on the ids and on the lock.
Routine RDDeckSettingPopupObj::Show() {
    readOrder();
    showOrder();
    open();
    co_await closing();
}

// The id names a gap between neighbours: with 8, 9, 10, id 0 gives 9, 8, 10 and any other id gives
// 8, 10, 9.
void RDDeckSettingPopupObj::OnChangeButtonClicked(int id) {
    if (isRefusing() || _lockMode) return;
    Play(SoundManager::SE_OK);
    const std::size_t first = id ? 1 : 0;
    std::swap(_editDeckIds[first], _editDeckIds[first + 1]);
    showOrder();
}

Routine RDDeckSettingPopupObj::OnSaveButtonClicked() {
    if (isRefusing() || _lockMode) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    // The request goes by deck, not by match: it wants the place of each deck, with the decks in
    // ascending order of id. An edited order of 9, 8, 10 is sorted to 8, 9, 10 and sent as places
    // 1, 0, 2.
    const auto placeOf = [this](std::uint32_t deck) { return CSDEF::RD::ORDER(std::ranges::find(_editDeckIds, deck) - _editDeckIds.begin()); };
    Order decks = _editDeckIds;
    std::ranges::sort(decks);
    const auto reply = co_await Net::Request(Net::Mode::Rd::SetEventDeckOrder{
        .EventDeck1Order = placeOf(decks[0]), .EventDeck2Order = placeOf(decks[1]), .EventDeck3Order = placeOf(decks[2])});
    // After an error the popup stays open with the edited order, so the player can try again.
    if (!reply.HasError) co_await close();
}

// ---- On ------------------------------------------------------------------------------------------------------------

Answer<bool> RDDeckSettingPopupObj::discardConfirmProc() {
    constexpr int YES = 1;
    // Without changes there is no question, and the caller goes on at once.
    if (!isDirty()) co_return true;
    co_return YES == co_await DialogManager::Instance()->Ask(
        {.message = TextResources::GetText("TXT_RD__00022"), .templ = DialogManager::TemplateType::NoYes, .title = TextResources::GetText("TXT_RD__00021"),
         .size = DialogManager::SizeType::Small, .option = MessageDialog::Option::SpacedLeft()});
}

Routine RDDeckSettingPopupObj::OnCloseButtonClicked() {
    if (isRefusing()) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    if (co_await discardConfirmProc()) co_await close();
}

Routine RDDeckSettingPopupObj::onDeckPlateClicked(std::uint32_t deckId) {
    if (isRefusing()) co_return;
    auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    if (!co_await discardConfirmProc()) co_return;
    // Set before the scene is requested, so that the formation screen can open with the tapped
    // deck.
    FormationDataManager::ShowFirstDeckId = deckId;
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kFormationMain);
    // Ending here would release busy, and further taps would be taken while the scene changes.
    co_await Until([] { return false; });              // it leaves with the screen
}

void RDDeckSettingPopupObj::OnBackKeyRecieved() {
    if (isRefusing()) Play(SoundManager::SE_NG);
    else Start(OnCloseButtonClicked());
}
