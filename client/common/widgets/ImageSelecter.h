// Shows one of several pictures in the image beside it: a rank, a result, a difficulty.
#pragma once

#include "client/Client.h"

namespace engine {
class Image;
class Sprite;
}

class ImageSelecter : public Component {
    COMPONENT(ImageSelecter, Component)

    std::vector<std::shared_ptr<Sprite>> _spriteList;
    int _value = 0;

    void OnCreated() override { show(); }    // later it would be a white area for a frame
    void show();
    std::shared_ptr<Sprite> chosen() const;

public:
    bool AutoSetNativeSize = false;        // the image takes over the size of each

    int Value() const { return _value; }
    void SetValue(int value);              // -1, and any without a picture, hides the image
    std::optional<std::string> StringValue() const;        // the picture's name; none if there is none
    void SetStringValue(std::string_view name);            // of several the first; "" hides the image
    int MaxValue() const { return int(_spriteList.size()); }
    const std::vector<std::shared_ptr<Sprite>>& getList() const { return _spriteList; }
    Ref<Image> TargetImage() const;
};
