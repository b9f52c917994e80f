/*
 * Shows one match as a row and lets the player send a yell from it. Init ties the row to its match
 * and to the screen's counter; updateMatchInfo draws what can change, so the screen may call it
 * again with newer data. It also notes the level and effect of the player's club, which
 * onClickSendYell hands to the popup.
 */
#include "client/profile/clubsupporters/ClubSupportersTopMatchDataObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/net/HxTime.h"
#include "client/profile/clubsupporters/ClubSupportersDataManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

using namespace Qm;
using namespace ClubSupportersDataManager;
using WorkData::Work;

STORED(ClubSupportersTopMatchDataObj, _objTitleBar, _objVs, _objInGame, _objEndGame, _txtMatchTitle, _txtLimitTime, _sliderYell, _btnSendYell, _matchTeamList)
HANDLERS(ClubSupportersTopMatchDataObj, onClickSendYell)

// How far a match has come, as the server numbers it. Between these it is being lined up, or counted.
constexpr std::uint32_t PLANNED = 0, IN_PLAY = 3, OVER = 9;

void ClubSupportersTopMatchDataObj::Init(std::uint32_t clubId, const MatchDataWork& match, Counted& screenBusy, Callback<> sendYellCallback) {
    _entryClubId = clubId;
    _matchId = match.MatchId();
    // The counter belongs to the screen and only its address is kept, so it has to outlive the
    // row.
    _screenBusy = &screenBusy;
    _sendYellCallback = std::move(sendYellCallback);
    updateMatchInfo(match);
    // Emblems are loaded just once, not at each update. A side with the club id 0 keeps the
    // picture it came with.
    for (std::size_t side = 0; side < _matchTeamList.size(); ++side)
        if (const std::uint32_t club = match.TeamDatas()[side].ClubId())
            ShowPicture(_matchTeamList[side].imgEmblem, TextureLoader::EmblemAgent::Load(club, true));
}

std::string ClubSupportersTopMatchDataObj::makeYellLimitString(std::uint32_t seconds) {
    // Full hours and minutes, rounded down: 3725 seconds give 01:02. The last 59 seconds show
    // 00:00, and only 0 itself shows the closing text.
    return seconds ? Format("あと{0:00}:{1:00}", seconds / 3600, seconds % 3600 / 60) : "受付終了";
}

void ClubSupportersTopMatchDataObj::updateMatchInfo(const MatchDataWork& match) {
    const std::uint32_t status = match.Status();
    // The ratio comes in thousandths: 625 puts the slider at 0.625.
    _sliderYell->SetValue(float(match.HomeYellRatio()) / 1000);
    // No time left can mean not yet open or already closed; only the planned status tells them
    // apart.
    _txtLimitTime->SetText(status == PLANNED && !match.YellLimitSec() ? "受付前" : makeYellLimitString(match.YellLimitSec()));
    _btnSendYell->SetInteractable(match.YellLimitSec() && Work::Mode().ClubSupporters().YellFlagPt());
    _objVs->SetActive(status < IN_PLAY);
    _objInGame->SetActive(status == IN_PLAY);
    _objEndGame->SetActive(status > IN_PLAY);

    // From 4 to 8 the bar is hidden, so the title left from an earlier status isn't seen.
    _objTitleBar->SetActive(status <= IN_PLAY || status == OVER);
    if (status <= IN_PLAY)
        _txtMatchTitle->SetText(Format("{0}節  {1}  キックオフ", match.Index(), FormatDate(HxTime::TransLocal(match.KickOffDt()), "yyyy年M月dd日  H時mm分")));
    else if (status == OVER) _txtMatchTitle->SetText(Format("{0}節  試合終了", match.Index()));

    const auto teams = match.TeamDatas();
    for (std::size_t side = 0; side < _matchTeamList.size(); ++side) _matchTeamList[side].UpdateTeamInfo(status, teams[side]);
    // If the first team isn't the player's club, the second is taken without a check.
    const auto own = teams[teams[0].ClubId() == _entryClubId ? 0 : 1];
    _userYellLevel = own.YellLevel();
    _userYellEffect = own.YellEffect();
}

// Who leads a club is known before the match, its place in the table after it.
void ClubSupportersTopMatchDataObj::ClubSupportersMatchTeamData::UpdateTeamInfo(std::uint32_t status, const MatchTeamWork& team) const {
    txtRank->SetText(std::to_string(team.Rank()));
    txtName->SetText(team.UserName());
    txtYellLevel->SetText(LevelText(team.YellLevel()));
    txtYellEffect->SetText(EffectText(team.YellEffect()));
    txtScore->SetText(std::to_string(team.Score()));
    // A place of 0 counts as none, so its sign stays hidden even after the match.
    rank->SetActive(status >= OVER && team.Rank());
    txtName->Owner()->SetActive(status != PLANNED);
}

Routine ClubSupportersTopMatchDataObj::onClickSendYell() {
    if (!_screenBusy->IsFree()) co_return;
    const auto busy = _screenBusy->Take();
    const auto dialogs = DialogManager::Instance();
    // Shared with the callback, so the flag exists for as long as either side needs it. If the
    // popup closes without calling back, it stays false and no yell is reported.
    const auto isOk = std::make_shared<bool>(false);
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    co_await dialogs->ShowSendYellPopup(_entryClubId, _matchId, Work::Mode().ClubSupporters().YellFlagPt(), _userYellLevel, _userYellEffect,
                                        {dialogs, [isOk](bool ok) { *isOk = ok; }});
    const auto result = Work::Result().Mode().ClubSupporters();
    if (!*isOk || result.SendYellInfo().IsSendYellFaild()) co_return;
    // Called before the result dialog, so the points and rows behind it are already up to date.
    _sendYellCallback();
    co_await dialogs->ShowResultYellDialog(result.EntryClubId(), result.SendYellInfo(), {});
}
