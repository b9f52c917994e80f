/*
 * Fills the shared message window for two uses. ShowUserCard builds name and level text from
 * master data and the card, opens the window and, if a later state is given, starts showGrowth.
 * SortFilterPopup stores the sort and filters before it opens, and its getters return them.
 */
#include "client/cards/CardPopups.h"

#include "client/framework/dialog/WindowAction.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/workdata/nodes/Card.h"
#include "engine/text/Format.h"

using Qm::TextResources::GetText;

STORED(UserCardDetailInfoPopup)
STORED(SortFilterPopup)

void UserCardDetailInfoPopup::ShowUserCard(const Qm::WorkData::Common::CardWork& base,
                                           const Qm::WorkData::Common::CardWork* last, EditMode,
                                           Callback<> directionCallback, const Qm::ExtDic& /*directionOption*/) {
    const auto card = Qm::MasterData::Card[base.CardId()];
    // Both levels appear only if they differ: 10 and 15 give "Lv.10 → 15", 10 and 10 give "Lv.10".
    const std::string level = last && last->Level() != base.Level() ? Format("Lv.{0} → {1}", base.Level(), last->Level())
                                                                    : Format("Lv.{0}", base.Level());
    open({.title = std::string(card.CardNickName()), .message = std::string(card.CardFullName()) + "\n" + level});
    // Depends on the later state alone, so the callback comes even if the level stayed the same.
    if (last) Start(showGrowth(directionCallback));
}

Routine UserCardDetailInfoPopup::showGrowth(Callback<> directionCallback) {
    co_await Seconds(WindowAction::ACTION_SEC);
    directionCallback();
}

void SortFilterPopup::Show(SORT sort, std::vector<SORT>, std::vector<Constants::Card::FILTER>, Filters filters) {
    _sort = sort;
    _filters = std::move(filters);
    open({.title = GetText("TXT_CD__SORT_TITLE"), .message = GetText("TXT_CD__SORT_MESSAGE"), .isQuestion = true});
}
