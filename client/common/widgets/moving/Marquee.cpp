/*
 * Runs a text from right to left through its rectangle. It comes in quickly, rests at the left
 * edge, then leaves slowly, and the next text enters from the right. position and setPosition
 * measure from left edge to left edge, and OnUpdate tells the phase by the sign of that distance.
 */
#include "client/common/widgets/moving/Marquee.h"

#include "engine/asset/Resources.h"
#include "engine/text/Font.h"
#include "engine/ui/Text.h"

STORED(Marquee, marqueeSpeed, marqueeQuickSpeed, waitSecond, marqueeText, noMove)

void Marquee::OnCreated() {
    if (const auto child = Owner()->Find("Text")) _text = child->Get<Text>();
    if (!_text) return;
    _text->SetWraps(false);
    // At least one entry, as the index and the modulo in ToNextText need it.
    if (marqueeText.empty()) marqueeText = {""};
}

void Marquee::OnStart() {
    if (_text) _text->SetText(marqueeText[marqueeIndex]);
}

float Marquee::position() const {
    const auto& place = _text->Place();
    return place.Position().x + place.Area().min.x - Place().Area().min.x;
}

void Marquee::setPosition(float x) {
    auto& place = _text->Place();
    const Vec3 now = place.Position();
    // Moves by the difference, so the text's pivot doesn't matter.
    place.SetPosition({now.x + x - position(), now.y, now.z});
}

void Marquee::OnUpdate() {
    if (!_text) return;
    // Rounded to hundredths, or float errors could miss the test for 0 and with it the rest.
    const float width = Place().Size().x, length = _text->PreferredWidth(), x = std::round(position() * 100) / 100;
    if (noMove && width > length) return;
    // The text has left completely, so the change of text isn't seen.
    if (x < -length) {
        setPosition(width);
        return ToNextText();
    }
    const auto way = float(marqueeSpeed * World::Delta());
    // Stops at exactly 0, however long the frame, so that the rest isn't skipped.
    if (x > 0) return setPosition(std::max(x - way * marqueeQuickSpeed, 0.f));
    if (x == 0) {
        if (!_restsSince) _restsSince = World::RealTime();
        if (World::RealTime() - *_restsSince < waitSecond) return;
        // Lets the next arrival begin a rest of its own.
        _restsSince.reset();
    }
    setPosition(x - way);
}

void Marquee::ToNextText() {
    marqueeIndex = (marqueeIndex + 1) % marqueeText.size();
    if (_text) _text->SetText(marqueeText[marqueeIndex]);
}

void Marquee::SetTexts(const std::vector<std::string>& texts) {
    std::string line;
    for (auto& text : texts) line += (line.empty() ? "" : "  ") + text;
    // All texts become one line, so from now on ToNextText comes back to the same one.
    marqueeText = {line};
    marqueeIndex = 0;
    // May be called before OnCreated has found the text.
    if (!_text) OnCreated();
    if (_text) _text->SetText(line);
    Reset();
}

void Marquee::Reset() {
    // The rest begins anew, so the start of the text can be read in full.
    _restsSince = World::RealTime();
    if (_text) setPosition(0);
}

void Marquee::ChangeFont(std::string_view fontName) {
    if (_text) _text->SetFont(Resources::Load<Font>(fontName));
}

float Marquee::GetMarqueeTime() const {
    // An estimate of half the font size for each unit of size(): 40 at font size 20 and speed 100
    // give 4 seconds. Rest and entry aren't counted.
    return _text ? float(_text->GetText().size()) * _text->FontSize() * 0.5f / marqueeSpeed : 0;
}
