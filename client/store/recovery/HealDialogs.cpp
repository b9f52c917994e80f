/*
 * Fills the dialogs of a recovery with texts, icons and numbers, and brings a press back as an
 * answer. The numbers come from the functions in HealRules, so little is calculated here. A press
 * on a way goes from its element up to HealDialog::OnClickAnswer, which keeps the answer and
 * starts to close; typed getters then cast that integer back. The confirmation looks ahead from
 * the values it is given, while the result reads the current work data and counts back, so it has
 * to be filled after the recovery has arrived there.
 */
#include "client/store/recovery/HealDialogs.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/DrxCommon.h"
#include "client/common/widgets/buttons/ButtonAction.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/sound/Sound.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Item.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using CSDEF::REWARD::CATE;
using Qm::TextResources::GetText;
using namespace NBDialogHealManager;
using enum TYPE_HEAL_SELECT;

STORED(HealDialog)
HANDLERS(HealDialog, OnClickAnswer)
STORED(NBDialogHealSelectElementObj, buttonAction, iconImage, TXT_ITEM_VALUE, TXT_ITEM_NUM, TXT_ITEM_CONSUME)
HANDLERS(NBDialogHealSelectElementObj, OnClick)
STORED(NBDialogHealSelectObj, OBJ_MAIN_1, objButtonStore, TXT_MAIN_1, TXT_MAIN_2, TXT_CANCEL, TXT_STORE, elementList)
STORED(HealChangeDialog, IconUse, IconRecover, IconGP, IconBP, TXT_USE_BEFORE, TXT_USE_AFTER, TXT_RECOVER_BEFORE, TXT_RECOVER_AFTER)
STORED(NBDialogHealConfirmObj, TXT_ITEM_NAME, TXT_ITEM_USE, TXT_CANCEL, TXT_OK)
STORED(NBDialogHealResultObj, TextBody)
STORED(NBDialogHealDisableObj, TXT_BODY, TXT_STORE, TXT_CANCEL)

namespace {

// What is spent.
CATE categoryOf(TYPE_HEAL_SELECT choice) { return GetHealItemId(choice) ? CATE::ITEM : CATE::EB; }
// Has to agree with categoryOf: a way without an item id is looked up as EB with kind 0 and id 0.
std::uint32_t kindOf(TYPE_HEAL_SELECT choice) { return GetHealItemId(choice) ? std::uint32_t(CSDEF::ITEM::CATE::PARAM_RECOVERY) : 0; }

void showIcon(Ref<Image> image, TYPE_HEAL_SELECT choice) {
    Qm::ShowPicture(image, Qm::TextureLoader::IconAgent::Load(categoryOf(choice), kindOf(choice), GetHealItemId(choice)));
}

std::string times(std::uint32_t count) { return Format(GetText("TXT_NB__00056"), count); }

// The count stands for what is gained only in the ways that go step by step: BP_PB with 3 missing
// and 3 balls owned shows 3. The GP items show the recovery value of the master table as it is,
// without regard to its category. The rest, such as GP_PB and BP_PB_FULL, share a text that takes
// no number.
std::string effectOf(TYPE_HEAL_SELECT choice, std::uint32_t count) {
    switch (choice) {
        case GP_HEAL:
        case GP_HEAL_HALF: return Format(GetText("TXT_NB__00055"), Qm::MasterData::ItemRecovery[GetHealItemId(choice)].RecoveryValue());
        case BP_PB:
        case BP_PB_1:
        case BP_HEAL_MINI:
        case BP_HEAL_MINI_1: return Format(GetText("TXT_NB__00064"), count);
        default: return GetText("TXT_NB__00054");
    }
}

}    // namespace

const char* HealDialog::soundOf(int answer) const { return answer ? Qm::SoundManager::SE_OK : Qm::SoundManager::SE_CANCEL; }

void HealDialog::OnClickAnswer(int answer) {
    // Presses are dropped until the dialog has opened and once it is leaving, so a second tap
    // can't change an answer already given.
    if (!IsOpen() || IsOpenProcess() || _leaving) return;
    _answer = answer;
    Tonvi::AudioManager::Play(soundOf(answer));
    SetInteractable(false);
    // Kept because the guard above tests it; the answer is set before, so it is there when the
    // dialog has closed.
    _leaving = Start(Close(isHeardClosing()));
}

// ---- How -----------------------------------------------------------------------------------------------------------

void NBDialogHealSelectElementObj::Set(TYPE_HEAL_SELECT choice, std::uint32_t costValue, std::uint32_t paramValue, bool isEnabled) {
    _typeSelect = choice;
    // Worked out even if the way is disabled, so a way that can't be paid still shows its price.
    const std::uint32_t count = GetHealItemConsumeNum(costValue, paramValue, choice);
    TXT_ITEM_CONSUME->SetText(GetText("TXT_NB__00081"));
    TXT_ITEM_VALUE->SetText(effectOf(choice, count));
    TXT_ITEM_NUM->SetText(times(count));
    showIcon(iconImage, choice);
    buttonAction->SetEnableRepeat(isEnabled);
}

