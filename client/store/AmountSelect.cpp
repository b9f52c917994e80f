/*
 * Lets the slider hold the number and derives the rest from it. Setup() and the player's moves
 * both end in show(), which refreshes the text and the buttons and then calls back the owner. The
 * step buttons merely move the slider, and the display follows through OnSliderValueChanged().
 */
#include "client/store/AmountSelect.h"

#include "client/common/widgets/buttons/ButtonAction.h"
#include "client/sound/Sound.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

STORED(AmountSelect, _slider, _numText, _maxText, _minusButton, _plusButton)
HANDLERS(AmountSelect, OnSliderValueChanged, OnStepButtonClicked)

void AmountSelect::Setup(std::uint32_t max, std::uint32_t num, Callback<> changed) {
    _max = max;
    _changed = std::move(changed);
    // Changes of range and value may raise slider events. They are muted until the whole range is
    // set, and show() then reports once, without a sound.
    _isQuiet = true;
    _slider->SetWhole(true);
    // 0 can be selected only if nothing is possible: with max 0 the range is 0 to 0, and a wanted
    // 1 is cut to 0 below.
    _slider->SetMin(max ? 1 : 0);
    _slider->SetMax(float(max));
    _slider->SetValue(float(std::min(num, max)));
    _isQuiet = false;
    _maxText->SetText("/" + std::to_string(max));
    show();
}

// A float holds whole numbers exactly up to 16777216. A most of 16777219 would come back as
// 16777220, so the result is cut to _max.
std::uint32_t AmountSelect::Num() const { return std::min(std::uint32_t(_slider->Value()), _max); }    // sliders round large numbers

void AmountSelect::OnSliderValueChanged() {
    if (_isQuiet) return;
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_SWITCH);
    show();
}

void AmountSelect::OnStepButtonClicked(int step) {
    // Signed, so that a step of -1 works; the clamp keeps it in range, and a 1 stays 1.
    _slider->SetValue(std::clamp(float(int(Num()) + step), _slider->Min(), _slider->Max()));
}

void AmountSelect::show() {
    const std::uint32_t num = Num();
    _numText->SetText(std::to_string(num));
    _minusButton->SetEnableRepeat(num > 1);
    _plusButton->SetEnableRepeat(num < _max);
    _changed();
}
