// The row of matchdays above a division, or the rounds of the play-offs. The chosen one glides into view.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Pravel.h"

namespace engine { class Button; class Text; }

// Leads a list to a place, more slowly the nearer it comes. A player who drags it is let alone.
class PravelAutoScrollController : public Component {
    COMPONENT(PravelAutoScrollController, Component)

    std::optional<Vec2> _autoTarget;

    void OnLateUpdate() override;

public:
    void SetAutoTarget(Vec2 position);             // of the content, as near as it can come
    std::optional<Vec2> AutoTarget() const { return _autoTarget; }
};

class PravelSecButton : public Component {
    COMPONENT(PravelSecButton, Component)

    Ref<Text> _name;
    Ref<Object> _mark;                             // behind the chosen one
    Ref<Button> _button;

public:
    void Show(std::string name, Callback<> tapped);
    void Mark(bool isSelected, bool isToCome);
};

class PravelSecSelector : public Component {
    COMPONENT(PravelSecSelector, Component)

    Ref<PravelSecButton> _item;                    // that all are copies of
    Ref<PravelAutoScrollController> _list;
    Ref<Object> _arrows;                           // while there are more than fit
    std::vector<Ref<PravelSecButton>> _items;
    CSDEF::PRAVEL::DIV _div{};

    void move(float steps);
    void MoveToPrev() { move(1); }
    void MoveToNext() { move(-1); }

public:
    Event<std::uint32_t> Chosen;

    void Show(CSDEF::PRAVEL::DIV div, std::uint32_t displaySec);
};
