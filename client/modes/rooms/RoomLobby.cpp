/*
 * Runs a room's lobby from entry to kickoff or exit. open looks the room up, builds an icon for
 * each place and then stays in poll, which asks the server at intervals and decides whether it
 * ends in begin, leave or lose. Buttons and card choices mostly just set _isReady, _isLeaving or
 * _requestUserCardId, which ask sends along or poll acts on. _asking and _confirming are held
 * while a request or a question is under way.
 */
#include "client/modes/rooms/RoomLobby.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Formation.h"
#include "client/modes/rooms/LobbyChat.h"
#include "client/modes/rooms/RoleMarkers.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

using namespace Qm;
using enum SceneManager::Action;
using TeamRooms::Answered, TeamRooms::Title, TeamRooms::Told;
using TextResources::GetText;
using Tonvi::AudioManager::Play;

STORED(RoomLobby, _points, _pitch, _icon, _formationName, _dissolveText, _kickoffButton, _dissolveButton, _cardSelect, _chat)
HANDLERS(RoomLobby, OnClickKickoff, OnClickDissolve)

Answer<bool> RoomLobby::Setup() {
    const bool isHost = mode().way.isHost;
    _points->SetActive(false);
    _icon->Owner()->SetActive(false);
    _formationName->SetText(MasterData::Formation[mode().formation()].FormationName());
    _dissolveText->SetText(GetText(isHost ? "TXT_TB__00062" : "TXT_TB__00061"));
    _kickoffButton->Owner()->SetActive(isHost);
    // As long as the two are equal, ask has no card to send.
    _userCardId = _requestUserCardId = TeamRooms::LoadCurrenUserCardId(mode());
    showButtons(false);
    co_return true;
}

// Who isn't among its members has no room.
Routine RoomLobby::open() {
    const auto& way = mode().way;
    const Answered there = co_await mode().look(way.code);
    std::uint32_t hostPlace = 0;
    for (auto& [place, member] : mode().members()) {
        if (member.userId == WorkData::Work::User().UserId()) _selfPlace = place;
        if (member.userId == way.hostUserId) hostPlace = place;
    }
    // Places count from 1, so a _selfPlace of 0 means that the player wasn't found.
    if (there != Answered::YES || !_selfPlace) co_return co_await lose();

    for (const auto& spot : RoleSpots(_points).Of(mode().formation())) {
        const auto icon = Spawn(*_icon->Owner(), _pitch);
        icon->SetActive(true);
        icon->SetName("Member" + std::to_string(spot.place));
        _icons[spot.place] = icon->Get<TBnxLobbyIcon>();
        _icons[spot.place]->Setup(spot.place == _selfPlace, spot.place == hostPlace, spot.at);
        if (spot.place == _selfPlace) _cardSelect->Setup(Ref<TBnxLobbyCardSelect::ICardChange>(this), spot.role);
    }
    showMembers();
    if (!mode().chatPrefix.empty()) {
        _chat->Exchanged.Add({this, [this](LobbyChat::Exchange exchange) { OnExchanged(exchange.userId, exchange.isOn); }});
        _chat->Open(mode().chatPrefix + way.code);
    }
    // canAsk refuses until this is set, so nobody can choose to leave before poll is there to act
    // on it.
    _isOpen = true;
    co_await poll();
}

void RoomLobby::showMembers() {
    const auto members = mode().members();
    for (auto& [place, icon] : _icons) {
        const auto member = members.find(place);
        // A free place gets an empty Member, which also clears away somebody who has left.
        icon->Show(member == members.end() ? TeamRooms::Member{} : member->second);
    }
    showButtons(members.size() >= leastMembers());
}

void RoomLobby::showButtons(bool isComplete) {
    // Nothing here resets _isReady, so after kickoff the button stays off whoever comes or goes.
    _kickoffButton->SetInteractable(isComplete && !_isReady);
    _dissolveButton->SetInteractable(_isOpen && !_isLeaving && _confirming.IsFree());
}

// ---- What the server is told, and tells ----------------------------------------------------------------------------

// A failure that may pass only costs the wish that it was sent with. Any other ends it as if the member had left.
Routine RoomLobby::poll() {
    constexpr std::uint32_t MIN_POLLING_INTERVAL_SEC = 3;
    const double interval = mode().interval() ? mode().interval() : MIN_POLLING_INTERVAL_SEC;
    for (;;) {
        if (mode().way.isHost) _chat->SendHeartbeat();
        const Told told = co_await ask();
        const bool hasEnded = told.reply.HasError && !told.reply.Retryable;
        if (hasEnded || told.isLost) {
            // The question may still be open, and has to go before leave or lose shows a message
            // of its own.
            co_await closeQuestion();
            co_return co_await (hasEnded ? leave() : lose());
        }
        if (!told.reply.HasError) showMembers();
        if (!told.reply.HasError && mode().isComplete()) {
            co_await closeQuestion();
            co_return co_await begin();
        }
        // The time counts from the answer: with 3 s and an answer that took 1 s, questions go out
        // 4 s apart. If the player chose to leave during the request, the wait ends at once.
        co_await Until([this, due = World::Time() + interval] { return _isLeaving || World::Time() >= due; });
        if (_isLeaving) co_return co_await leave();
    }
}

