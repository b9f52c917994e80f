// A message of a chat, with the picture of a card beside it.
#pragma once

#include "client/Client.h"

namespace engine { class Image; class Text; }

class ChatItemObj : public Component {
    COMPONENT(ChatItemObj, Component)

    Ref<Image> _iconImage;
    Ref<Text> _msgText;
    std::uint32_t _loadingCardId = 0;      // 0: no picture is on its way

    void setMessage(std::string text);
    void setCard(std::uint32_t cardId);

public:
    void Init() { Set("", 0); }
    void Set(std::string msgText, std::uint32_t cardId);
};
