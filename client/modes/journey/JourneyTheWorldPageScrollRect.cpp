/*
 * Shows the worlds as a row of three pages that are used again and again. TurnRing reckons which
 * page goes where, turn moves the row and puts the pages in their new order, and fill gives them
 * their maps. A drag ends in Turn, as do calls from outside, and Turn lets one movement run at a
 * time. The player's object hangs below the map of his world, or below _rest, and has to be taken
 * off a map before that is destroyed.
 */
#include "client/modes/journey/JourneyTheWorldPageScrollRect.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/ScreenBlock.h"
#include "client/framework/ui/MenuManager.h"
#include "client/modes/journey/JourneyTheWorldPlayer.h"
#include "client/modes/journey/JourneyTheWorldWorldBlueprint.h"
#include "client/sound/Sound.h"
#include "engine/asset/Blueprint.h"
#include "engine/ui/CanvasGroup.h"

#include <cmath>

STORED(JourneyTheWorldWorldInfo)
STORED(JourneyTheWorldPageScrollRect, _page, _player, _rest)

using JourneyTheWorldDataManager::Spot;
using JourneyTheWorldDataManager::ReachedWorlds;

// ---- A page --------------------------------------------------------------------------------------------------------

Routine JourneyTheWorldWorldInfo::SetUpWorld(std::uint32_t worldId, Callback<Spot> onSelected) {
    // The new number is stored before the map is loaded. Until that is done, SelfWorldId already
    // tells the new world while Map() gives none.
    if (std::exchange(_world, worldId) == worldId) co_return;
    if (_map) Destroy(std::exchange(_map, {})->Owner());
    const auto map = worldId ? co_await JourneyTheWorldDataManager::MapOf(worldId) : nullptr;
    if (!map) co_return;
    _map = Spawn(*map, Owner())->Get<JourneyTheWorldWorldBlueprint>();
    _map->SetUpStage(worldId, {this, [=](std::uint32_t stage) { onSelected({worldId, stage}); }});
}

// ---- The ring ------------------------------------------------------------------------------------------------------

auto JourneyTheWorldPageScrollRect::TurnRing(std::size_t count, std::uint32_t world, int pages, JourneyTheWorldDataManager::Worlds reached) -> std::vector<Turned> {
    std::vector<Turned> ring;
    const int size = int(count);
    for (int i = 0; i < size; ++i) {
        // Signed, because the row can reach below the first world: world 1 in the middle has 0 on
        // its left, which becomes an empty page.
        const std::int64_t shown = std::int64_t(world) + pages + i - size / 2;
        const bool isReached = shown >= reached.first && shown <= reached.last;
        // With three pages around world 5 and one turn forward, the page at 1 comes to 0 with
        // world 5, and the page at 0 goes to 2 with world 7. The remainder is taken twice because
        // it can be negative: -1 % 3 is -1, and adding 3 gives place 2.
        ring.push_back({std::size_t(((i + pages) % size + size) % size), isReached ? std::uint32_t(shown) : 0});
    }
    return ring;
}

void JourneyTheWorldPageScrollRect::OnCreated() {
    constexpr int PAGES = 3;
    for (int i = 0; i < PAGES; ++i) {
        _pages.push_back(Spawn(*_page->Owner(), Content())->Get<JourneyTheWorldWorldInfo>());
        _pages.back()->Owner()->SetActive(true);
    }
}

// Puts the middle page at 0: with a width of 1000 the pages stand at -1000, 0 and 1000. As the
// content goes back to 0 as well, this must follow each change of order in _pages.
void JourneyTheWorldPageScrollRect::lay() {
    const Vec2 size = Viewport()->Place().Size();
    Content()->Place().SetAnchoredPosition({});
    Content()->Place().SetWidth(size.x * float(_pages.size()));
    for (std::size_t i = 0; i < _pages.size(); ++i) {
        _pages[i]->Owner()->Place().SetSize(size);
        _pages[i]->Owner()->Place().SetAnchoredPosition({size.x * (float(i) - float(_pages.size() / 2)), 0});
    }
}

Routine JourneyTheWorldPageScrollRect::fill() {
    const auto ring = TurnRing(_pages.size(), _world, 0, ReachedWorlds());
    for (std::size_t i = 0; i < _pages.size(); ++i) {
        // The player is on this page and it is about to get another world. Without the move to
        // _rest he would be destroyed with the map; Stand below puts him on a map again if his
        // world has one.
        const bool isLeft = _pages[i]->SelfWorldId() == _standing.world && ring[i].world != _standing.world;
        if (isLeft) _player->Owner()->SetParent(_rest, Keep::LOCAL);    // that map goes
        co_await _pages[i]->SetUpWorld(ring[i].world, {this, [this](Spot spot) { Selected(spot); }});
    }
    Stand(_standing);
}

Routine JourneyTheWorldPageScrollRect::Show(std::uint32_t worldId) {
    // Must come first, since fill lays the worlds around _world.
    _world = worldId;
    lay();
    co_await fill();
    Changed();
}

Running JourneyTheWorldPageScrollRect::Turn(int pages) {
    const auto reached = ReachedWorlds();
    // Keeps the goal within the reached worlds: at world 4 of 2 to 5, a turn by 3 becomes 1.
    // During a movement the running one is returned and the new number is ignored.
    if (!_moving) _moving = Start(turn(std::clamp(pages, int(reached.first) - int(_world), int(reached.last) - int(_world))));
    return _moving;
}

