// The kit of a team as an icon. A tap changes between the one for home matches and the other one.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Uniform.h"

namespace engine { class Button; class Image; }

// How an icon that may lead somewhere takes a tap. Only the first one is bright.
enum class IconState { NONE, CLICK_ENABLE, CLICK_DISABLE, CLICK_ENABLE_TRANSPARENT, CLICK_DISABLE_TRANSPARENT };

class UniformIconObj : public Component {
    COMPONENT(UniformIconObj, Component)

public:
    struct Kit {
        std::uint32_t uniformId = 0, mainColorId = 0, subColorId = 0;      // colours are those of kits that players make
    };
    using SIDE = CSDEF::UNIFORM::SIDE;

private:
    Ref<Image> _iconImage, _iconImageMain, _iconImageSub;                  // layers of one kit; others are one picture
    Ref<Object> _buttonImageDisable;
    Ref<Button> _button;

    SIDE _side{};
    Kit _home, _away;

    void OnClickButtonUniform();
    void show();

public:
    void SetData(SIDE side, IconState state, Kit home, Kit away);
    SIDE GetSide() const { return _side; }
};
