/*
 * Fills the list of rooms when the scene has appeared and whenever the player asks for it. A
 * derived class supplies ask and list, and list calls add for each room. refresh does the work
 * without looking at IsBusy, so a derived class can also call it while it holds _busy itself.
 */
#include "client/modes/rooms/RoomList.h"

#include "client/sound/Sound.h"

STORED(RoomList, _content, _emptyText, _blueprint)
HANDLERS(RoomList, OnUpdateButtonClicked, OnClickBackButton)

Answer<bool> RoomList::Setup() {
    _blueprint->Owner()->SetActive(false);
    _emptyText->SetActive(false);
    co_return true;
}

Routine RoomList::search() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    co_await refresh();
}

Routine RoomList::refresh() {
    if (!co_await ask()) co_return;
    // Old plates go only after a good answer, and _rooms is empty before list fills it again.
    for (const auto& room : std::exchange(_rooms, {})) Destroy(room);
    list();
    _emptyText->SetActive(_rooms.empty());
}

void RoomList::add(std::uint64_t hostUserId, const TBnxRoomPlateObj::Room& room, Callback<> enter) {
    const auto plate = _rooms.emplace_back(Spawn(*_blueprint->Owner(), _content));
    plate->SetActive(true);
    plate->SetName("Room" + std::to_string(hostUserId));
    plate->Get<TBnxRoomPlateObj>()->Setup(room, std::move(enter));
}

Routine RoomList::OnUpdateButtonClicked() {
    if (IsBusy()) co_return;
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
    co_await search();
}

void RoomList::OnClickBackButton() {
    if (!IsBusy()) go(Qm::SceneManager::Action::Back);
}
