// One group of lotteries in the menu: until when, its picture, what the next draw guarantees, how often it was drawn, and its
// buttons. Its parts stand one below the other; those that have nothing to say leave no gap.
#pragma once

#include "client/gacha/menu/GachaMenuPlateButtons.h"

namespace engine { class Image; }

// "Step 3", or "5 left".
class GachaMenuPlateCount : public Component {
    COMPONENT(GachaMenuPlateCount, Component)

    static constexpr float MIN_WIDTH = 200, MAX_WIDTH = 400;

    Ref<Text> _numText;

public:
    void SetValue(int countNum, bool isOver);
    void SetPlace(float x, float width);
};

// How many balls the player has bought, and how many were given.
class GachaMenuPlatePBInfo : public Component {
    COMPONENT(GachaMenuPlatePBInfo, Component)

    Ref<Text> _paidNumText, _freeNumText;

public:
    void Reflesh();
};

ENUM(GachaPlateType, None, Normal, Red, Gold)

class GachaMenuPlateItemObj : public Component {
    COMPONENT(GachaMenuPlateItemObj, Component)

public:
    using Type = GachaButtonType;
    using PlateType = GachaPlateType;

    class IEventNotify {
    public:
        virtual void OnClickGachaButton(Ref<GachaMenuPlateItemObj> plate, Type type) = 0;
        virtual void OnClickHelpButton(Ref<GachaMenuPlateItemObj> plate) = 0;
    };

    void Setup(std::uint32_t singleId, std::uint32_t multiId, Ref<Object> notifyTarget);
    std::uint32_t GetGachaId(Type type) const { return _buttonArea->GetInfo(type).id; }
    std::uint32_t GetGachaId() const;
    std::uint32_t GetCost(Type type) const { return _buttonArea->GetInfo(type).cost; }
    bool IsPaidOnly() const { return _buttonArea->IsPaid(); }

private:
    struct PlateInfo {
        PlateType type{};
        std::shared_ptr<Sprite> baseSpr, frameSpr, buttonSpr;
        RECORD(type, baseSpr, frameSpr, buttonSpr)
    };

    std::vector<PlateInfo> _plateInfo;
    Ref<Image> _baseImage, _frameImage, _bannerImage;
    Ref<Object> _limitArea, _conditionArea, _countArea;
    Ref<Text> _limitText, _conditionText;
    std::vector<Ref<GachaMenuPlateCount>> _countObj;       // of the single draw, of the one of many
    Ref<GachaMenuPlateButtons> _buttonArea;
    Ref<GachaMenuPlatePBInfo> _pbInfo;

    Ref<Object> _notifyTarget;

    void showType(std::uint32_t singleId, std::uint32_t multiId);
    void showLimit(std::uint32_t singleId, std::uint32_t multiId);
    void showCounts(std::uint32_t singleId, std::uint32_t multiId);
    void stack();
    void click(Type type);
    void OnClickTicketButton() { click(Type::Ticket); }
    void OnClickSingleButton() { click(Type::Single); }
    void OnClickMultiButton() { click(Type::Multi); }
    void OnClickHelpButton();
};
