// The ways to draw that a plate offers: with a ticket, one card, many.
#pragma once

#include "client/Client.h"
#include "engine/data/Enum.h"

#include <array>
#include <vector>

namespace engine { class Button; class Sprite; class Text; }

ENUM(GachaButtonType, Ticket, Single, Multi)

class GachaMenuPlateButtons : public Component {
    COMPONENT(GachaMenuPlateButtons, Component)

public:
    using Type = GachaButtonType;
    enum FlagType { NONE = 0, Ticket = 1, Single = 2, Multi = 4 };

    struct ButtonInfo {
        std::uint32_t id = 0, cost = 0, times = 0;     // the lottery, its price, the cards of one draw
        bool isPaid = false;                           // only balls that were bought count
    };

    void Setup(std::uint32_t singleId, std::uint32_t multiId);
    const ButtonInfo& GetInfo(Type type) const { return _infos[std::size_t(type)]; }
    bool IsPaid() const;
    int Types() const { return _types; }
    void SetAllButtonSprite(std::shared_ptr<Sprite> sprite);

private:
    struct ButtonElm {
        Type type = Type::Single;
        Ref<Object> baseRect, paidIcon, freeText;
        Ref<Button> btnObj;
        Ref<Text> numText, costText;
        RECORD(type, baseRect, paidIcon, freeText, btnObj, numText, costText)
    };

    std::vector<ButtonElm> _elms;
    Ref<Text> _ticketNumText;

    std::array<ButtonInfo, 3> _infos;
    int _types = NONE;

    void show(Type type, ButtonInfo info, bool isInteractable = true);
};
