// Let the texture of the raw image run through its rectangle.
#pragma once

#include "client/Client.h"
#include "engine/ui/RawImage.h"

class AutoUvScroll : public Component {
    COMPONENT(AutoUvScroll, Component)

    Vec2 _movePixelPerSec;                 // units a second, to the right and up

    void OnUpdate() override;
};

// At a speed of its own, and swaying a little.
class auto_uv_scroll : public Component {
    COMPONENT(auto_uv_scroll, Component)

    Ref<RawImage> _img;

    void OnUpdate() override;

    float _rx = 0, _ry = 0;                // how far it is: degrees of the sway, and heights of the texture
};
