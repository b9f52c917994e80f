/*
 * Runs one match from its turn in the queue to its end. begin() waits until older matches are gone
 * and the config is there, fills MatchCommon from it, loads the tables and starts the stages. When
 * these finish, the component destroys itself, and OnDestroyed takes the match's objects along.
 */
#include "client/match/playback/MatchComponent.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchOption.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/playback/stage/MatchSyncMan.h"
#include "client/match/presentation/MatchResourceMan.h"
#include "client/model3d/stage/BallModel.h"

namespace match {

STORED(MatchComponent)

Routine MatchComponent::begin() {
    // The match before has to end. Of several that wait the oldest comes first.
    co_await Until([self = Ref<MatchComponent>(this)] {
        // With ids 3, 5 and 8, both 5 and 8 wait for 3 and halt its stages. Then 5 goes on, while
        // 8 still waits for 5.
        for (const auto other : FindAll<MatchComponent>()) {
            if (other->Id() >= self->Id()) continue;
            if (const auto stages = stage::MatchStageMan::Instance()) stages->Halt();
            return false;
        }
        return !MatchCommon::IsUsed();
    });
    _match = NewObject("match");
    KeepOverScenes(_match);
    const auto resources = _match->Add<MatchResourceMan>();
    sync::MatchSyncMan::Init();
    co_await Until([self = Ref<MatchComponent>(this)] { return self->MatchConfig != nullptr; });

    auto& common = MatchCommon::Common();
    common.MatchConfig = MatchConfig;
    common.Config = MatchConfig->PlaybackConfig;
    common.Data = MatchConfig->MatchData;
    // Players get their links to cards and accounts here, so the data must be complete by now.
    common.Data->Optimize();
    MatchOption::Load();
    Util::SetRndSeed(MatchConfig->AI.match.uRandSeed);
    TeamTargetEx::SetOurTeamSide(common.Data->OurTeamSide);
    SideEx::SetOffenseDir(defines::MatchHalf::First);
    common.Stats = std::make_shared<stats::MatchStats>();

    const auto stages = NewObject("stages", _match)->Add<stage::MatchStageMan>();
    // Added before Begin() or Fail(), so that an end which comes at once is heard too.
    stages->OnFinished.Add({this, &MatchComponent::OnFinished});
    if (co_await resources->LoadTables()) stages->Begin();
    else stages->Fail();
}

// What has been loaded once is there at once when the match is made.
void MatchComponent::Prefetch(const match::MatchConfig& config) {
    // Below the owner and not below _match, which may not exist yet while an older match is
    // ending. So OnDestroyed has to destroy it separately.
    _prefetched = NewObject("prefetched", Owner());
    _prefetched->SetActive(false);
    NewObject("stadium", _prefetched)->Add<model3d::StadiumModel>()->CreateAsync(config.Stadium);
    NewObject("ball", _prefetched)->Add<model3d::BallModel>()->CreateAsync(config.BallID);
}

bool MatchComponent::IsAlive() const { return !_hasBegun || _beginning || stage::MatchStageMan::Instance(); }

void MatchComponent::OnDestroyed() {
    if (_prefetched) Destroy(_prefetched);
    // Without a turn MatchSyncMan::Init() wasn't called for this match either, so there is nothing
    // to quit.
    if (!_match) return;                               // its turn never came
    sync::MatchSyncMan::Quit();
    DestroyNow(_match);
}

}    // namespace match
