/*
 * Takes the player from a chosen difficulty to a team, in one of two ways that IsRandomMatch tells
 * apart. In a random match the card screen itself sends the entry and waits in a panel. With
 * rooms, the list copies the chosen room and its difficulty into the shared TBElevenMatch state
 * before the card screen opens, and the lobby does the waiting. Both waits run through
 * WaitForMatch and StopWaiting, and end in the team scene on success, else at the top of the mode.
 * Answers of the server are read from Work::Result() after the request that brought them.
 */
#include "client/modes/eleven/ElevenRooms.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/modes/eleven/Search.h"
#include "client/modes/rooms/Campaigns.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Em.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

using namespace Qm;
using enum SceneManager::Action;
using CSDEF::CARD::ROLE;
using TBElevenMatch::CurrentEmId, TBElevenMatch::CurrentMatch, TBElevenMatch::DIFFICULTY, TBElevenMatch::Found;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;
namespace Send = Net::Mode::Em;

STORED(TBnxCardSelectBaseObj, _campaign, _availableIcon, _matchingPanel)
STORED(TBnxRoomSelectBaseObj)
STORED(TBnxLobbyBaseObj, _rivalTeamName, _difficulty, _matchingPanel)

namespace {

// The match is looked up anew at each call, and the difficulty's number is the index into its NPC
// ids.
MasterNpc rivalOf(DIFFICULTY difficulty) { return MasterData::Npc[CurrentMatch().NpcIds()[std::uint32_t(difficulty)].Value()]; }

}    // namespace

// ---- The card ------------------------------------------------------------------------------------------------------

Answer<bool> TBnxCardSelectBaseObj::Setup() {
    _matchingPanel->Owner()->SetActive(false);
    _campaign->Setup(CurrentMatch(), HxTime::GetNowJST());
    _availableIcon->SetActive(TBElevenMatch::IsRandomMatch);
    co_return co_await CardChoice::Setup();
}

// Compares the demand for each place of a role with that of the most wanted role. Say one role has
// 1 place and a rate of 10, another 3 places and a rate of 90: their shares are 0.1 and 0.3, so
// they stand at 33 and 100 percent. With low 40 and high 80 the first is Empty and the second
// Crowded. Without any rates each role stands at 0 percent.
TBnxMarkerObj::Type TBnxCardSelectBaseObj::Rates::Of(ROLE wanted) const {
    std::uint32_t total = 0;
    for (auto& [role, rate] : rates) total += rate;
    const auto shareOf = [&](ROLE role) {
        const auto rate = rates.find(role), count = places.find(role);
        // A role without a rate or without places gets a share of 0, which also avoids dividing by
        // zero.
        return total && rate != rates.end() && count != places.end() && count->second ? float(rate->second) / float(count->second) / float(total) : 0;
    };
    float most = 0;
    for (auto& [role, count] : places) most = std::max(most, shareOf(role));
    const int percent = most > 0 ? int(shareOf(wanted) / most * 100) : 0;
    using enum TBnxMarkerObj::Type;
    return percent <= low ? Empty : percent <= high ? Available : Crowded;
}

Routine TBnxCardSelectBaseObj::showFreePlaces() {
    if (!co_await TBElevenMatch::IsOnOrLeave()) co_return;
    if (!TBElevenMatch::IsRandomMatch) co_return co_await CardChoice::showFreePlaces();
    const auto reply = co_await Net::RequestInTurn(Send::GetEntryRates{.EmId = CurrentEmId, .Difficulty = std::uint32_t(TBElevenMatch::Difficulty)});
    if (reply.HasError) co_return;
    Rates rates;
    const auto answer = Work::Result().Mode().Em().GetEntryRates();
    // A threshold that the answer lacks keeps its default at the end of the int range: without the
    // first no role is Empty, without the second none is Crowded. Should they come the wrong way
    // round, they are swapped, since Of tests low first.
    for (const auto threshold : answer.RateThreshold()) {
        if (threshold.Index() == 1) rates.low = int(threshold.Value());
        if (threshold.Index() == 2) rates.high = int(threshold.Value());
    }
    if (rates.high < rates.low) std::swap(rates.low, rates.high);
    for (const auto rate : answer.RoleEntryRates()) rates.rates.emplace(rate.Role(), rate.Rate());
    // All places are counted before the first marker is set, because the percentage of one role
    // depends on the counts of the others.
    for (const auto& place : _places) ++rates.places[place.spot.role];
    for (const auto& place : _places) place.marker->SetType(rates.Of(place.spot.role));
}

void TBnxCardSelectBaseObj::leaveRefused() { go(Follow, mode().top()); }

