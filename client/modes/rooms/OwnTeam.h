// The team before its match: card by card flies to its place.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/rooms/TeamRooms.h"

namespace engine { class Image; class Text; }
class CardView;

class TBOwnTeamDisplayCard : public Component {
    COMPONENT(TBOwnTeamDisplayCard, Component)

    Ref<CardView> _cardView;
    Ref<Text> _userName;
    Ref<Object> _landed;                           // what is seen of it only at its place

public:
    void Setup(std::uint32_t cardId, bool isKira, const std::string& userName);
    void Land();
};

class OwnTeam : public Component, public Qm::PlainBody {
    COMPONENT(OwnTeam, Component)

    Ref<Text> _textTeamName;
    Ref<Image> _imgTeamEmblem;
    Ref<Object> _textCaution;                      // somebody of the computer helps out
    Ref<Object> _content;
    Ref<Object> _cardEffect;                       // around the player's own card
    Ref<TBOwnTeamDisplayCard> _card;

    struct Flight { Ref<Object> object; Vec2 from, to; Vec2 small, large; double delay; };
    std::vector<Flight> _flights;
    int _flying = 0;
    bool _isPreview = false;                       // with a team that is made up

    void land(Ref<Object> object);
    Routine play();
    Answer<bool> skipMatch();

protected:
    virtual const TeamRooms::Mode& mode() const = 0;

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    bool IsBusy() const override { return true; }
    void OnAppearSceneEnd() override { Start(play()); }
    void OnClickBackButton() override {}
};
