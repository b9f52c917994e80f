/*
 * Keeps a sliding window of plates over a longer list of ids. SetUsers replaces the ids and Follow
 * moves the window, and both end in show, which fetches missing users, makes new plates, removes
 * old ones and shifts the content to match. The hold on _loading keeps two runs of show from
 * overlapping, as both would change _plates and _first.
 */
#include "client/profile/supporters/SupporterMainScrollRect.h"

#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/profile/supporters/SupportWindowUserPlate.h"
#include "client/profile/supporters/Supporting.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Supporter.h"
#include "engine/ui/Layout.h"

using namespace Qm;
using WorkData::Work;

STORED(SupporterMainScrollRect)

void SupporterMainScrollRect::setBlueprintSupport(Ref<Object> blueprint, Ref<Object> notifyTarget) {
    _blueprint = blueprint;
    _notifyTarget = notifyTarget;
}

void SupporterMainScrollRect::fill(Ref<SupportWindowUserPlate> plate, std::uint64_t id) {
    using enum SupportWindowUserPlate::ButtonMode;
    plate->Setup(_notifyTarget, {SupportWindowUserPlate::PlateMode::All, Supporting::IsSupported(id) ? Release : Support, Work::Mode().Supporter().Users()[id]}, false);
}

Routine SupporterMainScrollRect::SetUsers(std::vector<std::uint64_t> ids) {
    // A running show has an index into the old ids, so these can't be replaced before it's
    // through.
    co_await Until([this] { return !IsLoading(); });
    _ids = std::move(ids);
    for (auto& [id, plate] : _plates) if (plate->State() != Supporting::StateOf(id)) fill(plate, id);
    // A shorter list may end before the old place: from 100 ids down to 45, a _first of 60 becomes
    // 5.
    co_await show(std::min(_first, lastFirst()), _loading.Take());
}

Routine SupporterMainScrollRect::show(std::size_t first, Counted::Hold /*loading*/) {
    constexpr int PLATES_AT_ONCE = 2;                  // in a frame
    const std::vector<std::uint64_t> window(_ids.begin() + std::ptrdiff_t(first), _ids.begin() + std::ptrdiff_t(std::min(first + WINDOW, _ids.size())));
    const auto users = Work::Mode().Supporter().Users();
    const auto isKnown = [&](std::uint64_t id) { return users.ContainsKey(id); };
    _hasFailed = false;
    if (!std::ranges::all_of(window, isKnown)) {
        co_await Net::Idle();                          // the other list may have asked
        _hasFailed = (co_await Net::Request(Net::User::GetSupportListDetail{.UserIds = window}, false)).HasError;
        // A failed move leaves the old window as it was. If the window is the present one, those
        // who are known still get their plates.
        if (_hasFailed && first != _first) co_return;
    }

    int made = 0;
    for (const auto id : window) {
        if (_plates.contains(id) || !isKnown(id)) continue;
        const auto plate = Spawn(*_blueprint, Content())->Get<SupportWindowUserPlate>();
        plate->Owner()->SetName("Plate" + std::to_string(id));
        _plates[id] = plate;
        fill(plate, id);
        if (++made % PLATES_AT_ONCE == 0) co_await NextFrame;
    }
    co_await Until([this] { return !IsDragged(); });   // the finger would take the list back to where it was

    // From here on nothing is awaited, so removal, order and shift all fall in the same frame and
    // the list doesn't jump.
    std::erase_if(_plates, [&](auto& entry) {
        const bool isGone = std::ranges::find(window, entry.first) == window.end();
        if (isGone) Destroy(entry.second->Owner());
        return isGone;
    });
    for (const auto id : window) {
        const auto found = _plates.find(id);
        if (found == _plates.end()) continue;
        found->second->Owner()->SetActive(true);
        // Putting each one last in turn leaves the plates in the order of the ids, also when new
        // ones belong at the front.
        found->second->Owner()->SetAsLast();
    }
    auto& content = Content()->Place();
    // Makes up for the plates that went or came above: from 0 to 10 with plates 100 high, the
    // content moves by -1000.
    const float way = float(std::ptrdiff_t(_first) - std::ptrdiff_t(first)) * _blueprint->Place().Size().y;
    content.SetAnchoredPosition(content.AnchoredPosition() + Vec2{0, way});
    Layout::Rebuild(Content());
    _first = first;
}

void SupporterMainScrollRect::askAgain() {
    // Follow stops at _hasFailed, so without this a failed list would stay as it is.
    if (_hasFailed && !IsLoading()) Start(show(_first, _loading.Take()));
}

void SupporterMainScrollRect::Follow() {
    if (IsDragged()) askAgain();
    if (IsLoading() || IsDragged() || _hasFailed || _ids.size() <= WINDOW) return;
    const float page = float(DISP_PAGE_NUM) * _blueprint->Place().Size().y, above = Content()->Place().AnchoredPosition().y, below = Hidden().y - above;
    // Both ends are clamped. With 100 ids, 55 goes on to 60 and not 65; backwards, 5 goes to 0,
    // where a plain subtraction of 10 would wrap around.
    const std::size_t first = below < page ? std::min(_first + DISP_PAGE_NUM, lastFirst()) : above < page ? _first - std::min(_first, DISP_PAGE_NUM) : _first;
    if (first != _first) Start(show(first, _loading.Take()));
}
