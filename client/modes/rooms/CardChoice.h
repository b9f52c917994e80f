// The card that the player brings to a team: how good it is, where it can play, and where somebody is missing. From here he goes into a room.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/rooms/RoleMarkers.h"
#include "client/modes/rooms/TeamRooms.h"

namespace engine { class Button; class Text; }
class CardInfoView;

class CardChoice : public Component, public Qm::PlainBody {
    COMPONENT(CardChoice, Component)

    Ref<CardInfoView> _card;
    Ref<Object> _points, _pitch;                   // where markers stand, and what they stand on
    Ref<TBnxMarkerObj> _marker;
    Ref<Text> _formationName, _cost;
    Ref<Button> _entryButton;
    Ref<Object> _errorMessage;                     // it suits no place

    void showCard();
    void showCost();
    Answer<bool> canPlay();                        // there is room for new cards, and stamina
    Routine refresh();

    void OnClickChangeCard();
    Routine OnClickEntry();
    void OnClickUpdate();

protected:
    struct Place { RoleSpots::Spot spot; Ref<TBnxMarkerObj> marker; };
    std::vector<Place> _places;
    std::uint64_t _userCardId = 0;

    virtual const TeamRooms::Mode& mode() const = 0;
    virtual Routine showFreePlaces();
    virtual Routine enter();
    virtual void leaveRefused() { go(Qm::SceneManager::Action::Back); }    // no such room to enter

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override;
    void OnClickBackButton() override;
};
