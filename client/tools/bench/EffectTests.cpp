// Small pieces of staging, played in place: nothing is sent, and no screen is left.
#include "client/boot/title/TitleTapScreenObj.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/sound/AudioManager.h"
#include "client/sound/Sound.h"
#include "client/tools/bench/RuvaltController.h"
#include "engine/data/Random.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/text/Format.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

using Qm::SpinnerManager;

namespace {

// LightningTest counts on end being left out: it takes the number drawn as a picture number below
// its count.
int drawn(int from, int end) { return Random::Shared().Next(from, end); }

// Starts what the object has: one with both a tween and particles gets both, one with neither is
// left as it is.
void play(Ref<Object> effect) {
    if (const auto tween = effect->Get<TweenManager>()) tween->Run(true, true);
    if (const auto particles = effect->Get<ParticleSystem>()) particles->Play();
}

}    // namespace

// ---- Effects and stamps --------------------------------------------------------------------------------------------

// Whatever lies in the template can be chosen by its name.
class EffectTest : public BenchTest {
    COMPONENT(EffectTest, BenchTest)

    Ref<Object> _effectTemplate;
    Ref<Dropdown> _effectDropdown;

    // In the same order as the names given to the dropdown, so that its value is an index here.
    std::vector<Ref<Object>> _effects;

    void OnStart() override {
        std::vector<std::string> names;
        for (const auto effect : _effectTemplate->Children()) {
            // play would do nothing with such a child, so it isn't offered.
            if (!effect->Get<TweenManager>() && !effect->Get<ParticleSystem>()) continue;
            _effects.push_back(effect);
            names.push_back(effect->Name());
        }
        _effectDropdown->AddOptions(names);
    }
    void OnEffectExecButtonClicked() {
        // Cleared first, so that effects don't pile up when the button is pressed again.
        bench()->Clear();
        const auto chosen = std::size_t(_effectDropdown->Value());
        // A value of -1 would become a huge number in the cast, so this one check covers both no
        // choice and an empty list.
        if (chosen < _effects.size()) play(Spawn(*_effects[chosen], bench()->Content()));
    }
    void OnEffectClearButonClicked() { bench()->Clear(); }
};

STORED(EffectTest, _effectTemplate, _effectDropdown)
HANDLERS(EffectTest, OnEffectExecButtonClicked, OnEffectClearButonClicked)

// One falls somewhere, and the next tap takes it away.
class StampTest : public BenchTest {
    COMPONENT(StampTest, BenchTest)

    Ref<Object> _stampBlueprint;

    void OnStampTestButtonClicked() {
        constexpr float STEP = 50;
        // The content itself is the state: whatever lies there is cleared, and a stamp falls only
        // when it was empty.
        if (!bench()->Content()->Children().empty()) return bench()->Clear();
        const auto stamp = Spawn(*_stampBlueprint, bench()->Content());
        stamp->SetActive(true);
        // Steps of 50 put the stamp at most 250 to either side and 500 up or down.
        stamp->Place().SetPosition({float(drawn(-5, 5)) * STEP, float(drawn(-10, 10)) * STEP, 0});
        play(stamp);
    }
};

STORED(StampTest, _stampBlueprint)
HANDLERS(StampTest, OnStampTestButtonClicked)

// ---- Loading tips --------------------------------------------------------------------------------------------------

class TipsTest : public BenchTest {
    COMPONENT(TipsTest, BenchTest)

    Ref<Slider> _tipsStartSlider, _tipsEndSlider;
    Ref<Text> _tipsStartValue, _tipsEndValue;

    // Held while the tips started here run; that it is set also tells OnDestroyed that there are
    // tips to stop.
    std::shared_ptr<void> _spinner;

