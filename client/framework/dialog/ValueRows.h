// Rows that show a value before and after a change.
#pragma once

#include "client/Client.h"

namespace engine {
class Image;
class Sprite;
class Text;
}    // namespace engine

class NameBeforeAfterValue : public Component {
    COMPONENT(NameBeforeAfterValue, Component)

    Ref<Text> _name, _before, _after;
    Ref<Object> _arrow;

public:
    void Set(const std::string& name, const std::string& before, const std::string& after);
    void SetArrow(bool shown);
    void SetBorder(float anchorX);    // where the name ends and the values begin
};

class IconBeforeAfterValue : public Component {
    COMPONENT(IconBeforeAfterValue, Component)

    Ref<Image> _icon;
    Ref<Text> _before, _after;

public:
    void Set(std::shared_ptr<Sprite> icon, const std::string& before, const std::string& after);
};
