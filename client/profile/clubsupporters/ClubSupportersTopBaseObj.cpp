/*
 * Fills the screen from the shared event data and keeps only the ids of the event and the club, to
 * notice when either changes. Init counts the matches for the tab strip and picks a tab; the strip
 * then calls setupMatchObj, which builds the rows, while updateMatchInfo refreshes them in place.
 * The click handlers share the counter _busy: they go on only if it is free, and those that wait
 * or change the scene hold it meanwhile.
 */
#include "client/profile/clubsupporters/ClubSupportersTopBaseObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/cards/parts/Preferred.h"
#include "client/common/widgets/lists/ScrollRectEx.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/platform/WebViewManager.h"
#include "client/profile/clubsupporters/ClubSupportersDataManager.h"
#include "client/profile/clubsupporters/ClubSupportersTopMatchDataObj.h"
#include "client/profile/clubsupporters/PravelTabMgr.h"
#include "client/rewards/missions/AcademyCommon.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Pravel.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;
using CSDEF::PRAVEL::DIV, TextResources::GetText;

STORED(ClubSupportersTopBaseObj, _txtLimitDate, _txtYellFlagNum, _txtClubYellNum, _txtClubTeamName, _txtNoPlayoff, _imgClubEmblem, _objAutoYellOnButton,
       _objAutoYellOffButton, _foot, _scrollRect, _objMatchData, _budgeMission, _tabButtonMgr)
HANDLERS(ClubSupportersTopBaseObj, onClickHelp, onClickMissionButton, onClickAutoYellButton, onClickTabLeftButton, onClickTabRightButton,
         onClickChangePeriodButton, onClickUpdateInfoButton, onClickBack)

namespace {

using WorkData::Mode::ClubSupporters::MatchDataWork;

WorkData::Mode::ClubSupporters::ClubSupportersWork event() { return WorkData::Work::Mode().ClubSupporters(); }
bool isPlayoff(const MatchDataWork& match) { return DIV(match.Division()) == DIV::PLAYOFF; }
// Index counts from 1 and the division drops the fraction, so matchdays 1 to 7 give tab 0 and 8 to
// 14 give tab 1.
int groupOf(const MatchDataWork& match) { return (int(match.Index()) - 1) / PravelTabMgr::MATCHES_PER_TAB; }

}    // namespace

// Runs at the start and again when an update brings another event or club. The row that serves as
// the pattern is hidden here; setupMatchObj activates its copies one by one.
void ClubSupportersTopBaseObj::Init() {
    _eventId = event().EventId();
    _entryClubId = event().EntryClubId();
    _objMatchData->SetActive(false);
    _txtLimitDate->SetText(_eventId ? Format(GetText("TXT_TC__00011"), FormatDate(HxTime::TransLocal(event().EndDt()), "yyyy/MM/dd HH:mm")) : "");
    if (const auto club = MasterData::LeagueTeam[_entryClubId]; club.Exists()) _txtClubTeamName->SetText(club.TeamName());
    ShowSprite(_imgClubEmblem, {});                    // without an event there is no club
    if (_entryClubId) ShowPicture(_imgClubEmblem, TextureLoader::EmblemAgent::Load(_entryClubId, true));
    setYellNumText();
    updateAutoYellButton();
    updateMissionBudge();

    int matches = 0, playoffs = 0;
    for (auto match : event().MatchList()) ++matches, playoffs += isPlayoff(match);
    // setup has to come first: getCurrentTabNo asks for PlayoffTab, which looks at the tabs that
    // setup has put in use. setup also forgets the chosen tab, so choosing the same number again
    // still builds the rows anew.
    _tabButtonMgr->setup(matches, playoffs, event().IsPlayoff(), {this, &ClubSupportersTopBaseObj::setupMatchObj});
    _tabButtonMgr->changeTab(getCurrentTabNo());
}

// ---- What is shown -------------------------------------------------------------------------------------------------

