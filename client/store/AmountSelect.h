// How many: a slider with a button to either side of it, the number, and the most that is possible.
#pragma once

#include "client/Client.h"

class ButtonAction;
namespace engine { class Slider; class Text; }

class AmountSelect : public Component {
    COMPONENT(AmountSelect, Component)

    Ref<Slider> _slider;
    Ref<Text> _numText, _maxText;
    Ref<ButtonAction> _minusButton, _plusButton;
    std::uint32_t _max = 0;
    Callback<> _changed;
    bool _isQuiet = false;                         // code moves the slider

    void show();

public:
    void Setup(std::uint32_t max, std::uint32_t num, Callback<> changed);      // tells also of the number that it begins with
    std::uint32_t Num() const;

    void OnSliderValueChanged();
    void OnStepButtonClicked(int step);
};
