#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/Text.h"
#include "engine/ui/WidgetEvent.h"

namespace engine {

// One of many options. A click opens a list of them in front of everything else; its rows look like the closed control.
class Dropdown : public Control, public PointerClickHandler {
    COMPONENT(Dropdown, Control)

    Ref<Text> _caption;
    std::vector<std::string> _options;
    int _value = 0;
    int _mostRows = 7;                             // that are seen at once; more are reached by scrolling

public:
    WidgetEvent<int> Changed;                      // by the player or by code, only if it did change

    int Value() const { return _value; }           // the index of the chosen option
    void SetValue(int index);
    const std::vector<std::string>& Options() const { return _options; }
    void AddOptions(const std::vector<std::string>& options);
    void ClearOptions();
    Ref<Text> Caption() const { return _caption; }
    void SetCaption(Ref<Text> caption);

    bool IsOpen() const { return bool(_list); }
    void Open();
    void Close();

    void OnPointerClick(const PointerEvent& event) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void show();
    void addRow(Ref<Object> content, int index);

    Ref<Object> _list;
};

}    // namespace engine
