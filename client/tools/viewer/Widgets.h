// What the viewers are worked with: buttons that go on while they are held, steps through a list of ids, what went wrong.
#pragma once

#include "client/Client.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/WidgetEvent.h"

namespace engine {
class InputField;
class Text;
}

namespace model_viewer {

// Steps once when it's pressed, and in each frame once it has been held for a while.
class CounterButton : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(CounterButton, Component)

    static constexpr int PRESS_FRAME = 15;

    int _frame = -1;                                   // since it was pressed; -1: it isn't

    void OnUpdate() override;
    void OnDisabled() override { _frame = -1; }

public:
    WidgetEvent<> Stepped;

    void OnPointerDown(const PointerEvent&) override { _frame = 0; }
    void OnPointerUp(const PointerEvent&) override { _frame = -1; }
};

// An id out of a list: by steps, which go around, or typed.
class InputContent : public Component {
    COMPONENT(InputContent, Component)

    Ref<InputField> _field;

    std::vector<std::int32_t> _list;
    std::size_t _index = 0;

    void show();
    void OnStep(int step);
    void OnEdit(std::string text);

public:
    void Init(std::vector<std::int32_t> list);
    std::uint32_t Value() const { return _list.empty() ? 0 : std::uint32_t(_list[_index]); }
};

// Hidden as long as there is nothing to tell.
class ErrorNote : public Component {
    COMPONENT(ErrorNote, Component)

    Ref<Text> _errorTitle, _errorText;

public:
    void Clear();
    void Add(std::string title, const std::string& text);    // below what is there
};

std::size_t Around(std::size_t index, int step, std::size_t count);    // the next one or the one before; the ends meet
void Light(Ref<Text> label, bool isOn);                // red, or white

}    // namespace model_viewer
