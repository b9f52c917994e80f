// Labels beside the cards that an event prefers.
#pragma once

#include "client/Client.h"

#include <string>

namespace engine { class Image; class Text; }

// Hides itself while it has nothing to say.
class PreferredBadge : public Component {
    COMPONENT(PreferredBadge, Component)

    Ref<Image> _image;
    Ref<Text> _text;

    void OnCreated() override;

public:
    const std::string& GetText() const;
    void SetText(std::string text);
};

class PreferredCampaign : public Component {
    COMPONENT(PreferredCampaign, Component)

    Ref<Text> _textObj;

public:
    const std::string& GetText() const;
    void SetText(std::string text);
};
