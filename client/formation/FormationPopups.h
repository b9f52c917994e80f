// The windows over the formation screen: what a change of the deck brings, its plan for the match, and its skills. Each has
// the back key while it's open.
#pragma once

#include "client/deck/DeckCards.h"
#include "client/deck/FormationDataManager.h"
#include "client/formation/FormationSkillList.h"
#include "client/framework/dialog/PopupBase.h"

namespace engine { class Slider; class Toggle; }
class WindowAction;

class FormationPopup : public PopupBase {
    COMPONENT(FormationPopup, PopupBase)

    Ref<WindowAction> _window;

protected:
    void open();
    void close(const std::string& sound);

public:
    bool IsOpen() const { return Owner()->IsActive(); }
};

class FormationChangeConfirmBaseobj : public FormationPopup {
    COMPONENT(FormationChangeConfirmBaseobj, FormationPopup)

    Ref<Text> _txtTitleAll, _txtConfirmAll;
    Ref<menu::formation::FormationSimpleDeckParamObj> _change;
    Ref<Object> _objSingle;                            // who goes, and who comes
    Ref<FormationMainCardInfo> _objCardBefore, _objCardAfter;
    FormationDataManager::DeckData _next;

    void OnClickOk();
    void OnClickCancel();

public:
    enum class Kind { SINGLE, AUTO, PASTE };
    Event<FormationDataManager::DeckData> Confirmed;
    Event<> Closed;                                    // either way

    void Show(const FormationDataManager::DeckData& next, Kind kind, int posNumber = 0);    // whose card changes
    void OnBackKeyRecieved() override { OnClickCancel(); }
};

class FormationPlanSettingBaseObj : public FormationPopup {
    COMPONENT(FormationPlanSettingBaseObj, FormationPopup)

    Ref<Slider> _sldChangeSetting, _sldActiveSetting;
    Ref<Object> _btnClear, _btnCancel;
    std::uint32_t _deckId = 0;

    void initSlider();
    void OnChangeSelect(float value);
    void OnClickClear();
    void OnClickOk();
    void OnClickCancel();

public:
    Event<> Decided;
    void Show(std::uint32_t deckId, bool canEdit);     // that of somebody else can only be looked at
    void OnBackKeyRecieved() override { OnClickCancel(); }
};

class FormationSkillPopup : public FormationPopup {
    COMPONENT(FormationSkillPopup, FormationPopup)

    Ref<FormationSkillList> _list;
    std::vector<Ref<Toggle>> _tabs;                    // by FormationSkillList::Kind
    Ref<Text> _txtNobody;
    FormationDataManager::DeckData _deck;
    int _kind = -1;

    void OnTab(int kind);
    void OnClickOk();

public:
    static std::string TellNobody(FormationSkillList::Kind kind);    // that has such a skill
    void Show(FormationSkillList::Kind kind, const FormationDataManager::DeckData& deck);
    void OnBackKeyRecieved() override { OnClickOk(); }
};
