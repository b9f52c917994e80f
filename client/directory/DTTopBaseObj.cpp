/*
 * Runs the directory screen, where the page of a club and the list of one player's cards lie on
 * top of each other and _cardId decides which is seen. Handlers change _cards or the saved
 * settings and then call updateObj, which gathers the settings into _cards and redraws, or
 * showTop, which leaves the player's list as well. Routines that open a dialog hold _busy while it
 * is open, and most handlers do nothing during that time. Setup has to load the ownership flags
 * and set club, mode and season before the first drawing.
 */
#include "client/directory/DTTopBaseObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/cards/views/SortFilterPopup.h"
#include "client/common/cards/CardManager.h"
#include "client/common/widgets/lists/CellGrid.h"
#include "client/directory/DTTopElementObj.h"
#include "client/directory/DTTopScrollObj.h"
#include "client/directory/SeasonChooser.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Match.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/profile/ClubColors.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/UserResult.h"
#include "engine/anim/Tween.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

using namespace Qm;
using Constants::Card::ORDER;
using CSDEF::CARD::ROLE4;
using TextResources::GetText;
using Tonvi::AudioManager::Play;

STORED(DTTopBaseObj, _imageClubEmblem, _imgTeamName, _clubColors, _textClubName, _season, _modeButtons, _noPossessCheckBox,
       _noPossessCollider, _imageTopReverse, _imageOrder, _textFirstRole, _textSort, _search, _textFilters, _canvasTopList,
       _canvasSamePlayerList, scroll, scrollSamePlayerList, _textSamePlayer, _noCard)
HANDLERS(DTTopBaseObj, OnClickMode, OnClickBlackOutNoPossess, OnClickButtonClubName, OnClickButtonChange, OnClickOrder, OnClickSortFilter,
         OnClickSerach, OnClickClear, OnClickButtonBackSamePlayer, OnClickBackButton)

Answer<bool> DTTopBaseObj::Setup() {
    constexpr std::uint32_t FIRST_SEASON = 201901;
    [[maybe_unused]] const auto reply = co_await Net::Request(Net::User::GetCardBook{});      // without it nothing counts as owned
    // The flags are read from WorkData and not from the reply, so the request has to be over by
    // now.
    _cards.SetFlags(WorkData::Work::Result().User().GetCardBook().CardBookFlags());
    _cards.ClubId = DTDataManager::Settings().teamId;
    // Seasons() goes through the cards of the mode, so the mode has to be set before it is called.
    _cards.Mode = MODE::EJECT;
    _season->Show(_cards.Seasons(), FIRST_SEASON);
    _season->Changed.Add({this, &DTTopBaseObj::onSeason});
    // This also draws the page for the first time, by way of showTop, so club and season have to
    // be in place.
    changeMode(MODE::EJECT);
    co_return true;
}

void DTTopBaseObj::OnDestroyed() { CardManager::Instance()->CleanAllCardCache(); }

void DTTopBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    Play(SoundManager::SE_CANCEL);
    MainHomeBaseObj::IsShowMenuDefault = true;     // the player came from there
    go(SceneManager::Action::Back);
}

// ---- What is shown ---------------------------------------------------------------------------------------------------

void DTTopBaseObj::updateObj() {
    // Season, filters, sort, order and search text are fetched anew on each call, so a handler
    // only has to save a setting and call this. Club, mode and the order of positions aren't
    // fetched: they are written straight into _cards.
    const auto settings = DTDataManager::Settings();
    _cards.SeasonId = _season->Season();
    _cards.Filters = settings.DicFilter;
    _cards.Sort = settings.Sort;
    _cards.Order = settings.Order;
    _cards.Search = _search->GetText();
    showClub();
    showSettings();
    scroll->InitForTop(_cards.Best(), {this, &DTTopBaseObj::OnClickDetail});
    // InitForTop makes all its cells open, so the masks have to be set after it.
    updateMaskCard();
    // If a player is open, his list follows the new settings, too, and stays in view.
    if (_cardId) showSamePlayer();
    showView();
}

void DTTopBaseObj::showTop() {
    // Cleared first, so that updateObj skips the player's list and showView brings up the club's
    // page.
    _cardId = 0;
    updateObj();
}

// The list that isn't seen stays as it is: its pictures go on loading.
void DTTopBaseObj::showView() {
    const auto show = [](Ref<CanvasGroup> list, bool on) {
        list->SetAlpha(on ? 1 : 0);
        // Alpha only hides a list, so its touches are switched off along with it.
        list->SetInteractable(on);
        list->SetBlocksTouches(on);
    };
    show(_canvasTopList, !_cardId);
    show(_canvasSamePlayerList, _cardId != 0);
}

