// What the home screen looks at each time it has its data, besides notices.
#include "client/framework/StartingOver.h"
#include "client/framework/scene/SceneNames.h"
#include "client/home/HomeLeague.h"
#include "client/home/HomeModes.h"
#include "client/home/HomeNotices.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/home/MainHomePopupObj.h"
#include "client/home/banner/BannerPageScrollRect.h"
#include "client/modes/league/League.h"
#include "client/net/HxTime.h"
#include "client/platform/AchievementManager.h"
#include "client/platform/ReviewManager.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"
#include "client/workdata/nodes/Tc.h"
#include "client/workdata/nodes/User.h"

using namespace Qm;
using WorkData::Work;

namespace {

DateTime ledToCampaign;
// Starting over clears the stamp, which would otherwise hold back the campaign for the rest of
// that day.
[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::HELD, [] { ledToCampaign = {}; });

bool needDispSpLeagueEntry(LeagueType type, DateTime now) {
    const auto league = menu::league::ReadLeague(type);
    using menu::league::State;
    if (!league.Exists || league.State == State::NONE || league.IsEntry || Work::User().Level() < league.UnlockUserLevel) return false;
    if (type == LeagueType::SpLeague2 && now >= Work::Mode().SpLeague2().EntryEndDt()) return false;
    // This league invites only before its second section: NextSecNo 0 or 1, and a state no later
    // than READY.
    if (type == LeagueType::SpLeague && (league.NextSecNo > 1 || league.State > State::READY)) return false;
    // Both special leagues share this one saved day, so being led to the entry for either uses up
    // the day for both.
    return HxTime::HasDayChanged(LocalSaveData::LoadLastDispSpLeagueEntry(), now);
}

}    // namespace

Routine MainHomeBaseObj::checkReview() {
    ReviewManager::Instance()->Show();
    // Ends only when the manager is no longer busy, so that a caller who awaits it opens nothing
    // on top.
    co_await Until([] { return !ReviewManager::Instance()->IsBusy(); });
}

Routine MainHomeBaseObj::popupAlert() {
    if (!co_await HomeNotices::popupAlert()) co_return;
    // The daily checks below give way to this flag, so they don't lead the player off to another
    // scene after the presents were asked for.
    _bFirstLoadScene = true;
    OnClickPresent();
}

// Once a day to a special league that can be entered.
Routine MainHomeBaseObj::checkSpLeagueEntryDaily() {
    const DateTime now = HxTime::GetNowJST();
    if (_bFirstLoadScene || HomeLeague::isLeagueTutorialActive(_around.popup)) co_return;
    if (!needDispSpLeagueEntry(LeagueType::SpLeague, now) && !needDispSpLeagueEntry(LeagueType::SpLeague2, now)) co_return;
    // Saved before leaving, so that the day is already used up when the player comes back.
    LocalSaveData::SaveLastDispSpLeagueEntry(now);
    co_await leaveFor(SceneNames::kLeagueSpecialEntry);
}

// And to a campaign that the player hasn't seen today. Who comes back from there stays, also if the server hasn't taken note of it.
Routine MainHomeBaseObj::checkTcDaily() {
    const auto campaign = Work::Mode().Tc();
    const DateTime now = HxTime::GetNowJST();
    if (!HxTime::HasDayChanged(ledToCampaign, now)) co_return;
    if (_bFirstLoadScene || !campaign.Exists() || campaign.IsDispToday() || HomeLeague::isLeagueTutorialActive(_around.popup)) co_return;
    if (!DrxCommon::IsWithinPeriod(campaign.StartDt(), campaign.EndDt())) co_return;
    ledToCampaign = now;
    co_await leaveFor(SceneNames::kTcHome);
}

Routine MainHomeBaseObj::checkHomeDataNonInteractive() {
    checkBudge();
    _subBannerScroll->Fill(false);
    _srBanner->Fill(true);
    // Must come before CheckPravel: it loads the tournament's configuration, from which
    // CheckPravel reads the tournament's state without loading anything itself. Both are awaited,
    // so the league's panel is filled last.
    co_await _taikai->checkTaikai();
    co_await _pravel->CheckPravel();
    _league->checkLeague();
    AchievementManager::Report(Constants::Achievement::CATEGORY::ALL);
}
