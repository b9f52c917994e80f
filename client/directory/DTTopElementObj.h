// A card on a page of the directory. One that the player never had is a dark figure.
#pragma once

#include "client/Client.h"

namespace engine { class Image; class Sprite; class Text; }

class ClubColors;

class DTTopElementObj : public Component {
    COMPONENT(DTTopElementObj, Component)

    Ref<Image> icon, _imageCardFrame;              // the frame has the colour of the position
    Ref<Object> mask;
    Ref<Text> _name, _textNumber;
    Ref<ClubColors> _clubColors;
    bool _isDirectoryImage = false;                // the player alone, not the card

    std::uint32_t _cardId = 0;
    bool _isOpen = false, _isLoadEnd = false;
    Running _loading;
    Callback<std::uint32_t, bool> _callbackOnClick;

    void showCard();
    Answer<std::shared_ptr<Sprite>> picture() const;
    Routine setIcon();
    void OnClick();

public:
    void Init(std::uint32_t cardId, bool isOpen, Callback<std::uint32_t, bool> callbackOnClick);    // with the card and whether it's open
    std::uint32_t CardPlayerId() const;
    void SetMask(bool isMasked);
};
