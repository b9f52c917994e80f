/*
 * Leads the player from the list of rooms over the choice of a card to the lobby, and keeps his
 * wish to use a chance item. LegionCommon::Room carries the chosen way to the next scene, and
 * LegionCommon::Item the wish. In the list, ask() sends the search, list() reads its answer from
 * the work data, and enter() checks a room before moving on. Rooms that still hold the player are
 * left in the background meanwhile, and enter() waits for that to end.
 */
#include "client/modes/legion/LegionRooms.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;
using enum SceneManager::Action;
using LegionCommon::Item, LegionCommon::ROOMS;
using TeamRooms::Answered;
using Tonvi::AudioManager::Play;
using WorkData::Work;

STORED(LegionRoomSelectBaseObj)
HANDLERS(LegionRoomSelectBaseObj, OnCreateRoomClicked)
STORED(LegionCardSelectBaseObj, _update, _chanceItems)
STORED(LegionChanceItemObj, _useReservation, _itemNumber, _labelText)
HANDLERS(LegionChanceItemObj, OnSwitched)
STORED(LegionLobbyBaseObj, _chanceItem)

// ---- Rooms of others -----------------------------------------------------------------------------------------------

Answer<bool> LegionRoomSelectBaseObj::ask() {
    // Only success is returned. The rooms themselves are read by list() from Work::Result().
    const auto reply = co_await Net::RequestInTurn(Net::Mode::Legion::Room::SearchRooms{});
    co_return !reply.HasError;
}

void LegionRoomSelectBaseObj::list() {
    std::vector<std::string> old;
    for (const auto room : Work::Result().Mode().Legion().Room().SearchRoom().Rooms()) {
        const TeamRooms::Way way{false, std::string(room.RoomCode()), room.HostUserId()};
        // insert() reports true only for a code that isn't in _left yet, so a list that comes
        // while a room is still being left doesn't ask for it twice.
        if (room.SelfExists() && _left.insert(way.code).second) old.push_back(way.code);
        // A room that the player hosts himself is left like the others, but not offered to him.
        if (room.SelfExists() && way.hostUserId == Work::User().UserId()) continue;
        // The player is on his way out, so he isn't counted: 5 members with him read as 4. The
        // test for zero keeps the unsigned number from wrapping. The handler copies the way, as
        // the loop's own is gone by the time of a tap.
        add(way.hostUserId, {.hostName = std::string(room.HostTeamName()), .hostCardId = room.HostCardId(), .hostEmblemId = room.HostEmblemId(), .hostCountryId = room.HostCountryId(),
            .members = room.AssignedUserNum() - (room.SelfExists() && room.AssignedUserNum() ? 1 : 0), .items = room.ChanceItemNum(), .isKira = room.IsHostCardKira()}, {this, [this, way] { Start(enter(way)); }});
    }
    if (!old.empty()) Start(leaveOld(old));
}

Routine LegionRoomSelectBaseObj::leaveOld(std::vector<std::string> codes) {
    // Held until the routine ends, which is what enter() waits for.
    const auto cleaning = _cleaning.Take();
    for (const auto& code : codes) {
        std::ignore = co_await ROOMS.leave(code);
        _left.erase(code);                             // the next list says whether that was to no avail
    }
}

// Who can't is told why, and finds a new list.
Answer<bool> LegionRoomSelectBaseObj::canEnter(std::string code) {
    // A failed request ends this without a message from here. A room that is gone and one that is
    // full each get a text of their own, and then the list is refreshed.
    const Answered there = co_await ROOMS.look(code);
    if (there == Answered::FAILED) co_return false;
    if (there == Answered::YES && Work::Result().Mode().Legion().Room().GetRoomInfo().PosAssignedUsers().Count() < TeamRooms::PLACES) co_return true;
    Play(SoundManager::SE_NG);
    co_await DialogManager::Instance()->Tell("TXT_LEGION__00086", there == Answered::NO ? "TXT_LEGION__00089" : "TXT_LEGION__00087");
    co_await refresh();
    co_return false;
}

Routine LegionRoomSelectBaseObj::enter(TeamRooms::Way way) {
    // Nothing is awaited between this test and Take(), so a second tap can't slip in.
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    // Who makes a room has none to look at yet and skips canEnter().
    if (!co_await LegionCommon::IsPlayableOrLeave() || (!way.isHost && !co_await canEnter(way.code))) co_return;
    co_await Until([this] { return _cleaning.IsFree(); });
    // Set only after all checks, so a refused entry leaves the former way as it was.
    LegionCommon::Room = way;
    go(Ahead, SceneNames::kLegionCardSelect);
}

void LegionRoomSelectBaseObj::OnCreateRoomClicked() { Start(enter({.isHost = true})); }

// ---- The card ------------------------------------------------------------------------------------------------------

Answer<bool> LegionCardSelectBaseObj::Setup() {
    _update->SetActive(!mode().way.isHost);
    // Hidden until showFreePlaces() has counted them.
    for (const auto& item : _chanceItems) item->SetActive(false);
    return CardChoice::Setup();
}

Routine LegionCardSelectBaseObj::showFreePlaces() {
    co_await CardChoice::showFreePlaces();
    // Counts the items of the members, and adds the player's own wish only if he isn't among them,
    // or it would count twice. Two others with an item and his wish light 3 icons. For a host only
    // his own wish counts.
    std::size_t used = 0;
    bool isIn = false;
    if (!mode().way.isHost) for (const auto& [place, member] : mode().members()) {
        used += member.usesItem;
        isIn |= member.userId == Work::User().UserId();
    }
    if (!isIn) used += Item.isWanted;
    for (std::size_t i = 0; i < _chanceItems.size(); ++i) _chanceItems[i]->SetActive(i < used);
}

// ---- The lobby -----------------------------------------------------------------------------------------------------

void LegionChanceItemObj::OnStart() {
    // Without items the switch is locked, so an old wish could no longer be taken back by hand.
    if (!Work::Mode().Legion().User().ChanceItemNum()) Item.isWanted = false;
}

// What has changed is locked until the server knows of it.
void LegionChanceItemObj::OnUpdate() {
    constexpr std::uint32_t MAX_COUNT = 99;
    const std::uint32_t items = Work::Mode().Legion().User().ChanceItemNum();
    _useReservation->SetOn(Item.isWanted);
    _useReservation->SetInteractable(items && !_isLocked && Item.IsSettled());
    _labelText->SetText(TextResources::GetText(Item.isWanted ? "TXT_LEGION__00071" : "TXT_LEGION__00075"));
    // An item set aside is already taken off: 5 items read as 4 with the wish on. The test for
    // zero prevents a wrap, and 120 items read as 99.
    _itemNumber->SetText(Format(TextResources::GetText("TXT_NB__00056"), std::min(items - (items && Item.isWanted ? 1 : 0), MAX_COUNT)));
}

void LegionChanceItemObj::OnSwitched() {
    // OnUpdate() keeps the switch equal to the wish, so only a real change gets past here and
    // makes a sound.
    if (Item.isWanted == _useReservation->IsOn()) return;
    Play(SoundManager::SE_SWITCH);
    Item.isWanted = _useReservation->IsOn();
}

void LegionLobbyBaseObj::onKickoff() {
    // From here on neither the item nor the card may change. The spinner is held for as long as
    // _spinner keeps it.
    _chanceItem->Lock();
    _cardSelect->Lock();
    _spinner = SpinnerManager::Take();
}

Routine LegionLobbyBaseObj::begin() {
    exit(Ahead, mode().team);
    co_return;
}
