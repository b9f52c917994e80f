// The dialogs that lead through a recovery of stamina: how, what it changes, what came of it, or why it is impossible.
#pragma once

#include "client/framework/dialog/DialogBase.h"
#include "client/store/recovery/HealRules.h"

class ButtonAction;

// What they have in common: the first press answers and closes. Who leaves by the back key has answered 0.
class HealDialog : public DialogBase {
    COMPONENT(HealDialog, DialogBase)

    int _answer = 0;
    Running _leaving;

    void OnBackKey() override { OnClickAnswer(0); }

protected:
    using TYPE_HEAL_SELECT = NBDialogHealManager::TYPE_HEAL_SELECT;
    using CostType = Constants::Menu::Match::CostType;

    virtual const char* soundOf(int answer) const;
    virtual bool isHeardClosing() const { return false; }

public:
    void OnClickAnswer(int answer);
    int GetAnswer() const { return _answer; }
};

// One way: what it brings, and how much it takes.
class NBDialogHealSelectElementObj : public Component {
    COMPONENT(NBDialogHealSelectElementObj, Component)

    Ref<ButtonAction> buttonAction;
    Ref<Image> iconImage;
    Ref<Text> TXT_ITEM_VALUE, TXT_ITEM_NUM, TXT_ITEM_CONSUME;
    NBDialogHealManager::TYPE_HEAL_SELECT _typeSelect{};

public:
    void Set(NBDialogHealManager::TYPE_HEAL_SELECT choice, std::uint32_t costValue, std::uint32_t paramValue, bool isEnabled);
    void OnClick();
};

class NBDialogHealSelectObj : public HealDialog {
    COMPONENT(NBDialogHealSelectObj, HealDialog)

    Ref<Object> OBJ_MAIN_1, objButtonStore;        // the note that there is too little
    Ref<Text> TXT_MAIN_1, TXT_MAIN_2, TXT_CANCEL, TXT_STORE;
    std::vector<Ref<NBDialogHealSelectElementObj>> elementList;

public:
    void Set(CostType costType, const std::vector<TYPE_HEAL_SELECT>& choices, std::uint32_t costValue, std::uint32_t paramValue,
             bool isEnough, bool hasStore);
    TYPE_HEAL_SELECT GetTypeSelect() const { return TYPE_HEAL_SELECT(GetAnswer()); }
};

// What is spent and what is restored, before and after.
class HealChangeDialog : public HealDialog {
    COMPONENT(HealChangeDialog, HealDialog)

    Ref<Image> IconUse, IconRecover;
    std::shared_ptr<Sprite> IconGP, IconBP;
    Ref<Text> TXT_USE_BEFORE, TXT_USE_AFTER, TXT_RECOVER_BEFORE, TXT_RECOVER_AFTER;

protected:
    void show(TYPE_HEAL_SELECT choice, const NBDialogHealManager::HealChange& change);
};

class NBDialogHealConfirmObj : public HealChangeDialog {
    COMPONENT(NBDialogHealConfirmObj, HealChangeDialog)

    Ref<Text> TXT_ITEM_NAME, TXT_ITEM_USE, TXT_CANCEL, TXT_OK;
    std::uint32_t _consumeNum = 0;

public:
    enum class TYPE_BUTTON { CANCEL = 0, OK = 1 };

    void Set(CostType costType, std::uint32_t costValue, std::uint32_t paramValue, TYPE_HEAL_SELECT choice);
    TYPE_BUTTON GetTypeButton() const { return TYPE_BUTTON(GetAnswer()); }
    std::uint32_t GetConsumeNum() const { return _consumeNum; }    // balls or items
};

class NBDialogHealResultObj : public HealChangeDialog {
    COMPONENT(NBDialogHealResultObj, HealChangeDialog)

    Ref<Text> TextBody;

    bool isHeardClosing() const override { return true; }

public:
    void Set(TYPE_HEAL_SELECT choice, std::uint32_t valueHeal, std::uint32_t numConsume);
};

class NBDialogHealDisableObj : public HealDialog {
    COMPONENT(NBDialogHealDisableObj, HealDialog)

    Ref<Text> TXT_BODY, TXT_STORE, TXT_CANCEL;

    const char* soundOf(int answer) const override;

public:
    enum class TYPE_BUTTON { CANCEL = 0, STORE = 1 };

    void SetData(CostType costType);
    TYPE_BUTTON GetTypeButton() const { return TYPE_BUTTON(GetAnswer()); }
};
