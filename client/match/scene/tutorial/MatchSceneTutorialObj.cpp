/*
 * Runs the lessons of the tutorial's match side by side. Init sets up each step, PlayScene starts
 * all their routines and then announces the step EP. The lessons here don't call each other: each
 * waits until its own step is announced through the hub, and announces the next one when it is
 * done.
 */
#include "client/match/scene/tutorial/MatchSceneTutorialObj.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/presentation/effects/MatchSkillMan.h"
#include "client/sound/Sound.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"

namespace MatchScene {

STORED(MatchSceneTutorialObj, _Steps)
STORED(MatchSceneTutorialMatchObj, _Window)
STORED(MatchSceneTutorialEPObj, _WaitTime, _WindowPlayer, _WindowGauge, _ObjMaskCircle, _MarkGauge)

using match::MatchCommon, match::PlayerID;

Routine MatchSceneTutorialObj::Init(Config config) {
    co_await MatchSceneObj::Init(config);
    for (const auto step : _Steps) step->SetUp();
}

Routine MatchSceneTutorialObj::PlayScene() {
    for (const auto step : _Steps) step->Start(step->PlayTutorial());
    // The steps have listened since Init and keep the last step announced, so it doesn't matter
    // whether a routine has already reached its wait.
    EventManager::GetInstance()->InvokeTutorialStepChenged(STEP_TUTORIAL::EP);
    co_return;
}

void MatchSceneTutorialObj::OnBackKeyRecieved() { Tonvi::AudioManager::Play(Qm::SoundManager::SE_NG); }

void MatchSceneTutorialMatchObj::SetUp() {
    TutorialStepObj::SetUp();
    _Window->Owner()->SetActive(false);
    EventManager::GetInstance()->OnScenePlayed.Add({this, [this](SCENE scene) {
        _SceneNow = scene;
        if (scene == SCENE::PLAYBACK_1ST) finish();    // too late for it
    }});
}

Routine MatchSceneTutorialMatchObj::PlayTutorial() {
    co_await WaitForStep(STEP_TUTORIAL::MATCH);
    // The handler in SetUp notes the scene, so this also ends at once if that scene has already
    // begun.
    co_await Until([this] { return _SceneNow == SCENE::START; });
    co_await Seconds(0.5);
    co_await _Window->Show("TXT_TU__00004");
    finish();
}

void MatchSceneTutorialMatchObj::finish() {
    EventManager::GetInstance()->InvokeTutorialStepChenged(STEP_TUTORIAL::EP);
    Owner()->SetActive(false);
}

void MatchSceneTutorialEPObj::SetUp() {
    TutorialStepObj::SetUp();
    for (const auto hidden : {_WindowPlayer->Owner(), _WindowGauge->Owner(), _ObjMaskCircle, _MarkGauge}) hidden->SetActive(false);
}

// By the time that there are many of them the player has seen what they look like.
void MatchSceneTutorialEPObj::OnExcitementPointGet(PlayerID player) {
    constexpr int MANY = 15;
    // Both sides count, but only a player of our side is kept. If the 15th points go to the rival,
    // the next ones of ours decide. Later players of ours replace him for as long as this is
    // listened to, so the latest one is shown.
    if (++_EpCnt >= MANY && player.Side == MatchCommon::Common().Data->OurTeamSide) _PlayerId = player;
}

Routine MatchSceneTutorialEPObj::PlayTutorial() {
    constexpr float CHEST = 1.2f;                      // metres over the grass
    co_await WaitForStep(STEP_TUTORIAL::EP);
    auto heard = match::MatchEventMan::GetInstance()->OnExcitementPointGet.Listen([this](PlayerID player, int, int, auto) { OnExcitementPointGet(player); });
    co_await Until([this] { return _PlayerId.IsValid(); });
    co_await Seconds(_WaitTime);
    co_await Until([] { return !match::skill::MatchSkillMan::IsSeen(); });     // it would cover him
    // Both handles last until the routine ends, so the match stands still through all the windows.
    // They go in reverse order: the camera is let go of first, then the match resumes.
    const auto held = co_await HoldMatch(), seen = LookAt(_PlayerId);
    heard = nullptr;
    const auto& common = MatchCommon::Common();
    // If he can't be found, the windows are still shown, just without the circle.
    if (const auto player = common.Stats->FindPlayer(_PlayerId)) {
        // The height is added in the world, before the projection, so the circle sits on his chest
        // however near the camera is.
        const Vec2 pixels = common.Camera->WorldToScreen(player->Place().WorldPosition() + Vec3{0, CHEST, 0});
        _ObjMaskCircle->Place().SetPosition(ScreenToLocal(*_ObjMaskCircle->Parent(), pixels));
        _ObjMaskCircle->SetActive(true);
    }
    co_await _WindowPlayer->Show("TXT_TU__00005");
    _ObjMaskCircle->SetActive(false);
    co_await Seconds(0.1);
    _MarkGauge->SetActive(true);
    co_await _WindowGauge->Show("TXT_TU__00047");
    _MarkGauge->SetActive(false);
    co_await _WindowGauge->Show("TXT_TU__00006");
    EventManager::GetInstance()->InvokeTutorialStepChenged(STEP_TUTORIAL::SKILL);
}

}    // namespace MatchScene
