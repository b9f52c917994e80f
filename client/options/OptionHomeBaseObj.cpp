/*
 * Opens the settings windows, at most one at a time, and leads on to the download screen or back
 * to the menu.
 */
#include "client/options/OptionHomeBaseObj.h"

#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/options/OptionPopups.h"
#include "client/sound/Sound.h"

using namespace Qm;

STORED(OptionHomeBaseObj, _popups)
HANDLERS(OptionHomeBaseObj, OnClickSetting, OnClickDataDownloadSetting, OnClickBackToMenu)

void OptionHomeBaseObj::OnStart() {
    // Entries may be empty, here and in the check below.
    for (const auto popup : _popups) if (popup) popup->Owner()->SetActive(false);
}

void OptionHomeBaseObj::OnClickSetting(int popup) {
    // While one window is open, clicks for the others do nothing. at() throws for a number outside
    // the list.
    if (std::ranges::none_of(_popups, [](auto& each) { return each && each->IsOpen(); })) _popups.at(std::size_t(popup))->Show();
}

void OptionHomeBaseObj::OnClickDataDownloadSetting() {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kOptionDownloading);
}

void OptionHomeBaseObj::OnClickBackToMenu() {
    // Set before the scene is requested; being static, it outlasts this screen.
    MainHomeBaseObj::IsShowMenuDefault = true;
    SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}
