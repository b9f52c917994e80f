// What the formation screen shows: one deck beside the other, and in edit mode one deck with what can be done to it below.
// Cards are dragged onto places; each change is shown in figures first, and nothing reaches the server before it is saved.
#pragma once

#include "client/deck/CardDetail.h"
#include "client/formation/DeckTouch.h"
#include "client/formation/FollowButton.h"
#include "client/formation/FormationChooser.h"
#include "client/formation/FormationDeckPanel.h"
#include "client/formation/FormationMainDeckInfo.h"
#include "client/formation/FormationPopups.h"
#include "client/formation/FormationReserveList.h"
#include "engine/ui/Pointer.h"

class FormationMainBaseObj : public Component, public PointerDownHandler, public PointerUpHandler, public BeginDragHandler,
                             public DragHandler, public EndDragHandler {
    COMPONENT(FormationMainBaseObj, Component)

    // What stands below the deck in edit mode. Choices are taken over by the save button.
    enum class Mode { MENU, RESERVE, FORMATION, CLUB, ROLE };

    Ref<PageRow> _objDeckSelect;
    Ref<FormationDeckPanel> _objDeckPanel;
    Ref<FormationReserveList> _objReserveCards;
    Ref<FormationChooser> _chooser;
    Ref<FormationMainPlayerInfo> _objPlayerInfo;
    Ref<FormationChangeConfirmBaseobj> _FormationChangeConfirmBase;
    Ref<FormationPlanSettingBaseObj> _objPopUpPlanSetting;
    Ref<FormationSkillPopup> _objPopUpSkill;
    Ref<Object> _objNormal, _objEnemy, _objEdit, _objMenu, _objRoles, _objDragCard, _newFormationMark, _btnBack, _objLeagueWarning;
    Ref<FollowButton> _btnFollow;
    Ref<Text> _txtLabelDeck, _txtTotal, _txtSave, _txtEdit, _txtCopy;
    Ref<Button> _btnSave, _btnEdit, _btnClear, _btnCopy, _btnClub;
    std::vector<Ref<FormationMainCardInfo>> _roleCards;    // captain, free kicks, corners, penalties

    std::vector<std::uint32_t> _deckIds;               // that can be looked at, in the order of their pages
    FormationDataManager::DeckData _before;            // the deck without what is being chosen
    Mode _mode{};
    bool _bEdit = false, _isEnemy = false;             // the second one: somebody else's deck, only to be looked at
    FormationDataManager::DeckParam _enemyParam;
    std::uint64_t _selected = 0;                       // the card that was tapped last
    Counted _busy;

    DeckTouch _touch;
    struct Held {
        Ref<FormationMainCardInfo> card, target;       // that the finger holds, and that lies below it
        Ref<Object> ghost;
        int onlyPlace = 0;                             // where the same player stands already
    } _held;

    FormationDataManager::DeckData& deck();
    Ref<FormationMainDeckInfo> page() const { return _objDeckSelect->Panel()->Get<FormationMainDeckInfo>(); }
    bool isBusy() const;
    bool takeTap();                                    // false: another tap is still being answered
    Routine resetTapButtons();
    Routine firstExplainProc(std::uint32_t explainId);

    // ---- What is shown
    void chooseDecks();
    void fillPage(Ref<Object> panel, int page);
    void show();
    void showFoot();
    void showDeck(std::uint32_t deckId);
    void setMode(Mode mode);
    void setEdit(bool on);
    void select(std::uint64_t userCardId);

    // ---- Looking at decks
    Routine clearDeck();
    Routine paste(FormationDataManager::DeckData next);
    Routine popupGlobalLimitWarnning();
    Routine userCardDetailPopupProc(std::uint64_t userCardId);
    Routine tformationDetailProc();
    void onPage(int page);
    void onDeckChosen(std::uint32_t deckId);
    void OnClickBack() { GoBack(); }
    void OnClickDeck(int step);
    void OnClickEdit();
    void OnClickClearDeck();
    void OnClickDeckCopy();
    void OnClickSkill(int kind);
    void OnTFormationDetailButtonClicked();

    // ---- Editing
    void propose(const FormationDataManager::DeckData& next, FormationChangeConfirmBaseobj::Kind kind, int posNumber = 0);
    void onConfirmed(FormationDataManager::DeckData next);
    void onChosen(std::uint32_t id);
    Routine save();
    Routine closeEdit();
    Answer<bool> askToDiscard(bool isChoosing);
    void OnClickMode(int mode);
    void OnClickPlanSetting();
    void OnClickAutoFormation();
    void OnClickSave();
    void OnClickCloseEdit();
    void OnClickPlayerDetail();
    void OnClickChangeInfo();
    void OnClickCloseInfo();

    // ---- Fingers
    int posNumberOf(Ref<FormationMainCardInfo> card) const;    // 0 for reserves
    void act(const DeckTouch::Acts& acts, const PointerEvent& event);
    void lift();
    void carry(const PointerEvent& event);
    void drop(Ref<FormationMainCardInfo> target);
    void putBack();
    void OnUpdate() override;

public:
    bool Setup();                                      // false: there is no deck to show
    void GoBack();                                     // out of what is open, then out of the screen
    void ExplainScreen() { if (!_isEnemy) Start(firstExplainProc(12)); }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override { OnDrag(event); }
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
};