// However far it goes, one page moves by.
Routine JourneyTheWorldPageScrollRect::turn(int pages) {
    constexpr float SPEED = 6000;                          // units a second
    // Held until the routine ends, so the screens stay blocked while the maps load too.
    const auto block = Qm::BlockScreens();
    // Higher worlds lie to the right, so the content moves left: 3 pages give minus one width. 0
    // gives 0, which brings a dragged page back.
    const float goal = Viewport()->Place().Size().x * float(std::clamp(-pages, -1, 1));
    const auto step = [] { return SPEED * float(World::Delta()); };
    // Starts from where the finger left the content. The last bit, shorter than a step, is left to
    // lay.
    for (float x = Content()->Place().AnchoredPosition().x; std::abs(goal - x) > step();) {
        x += std::copysign(step(), goal - x);
        Content()->Place().SetAnchoredPosition({x, 0});
        co_await NextFrame;
    }
    std::vector<Ref<JourneyTheWorldWorldInfo>> turned;
    // After a turn by one, the page that slid in becomes the middle one and keeps its map, so lay
    // can set the content back to 0 without a visible jump. Only the page that changed ends needs
    // another world.
    for (auto& page : TurnRing(_pages.size(), _world, pages, ReachedWorlds())) turned.push_back(_pages[page.from]);
    _pages = std::move(turned);
    _world = std::uint32_t(int(_world) + pages);
    lay();
    // The same world is still in the middle, so there is nothing to tell or load.
    if (!pages) co_return;
    Changed();
    co_await fill();
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_SWITCH);
}

Ref<JourneyTheWorldWorldBlueprint> JourneyTheWorldPageScrollRect::MapOf(std::uint32_t worldId) const {
    const auto page = std::ranges::find_if(_pages, [=](auto& each) { return each->SelfWorldId() == worldId; });
    // A page whose map is still loading, or has none, also gives none.
    return page == _pages.end() ? Ref<JourneyTheWorldWorldBlueprint>() : (*page)->Map();
}

// ---- The player ----------------------------------------------------------------------------------------------------

void JourneyTheWorldPageScrollRect::Stand(Spot spot) {
    // He hops only when the spot changes, so the repeated call from fill moves him without one.
    if (std::exchange(_standing, spot) != spot) _player->Hop();
    StandAt(spot);
    if (const auto map = MapOf(spot.world)) map->ChangeParent(_player->Owner(), spot.stage);
    else _player->Owner()->SetParent(_rest, Keep::LOCAL);
}

void JourneyTheWorldPageScrollRect::ShowPlayer(bool on) { _player->Owner()->SetActive(on); }

// ---- The finger ----------------------------------------------------------------------------------------------------

static bool isCovered() { return Qm::DialogManager::Instance()->IsActiveAnyDialog(); }
static bool isDisturbed() { return engine::Pointers::TouchCount() > 1 || isCovered(); }

// Not while something is shown on the map, and not beyond the worlds that were reached.
void JourneyTheWorldPageScrollRect::OnBeginDrag(const PointerEvent& event) {
    // A group above that can't be touched stops the drag before it begins, and _drag stays empty,
    // so OnDrag and OnEndDrag pass over that finger.
    const auto group = Owner()->GetAbove<CanvasGroup>();
    if (group && !group->AllInteractable()) return;
    const float way = event.position.x - event.pressPosition.x;
    const auto reached = ReachedWorlds();
    // A finger moving right, way > 0, asks for a lower world and so needs one below the middle;
    // moving left needs one above.
    if (IsMoving() || isDisturbed() || (way > 0 && _world <= reached.first) || (way < 0 && _world >= reached.last)) return;
    _drag = event;
    _menus = Qm::MenuManager::TakeNonInteractable();
    ScrollView::OnBeginDrag(event);
}

void JourneyTheWorldPageScrollRect::OnDrag(const PointerEvent& event) {
    // A second finger or a dialog freezes the page, and _drag keeps the last event from before.
    if (!_drag || event.pointer != _drag->pointer || isDisturbed()) return;
    _drag = event;
    ScrollView::OnDrag(event);
}

// Below a dialog, or after a quiet movement that didn't go far, the page comes back.
void JourneyTheWorldPageScrollRect::OnEndDrag(const PointerEvent& event) {
    constexpr float FLICK = 5;                             // pixels in a frame
    if (!_drag || event.pointer != _drag->pointer) return;
    // Ends the scrolling first, so that the view's own movement doesn't work against the one that
    // Turn starts.
    letGo();
    // Past half a width the next page wins: -600 of 1000 rounds to -1 and gives 1 page forward. At
    // -400 it is 0, and then a last movement of 5 or more decides by its direction.
    int pages = -int(std::nearbyint(Content()->Place().AnchoredPosition().x / Viewport()->Place().Size().x));
    if (!pages && std::abs(event.movement.x) >= FLICK) pages = event.movement.x > 0 ? -1 : 1;
    // Turn is called even for 0, as that is what brings the page back.
    Turn(isCovered() ? 0 : pages);
}

// Does nothing without a drag, so it can be called from each way a drag may end. Resetting _menus
// gives back the hold taken in OnBeginDrag.
void JourneyTheWorldPageScrollRect::letGo() {
    if (!_drag) return;
    ScrollView::OnEndDrag(*_drag);
    StopMovement();
    _drag.reset();
    _menus.reset();
}

// A pause may have taken the finger away.
void JourneyTheWorldPageScrollRect::OnPause(bool paused) { if (!paused && _drag) OnEndDrag(PointerEvent(*_drag)); }

// Lets go of a drag still under way; otherwise the hold on the menus would outlast it.
void JourneyTheWorldPageScrollRect::OnDisabled() {
    letGo();
    ScrollView::OnDisabled();
}
