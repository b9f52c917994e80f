// A place in the lobby: who holds it and with which card, or that it's free.
#pragma once

#include "client/modes/rooms/TeamRooms.h"
#include "engine/data/Geometry.h"

namespace engine { class Image; class Text; }
class CardView;

class TBnxLobbyIcon : public Component {
    COMPONENT(TBnxLobbyIcon, Component)

    Ref<CardView> _cardView;
    Ref<Object> _taken, _free;                     // all that is seen of a member; of an empty place
    Ref<Object> _mine, _host, _trade;              // it's the player's own, the host's; somebody looks for another card
    Ref<Object> _chanceItem;                       // he uses one; may be missing
    Ref<Text> _teamName;
    Ref<Image> _epMedal;

    TeamRooms::Member _member;
    int _epLevel = -1;                             // whose medal is shown
    bool _isMine = false;

public:
    void Setup(bool isMine, bool isHost, Vec2 at);
    void Show(TeamRooms::Member member);           // of no user: the place is free
    std::uint64_t UserId() const { return _member.userId; }
    bool Exchange() const { return _trade->IsOn(); }
    void SetExchange(bool on) { _trade->SetActive(on); }
};