// A card that is chosen meanwhile goes with the next question.
Answer<Told> RoomLobby::ask() {
    const auto asking = _asking.Take();
    TeamRooms::Wish wish{.isReady = _isReady};
    // Without this the wish's userCardId stays 0, which means that no card is asked for. After
    // kickoff a card is sent only if the mode takes late wishes.
    if ((!_isReady || mode().takesLateWishes) && _userCardId != _requestUserCardId) wish.userCardId = _requestUserCardId, wish.place = _selfPlace;
    if (wish.userCardId) Log(Format("カード変更要求 現在[{0}] => 変更[{1}]", _userCardId, wish.userCardId));
    Told told = co_await mode().ask(mode().way.code, wish);
    if (!wish.userCardId) co_return told;
    const bool isChanged = !told.reply.HasError && !told.isRefused;
    if (isChanged) _userCardId = wish.userCardId;
    else if (_requestUserCardId == wish.userCardId) _requestUserCardId = _userCardId;
    Log(Format("カード変更{0} => [{1}]", isChanged ? "成功" : "失敗", _userCardId));
    co_return told;
}

// ---- Ways out ------------------------------------------------------------------------------------------------------

void RoomLobby::exit(SceneManager::Action action, const std::string& scene) {
    _chat->Close();
    go(action, scene);
}

void RoomLobby::quit() { exit(Follow, mode().way.isHost ? mode().top() : mode().rooms); }

Routine RoomLobby::leave() {
    std::ignore = co_await mode().leave(mode().way.code);              // whatever it says, he's gone
    const Title text = mode().isLeft[mode().way.isHost];
    if (text.message) co_await DialogManager::Instance()->Tell(text.title, text.message);
    quit();
}

// Unlike leave, this sends the server nothing and shows its message in any case.
Routine RoomLobby::lose() {
    const Title text = mode().isLost[mode().way.isHost];
    co_await DialogManager::Instance()->Tell(text.title, text.message);
    quit();
}

Title RoomLobby::question() const {
    return mode().way.isHost ? Title{"TXT_TB__00064", "TXT_TB__00066"} : Title{"TXT_TB__00063", "TXT_TB__00065"};
}

// Unless canLeaveWhileAsking says otherwise, the question can't be opened while a request is on
// its way, as its answer may already begin the match.
bool RoomLobby::canAsk() const { return _isOpen && !_isLeaving && _confirming.IsFree() && (_asking.IsFree() || canLeaveWhileAsking()); }

Routine RoomLobby::confirm() {
    if (!canAsk()) co_return;
    const auto confirming = _confirming.Take();
    _dissolveButton->SetInteractable(false);
    const int button = co_await DialogManager::Instance()->Ask({.message = GetText(question().message), .templ = DialogManager::TemplateType::CancelOk,
                                                                .title = GetText(question().title), .size = DialogManager::SizeType::Small});
    // Only the flag is set here; poll sees it in its wait and calls leave.
    _isLeaving = button == 1;
    // Set directly, because showButtons would still find _confirming taken and keep the button
    // off.
    _dissolveButton->SetInteractable(!_isLeaving);
    if (!_isLeaving) declined();
}

Routine RoomLobby::closeQuestion() {
    // Tries again at each check, and ends once confirm has finished and let go of _confirming.
    co_await Until([this] {
        if (!_confirming.IsFree()) DialogManager::Instance()->ForceCloseDialog();      // which one that still loads doesn't hear
        return _confirming.IsFree();
    });
}

// ---- What the player does ------------------------------------------------------------------------------------------

void RoomLobby::OnClickDissolve() {
    // This check is just for the sound, as confirm makes its own.
    if (canAsk()) Play(SoundManager::SE_CANCEL);
    Start(confirm());
}

void RoomLobby::OnClickKickoff() {
    if (_isReady) return;
    Play(SoundManager::SE_MATCH_START);
    // Goes to the server with the next question; onKickoff lets a derived class act right away.
    _isReady = true;
    _kickoffButton->SetInteractable(false);
    onKickoff();
}

void RoomLobby::OnCardChange(std::uint64_t userCardId) {
    Log(Format("リザーブ選択からカード変更通知 ID={0}", userCardId));
    Play(SoundManager::SE_OK);
    // Only noted here, for ask to send. Picking the old card again before that cancels the wish.
    _requestUserCardId = userCardId;
}

void RoomLobby::OnCardExchangeState(bool isExchange) {
    // The player's own icon changes at once, while the others hear of it through the chat.
    if (const auto own = _icons.find(_selfPlace); own != _icons.end()) own->second->SetExchange(isExchange);
    _chat->SendExchange(isExchange);
}

void RoomLobby::OnExchanged(std::uint64_t userId, bool isOn) {
    for (auto& [place, icon] : _icons) if (icon->UserId() == userId) icon->SetExchange(isOn);
}
