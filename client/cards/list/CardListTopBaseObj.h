// What the card list shows and does. Its modes are one table (CardListModes.h), what touches do stands in CardListTouches.cpp.
// The growing modes stand in growth/, and each goes the same way: a question, a command, the card before and after, and the list
// anew.
#pragma once

#include "client/cards/growth/GrowthPlates.h"
#include "client/cards/growth/LimitBreakMeter.h"
#include "client/cards/list/CardListCommon.h"
#include "client/cards/list/CardListGrid.h"
#include "client/cards/list/CardListModes.h"
#include "client/framework/dialog/DialogManager.h"

namespace engine { class CanvasGroup; class Toggle; }
class CardInfoPlate;
class CardListCampaignManager;
class CardListCounters;
class CardVoices;
class FusionInfoPlate;
class LimitBreakStage;
class SelectInfoPlate;
class SenseSelect;

class CardListTopBaseObj : public Component, public CardListItemObj::IEventNotify, public ItemListItemObj::IEventNotify,
                           public SkillListItemObj::IEventNotify, public Qm::IBackKeyMessage {
    COMPONENT(CardListTopBaseObj, Component)

public:
    using Mode = CardListMode;

    void Setup();
    bool IsBusy() const;
    void OnAppearSceneEnd();
    void OnBackKeyRecieved() override;

    void OnClickCard(Ref<CardListItemObj> cell) override;
    void OnLongTouchCard(Ref<CardListItemObj> cell) override;
    void OnNumChanged(Ref<ItemListItemObj> plate) override;
    void OnExecSkillUp(Ref<SkillListItemObj> plate) override;
    void OnExplainSkillUpMaterial(Ref<SkillListItemObj> plate, std::uint32_t itemId) override;

private:
    using SORT = Constants::Card::SORT;
    using Message = Qm::DialogManager::Message;

    Ref<CanvasGroup> _rootCanvasGroup;
    Ref<CardInfoPlate> _cardInfo;
    Ref<SelectInfoPlate> _selectInfo;
    Ref<FusionInfoPlate> _fusionInfo;
    Ref<SenseSelect> _senseSelect;                         // after a limit break
    Ref<LimitBreakStage> _stage;
    Ref<Object> _tabPlateInfo, _bodyRect;
    Ref<CardListGrid> _grid;
    Ref<CardListCounters> _counters;
    Ref<CardListCampaignManager> _cardViewCampaignManager;
    Ref<CardVoices> _voices;
    std::vector<Ref<Object>> _bodyPages, _footerPages;     // by CardListBody and CardListFooter
    Ref<Object> _nothing;                                  // in the place of an empty list
    Ref<Toggle> _cardTab, _itemTab, _sortDirToggle;
    Ref<Object> _sortGroup, _sortArrow, _paramBar;
    Ref<Text> _textFilter, _textParam;
    Ref<ItemListItemObj> _itemSelectItemBlueprint;
    Ref<SkillListItemObj> _skillListItemBlueprint;
    Ref<Button> _execButton;
    Ref<Text> _execText, _errorText;

    Mode _mode = Mode::None, _lastTrainingMode = Mode::TrainerCardSelect, _lastLimitBreakMode = Mode::LimitBreakCardSelect;
    CardListSettings _settings;
    SORT _itemObjSortType{};
    std::uint64_t _selectUserCardId = 0, _baseUserCardId = 0;      // under the cursor; that is to grow
    std::vector<Ref<ItemListItemObj>> _items;
    std::vector<Ref<SkillListItemObj>> _skills;
    LimitBreakMeter _meter;
    Counted _stepTaskBusy, _locked;
    Counted::Hold _arriving;

    // ---- Modes ----
    void updateMode(Mode next, std::uint64_t baseUserCardId);
    const CardListLook& look() const { return LookOf(_mode); }
    void showLook();
    void list();
    void showValues(SORT sort);
    void updateRootInteractable();
    void updateSelectInfoPlate();
    void updateExecButton();
    void changeUserSelectCard(std::uint64_t userCardId);
    void showCurrent();
    void setCursor(Ref<CardListItemObj> cell, bool scrolls);
    void dispFirstExplain();
    Routine firstExplainProc(std::uint32_t id);
    [[nodiscard]] std::shared_ptr<void> lockInput();

    // ---- What the player does ----
    void chooseOneOfMany(Ref<CardListItemObj> cell);
    void chooseOnly(Ref<CardListItemObj> cell);
    void showUserCardDetail(std::uint64_t userCardId);
    Routine userCardDetailPopupProc(std::uint64_t userCardId, bool isEditable);
    Routine sortFilterPopupProc();
    void OnBackButtonClicked();
    void OnSortButtonClicked();
    void OnDirButtonClicked(bool on);
    void OnParamBarClicked();
    void OnParamChange(int sort);                          // 0: the next of the usual ones
    void OnClearButtonClicked();
    void OnDetailButtonClicked();
    void OnExternalCardSelectDecideButtonClicked();
    void OnModeButtonClicked(int mode);                    // from the cursor or the footer
    void OnTabClicked(bool on);                            // cards or items
    void OnExecButtonClicked();
    void OnFusionHelpButtonClicked();                      // which cards fit together
    void OnLimitBreakHelpButtonClicked();                  // what that brings
    void openHelp(std::uint32_t id);

    // ---- Growth ----
    // Before it, what the player is warned of: campaigns, then what is valuable. True for OK.
    Answer<bool> confirm(Message question, std::string warnings);
    void usedUp(const std::vector<std::uint64_t>& cards);  // they are gone, and everything shows what there is now
    void refresh();
    void initItems();
    std::vector<Ref<ItemListItemObj>> items() const;       // of this mode
    struct ChosenItems { std::vector<std::uint32_t> ids, numbers; };
    ChosenItems chosenItems() const;

    std::uint64_t trainingExp() const;
    std::int32_t trainingCoin() const;
    Routine trainingExecProc();

    void initSkillUpMode();
    Routine skillupExecProc(std::size_t slot);
    Routine skillupExplainProc(std::uint32_t itemId);

    Routine sellCardExecProc();
    Routine maxLevelupExecProc();

    LimitBreakMaterial limitBreakMaterial() const;
    std::int32_t limitBreakCoin() const;
    void showLimitBreakMeter();
    Routine limitBreakExecProc();
    Answer<bool> confirmLimitBreak();
    Routine senseSelectProc();
};
