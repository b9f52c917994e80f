/*
 * Fills two ranking dialogs, one for a whole stage and one day by day. Both take their days from
 * the stage in CacheManager::DispStageDialogRank, so it has to be set before they are shown. Setup
 * puts up what is known at once, then Fill starts the request as a routine of its own, kept in
 * _running, and waits for it. A toggle stops that routine and starts another one, so that the rows
 * belong to the latest choice.
 */
#include "client/modes/tm2/dialogs/DialogRankFinalObj.h"

#include "client/common/widgets/lists/CellGrid.h"
#include "client/framework/text/TextResources.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;

namespace tm2 {

STORED(DialogRankFinalObj, _list, _allClubs, _TxtScore, _ObjCollect, _ObjNonData)
HANDLERS(DialogRankFinalObj, OnClickToggle)
STORED(DialogRankQualifiersObj, _ElementNum, _tabs, _list, _ObjElement, _ObjBorder, _ObjCollect, _ObjNonData)
HANDLERS(DialogRankQualifiersObj, OnClickToggle)

// ---- The whole stage -----------------------------------------------------------------------------------------------

Routine DialogRankFinalObj::Setup() {
    const auto score = DataManager::GetScoreTotal();
    _TxtScore->SetText(score ? std::to_string(score) : "---");
    for (auto notice : {_ObjCollect, _ObjNonData}) notice->SetActive(false);
    _list->Show(0, {});
    co_return;
}

// Another tab may be chosen before it has come.
Routine DialogRankFinalObj::Fill() {
    _running = Start(SetRankingData());
    co_await _running;
}

// It's asked for anew each time. While the day is counted there is none.
Routine DialogRankFinalObj::SetRankingData() {
    const auto days = DataManager::GetDays(CacheManager::DispStageDialogRank);
    // Both have to hold: with days 5, 6 and 7, COLLECT on day 6 shows the counting notice, but
    // COLLECT on day 8 still asks for the ranking.
    const bool isCounted = DataManager::GetState() == STATE::COLLECT && std::ranges::count(days, DataManager::GetModeWork().Day());
    for (auto notice : {_ObjCollect, _ObjNonData}) notice->SetActive(false);
    // The list lets go of its rows before _users is cleared, since fillRow looks them up there by
    // index.
    _list->Show(0, {});
    _users.clear();
    // Stays true if the stage has no days, so the notice for no data appears. After a request it
    // depends on the answer: if none exists, neither notice is shown.
    bool isKnown = !isCounted;
    if (!isCounted && !days.empty()) {
        const auto ranking = co_await ApiManager::GetRanking(days.front(), _isAll, ApiManager::May::NOT_BE_KEPT);
        for (const auto user : ranking.RankingUsers()) _users.push_back(user);
        isKnown = ranking.Exists();
    }
    _ObjCollect->SetActive(isCounted);
    _ObjNonData->SetActive(isKnown && _users.empty());
    _list->Show(int(_users.size()), {this, &DialogRankFinalObj::fillRow});
}

// Among all clubs everybody of the player's own is lit.
void DialogRankFinalObj::fillRow(Ref<Object> row, int index) {
    const auto& user = _users[std::size_t(index)];
    const bool isOwn = _isAll ? user.UserClubId() == DataManager::GetModeWork().User().ClubId() : user.User().UserId() == WorkData::Work::User().UserId();
    // The handler captures a copy of the entry, though user is a reference here, so a tap doesn't
    // depend on _users staying as it is.
    row->Get<RankUserPanelObj>()->Init(user, isOwn, {this, [this, user] { if (Accept()) Start(offerSupport(user.User())); }});
}

void DialogRankFinalObj::OnClickToggle() {
    if (_isAll == _allClubs->IsOn()) return;
    _isAll = !_isAll;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    (void)_running.Stop();
    _running = Start(SetRankingData());
}

// ---- Day by day ----------------------------------------------------------------------------------------------------

Routine DialogRankQualifiersObj::Setup() {
    _days = DataManager::GetDays(CacheManager::DispStageDialogRank);
    const bool isOver = DataManager::GetState() == STATE::END;
    const std::uint32_t today = DataManager::GetDispDay();
    for (std::size_t tab = 0; tab < _tabs.size(); ++tab) {
        // The first tabs count up from the first day and the last tab is kept for the last day;
        // tabs between them are hidden. With four tabs and days 1 to 3, tabs 0 and 1 show days 1
        // and 2, tab 2 is hidden and tab 3 shows day 3.
        const bool isShown = !_days.empty() && (tab + 1 < _days.size() || tab + 1 == _tabs.size());
        _tabs[tab]->Owner()->SetActive(isShown);
        if (!isShown) continue;
        const std::uint32_t day = dayOf(tab);
        _tabs[tab]->Owner()->Find("Label")->Get<Text>()->SetText(Format(TextResources::GetText("TXT_TM__00256"), day));
        _tabs[tab]->SetInteractable(isOver || day <= today);
        // The last tab that isn't past today wins. Before the stage begins the first day counts
        // instead: with days 4 to 6, today 2 gives the tab of day 4, today 5 that of day 5.
        if (day <= std::max(today, _days.front())) _shown = tab;
    }
    // The dialog isn't open yet, so OnClickToggle returns at once and Fill makes the first
    // request.
    if (!_days.empty()) _tabs[_shown]->SetOn(true);
    else _tabs.front()->Owner()->Parent()->SetActive(false);
    for (auto row : {_ObjElement, _ObjBorder}) row->Owner()->SetActive(false);
    for (auto notice : {_ObjCollect, _ObjNonData}) notice->SetActive(false);
    co_return;
}

Routine DialogRankQualifiersObj::Fill() {
    _running = Start(SetDayData());
    co_await _running;
}

Routine DialogRankQualifiersObj::SetDayData() {
    for (auto old : _list->Content()->Children()) Destroy(old);
    for (auto part : {_ObjCollect, _ObjNonData, _ObjBorder->Owner()}) part->SetActive(false);
    // 0 stands for no day: nothing is asked then, and an empty ranking is used below.
    const std::uint32_t day = _days.empty() ? 0 : dayOf(_shown);
    const bool isCounted = day && day == DataManager::GetModeWork().Day() && DataManager::GetState() == STATE::COLLECT;
    const auto ranking = !day || isCounted ? ApiManager::RankingWork() : co_await ApiManager::GetRanking(day, false);
    std::uint32_t count = 0;
    for (const auto user : ranking.RankingUsers()) {
        // Leaves at the first entry beyond the limit, with count one above it. Below, only whether
        // count is zero matters.
        if (count++ == _ElementNum) break;
        const auto row = Spawn(*_ObjElement->Owner(), _list->Content());
        row->SetActive(true);
        row->Get<RankUserPanelObj>()->Init(user, user.User().UserId() == WorkData::Work::User().UserId());
    }
    _ObjCollect->SetActive(isCounted);
    _ObjNonData->SetActive(!isCounted && !count && (!day || ranking.Exists()));
    if (!count) co_return;
    _ObjBorder->Owner()->SetActive(true);
    _ObjBorder->Init(ranking.BorderUser(), false);
}

void DialogRankQualifiersObj::OnClickToggle() {
    const auto on = std::size_t(std::ranges::find_if(_tabs, [](auto& tab) { return tab->IsOn(); }) - _tabs.begin());
    // The order matters: _shown is changed only once the dialog is open and some tab is on. If a
    // tap calls this twice, the second call finds _shown already equal to the tab and stops.
    if (!IsOpen() || on == _tabs.size() || std::exchange(_shown, on) == on) return;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    (void)_running.Stop();
    _running = Start(SetDayData());
}

}    // namespace tm2
