/*
 * Opens the formation screen, and on leaving it makes the deck shown last the current one or the
 * one for the match. begin loads the body and keeps it in _FormationMainBase only if its Setup
 * succeeds, so the other methods test that reference before they use it. Exec reads the chosen
 * deck from the shared store and may start a request, which IsBusy reports until it is done.
 * OnDestroyed then resets the state that lives outside this object.
 */
#include "client/formation/FormationMainController.h"

#include "client/common/cards/UserDeck.h"
#include "client/deck/DeckParam.h"
#include "client/deck/FormationDataManager.h"
#include "client/formation/FormationMainBaseObj.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/match/MatchFormationManager.h"
#include "client/match/setup/MatchMode.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Mission.h"
#include "client/workdata/nodes/User.h"

using namespace Qm;
using CSDEF::DECK::CAT;
using WorkData::Work;

STORED(FormationMainController)
MESSAGES(FormationMainController, OnAppearSceneStart, OnAppearSceneEnd)

Answer<bool> FormationMainController::begin() {
    if (!MatchFormationManager::IsMatch()) SoundManager::PlayBgm(SoundManager::BGM_TYPE::EditMode);
    const auto base = co_await ScreenBody<FormationMainBaseObj>(_root, "qm/menu/match/formation/formation_main", "FormationMainBaseObj3");
    if (!base || !base->Setup()) co_return false;
    _FormationMainBase = base;
    // An opponent's deck is no reason to report, so this is left out where a match allows no
    // editing.
    if (MatchFormationManager::canEdit || !MatchFormationManager::IsMatch()) reportDeckValue();
    // Modes without such a routine leave it empty; otherwise it runs beside the screen, and begin
    // doesn't wait for it.
    if (const auto stay = MatchDataManager::ModeOf(MatchFormationManager::matchType).stayInRoom) Start(stay());
    co_return true;
}

// A mission counts the most that a deck has ever been worth.
void FormationMainController::reportDeckValue() {
    constexpr std::uint32_t DECK_VALUE = 51;
    bool isAsked = false;
    // Working out the value of each deck is spared unless one of the missions counts it.
    for (auto mission : Work::User().Mission().Missions()) isAsked = isAsked || mission.NormaCondCat1() == DECK_VALUE;
    if (!isAsked) return;
    Net::User::MissionMaxDeckValue best;
    for (auto deck : Work::User().Decks()) {
        const auto value = LocalCardData::TotalOf(FormationDataManager::GetDeckParam(deck.DeckId(), true).Param.Now);
        // Event decks don't count. With equal values the later deck wins: of 300, 450 and 450 the
        // third is reported.
        if (!UserDeck::isEventDeck(deck.DeckId()) && value >= best.TotalValue) best = {.DeckId = deck.DeckId(), .TotalValue = value};
    }
    if (best.TotalValue) Start(tellBest(best));
}

Routine FormationMainController::tellBest(Net::User::MissionMaxDeckValue best) { [[maybe_unused]] const auto reply = co_await Net::RequestInTurn(best); }

void FormationMainController::OnAppearSceneStart() {
    const auto menu = MenuManager::Instance();
    menu->SetBarsActive(!MatchFormationManager::IsMatch());
    menu->UpdateFooterMarker();
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
}

void FormationMainController::OnAppearSceneEnd() { if (_FormationMainBase) _FormationMainBase->ExplainScreen(); }

void FormationMainController::OnBackKeyRecieved() {
    if (_FormationMainBase) _FormationMainBase->GoBack();
    else SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}

// Before a match the deck is remembered for matches of its kind; a normal one becomes the current deck, too. Nobody can play
// with an empty one: where the current deck has been cleared, the first one takes its place.
bool FormationMainController::Exec() {
    using WorkData::WorkUtil::IsEmptyDeck;
    const auto decks = Work::User().Decks();
    const std::uint32_t current = Work::User().CurrentDeckId();
    const bool isMatch = MatchFormationManager::IsMatch(), isOwn = _FormationMainBase && (!isMatch || MatchFormationManager::canEdit);
    std::uint32_t shown = FormationDataManager::GetStore().NowSelectDeckId;
    // Outside a match only a normal deck can be played with, in a match whichever is shown,
    // provided it isn't empty.
    const bool canPlay = !IsEmptyDeck(decks[shown]) && (isMatch || decks[shown].DeckCat() == CAT::NORMAL);
    // The first deck steps in only if the current one is empty, too. Outside a match, with an
    // event deck shown and the current deck filled, shown stays as it is and no branch below
    // applies, so the current deck remains.
    if (!canPlay && IsEmptyDeck(decks[current])) shown = std::uint32_t(CSDEF::DECK::ID::NORMAL_1);
    const std::uint32_t before = isMatch ? MatchFormationManager::GetNowSelectedDeckId() : current;
    // Nothing is saved for an opponent's deck, for a choice that hasn't changed, or if the deck to
    // be set is empty.
    if (!isOwn || shown == before || IsEmptyDeck(decks[shown])) return false;
    if (decks[shown].DeckCat() == CAT::NORMAL) _saving = Start(requestSaveCurrentDeck(shown));
    else if (isMatch) MatchFormationManager::SetDeckId(shown);
    // True means that the request is still under way.
    return bool(_saving);
}

Routine FormationMainController::requestSaveCurrentDeck(std::uint32_t deckId) {
    [[maybe_unused]] const auto reply = co_await Net::RequestInTurn(Net::User::SetCurrentDeckId{.CurrentDeckId = deckId});
    // A normal deck is remembered for the match after the reply, while Exec sets other kinds
    // directly, without a request.
    if (MatchFormationManager::IsMatch()) MatchFormationManager::SetDeckId(deckId);
}

void FormationMainController::OnDestroyed() {
    // Both keep their state outside the screen, so it would otherwise still be there at the next
    // visit.
    MatchFormationManager::Init();
    FormationDataManager::clearAllStaticData();
}
