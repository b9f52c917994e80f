// The lobby of a friend's room. Both see the two teams, their own on the left, and hear every few seconds what the other one does: who
// came in gets ready, then the host starts the match for both. What each sees and may do follows from his role and the room's state.
#pragma once

#include "client/common/widgets/buttons/TouchEx.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/match/setup/StartInfo.h"
#include "client/profile/TeamInfoObj.h"
#include "client/workdata/enums/ModeFm.h"
#include "client/workdata/enums/User.h"

namespace engine { class Button; class Text; }
class FBInviteSelectBaseObj;
class FormationUniformObj;
class InviteCodeView;
class MatchStartButtonObj;

class FBMatchBeforeBaseObj : public Component, public Qm::PlainBody, public TouchEx::ILongTouchMessage {
    COMPONENT(FBMatchBeforeBaseObj, Component)

    using MATCH_STATE = CSDEF::MODE_FM::MATCH_STATE;
    struct Look;

    Ref<TeamInfoObj> _teamLeft, _teamRight;
    Ref<FormationUniformObj> _deckLeft, _deckRight;
    Ref<Object> _readyLeft, _readyRight, _preparing;
    Ref<Object> _hostParts, _guestParts;
    Ref<Text> _hostText, _guestText;               // what goes on
    Ref<InviteCodeView> _code;
    Ref<TouchEx> _codeTouch;
    Ref<Button> _buttonInvite, _buttonStart, _buttonPrepare, _buttonCancel, _buttonBack;
    Ref<Object> _inviteButton1, _inviteButton2;    // what it says before the room is open to supporters, and then
    Ref<Object> _arrived;                          // the lamps flash
    Ref<MatchStartButtonObj> _start;
    Ref<FBInviteSelectBaseObj> _inviteSelect;

    bool _isHost = false, _isReady = false;
    bool _isRefused = false;                       // the match could not be started, and the room is as it was
    MATCH_STATE _state{};
    std::uint32_t _deckId = 0;                     // that the server knows of
    std::string _teams;                            // as it has told them
    Counted _asking;                               // one question at a time: a poll must not take back what the player has just said

    const Look& look() const;
    bool isOver() const;
    void OnUpdate() override;
    void show();
    void showTeam(MatchDataManager::SIDE side, Ref<TeamInfoObj> plate, Ref<FormationUniformObj> deck, TeamInfoObj::TEAM_INFO_STATE state, bool canOpen);
    void showInvitation();

    Answer<Counted::Hold> turn();
    Answer<bool> ask(bool isReady, bool isMask);
    Routine poll();
    void follow();                                 // what the server has said of the room
    void beginMatch();

    Routine OnClickStartMatch();
    void OnClickButtonPrepare() { Start(tell(true)); }
    void OnClickButtonCancel() { Start(tell(false)); }
    Routine tell(bool isReady);
    void OnClickButtonInvite();
    Routine unlock(CSDEF::USER::SUPPORTER_STATE supporters);
    void OnLongTouched(Ref<Object> sender) override;
    Routine copyCode();
    void openFormation(MatchDataManager::SIDE side, bool canEdit);
    Routine leave();

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    bool IsBusy() const override;
    void OnAppearSceneEnd() override;
    void OnClickBackButton() override;
};
