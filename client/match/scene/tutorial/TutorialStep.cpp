/*
 * Gives the lessons their common tools. Handlers on the hub note the current step and whether a
 * half or a film is seen, and the routines wait on these notes, so SetUp has to run before them.
 * HoldMatch and LookAt return handles that undo their work when released: a caller keeps them in
 * variables for as long as the player reads.
 */
#include "client/match/scene/tutorial/TutorialStep.h"

#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/text/TextResources.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/common/CameraController.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/scene/formation/MatchSceneDialogFormationObj.h"
#include "client/sound/Sound.h"
#include "engine/device/Input.h"
#include "engine/ui/Text.h"

namespace MatchScene {

STORED(TutorialStepObj)
STORED(TutorialWindow, _Text, _TweenManager)

using match::MatchCommon, match::stage::MatchStageMan;
using Qm::SoundManager;

void TutorialStepObj::SetUp() {
    const auto hub = EventManager::GetInstance();
    hub->OnTutorialStepChenged.Add({this, [this](STEP_TUTORIAL step) { _Step = step; }});
    hub->OnSceneChanging.Add({this, [this](bool isChange) { _isPlaying = _isPlaying && !isChange; }});
    hub->OnScenePlayed.Add({this, [this](SCENE scene) { _isPlaying = scene == SCENE::PLAYBACK_1ST || scene == SCENE::PLAYBACK_2ND; }});
    match::MatchEventMan::GetInstance()->OnHUDVisibleChanged.Add({this, [this](bool visible) { _isFilm = !visible; }});
}

// Ends only while exactly this step is the current one; if another has already replaced it, the
// wait goes on.
Routine TutorialStepObj::WaitForStep(STEP_TUTORIAL step) { return Until([=, this] { return _Step == step; }); }

Answer<std::shared_ptr<void>> TutorialStepObj::HoldMatch() {
    // Asked again after the 0.6 seconds, since a film or a scene change may have begun meanwhile.
    // If the moment fits at once, there is no delay.
    while (!_isPlaying || _isFilm) {
        co_await Until([this] { return _isPlaying && !_isFilm; });
        co_await Seconds(0.6);                          // until it's bright again
    }
    if (const auto formation = FindFirst<MatchSceneDialogFormationObj>()) formation->CloseImmidiate();
    const auto stages = MatchStageMan::Instance();
    if (stages) stages->Pause();
    // The pointer is only a handle, and its deleter deletes nothing. A shared_ptr calls its
    // deleter even for a null pointer, so the test inside is needed.
    co_return std::shared_ptr<void>(stages.Get(), [stages](void*) { if (stages) stages->Resume(); });
}

std::shared_ptr<void> TutorialStepObj::LookAt(match::PlayerID player) {
    const auto man = MatchCommon::Common().PlaybackManager;
    if (!man || !man->GetCameraCtrl()) return nullptr;
    man->GetCameraCtrl()->SetOverrideCameraLookAtTarget(MatchCommon::Common().Stats->FindPlayer(player));
    man->ResetCamera();
    // Held weakly, so that the handle doesn't keep the playback alive and does nothing once that
    // is gone.
    return {man.get(), [man = std::weak_ptr(man)](void*) {
        const auto playback = man.lock();
        if (!playback) return;
        playback->GetCameraCtrl()->DisableOverrideCameraLookAtTarget();
        playback->ResetCamera();
    }};
}

Routine TutorialWindow::Show(std::string text) {
    _Text->SetText(Qm::TextResources::GetText(text));
    Owner()->SetActive(true);
    _TweenManager->Run(true, true);
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    co_await Until([this] { return !_TweenManager->CheckMoving(); });
    // Asked only after the opening animation, so a tap during it can't close the window unread.
    co_await Until([] { return Input::WentDown(); });
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_CLOSE);
    Owner()->SetActive(false);
}

}    // namespace MatchScene
