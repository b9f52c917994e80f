/*
 * Hands the bosses of the reported match to the meeting and goes where the player's choice leads:
 * ahead to the boss, or back to the event's top screen.
 */
#include "client/modes/stadium/StadiumResult.h"

#include "client/match/setup/ResultInfo.h"
#include "client/modes/stadium/StadiumMeeting.h"
#include "client/net/HxTime.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Rs2.h"

STORED(RisingStadium2ResultBaseObj, _meeting)

using Action = Qm::SceneManager::Action;

namespace {

std::vector<Stadium::Boss> met() { return StadiumMeeting::Met(Stadium::Now().ResultIn(MatchDataManager::reported.after.Result().Mode()), true); }

}    // namespace

Answer<bool> RisingStadium2ResultBaseObj::Setup() {
    const auto bosses = met();
    // False without a boss, or when the first one's time has run out; the order keeps bosses[0]
    // from being read in an empty list.
    co_return !bosses.empty() && bosses[0].EndDt() > Qm::HxTime::GetNowJST();
}

Routine RisingStadium2ResultBaseObj::play() {
    const bool fights = co_await _meeting->Play(met());
    go(fights ? Action::Ahead : Action::Follow, Stadium::Now().Scene(fights ? "BossTop" : "Top"));
}

// Busy until the meeting's buttons are there, as before that no choice can be made.
bool RisingStadium2ResultBaseObj::IsBusy() const { return PlainBody::IsBusy() || !_meeting->IsAppearButtonActive(); }
void RisingStadium2ResultBaseObj::OnClickBackButton() { _meeting->OnClickBattle(); }
