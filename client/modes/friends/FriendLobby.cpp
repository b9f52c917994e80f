/*
 * Runs the room in which host and guest get ready, and keeps the screen in step with the server.
 * After Setup, poll asks at intervals, and follow takes over the new state, redraws what has
 * changed and begins the match. What a player does is sent through the same ask and follow.
 * Polling, getting ready, starting and leaving each wait for turn first, so their requests don't
 * overlap. _busy is apart from that: it keeps the player from doing two things at once, while
 * polling goes on. What is shown and allowed comes from the table in look.
 */
#include "client/modes/friends/FriendLobby.h"

#include "client/common/DrxCommon.h"
#include "client/common/cards/UserDeck.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/ScreenBlock.h"
#include "client/framework/text/TextResources.h"
#include "client/match/MatchFormationManager.h"
#include "client/match/setup/MatchStartButtonObj.h"
#include "client/match/setup/TeamPanels.h"
#include "client/modes/friends/FriendBattle.h"
#include "client/modes/friends/InviteCode.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Fm.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/StartMatch.h"
#include "client/workdata/nodes/Systems.h"
#include "client/workdata/nodes/User.h"
#include "engine/object/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

using namespace Qm;
using enum CSDEF::MODE_FM::MATCH_STATE;
using enum SceneManager::Action;
using CSDEF::MATCH::TYPE;
using CSDEF::USER::SUPPORTER_STATE;
using MatchDataManager::SIDE, MatchDataManager::startInfo;
using TeamState = TeamInfoObj::TEAM_INFO_STATE;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;
namespace Send = Net::Mode::Fm;

STORED(FBMatchBeforeBaseObj, _teamLeft, _teamRight, _deckLeft, _deckRight, _readyLeft, _readyRight, _preparing, _hostParts, _guestParts, _hostText, _guestText,
       _code, _codeTouch, _buttonInvite, _buttonStart, _buttonPrepare, _buttonCancel, _buttonBack, _inviteButton1, _inviteButton2, _arrived, _start, _inviteSelect)
HANDLERS(FBMatchBeforeBaseObj, OnClickStartMatch, OnClickButtonPrepare, OnClickButtonCancel, OnClickButtonInvite, OnClickBackButton)

// By role and the room's state.
struct FBMatchBeforeBaseObj::Look {
    // The id of a text, or empty for none: show tests the first character before it looks the text
    // up.
    const char* text;                              // what goes on
    TeamState own, other;
    bool canEdit, canLook, canLeave;               // the own deck, the other one's, the room
};

// Picks the row by the number of the state and the column by role. The rows have to stay in the
// order of the MATCH_STATE values.
const FBMatchBeforeBaseObj::Look& FBMatchBeforeBaseObj::look() const {
    using enum TeamState;
    // OVER lets the player do nothing but leave, and STARTED doesn't even allow that.
    static constexpr Look OVER{"TXT_FB__GONE", NONE, NONE, false, false, true}, STARTED{"", READY, READY, false, false, false};
    static constexpr Look LOOKS[][2]{              // guest, host
        {OVER, OVER},
        {{"TXT_FB__00061", NONE, NONE, true, true, true}, {"TXT_FB__00058", NONE, ENTRY, true, false, true}},
        {{"TXT_FB__00061", NONE, NONE, true, true, true}, {"TXT_FB__00059", NONE, PREPARE, true, false, true}},
        {{"TXT_FB__00055", READY, NONE, false, false, false}, {"TXT_FB__00060", NONE, READY, true, true, true}},
        {STARTED, STARTED}, {OVER, OVER}, {OVER, OVER}};
    // A state beyond the table falls back to the first row, which is OVER. The bool serves as the
    // index: 0 for the guest, 1 for the host.
    return LOOKS[std::size_t(_state) < std::size(LOOKS) ? std::size_t(_state) : 0][_isHost];
}

// It compares by order, so each value above READY_TO_MATCH counts as over.
bool FBMatchBeforeBaseObj::isOver() const { return _state == NONE || _state > READY_TO_MATCH; }

// Who has said that he's ready has to take it back before he can leave, unless the room is over.
bool FBMatchBeforeBaseObj::IsBusy() const { return PlainBody::IsBusy() || !look().canLeave; }

// ---- What is seen --------------------------------------------------------------------------------------------------

