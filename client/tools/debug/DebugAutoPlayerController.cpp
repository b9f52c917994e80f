/*
 * Works through a list of steps that press buttons in a tester's place. Play keeps the object
 * alive over scene changes, picks the list and may speed up time; OnUpdate then calls the current
 * step through its member pointer at each poll. A step gets the active scene and the time on its
 * clock, and either calls Next or returns to be asked again. When the list is used up, Exit may
 * set the speed back to 1, and it destroys the object.
 */
#include "client/tools/debug/DebugAutoPlayerController.h"

#include "client/boot/title/TitleBaseObj.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/tools/debug/SceneSelecterController.h"
#include "engine/object/Log.h"
#include "engine/text/Format.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(DebugAutoPlayerController, _scenario, _isSpeedx10AtStart, _isSpeedx1AtExit, _txtLog)

namespace {

// In the game's time: at tenfold speed a poll comes about every 0.2 real seconds.
constexpr double POLL_SEC = 2;
constexpr std::size_t LOG_SIZE = 1000;

}    // namespace

// The name is kept as text beside the pointer, so that the log can tell which step is being asked.
#define STEP(NAME) {#NAME, &DebugAutoPlayerController::NAME}
// The order has to follow the game's own screens. Each OnTutorial stands for one press of Next,
// eight before the match and one after it, so a tutorial with more or fewer pages needs another
// number of them.
const std::vector<DebugAutoPlayerController::Action> DebugAutoPlayerController::QUICK_NEW_USER = {
    STEP(StartOnlySceneSelecter), STEP(OnCleanUser), STEP(OnDialogOk), STEP(OnGameStart), STEP(OnTitleStart), STEP(OnDownloadNo),
    STEP(OnTutorial), STEP(OnTutorial), STEP(OnTutorial), STEP(OnTutorial), STEP(OnTutorial), STEP(OnTutorial), STEP(OnTutorial),
    STEP(OnTutorial), STEP(OnTutorialMatch), STEP(OnTutorial)};
#undef STEP

// The screen where it's switched on goes during the run.
void DebugAutoPlayerController::Play() {
    // Never set back, so a second call does nothing, even after the run has ended.
    if (_isInited) return;
    KeepOverScenes(Owner());
    Owner()->SetActive(true);
    Log("start Auto-Play '" + std::string(NameOf(_scenario)) + "'");
    SetLog("start");
    // Any other scenario gets an empty list, and the first poll then goes straight to Exit.
    _actions = _scenario == AutoPlay::Scenario::QuickNewUser ? QUICK_NEW_USER : std::vector<Action>();
    _isInited = true;
    if (_isSpeedx10AtStart) World::SetTimeScale(10);
}

void DebugAutoPlayerController::OnUpdate() {
    if (!IsPlaying()) return;
    _sleepTime += World::Delta();
    _actionDeltaTime += World::Delta();
    if (_sleepTime <= POLL_SEC) return;
    // Only the poll's clock is cleared here. The step's clock runs on over several polls, until
    // Next or isDue clears it.
    _sleepTime = 0;
    if (_actionStep >= _actions.size()) return Exit();
    const auto& action = _actions[_actionStep];
    const std::string scene = SceneManager::Instance()->GetActiveScenePath().value_or("");
    SetLog(Format("{0}: {1}(at {2})", _actionStep, action.name, scene));
    (this->*action.step)(scene, _actionDeltaTime);
}

void DebugAutoPlayerController::SetLog(const std::string& line) {
    // The new line goes in front and the cut is made at the end, so the oldest text is lost first.
    _log = (line + "\n" + _log).substr(0, LOG_SIZE);
    _txtLog->SetText(_log);
}

void DebugAutoPlayerController::Next() {
    ++_actionStep;
    _actionDeltaTime = 0;
}

void DebugAutoPlayerController::Exit() {
    _isExit = true;
    SetLog("exit");
    if (_isSpeedx1AtExit) World::SetTimeScale(1);
    Destroy(Owner());
}

