// The ways to a team of Legion: the card that one brings, the rooms of others, and the lobby. All can begin alone.
#pragma once

#include "client/modes/legion/Legion.h"
#include "client/modes/rooms/CardChoice.h"
#include "client/modes/rooms/RoomList.h"
#include "client/modes/rooms/RoomLobby.h"

#include <set>

namespace engine { class Toggle; }

class LegionRoomSelectBaseObj : public RoomList {
    COMPONENT(LegionRoomSelectBaseObj, RoomList)

    std::set<std::string> _left;                   // rooms that still had the player, from before
    Counted _cleaning;

    Answer<bool> ask() override;
    void list() override;
    Routine leaveOld(std::vector<std::string> codes);
    Answer<bool> canEnter(std::string code);
    Routine enter(TeamRooms::Way way);
    void OnCreateRoomClicked();
};

class LegionCardSelectBaseObj : public CardChoice {
    COMPONENT(LegionCardSelectBaseObj, CardChoice)

    Ref<Object> _update;                           // not for who makes a room
    std::vector<Ref<Object>> _chanceItems;         // one for each that is used

    const TeamRooms::Mode& mode() const override { return LegionCommon::ROOMS; }
    Routine showFreePlaces() override;

public:
    Answer<bool> Setup() override;
};

// Whether the player uses one of his chance items in the next match.
class LegionChanceItemObj : public Component {
    COMPONENT(LegionChanceItemObj, Component)

    Ref<Toggle> _useReservation;
    Ref<Text> _itemNumber, _labelText;
    bool _isLocked = false;

    void OnStart() override;
    void OnUpdate() override;
    void OnSwitched();

public:
    void Lock() { _isLocked = true; }
};

class LegionLobbyBaseObj : public RoomLobby {
    COMPONENT(LegionLobbyBaseObj, RoomLobby)

    Ref<LegionChanceItemObj> _chanceItem;
    std::shared_ptr<void> _spinner;

    const TeamRooms::Mode& mode() const override { return LegionCommon::ROOMS; }
    std::size_t leastMembers() const override { return 1; }
    bool canLeaveWhileAsking() const override { return true; }
    void onKickoff() override;
    Routine begin() override;
};
