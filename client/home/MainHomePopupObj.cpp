/*
 * Opens and closes the layers over the home screen, each an object that is switched on and off,
 * and carries out what their buttons ask. The click handlers that act share one TapGuard, so a
 * second button within 0.2 seconds of the first does nothing. Longer flows are coroutines: they
 * show a layer and sleep until a handler changes the flag or the layer that they watch.
 * CloseTopmost sends the back key into the same handlers as the buttons, so both ways of closing
 * behave alike.
 */
#include "client/home/MainHomePopupObj.h"

#include "client/boot/TitleCommon.h"
#include "client/common/DrxCommon.h"
#include "client/common/widgets/moving/BundleMovie.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/FadeManager.h"
#include "client/framework/ui/InputManager.h"
#include "client/home/mailbox/MailBoxMainBaseObj.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/platform/PushManager.h"
#include "client/platform/PushNotification.h"
#include "client/platform/WebViewManager.h"
#include "client/rewards/draws/TcHomeBaseObj.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/storage/UserSaveData.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/store/premium/PBStoreCommon.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"

using namespace Qm;
using Action = SceneManager::Action;
using TemplateType = DialogManager::TemplateType;

STORED(MainHomePopupObj, _objPopupMainMenu, _objPopupMailBox, _objPopupDataDelete, _objPopupNormal, _objPopupTutorial, _objPopupLeague,
       _objBadgePbStore, _objBadgeCoinStore, _objBadgeCampaign, _objFirstFlowTap, _objMissionMessage, _objMissionButton, _objMissionArrow,
       _btnCampaign, _btnDataDeleteOk, _tglDataDelete, _movie)
HANDLERS(MainHomePopupObj, OnClickCloseMenu, OnClickScene, OnClickItemList, OnClickPage, OnClickViewBrowser, OnClickViewBrowserSurvey, OnClickTitle,
         OnClickDataDelete, OnClickDataDeleteOk, OnClickDataDeleteCancel, OnValueChangeDataDelete, OnClickFirstFrow, OnClickFirstFrowLeague,
         OnClickFirstFlowTap)

namespace {

constexpr int BUTTON_OK = 1;
constexpr auto OUTSIDE = WebViewManager::Page::OUTSIDE;    // a browser must not learn the session
constexpr char MOVIE_BUNDLE[] = "packdata/announce/movie/{0}";

void play(const char* sound) { Tonvi::AudioManager::Play(sound); }

}    // namespace

void MainHomePopupObj::OnCreated() {
    // Empty references are passed over, since a layout may lack a layer; HasLeagueIntroduction
    // asks the same of the league's.
    for (auto layer : {_objPopupMainMenu, _objPopupMailBox, _objPopupDataDelete, _objPopupNormal, _objPopupTutorial, _objPopupLeague, _objFirstFlowTap})
        if (layer) layer->SetActive(false);
}

// ---- The side menu -------------------------------------------------------------------------------------------------

void MainHomePopupObj::ShowMenu(bool hasCampaign) {
    InputManager::PassOverSecondTap();
    // Badges and the campaign button are worked out anew at each opening and before the menu is
    // visible, since campaigns may begin or end between two openings.
    _objBadgePbStore->SetActive(PBStoreCommon::IsUnderCampaign());
    _objBadgeCoinStore->SetActive(CoinStoreCommon::IsNewArrivalStoreAll());
    _btnCampaign->Owner()->SetActive(hasCampaign);
    _objBadgeCampaign->SetActive(TcHomeBaseObj::IsGetCpUnderCampaign());
    _objPopupMainMenu->SetActive(true);
}

void MainHomePopupObj::OnClickCloseMenu() {
    if (!_tapButtons.Take()) return;
    play(SoundManager::SE_CANCEL);
    InputManager::PassOverSecondTap();
    _objPopupMainMenu->SetActive(false);
}

void MainHomePopupObj::OnClickScene(std::string scene) {
    if (!_tapButtons.Take()) return;
    play(SoundManager::SE_OK);
    SceneManager::Instance()->RequestScene(Action::Ahead, scene);
}

void MainHomePopupObj::OnClickItemList() {
    if (!_tapButtons.Take()) return;
    play(SoundManager::SE_OK);
    SceneManager::Instance()->RequestScene(Action::Ahead, {}, SceneNames::kItemListTop);
}

