// A line of text that runs through a strip: quickly in from the right, a rest at the left edge, and slowly out. The strip
// cuts it (RectMask), and its child "Text" shows it.
#pragma once

#include "client/Client.h"

namespace engine {
class Text;
}

class Marquee : public Component {
    COMPONENT(Marquee, Component)

    float marqueeSpeed = 100;              // units a second
    float marqueeQuickSpeed = 10;          // times that, on its way in
    double waitSecond = 2;
    std::vector<std::string> marqueeText{""};
    bool noMove = false;                   // a text that fits stays where it is

    void OnCreated() override;
    void OnStart() override;
    void OnUpdate() override;

    float position() const;                // of the text's left edge, from the strip's
    void setPosition(float x);

    Ref<Text> _text;
    std::size_t marqueeIndex = 0;
    std::optional<double> _restsSince;     // in real time

public:
    void SetText(std::string text) { SetTexts({std::move(text)}); }
    void SetTexts(const std::vector<std::string>& texts);  // as one line
    void ClearText() { SetText(""); }
    void Reset();                          // it rests at the left edge, and goes on from there
    void ToNextText();
    void ChangeFont(std::string_view fontName);
    void SetNoMove(bool value) { noMove = value; }
    float GetMarqueeTime() const;          // seconds that one pass takes, roughly
};
