// The card windows that several screens open: an owned card, and how a list of cards is sorted.
#pragma once

#include "client/framework/dialog/WindowPopup.h"
#include "client/framework/util/ExtDic.h"

#include <map>

namespace Constants::Card {
enum class SORT : std::int32_t;
enum class FILTER : std::int32_t;
}    // namespace Constants::Card

namespace Qm::WorkData::Common { struct CardWork; }

class UserCardDetailInfoPopup : public WindowPopup {
    COMPONENT(UserCardDetailInfoPopup, WindowPopup)

    Routine showGrowth(Callback<> directionCallback);

public:
    enum class EditMode { None = 0, Favicon = 1, Full = 2 };    // what the player may change: nothing, the mark, all

    // With a last state it shows how the card grew to that.
    void ShowUserCard(const Qm::WorkData::Common::CardWork& base, const Qm::WorkData::Common::CardWork* last, EditMode edit,
                      Callback<> directionCallback, const Qm::ExtDic& directionOption);    // once that has been seen

    bool IsEnableSkipRequest() const { return false; }          // while the staging of a growth may be cut short
    void SkipRequest() {}
};

class SortFilterPopup : public WindowPopup {
    COMPONENT(SortFilterPopup, WindowPopup)

public:
    using SORT = Constants::Card::SORT;
    using Filters = std::map<Constants::Card::FILTER, std::vector<int>>;

    void Show(SORT sort, std::vector<SORT> sorts, std::vector<Constants::Card::FILTER> disabled, Filters filters);
    SORT GetSortType() const { return _sort; }
    Filters GetFilterDic() const { return _filters; }

private:
    SORT _sort{};
    Filters _filters;
};
