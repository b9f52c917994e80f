/*
 * Shows the decks of one panel as tabs and reports a wish for another deck through DeckChosen.
 * Neither a tab nor a switch changes _nowDeckId: that happens in Show, which has to be called with
 * the new deck and then brings tabs, marks and switches into line. The category of a deck decides
 * which panel it belongs to.
 */
#include "client/formation/FormationDeckPanel.h"

#include "client/common/cards/OwnCard.h"
#include "client/deck/DeckRules.h"
#include "client/framework/text/TextResources.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using CSDEF::DECK::CAT;
using Qm::WorkData::Work;

STORED(FormationDeckPanel, _changeLeagueDeckPanel, _changeDeckPanel, _tab)
HANDLERS(FormationDeckPanel, OnChangePanel)

namespace {

// Somebody in it doesn't meet its conditions.
bool isWarned(std::uint32_t deckId) { return !FormationDataManager::getRegOutPlayers(deckId).empty(); }

}    // namespace

FormationDeckPanel::Panel FormationDeckPanel::panelOf(std::uint32_t deckId) {
    switch (Work::User().Decks()[deckId].DeckCat()) {
        case CAT::LEAGUE_1: case CAT::LEAGUE_2: return Panel::LEAGUE;
        case CAT::EVENT: case CAT::EVENT_P: return Panel::EVENT;
        default: return Panel::NORMAL;
    }
}

bool FormationDeckPanel::has(Panel panel) const {
    return std::ranges::any_of(_deckIds, [&](auto id) { return panelOf(id) == panel; });
}

void FormationDeckPanel::makeTabs(Panel panel) {
    for (auto& [id, tab] : _tabs) Destroy(tab);
    _tabs.clear();
    int number = 0;
    for (const auto id : _deckIds) {
        if (panelOf(id) != panel) continue;
        const auto tab = _tabs[id] = Spawn(*_tab, _tab->Parent());
        const CAT category = Work::User().Decks()[id].DeckCat();
        const char* const name = category == CAT::LEAGUE_1 ? "TXT_FM__LEAGUE" : category == CAT::LEAGUE_2 ? "TXT_FM__SP_LEAGUE"
                               : category == CAT::EVENT_P ? "TXT_FM__CUP" : nullptr;
        tab->SetActive(true);
        // Only decks without a name of their own are counted: an EVENT_P deck followed by two
        // EVENT decks gives the cup's name, then 1 and 2.
        tab->FindBelow("Label")->Get<Text>()->SetText(name ? Qm::TextResources::GetText(name) : Format("{0}", ++number));
        tab->Get<Toggle>()->Changed.Add({this, [this, id](bool on) { onTab(id, on); }});
    }
}

void FormationDeckPanel::Show(const std::vector<std::uint32_t>& deckIds, std::uint32_t nowDeckId, std::uint32_t copiedDeckId) {
    // While this is set, onTab and OnChangePanel ignore the toggles, so the SetOn calls below
    // can't be taken for a choice by the player.
    _isShowing = true;
    _deckIds = deckIds;
    _nowDeckId = nowDeckId;
    const Panel panel = panelOf(nowDeckId);
    _prevSelectDeck[panel] = nowDeckId;
    // Tabs are kept while the player moves between decks that have one; a deck from another panel
    // makes them anew.
    if (!_tabs.contains(nowDeckId)) makeTabs(panel);
    for (auto& [id, tab] : _tabs) {
        tab->Get<Toggle>()->SetOn(id == nowDeckId);
        tab->FindBelow("Copied")->SetActive(id == copiedDeckId);
        tab->FindBelow("Warning")->SetActive(panel == Panel::EVENT && isWarned(id));
    }
    _changeLeagueDeckPanel->SetOn(panel == Panel::LEAGUE);
    _changeDeckPanel->SetOn(panel == Panel::EVENT);
    // Each switch disappears in the other one's panel. In its own panel it stays, switched on, as
    // the way back to the normal decks.
    _changeLeagueDeckPanel->Owner()->SetActive(panel != Panel::EVENT && has(Panel::LEAGUE));
    _changeDeckPanel->Owner()->SetActive(panel != Panel::LEAGUE && has(Panel::EVENT) && has(Panel::NORMAL));    // a match may have decks of one kind
    _isShowing = false;
}

void FormationDeckPanel::onTab(std::uint32_t deckId, bool on) {
    if (on && !_isShowing && deckId != _nowDeckId) DeckChosen(deckId);
}

// Each panel opens with the deck that it showed last, or with its first one.
void FormationDeckPanel::OnChangePanel(int panel) {
    if (_isShowing) return;
    // From the normal decks the switch leads to its own panel; from any other panel both lead
    // back, whatever number they bring.
    const Panel wanted = panelOf(_nowDeckId) == Panel::NORMAL ? Panel(panel) : Panel::NORMAL;
    const auto last = _prevSelectDeck.find(wanted);
    const auto first = std::ranges::find_if(_deckIds, [&](auto id) { return panelOf(id) == wanted; });
    // Without a deck of the wanted kind nothing is chosen, even if one is remembered.
    if (first != _deckIds.end()) DeckChosen(last == _prevSelectDeck.end() ? *first : last->second);
}
