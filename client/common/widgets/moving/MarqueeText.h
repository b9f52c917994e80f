// Stands beside a text that may be too long for its place: then it runs through it, again and again, until it's another one that fits.
#pragma once

#include "client/Client.h"

class MarqueeText : public Component {
    COMPONENT(MarqueeText, Component)

    void OnStart() override;
    void OnEnabled() override;
    Routine run();

    bool isTooLong() const;
    void moveTo(float x);
    void enterFromRight();

    float _targatWidth = 0, _firstPosition = 0;    // what is seen of the text, and where that ends
    int _cntText = 0;                              // how far it has run
    std::optional<float> _rest;                    // where it stood before it ran
};
