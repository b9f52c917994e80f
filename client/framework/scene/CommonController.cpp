/*
 * Starts the application: OnCreated makes the managers and then what relies on them, OnStart sets
 * the first fade and signs in to the game services, and startupProc asks for FirstScene once sound
 * is ready. Later, OnPause passes each return of the player on to the functions that joined.
 */
#include "client/framework/scene/CommonController.h"

#include "client/framework/scene/DefaultScreen.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/ApplicationChrome.h"
#include "client/framework/ui/CanvasManager.h"
#include "client/framework/ui/FadeManager.h"
#include "client/framework/util/Device.h"
#include "client/platform/GameServicesManager.h"
#include "client/platform/Platform.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/storage/ConfigManager.h"
#include "client/storage/UserSaveData.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"
#include "engine/net/Network.h"
#include "engine/object/Log.h"
#include "engine/render/Camera.h"

STORED(CommonController)

namespace {

// In this order: later ones may use earlier ones while they are made. Each object has the name of its class.
constexpr const char* MANAGERS[] = {
    "ConfigManager", "ResidentManager", "AsBundleManager", "CanvasManager", "SoundManager",

    "InputManager", "BgManager", "FadeManager", "SpinnerManager", "DownloadingViewManager", "SceneManager", "MenuManager",
    "PopupManager", "DialogManager", "MasterData", "WebApiManager", "PushManager", "Match3DManager", "CardManager",
    "FirstExplainManager", "MatchSyncManager", "MatchConfigManager", "MatchStampManager", "ReviewManager", "InAppBilling"};

// The name serves both to find the class and to name the object. An unknown class is logged and
// skipped, so the rest are still made.
void makeManager(const char* name) {
    if (const auto* type = Class::Find(name)) NewObject(name)->Add(*type);
    else LogAs(Severity::ERROR, std::string("there is no manager ") + name);
}

// Developers read what names this device to the services around the game. Here that is the advertising id alone.
Routine setupAdId() {
    co_await Qm::Util::SetupAdId();
    if (Device::IsDevelopmentBuild) Log("ShowId()\nGPSADID  :" + Qm::Util::GetAdId());
}

// Players have nothing on these canvases.
void addDeveloperView() {
    using Qm::CanvasManager;
    for (auto id : {CanvasManager::CANVAS_ID::Debug, CanvasManager::CANVAS_ID::DebugDisp})
        if (const auto canvas = CanvasManager::GetCanvas(id)) canvas->SetActive(!Qm::ConfigManager::Dev().IsHideDebugDisp);
    // The canvases are switched in every build, but the views on them are loaded in development
    // builds only.
    if (!Device::IsDevelopmentBuild) return;
    for (auto name : {"DebugCanvas", "UI/Debug/LogCallback"})
        if (const auto view = Resources::Load<Blueprint>(name)) Spawn(*view, CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::Debug));
}

// A static inside a function is made at its first use, so functions can join before main, whatever
// order the files are initialised in.
std::vector<void (*)()>& returns() {
    static std::vector<void (*)()> all;
    return all;
}

}    // namespace

const char* CommonController::FirstScene = Qm::SceneNames::kInitial;

void CommonController::OnCreated() {
    // Must come first: addDeveloperView already asks ConfigManager and CanvasManager.
    for (auto name : MANAGERS) makeManager(name);
    // Offered before startupProc can request a screen, so that even the first one may come from
    // this source.
    Qm::DefaultScreen::OfferScenes();
    addDeveloperView();
    Network::SetBrowser(WebViewManager::OpenBrowser);
    AdManager::Launch(Qm::UserSaveData::LoadPlayerId(), IntentPlugin::GetInitializeUrl());
    Start(setupAdId());
    if (auto camera = Camera::Main()) camera->Background = {0, 0, 0};
}

void CommonController::OnStart() {
    Qm::FadeManager::StartFade(Color(), 0);
    ApplicationChrome::SetNavigationBarState(ApplicationChrome::States::Visible);
    Qm::GameServicesManager::SignIn({}, true);
    Start(startupProc());
}

Routine CommonController::startupProc() {
    // FirstScene is read after this wait, so a value set meanwhile still counts.
    co_await Until([] { return Qm::SoundManager::IsInitialized(); });
    Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Reset, FirstScene);
}

// The result is true, which lets the initialiser of a static variable make the call.
bool CommonController::JoinReturns(void (*tell)()) { return returns().push_back(tell), true; }

void CommonController::OnPause(bool paused) {
    // They are told in the order they joined, and not when the pause begins.
    if (!paused) for (const auto tell : returns()) tell();
}
