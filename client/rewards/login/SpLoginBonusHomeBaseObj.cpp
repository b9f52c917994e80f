/*
 * Presents the rewards of a special log-in bonus one by one and then leaves for the home scene.
 * init checks the master data and starts present, which plays the box animation unless the bonus
 * is simple, and then opens the same popup for each reward. The animation reports named commands
 * to OnAnimCommand for sounds and particles. present and onClickOk meet in _isActive: the routine
 * sets it and waits, and the OK clears it.
 */
#include "client/rewards/login/SpLoginBonusHomeBaseObj.h"

#include "client/common/rewards/RewardLabel.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/scene/SceneNames.h"
#include "client/master/MasterData.h"
#include "client/master/RewardGroups.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Store.h"
#include "client/rewards/login/LoginBonusAgentController.h"
#include "client/rewards/login/LoginBonusDialog.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(SpLoginBonusHomeBaseObj, _objSpLoginBonusBase, _vanim, _objPopUp, _imgPopUpSpItemIcon, _txtPopUpItemName, _txtPopUpHeader,
       _particleEffect)
HANDLERS(SpLoginBonusHomeBaseObj, onClickOk)

namespace {

constexpr double DELAY_POPUP = 1, DELAY_SOUND = 0.2, DELAY_LEAVE = 0.2;

const std::map<std::string_view, std::vector<const char*>> SOUNDS = {
    {"preBoxTap", {SoundManager::SE_GC_ITEM_BEFORE1}},
    {"preBoxBall", {SoundManager::SE_GC_KICK1}},
    {"preBoxHit", {SoundManager::SE_GC_FALL1, SoundManager::SE_GC_ITEM_GET1, SoundManager::SE_GC_GHEER2}},
    {"preBoxRibbon", {SoundManager::SE_RM_CHALLENGE_IN01}},
    {"preBoxOpen", {SoundManager::SE_GC_FLASH1}}};

}    // namespace

std::string SpLoginBonusHomeBaseObj::NextScene() { return SceneNames::kHome; }

bool SpLoginBonusHomeBaseObj::init() {
    const auto bonus = MasterData::SpLoginBonus[WorkData::Work::User().LoginBonus().SpLoginBonusId()];
    // Without such a bonus, or with an empty reward group, nothing is started and the caller
    // learns that there is nothing to show.
    if (!bonus.Exists() || RewardGroups::Of(bonus.RewardGroupId()).empty()) return false;
    _objSpLoginBonusBase->SetActive(!bonus.IsSimple());
    Start(present(bonus));
    return true;
}

Routine SpLoginBonusHomeBaseObj::present(MasterSpLoginBonus bonus) {
    if (!bonus.IsSimple()) {
        // Added before the load, so that commands from the very start of the animation are heard
        // too.
        _vanim->Reached.Add({this, &SpLoginBonusHomeBaseObj::OnAnimCommand});
        // If the animation can't be loaded the wait is skipped, and the rewards come without the
        // box.
        if (co_await _vanim->Load("qm/loginbonus/login_bonus_sub", "Login_ani_login_bonus_vanim", "Login_ani_login_bonus_info"))
            co_await _vanim->Wait("preBoxOpen");
    }
    co_await Seconds(DELAY_POPUP);
    _txtPopUpHeader->SetText(bonus.DispText());
    for (auto& row : RewardGroups::Of(bonus.RewardGroupId())) {
        _objPopUp->Owner()->SetActive(false);          // that of the reward before; the last one stays until the screen goes
        const auto reward = EventCommon::RewardData::Of(row);
        RewardLabel::ShowIcon(_imgPopUpSpItemIcon, reward);
        _txtPopUpItemName->SetText(RewardLabel::NameWithNumber(reward, row.OptValue1()));
        _objPopUp->onOpenPopUp(Owner());
        co_await Seconds(DELAY_SOUND);
        Tonvi::AudioManager::Play(SoundManager::SE_ITEM_GET);
        co_await Until([this] { return !_objPopUp->IsBusy(); });
        // Set once the popup has finished opening; an OK before that finds false and does nothing.
        _isActive = true;
        co_await Until([this] { return !_isActive; });
    }
    co_await Seconds(DELAY_LEAVE);
    LoginBonusAgentController::GoTo({NextScene()});
}

void SpLoginBonusHomeBaseObj::OnAnimCommand(const std::string& command) {
    // A command may have several sounds, which start together: "preBoxHit" has three. One that
    // isn't in the table is silent.
    if (const auto sounds = SOUNDS.find(command); sounds != SOUNDS.end())
        for (auto label : sounds->second) Tonvi::AudioManager::Play(label);
    if (command == "preBoxOpen" && _particleEffect) _particleEffect->Play();
    if (command == "loginBonusEnd") Log("演出終了");
}

void SpLoginBonusHomeBaseObj::onClickOk() {
    // Taking the flag makes a second tap on the same popup do nothing, so one OK moves on by one
    // reward. The back key comes through here as well.
    if (!std::exchange(_isActive, false)) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
}