void MainHomePopupObj::OnClickPage(std::string page) {
    if (_tapButtons.Take()) WebViewManager::OpenWebViewSite(page);
}

void MainHomePopupObj::OnClickViewBrowser(std::string url) {
    // An empty address is turned away before Take, so it doesn't block the next button for 0.2
    // seconds.
    if (DrxCommon::IsNullOrWhiteSpace(url) || !_tapButtons.Take()) return;
    play(SoundManager::SE_OK);
    // A full https address is opened as it stands, without the player's id. Anything else, such as
    // news/list, goes through CreateUrl and gets the id as pid.
    WebViewManager::OpenBrowser(url.starts_with("https://") ? url : WebViewManager::CreateUrl(url, {"pid=" + TitleCommon::PlayerId}, OUTSIDE));
}

void MainHomePopupObj::OnClickViewBrowserSurvey() {
    if (!_tapButtons.Take()) return;
    play(SoundManager::SE_OK);
    WebViewManager::OpenBrowser(WebViewManager::CreateUrl("survey/index.php", {"id=" + TitleCommon::PlayerId}, OUTSIDE));
}

// ---- Back to the title ---------------------------------------------------------------------------------------------

void MainHomePopupObj::OnClickTitle() {
    // checkGoTitle holds _bConfirmTitle as long as it runs, so a later tap can't put a second
    // question over the first.
    if (_tapButtons.Take() && _bConfirmTitle.IsFree()) Start(checkGoTitle());
}

Routine MainHomePopupObj::checkGoTitle() {
    const auto asking = _bConfirmTitle.Take();
    const int answer = co_await DialogManager::Instance()->Ask({.message = TextResources::GetText("TXT_MY__00060"),
                                                                .templ = TemplateType::CancelOk,
                                                                .backKey = 0,
                                                                .height = 300});
    // Only the answer 1 leads to the title; any other just ends the routine and frees
    // _bConfirmTitle for the next tap.
    if (answer == BUTTON_OK) SceneManager::Instance()->RequestScene(Action::Ahead, SceneNames::kInitial);
}

// ---- Deleting all that this device knows of the player -------------------------------------------------------------

void MainHomePopupObj::OnClickDataDelete() {
    if (!_tapButtons.Take() || !_bDoDataDelete.IsFree()) return;
    play(SoundManager::SE_OK);
    Start(DoDataDelete());
}

void MainHomePopupObj::OnClickDataDeleteOk() {
    if (!_tapButtons.Take()) return;
    play(SoundManager::SE_OK);
    // The handler deletes nothing itself: DoDataDelete is waiting for this flag and goes on from
    // there.
    _dataDeleteFlag = Answered::OK;
}

void MainHomePopupObj::OnClickDataDeleteCancel() {
    if (!_tapButtons.Take()) return;
    play(SoundManager::SE_CANCEL);
    _dataDeleteFlag = Answered::CANCEL;
}

void MainHomePopupObj::OnValueChangeDataDelete(bool bFlag) {
    play(SoundManager::SE_SWITCH);
    _btnDataDeleteOk->SetInteractable(bFlag);
}

// Asks first, then deletes on the server, and only after that on the device. The back key arrives
// here as CANCEL, through CloseTopmost. Each way out before the request leaves both sides as they
// were.
Routine MainHomePopupObj::DoDataDelete() {
    const auto deleting = _bDoDataDelete.Take();
    // The answer of the last time is still in the flag; without this reset the wait below would
    // end at once and close the question unanswered.
    _dataDeleteFlag = Answered::NOT_YET;
    _btnDataDeleteOk->SetInteractable(_tglDataDelete->IsOn());
    play(SoundManager::SE_WINDOW_OPEN);
    _objPopupDataDelete->SetActive(true);
    co_await Until([this] { return _dataDeleteFlag != Answered::NOT_YET; });
    _objPopupDataDelete->SetActive(false);
    // OK counts only if the toggle is still on. It must be read here, because the next line clears
    // it so that the next opening starts without consent.
    const bool isAgreed = _dataDeleteFlag == Answered::OK && _tglDataDelete->IsOn();
    _tglDataDelete->SetOn(false);
    if (!isAgreed) co_return;

    // An error takes the cover off again, while success keeps it on through the message and the
    // request for the next scene. If nothing else is open, CloseTopmost uses up the back key
    // meanwhile without closing anything.
    ShowCover(true);
    const Net::CommandResult reply = co_await Net::Request(Net::User::DeleteClientData{});
    if (reply.HasError) co_return ShowCover(false);    // the account lives on, so this device must not forget it
    UserSaveData::ClearActiveUser();
    LocalSaveData::ClearData();
    PushManager::Reset();                              // nothing plans them again
    PushNotification::Instance()->LocalPushRemoveAll();
    co_await DialogManager::Instance()->Tell("TXT_DE__00006", "TXT_DE__00007");
    SceneManager::Instance()->RequestScene(Action::Ahead, SceneNames::kInitial);
}