    // Both ends count. The ids are sorted, so OnStart can take the lowest from the front and the
    // highest from the back.
    static std::vector<std::uint32_t> idsIn(std::uint32_t from, std::uint32_t to) {
        std::vector<std::uint32_t> ids;
        for (const auto tip : Qm::MasterData::Tips) if (tip.Id() >= int(from) && tip.Id() <= int(to)) ids.push_back(std::uint32_t(tip.Id()));
        std::ranges::sort(ids);
        return ids;
    }
    void OnStart() override {
        const auto ids = idsIn(0, std::numeric_limits<int>::max());
        if (ids.empty()) return;
        for (const auto slider : {_tipsStartSlider, _tipsEndSlider}) slider->SetMax(float(ids.back())), slider->SetMin(float(ids.front()));
        _tipsStartSlider->SetValue(float(ids.front()));
        _tipsEndSlider->SetValue(float(ids.back()));
        OnTipsValueChanged();
    }
    void OnTipsValueChanged() {
        // The cast drops the fraction, so 12.7 becomes 12, just as in OnClickTipsButton: the
        // labels show the ids that are searched for.
        _tipsStartValue->SetText(std::to_string(int(_tipsStartSlider->Value())));
        _tipsEndValue->SetText(std::to_string(int(_tipsEndSlider->Value())));
    }
    void OnClickTipsButton() {
        const auto shown = SpinnerManager::Instance();
        if (shown->TipsBusy()) {
            shown->StopTips();
            _spinner = nullptr;
            return;
        }
        const auto ids = idsIn(std::uint32_t(_tipsStartSlider->Value()), std::uint32_t(_tipsEndSlider->Value()));
        // Nothing starts when the start lies above the end, or when no tip has an id between them.
        if (ids.empty()) return;
        shown->StartTips(ids);
        _spinner = SpinnerManager::Take(SpinnerManager::PosType::RightBottom, true);
    }
    void OnDestroyed() override { if (_spinner) SpinnerManager::Instance()->StopTips(); }
};

STORED(TipsTest, _tipsStartSlider, _tipsEndSlider, _tipsStartValue, _tipsEndValue)
HANDLERS(TipsTest, OnTipsValueChanged, OnClickTipsButton)

// ---- Bars ----------------------------------------------------------------------------------------------------------

// The hours between two sliders, as bars of the day. They may reach over midnight.
class TimeRangeTest : public BenchTest {
    COMPONENT(TimeRangeTest, BenchTest)

    std::vector<Ref<Slider>> _timeRangeSliders;        // from, to
    std::vector<Ref<Image>> _timeRangeFillImages;
    Ref<Text> _timeRangeInfoText;

    void OnStart() override { OnTimeRangeValueChanged(); }
    // The anchors are shares of the day: 6 to 18 gives 0.25 to 0.75. A range that is empty or
    // turned round hides the image.
    void setTimeRangeImage(std::size_t index, int from, int to) {
        constexpr float DAY = 24;
        _timeRangeFillImages[index]->SetEnabled(from < to);
        auto& place = _timeRangeFillImages[index]->Owner()->Place();
        place.SetAnchors({float(from) / DAY, place.AnchorMin().y}, {float(to) / DAY, place.AnchorMax().y});
    }
    void OnTimeRangeValueChanged() {
        constexpr int DAY = 24;
        // A slider at 24 gives 0, so midnight has just one number.
        const auto hour = [this](std::size_t slider) { return int(_timeRangeSliders[slider]->Value()) % DAY; };
        const int from = hour(0), to = hour(1);
        // Equal hours mean the whole day, not an empty range: the first bar takes all 24 hours,
        // and the second, 0 to 0, is hidden.
        if (from == to) {
            _timeRangeInfoText->SetText("有効範囲 00:00～24:00");
            setTimeRangeImage(0, 0, DAY);
            return setTimeRangeImage(1, 0, 0);
        }
        // An end at midnight is 24, not 0, so 22 to 0 is one bar from 22 to 24.
        const int end = to ? to : DAY;
        _timeRangeInfoText->SetText(Format("有効範囲 {0}:00～{1}:00", from, end));
        // 8 to 20 is one bar; the second gets 8 to 8 and is hidden. 22 to 5 passes midnight: the
        // first bar runs from 0 to 5, the second from 22 to 24.
        setTimeRangeImage(0, from < end ? from : 0, end);
        setTimeRangeImage(1, from, from < end ? from : DAY);
    }
};

STORED(TimeRangeTest, _timeRangeSliders, _timeRangeFillImages, _timeRangeInfoText)
HANDLERS(TimeRangeTest, OnTimeRangeValueChanged)

class BubbleBarTest : public BenchTest {
    COMPONENT(BubbleBarTest, BenchTest)

    Ref<Image> _bubbleImage;
    Ref<Slider> _slider;

    // The value goes in unscaled, so the slider's range has to be that of the fill amount.
    void OnBubbleBarValueChanged() { _bubbleImage->SetFillAmount(_slider->Value()); }
};

