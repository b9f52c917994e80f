/*
 * Builds the home screen and keeps it up to date. start sends the request for home data, loads
 * ground and body side by side through _ab, then hands over to MainHomeBaseObj::init. Later
 * changes come in three sizes: ShowMoney and checkBudge refresh single values, renew runs init
 * again on the standing objects, and rebuild destroys them and calls start anew. _rebuilding and
 * _renewing each keep their own routine from running twice at once.
 */
#include "client/home/MainHomeController.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/home/HomeCard.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/home/MainHomeFestBgObj.h"
#include "client/home/MainHomePopupObj.h"
#include "client/home/mailbox/MailBoxMainBaseObj.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/net/HxTime.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Home.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

using namespace Qm;
using WorkData::Work;

STORED(MainHomeController, _root, _rootPopup)
MESSAGES(MainHomeController, OnAppearSceneStart, OnDisappearSceneStart)

namespace {

constexpr char MAIN_HOME_MAIN_BUNDLE[] = "qm/home/main_home", MAIN_HOME_BLUEPRINT_ASSET[] = "MainHomeBaseObj2",
               MAIN_HOME_POPUP_BLUEPRINT_ASSET[] = "MainHomePopupObj", MAIN_HOME_BG_IMG_ASSET[] = "MainHomeNormalBgObj2",
               MAIN_HOME_BG_IMG_SPRITE[] = "home_BG_01", MAIN_HOME_BG_IMG_SPRITE2[] = "home_BG_02";
constexpr char MAIL_BOX_MAIN_BUNDLE[] = "qm/mail_box/mail_box_main", MAIL_BOX_BLUEPRINT_ASSET[] = "MailBoxMainBaseObj";
constexpr double LONGEST_WAIT = 5;                     // for a ground that never comes to an end

struct Ground {
    CSDEF::HOME::PROC_CAT category = CSDEF::HOME::PROC_CAT::NORMAL;
    std::string name = MAIN_HOME_BG_IMG_ASSET;
};

// What the server has planned for now. Of several plans the last one counts.
Ground choose() {
    Ground ground;
    const DateTime now = HxTime::GetNowJST();
    // The end is exclusive: with plans from 10:00 to 12:00 and 12:00 to 14:00, exactly 12:00
    // belongs to the second. The times of the plans are compared with Japanese time.
    for (auto plan : Work::Mode().Home().HomeSchedule())
        if (plan.StartDt() <= now && now < plan.EndDt()) ground = {plan.ProcCat(), plan.HomeBgName()};
    return ground;
}

}    // namespace

// Updates can arrive before the body is loaded, which is why the callback asks for _MainHomeBase
// first.
void MainHomeController::OnCreated() { Work::OnUpdated.Add({this, &MainHomeController::onWorkUpdateCallback}); }

void MainHomeController::ShowLoading(bool on) {
    // Calls don't add up: a second true takes nothing more, and a single false gives the indicator
    // back.
    if (on != IsLoading()) _loading = on ? Owner()->Get<TransitionLeader>()->TakeLoading() : nullptr;
}

// ---- Building it ---------------------------------------------------------------------------------------------------

Routine MainHomeController::start() {
    ShowLoading(true);
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
    // Sent before loading starts, so that both waits overlap. init gets it and waits for what is
    // left.
    const auto request = MainHomeBaseObj::CallWebApiAsync(this);
    const Ground ground = choose();
    _homeCat = ground.category;
    // Has to be there before the next two steps, as both load through it.
    _ab.emplace();
    const Running grounding = Start(showGround(ground.name));
    co_await loadBody();
    // init must not start earlier: showGround can still set _homeCat back to NORMAL, and init
    // decides by it whether the captain's card is shown.
    co_await grounding;
    if (_MainHomeBase && _MainHomePopup) {
        const auto canvas = _root->GetAbove<Canvas>();
        canvas->SetEnabled(false);
        co_await _MainHomeBase->init({this, _MainHomePopup, _homeCat}, request);
        canvas->SetEnabled(true);
    }
    ShowLoading(false);
}

Routine MainHomeController::loadBody() {
    const auto body = co_await _ab->Load<Blueprint>(MAIN_HOME_MAIN_BUNDLE, MAIN_HOME_BLUEPRINT_ASSET);
    const auto popup = co_await _ab->Load<Blueprint>(MAIN_HOME_MAIN_BUNDLE, MAIN_HOME_POPUP_BLUEPRINT_ASSET);
    // Nothing is spawned unless both came, so start finds either the two of them or none. The
    // present box is loaded last because it hangs inside the popup object; without it the screen
    // still works.
    if (!body || !popup) co_return;
    _MainHomeBase = Spawn(*body, _root)->Get<MainHomeBaseObj>();
    _MainHomePopup = Spawn(*popup, _rootPopup)->Get<MainHomePopupObj>();
    if (const auto box = co_await _ab->Load<Blueprint>(MAIL_BOX_MAIN_BUNDLE, MAIL_BOX_BLUEPRINT_ASSET)) Spawn(*box, _MainHomePopup->MailBox());
}