void DTTopBaseObj::showClub() {
    // For club 0 the lookup is skipped, and the text stays as it was.
    if (_cards.ClubId) _textClubName->SetText(std::string(MasterData::LeagueTeam[_cards.ClubId].TeamName()));
    _clubColors->Show(_cards.ClubId);
    ShowPicture(_imageClubEmblem, TextureLoader::EmblemAgent::Load(_cards.ClubId, true));
    ShowPicture(_imgTeamName, TextureLoader::TeamNameAgent::Load(_cards.ClubId));
}

void DTTopBaseObj::showSettings() {
    _textSort->SetText(GetText("TXT_CARD_SORT__" + std::string(NameOf(_cards.Sort))));
    // A height of -1 turns the picture upside down: it stands upright for DESC. The one for the
    // positions, below, stands upright while GK comes first.
    _imageOrder->Place().SetScale({1, _cards.Order == ORDER::DESC ? 1.f : -1.f, 1});
    _textFirstRole->SetText(std::string(NameOf(_cards.Positions.front())));
    _imageTopReverse->Place().SetScale({1, _cards.Positions.front() == ROLE4::GK ? 1.f : -1.f, 1});
    const auto filters = DTDataManager::FilterTexts(_cards.Filters);
    // The parent is switched along with the text, so an unused place vanishes as a whole. Filters
    // beyond the last place aren't shown: with 3 places and 5 texts the last 2 are left out.
    for (std::size_t i = 0; i < _textFilters.size(); ++i) {
        _textFilters[i]->Owner()->Parent()->SetActive(i < filters.size());
        if (i < filters.size()) _textFilters[i]->SetText(filters[i]);
    }
}

void DTTopBaseObj::updateMaskCard() {
    const auto owned = _cards.OwnedPlayers();
    // A mode that isn't in the map yet is added as false, so nothing is blacked out at first. A
    // null pointer lifts all masks, whereas an empty set would mask everybody.
    scroll->UpdateMask(_isNoPossess[_cards.Mode] ? &owned : nullptr);
}

// ---- Club and season -------------------------------------------------------------------------------------------------

// The page turns.
void DTTopBaseObj::onSeason(int step) {
    Play(SoundManager::SE_OK);
    showTop();
    const auto page = scroll->Owner();
    // Quick changes of season would otherwise leave two tweens moving the page at once.
    StopTweens(page);
    const auto slide = [page](float x) { page->Place().SetAnchoredPosition({x, page->Place().AnchoredPosition().y}); };
    // A step of 1 starts the page at x = 60 and a step of -1 at x = -60; both slide to 0.
    const float from = 60.f * float(step);
    slide(from);
    TweenValue(page, {.from = from, .to = 0, .seconds = 0.2, .ease = "easeOutCubic"}, {page, slide});
}

void DTTopBaseObj::OnClickButtonClubName() {
    if (!IsBusy()) Start(selectMenu());
}

Routine DTTopBaseObj::selectMenu() {
    // Held until the routine ends, so the handlers that ask IsBusy() ignore taps while the menu is
    // open.
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    // The callback tests its reference first, as the screen may be gone when the menu asks. It
    // then gives false, which lets the menu close.
    co_await DialogManager::Instance()->ShowDTSelectMenu(
        _season->Season(), _cards.ClubId,
        [self = Ref<DTTopBaseObj>(this)](auto division, auto season, auto club) { return self && self->choose(division, season, club); },
        _season->Seasons());
}

// The page is there before the menu goes.
bool DTTopBaseObj::choose(std::uint32_t division, std::uint32_t seasonId, std::uint32_t clubId) {
    // Division 0 means that the player left at the first step, so club and season stay as they
    // are. False lets the menu close in either case.
    if (!division) return false;
    _cards.ClubId = clubId;
    DTDataManager::Save(&DirectorySortFilter::teamId, clubId);
    // The choice of seasons stays the same and only the chosen one changes. It has to be set
    // before showTop, which reads it back from there.
    _season->Show(_season->Seasons(), seasonId);
    showTop();
    return false;
}

// ---- Which cards, and how --------------------------------------------------------------------------------------------

void DTTopBaseObj::OnClickMode(int mode) {
    // Without the second test, a tap on the current mode would throw the player out of an open
    // player's list.
    if (IsBusy() || MODE(mode) == _cards.Mode) return;
    Play(SoundManager::SE_OK);
    changeMode(MODE(mode));
}

void DTTopBaseObj::changeMode(MODE mode) {
    _cards.Mode = mode;
    // The marks start at the mode with the value 1, so _modeButtons[0] belongs to MODE(1).
    for (std::size_t i = 0; i < _modeButtons.size(); ++i) _modeButtons[i]->SetActive(MODE(i + 1) == mode);
    // Each mode remembers its own tick, which comes back with the mode.
    _noPossessCheckBox->SetActive(_isNoPossess[mode]);
    _noPossessCollider->SetActive(mode == MODE::POSSESS);  // nothing there to black out
    showTop();
}