STORED(BubbleBarTest, _bubbleImage, _slider)
HANDLERS(BubbleBarTest, OnBubbleBarValueChanged)

// ---- Sounds --------------------------------------------------------------------------------------------------------

// The first option is no sound.
class SoundTest : public BenchTest {
    COMPONENT(SoundTest, BenchTest)

    Ref<Dropdown> _seSelect;

    std::string _seLabel;                              // that plays

    void OnStart() override {
        std::vector<std::string> labels;
        for (const auto& label : Tonvi::AudioManager::GetLabelNameList()) if (label.starts_with("se_s_")) labels.emplace_back(label);
        std::ranges::sort(labels);
        _seSelect->AddOptions(labels);
    }
    void OnSePlayTestButtonClicked() {
        if (bench()->IsBusy()) return;
        // Comes before the choice is looked at, so pressing play with no sound chosen also
        // silences the last one.
        stop();
        if (_seSelect->Value() < 1) return;
        _seLabel = _seSelect->Options()[std::size_t(_seSelect->Value())];
        Tonvi::AudioManager::Play(_seLabel);
    }
    void OnSeStopTestButtonClicked() { if (!bench()->IsBusy()) stop(); }
    void OnDestroyed() override { stop(); }            // some would go on for ever
    // exchange empties the label as it is stopped, so a second call, such as OnDestroyed after the
    // stop button, does nothing.
    void stop() { if (!_seLabel.empty()) Tonvi::AudioManager::StopLabel(std::exchange(_seLabel, {})); }
};

STORED(SoundTest, _seSelect)
HANDLERS(SoundTest, OnSePlayTestButtonClicked, OnSeStopTestButtonClicked)

// ---- Lights --------------------------------------------------------------------------------------------------------

class TapPromptTest : public BenchTest {
    COMPONENT(TapPromptTest, BenchTest)

    Ref<TitleTapScreenObj> _tapObjRoot;

    void OnTapScreenTestButtonClicked() {
        if (bench()->IsBusy()) return;
        if (_tapObjRoot->IsAnimation()) _tapObjRoot->AnimeReset();
        else _tapObjRoot->AnimeStart();
    }
};

STORED(TapPromptTest, _tapObjRoot)
HANDLERS(TapPromptTest, OnTapScreenTestButtonClicked)

// Lightning that never looks the same twice in a row, and waves that pass by, each at its own speed. Each tap stops them, or lets them go on.
class LightningTest : public BenchTest {
    COMPONENT(LightningTest, BenchTest)

    Ref<ImageSelecter> _renpaEffect;
    std::vector<Ref<RawImage>> _renpaEffect2;

    std::vector<double> _periods;                      // of the waves, in seconds
    bool _renpaEffExec = false;

    void OnInazumaEffectTest() {
        if (bench()->IsBusy()) return;
        // The first tap draws a period for each wave, between 3 and 7 seconds. Later taps find
        // them all there, so the waves keep their speeds.
        for (std::size_t i = _periods.size(); i < _renpaEffect2.size(); ++i) _periods.push_back(3 + 0.4 * drawn(0, 10));
        _renpaEffExec = !_renpaEffExec;
    }
    void OnUpdate() override {
        if (!_renpaEffExec) return;
        const int pictures = _renpaEffect->MaxValue(), next = drawn(0, pictures);
        // With 5 pictures, if 4 is shown and 4 is drawn again, 5 % 5 gives picture 0. A single
        // picture would stay.
        _renpaEffect->SetValue(next == _renpaEffect->Value() ? (next + 1) % pictures : next);
        for (std::size_t i = 0; i < _renpaEffect2.size(); ++i) {
            const auto part = _renpaEffect2[i]->Part();
            // A wave moves by its own width in one period: with width 1, a period of 4 seconds and
            // a frame of 0.02 seconds, that is 0.005.
            const float width = part.max.x - part.min.x, at = part.min.x + width * float(World::Delta() / _periods[i]);
            // Taking off the floor brings the start back between 0 and 1, so 1.02 becomes 0.02 and
            // it doesn't grow while the waves run.
            const float begin = at - std::floor(at);
            _renpaEffect2[i]->SetPart({{begin, part.min.y}, {begin + width, part.max.y}});
        }
    }
};

STORED(LightningTest, _renpaEffect, _renpaEffect2)
HANDLERS(LightningTest, OnInazumaEffectTest)
