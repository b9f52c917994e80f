/*
 * Shows the dialogs for a finished training and for a skill material. ShowTraining lays an
 * invisible touch area over the screen, whose clicks ask the dialog to skip ahead, and waits until
 * the dialog is done. The clips for its voice have to be loaded beforehand with CardVoices::Setup.
 */
#include "client/cards/growth/GrowthDialogs.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/cards/growth/CardVoices.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/ui/CanvasManager.h"
#include "client/workdata/nodes/Card.h"
#include "engine/ui/Button.h"

using namespace Qm;
using CSDEF::CARD::TRAINING_RESULT;

Routine GrowthDialogs::ShowTraining(WorkData::Common::CardWork before, WorkData::Common::CardWork after, TRAINING_RESULT result) {
    // Any result other than the two better ones gets the normal voice.
    const auto& voices = result == TRAINING_RESULT::GREAT_SUCCESS   ? CardVoices::TR_GREAT
                         : result == TRAINING_RESULT::ULTRA_SUCCESS ? CardVoices::TR_ULTRA
                                                                    : CardVoices::TR_NORMAL;
    const auto dialogs = DialogManager::Instance();
    const auto touch = NewObject("TouchWaitObj", CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::Overlap2));
    touch->Place().MakeRect();
    touch->Place().Fill();
    touch->Add<TouchArea>();
    const auto button = touch->Add<Button>();
    button->Clicked.Add({button, [dialogs] { if (dialogs->IsEnableSkipUserCard()) dialogs->SkipUserCard(); }});
    // A shared_ptr calls its deleter even for a null pointer, which a unique_ptr would not. So the
    // touch area is destroyed however the routine ends, unless it is gone already.
    const std::shared_ptr<void> untilSeen(nullptr, [touch](void*) { if (touch) Destroy(touch); });
    // The callback merely switches the touch area off; destroying it is left to untilSeen.
    const auto showing = dialogs->ShowUserCard(
        std::move(before), std::move(after), {}, {button, [touch] { touch->SetActive(false); }},
        {{UserCardDetailInfoPopup::OPTION_RESULT, result}, {UserCardDetailInfoPopup::OPTION_VOICE, CardVoices::OneOf(voices)}});
    co_await showing;
}

Routine GrowthDialogs::ExplainSkillMaterial(std::uint32_t itemId) {
    using CSDEF::ITEM::CATE;
    const auto icon = co_await TextureLoader::ItemIconAgent::Load(CATE::SP_SKILL_MATERIAL, itemId);
    // Without the icon no dialog opens at all.
    if (!icon) co_return;
    const auto kind = std::uint32_t(CATE::SP_SKILL_MATERIAL);
    co_await DialogManager::Instance()->Ask({.message = ItemUtil::GetRewardObtain(ItemUtil::CATE::ITEM, kind, itemId),
                                             .title = ItemUtil::GetRewardName(ItemUtil::CATE::ITEM, kind, itemId),
                                             .iconInfo = {.spriteList = {icon}},
                                             .option = MessageDialog::Option::SpacedLeft()});
}