void DTTopBaseObj::OnClickBlackOutNoPossess() {
    Play(SoundManager::SE_OK);
    // A reference into the map, so that the flip is stored for this mode.
    bool& isNoPossess = _isNoPossess[_cards.Mode];
    isNoPossess = !isNoPossess;
    _noPossessCheckBox->SetActive(isNoPossess);
    updateMaskCard();
    // fillCell works out the mask for each cell again, so a refill is enough here. updateMaskCard
    // reaches only the club's page.
    if (_cardId) scrollSamePlayerList->Refill();
}

void DTTopBaseObj::OnClickButtonChange() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    // GK, DF, MF, FW becomes FW, MF, DF, GK, and the next tap turns it back. This order is kept in
    // _cards alone and isn't saved with the settings.
    std::ranges::reverse(_cards.Positions);
    showTop();
}

void DTTopBaseObj::OnClickOrder() {
    if (IsBusy()) return;
    Play(SoundManager::SE_SWITCH);
    // Only the saved setting changes here, and updateObj carries it into _cards. Sort and order
    // matter to the player's list alone, as Best() uses neither, so an open list has to stay open.
    DTDataManager::Save(&DirectorySortFilter::Order, _cards.Order == ORDER::ASC ? ORDER::DESC : ORDER::ASC);
    updateObj();
}

void DTTopBaseObj::OnClickSortFilter() {
    if (!IsBusy()) Start(sortFilter());
}

Routine DTTopBaseObj::sortFilter() {
    const auto busy = _busy.Take();
    co_await DialogManager::Instance()->ShowSortFilter(_cards.Sort, DTDataManager::ListSort(), _cards.Filters, {this, [this](Ref<SortFilterPopup> popup) {
        // With any other button the saved settings stay untouched.
        if (popup->PushedButtonId() != SortFilterPopup::OK) return;
        DTDataManager::Save(&DirectorySortFilter::Sort, popup->GetSortType());
        DTDataManager::Save(&DirectorySortFilter::DicFilter, popup->GetFilterDic());
        updateObj();
    }});
}

void DTTopBaseObj::OnClickSerach() {
    // _cards.Search holds the text of the last redraw, so asking for the same text again does
    // nothing.
    if (IsBusy() || _search->GetText() == _cards.Search) return;
    Play(SoundManager::SE_OK);
    updateObj();
}

void DTTopBaseObj::OnClickClear() {
    if (IsBusy() || _search->GetText().empty()) return;
    _search->SetText("");
    // The emptied field now differs from the last search, which makes this redraw. If the text was
    // typed but never searched for, both are empty and nothing happens.
    OnClickSerach();
}

// ---- One player ------------------------------------------------------------------------------------------------------

void DTTopBaseObj::OnClickDetail(std::uint32_t cardId, bool isOpen) {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    // Both lists report their taps here. The first tap, on the club's page, opens the player's
    // list, and a tap in that list opens the card itself.
    if (_cardId) {
        Start(showCard(cardId, isOpen));
    } else {
        _cardId = cardId;
        showSamePlayer();
        showView();
    }
}

void DTTopBaseObj::showSamePlayer() {
    const auto card = MasterData::Card[_cardId];
    // Kept in a member, since fillCell looks the ids up by index, also when the list is refilled
    // later.
    _ofPlayer = _cards.OfPlayer(card.CardPlayerId());
    _textSamePlayer->SetText(Format(GetText("TXT_DT__00053"), std::string(card.CardFullName()), _ofPlayer.size()));
    _noCard->SetActive(_ofPlayer.empty());
    scrollSamePlayerList->Show(int(_ofPlayer.size()), {this, &DTTopBaseObj::fillCell});
}

void DTTopBaseObj::fillCell(Ref<Object> cell, int index) {
    const std::uint32_t id = _ofPlayer.at(std::size_t(index));
    // Here each card is judged by itself, while the club's page opens a player's cell for any
    // fitting card of his that is owned.
    cell->Get<DTTopElementObj>()->Init(id, !_isNoPossess[_cards.Mode] || _cards.IsOwned(id), {this, &DTTopBaseObj::OnClickDetail});
}

Routine DTTopBaseObj::showCard(std::uint32_t cardId, bool isOpen) {
    const auto busy = _busy.Take();
    co_await DialogManager::Instance()->ShowMasterCard(cardId, isOpen, true, {});
}

void DTTopBaseObj::OnClickButtonBackSamePlayer() {
    if (IsBusy()) return;
    Play(SoundManager::SE_CANCEL);
    // updateObj keeps the club's page up to date behind the player's list, so it only has to be
    // brought back into view.
    _cardId = 0;
    showView();
}
