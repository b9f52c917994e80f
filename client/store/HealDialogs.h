// The dialogs that lead through a recovery of stamina: how, how many, what came of it, or why it is impossible.
#pragma once

#include "client/framework/dialog/ChoiceDialog.h"
#include "client/store/Store.h"

class NBDialogHealSelectObj : public ChoiceDialog {
    COMPONENT(NBDialogHealSelectObj, ChoiceDialog)

public:
    using TYPE_HEAL_SELECT = NBDialogHealManager::TYPE_HEAL_SELECT;

    // The choices appear in the order given. isEnough changes only the message, not which buttons
    // there are.
    void Set(Constants::Menu::Match::CostType costType, std::vector<TYPE_HEAL_SELECT> choices, std::uint32_t costValue,
             std::uint32_t paramValue, bool isEnough, bool hasStore);
    // A plain cast without a check, so it means something only once a button has been chosen.
    TYPE_HEAL_SELECT GetTypeSelect() const { return TYPE_HEAL_SELECT(GetChoice()); }
};

// Besides the answer it remembers the number worked out in Set(), so that the caller consumes
// exactly what the player was shown. Before the first Set() that number is 0.
class NBDialogHealConfirmObj : public ChoiceDialog {
    COMPONENT(NBDialogHealConfirmObj, ChoiceDialog)

    std::uint32_t _consumeNum = 0;

public:
    enum class TYPE_BUTTON { CANCEL = 0, OK = 1 };

    // costValue is what is needed and paramValue what is there; their difference can become the
    // number to consume.
    void Set(Constants::Menu::Match::CostType costType, std::uint32_t costValue, std::uint32_t paramValue,
             NBDialogHealManager::TYPE_HEAL_SELECT choice);
    TYPE_BUTTON GetTypeButton() const { return TYPE_BUTTON(GetChoice()); }
    std::uint32_t GetConsumeNum() const { return _consumeNum; }    // balls or items
};

class NBDialogHealResultObj : public ChoiceDialog {
    COMPONENT(NBDialogHealResultObj, ChoiceDialog)

public:
    // Takes no cost type, as that follows from the choice.
    void Set(NBDialogHealManager::TYPE_HEAL_SELECT choice, std::uint32_t healed, std::uint32_t consumed);
};

class NBDialogHealDisableObj : public ChoiceDialog {
    COMPONENT(NBDialogHealDisableObj, ChoiceDialog)

public:
    // STORE shares the number 1 with OK of the confirmation, so read a choice through the getter
    // of its own dialog.
    enum class TYPE_BUTTON { CANCEL = 0, STORE = 1 };

    void SetData(Constants::Menu::Match::CostType costType);
    TYPE_BUTTON GetTypeButton() const { return TYPE_BUTTON(GetChoice()); }
};
