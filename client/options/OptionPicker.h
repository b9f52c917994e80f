// A list over a window of the options. One of its rows is marked; only its own button leaves it.
#pragma once

#include "client/Client.h"

namespace engine {
class ScrollView;
}

class OptionPicker : public Component {
    COMPONENT(OptionPicker, Component)

    Ref<ScrollView> _list;
    Ref<Object> _row;                                  // the others are copies of it
    std::vector<Ref<Object>> _rows;
    Callback<int> _onSelected;

    void select(int row);
    void mark(int selected);
    Routine scrollTo(int row);

public:
    void Show(const std::vector<std::string>& names, int selected, Callback<int> onSelected);
    void Close() { Owner()->SetActive(false); }
    bool IsOpen() const { return Owner()->IsOn(); }
    void OnClickDone();
};
