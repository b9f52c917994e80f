/*
 * Runs the profile's main view and the way from it to its pages and back. A tap on a page button
 * goes through onClickPage to open(), which swaps the main view for the page; the page ends in
 * BackToMain. _page is null as long as the main view is up. The counter _busy is held by the
 * dialogs started here and by pages that save or ask, and taps are refused while a hold lives.
 * After a page has saved, TakeOver copies the work data to the device and redraws the main view.
 */
#include "client/profile/UserInfoBaseObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/ui/InputManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/modes/tm2/Tournament.h"
#include "client/platform/GameServicesManager.h"
#include "client/profile/KitPlayer.h"
#include "client/profile/UserInfoPage.h"
#include "client/profile/UserInfoRecords.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(UserInfoBaseObj, _objUserInfoMain, _pages, _txtTeamName1, _txtClubName, _txtTeamUniformName, _imgTeamEmblemIcon, _imgNationalFlagIcon, _players,
       _records)
HANDLERS(UserInfoBaseObj, OnClickBack, onClickPage, onClickChampionRecord, onClickGameCenter, onClickWarning)

namespace {

void play(const char* sound) { Tonvi::AudioManager::Play(sound); }

}    // namespace

void UserInfoBaseObj::Setup() {
    for (auto& page : _pages) page->Owner()->SetActive(false);
    showClub();
    showKits();
    _records->Show();
}

void UserInfoBaseObj::showClub() {
    const auto user = WorkData::Work::User();
    _txtTeamName1->SetText(user.UserName());
    // The emblem id is also the key of the club's row in LeagueTeam, so the name and the emblem
    // can't disagree.
    _txtClubName->SetText(std::string(MasterData::LeagueTeam[user.Team().EmblemId()].TeamName()));
    ShowPicture(_imgTeamEmblemIcon, TextureLoader::EmblemAgent::Load(user.Team().EmblemId(), true));
    // Badge id 0 means that the player wears none, and the icon gets an empty sprite in place of
    // the former badge.
    if (const auto badge = user.Team().BadgeId()) ShowPicture(_imgNationalFlagIcon, TextureLoader::BadgeAgent::Load(badge, true));
    else ShowSprite(_imgNationalFlagIcon, {});
}

void UserInfoBaseObj::showKits() {
    const auto kits = KitsOfUser();
    for (std::size_t side = 0; side < kits.size(); ++side) _players.at(side)->Show(kits[side]);
    // There is one name for two kits, and it is that of the home kit, which KitsOfUser puts first.
    _txtTeamUniformName->SetText(std::string(MasterData::Uniform[kits[0].UniformId].UniformName()));
}

// This device remembers how the player's club looks: music and the first steps ask for it.
void UserInfoBaseObj::TakeOver() {
    using Saved = LocalSaveData;
    const auto user = WorkData::Work::User();
    const auto team = user.Team();
    const auto [home, away] = KitsOfUser();
    Saved::SaveUserName(user.UserName());
    Saved::SaveNationalFlagId(int(team.BadgeId()));
    Saved::SaveTeamEmblemId(int(team.EmblemId()));
    Saved::SaveTeamNameLong(std::string(MasterData::LeagueTeam[team.EmblemId()].TeamName()));
    Saved::SaveHomeUniformId(int(home.UniformId));
    Saved::SaveHomeSocksId(int(home.SocksUniformId));
    Saved::SaveHomeUniformMainColorId(int(home.MainColorId));
    Saved::SaveHomeUniformSubColorId(int(home.SubColorId));
    Saved::SaveAwayUniformId(int(away.UniformId));
    Saved::SaveAwaySocksId(int(away.SocksUniformId));
    Saved::SaveAwayUniformMainColorId(int(away.MainColorId));
    Saved::SaveAwayUniformSubColorId(int(away.SubColorId));
    // The main view isn't set up again when a page closes, so what has changed must be drawn here.
    showClub();
    showKits();
}

// ---- Pages ---------------------------------------------------------------------------------------------------------

void UserInfoBaseObj::onClickPage(int page) {
    // Taps are refused while something is under way, with more than one finger down, or once a
    // page is open.
    if (!takesTap() || _page) return;
    play(SoundManager::SE_OK);
    // A tap that comes while an earlier one still waits for the players replaces it. Whoever taps
    // page 0 and then page 2 during the loading gets page 2 alone; without the stop both routines
    // would go on to open theirs.
    _opening.Stop();
    _opening = Start(open(_pages.at(std::size_t(page))));
}

// Both players are dressed first: two more of them at once would keep everybody waiting.
Routine UserInfoBaseObj::open(Ref<UserInfoPage> page) {
    co_await Until([this] { return std::ranges::none_of(_players, [](auto& player) { return player->IsLoading(); }); });
    if (IsBusy() || !SceneManager::Instance()->IsSettled()) co_return;    // the player has gone on to something else
    // _page is set after the wait and not at the tap, so going back during the loading still
    // leaves the profile.
    _page = page;
    MenuManager::Instance()->SetFooterActive(false);
    _objUserInfoMain->SetActive(false);
    _page->Owner()->SetActive(true);
    _page->Open();
}

// Undoes what open() did. It is also fine with no page open, as _page is tested before use.
void UserInfoBaseObj::BackToMain() {
    InputManager::PassOverSecondTap();                 // the footer comes back where the page's buttons were
    if (_page) _page->Owner()->SetActive(false);
    _page = nullptr;
    MenuManager::Instance()->SetFooterActive(true);
    _objUserInfoMain->SetActive(true);
}

void UserInfoBaseObj::OnClickBack() {
    if (!takesTap()) return;
    // An open page gets the step first. StepBack returns true if it could move within itself, as
    // from the clubs to the divisions; otherwise Leave closes the page, asking first if there are
    // changes.
    if (!_page) onClickBackToMenu();
    else if (!_page->StepBack()) Start(_page->Leave());
}

void UserInfoBaseObj::onClickBackToMenu() {
    MainHomeBaseObj::IsShowMenuDefault = true;
    SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}

// ---- What opens over the main page ---------------------------------------------------------------------------------

bool UserInfoBaseObj::takesTap() const { return _busy.IsFree() && Pointers::TouchCount() <= 1; }

Routine UserInfoBaseObj::onClickChampionRecord() {
    if (!takesTap()) co_return;
    // The hold is a local of the coroutine, so it lasts across the wait and ends when the dialog
    // has closed, on whichever path the routine ends.
    const auto busy = _busy.Take();
    play(SoundManager::SE_OK);
    co_await tm2::Dialogs::ShowHistory();
}

Routine UserInfoBaseObj::onClickGameCenter() {
    if (!takesTap()) co_return;
    if (GameServicesManager::IsAuthenticated()) {
        GameServicesManager::ShowAchievementUI();
        // No hold is taken on this path, since nothing is awaited here and it would end at once.
        co_return;
    }
    const auto busy = _busy.Take();
    play(SoundManager::SE_OK);
    co_await DialogManager::Instance()->Tell("TXT_UD__00082", "TXT_UD__00084");
}

Routine UserInfoBaseObj::onClickWarning() {
    if (!takesTap()) co_return;
    const auto busy = _busy.Take();
    co_await DialogManager::Instance()->Tell("TXT_UD__00049", "TXT_UD__00047");
}