// It begins anew after a visit at the deck: the server hears which one it is now, and nobody is ready any more.
Answer<bool> FBMatchBeforeBaseObj::Setup() {
    const auto room = Work::Mode().Fm().Room();
    // False when the match type is another one or the room no longer exists.
    if (!FBDataManager::IsInRoom() || !room.Exists()) co_return false;
    _isHost = room.HostUserId() == Work::User().UserId();
    _hostParts->SetActive(_isHost);
    _guestParts->SetActive(!_isHost);
    _code->Show(room.InviteCode());
    _codeTouch->Longtouch().Enable = true;
    _codeTouch->NotifyTarget = Owner();
    std::ignore = co_await ask(false, false);          // if it fails, the next one tells the same
    _state = room.MatchState();
    show();
    co_return true;
}

void FBMatchBeforeBaseObj::OnAppearSceneEnd() {
    // The room may already have been ready in Setup. The match begins only now, when the scene has
    // appeared, and there is nothing left to poll for.
    if (_state == READY_TO_MATCH) beginMatch();
    else Start(poll());
}

void FBMatchBeforeBaseObj::show() {
    if (!isOver()) {                                   // the last reply tells who is there
        // This is the copy that follow compares with later replies to see whether anything has to
        // be redrawn.
        _teams = Work::Result().StartMatch().Serialize();
        startInfo.isHome = _isHost;
        startInfo.Team(SIDE::AWAY).uniformSide = CSDEF::UNIFORM::SIDE::AWAY;
        MatchDataManager::SetInfoForMatchBefore();
    }
    // The own team is on the left for both roles, so own and other in the table go with left and
    // right.
    showTeam(startInfo.Left(), _teamLeft, _deckLeft, look().own, look().canEdit);
    showTeam(startInfo.Right(), _teamRight, _deckRight, look().other, look().canLook);
    _readyLeft->SetActive(look().own == TeamState::READY);
    _readyRight->SetActive(look().other == TeamState::READY);
    _preparing->SetActive(look().other == TeamState::PREPARE);
    (_isHost ? _hostText : _guestText)->SetText(*look().text ? GetText(look().text) : "");
    _buttonBack->SetInteractable(look().canLeave);
    if (_isHost) showInvitation();
    // These two exclude each other: one for a guest who has yet to get ready, the other for taking
    // it back until the host starts.
    _buttonPrepare->Owner()->SetActive(_state == WAITING_FOR_GUEST_READY_TO_MATCH);
    _buttonCancel->Owner()->SetActive(_state == WAITING_FOR_HOST_START_MATCH);
    _start->Init(startInfo.costType, startInfo.costValue, false);
    // Sets the start button right away instead of a frame later.
    OnUpdate();
}

void FBMatchBeforeBaseObj::showTeam(SIDE side, Ref<TeamInfoObj> plate, Ref<FormationUniformObj> deck, TeamState state, bool canOpen) {
    const auto& team = startInfo.Team(side);
    const bool isOwn = side == startInfo.Left();
    // The text for an awaited guest depends on whom the room has been opened to. It is passed for
    // the state ENTRY alone.
    const SUPPORTER_STATE open = FBDataManager::SupporterState;
    const std::string expected = open == SUPPORTER_STATE::NONE ? GetText("TXT_FB__00056")
                                                               : "<color=cyan>" + GetText(open == SUPPORTER_STATE::BOTH ? "TXT_FB__00047" : "TXT_FB__00048") + "</color>";
    plate->Show({.side = side, .teamName = team.teamName, .emblemId = team.emblemId, .badgeId = team.badgeId, .isNPC = team.isNPC,
                 .state = state, .isAnim = !isOwn, .stateTextList = {{TeamState::ENTRY, expected}}});
    // The handler outlives this call, so side and isOwn are captured by value. isOwn becomes
    // canEdit there: the other deck can only be looked at.
    MatchDataManager::ShowDeck(deck, side, {this, [=, this] { openFormation(side, isOwn); }}, canOpen ? IconState::CLICK_ENABLE : IconState::CLICK_DISABLE,
                               IconState::CLICK_DISABLE);
    deck->Owner()->Find("Kit/Base")->SetActive(team.formationId != 0);     // nobody there wears none
}

