#include "client/framework/scene/CommonController.h"

#include "client/framework/scene/DefaultScreen.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/FadeManager.h"
#include "client/boot/TitleCommon.h"
#include "client/platform/Platform.h"
#include "client/sound/Sound.h"
#include "engine/asset/Blueprint.h"
#include "engine/render/Camera.h"
#include "engine/ui/Text.h"

STORED(CommonController, m_InfoText, mDebugButton, mDebugSettingBlueprint)
HANDLERS(CommonController, OnBackKeyEmulate, OnDebugDispButtonClicked)

namespace {

// In this order: later ones may use earlier ones while they are made. Each object has the name of its class.
constexpr const char* MANAGERS[] = {
    "ConfigManager", "ResidentManager", "AsBundleManager", "CanvasManager", "SoundManager",

    "InputManager", "BgManager", "FadeManager", "SpinnerManager", "DownloadingViewManager", "SceneManager", "MenuManager",
    "PopupManager", "DialogManager", "MasterData", "WebApiManager", "PushManager", "Match3DManager", "CardManager",
    "FirstExplainManager", "MatchSyncManager", "MatchConfigManager", "MatchStampManager", "ReviewManager"};

void makeManager(const char* name) {
    if (const auto* type = Class::Find(name)) NewObject(name)->Add(*type);
    else Log(std::string("there is no manager ") + name);
}

}    // namespace

void CommonController::OnCreated() {
    for (auto name : MANAGERS) makeManager(name);
    Qm::DefaultScreen::OfferScenes();
    for (auto name : {"CvDebug", "CvDebugDisp"})
        if (auto canvas = FindObject(name)) canvas->SetActive(false);
    if (mDebugSettingBlueprint) {
        mDebugSettingObj = Spawn(*mDebugSettingBlueprint);
        mDebugSettingObj->SetActive(false);
    }
    AdManager::Launch(TitleCommon::PlayerId, IntentPlugin::GetInitializeUrl());
    if (auto camera = Camera::Main()) camera->Background = {0, 0, 0};
}

void CommonController::OnStart() {
    Qm::FadeManager::StartFade(Color(), 0);
    Qm::GameServicesManager::SignIn({}, true);
    Start(startupProc());
}

Routine CommonController::startupProc() {
    co_await Until([] { return Qm::SoundManager::IsInitialized(); });
    Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Reset, Qm::SceneNames::kInitial);
}

void CommonController::OnLongTouch(Ref<Object> sender) {
    if (sender == mDebugButton && mDebugSettingObj) mDebugSettingObj->SetActive(!mDebugSettingObj->IsOn());
}
