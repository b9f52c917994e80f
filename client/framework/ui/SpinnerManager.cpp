/*
 * Keeps one list entry for each counted wait and shows or hides two objects of the FG canvas to
 * match. The first wait, or a forced one, picks what is seen; an end takes the newest entry off,
 * and with the last one everything is hidden. Take and MakeRoom wrap this in handles that undo it
 * when let go. A room hides only the spinner while the list lives on, and a raised _resets
 * silences older wait handles.
 */
#include "client/framework/ui/SpinnerManager.h"

#include "client/framework/StartingOver.h"
#include "client/framework/ui/CanvasSetupManager.h"
#include "engine/anim/Tween.h"
#include "engine/object/Log.h"
#include "engine/render/Screen.h"
#include "engine/ui/CanvasGroup.h"

namespace Qm {

STORED(SpinnerManager)

[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::HELD, [] { SpinnerManager::Instance()->Reset(); });

namespace {

constexpr SpinnerManager::Cell CHARA_CELL{1, -1};
// That is 720 / 1280, since FollowScreen's scale is 1 for a visible width of 720.
constexpr float CHARA_SCALE = 0.5625f;    // it's drawn for a screen 1280 wide

// What is answered soon doesn't let it flash.
void comeIn(Ref<Object> display) {
    const auto group = GetOrAdd<CanvasGroup>(display);
    group->SetAlpha(0);
    StopTweens(display);
    // Begins after 0.1 s and takes 0.15 s more, so a wait that ends within the first 0.1 s is
    // never seen.
    TweenValue(display, {.seconds = 0.15, .delay = 0.1, .realTime = true}, {group, &CanvasGroup::SetAlpha});
}

}    // namespace

void SpinnerManager::OnCreated() {
    if (!SetupUniqueComponent()) return;
    const auto canvas = CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::FG);
    if (!canvas) return;
    _spinner = canvas->Find("NewSpinner");
    _chara = canvas->Find("LoadingChara");
    // Read before FollowScreen runs, which writes the scaled inset to this same position; a later
    // reading would be scaled twice.
    if (_chara) _charaInset = _chara->Place().AnchoredPosition();
    hideAll();
}

// ---- What is seen --------------------------------------------------------------------------------------------------

void SpinnerManager::show(Display display, Cell cell) {
    const auto object = display == Display::CHARA ? _chara : _spinner;
    if (!object) return;
    if (display == Display::SPINNER) {
        // Noted even while room is made, so that the spinner can come back at this cell.
        _lastPos = cell;
        if (_rooms) return;
    }
    if (!object->IsOn()) comeIn(object);
    object->SetActive(true);
    FollowScreen();
}

void SpinnerManager::FollowScreen() {
    const Box visible = CanvasSetupManager::VisiblePart();
    const float scale = visible.Size().x * Screen::Size().x / 720;    // this canvas counts in pixels
    if (_chara) {
        _chara->Place().SetScale(Vec3(Vec2{1, 1} * scale * CHARA_SCALE, 1));
        _chara->Place().SetAnchors({visible.max.x, visible.min.y}, {visible.max.x, visible.min.y});
        _chara->Place().SetAnchoredPosition(_charaInset * scale);
    }
    const auto image = _spinner ? _spinner->Find("Image") : Ref<Object>();
    if (!image) return;
    // At an edge it stands a little inside.
    const Vec2 place(float(std::clamp(_lastPos.x, -1, 1)), float(std::clamp(_lastPos.y, -1, 1)));
    // Cell (-1, 0) in a full view gives the anchor (0, 0.5). The size is read before the anchors
    // move, as the size difference written below depends on them.
    const Vec2 anchor = visible.Center() + place * visible.Size() * 0.5f, size = image->Place().Size();
    image->Place().SetAnchors(anchor, anchor);
    image->Place().SetScale(Vec3(Vec2{1, 1} * scale, 1));
    image->Place().SetSizeDifference(size);
    image->Place().SetAnchoredPosition(-place * size.x * scale * 0.625f);
}

void SpinnerManager::hide(Display display) {
    if (const auto object = display == Display::CHARA ? _chara : _spinner) object->SetActive(false);
}

void SpinnerManager::hideAll() {
    hide(Display::CHARA);
    hide(Display::SPINNER);
    _isBusy = false;
}

// ---- Counted waits -------------------------------------------------------------------------------------------------

void SpinnerManager::StartSpinner(PosType pos, bool isForceRelocation) {
    StartSpinner(pos == PosType::RightBottom ? CHARA_CELL : Cell(), isForceRelocation);
}

void SpinnerManager::StartSpinner(Cell cell, bool isForceRelocation) {
    const Display wanted = cell == CHARA_CELL ? Display::CHARA : Display::SPINNER;
    // Any other wait is only counted and leaves the display as it is.
    if (_shown.empty() || isForceRelocation) {
        if (!_shown.empty() && _shown.back() != wanted) hide(_shown.back());
        show(wanted, cell);
    }
    _shown.push_back(wanted);
    _isBusy = !_rooms;
}

void SpinnerManager::StopSpinner() {
    if (_shown.empty()) {
        LogAs(Severity::ERROR, "SpinnerManager's mActiveCount is negative value!!");
    } else {
        // Entries go newest first, whichever wait has ended: with CHARA, SPINNER in the list, the
        // first end hides the spinner and leaves CHARA.
        const Display ended = _shown.back();
        _shown.pop_back();
        if (!_shown.empty() && _shown.back() != ended) hide(ended);
    }
    if (_shown.empty()) hideAll();
}

void SpinnerManager::StopSpinnerAll() {
    if (!_isBusy) return;
    ++_resets;
    _shown.clear();
    hideAll();
}

std::shared_ptr<void> SpinnerManager::Take(PosType pos, bool isForceRelocation) {
    const auto manager = Instance();
    if (!manager) return {};
    manager->StartSpinner(pos, isForceRelocation);
    // Copies share one stop, made when the last of them goes. A handle taken at _resets 3 does
    // nothing once Reset has made it 4, so it can't end a newer wait.
    return {manager.Get(), [manager, resets = manager->_resets](void*) {
        if (manager && manager->_resets == resets) manager->StopSpinner();
    }};
}

std::shared_ptr<void> SpinnerManager::MakeRoom() {
    const auto manager = Instance();
    if (!manager) return {};
    ++manager->_rooms;
    manager->StopSpinnerIgnoreActiveCount();
    // Rooms may overlap. The count has to reach 0 before the spinner is started, since show
    // refuses it while a room is left.
    return {manager.Get(), [manager](void*) { if (manager && !--manager->_rooms) manager->StartSpinnerIgnoreActiveCount(); }};
}

void SpinnerManager::StopSpinnerIgnoreActiveCount() {
    hide(Display::SPINNER);
    _isBusy = false;
}

void SpinnerManager::StartSpinnerIgnoreActiveCount() {
    if (_shown.empty()) return;
    if (!_chara || !_chara->IsOn()) show(Display::SPINNER, _lastPos);    // the character never went
    _isBusy = true;
}

void SpinnerManager::Reset() {
    // Unlike StopSpinnerAll this works when not busy too. _rooms stays, as its handles still count
    // it down.
    ++_resets;
    _shown.clear();
    hideAll();
    tipsReset();
}

}    // namespace Qm