void FBMatchBeforeBaseObj::showInvitation() {
    constexpr float DULL = 0.45f;
    // Inviting ends as soon as somebody has come in. Whether the room is open is a separate matter
    // and only picks the button's look.
    const bool canInvite = _state == WAITING_FOR_GUEST_ENTRY, isOpen = FBDataManager::SupporterState != SUPPORTER_STATE::NONE;
    _buttonInvite->SetInteractable(canInvite);
    _buttonInvite->Owner()->Get<CanvasGroup>()->SetAlpha(canInvite ? 1 : DULL);
    _inviteButton1->SetActive(!isOpen);
    _inviteButton2->SetActive(isOpen);
}

// Stamina comes back while the player waits.
void FBMatchBeforeBaseObj::OnUpdate() {
    // Only the host starts the match and pays attention to the cost here.
    if (!_isHost) return;
    _start->UpdateObj(DrxCommon::GetUserParamValue(startInfo.costType));
    // Three things are needed: a guest who is ready, no refusal since the last change of state,
    // and enough of what the match costs.
    _buttonStart->SetInteractable(_state == WAITING_FOR_HOST_START_MATCH && !_isRefused && DrxCommon::IsEnoughParam(startInfo.costType, startInfo.costValue));
}

// ---- What the server is told, and tells ----------------------------------------------------------------------------

Answer<Counted::Hold> FBMatchBeforeBaseObj::turn() {
    while (!_asking.IsFree()) co_await NextFrame;
    // Nothing is awaited between the test and Take, so two waiting coroutines can't both get the
    // turn. The caller has it as long as he keeps the hold.
    co_return _asking.Take();
}

// False: it couldn't be, and all is as before.
Answer<bool> FBMatchBeforeBaseObj::ask(bool isReady, bool isMask) {
    const std::uint32_t deck = UserDeck::GetMatchDefaultDeckId(TYPE::FRIEND);
    // The deck is sent only when it differs from the last one that got through: first 3, then 0,
    // and 5 after a change to 5. _deckId is set after success alone, so a failed request sends the
    // deck again.
    const auto reply = co_await Net::RequestInTurn(Send::GetRoomData{.DeckId = deck == _deckId ? 0 : deck,
        .UniformSide = _isHost ? CSDEF::UNIFORM::SIDE::HOME : CSDEF::UNIFORM::SIDE::AWAY, .InviteCode = Work::Mode().Fm().Room().InviteCode(), .IsReady = isReady}, isMask);
    if (reply.HasError) co_return false;
    _deckId = deck;
    co_return true;
}

Routine FBMatchBeforeBaseObj::poll() {
    while (_state != READY_TO_MATCH) {
        co_await Seconds(WorkData::WorkUtil::GetPollingSec(Work::Mode().Fm().PollingIntervalSec()));
        const auto asking = co_await turn();
        // This and the state are tested after the waits, as either may have changed in the
        // meantime.
        if (_leaving) co_return;
        // A failed request changes nothing, and the next round tries again. The player's last
        // accepted _isReady is repeated each time, so that polling doesn't take it back.
        if (_state == READY_TO_MATCH || !co_await ask(_isReady, false)) continue;
        const bool isDeleted = Work::Result().Mode().Fm().GetRoomData().IsRoomDeleted();
        follow();
        // While the player is busy with something else, the notice is put off to a later round.
        if (!isDeleted || !_busy.IsFree()) continue;
        const auto busy = _busy.Take();
        co_await DialogManager::Instance()->Ask({.message = GetText("TXT_FB__00070")});
        co_return go(Back);
    }
}

void FBMatchBeforeBaseObj::follow() {
    // Call it after a successful ask and with the turn still held, so that the state and the teams
    // belong to the same reply.
    const MATCH_STATE before = std::exchange(_state, Work::Mode().Fm().Room().MatchState());
    const bool isNew = _state != before || _teams != Work::Result().StartMatch().Serialize();
    // A refusal holds only for the state in which it came.
    if (_state != before) _isRefused = false;
    if (_state != WAITING_FOR_GUEST_ENTRY) _inviteSelect->Close();
    // It shows from the reply with which the wait for a guest ends until the next one: then before
    // is no longer WAITING_FOR_GUEST_ENTRY, and it goes off.
    _arrived->SetActive(_isHost && before == WAITING_FOR_GUEST_ENTRY && _state != before);
    if (isNew) show();
    if (_state == READY_TO_MATCH) beginMatch();
}

// It came with the reply that says that it begins.
void FBMatchBeforeBaseObj::beginMatch() {
    // Polling can bring the start while a dialog is open, and that one mustn't stay over the
    // match.
    DialogManager::Instance()->ForceCloseDialog();
    go(Ahead, SceneNames::kMatchInGame);
}

