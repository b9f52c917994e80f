/*
 * Takes the home screen from its first request to the point where the player can use it.
 * CallWebApiAsync may ask the server before this object exists; init then gets that request, asks
 * getInitMode for the way in and, unless it leaves or opens the presents, hands over to
 * getHomeData. That one sends its questions through check, one after another. _bLoadHome marks the
 * time this takes, while _bFirstLoadScene and _isLeaving tell later steps that something else has
 * the player's attention.
 */
#include "client/home/MainHomeBaseObj.h"

#include "client/common/Constants.h"
#include "client/framework/StartingOver.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/HeaderRoot.h"
#include "client/home/HomeCard.h"
#include "client/home/HomeLeague.h"
#include "client/home/HomeModes.h"
#include "client/home/HomeNotices.h"
#include "client/home/MainHomeController.h"
#include "client/home/MainHomePopupObj.h"
#include "client/home/banner/BannerPageScrollRect.h"
#include "client/modes/pravel/Pravel.h"
#include "client/modes/tm2/Tournament.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/net/commands/User.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/UserResult.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;
using WorkData::Work;
using CSDEF::HOME::PROC_CAT;

STORED(MainHomeBaseObj, _objMainButtonTop, _objModeTop, _imageBgTeamName, _txtTeamName, _txtMoney, _card, _league, _taikai, _pravel, _srBanner,
       _subBannerScroll, _objBudgePresent, _objBudgePresentBig, _objBudgePresentAlert, _objBudgeMission, _objBudgeMissionBig,
       _objBudgeMissionEvent, _objBudgeMissionBeginner, _objBudgeMenu, _objBudgeEvent, _eventButtonObj, _eventPrepareBgObj, _eventOpenBgObj,
       _eventTimeText, _eventLogo)
HANDLERS(MainHomeBaseObj, OnClickEvent, OnClickMenu, OnClickNews, OnClickMission, OnClickPresent)

static void forgetDraw() { MainHomeBaseObj::bDoCardLottery = false; }
// Nothing reads this constant: its initialiser is what registers forgetDraw. bDoCardLottery is
// static and outlives the screen, so a true left over would send the next start into
// FromCardLottery.
[[maybe_unused]] static const bool JOINED = StartingOver::Join(StartingOver::HELD, forgetDraw) && StartingOver::JoinAccount(forgetDraw);

void MainHomeBaseObj::OnCreated() {
    for (auto hidden : {_objMainButtonTop, _objModeTop, _objBudgeMissionEvent, _objBudgeMissionBeginner, _objBudgeEvent, _eventButtonObj})
        if (hidden) hidden->SetActive(false);
    _imageBgTeamName->Owner()->SetActive(false);
    HeaderRoot::IsHome = true;
}

void MainHomeBaseObj::OnDestroyed() {
    HeaderRoot::IsHome = false;
    // A start that ends before the menu step in getHomeData leaves this set. Cleared here, it
    // can't open the menu on a later visit.
    IsShowMenuDefault = false;
}

void MainHomeBaseObj::showClub() {
    _txtTeamName->SetText(Work::User().UserName());
    ShowMoney();
}

void MainHomeBaseObj::ShowMoney() { _txtMoney->SetText(Format("{0:N0}", Work::User().Money())); }

// ---- How it starts -------------------------------------------------------------------------------------------------

MainHomeBaseObj::InitMode MainHomeBaseObj::getInitMode() {
    // The order decides when several apply: a new player with log-in bonuses waiting still gets
    // FirstExplain, and bonuses come before the return from a draw.
    if (!LocalSaveData::LoadFirstExplainFlag(Constants::FirstExplain::BEGGINER_EXPLAIN_ID)) return InitMode::FirstExplain;
    if (LocalSaveData::LoadLoginBonusFlag()) return InitMode::LoginBonus;
    return bDoCardLottery ? InitMode::FromCardLottery : InitMode::Normal;
}

MainHomeBaseObj::Request MainHomeBaseObj::CallWebApiAsync(Ref<Component> bindObject) {
    if (getInitMode() != InitMode::Normal) return {};
    // Bound to the caller's component, because this object may not be there yet. The request runs
    // while the caller goes on loading.
    return bindObject->Start(callWebApiAsync());
}

Routine MainHomeBaseObj::callWebApiAsync() {
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Home::GetHomeData{});
    // Presents are fetched only if the home data says there are some to receive. An error ends it
    // quietly: the caller isn't told and goes on with the data it has.
    if (reply.HasError || !Work::Result().User().GetMyInfo().IsReceiveMails()) co_return;
    [[maybe_unused]] const auto mails = co_await Net::Request(Net::User::ReceiveMails{});    // those that are there already can be seen
}

