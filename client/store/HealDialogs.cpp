/*
 * Fills the recovery dialogs: each setter puts together a title, a message and buttons and passes
 * them to setContent(). A button carries an enum value as its number, which the getters in the
 * header cast back from GetChoice(). Labels of the choices are looked up by the name of the enum
 * value, so renaming one needs a text under the new key.
 */
#include "client/store/HealDialogs.h"

#include "client/framework/text/TextResources.h"
#include "engine/text/Format.h"

using Constants::Menu::Match::CostType;
using NBDialogHealManager::TYPE_HEAL_SELECT;
using Qm::TextResources::GetText;

STORED(NBDialogHealSelectObj)
STORED(NBDialogHealConfirmObj)
STORED(NBDialogHealResultObj)
STORED(NBDialogHealDisableObj)

namespace {

std::string titleOf(CostType type) { return Format(GetText("TXT_NB__HEAL_TITLE"), NameOf(type)); }

// "TXT_NB__HEAL_GP_PB"
std::string labelOf(TYPE_HEAL_SELECT choice) { return GetText("TXT_NB__HEAL_" + std::string(NameOf(choice))); }

// These restore all that is missing, or a fixed part of it, at one go.
bool takesOne(TYPE_HEAL_SELECT choice) {
    using enum TYPE_HEAL_SELECT;
    // For these two the number used depends on how much is missing; for other choices it is one.
    return choice != BP_PB && choice != BP_HEAL_MINI;
}

}    // namespace

void NBDialogHealSelectObj::Set(CostType costType, std::vector<TYPE_HEAL_SELECT> choices, std::uint32_t costValue,
                                std::uint32_t paramValue, bool isEnough, bool hasStore) {
    std::vector<Choice> buttons;
    // The store is offered only if the caller has one. Cancel is added after the loop, so even an
    // empty list leaves a way out.
    for (auto choice : choices)
        if (choice != TYPE_HEAL_SELECT::STORE || hasStore) buttons.push_back({int(choice), labelOf(choice)});
    buttons.push_back({int(TYPE_HEAL_SELECT::CANCEL), GetText("TXT_SYS__CANCEL")});
    // Both messages get the same three arguments, so their placeholders must agree.
    const auto message = GetText(isEnough ? "TXT_NB__HEAL_SELECT" : "TXT_NB__HEAL_LACK");
    setContent(titleOf(costType), Format(message, NameOf(costType), costValue, paramValue), buttons);
}

void NBDialogHealConfirmObj::Set(CostType costType, std::uint32_t costValue, std::uint32_t paramValue, TYPE_HEAL_SELECT choice) {
    // With a cost of 5 and 2 at hand, BP_PB takes 3 and a choice that takes one takes 1. If the
    // cost is already covered, the unsigned difference would wrap round or be 0, so 1 is used
    // instead.
    _consumeNum = takesOne(choice) || costValue <= paramValue ? 1 : costValue - paramValue;
    setContent(titleOf(costType), Format(GetText("TXT_NB__HEAL_CONFIRM"), labelOf(choice), _consumeNum),
               {{int(TYPE_BUTTON::OK), GetText("TXT_SYS__OK")}, {int(TYPE_BUTTON::CANCEL), GetText("TXT_SYS__CANCEL")}});
}

void NBDialogHealResultObj::Set(TYPE_HEAL_SELECT choice, std::uint32_t healed, std::uint32_t consumed) {
    // The kind is read from the enum name: a new choice that restores BP must start with "BP",
    // since any other name counts as GP.
    const auto type = NameOf(choice).starts_with("BP") ? CostType::BP : CostType::GP;
    setContent(titleOf(type), Format(GetText("TXT_NB__HEAL_RESULT"), NameOf(type), healed, consumed), {{1, GetText("TXT_SYS__OK")}});
}

void NBDialogHealDisableObj::SetData(CostType costType) {
    setContent(titleOf(costType), Format(GetText("TXT_NB__HEAL_DISABLE"), NameOf(costType)),
               {{int(TYPE_BUTTON::STORE), GetText("TXT_NB__HEAL_STORE")}, {int(TYPE_BUTTON::CANCEL), GetText("TXT_SYS__CANCEL")}});
}
