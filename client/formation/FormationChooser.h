// Formations that the player has, or clubs that a deck can play for. What is chosen can be seen at once; the deck gets it when
// the player says so.
#pragma once

#include "client/Client.h"
#include "engine/text/DateTime.h"

namespace engine { class GridGroup; class ScrollView; class Toggle; }

namespace FormationDataManager {

bool isNewArrivalFormation(DateTime checkDt);          // since then the player has got another one
bool hasNewFormation();                                // that the player hasn't seen in the list

// By rows: those of the first division, and those of the second. Refined they are the clubs that a sense of the player's cards
// likes, and on demand those that such cards have played for before.
std::array<std::vector<std::uint32_t>, 2> GetClubs(bool isRefine, bool isPast);

}    // namespace FormationDataManager

class FormationChooser : public Component {
    COMPONENT(FormationChooser, Component)

    struct Choice {
        std::uint32_t id = 0;                          // 0 keeps a place free
        std::string name;
        bool isNew = false;
    };
    Ref<Object> _choice;                               // that all are copies of
    Ref<GridGroup> _grid;
    Ref<Object> _clubFilters, _noClub;
    Ref<Toggle> _tglRefine, _toggleClubFilterPast;

    std::vector<Ref<Object>> _toggles;
    std::uint32_t _now = 0;
    bool _areClubs = false;

    void show(const std::vector<Choice>& choices);
    void center(std::size_t index);
    void onToggle(std::uint32_t id, bool on);
    void OnClubFilter(bool on);

public:
    Event<std::uint32_t> Chosen;

    void ShowFormations(std::uint32_t now);
    void ShowClubs(std::uint32_t now);
};
