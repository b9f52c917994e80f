/*
 * Lets two stadium events share one set of screens. Enter picks the event by the name of the
 * screen, Now returns it, and its methods choose between the two sets of work data and commands by
 * HasInvitations. Select notes the boss for later, and GetNowSelectBossInfo and DoBattle read that
 * note, so it has to be set before them. The static helpers work on a boss or a background name
 * alone, except that ShowGround takes its bundle from the current event.
 */
#include "client/modes/stadium/Stadium.h"

#include "client/assets/Assets.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/ui/BgManager.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Rs2.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"

using namespace Qm;
using WorkData::Work;

namespace {

// Until Enter is called, the second event is the current one.
Stadium* now = &Stadium::Second;

}    // namespace

Stadium Stadium::First{"RisingStadium", "qm/menu/match/rs/rising_stadium_main", CSDEF::MATCH::TYPE::RISING_STADIUM, false};
Stadium Stadium::Second{"RisingStadium2", "qm/menu/match/rs2/rising_stadium_main", CSDEF::MATCH::TYPE::RISING_STADIUM2, true};

Stadium& Stadium::Now() { return *now; }
// The name of the first event is the beginning of the second's, so the test must be for the
// second: "RisingStadium2BossTop" would match both. Every other name means the first event.
void Stadium::Enter(std::string_view screen) { now = screen.starts_with(Second.Name) ? &Second : &First; }

// The first event's node is read as the type of the second, so callers handle one type for both.
WorkData::Mode::Rs2::Rs2Work Stadium::ModeIn(const WorkData::Mode::ModeWork& all) const { return HasInvitations ? all.Rs2() : all.Rs<WorkData::Mode::Rs2::Rs2Work>(); }
Stadium::Result Stadium::ResultIn(const WorkData::Result::Mode::ModeWork& all) const { return HasInvitations ? all.Rs2() : all.Rs<Result>(); }
WorkData::Mode::Rs2::Rs2Work Stadium::Mode() const { return ModeIn(Work::Mode()); }
Stadium::Result Stadium::LastResult() const { return ResultIn(Work::Result().Mode()); }

// ---- The event -----------------------------------------------------------------------------------------------------

EventCommon::Days Stadium::GetEventDays() const {
    // The four dates are handed over in the order start, end of the matches, end of the event, end
    // of the rewards; GetEventState is derived from them.
    const auto mode = Mode();
    return {mode.EventStartDt(), mode.EventMatchEndDt(), mode.EventEndDt(), mode.EventRewardEndDt()};
}

Answer<bool> Stadium::checkEventState() const {
    return EventCommon::IsOnOrLeave(GetEventState(), "TXT_RS__00058", "TXT_RS__00059", SceneManager::Action::Follow, Scene("Top"));
}

// The player's own boss comes first. Only without one is the invited boss taken from the last
// result, and with neither selected the answer is an empty Boss.
Stadium::Boss Stadium::GetNowSelectBossInfo() const {
    if (NowSelectBossId) return Mode().Battles()[NowSelectBossId];
    return NowSelectInviteId ? LastResult().GetInviteBattleDetail().InviteBattle() : Boss();
}

bool Stadium::checkBossLimitTime(std::uint64_t bossId) const {
    // The limit of 60 minutes becomes 3600 seconds. At 10:20 a boss that leaves at 11:00 counts as
    // soon, one that leaves at 11:30 doesn't, and one already gone is passed over.
    const DateTime now = HxTime::GetNowJST(), soon = now.AddSeconds(BOSS_TIME_LIMIT_WARN_BASE_MIN * 60);
    for (const auto boss : Mode().Battles())
        if ((!bossId || boss.BattleId() == bossId) && now <= boss.EndDt() && boss.EndDt() <= soon) return true;
    return false;
}

std::uint64_t Stadium::getTotalEventPower() const {
    // Added up in 64 bits, so the sum of many cards has room beyond what 32 bits hold.
    std::uint64_t total = 0;
    for (const auto card : Mode().Deck().MainCards()) total += card.Param();
    return total;
}

// ---- Its commands --------------------------------------------------------------------------------------------------

Answer<Net::CommandResult> Stadium::GetEventData() const {
    return HasInvitations ? Net::Request(Net::Mode::Rs2::GetEventData{}) : Net::Request(Net::Mode::Rs::GetEventData{});
}

Answer<Net::CommandResult> Stadium::GetRanking() const {
    return HasInvitations ? Net::Request(Net::Mode::Rs2::GetRanking{}) : Net::Request(Net::Mode::Rs::GetRanking{});
}

Answer<Net::CommandResult> Stadium::DoBattle(Strike strike) const {
    // The command of the first event has no fields for owner and invitation, so strike.owner is
    // ignored there.
    if (!HasInvitations)
        return Net::Request(Net::Mode::Rs::DoBattle{.BattleId = NowSelectBossId, .Retired = strike.isRetired, .ConsumeBp = strike.bp, .ItemNum = strike.items});
    return Net::Request(Net::Mode::Rs2::DoBattle{.BattleId = NowSelectBossId, .Retired = strike.isRetired, .ConsumeBp = strike.bp, .ItemNum = strike.items,
                                                 .StadiumUserId = strike.owner, .InviteId = NowSelectInviteId});
}

// ---- What its screens share ----------------------------------------------------------------------------------------

std::string Stadium::getBossBgName(const Boss& boss) {
    // Only categories 1 to 4 have a picture: 3 gives "Rgst_img_TAB_0003_stadiumbg_etc". Others
    // give an empty name, on which ShowGround does nothing.
    const int cat = int(boss.Cat());
    return cat < 1 || cat > 4 ? "" : Format("Rgst_img_TAB_{0:d4}_stadiumbg_etc", cat);
}

// The name is taken by value, so it outlives the caller's string while the load is awaited.
Routine Stadium::ShowGround(std::string name) {
    if (name.empty()) co_return;
    const auto sprite = co_await Assets::Load<Sprite>(Now().Bundle, name);
    // If the sprite couldn't be loaded, the old background stays.
    if (sprite) BgManager::Instance()->SetBg(sprite, true, false, BgManager::Id::Basic);
}

// Progress that goes past the maximum counts as beaten too.
bool Stadium::IsBeaten(const Boss& boss) { return boss.ProgressNow() >= boss.ProgressMax(); }

Answer<bool> Stadium::IsStillOn(Boss boss) {
    // A boss whose end is exactly now is already gone here, although checkBossLimitTime still
    // counts that moment.
    if (boss.EndDt() > HxTime::GetNowJST()) co_return true;
    // The answer comes only after the dialog is done, so the caller can leave the screen at once
    // on false.
    co_await showBossEndErrorDialog();
    co_return false;
}

Routine Stadium::showBossEndErrorDialog() { return DialogManager::Instance()->Tell("TXT_RS__00056", "TXT_RS__00057"); }
