/*
 * Loads a PlainBody through show and passes the screen's messages on to it. _base stays empty
 * until the body is loaded, so the handlers do without it: bars are shown, the back key is
 * refused.
 */
#include "client/framework/scene/PlainScreen.h"

#include "client/framework/ui/MenuManager.h"
#include "client/sound/Sound.h"

namespace Qm {

STORED(PlainScreen)
MESSAGES(PlainScreen, OnAppearSceneStart, OnAppearSceneEnd, OnUncovered)

void PlainBody::go(SceneManager::Action action, ScenePath scene) {
    // Taken before the request and kept, so _busy is no longer free when the request goes out.
    _leaving = _busy.Take();
    SceneManager::Instance()->RequestScene(action, std::move(scene));
}

Answer<bool> PlainScreen::show(std::string bundle, std::string body) {
    if (body.empty()) {
        // CoinStoreTopController becomes CoinStoreTopBaseObj; a class name without "Controller"
        // would make replace throw.
        body = GetClass().Name();
        body.replace(body.rfind("Controller"), body.npos, "BaseObj");
    }
    _base = co_await ScreenBody<PlainBody>(_root, std::move(bundle), std::move(body));
    co_return _base && co_await _base->Setup();
}

void PlainScreen::OnAppearSceneStart() {
    MenuManager::Instance()->SetHeaderActive(!_base || _base->HasBars());
    MenuManager::Instance()->SetFooterActive(!_base || _base->HasFooter());
}

void PlainScreen::OnAppearSceneEnd() {
    if (_base) _base->OnAppearSceneEnd();
}

// The screen above had bars of its own.
void PlainScreen::OnUncovered() { PlainScreen::OnAppearSceneStart(); }

void PlainScreen::OnBackKeyRecieved() {
    if (!_base || _base->IsBusy()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else _base->OnClickBackButton();
}

}    // namespace Qm
