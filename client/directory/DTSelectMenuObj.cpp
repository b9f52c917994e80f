/*
 * Lets the player pick a division and then one of the clubs that played there in the season's
 * year. selectDivision switches between the two steps, and createClubList refills the clubs on
 * entering the second step or when the year changes. Tapping another club, OK and the back button
 * all end in answer, which takes _isClick so that later taps do nothing. closePopupWindow then
 * offers division, season and club to the callback and closes the menu.
 */
#include "client/directory/DTSelectMenuObj.h"

#include "client/directory/SeasonChooser.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Match.h"
#include "client/profile/ChoiceList.h"
#include "client/profile/Clubs.h"
#include "client/sound/Sound.h"
#include "engine/ui/Button.h"

using Qm::MasterData;
using Qm::SoundManager;
using Tonvi::AudioManager::Play;

STORED(DTSelectMenuObj, _canvasSelectDivision, _canvasSelectClubAndSeason, _cursors, _listLogoImage, _objEmblemLoopTop, _season,
       _btnSaveClubAndSeason)
HANDLERS(DTSelectMenuObj, OnClickSelectLeague, OnClickBackToSelectLeague, OnClickOkClubAndSeason, OnClickBackToTop)

void DTSelectMenuObj::SetUp(std::uint32_t seasonId, std::uint32_t clubId, CloseTest callbackCloseFunc, std::vector<std::uint32_t> seasonIdList) {
    _clubId = clubId;
    _callbackCloseFunc = std::move(callbackCloseFunc);
    _season->Show(std::move(seasonIdList), seasonId);
    _season->Changed.Add({this, &DTSelectMenuObj::onSeason});
    _objEmblemLoopTop->Tapped.Add({this, &DTSelectMenuObj::onClub});
}

void DTSelectMenuObj::OpenPreProcess() { selectDivision(0); }

void DTSelectMenuObj::selectDivision(std::uint32_t division) {
    _division = division;
    _canvasSelectDivision->SetActive(!division);
    _canvasSelectClubAndSeason->SetActive(division != 0);
    // The cursor marks the division of the current club, not the one being looked at: division 2
    // lights _cursors[1]. A club without a row gives 0, which lights none.
    const std::uint32_t own = MasterData::LeagueDivision.Exists(_clubId) ? MasterData::LeagueDivision[_clubId].Division() : 0;
    for (std::size_t i = 0; i < _cursors.size(); ++i) _cursors[i]->SetActive(own == i + 1);
    for (std::size_t i = 0; i < _listLogoImage.size(); ++i) _listLogoImage[i]->SetActive(division == i + 1);
    if (division) createClubList();
}

// The clubs that played there in the year of the season.
void DTSelectMenuObj::createClubList() {
    // A season id begins with its year: 201901 / 100 gives 2019.
    _year = _season->Season() / 100;
    Clubs::Offer(_objEmblemLoopTop, int(_division), int(_year));
    _objEmblemLoopTop->Choose(_clubId);
    _btnSaveClubAndSeason->SetInteractable(bool(_objEmblemLoopTop->Chosen()));
}

void DTSelectMenuObj::onSeason(int) {
    // Going from 201901 to 201902 keeps the clubs, as only the year decides them.
    if (_season->Season() / 100 != _year) createClubList();
}

void DTSelectMenuObj::OnClickSelectLeague(int division) {
    if (!_isClick.IsFree()) return;
    Play(SoundManager::SE_OK);
    selectDivision(std::uint32_t(division));
}

void DTSelectMenuObj::OnClickBackToSelectLeague() {
    if (!_isClick.IsFree()) return;
    Play(SoundManager::SE_OK);
    selectDivision(0);
}

void DTSelectMenuObj::onClub(Ref<ChoiceEntry> club) {
    // The club that is chosen already doesn't close the menu. That takes OK.
    if (club->Id == _clubId || !_isClick.IsFree()) return;
    _clubId = club->Id;
    answer(SoundManager::SE_OK);
}

void DTSelectMenuObj::OnClickOkClubAndSeason() {
    if (_isClick.IsFree()) answer(SoundManager::SE_OK);
}

// A season that was chosen with the clubs counts all the same.
void DTSelectMenuObj::OnClickBackToTop() {
    if (_isClick.IsFree()) answer(SoundManager::SE_CANCEL);
}

void DTSelectMenuObj::answer(const char* sound) {
    // Kept in a member, so the hold outlasts this call.
    _answered = _isClick.Take();
    Play(sound);
    Start(closePopupWindow());
}

Routine DTSelectMenuObj::closePopupWindow() {
    // Without a callback the wait ends at once.
    co_await Until([this] { return !_callbackCloseFunc || !_callbackCloseFunc(_division, _season->Season(), _clubId); });
    co_await Close(false);
}
