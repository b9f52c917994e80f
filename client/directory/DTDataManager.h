// What the parts of the directory share, and how the player saw it last.
#pragma once

#include "client/common/cards/CardFilter.h"
#include "client/storage/LocalSaveData.h"

namespace DTDataManager {

constexpr char BUNDLE_PATH_DT_BASE[] = "qm/menu/directory/menu_directory";

// Which cards are listed: those that can be had now, or those that the player has.
enum class MODE { NONE, EJECT, POSSESS };

std::string GetSeasonText(std::uint32_t seasonId);

// With all filters that can be chosen now, and the player's own club if he has chosen none here.
DirectorySortFilter Settings();
template <class T> void Save(T DirectorySortFilter::*setting, T value) {
    DirectorySortFilter saved = Qm::LocalSaveData::LoadDirectorySortFilterParam();
    saved.*setting = std::move(value);
    Qm::LocalSaveData::SaveDirectorySortFilterParam(saved);
}

std::vector<Constants::Card::SORT> ListSort();         // by which the cards of one player can be sorted
std::vector<std::string> FilterTexts(const CardFilters& filters);    // of what is filtered by; there is room for four

}    // namespace DTDataManager