// Whether a step that belongs to one screen has been there for that long.
bool DebugAutoPlayerController::isDue(bool isHere, double deltaTime, double wait) {
    // Polls lie a little over 2 seconds apart, so after the last one elsewhere a wait of 2 is over
    // at the first poll on the screen, and a wait of 3 or 4 at the second. deltaTime is a copy,
    // which clearing the clock doesn't change.
    if (!isHere) _actionDeltaTime = 0;
    return isHere && deltaTime > wait;
}

// The names of its parents, from the nearest one on.
bool DebugAutoPlayerController::FindAndTapButton(const std::string& objectName, const std::vector<std::string>& parentNames) {
    const auto object = FindObject(objectName);
    auto parent = object;
    // Goes up one parent for each name, and an empty name accepts any parent. With {"", "",
    // "BasicMessageDialog(Clone)"} only the third parent up is compared. A missing object or a
    // chain that is too short gives false, and nothing is pressed.
    for (auto& name : parentNames)
        if (parent = parent ? parent->Parent() : nullptr; !parent || (!name.empty() && parent->Name() != name)) return false;
    if (object) Pointers::Click(object);
    return bool(object);
}

// ---- Steps ---------------------------------------------------------------------------------------------------------

void DebugAutoPlayerController::StartOnlySceneSelecter(const std::string& sceneName, double) {
    if (sceneName != SceneNames::kSceneSelecter) {
        LogAs(Severity::ERROR, "SceneSelecterシーン以外では開始できません");
        Exit();
    }
    Next();
}

void DebugAutoPlayerController::OnCleanUser(const std::string& sceneName, double deltaTime) {
    if (!isDue(sceneName == SceneNames::kSceneSelecter, deltaTime, 2)) return;
    FindFirst<SceneSelecterController>()->OnUserIdClearButtonClicked();
    Next();
}

void DebugAutoPlayerController::OnDialogOk(const std::string&, double deltaTime) {
    // Not tied to a scene, so the 2 seconds count from the step before. Until the dialog is there
    // the tap fails, and the step is asked again.
    if (deltaTime > 2 && FindAndTapButton("Button1", {"", "", "BasicMessageDialog(Clone)"})) Next();
}

void DebugAutoPlayerController::OnGameStart(const std::string& sceneName, double deltaTime) {
    if (!isDue(sceneName == SceneNames::kSceneSelecter, deltaTime, 4)) return;
    FindFirst<SceneSelecterController>()->OnGameStart();
    Next();
}

void DebugAutoPlayerController::OnTitleStart(const std::string& sceneName, double deltaTime) {
    const auto title = FindFirst<TitleBaseObj>();
    if (!isDue(sceneName == SceneNames::kTitle, deltaTime, 4) || !title) return;
    // Started without waiting for its end, as the steps that follow have to answer what it asks.
    Start(title->newDataCreateProc());
    Next();
}

void DebugAutoPlayerController::OnDownloadNo(const std::string& sceneName, double deltaTime) {
    if (deltaTime <= 2) return;
    // Only reaching the tutorial ends this step. Until then "Later" is tried at every poll, and it
    // doesn't matter if the button isn't there yet.
    if (sceneName == SceneNames::kTutorialMain) Next();
    else FindAndTapButton("Later");                    // the question whether to load all at once
}

void DebugAutoPlayerController::OnTutorial(const std::string& sceneName, double deltaTime) {
    if (isDue(sceneName == SceneNames::kTutorialMain, deltaTime, 3) && FindAndTapButton("Next", {"TutorialMainBaseObj(Clone)"})) Next();
}

void DebugAutoPlayerController::OnTutorialMatch(const std::string& sceneName, double deltaTime) {
    // The clock is cleared only while another scene is up and the spinner is busy. A wait of 40 is
    // over at the twentieth poll after that.
    if (!isDue(sceneName == SceneNames::kMatchInGame || !SpinnerManager::Instance()->IsBusy(), deltaTime, 40)) return;
    const auto object = FindObject("Skills");
    const auto lesson = object ? object->Get("MatchSceneTutorialSkillObj") : nullptr;
    // Component and method are reached by their names in text, so renaming either goes unnoticed
    // by the compiler and leaves the run waiting at this step.
    if (lesson && lesson->Call("OnClickButton", {})) Next();    // leaves the match
}
