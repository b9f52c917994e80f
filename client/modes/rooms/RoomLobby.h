// The lobby of a room: who holds which place, with which card. Members can exchange theirs until the host begins. All hear of each other by
// asking the server again and again, and sooner through the chat.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/rooms/CardDrawer.h"
#include "client/modes/rooms/LobbyIcon.h"
#include "client/modes/rooms/TeamRooms.h"

namespace engine { class Button; class Text; }
class LobbyChat;

class RoomLobby : public Component, public Qm::PlainBody, public TBnxLobbyCardSelect::ICardChange {
    COMPONENT(RoomLobby, Component)

    Ref<Object> _points, _pitch;                   // where members stand, and what they stand on
    Ref<TBnxLobbyIcon> _icon;
    Ref<Text> _formationName, _dissolveText;
    Ref<Button> _kickoffButton, _dissolveButton;
    Ref<LobbyChat> _chat;

    std::map<std::uint32_t, Ref<TBnxLobbyIcon>> _icons;    // by place
    std::uint32_t _selfPlace = 0;
    std::uint64_t _userCardId = 0, _requestUserCardId = 0; // that the server knows of; that the member wants
    bool _isOpen = false, _isReady = false, _isLeaving = false;
    Counted _asking, _confirming;

    Routine open();
    void showMembers();
    void showButtons(bool isComplete);
    Routine poll();
    Answer<TeamRooms::Told> ask();
    Routine leave();
    Routine lose();
    bool canAsk() const;
    void quit();                                   // to where the player came from
    void OnClickKickoff();
    void OnClickDissolve();

protected:
    Ref<TBnxLobbyCardSelect> _cardSelect;

    Routine confirm();
    Routine closeQuestion();                       // what was asked no longer matters
    void exit(Qm::SceneManager::Action action, const std::string& scene);
    bool isLeaving() const { return _isLeaving; }

    virtual const TeamRooms::Mode& mode() const = 0;
    virtual std::size_t leastMembers() const { return 2; }     // to begin with
    virtual TeamRooms::Title question() const;                 // before somebody leaves
    virtual void declined() {}
    virtual bool canLeaveWhileAsking() const { return false; }
    virtual void onKickoff() {}
    virtual Routine begin() = 0;                               // the room is complete, and ready

public:
    Answer<bool> Setup() override;
    bool IsBusy() const override { return false; }             // the back key asks the same as the button
    void OnAppearSceneEnd() override { Start(open()); }
    bool HasFooter() const override { return false; }          // who is in a room leaves it by its own ways only
    void OnClickBackButton() override { Start(confirm()); }

    void OnCardChange(std::uint64_t userCardId) override;
    void OnCardExchangeState(bool isExchange) override;
    std::uint64_t RequestUserCardId() const override { return _requestUserCardId; }
    void OnExchanged(std::uint64_t userId, bool isOn);         // of another member
};
