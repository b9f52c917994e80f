// Senses to choose from, and the places that a card has for them.
#pragma once

#include "client/Client.h"
#include "engine/data/Enum.h"

namespace engine { class Button; class Image; class Text; }

// One sense in the list.
class SenseListItemObj : public Component {
    COMPONENT(SenseListItemObj, Component)

public:
    enum class Category { Base, Trainer, New, Fix };       // the card's, the material's, a new one, the card's own
    class IEventNotify { public: virtual void OnSensePlateClicked(Ref<SenseListItemObj> row) = 0; };

    void Setup(std::uint32_t senseId, Category category, bool isLocked, Ref<Object> notifyTarget);
    std::uint32_t SenseId() const { return _senseId; }
    bool IsSelected() const { return _isSelected; }
    void SetSelected(bool on);

private:
    Ref<Object> _selectFrame, _lockImage;
    Ref<Image> _senseIcon, _rankIcon;
    Ref<Text> _nameText, _explainText, _categoryText;
    Ref<Button> _button;

    Ref<Object> _notifyTarget;
    std::uint32_t _senseId = 0;
    bool _isSelected = false;

    void OnClick();
};

// The places, filled from the first on.
class SenseInfoPlate : public Component {
    COMPONENT(SenseInfoPlate, Component)

    std::vector<Ref<Object>> _boxes;               // each with its Icon
    Ref<Image> _fixSenseIcon;
    Ref<Text> _fixSenseLbCnt;
    Ref<Object> _fixSenseLock;

    std::size_t _senseBoxNum = 0;
    std::vector<Ref<SenseListItemObj>> _rows;      // that fill them
    std::vector<std::optional<std::uint32_t>> _shown;      // senses whose icons are there, or on their way

    void show();
    void OnClickSense(int box);

public:
    void Setup(std::uint32_t fixSenseId, std::uint32_t unlockCount, std::size_t places);
    void ResetSense();
    void Add(Ref<SenseListItemObj> row);
    void Remove(Ref<SenseListItemObj> row);
    bool IsSenseFull() const { return _senseBoxNum && _rows.size() == _senseBoxNum; }
    const std::vector<Ref<SenseListItemObj>>& Rows() const { return _rows; }
};
