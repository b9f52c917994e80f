/*
 * Turns a press into a server address and starts the client over with it. A named server is looked
 * up in the build settings and a typed address is taken as it stands; both end in changeServerUrl.
 * The back button only changes the scene.
 */
#include "client/tools/debug/DbgSysSelectServerController.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/util/DicValue.h"
#include "client/net/BuildSettings.h"
#include "client/net/ServerUrl.h"
#include "engine/ui/InputField.h"

using namespace Qm;

STORED(DbgSysSelectServerController, _url)
HANDLERS(DbgSysSelectServerController, OnServerClick, OnServerUrlClick, OnBackButtonClick)

void DbgSysSelectServerController::changeServerUrl(std::string apiServerUrl) {
    // Chosen before the reset is requested, so that the initial scene already finds the new
    // address.
    Net::ServerUrl::Choose(std::move(apiServerUrl));
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kInitial);
}

void DbgSysSelectServerController::OnServerClick(const std::string& setting) {
    // Written out as data, the settings can be searched by the name that the button passes.
    const Data settings = Write(Net::BuildSettings::Instance());
    changeServerUrl(Util::GetDicStr(settings, setting));
}

void DbgSysSelectServerController::OnServerUrlClick() { changeServerUrl(_url->GetText()); }

void DbgSysSelectServerController::OnBackButtonClick() {
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kSceneSelecter);
}
