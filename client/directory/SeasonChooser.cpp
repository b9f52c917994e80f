/*
 * Holds the seasons on offer and the chosen one. Show and the arrows both end in selectSeason,
 * which renews text and arrows; just a step by the player raises Changed.
 */
#include "client/directory/SeasonChooser.h"

#include "client/directory/DTDataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

STORED(SeasonChooser, _textSeason, _btnSeasonDown, _btnSeasonUp)
HANDLERS(SeasonChooser, OnClickChangeSeason)

std::size_t SeasonChooser::place() const { return std::size_t(std::ranges::find(_seasons, _season) - _seasons.begin()); }

void SeasonChooser::Show(std::vector<std::uint32_t> seasons, std::uint32_t season) {
    _seasons = std::move(seasons);
    // An empty list keeps the season as given, since back() needs an element.
    const bool isOnOffer = _seasons.empty() || std::ranges::find(_seasons, season) != _seasons.end();
    selectSeason(isOnOffer ? season : _seasons.back());
}

void SeasonChooser::selectSeason(std::uint32_t season) {
    _season = season;
    _textSeason->SetText(DTDataManager::GetSeasonText(season));
    for (const auto& arrow : {_btnSeasonDown, _btnSeasonUp}) arrow->Owner()->SetActive(_seasons.size() > 1);
    _btnSeasonDown->SetInteractable(place() > 0);
    _btnSeasonUp->SetInteractable(place() + 1 < _seasons.size());
}

void SeasonChooser::OnClickChangeSeason(int step) {
    // A step of -1 becomes the largest size_t and wraps: from place 2 it gives 1, from place 0 a
    // huge number that the next line rejects.
    const auto next = place() + std::size_t(step);
    if (next >= _seasons.size()) return;
    selectSeason(_seasons[next]);
    Changed(step);
}
