/*
 * Fills the ranking dialog and its rows. Setup() shows the player's own total and an empty list;
 * Fill() and the toggle both go through SetRankingData(), which requests the ranking for the first
 * day of the final stage and keeps it in _users. The list then calls fillRow() by index, and each
 * row gets a callback that offers support for its user.
 */
#include "client/modes/tm2/DialogRankFinalObj.h"

#include "client/common/events/EventRanking.h"
#include "client/common/widgets/CellGrid.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;

namespace tm2 {

STORED(RankUserPanelObj)
HANDLERS(RankUserPanelObj, OnClick)
STORED(DialogRankFinalObj, _list, _allClubs, _TxtScore, _ObjCollect, _ObjNonData)
HANDLERS(DialogRankFinalObj, OnClickToggle)

void RankUserPanelObj::Init(const WorkData::Result::Mode::Tm2::GetRanking::RankingUserWork& user, bool isLit, Callback<> callback) {
    const EventCommon::RankingTeam team{.name = user.User().UserName(), .emblemId = user.UserClubId(), .rank = user.TmRank(), .point = user.TotalEpHiScore(), .isSelf = isLit};
    Owner()->Get<EventRankingRow>()->Show(&team);
    _callback = std::move(callback);
}

Routine DialogRankFinalObj::Setup() {
    // No points yet reads as a dash, not as 0.
    const auto score = DataManager::GetScoreTotal();
    _TxtScore->SetText(score ? std::to_string(score) : "---");
    for (auto notice : {_ObjCollect, _ObjNonData}) notice->SetActive(false);
    _list->Show(0, {});
    co_return;
}

Routine DialogRankFinalObj::Fill() { return SetRankingData(); }

// It's asked for anew each time. While the day is counted there is none.
Routine DialogRankFinalObj::SetRankingData() {
    const auto days = DataManager::GetDays(STAGE::FINAL_FN);
    const bool isCounted = DataManager::GetState() == STATE::COLLECT && DataManager::IsDayOf(STAGE::FINAL_FN, DataManager::GetModeWork().Day());
    for (auto notice : {_ObjCollect, _ObjNonData}) notice->SetActive(false);
    // The list is emptied before _users, so no row can be filled from an index that is gone.
    _list->Show(0, {});
    _users.clear();
    if (!isCounted && !days.empty()) {
        const auto ranking = co_await ApiManager::GetRanking(days.front(), _isAll, ApiManager::May::NOT_BE_KEPT);
        for (const auto user : ranking.RankingUsers()) _users.push_back(user);
    }
    // At most one notice shows: while counting the first, otherwise the second if nobody came
    // back.
    _ObjCollect->SetActive(isCounted);
    _ObjNonData->SetActive(!isCounted && _users.empty());
    _list->Show(int(_users.size()), {this, &DialogRankFinalObj::fillRow});
}

// Among all clubs everybody of the player's own is lit.
void DialogRankFinalObj::fillRow(Ref<Object> row, int index) {
    const auto& user = _users[std::size_t(index)];
    // Within the club only the player himself is lit, as there everybody would share the club.
    const bool isOwn = _isAll ? user.UserClubId() == DataManager::GetModeWork().User().ClubId() : user.User().UserId() == WorkData::Work::User().UserId();
    // The user is captured by value, because _users is cleared with each new request while the row
    // may still hold its callback.
    row->Get<RankUserPanelObj>()->Init(user, isOwn, {this, [this, user] { if (Accept()) Start(offerSupport(user.User())); }});
}

void DialogRankFinalObj::OnClickToggle() {
    if (std::exchange(_isAll, _allClubs->IsOn()) == _isAll) return;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    (void)_running.Stop();
    _running = Start(SetRankingData());
}

}    // namespace tm2
