#include "client/match/scene/MatchSceneObj.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/match/scene/EventManager.h"
#include "client/match/setup/StartInfo.h"
#include "client/sound/Sound.h"
#include "engine/device/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Control.h"
#include "engine/ui/Pointer.h"

namespace MatchScene {

using Qm::SoundManager;

STORED(MatchSceneObj)
STORED(MatchSceneTimedObj)

Routine MatchSceneObj::Init(Config config) {
    _SceneConfig = std::move(config);
    co_return;
}

void MatchSceneObj::SetAlpha(float alpha) { GetOrAdd<CanvasGroup>(Owner())->SetAlpha(alpha); }

// A finger that was down before is about something else, such as a window that has just gone. So is one on a window or a button; the
// display of the match has one that is as large as the screen.
Routine MatchSceneObj::WaitTimeOrTap() {
    const auto isForOthers = [](Ref<Object> touched) {
        return touched && (touched->GetAbove<PopupBase>() || (touched->GetAbove<Control>() && touched->GetAbove<MatchSceneObj>()));
    };
    bool isTapped = false;
    for (double time = 0; time <= _SceneConfig->TimeDisp; time += World::Delta()) {
        if (Input::WentDown()) isTapped = !isForOthers(Pointers::ObjectAt(Input::Position()));
        if (isTapped && Input::WentUp() && MaySkipDemo()) co_return;
        co_await NextFrame;
    }
}

void MatchSceneObj::ChangeScene() {
    if (!std::exchange(_IsClick, true)) EventManager::GetInstance()->InvokeSceneChanged();
}

void MatchSceneObj::EndByPlayer() {
    Tonvi::AudioManager::Play(IsOver() ? SoundManager::SE_NG : SoundManager::SE_OK);
    ChangeScene();
}

Routine MatchSceneTimedObj::EndInTime() {
    co_await WaitTimeOrTap();
    ChangeScene();
}

void MatchSceneTimedObj::OnBackKeyRecieved() {
    if (MaySkipDemo()) EndByPlayer();
    else Tonvi::AudioManager::Play(SoundManager::SE_NG);
}

bool MaySkipDemo() {
    const auto setting = MatchDataManager::startInfo.matchSetting;
    return setting && Qm::MasterData::MatchSetting[*setting].DemoSkipOn();
}

}    // namespace MatchScene
