/*
 * Drives small screens whose handlers mostly request another scene. One way goes from the skill
 * combo screen to the match, which play() runs, then to MatchAfterResult and home. The menu bars
 * are hidden along it and come back when that last scene has disappeared. The screens for results
 * go ahead to a detail or combo screen, and back.
 */
#include "client/match/setup/MatchSideScreens.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/InputManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/scene/Match3DManager.h"
#include "client/match/scene/ShownMatch.h"

STORED(MatchSkillComboController)
HANDLERS(MatchSkillComboController, NextMatch)
MESSAGES(MatchSkillComboController, OnAppearSceneStart)
STORED(MatchPlayController)
HANDLERS(MatchPlayController, OnExitMatch)
STORED(MatchAfterResultController)
HANDLERS(MatchAfterResultController, NextScene)
MESSAGES(MatchAfterResultController, OnDisappearSceneEnd)
STORED(MatchSkillController)
HANDLERS(MatchSkillController, BackScene)
STORED(MatchResultExpRewardController)
HANDLERS(MatchResultExpRewardController, OnClickDetailBtn, OnClickComboBtn, OnClickOkBtn)
MESSAGES(MatchResultExpRewardController, OnAppearSceneStart)
STORED(MatchResultExpDetailController)
HANDLERS(MatchResultExpDetailController, OnClickBack)
STORED(MatchResultSkillComboController)
HANDLERS(MatchResultSkillComboController, OnClickBack)
STORED(MatchResultEpRewardController)
HANDLERS(MatchResultEpRewardController, OnClickPanel)

using namespace Qm;

namespace {

void goAhead(const char* scene) { SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, scene); }
void goBack() { SceneManager::Instance()->RequestScene(SceneManager::Action::Back); }

}    // namespace

void MatchSkillComboController::OnAppearSceneStart() { MenuManager::Instance()->SetBarsActive(false); }
void MatchSkillComboController::NextMatch() { goAhead(SceneNames::kMatchPlay); }

Routine MatchPlayController::play() {
    MenuManager::Instance()->SetBarsActive(false);
    MatchScene::ShownMatch::Begin({});
    const auto match = Match3DManager::Instance();
    // If the set-up fails there is nothing to play, but the way still goes on to the next scene.
    if (!co_await match->SetUp()) co_return OnExitMatch();
    // Two rounds at most. The stage manager is looked up again before each, because without it
    // there is no stage to play on.
    for (int time = 0; time < 2 && match::stage::MatchStageMan::Instance(); ++time) {
        // Each round has its own flag, shared with the callback. It stays alive if the callback
        // comes late, and such a call can't end the following round.
        const auto isOver = std::make_shared<bool>();
        co_await match->SetStage("MatchPlayback", [isOver] { *isOver = true; });
        match->PlayStage();
        // The second condition keeps this from waiting forever for a callback once the stage
        // manager is gone.
        co_await Until([=] { return *isOver || !match::stage::MatchStageMan::Instance(); });
    }
    OnExitMatch();
}

void MatchPlayController::OnExitMatch() { goAhead("MatchAfterResult"); }
// Resets the match however the scene was left, also in the middle of a round. The manager may
// already be gone by then, hence the test.
void MatchPlayController::OnDestroyed() { if (const auto match = Match3DManager::Instance()) match->Reset(); }

void MatchAfterResultController::OnStart() { MenuManager::Instance()->SetBarsActive(false); }
void MatchAfterResultController::NextScene() { SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kHome); }
void MatchAfterResultController::OnDisappearSceneEnd() { MenuManager::Instance()->SetBarsActive(true); }

void MatchSkillController::BackScene() { goBack(); }

void MatchResultExpRewardController::OnAppearSceneStart() { MenuManager::Instance()->SetHeaderActive(true); }
void MatchResultExpRewardController::OnClickDetailBtn() { goAhead("MatchResultExpDetail"); }
void MatchResultExpRewardController::OnClickComboBtn() { goAhead("MatchResultSkillCombo"); }
void MatchResultExpRewardController::OnClickOkBtn() { goBack(); }
void MatchResultExpDetailController::OnClickBack() { goBack(); }
void MatchResultSkillComboController::OnClickBack() { goBack(); }
void MatchResultEpRewardController::OnClickPanel() { goBack(); }

// Lets the back key do the same as a touch of the panel.
void MatchResultEpRewardController::OnUpdate() {
    const auto input = InputManager::Instance();
    if (!input->IsBackKeyClicked()) return;
    // Taken back before the scene is requested, so that the same press isn't answered twice.
    input->ClearBackKeyClicked();
    goBack();
}