Routine MainHomeBaseObj::init(Around around, Request asyncWebApi) {
    _around = around;
    _around.popup->ShowCover(true);
    _card->Owner()->SetActive(_around.homeCat != PROC_CAT::FEST);

    const InitMode mode = getInitMode();
    HeaderRoot::IsShowPb = mode != InitMode::FirstExplain;
    // Goes before anything is filled in, so neither the club nor the buttons are shown on the way
    // to the bonuses.
    if (mode == InitMode::LoginBonus) co_return co_await leaveFor(SceneNames::kLoginBonusAgent);
    showClub();
    Start(_card->getTeamEmblemImage());
    Start(_card->getUserNameBarImage(_imageBgTeamName));
    _card->setCardAnimeColor();
    if (mode != InitMode::FirstExplain)
        for (auto block : {_objMainButtonTop, _objModeTop}) block->SetActive(true);
    if (mode == InitMode::FromCardLottery) {
        // Back from a draw, no home data is asked for and no checks run. The box opens once the
        // fade is over, and init doesn't wait for it to close.
        co_await Until([] { return !BgManager::Instance()->IsFading(); });
        _around.popup->ShowCover(false);
        Start(showPresent());
    } else {
        co_await getHomeData(mode == InitMode::FirstExplain, asyncWebApi);
    }
    _imageBgTeamName->Owner()->SetActive(true);
}

Routine MainHomeBaseObj::leaveFor(const char* scene) {
    // Set before the wait, so that whoever asks during the fade already knows that the screen is
    // being left.
    _bFirstLoadScene = _isLeaving = true;
    co_await Until([] { return !BgManager::Instance()->IsFading(); });
    _around.controller->ShowLoading(false);
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, scene);
}

// ---- What is new ---------------------------------------------------------------------------------------------------

Routine MainHomeBaseObj::getHomeData(bool bFirstFlow, Request asyncWebApi) {
    if (IsBusy()) co_return;
    // Both are held by this routine and let go when it ends, by whatever way. Until then IsBusy is
    // true and a second call returns at once.
    auto busy = _bLoadHome.Take();
    auto cover = _around.popup->TakeCover();
    if (!bFirstFlow) {
        // A request made ahead is only waited for, not sent twice. When init runs again on a
        // standing screen there is none, so fresh data is asked for here.
        if (asyncWebApi) co_await *asyncWebApi;
        else co_await callWebApiAsync();
    }
    showClub();
    InitEventButton();

    if (bFirstFlow) {
        _around.popup->ShowFirstFlowTap(true);
        Start(firstFlow());
    } else {
        // Each check has to end before the next begins, so two notices never stand on top of each
        // other from this row.
        co_await check(HomeNotices::checkPopup(_around.popup));
        co_await check(checkReview());
        co_await check(popupAlert());
        co_await check(checkSpLeagueEntryDaily());
        co_await check(checkTcDaily());
        if (!_isLeaving) co_await check(checkHomeDataNonInteractive());    // it chooses a league, as the next screen may do
        if (!_bFirstLoadScene && HomeLeague::isLeagueTutorialActive(_around.popup)) {
            _around.popup->ShowLeagueIntroduction();
            // Counts as something to read, which also keeps the tournament and Pravel below from
            // starting over it.
            _bFirstLoadScene = true;
        }
    }
    if (_around.homeCat == PROC_CAT::NORMAL) Start(_card->startCardAnimation());
    if (std::exchange(IsShowMenuDefault, false)) OnClickMenu();
    co_await Until([] { return !BgManager::Instance()->IsFading(); });
    cover = {};
    busy = {};
    // CheckOrEnter may act, not just answer, so it comes after both flags. If it returns true,
    // Pravel's turn is skipped.
    if (!bFirstFlow && !_bFirstLoadScene && !tm2::DataManager::CheckOrEnter()) PravelDataManager::OnHomeEffect();
}

// One that has nothing to tell ends at once. Else the screen has to be seen meanwhile, without its load indicator.
Routine MainHomeBaseObj::check(Routine what) {
    const Running running = Start(std::move(what));
    if (!running) co_return;
    // Remembered rather than assumed, so an indicator that was off before isn't switched on
    // afterwards.
    const bool wasLoading = _around.controller->IsLoading();
    _around.controller->ShowLoading(false);
    co_await running;
    _around.controller->ShowLoading(wasLoading);
}

// A new player learns of the missions, which explain all else.
Routine MainHomeBaseObj::firstFlow() {
    // init can run again on the same object, and the flag keeps the player from being led to the
    // missions twice.
    if (std::exchange(_bRunFirstFlow, true)) co_return;
    co_await Seconds(1);
    co_await _around.popup->PointToMissions();
    OnClickMission();
}
