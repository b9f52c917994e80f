// The decks that can be chosen, as tabs: normal ones, those of leagues, or those of events. Two switches lead from the normal
// ones to the others and back.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Deck.h"

#include <map>

namespace engine { class Toggle; class ToggleGroup; }

class FormationDeckPanel : public Component {
    COMPONENT(FormationDeckPanel, Component)

    enum class Panel { NORMAL, LEAGUE, EVENT };

    Ref<Toggle> _changeLeagueDeckPanel, _changeDeckPanel;
    Ref<Object> _tab;                                  // that all tabs are copies of

    std::map<std::uint32_t, Ref<Object>> _tabs;        // by deck id
    std::map<Panel, std::uint32_t> _prevSelectDeck;    // that each panel showed last
    std::vector<std::uint32_t> _deckIds;
    std::uint32_t _nowDeckId = 0;
    bool _isShowing = false;

    static Panel panelOf(std::uint32_t deckId);
    bool has(Panel panel) const;
    void makeTabs(Panel panel);
    void onTab(std::uint32_t deckId, bool on);
    void OnChangePanel(int panel);

public:
    Event<std::uint32_t> DeckChosen;

    void Show(const std::vector<std::uint32_t>& deckIds, std::uint32_t nowDeckId, std::uint32_t copiedDeckId);
};
