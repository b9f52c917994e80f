/*
 * Adapts objects, pictures, texts, colours, buttons and countdowns to the situation of the cup.
 * Situation::Now() takes a snapshot of state, stage and category, SetAll() hands it to the
 * selectors below a root, and each looks for a fitting entry in its own data. Without one it falls
 * back to something neutral: hidden, a default, disabled or dashes. Numbers and dates are read
 * from DataManager at the moment of setting, so a later change shows only after another Set().
 */
#include "client/modes/tm2/Selectors.h"

#include "client/common/DrxCommon.h"
#include "client/common/widgets/buttons/ButtonAction.h"
#include "client/framework/text/TextResources.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;

namespace tm2 {

STORED(Selector)
STORED(ObjectSelector, _data)
STORED(ImageSelector, _data)
STORED(TextSelector, _strDefault, _data)
STORED(FontSelector, _colorDefault, _data)
STORED(ButtonEnabler, _data)
STORED(RestTimer, _data)

namespace {

std::uint32_t valueOf(FACT fact) {
    using namespace DataManager;
    switch (fact) {
    case FACT::DAY: return GetDispDay();
    case FACT::NEXT_DAY: return GetDispDay() + 1;
    case FACT::PERIOD: return GetDispPeriod();
    case FACT::WINNING_STREAK: return GetModeWork().User().WinningStreak();
    default: return 0;
    }
}

// The earliest date if the cup has no such moment.
DateTime timeOf(MOMENT moment) {
    using namespace DataManager;
    const auto days = GetSchedules();
    const std::uint32_t day = GetDispDay(), period = GetDispPeriod();
    // Days and periods count from 1, and 0 means none. The tests run from left to right, so
    // days[day - 1] is only touched once the day is known to exist: day 3 of a schedule with two
    // days gives no date instead of reading past the end.
    const bool isScheduled = day && day <= days.size() && period && period <= days[day - 1].Periods.size();
    switch (moment) {
    case MOMENT::PERIOD_START: return isScheduled ? days[day - 1].Periods[period - 1].Start : DateTime();
    case MOMENT::PERIOD_END: return isScheduled ? days[day - 1].Periods[period - 1].End : DateTime();
    case MOMENT::NEXT_DAY: return day ? GetDateDayStart(day + 1) : DateTime();
    default: return {};
    }
}

template <class T>
bool isAmong(const std::vector<T>& list, T value) { return list.empty() || std::ranges::count(list, value); }

}    // namespace

Situation Situation::Now() { return {DataManager::GetState(), DataManager::GetStage(), DataManager::GetCategory()}; }

bool Fitting::Fits(const Situation& situation) const {
    return isAmong(States, situation.State) && isAmong(Stages, situation.Stage) && isAmong(Categories, situation.Category);
}

void Selector::SetAll(Ref<Object> root, const Situation& situation) {
    for (auto selector : root->GetBelow<Selector>(Among::ALL)) selector->Set(situation);
}

void ObjectSelector::Set(const Situation& situation) {
    // All are hidden before one is shown. Entries may share an object, and hiding it after showing
    // it would lose it.
    for (auto& each : _data) if (each.Obj) each.Obj->SetActive(false);
    if (const auto shown = find(_data, situation); shown && shown->Obj) shown->Obj->SetActive(true);
}

void ImageSelector::Set(const Situation& situation) {
    const auto image = Owner()->Get<Image>();
    Color color = image->GetColor();
    // The alpha is remembered the first time only, because hiding overwrites it. An image with 0.8
    // goes to 0 when nothing fits and finds its 0.8 again later.
    if (!_alpha) _alpha = color.a;
    const auto shown = find(_data, situation);
    if (shown) image->SetSprite(shown->spr);
    color.a = shown ? *_alpha : 0;
    image->SetColor(color);
}

void TextSelector::Set(const Situation& situation) {
    const auto shown = find(_data, situation);
    // The default is shown as it stands, whereas an entry holds the id of a text. Only an entry
    // with a fact is formatted, so other texts keep any braces they have.
    const std::string text = shown ? TextResources::GetText(shown->ID) : _strDefault;
    Owner()->Get<Text>()->SetText(shown && shown->Fact != FACT::NONE ? Format(text, valueOf(shown->Fact)) : text);
}

void FontSelector::Set(const Situation& situation) {
    const auto shown = find(_data, situation);
    const Color color = shown ? shown->Tint : _colorDefault;
    // If the object has a button, the button gets the colour; the graphic is only coloured
    // directly without one.
    if (const auto button = Owner()->Get<ButtonAction>()) button->SetColor(color);
    else Owner()->Get<Graphic>()->SetColor(color);
}

// Any fitting entry enables the button; what it holds besides doesn't matter.
void ButtonEnabler::Set(const Situation& situation) { Owner()->Get<ButtonAction>()->SetEnableRepeat(find(_data, situation)); }

void RestTimer::Set(const Situation& situation) {
    (void)_countDown.Stop();
    const auto text = Owner()->Get<Text>();
    // The dashes stay if no entry fits or the moment has no date, which timeOf() tells by a
    // default DateTime. The earlier countdown has been stopped by then, or it would go on writing
    // over them.
    text->SetText("---");
    const auto shown = find(_data, situation);
    const DateTime end = shown ? timeOf(shown->Moment) : DateTime();
    if (end != DateTime()) _countDown = Start(DrxCommon().showLimitTime(text, end, TextResources::GetText("TXT_MT__00010")));
}

}    // namespace tm2