// Finds the dialog by going up from its own object, so the element has to sit beneath a
// HealDialog.
void NBDialogHealSelectElementObj::OnClick() { Owner()->GetAbove<HealDialog>()->OnClickAnswer(int(_typeSelect)); }

void NBDialogHealSelectObj::Set(CostType costType, const std::vector<TYPE_HEAL_SELECT>& choices, std::uint32_t costValue, std::uint32_t paramValue,
                                bool isEnough, bool hasStore) {
    // Leaves before anything is filled in, so texts and elements stay as they were.
    if (costType == CostType::None) return Log("CostType is not Set");
    const bool isBp = costType == CostType::BP;
    SetTitle(GetText(isBp ? "TXT_NB__00062" : "TXT_NB__00052"));
    TXT_MAIN_1->SetText(GetText(isBp ? "TXT_NB__00072" : "TXT_NB__00071"));
    TXT_MAIN_2->SetText(GetText(isBp ? "TXT_NB__00063" : "TXT_NB__00053"));
    TXT_CANCEL->SetText(GetText("TXT_NB__00057"));
    TXT_STORE->SetText(GetText("TXT_NB__00075"));
    OBJ_MAIN_1->SetActive(!isEnough);
    objButtonStore->SetActive(hasStore);

    // Checked once for the whole list. The loop looks ways up by value, so one that is listed
    // twice is enabled or disabled alike.
    const auto enabled = GetHealSelectListEnable(choices, costValue, paramValue);
    // The elements are reused from the front: with 2 ways and 3 elements the third is hidden. Ways
    // beyond the last element aren't shown.
    for (std::size_t i = 0; i < elementList.size(); ++i) {
        elementList[i]->Owner()->SetActive(i < choices.size());
        if (i < choices.size()) elementList[i]->Set(choices[i], costValue, paramValue, std::ranges::count(enabled, choices[i]) > 0);
    }
}

// ---- Before and after ----------------------------------------------------------------------------------------------

void HealChangeDialog::show(TYPE_HEAL_SELECT choice, const HealChange& change) {
    showIcon(IconUse, choice);
    IconRecover->SetSprite(IsBpChoice(choice) ? IconBP : IconGP);
    for (auto [text, value] : {std::pair{TXT_USE_BEFORE, change.useBefore}, {TXT_USE_AFTER, change.useAfter},
                               {TXT_RECOVER_BEFORE, change.recoverBefore}, {TXT_RECOVER_AFTER, change.recoverAfter}})
        text->SetText(std::to_string(value));
}

void NBDialogHealConfirmObj::Set(CostType, std::uint32_t costValue, std::uint32_t paramValue, TYPE_HEAL_SELECT choice) {
    // Kept for GetConsumeNum, so the caller gets the same number that the name shows.
    _consumeNum = GetHealItemConsumeNum(costValue, paramValue, choice);
    SetTitle(GetText(IsBpChoice(choice) ? "TXT_NB__00062" : "TXT_NB__00052"));
    TXT_ITEM_NAME->SetText(DrxCommon::GetRewardName(categoryOf(choice), kindOf(choice), GetHealItemId(choice), _consumeNum));
    TXT_ITEM_USE->SetText(GetText(IsBpChoice(choice) ? "TXT_NB__00068" : "TXT_NB__00061"));
    TXT_CANCEL->SetText(GetText("TXT_NB__00057"));
    TXT_OK->SetText(GetText("TXT_NB__00005"));
    show(choice, GetHealChange(costValue, paramValue, choice));
}

void NBDialogHealResultObj::Set(TYPE_HEAL_SELECT choice, std::uint32_t valueHeal, std::uint32_t numConsume) {
    const auto user = Qm::WorkData::Work::User();
    // Both are read after the recovery and are therefore the values afterwards.
    const std::uint32_t owned = GetHealItemNum(choice), now = IsBpChoice(choice) ? ExUserWork::GetNowBp(user) : ExUserWork::GetNowGp(user);
    SetTitle(GetText(IsBpChoice(choice) ? "TXT_ST__00041" : "TXT_ST__00036"));
    TextBody->SetText(GetText(IsBpChoice(choice) ? "TXT_ST__00042" : "TXT_ST__00037"));
    // With 7 balls left after 5 were spent, and 5 GP after a gain of 4, this shows 12 to 7 and 1
    // to 5. The minimum keeps the unsigned difference from wrapping: 3 now with a gain of 4 gives
    // 0 before.
    show(choice, {owned + numConsume, owned, now - std::min(now, valueHeal), now});
}

// ---- Impossible ----------------------------------------------------------------------------------------------------

const char* NBDialogHealDisableObj::soundOf(int answer) const { return answer ? Qm::SoundManager::SE_SELECT : HealDialog::soundOf(answer); }

// Whatever isn't BP, None included, gets the same texts as GP.
void NBDialogHealDisableObj::SetData(CostType costType) {
    const bool isBp = costType == CostType::BP;
    SetTitle(GetText(isBp ? "TXT_NB__00074" : "TXT_NB__00073"));
    TXT_BODY->SetText(GetText(isBp ? "TXT_NB__00072" : "TXT_NB__00071"));
    TXT_STORE->SetText(GetText("TXT_NB__00075"));
    TXT_CANCEL->SetText(GetText("TXT_NB__00057"));
}