// If what was planned doesn't come, it's a day like any other.
Routine MainHomeController::showGround(std::string name) {
    // Any frame above REGULAR_SILVER gets the second picture.
    const bool isGold = HomeCard::Captain().frame > CSDEF::CARD::FRAME_TYPE::REGULAR_SILVER;
    const auto picture = co_await _ab->Load<Sprite>(MAIN_HOME_MAIN_BUNDLE, isGold ? MAIN_HOME_BG_IMG_SPRITE2 : MAIN_HOME_BG_IMG_SPRITE);
    auto blueprint = co_await _ab->Load<Blueprint>(MAIN_HOME_MAIN_BUNDLE, name);
    if (!blueprint && name != MAIN_HOME_BG_IMG_ASSET) {
        // The category falls back along with the ground. Otherwise a missing FEST ground would
        // leave an ordinary one with the card hidden. The test of the name avoids asking for the
        // same asset twice.
        _homeCat = CSDEF::HOME::PROC_CAT::NORMAL;
        blueprint = co_await _ab->Load<Blueprint>(MAIN_HOME_MAIN_BUNDLE, MAIN_HOME_BG_IMG_ASSET);
    }
    if (!blueprint) co_return;
    const auto ground = Spawn(*blueprint, {});
    co_await Until([] { return !BgManager::Instance()->IsFading(); });
    // The picture goes only onto a ground that has an Image itself; others keep their own look.
    if (const auto image = ground->Get<Image>(); image && picture) image->SetSprite(picture);
    BgManager::Instance()->SetBg(ground, true, false, BgManager::Id::Basic);

    const auto festival = ground->GetFirstBelow<MainHomeFestBgObj>();
    const double end = World::Time() + LONGEST_WAIT;
    // start waits for this, so the limit keeps a festival that never reports its end from holding
    // up the screen: begun at second 20, it's given up after 25. A ground without a festival
    // passes at once.
    co_await Until([=] { return !festival || festival->IsLoadEnd() || World::Time() > end; });
}

void MainHomeController::RebuildMainHome() {
    // Ignored until body and popup are there, and while a rebuild is under way.
    if (_MainHomeBase && _MainHomePopup && _rebuilding.IsFree()) Start(rebuild());
}

Routine MainHomeController::rebuild() {
    const auto rebuilding = _rebuilding.Take();
    // A frame passes before anything is destroyed, so that code of the body or popup which asked
    // for the rebuild can finish first.
    co_await NextFrame;
    DestroyNow(_MainHomeBase->Owner());
    DestroyNow(_MainHomePopup->Owner());
    // Let go only after the objects made from its assets are gone; start makes a new one.
    _ab.reset();
    co_await start();
}

// ---- What others change while it stands there ----------------------------------------------------------------------

void MainHomeController::onWorkUpdateCallback() {
    // Compares with the state before the update, so the text is written again only when the money
    // has changed.
    if (_MainHomeBase && Work::User().Money() != Work::Before().User().Money()) _MainHomeBase->ShowMoney();
}

void MainHomeController::OnRefleshMissionInfo() {
    if (!_MainHomeBase) return;
    _MainHomeBase->ShowMoney();
    _MainHomeBase->checkBudge();
}

void MainHomeController::OnRefleshAll() {
    if (_MainHomeBase && _MainHomePopup && _renewing.IsFree()) Start(renew());
}

Routine MainHomeController::renew() {
    const auto renewing = _renewing.Take();
    ShowLoading(true);
    // The empty request makes getHomeData ask the server itself. Ground and _homeCat stay as they
    // are, so a plan that began meanwhile needs a rebuild to show.
    co_await _MainHomeBase->init({this, _MainHomePopup, _homeCat}, {});
    ShowLoading(false);
}

void MainHomeController::OnAppearSceneStart() {
    const auto menu = MenuManager::Instance();
    menu->SetBarsActive(true);
    menu->UpdateFooterMarker();
}

// The film of an announcement stops the music. Who leaves meanwhile takes it along.
void MainHomeController::OnDisappearSceneStart() { SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu); }

// ---- The back key --------------------------------------------------------------------------------------------------

// Dialogs and pages of the site take it before it comes here.
void MainHomeController::OnBackKeyRecieved() {
    const auto menu = MenuManager::Instance();
    // With the footer shown but locked, the key is refused with a sound, before popups are looked
    // at.
    if (menu->IsFooterActive() && !menu->IsInteractable()) {
        Tonvi::AudioManager::Play(SoundManager::SE_NG);
        return;
    }
    if (DialogManager::Instance()->IsActiveAnyDialog() || WebViewManager::IsWebViewOpen()) return;
    // One press closes one thing. Only when nothing was open does the key lead away from the home
    // screen.
    if (_MainHomePopup && _MainHomePopup->CloseTopmost()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kInitial);
}