// ---- First steps ---------------------------------------------------------------------------------------------------

Routine MainHomePopupObj::PointToMissions() {
    constexpr double PAUSE = 0.5;
    // The parts start hidden, also when this runs again, and come one by one: the button after 0.5
    // seconds, the arrow after 1, the message with its sounds after 1.5.
    for (auto part : {_objMissionMessage, _objMissionButton, _objMissionArrow}) part->SetActive(false);
    _objPopupTutorial->SetActive(true);
    _objFirstFlowTap->SetActive(false);
    co_await Seconds(PAUSE);
    _objMissionButton->SetActive(true);
    co_await Seconds(PAUSE);
    _objMissionArrow->SetActive(true);
    co_await Seconds(PAUSE);
    play(SoundManager::SE_WINDOW_OPEN);
    play(SoundManager::SE_GAME_CLEAR);
    _objMissionMessage->SetActive(true);
    // Whoever awaits this goes on once OnClickFirstFrow, by tap or back key, has hidden the layer.
    co_await Until([this] { return !_objPopupTutorial->IsOn(); });
}

void MainHomePopupObj::OnClickFirstFrow() {
    if (!_tapButtons.Take()) return;
    play(SoundManager::SE_OK);
    _objPopupTutorial->SetActive(false);
}

// The layer must exist, so HasLeagueIntroduction has to be asked before. The flag is saved on
// opening, not on closing, so it stands even if the game ends while the layer is still open.
void MainHomePopupObj::ShowLeagueIntroduction() {
    play(SoundManager::SE_GAME_CLEAR);
    play(SoundManager::SE_WINDOW_OPEN);
    _objPopupLeague->SetActive(true);
    LocalSaveData::SaveIsShowLeagueEnable(true);
}

void MainHomePopupObj::OnClickFirstFrowLeague() {
    if (!_objPopupLeague || !_tapButtons.Take()) return;
    play(SoundManager::SE_OK);
    _objPopupLeague->SetActive(false);
}

// ---- Films ---------------------------------------------------------------------------------------------------------

Routine MainHomePopupObj::startMovie(std::string movieName) {
    // The fetch comes before the music stops, so the wait isn't silent. For the name "spring" it
    // looks in packdata/announce/movie/spring. If there is no film, the music still stops and the
    // fade still runs, but nothing is played.
    const bool hasMovie = co_await _movie->Fetch(Format(MOVIE_BUNDLE, movieName), movieName);
    SoundManager::StopBgm();
    FadeManager::FadeIn(FadeManager::DEFAULT_FADE_SEC);
    if (hasMovie) co_await _movie->PlayOnce();
}

// ---- The back key --------------------------------------------------------------------------------------------------

bool MainHomePopupObj::CloseTopmost() {
    const auto isOn = [](Ref<Object> layer) { return layer && layer->IsOn(); };
    // The first layer found on gets the key, so the order of these tests is the order of closing:
    // with the deletion question open over the menu, the question is cancelled and the menu stays.
    if (isOn(_objPopupTutorial)) OnClickFirstFrow();
    else if (isOn(_objPopupLeague)) OnClickFirstFrowLeague();
    else if (isOn(_objPopupMailBox)) _objPopupMailBox->GetFirstBelow<MailBoxMainBaseObj>(Among::ALL)->CloseTopmost();
    else if (isOn(_objPopupDataDelete)) OnClickDataDeleteCancel();
    else if (isOn(_objPopupMainMenu)) OnClickCloseMenu();
    else return isOn(_objFirstFlowTap) || isOn(_objPopupNormal);
    // True means that the key is used up, even if the tap guard made the handler do nothing. The
    // cover and the first-flow layer also give true above, though they close nothing.
    return true;
}
