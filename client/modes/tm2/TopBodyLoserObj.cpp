/*
 * Fills the pages of the strip and moves between them. The ranking and the replay page each start
 * a request when the state changes and put either their content or a "no data" object on show when
 * it answers. The pager knows nothing of them: it counts the children of its content and keeps the
 * arrows in step with the page.
 */
#include "client/modes/tm2/TopBodyLoserObj.h"

#include "client/common/widgets/lists/SnapScrollRect.h"
#include "client/modes/tm2/Requests.h"

using namespace Qm;

namespace tm2 {

STORED(TopBodyLoserRankObj, _Data, _ObjNonData)
STORED(TopBodyLoserWatchObj, _WatchPanel, _ObjNonData)
STORED(TopBodyLoserSnapObj, _Snap, _ObjArrowL, _ObjArrowR)
HANDLERS(TopBodyLoserSnapObj, OnClickArrow)

// ---- Who leads -----------------------------------------------------------------------------------------------------

void TopBodyLoserRankObj::OnStateChanged() {
    (void)_refresh.Stop();
    // The run before is stopped first, or its late answer could write over the rows of this one.
    _refresh = Start(refresh());
}

Routine TopBodyLoserRankObj::refresh() {
    // Everything is hidden before the wait, so no old rows stand there while the request runs.
    for (auto& row : _Data) row->Owner()->SetActive(false);
    _ObjNonData->SetActive(false);
    const auto days = DataManager::GetDays(STAGE::FINAL_FN);
    // Without a day of the final there is nothing to ask for, and an empty ranking takes the
    // reply's place.
    const auto ranking = days.empty() ? ApiManager::RankingWork() : co_await ApiManager::GetRanking(days.front(), false);
    std::size_t shown = 0;
    for (const auto user : ranking.RankingUsers()) {
        // The layout sets the limit: with 3 rows and 10 users the first 3 are shown.
        if (shown == _Data.size()) break;
        const auto& row = _Data[shown++];
        row->Owner()->SetActive(true);
        row->Show(user, user.User().EmblemId());
    }
    // "No data" needs an answer that is empty or a cup without final days. After a failed request
    // neither rows nor the notice appear.
    _ObjNonData->SetActive(!shown && (days.empty() || ranking.Exists()));
}

// ---- The best match ------------------------------------------------------------------------------------------------

void TopBodyLoserWatchObj::OnStateChanged() {
    (void)_refresh.Stop();
    _refresh = Start(refresh());
}

Routine TopBodyLoserWatchObj::refresh() {
    const auto lists = co_await ApiManager::GetReplaySummaryList();
    const auto top = lists.TopUserReplay();
    // A replay id of 0 means there is no best match.
    const bool isThere = top.MatchReplayId();
    _WatchPanel->Owner()->SetActive(isThere);
    _ObjNonData->SetActive(!isThere && lists.Exists());
    if (isThere) _WatchPanel->SetUp(top);
}

// ---- Pages ---------------------------------------------------------------------------------------------------------

void TopBodyLoserSnapObj::OnStart() {
    _Snap->SetMaxPageH(int(_Snap->Content()->Children().size()));
    _Snap->OnPageIndexChanged.Add({this, &TopBodyLoserSnapObj::showArrows});
    // The first page is set up by hand, as no page change has been reported yet.
    showArrows(0);
}

void TopBodyLoserSnapObj::showArrows(int page) {
    _ObjArrowL->SetActive(page > 0);
    // Pages count from 0: of 3 pages the last is 2, and 2 + 1 < 3 fails, so the right arrow goes.
    _ObjArrowR->SetActive(page + 1 < _Snap->MaxPageH());
}

void TopBodyLoserSnapObj::OnClickArrow(int way) {
    // A step past either end stays on the outer page.
    const int page = std::clamp(_Snap->PageIndexH() + way, 0, _Snap->MaxPageH() - 1);
    _Snap->SetPageIndexH(page, false);
    showArrows(page);
}

}    // namespace tm2
