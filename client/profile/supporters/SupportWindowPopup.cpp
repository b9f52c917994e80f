/*
 * Lists users on plates in a window and passes taps on to whoever opened it. Open copies the users
 * and starts build, which makes the plates over several frames while IsBusy is true. Plates report
 * to this window, which forwards the user id to _notifyTarget. Close and ResetList both stop a
 * build that is still running.
 */
#include "client/profile/supporters/SupportWindowPopup.h"

#include "client/profile/supporters/Supporting.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(SupportWindowPopup, _basePlate, _plateContent, _plateBlueprint, _buttonText)
HANDLERS(SupportWindowPopup, OnWindowButtonClicked)

float SupportWindowPopup::HeightOf(const DataParam& data) {
    constexpr int MIN_HEIGHT = 400, MAX_HEIGHT = 1100, SMALL_HEIGHT = 752, LARGE_HEIGHT = 1100;
    // A named size wins over windowDirectHeight, which is clamped: 0 gives 400 and 1300 gives
    // 1100.
    const int height = data.windowSize == WindowSize::Small ? SMALL_HEIGHT : data.windowSize == WindowSize::Large ? LARGE_HEIGHT : data.windowDirectHeight;
    return float(std::clamp(height, MIN_HEIGHT, MAX_HEIGHT));
}

void SupportWindowPopup::Open(Ref<Object> notifyTarget, DataParam data, bool isTournament) {
    if (IsOpened()) throw std::logic_error("オープン中に再度オープンしようとした");
    _data = std::move(data);
    _users.clear();                                    // copies: each command drops the results of the one before
    for (const auto user : _data.otherUsers) _users.push_back(WorkData::DeepCopy(user));
    for (const auto& user : _data.otherUsersList) _users.push_back(WorkData::DeepCopy(user));
    _notifyTarget = notifyTarget;
    _basePlate->Place().SetHeight(HeightOf(_data));
    _buttonText->SetText(_data.windowButtonLabel);
    open({.title = _data.windowTitleLabel, .isTournament = isTournament});
    // The hold is taken before the coroutine starts, so IsBusy is true from here on.
    _building = Start(build(_busy.Take(), isTournament));
}

Routine SupportWindowPopup::build(Counted::Hold /*busy*/, bool isTournament) {
    const auto touches = GetOrAdd<CanvasGroup>(_plateContent);
    // Keeps the plates from being tapped until the whole list stands.
    touches->SetInteractable(false);
    _plateBlueprint->SetActive(false);
    _plateDic.clear();
    // The loop keeps references into _users across frames, so _users must not change while this
    // runs.
    for (const auto& user : _users) {
        const auto object = Spawn(*_plateBlueprint, _plateContent);
        object->SetActive(true);
        _elementList.push_back(object);
        const PlateElm made{object->Get<SupportWindowUserPlate>(), {_data.plateMode, _data.plateButtonMode, user}};
        made.plate->Setup(Owner(), made.data, isTournament);
        // Of two plates for the same id, emplace keeps the first, and that is the one RefleshPlate
        // finds.
        _plateDic.emplace(user.UserId(), made);
        // One plate a frame spreads the work of a long list.
        co_await NextFrame;
    }
    touches->SetInteractable(true);
}

void SupportWindowPopup::Close() {
    if (!IsOpened()) return;
    _building.Stop();
    // With the target gone, taps during the closing movement reach nobody.
    _notifyTarget = nullptr;
    Start(close());
}

// Destroys the plates, which neither Open nor Close does. The list is emptied by the exchange
// before the first element is destroyed.
void SupportWindowPopup::ResetList() {
    _building.Stop();
    for (auto& element : std::exchange(_elementList, {})) if (element) Destroy(element);
    _plateDic.clear();
}

SupportWindowPopup::OtherUserWork SupportWindowPopup::getUserDataParam(std::uint64_t userId) const {
    for (const auto& user : _users) if (user.UserId() == userId) return user;
    return {};
}

// Does nothing for an id that isn't listed or whose plate build hasn't reached yet.
void SupportWindowPopup::RefleshPlate(std::uint64_t userId) {
    const auto found = _plateDic.find(userId);
    if (found == _plateDic.end() || !found->second.plate) return;
    const auto state = Supporting::StateOf(userId);
    if (state != found->second.data.userWork.SupporterState()) found->second.plate->UpdateParam(found->second.data, state);
}

// The back key comes this way too, so it counts as a press of the window's button and doesn't
// close the window by itself.
void SupportWindowPopup::OnWindowButtonClicked() {
    if (IsOpened() && !isMoving() && _notifyTarget) Send(_notifyTarget, &ISupportWindowNotify::OnWindowButtonClickedNotify);
}

void SupportWindowPopup::OnPlateButtonClickedNotify(std::uint64_t userId) {
    if (_notifyTarget) Send(_notifyTarget, &ISupportWindowNotify::OnPlateButtonClickedNotify, userId);
}
