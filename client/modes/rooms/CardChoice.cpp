/*
 * Shows the chosen card against the places of the mode's formation and takes the player on into a
 * room. Setup builds the markers first, because showCard judges the card by the places they stand
 * for. Once the screen has appeared, and again on request, refresh asks which places are taken.
 * Entry runs through canPlay and then enter, and the busy token taken at its start keeps refresh,
 * card change and the back button out until it ends.
 */
#include "client/modes/rooms/CardChoice.h"

#include "client/cards/list/CardListCommon.h"
#include "client/cards/views/CardInfoView.h"
#include "client/common/Constants.h"
#include "client/common/cards/OwnCard.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/MenuManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Formation.h"
#include "client/net/HxTime.h"
#include "client/sound/Sound.h"
#include "client/store/recovery/NBDialogHealManager.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

using namespace Qm;
using enum SceneManager::Action;
using TeamRooms::Answered;
using Tonvi::AudioManager::Play;

STORED(CardChoice, _card, _points, _pitch, _marker, _formationName, _cost, _entryButton, _errorMessage)
HANDLERS(CardChoice, OnClickChangeCard, OnClickEntry, OnClickUpdate, OnClickBackButton)

// The card list has left the one that was chosen there. Who is too late sees it without places for it, until he is told.
Answer<bool> CardChoice::Setup() {
    _points->SetActive(false);
    _marker->Owner()->SetActive(false);
    const std::uint32_t formation = mode().formation();
    // Without a formation there is no name and no marker. _places then stays empty, so showCard
    // disables entry but shows no error message.
    if (formation) _formationName->SetText(MasterData::Formation[formation].FormationName());
    if (formation) for (const auto& spot : RoleSpots(_points).Of(formation)) {
        const auto marker = Spawn(*_marker->Owner(), _pitch);
        marker->SetName("Marker" + std::to_string(spot.place));
        marker->Place().SetPosition({spot.at.x, spot.at.y, 0});
        marker->SetActive(true);
        _places.push_back({spot, marker->Get<TBnxMarkerObj>()});
    }
    // A valid choice from the card list comes first; otherwise the card that is remembered for
    // this mode is used.
    const auto chosen = CardListCommon::SelectUserCardId();
    _userCardId = TeamRooms::IsValidUserCardId(chosen) ? chosen : TeamRooms::LoadCurrenUserCardId(mode());
    mode().keepBrought({_userCardId});
    showCard();
    showCost();
    // False if neither source gave a card.
    co_return _userCardId != 0;
}

void CardChoice::OnAppearSceneEnd() { Start(refresh()); }

void CardChoice::showCard() {
    const auto card = CardUtil::GetUserCard(_userCardId);
    _card->Show(card);
    const auto aptitudes = MasterData::Card[card.CardId()].GetPosApts();
    // One place with a GOOD aptitude is enough; lesser aptitudes don't count.
    const bool suits = std::ranges::any_of(_places, [&](auto& place) { return aptitudes[place.spot.role] == CSDEF::CARD::ROLE_APPROPRIATENESS::GOOD; });
    _entryButton->SetInteractable(suits);
    _errorMessage->SetActive(!suits && !_places.empty());
}

void CardChoice::showCost() {
    const Color shortOf = Color::Bytes(255, 90, 0);
    _cost->SetText(std::to_string(mode().cost()));
    // The stamina is worked out for the present moment, so the colour holds only until it's
    // painted again.
    _cost->SetColor(ExUserWork::GetNowBp(WorkData::Work::User(), HxTime::GetNowJST()) < mode().cost() ? shortOf : Color());
}

void CardChoice::OnClickUpdate() {
    Play(SoundManager::SE_OK);
    Start(refresh());
}

Routine CardChoice::refresh() {
    // Has to be asked before the token is taken, or it would find its own. A second request during
    // a running one is dropped, not queued.
    if (IsBusy()) co_return;
    const auto busy = _busy.Take(), still = MenuManager::TakeNonInteractable();
    co_await showFreePlaces();
}

// Who makes a room finds it empty.
Routine CardChoice::showFreePlaces() {
    if (!mode().way.isHost) {
        const Answered there = co_await mode().look(mode().way.code);
        // After a failure the markers stay as they were. Only a definite NO is told to the player
        // and leads him back.
        if (there == Answered::FAILED) co_return;
        if (there == Answered::NO) {
            co_await DialogManager::Instance()->Tell(mode().gone.title, mode().gone.message);
            co_return go(Back);
        }
    }
    const auto members = mode().members();
    // Members are looked up by the number of the place, not by its role, as several places can
    // share a role.
    for (const auto& place : _places)
        place.marker->SetType(members.contains(place.spot.place) ? TBnxMarkerObj::Type::Crowded : TBnxMarkerObj::Type::Empty);
}

void CardChoice::OnClickChangeCard() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    CardListCommon::SetSelectCardMode(_userCardId, CardListCommon::Mode::ExtSelect);
    go(Ahead, SceneNames::kCardListTop);
}

Answer<bool> CardChoice::canPlay() {
    bool fits = false;
    // The dialog reports through the callback, and fits stays false unless it says NoProblem.
    // Awaiting it keeps the captured local alive meanwhile.
    co_await DialogManager::Instance()->ShowCardOverDialog({this, [&fits](auto result) { fits = result == DialogManager::CARDOVER_RESULT::NoProblem; }}, true);
    // The stamina dialog comes only after the first check has passed, since && stops at false.
    co_return fits && co_await NBDialogHealManager::ShowHealDialog(Constants::Menu::Match::CostType::BP, mode().cost(), false);
}

// Who is looked for doesn't just go away.
Routine CardChoice::OnClickEntry() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take(), still = MenuManager::TakeNonInteractable();
    Play(SoundManager::SE_SELECT);
    // The cost is painted again on either outcome, because the stamina can have been refilled in
    // the dialog.
    if (!co_await canPlay()) co_return showCost();
    showCost();
    co_await enter();
}

Routine CardChoice::enter() {
    const bool isHost = mode().way.isHost;
    // YES goes on to the lobby and FAILED stays here without a further message. On NO a host also
    // stays after the message and can try again, while a guest is led away by leaveRefused.
    const Answered answer = co_await mode().goIn(_userCardId);
    if (answer == Answered::YES) co_return go(Ahead, mode().lobby);
    if (answer == Answered::FAILED) co_return;
    const auto text = isHost ? mode().cantMake : mode().cantEnter;
    co_await DialogManager::Instance()->Tell(text.title, text.message);
    if (!isHost) leaveRefused();
}

void CardChoice::OnClickBackButton() {
    if (!IsBusy()) go(Back);
}