// Only a successful answer without a time to wait for is an entry.
Answer<bool> TBnxCardSelectBaseObj::join() {
    // Each round sends a new entry. An error ends it with false, and so does a cancel during the
    // wait, but an entry that has been accepted counts as joined even if the player canceled
    // meanwhile; WaitForMatch then sees the cancel.
    while (!_isCanceled) {
        const auto reply = co_await Net::RequestInTurn(Send::Entry{.EmId = CurrentEmId, .Difficulty = std::uint32_t(TBElevenMatch::Difficulty), .UserCardId = _userCardId});
        if (reply.HasError) co_return false;
        if (!Work::Result().Mode().Em().Exists()) co_return true;
        const DateTime next = Work::Result().Mode().Em().Entry().NextEntryAvailableDt();
        // The fixed second keeps the requests apart even when the given time has already passed.
        co_await Seconds(1);
        co_await Until([this, next] { return _isCanceled || HxTime::GetNowJST() >= next; });
    }
    co_return false;
}

Routine TBnxCardSelectBaseObj::enter() {
    if (!TBElevenMatch::IsRandomMatch) co_return co_await CardChoice::enter();
    // Reset before the panel opens, since a cancel left from an earlier try would end join before
    // its first request.
    _isCanceled = false;
    co_await _matchingPanel->Open({this, [this] { _isCanceled = true; }});
    const bool hasJoined = co_await join();
    const Found found = hasJoined ? co_await TBElevenMatch::WaitForMatch(_matchingPanel, 0, [this] { return _isCanceled; }) : Found::Cancel;
    co_await _matchingPanel->Close();
    // Only an accepted entry has a wait to be stopped; if join failed or was canceled, there is
    // none.
    if (hasJoined) co_await TBElevenMatch::StopWaiting(found);
    if (found == Found::Success) go(Ahead, mode().team);
    else go(Follow, mode().top());
}

// ---- Rooms of others -----------------------------------------------------------------------------------------------

Answer<bool> TBnxRoomSelectBaseObj::ask() {
    if (!co_await TBElevenMatch::IsOnOrLeave()) co_return false;
    const auto reply = co_await Net::RequestInTurn(Send::Room::SearchRooms{.EmId = CurrentEmId});
    co_return !reply.HasError;
}

void TBnxRoomSelectBaseObj::list() {
    // Relies on the answer that ask has just fetched.
    for (const auto room : Work::Result().Mode().Em().Room().SearchRooms().FollowerRooms()) {
        const auto rival = rivalOf(room.Difficulty());
        // The handler runs much later, on a tap, so it holds its own copies of the room code and
        // the host's id instead of reading the answer again. Whether the room is full is likewise
        // fixed at the time of listing.
        const auto enter = [this, way = TeamRooms::Way{false, std::string(room.RoomCode()), room.HostUserId()}, difficulty = room.Difficulty(), isFull = room.AssignedUserNum() >= TeamRooms::PLACES] {
            if (IsBusy()) return;
            Play(isFull ? SoundManager::SE_NG : SoundManager::SE_OK);
            if (isFull) return;
            // Both must be set before the scene changes, because the screens that follow read them
            // from the shared state.
            TBElevenMatch::Room = way, TBElevenMatch::Difficulty = difficulty;
            go(Ahead, SceneNames::kTBCardSelect);
        };
        add(room.HostUserId(), {.hostName = std::string(room.HostTeamName()), .rivalName = rival.NpcTeamName(), .hostCardId = std::uint32_t(room.HostCardId()),
            .hostEmblemId = room.HostEmblemId(), .hostCountryId = room.HostCountryId(), .rivalEmblemId = rival.NpcEmblemId(), .members = room.AssignedUserNum(),
            .isKira = room.IsHostCardKira(), .isLocked = !TBElevenMatch::GetLock(TBElevenMatch::MatchGroupId, room.Difficulty()).isOpen, .difficulty = room.Difficulty()}, {this, enter});
    }
}

// ---- The lobby -----------------------------------------------------------------------------------------------------

Answer<bool> TBnxLobbyBaseObj::Setup() {
    _matchingPanel->Owner()->SetActive(false);
    _rivalTeamName->SetText(rivalOf(TBElevenMatch::Difficulty).NpcTeamName());
    ShowDifficulty(_difficulty, TBElevenMatch::Difficulty);
    return RoomLobby::Setup();
}

// While the team is being matched, leaving is asked about with other texts than in the plain
// lobby.
TeamRooms::Title TBnxLobbyBaseObj::question() const { return _isMatching ? TeamRooms::Title{"TXT_TB__00083", "TXT_TB__00084"} : RoomLobby::question(); }
void TBnxLobbyBaseObj::declined() { _matchingPanel->ResetCancel(); }

// Cancel doesn't end the wait here as it does on the card screen: it only starts the question, and
// WaitForMatch gives up once isLeaving() holds. _isMatching is set first so that this question
// already has its matching texts.
Routine TBnxLobbyBaseObj::begin() {
    _isMatching = true;
    co_await _matchingPanel->Open({this, [this] { Start(confirm()); }});
    const Found found = co_await TBElevenMatch::WaitForMatch(_matchingPanel, Work::Mode().Em().PollingIntervalSec(), [this] { return isLeaving(); });
    // The wait can end while the question is still open, so that is closed before the panel and
    // the scene.
    co_await closeQuestion();
    co_await _matchingPanel->Close();
    co_await TBElevenMatch::StopWaiting(found);
    if (found == Found::Success) exit(Ahead, mode().team);
    else exit(Follow, mode().top());
}