void ClubSupportersTopBaseObj::setYellNumText() {
    _txtYellFlagNum->SetText(std::to_string(event().YellFlagPt()));
    // The total less what is left: with 50 in all and 20 still in hand it shows 30.
    _txtClubYellNum->SetText(std::to_string(event().TotalYellFlagPt() - event().YellFlagPt()));
}

void ClubSupportersTopBaseObj::updateAutoYellButton() {
    _objAutoYellOnButton->SetActive(event().IsAutoYell());
    _objAutoYellOffButton->SetActive(!event().IsAutoYell());
}

void ClubSupportersTopBaseObj::updateMissionBudge() {
    AcademyCommon::BuildLocalMissionDic();
    // Any total but 0 counts as true. The badge is then empty, in line with onClickMissionButton,
    // which gives beginners a message instead of the mission screen.
    const bool isBeginner = AcademyCommon::GetCategoryTotalNum(AcademyCommon::MissionCategory::Beginner);
    _budgeMission->SetText(isBeginner ? "" : AcademyCommon::GetBadgeNumText(AcademyCommon::GetAllClearedNum()));
}

// That of the first match which takes yells, else of the last one.
int ClubSupportersTopBaseObj::getCurrentTabNo() const {
    int tab = 0;
    for (auto match : event().MatchList()) {
        // A play-off match goes by its index like the others while the strip has no play-off tab.
        // An empty list leaves tab 0.
        tab = isPlayoff(match) && _tabButtonMgr->PlayoffTab() >= 0 ? _tabButtonMgr->PlayoffTab() : groupOf(match);
        if (match.YellLimitSec()) break;
    }
    return tab;
}

// Matches that take yells come first.
void ClubSupportersTopBaseObj::setupMatchObj(int tabIndex, bool isPlayoffTab) {
    // The list is emptied before the rows go, so it doesn't keep references to destroyed ones. The
    // owner is destroyed, which takes the whole row and not just this component.
    for (auto row : std::exchange(_displayMatchList, {})) Destroy(row->Owner());
    const auto content = _scrollRect->Content();
    // A new tab starts at the top, and a scroll still under way must not carry its rows off.
    content->Place().SetAnchoredPosition({content->Place().AnchoredPosition().x, 0});
    _scrollRect->StopMovement();

    std::vector<MatchDataWork> matches;
    // Two passes over the same list keep its order within both groups: if only the third of three
    // matches is open, they appear as 3, 1, 2.
    for (const bool isOpen : {true, false})
        for (auto match : event().MatchList())
            if (isOpen == (match.YellLimitSec() > 0) && (isPlayoffTab ? isPlayoff(match) : !isPlayoff(match) && groupOf(match) == tabIndex)) matches.push_back(match);
    for (const auto& match : matches) {
        const auto row = Spawn(*_objMatchData, content);
        row->SetName("Match" + std::to_string(match.MatchId()));
        row->SetActive(true);
        _displayMatchList.push_back(row->Get<ClubSupportersTopMatchDataObj>());
        // The rows get the screen's own counter, so a yell in one row blocks the other rows and
        // the tabs too. The callback refreshes all rows, as the points that a yell uses up decide
        // whether their buttons work.
        _displayMatchList.back()->Init(_entryClubId, match, _busy, {this, &ClubSupportersTopBaseObj::updateMatchInfo});
    }
    _txtNoPlayoff->Owner()->SetActive(isPlayoffTab && matches.empty());
}

void ClubSupportersTopBaseObj::updateMatchInfo() {
    setYellNumText();
    // Matches are looked up by their id, not by their place in the list. A row whose match isn't
    // found keeps what it shows, and the rows aren't sorted again here.
    for (auto row : _displayMatchList)
        if (const auto match = event().MatchList()[row->GetMatchId()]; match.Exists()) row->updateMatchInfo(match);
}

// ---- What is touched -----------------------------------------------------------------------------------------------

