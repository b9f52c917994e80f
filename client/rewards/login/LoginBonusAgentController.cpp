/*
 * Chooses the scene that follows a log-in and sends the player there. ChooseNext reads the stored
 * flag and clears it, and GoTo stores it anew by where the way leads, so a chosen target should go
 * through GoTo.
 */
#include "client/rewards/login/LoginBonusAgentController.h"

#include "client/framework/scene/SceneNames.h"
#include "client/rewards/login/LongLoginBonusHomeBaseObj.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"

using namespace Qm;

STORED(LoginBonusAgentController)

void LoginBonusAgentController::leave() {
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);       // as a new day begins anything may play
    GoTo(ChooseNext());
}

void LoginBonusAgentController::GoTo(const Target& next) {
    LocalSaveData::SaveLoginBonusFlag(next.scene != SceneNames::kHome);
    SceneManager::Instance()->RequestScene(next.action, next.scene);
}

LoginBonusAgentController::Target LoginBonusAgentController::ChooseNext() {
    if (!LocalSaveData::LoadLoginBonusFlag()) return {SceneNames::kHome};
    LocalSaveData::SaveLoginBonusFlag(false);
    const auto bonus = WorkData::Work::User().LoginBonus();
    if (!bonus.Exists()) return {SceneNames::kHome};
    LocalSaveData::SaveJDDataPlayedDailyAnim(false);
    // The stamp card comes before the daily bonus, and its Leave sets the flag again for the next
    // choice.
    if (LongLoginBonusHomeBaseObj::CanExecuteLoginStamp()) return {SceneNames::kLongLoginBonusHome, SceneManager::Action::Ahead};
    // The daily bonus screen refuses a count of 0, so the special bonus is taken at once.
    if (bonus.LoginCnt() == 0 && bonus.SpLoginBonusId() != 0) return {SceneNames::kSpLoginBonusHome};
    return {bonus.LoginBonusId() != 0 ? SceneNames::kLoginBonusHome : SceneNames::kHome};
}
