// Rows of the lists from which cards grow: items to use up, and special skills to raise.
#pragma once

#include "client/common/widgets/buttons/TouchEx.h"
#include "client/workdata/enums/Item.h"
#include "client/workdata/enums/Spskill.h"

namespace engine { class Button; class Image; class Text; }
class CostCoinPanel;

// An item, and how many of it are to be used.
class ItemListItemObj : public Component, public TouchEx::IClickMessage, public TouchEx::IRepeatMessage {
    COMPONENT(ItemListItemObj, Component)

    Ref<Image> _itemIcon;
    Ref<Text> _itemNameText, _maxItemNumText, _selectItemNumText;
    Ref<TouchEx> _plusButton, _minusButton;

    Ref<Object> _notifyTarget;
    std::uint32_t _itemId = 0, _selectItemNum = 0, _maxItemNum = 0;
    bool _disablePlus = false, _isForLimits = false;

    void OnCreated() override;
    void addSelectNum(Ref<Object> sender);
    void show();

public:
    class IEventNotify { public: virtual void OnNumChanged(Ref<ItemListItemObj> plate) = 0; };

    void Setup(Ref<Object> notifyTarget, std::uint32_t itemId);    // one that lets cards grow
    void Reset();                                  // none is chosen, and those that were used up are gone
    std::uint32_t ItemId() const { return _itemId; }
    bool IsForLimits() const { return _isForLimits; }              // it breaks limits, and gives no experience
    std::uint32_t SelectItemNum() const { return _selectItemNum; }
    std::uint32_t MaxItemNum() const { return _maxItemNum; }
    void SetDisablePlus(bool on);                  // no more can be added, whatever the player has

    void OnClicked(Ref<Object> sender) override;
    void OnRepeated(Ref<Object> sender, std::uint64_t) override { addSelectNum(sender); }
};

// A special skill of a card, and what its next step takes.
class SkillListItemObj : public Component {
    COMPONENT(SkillListItemObj, Component)

public:
    using LV = CSDEF::SPSKILL::LV;
    class IEventNotify {
    public:
        virtual void OnExecSkillUp(Ref<SkillListItemObj> plate) = 0;
        virtual void OnExplainSkillUpMaterial(Ref<SkillListItemObj> plate, std::uint32_t itemId) = 0;
    };
    Ref<Object> NotifyTarget;

    void Setup(std::uint64_t userCardId, std::size_t slot);        // hides itself if the card has none there
    void SetUpable(bool on);                       // somebody else sees to money and materials
    std::size_t SpIndex() const { return _skillIndex; }
    std::uint32_t Id() const { return _skillId; }
    LV Level() const { return _skillLv; }

private:
    struct ItemElm {
        Ref<Object> baseObj;
        Ref<Text> costText, numText;
        Ref<Image> iconImage;
        RECORD(baseObj, costText, numText, iconImage)
    };
    std::vector<ItemElm> _itemList;
    Ref<Image> _rankIcon;
    Ref<Text> _nameText, _explainText;
    Ref<Object> _lockIcon, _materialPage, _emptyPage, _errorText;
    Ref<CostCoinPanel> _costPanel;
    Ref<Button> _execButton;

    std::size_t _skillIndex = 0;
    std::uint32_t _skillId = 0;
    LV _skillLv{};
    std::vector<std::uint32_t> _materials;         // by their rows; 0: none

    bool showMaterials(const std::vector<std::uint32_t>& ids, const std::vector<std::uint32_t>& needed);
    void OnExecButtonClicked();
    void OnMaterialIconClicked(int row);
};