// ---- What the player does ------------------------------------------------------------------------------------------

Routine FBMatchBeforeBaseObj::OnClickStartMatch() {
    if (!_busy.IsFree() || _state != WAITING_FOR_HOST_START_MATCH) co_return;
    const auto busy = _busy.Take();
    const auto blocked = BlockScreens();
    Play(SoundManager::SE_MATCH_START);
    const auto asking = co_await turn();
    // From the host, being ready is the word to start.
    if (co_await ask(true, true)) follow();
    // If the state hasn't moved, whether the request failed or the server didn't begin, the start
    // button stays off until follow sees another state.
    _isRefused = _state == WAITING_FOR_HOST_START_MATCH;
}

Routine FBMatchBeforeBaseObj::tell(bool isReady) {
    // It tests _busy alone. IsBusy is also true for a guest who has said that he's ready, and he
    // could never take it back.
    if (!_busy.IsFree()) co_return;
    const auto busy = _busy.Take();
    Play(isReady ? SoundManager::SE_SELECT : SoundManager::SE_CANCEL);
    const auto asking = co_await turn();
    // A poll that had the turn before may have begun the match, and then there is nothing more to
    // say.
    if (_state == READY_TO_MATCH || !co_await ask(isReady, true)) co_return;
    // Set after success alone, because poll repeats this value to the server.
    _isReady = isReady;
    follow();
}

void FBMatchBeforeBaseObj::OnClickButtonInvite() {
    if (!_busy.IsFree() || _state != WAITING_FOR_GUEST_ENTRY) return;
    Play(SoundManager::SE_OK);
    // Where these features are switched off, the player gets a message in place of the choice.
    if (Work::Systems().IsFalsedSnsFeatures()) Start(DialogManager::Instance()->Tell("TXT_FB__00021", "TXT_FB__00072"));
    else _inviteSelect->Open({this, [this](SUPPORTER_STATE supporters) { Start(unlock(supporters)); }});
}

Routine FBMatchBeforeBaseObj::unlock(SUPPORTER_STATE supporters) {
    if (!_busy.IsFree()) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    const auto reply = co_await Net::RequestInTurn(Send::UnlockRoom{.SupporterState = supporters, .InviteCode = Work::Mode().Fm().Room().InviteCode()});
    if (reply.HasError) co_return;
    // It has to be set before show, since both the plate's text and the invite buttons read it.
    FBDataManager::SupporterState = supporters;
    if (_state == WAITING_FOR_GUEST_ENTRY) show();     // else this reply says nothing of who is there
    co_await DialogManager::Instance()->Ask({.message = GetText(supporters == SUPPORTER_STATE::BOTH ? "TXT_FB__00053" : "TXT_FB__00052")});
    _inviteSelect->Close();
}

void FBMatchBeforeBaseObj::OnLongTouched(Ref<Object>) {
    if (_busy.IsFree() && _state != READY_TO_MATCH) Start(copyCode());
}

Routine FBMatchBeforeBaseObj::copyCode() {
    // Keeps the other actions out until the copying is done.
    const auto busy = _busy.Take();
    co_await FBInviteSelectBaseObj::Copy();
}

void FBMatchBeforeBaseObj::openFormation(SIDE side, bool canEdit) {
    if (!_busy.IsFree()) return;
    // The formation screen is told what to show before the change of scene.
    MatchFormationManager::SetInfo(MatchDataManager::GetMatchType(), side, canEdit);
    go(Ahead, SceneNames::kFormationMain);
}

void FBMatchBeforeBaseObj::OnClickBackButton() {
    // This is the own IsBusy, so a guest who is ready and a room whose match is starting are held
    // back here.
    if (!IsBusy()) Start(leave());
}

// A room that is over needn't be left.
Routine FBMatchBeforeBaseObj::leave() {
    const auto busy = _busy.Take();
    Play(SoundManager::SE_CANCEL);
    const auto asking = co_await turn();
    // While this waited for its turn, a poll may have begun the match, and that way goes first.
    if (_state == READY_TO_MATCH) co_return;
    if (isOver()) LogAs(Severity::WARNING, NameOf(_state));
    else std::ignore = co_await Net::RequestInTurn(Send::LeaveRoom{.InviteCode = Work::Mode().Fm().Room().InviteCode()});
    // The player goes back even if the request to leave has failed.
    go(Back);
}
