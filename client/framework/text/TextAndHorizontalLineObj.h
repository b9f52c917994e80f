// A heading between two lines: they keep the further apart, the longer its text is.
#pragma once

#include "client/Client.h"

namespace engine {
class HorizontalGroup;
class Text;
}    // namespace engine

class TextAndHorizontalLineObj : public Component {
    COMPONENT(TextAndHorizontalLineObj, Component)

    Ref<HorizontalGroup> _layoutGroup;
    Ref<Text> _labelText;
    bool _setting = false;    // done

    void OnUpdate() override;
};
