// The worlds in a row, one on each page. Only a few pages exist: they stand in a ring, and those that fall off one end come in at the
// other one with the next worlds. The player stands on one of them.
#pragma once

#include "client/modes/journey/JourneyTheWorldDataManager.h"
#include "engine/ui/ScrollView.h"

class JourneyTheWorldPlayer;
class JourneyTheWorldWorldBlueprint;

class JourneyTheWorldWorldInfo : public Component {
    COMPONENT(JourneyTheWorldWorldInfo, Component)

    Ref<JourneyTheWorldWorldBlueprint> _map;
    std::uint32_t _world = 0;

public:
    Routine SetUpWorld(std::uint32_t worldId, Callback<JourneyTheWorldDataManager::Spot> onSelected);     // 0: none
    std::uint32_t SelfWorldId() const { return _world; }
    Ref<JourneyTheWorldWorldBlueprint> Map() const { return _map; }    // none if its world has none
};

class JourneyTheWorldPageScrollRect : public ScrollView {
    COMPONENT(JourneyTheWorldPageScrollRect, ScrollView)

    Ref<JourneyTheWorldWorldInfo> _page;
    Ref<JourneyTheWorldPlayer> _player;
    Ref<Object> _rest;                                 // where he is while his world has no page

    std::vector<Ref<JourneyTheWorldWorldInfo>> _pages; // from left to right
    std::uint32_t _world = 0;                          // in the middle
    JourneyTheWorldDataManager::Spot _standing;        // where the player is
    std::optional<PointerEvent> _drag;                 // the one that moves the pages, as it was last
    Counted::Hold _menus;                              // can't be touched meanwhile
    Running _moving;

    void OnCreated() override;
    void OnPause(bool paused) override;
    void OnDisabled() override;
    void lay();                                        // the pages, side by side
    Routine fill();                                    // with the worlds around the one in the middle
    Routine turn(int pages);                           // 0 brings the same page back to its place
    void letGo();

public:
    // The ring once it has turned by so many pages. For each page, from left to right: where it stood before, and which world it shows
    // now; 0 is none.
    struct Turned {
        std::size_t from;
        std::uint32_t world;
        bool operator==(const Turned&) const = default;
    };
    static std::vector<Turned> TurnRing(std::size_t count, std::uint32_t world, int pages, JourneyTheWorldDataManager::Worlds reached);

    Event<JourneyTheWorldDataManager::Spot> Selected;      // a stage
    Event<> Changed;                                       // another world is in the middle

    std::uint32_t World() const { return _world; }
    Ref<JourneyTheWorldWorldBlueprint> MapOf(std::uint32_t worldId) const;     // none if it's on no page
    bool IsMoving() const { return _drag || _moving; }

    Routine Show(std::uint32_t worldId);
    Running Turn(int pages);                               // to higher worlds, or back
    void Stand(JourneyTheWorldDataManager::Spot spot);     // the player does, as soon as that world has a page
    void ShowPlayer(bool on);

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
};
