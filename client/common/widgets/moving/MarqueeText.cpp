/*
 * Runs a text leftwards through its place when it is wider than that place, and puts it back when
 * one that fits replaces it. OnStart measures the place, and the loop that OnEnabled starts
 * compares the widths anew at each step. _rest is both the x to return to and the sign that the
 * text is running.
 */
#include "client/common/widgets/moving/MarqueeText.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(MarqueeText)

constexpr int STEP = 10;                           // units
constexpr double STEP_SEC = 0.02, START_SEC = 0.2;

void MarqueeText::OnStart() {
    _targatWidth = Place().Size().x;
    _firstPosition = Place().Area().max.x;
    if (isTooLong()) enterFromRight();
    if (_targatWidth == 0)
        if (const auto image = Owner()->GetAbove<Image>()) _targatWidth = image->Place().Size().x;
}

void MarqueeText::OnEnabled() { Start(run()); }

Routine MarqueeText::run() {
    co_await Seconds(START_SEC);
    for (;; co_await Seconds(STEP_SEC)) {
        if (!isTooLong()) {
            if (_rest) moveTo(*std::exchange(_rest, {}));
            continue;
        }
        // In a place 200 wide, a text of 300 starts over once _cntText passes 500, when its x has
        // reached -300.
        if (!_rest || float(_cntText) > Owner()->Get<Text>()->PreferredWidth() + _targatWidth) enterFromRight();
        moveTo(_targatWidth - float(_cntText));
        _cntText += STEP;
    }
}

bool MarqueeText::isTooLong() const {
    const auto text = Owner()->Get<Text>();
    return text && text->PreferredWidth() > _targatWidth;
}

void MarqueeText::enterFromRight() {
    const auto text = Owner()->Get<Text>();
    text->SetAlign(Alignment::MIDDLE_LEFT);
    text->SetWraps(false);
    _cntText = 0;
    if (!_rest) _rest = Place().Position().x;
    moveTo(_firstPosition + _targatWidth);
}

void MarqueeText::moveTo(float x) {
    const Vec3 now = Place().Position();
    Place().SetPosition({x, now.y, now.z});
}