// The match that a yell goes to has to stay until it's told.
bool ClubSupportersTopBaseObj::beginTabMove() const {
    if (_busy.IsFree()) Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    return _busy.IsFree();
}

void ClubSupportersTopBaseObj::onClickTabLeftButton() { if (beginTabMove()) _tabButtonMgr->nextTabMove(-1); }
void ClubSupportersTopBaseObj::onClickTabRightButton() { if (beginTabMove()) _tabButtonMgr->nextTabMove(1); }
void ClubSupportersTopBaseObj::onClickChangePeriodButton(int no) { if (beginTabMove()) _tabButtonMgr->changeTab(no); }

Routine ClubSupportersTopBaseObj::onClickUpdateInfoButton() {
    if (!_busy.IsFree()) co_return;
    // The hold lives as long as this coroutine, so it also covers the wait for the server and ends
    // on every way out.
    const auto busy = _busy.Take();
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    std::ignore = co_await Net::Request(Net::Mode::ClubSupporters::GetEventData{});    // if it fails, all stays as it is
    if (event().EventId() != _eventId || event().EntryClubId() != _entryClubId) Init();    // the next season has begun
    else updateMatchInfo();
}

Routine ClubSupportersTopBaseObj::onClickAutoYellButton() {
    if (!_busy.IsFree()) co_return;
    const auto busy = _busy.Take();
    // The dialog gets no callback, so what was chosen isn't told here; the button and the rows are
    // read afresh however it ended.
    co_await DialogManager::Instance()->ShowAutoYellInit({});
    updateAutoYellButton();
    updateMatchInfo();
}

// Beginners have other missions first.
Routine ClubSupportersTopBaseObj::onClickMissionButton() {
    if (!_busy.IsFree()) {
        Tonvi::AudioManager::Play(SoundManager::SE_NG);
        co_return;
    }
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    if (AcademyCommon::GetCategoryTotalNum(AcademyCommon::MissionCategory::Beginner)) {
        const auto busy = _busy.Take();
        auto look = MessageDialog::Option::Default();
        look.isTournament = true;
        co_await DialogManager::Instance()->Ask({.message = GetText("TXT_TM__00433"), .title = GetText("TXT_TM__00432"), .backKey = 0, .option = look});
        co_return;
    }
    // Unlike the local holds this one must outlast the coroutine, which ends as soon as the scene
    // is asked for. OnMissionsClosed lets it go.
    _missions = _busy.Take();
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    makeRoomForMissions(true);
    // Set before the scene is requested, so that the mission screen finds its page and this event
    // when it opens.
    AcademyCommon::SetStartPage({AcademyCommon::PAGE::Event, AcademyCommon::TAB::None, _eventId});
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, {}, SceneNames::kAcademyRegular);
}

// The controller calls this when the missions report back. Without it the screen would stay busy
// and its own foot hidden; the badge is counted again because missions may have changed meanwhile.
void ClubSupportersTopBaseObj::OnMissionsClosed() {
    _missions = {};
    makeRoomForMissions(false);
    updateMissionBudge();
}

// Their screen ends above the game's footer.
void ClubSupportersTopBaseObj::makeRoomForMissions(bool on) {
    _foot->SetActive(!on);
    MenuManager::Instance()->SetFooterActive(on);
}

Routine ClubSupportersTopBaseObj::onClickHelp() {
    if (!_busy.IsFree()) co_return;
    const auto busy = _busy.Take();
    WebViewManager::OpenWebViewSite(ClubSupportersDataManager::HELP_URL);
    // The page opens without being waited for, so its state is polled, and the screen stays busy
    // until it is closed.
    co_await Until([] { return !WebViewManager::IsWebViewOpen(); });
}

void ClubSupportersTopBaseObj::onClickBack() {
    if (!_busy.IsFree()) return;
    // Kept in a member and not let go here, so neither a second press nor another handler gets in
    // while the scene changes.
    _leaving = _busy.Take();
    SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}
