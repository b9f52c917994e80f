/*
 * Lets one test at a time have the bench: Run wraps it in runAlone, which holds the busy flag and
 * keeps the mask and the touch area up until the test ends. Meanwhile further tests and requests
 * to leave are dropped, not queued. Clear destroys what lies under _testContent, and WaitForTouch
 * lets a test pause until a tap.
 */
#include "client/tools/bench/RuvaltController.h"

#include "client/framework/scene/SceneNames.h"
#include "client/modes/common/TapToSkip.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "engine/text/Format.h"

using Qm::SceneManager;

STORED(BenchTest)
STORED(RuvaltController, _popupMask, _testContent, _touch)
HANDLERS(RuvaltController, OnSceneTestButtonClicked)
MESSAGES(RuvaltController, OnAppearSceneEnd)

void RuvaltController::OnStart() {
    // Saved only if it was set, so an ordinary start writes nothing.
    if (Qm::LocalSaveData::LoadLoginBonusFlag()) Qm::LocalSaveData::SaveLoginBonusFlag(false);
}

void RuvaltController::OnAppearSceneEnd() { Qm::SoundManager::StopBgm(); }

void RuvaltController::Run(Routine test) {
    if (!IsBusy()) Start(runAlone(std::move(test)));
}

Routine RuvaltController::runAlone(Routine test) {
    // Held in a local, so the bench is free again only after the mask and the touch area are
    // hidden.
    const auto busy = _isBusy.Take();
    for (const auto object : {_popupMask, _touch->Owner()}) object->SetActive(true);
    co_await std::move(test);
    for (const auto object : {_popupMask, _touch->Owner()}) object->SetActive(false);
}

void RuvaltController::LeaveFor(const char* scene) {
    if (!IsBusy()) SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, scene);
}

// At least two digits: number 3 leads to "SceneTest03".
void RuvaltController::OnSceneTestButtonClicked(int number) { LeaveFor(Format("SceneTest{0:d2}", number).c_str()); }

void RuvaltController::OnClickBack() {
    if (!IsBusy()) leave(Qm::SceneNames::kSceneSelecter);
}

void RuvaltController::Clear() {
    for (const auto child : _testContent->Children()) Destroy(child);
}

Routine RuvaltController::WaitForTouch() { co_await _touch->WaitForTap(); }
