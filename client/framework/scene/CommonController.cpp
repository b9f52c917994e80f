#include "client/framework/scene/CommonController.h"

#include "client/framework/scene/DefaultScreen.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/ApplicationChrome.h"
#include "client/framework/ui/FadeManager.h"
#include "client/assets/AsBundleManager.h"
#include "client/boot/UserSaveData.h"
#include "client/framework/util/Device.h"
#include "client/modes/FriendBattle.h"
#include "client/platform/GameServicesManager.h"
#include "client/platform/Platform.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "engine/asset/Blueprint.h"
#include "engine/device/Window.h"
#include "engine/net/Network.h"
#include "engine/object/Log.h"
#include "engine/render/Camera.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

#include <malloc.h>

STORED(CommonController, m_InfoText, mDebugButton, mDebugSettingBlueprint)
HANDLERS(CommonController, OnBackKeyEmulate, OnDebugDispButtonClicked)

namespace {

// In this order: later ones may use earlier ones while they are made. Each object has the name of its class.
constexpr const char* MANAGERS[] = {
    "ConfigManager", "ResidentManager", "AsBundleManager", "CanvasManager", "SoundManager",

    "InputManager", "BgManager", "FadeManager", "SpinnerManager", "DownloadingViewManager", "SceneManager", "MenuManager",
    "PopupManager", "DialogManager", "MasterData", "WebApiManager", "PushManager", "Match3DManager", "CardManager",
    "FirstExplainManager", "MatchSyncManager", "MatchConfigManager", "MatchStampManager", "ReviewManager", "InAppBilling"};

void makeManager(const char* name) {
    if (const auto* type = Class::Find(name)) NewObject(name)->Add(*type);
    else LogAs(Severity::ERROR, std::string("there is no manager ") + name);
}

std::string debugInfo() {
    const auto megabytes = [](std::size_t bytes) { return double(bytes / 1024) / 1024; };
    const auto heap = mallinfo2();
    const Vec2 screen = Window::Size();
    return Format("Platform: {0}\nDebug: [{1}]\nScreen: {2}x{3}\nHeap: {4:f2} / {5:f2} [MB]\nSRam: {6} [MB]\n{7}", "Linux",
                  Device::IsDevelopmentBuild ? "ON" : "OFF", screen.x, screen.y, megabytes(heap.uordblks),
                  megabytes(heap.arena + heap.hblkhd), Device::Memory().total,
                  Qm::AsBundleManager::NeedDownload() ? "Downloading" : "");
}

// Developers read what names this device to the services around the game. Here that is the advertising id alone.
Routine setupAdId() {
    co_await Qm::Util::SetupAdId();
    if (Device::IsDevelopmentBuild) Log("ShowId()\nGPSADID  :" + Qm::Util::GetAdId());
}

}    // namespace

const char* CommonController::FirstScene = Qm::SceneNames::kInitial;

void CommonController::OnCreated() {
    for (auto name : MANAGERS) makeManager(name);
    Qm::DefaultScreen::OfferScenes();
    for (auto name : {"CvDebug", "CvDebugDisp"})
        if (auto canvas = FindObject(name)) canvas->SetActive(Device::IsDevelopmentBuild);
    if (mDebugSettingBlueprint) {
        mDebugSettingObj = Spawn(*mDebugSettingBlueprint);
        mDebugSettingObj->SetActive(false);
    }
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
    co_await Until([] { return Qm::SoundManager::IsInitialized(); });
    Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Reset, FirstScene);
}

void CommonController::OnUpdate() {
    if (!m_InfoText || !m_InfoText->IsRunning()) return;
    m_InfoText->SetText(debugInfo());
    m_InfoText->SetColor({1, 0, 0});
}

void CommonController::OnPause(bool paused) {
    if (!paused) FBDataManager::SetInviteCode();
}

void CommonController::OnLongTouch(Ref<Object> sender) {
    if (sender == mDebugButton && mDebugSettingObj) mDebugSettingObj->SetActive(!mDebugSettingObj->IsOn());
}
