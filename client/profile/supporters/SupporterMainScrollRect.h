// A list of users as long as one likes. Only 40 of them have a plate; while the player scrolls, ten go at one end and ten come at
// the other, and the server is asked about those whom the game doesn't know yet.
#pragma once

#include "client/Client.h"
#include "engine/ui/ScrollView.h"

#include <map>

class SupportWindowUserPlate;

class SupporterMainScrollRect : public ScrollView {
    COMPONENT(SupporterMainScrollRect, ScrollView)

    static constexpr std::size_t DISP_PAGE_NUM = 10, DISP_PAGE_MAX = 4, WINDOW = DISP_PAGE_NUM * DISP_PAGE_MAX;

    Ref<Object> _blueprint, _notifyTarget;
    std::vector<std::uint64_t> _ids;
    std::map<std::uint64_t, Ref<SupportWindowUserPlate>> _plates;
    std::size_t _first = 0;                            // of those who have a plate
    Counted _loading;
    bool _hasFailed = false;                           // some aren't known; asks again when the player scrolls or comes back

    void OnEnabled() override { askAgain(); }
    void askAgain();
    std::size_t lastFirst() const { return _ids.size() > WINDOW ? _ids.size() - WINDOW : 0; }
    Routine show(std::size_t first, Counted::Hold loading);
    void fill(Ref<SupportWindowUserPlate> plate, std::uint64_t id);

public:
    void setBlueprintSupport(Ref<Object> blueprint, Ref<Object> notifyTarget);    // who hears of the plates' buttons
    Routine SetUsers(std::vector<std::uint64_t> ids);  // the place in the list stays, and what has changed about them is shown
    void Follow();                                     // once a frame: those whom the player gets to next
    bool IsLoading() const { return !_loading.IsFree(); }
};
