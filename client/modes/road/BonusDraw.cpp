/*
 * Turns the bonuses of a finished season into draws. Setup() finds the season, notes its stage and
 * rank on the road, and returns false if the bonuses don't make a single draw. The button starts
 * draw(), which sends the road's own command, hands the reply to the gacha show and goes to its
 * first scene. The two classes for the roads differ only in the road and the command they supply,
 * and these must belong together.
 */
#include "client/modes/road/BonusDraw.h"

#include "client/common/events/EventRewards.h"
#include "client/framework/scene/SceneNames.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/road/Road.h"
#include "client/modes/road/RoadRewards.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using WorkData::Work;

struct CRAfterAddTotalEPBaseObj : BonusDraw {
    COMPONENT(CRAfterAddTotalEPBaseObj, BonusDraw)
    Road& road() const override { return Road::First; }
    Answer<Net::CommandResult> request() const override { return Net::Request(Net::Mode::Rtg::DoRtgGacha{}); }
};

struct CR2AfterAddTotalEPBaseObj : BonusDraw {
    COMPONENT(CR2AfterAddTotalEPBaseObj, BonusDraw)
    Road& road() const override { return Road::Second; }
    Answer<Net::CommandResult> request() const override { return Net::Request(Net::Mode::Rtg2::DoRtgGacha{}); }
};

STORED(BonusDraw, _objTextNeedEp, _objTextHaveEpNum, _objTextPlayGachaCnt, _rewards)
HANDLERS(BonusDraw, onClickGacha, OnClickReward)
STORED(CRAfterAddTotalEPBaseObj)
STORED(CR2AfterAddTotalEPBaseObj)

// The title tells of a season whose draws are still open, and else its last match has.
Answer<bool> BonusDraw::Setup() {
    const auto open = Work::Result().Mode().Rtg().EndMatch();
    // With no open draws in the work data, the result kept from the last match report stands in
    // for it.
    const auto season = open.RtgGacha().Exists() ? open : MatchDataManager::reported.after.Result().Mode().Rtg().EndMatch();
    const std::uint32_t bonuses = season.RtgGacha().EpBonusCnt(), needed = season.RtgGacha().EpBonusPerGacha();
    // Both are stored before the check below, so the road knows them even when this screen is
    // passed over.
    road().LastStageId = season.LastResult().StageId();
    road().LastRank = season.LastResult().Rank();
    // A price of 0 also ends here, which keeps the division below from dividing by zero.
    if (!needed || bonuses < needed) co_return false;
    _objTextHaveEpNum->SetText(std::to_string(bonuses));
    _objTextNeedEp->SetText(Format(road().Text(64), needed));
    // Whole draws only: 25 bonuses at 10 for each draw make 2, and the remaining 5 don't count.
    _objTextPlayGachaCnt->SetText(Format(road().Text(17), bonuses / needed));
    _rewards->Setup({RoadRewards::PageOfDraw(road().LastStageId, bonuses, needed)});
    co_return true;
}

void BonusDraw::onClickGacha() {
    if (!IsBusy()) Start(draw());
}

Routine BonusDraw::draw() {
    // Held until the coroutine ends, so further taps are refused while the request is under way.
    const auto busy = _busy.Take();
    Tonvi::AudioManager::Play(SoundManager::SE_SELECT);
    const Net::CommandResult reply = co_await request();
    // After an error the screen stays as it was, and the button can be pressed again.
    if (reply.HasError) co_return;
    MatchDataManager::IsTelling = true;
    co_await GachaCommon::SetupLocalData(Work::Result().Mode().Rtg().DoRtgGacha().GachaDisp());
    // Written after SetupLocalData() has filled the play data. It names the result scene of this
    // road, where the show is to end.
    GachaCommon::GetLocalPlayData().scenePlay2dAfter = road().Scene("GachaResult");
    SoundManager::StopBgm();
    go(SceneManager::Action::Ahead, SceneNames::kGachaPlay3d);
}

void BonusDraw::OnClickReward() {
    if (!IsBusy()) Start(_rewards->Show());
}
