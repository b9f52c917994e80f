/*
 * Keeps the directory's sort and filter settings complete and supplies the labels and sort kinds
 * for its lists. Settings first stores defaults where the save has gaps, then hands out an
 * adjusted copy.
 */
#include "client/directory/DTDataManager.h"

#include "client/cards/views/SortFilterPopup.h"
#include "client/framework/text/TextResources.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

using Constants::Card::FILTER;
using Constants::Card::SORT;
using Qm::TextResources::GetText;

// The id is padded to six digits: season 12 looks up SEASONTEXT__000012.
std::string DTDataManager::GetSeasonText(std::uint32_t seasonId) { return GetText(Format("SEASONTEXT__{0:d6}", seasonId)); }

DirectorySortFilter DTDataManager::Settings() {
    if (Qm::LocalSaveData::LoadDirectorySortFilterParam().DicFilter.empty()) Save(&DirectorySortFilter::DicFilter, SortFilterPopup::GetInitFilterDic());
    if (!Qm::LocalSaveData::LoadDirectorySortFilterParam().teamId) Save(&DirectorySortFilter::teamId, std::uint32_t(Qm::WorkData::Work::User().Team().EmblemId()));
    // Loaded only now, so that the defaults saved above are in it. The adjustment that follows
    // changes this copy and not the save.
    DirectorySortFilter settings = Qm::LocalSaveData::LoadDirectorySortFilterParam();
    SortFilterPopup::AdjustSpLeagueFilterSetting(settings.DicFilter);
    return settings;
}

std::vector<SORT> DTDataManager::ListSort() {
    using enum SORT;
    return SortFilterPopup::CreateSortItemList({RARITY, LEVEL, GET, LBCNT, FAVORITE, STASUB, LBPOSSIBLE});
}

std::vector<std::string> DTDataManager::FilterTexts(const CardFilters& filters) {
    constexpr std::size_t ROOM = 4;
    std::vector<std::string> texts;
    for (auto& [kind, chosen] : filters) {
        // A kind with nothing chosen gets no label.
        if (chosen.empty()) continue;
        // This label is written out here; the others come from the text resources, with a prefix
        // of its own for GRADE.
        if (kind == FILTER::OVERSEA) texts.push_back("外国籍");
        else texts.push_back(GetText((kind == FILTER::GRADE ? "TXT_CARD_SORT__" : "TXT_CARD_POPUP__") + std::string(NameOf(kind))));
    }
    if (texts.size() >= ROOM) {
        texts.resize(ROOM);
        texts.back() = "etc";
    }
    return texts;
}
