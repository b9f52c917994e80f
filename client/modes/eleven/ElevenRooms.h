// The ways to a team of eleven: the card that one brings, the rooms of others, and the lobby.
#pragma once

#include "client/modes/eleven/ElevenMatch.h"
#include "client/modes/rooms/CardChoice.h"
#include "client/modes/rooms/RoomList.h"
#include "client/modes/rooms/RoomLobby.h"

class TBnxCampaignManager;
class TBnxMatchingPanel;

class TBnxCardSelectBaseObj : public CardChoice {
    COMPONENT(TBnxCardSelectBaseObj, CardChoice)

    Ref<TBnxCampaignManager> _campaign;
    Ref<Object> _availableIcon;                    // tells what the pins are about; in rooms they only say who is there
    Ref<TBnxMatchingPanel> _matchingPanel;

    bool _isCanceled = false;

    const TeamRooms::Mode& mode() const override { return TBElevenMatch::ROOMS; }
    Routine showFreePlaces() override;
    Routine enter() override;
    void leaveRefused() override;
    Answer<bool> join();                           // as soon as the server takes somebody again

public:
    // How many want to play a role, of all who do, for each of its places: beside the least wanted ones there is room.
    struct Rates {
        std::map<CSDEF::CARD::ROLE, std::uint32_t> places, rates;
        int low = std::numeric_limits<int>::min(), high = std::numeric_limits<int>::max();     // percent of the most wanted
        TBnxMarkerObj::Type Of(CSDEF::CARD::ROLE role) const;
    };

    Answer<bool> Setup() override;
};

class TBnxRoomSelectBaseObj : public RoomList {
    COMPONENT(TBnxRoomSelectBaseObj, RoomList)

    Answer<bool> ask() override;
    void list() override;

public:
    bool HasFooter() const override { return false; }
};

class TBnxLobbyBaseObj : public RoomLobby {
    COMPONENT(TBnxLobbyBaseObj, RoomLobby)

    Ref<Text> _rivalTeamName, _difficulty;
    Ref<TBnxMatchingPanel> _matchingPanel;

    bool _isMatching = false;

    const TeamRooms::Mode& mode() const override { return TBElevenMatch::ROOMS; }
    TeamRooms::Title question() const override;
    void declined() override;
    Routine begin() override;

public:
    Answer<bool> Setup() override;
};
