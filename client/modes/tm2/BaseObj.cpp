/*
 * Passes refreshes, appearance and departure on to the ISubObj parts below the screen; a refresh
 * sets the selectors first.
 */
#include "client/modes/tm2/BaseObj.h"

#include "client/modes/tm2/Selectors.h"

using namespace Qm;

namespace tm2 {

STORED(BaseObj)

Answer<bool> BaseObj::Setup() {
    Refresh();
    co_return true;
}

void BaseObj::Refresh() {
    Selector::SetAll(Owner());
    for (auto part : Owner()->GetBelow<ISubObj>(Among::ALL)) part->OnStateChanged();
}

void BaseObj::RequestScene(Action action, ScenePath scene) {
    if (_leaving) return;
    // The hold stays in a member, so IsBusy remains true as long as this screen exists and a later
    // request is dropped.
    _leaving = Take();
    for (auto part : Owner()->GetBelow<ISubObj>(Among::ALL)) part->OnSceneEnd();
    SceneManager::Instance()->RequestScene(action, std::move(scene));
}

void BaseObj::OnAppearSceneEnd() {
    for (auto part : Owner()->GetBelow<ISubObj>(Among::ALL)) part->OnSceneStart();
}

void BaseObj::OnClickBackButton() {
    if (Accept(SoundManager::SE_CANCEL)) RequestScene(Action::Back);
}

}    // namespace tm2
