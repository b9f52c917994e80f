// The captain of the first deck in the middle of the home screen, before the colours of the player's club: an ordinary card,
// or for the highest frame the player stepping out of it. Beside it stand the pictures of the club.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Card.h"

#include <array>

namespace engine { class Image; class Text; }

class HomeCard : public Component {
    COMPONENT(HomeCard, Component)

    Ref<Object> _cardAnime1, _cardAnime2;              // the plain one and the rare one
    Ref<Image> _cardAnime1CardImage, _cardAnime2CardImage, _cardAnime2CardImageBlur;
    Ref<Text> _txtCardNameUp, _txtCardNameLeft, _txtGrade, _txtRole;
    Ref<Image> _imgTeamIcon, _panelTeamEmblem1, _panelTeamEmblem2, _teamEmblem, _imgTeamCopyLight;

    void OnCreated() override;
    Routine getCardImage(std::uint32_t cardId);
    Routine getCardImageForRare(std::uint32_t cardId);

public:
    struct Featured {
        std::uint32_t cardId = 0;                      // none: the deck has no captain
        CSDEF::CARD::FRAME_TYPE frame{};
    };
    static Featured Captain();

    // The five that stand for the player's team: the captain, then the best forward, midfielder, defender and keeper of
    // those who start. What a team lacks is made up by others. Empty without a captain.
    static std::vector<std::uint64_t> get3dTargetIds();

    Routine startCardAnimation();
    void setCardAnimeColor();                          // in the colours of the club
    Routine getTeamEmblemImage();
    Routine getUserNameBarImage(Ref<Image> bar);
    static Routine getBgImage(std::string name);       // a picture of the home screen becomes the ground, at once
};
