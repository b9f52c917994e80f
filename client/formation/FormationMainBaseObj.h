// What the formation screen shows: one deck after the other, and in edit mode the reserves below it. Cards are dragged onto
// places; each change is shown in figures first, and nothing reaches the server before the deck is saved.
#pragma once

#include "client/deck/DeckCards.h"
#include "client/formation/DeckEditing.h"
#include "engine/object/Counted.h"
#include "engine/ui/Pointer.h"

namespace engine { class Button; class InputField; class Slider; }

class FormationMainBaseObj : public Component, public PointerDownHandler, public PointerUpHandler, public BeginDragHandler,
                             public DragHandler, public EndDragHandler {
    COMPONENT(FormationMainBaseObj, Component)

    static constexpr std::size_t RESERVE_CARD_DISP_MAX = 15;

    // What stands below the deck in edit mode. All but the reserves are choices that the save button takes over.
    enum class Mode { RESERVE, FORMATION, CLUB, ROLE, PLAN };

    Ref<FormationMainFormationInfo> _pitch;
    Ref<menu::formation::FormationDeckParamObj> _FormationDeckParamObj;
    Ref<menu::formation::FormationSimpleDeckParamObj> _change;
    Ref<Text> _txtFormationName, _txtSave, _txtReservePage, _txtTitleAll;
    Ref<Button> _btnSave, _btnEdit, _btnClear;
    Ref<Object> _objNormal, _objEdit, _objPopUpChangeConfirm, _objDragCard;
    Ref<FormationMainCardInfo> _reserveCard;           // that all reserves are copies of
    Ref<Object> _objReserves, _objChoices, _objRoles, _objPlan;
    Ref<Slider> _sldChangeSetting, _sldActiveSetting;
    Ref<Button> _choice;                               // that all formations and clubs are copies of
    Ref<InputField> _ipDeckName;
    Ref<Text> _txtCopy;
    std::vector<Ref<FormationMainCardInfo>> _roleCards;    // captain, free kicks, corners, penalties

    std::vector<Ref<FormationMainCardInfo>> _reserves;
    FormationDataManager::DeckData _pending;           // the change that the player is asked about
    FormationDataManager::DeckData _before;            // the deck without what is being chosen
    Mode _mode{};
    bool _bEdit = false;
    int _reservePage = 0;
    Counted _busy;

    // A finger on a card: first it holds the card, then it drags a copy of it.
    struct Held {
        int pointer = -1;
        Ref<FormationMainCardInfo> card;
        Ref<Object> ghost;
    } _held;
    Running _hold;

    FormationDataManager::DeckData& deck();
    bool isBusy() const;
    void show();
    void showReserves();
    void showChoices();
    void setMode(Mode mode);
    void propose(FormationDataManager::DeckData next, const char* titleId);
    void setEdit(bool on);
    int posNumberOf(Ref<FormationMainCardInfo> card) const;    // 0 for reserves
    void letGo();
    Routine showDetails(std::uint64_t userCardId);
    Routine clearDeck();
    Routine save();
    Routine closeEdit();
    Routine paste();
    Routine popupGlobalLimitWarnning();
    Routine saveDeckName(std::string name);

    void OnUpdate() override;
    void OnClickDeck(int step);
    void OnClickEdit();
    void OnClickClearDeck();
    void OnClickDeckCopy();
    void OnEndEditDeckName(std::string text);
    void OnClickMode(int mode);
    void OnClickChoice(int id);
    void OnChangePlan(float value);
    void OnActivePlan(float value);
    void OnClickAutoFormation();
    void OnClickReserve(int step);
    void OnClickSave();
    void OnClickCloseEdit();
    void OnClickOk();
    void OnClickCancel();

public:
    void Setup();
    void GoBack();                                     // out of what is open, then out of the screen

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
};
