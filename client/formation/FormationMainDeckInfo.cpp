/*
 * Fills one deck page and lets the player rename the deck on it. Show sets the texts, emblem,
 * figures and cards for a deck and remembers its id, by which the name handlers later find the
 * deck. A new name is cleaned while it is typed, sent when typing ends, and then read back from
 * the work data. While it is being saved IsBusy is true, which holds up taps on the screen around
 * it.
 */
#include "client/formation/FormationMainDeckInfo.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/DrxCommon.h"
#include "client/common/cards/UserDeck.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Formation.h"
#include "client/master/tables/Match.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

using namespace FormationDataManager;
using Qm::MasterData;

STORED(FormationMainDeckInfo, _pitch, _FormationDeckParamObj, _ipDeckName, _txtFormationName, _txtClubName, _imgEmblem, _objEditDeckName,
       _objTFormDetailButton)
HANDLERS(FormationMainDeckInfo, OnValueChangeDeckName, OnEndEditDeckName)

void FormationMainDeckInfo::Show(const DeckData& deck, const DeckParam& param, Look look) {
    _ownDeckId = deck.DeckId;
    // The name is open to change only while looking at an own deck, and not for a pravel deck.
    const bool canRename = !look.isEdited && !look.isEnemy && !Qm::UserDeck::isPravelDeck(deck.DeckId);
    _ipDeckName->SetText(look.isEnemy ? "" : deck.WorkDeckData().DeckName());
    _ipDeckName->SetInteractable(canRename);
    _objEditDeckName->SetActive(canRename);
    const auto formation = MasterData::Formation[deck.FormationId];
    _txtFormationName->SetText(std::string(formation.FormationName()));
    _txtClubName->SetText(std::string(MasterData::LeagueTeam[deck.ClubId].TeamNameR()));
    Qm::ShowPicture(_imgEmblem, Qm::TextureLoader::EmblemAgent::Load(deck.ClubId, Qm::TextureLoader::EmblemAgent::Form::SMALL));
    // The button needs levels in the store, which is why Setup of the screen fills them before the
    // first page. On an opponent's page it can be seen but not pressed.
    _objTFormDetailButton->SetActive(formation.IsTFormation() && GetStore().AllFormationMasteryLevel.contains(deck.FormationId));
    _objTFormDetailButton->Get<Button>()->SetInteractable(!look.isEnemy);
    _FormationDeckParamObj->SetParams(param);
    _pitch->Show(deck.DeckUserCardIds, deck.MatchRole[0],
                 {.formationId = deck.FormationId, .deckId = deck.DeckId, .clubId = deck.ClubId, .sort = look.sort, .isEnemy = look.isEnemy});
}

void FormationMainDeckInfo::OnValueChangeDeckName(std::string text) {
    // The field is written only if cleaning changed something, so that setting the text doesn't
    // call for another round.
    if (std::string clean = DrxCommon::CleanName(text); clean != text) _ipDeckName->SetText(std::move(clean));
}

void FormationMainDeckInfo::OnEndEditDeckName(std::string text) {
    const std::string before = GetStore().AllDeckData.at(_ownDeckId).WorkDeckData().DeckName();
    // A blank name, or one entered while another is being saved, gives way to the saved name.
    if (DrxCommon::IsNullOrWhiteSpace(text) || !_saving.IsFree()) return _ipDeckName->SetText(before);
    if (text != before) Start(saveDeckName(text));
}

// A refused name gives way to the old one.
Routine FormationMainDeckInfo::saveDeckName(std::string name) {
    const auto saving = _saving.Take();
    const auto deckId = _ownDeckId;
    [[maybe_unused]] const auto reply = co_await Qm::Net::RequestInTurn(Qm::Net::User::SetDeckName{.DeckId = deckId, .DeckName = name});
    // The page may show another deck by the time the reply comes, and that deck's name must not be
    // overwritten.
    if (deckId == _ownDeckId) _ipDeckName->SetText(Qm::WorkData::Work::User().Decks()[deckId].DeckName());
}
