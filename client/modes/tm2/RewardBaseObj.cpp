#include "client/modes/tm2/RewardBaseObj.h"

#include "client/common/events/EventRewards.h"
#include "client/common/widgets/ButtonAction.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/modes/tm2/Requests.h"
#include "client/modes/tm2/RewardTables.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using EventCommon::RewardRow;
using TextResources::GetText;

namespace tm2 {

STORED(RewardBaseObj, _TxtLevel, _TxtNote, _draw, _rewards)
HANDLERS(RewardBaseObj, OnClickDraw, OnClickRewards, OnClickBackButton)

namespace {

RewardRow rowOf(std::string caption, const RewardInfo& band) { return {.kind = RewardRow::Kind::RANK, .caption = std::move(caption), .rewards = {band.Rewards.begin(), band.Rewards.end()}}; }

}    // namespace

Answer<bool> RewardBaseObj::Setup() {
    const auto taikai = DataManager::GetModeWork();
    const std::uint32_t id = taikai.TmId(), no = taikai.TmNo();
    _TxtLevel->SetText(DataManager::GetGachaInfo(DataManager::GetGachaLevel()).Name());
    _TxtNote->SetText(GetText(taikai.User().IsGachaExecuted() ? "TXT_TM__DRAWN" : DataManager::IsGachaEnable() ? "TXT_TM__DRAW_NOW" : "TXT_TM__DRAW_LATER"));
    _draw->SetEnableRepeat(DataManager::IsGachaEnable());

    EventRewardPopup::Page ranks{.tab = GetText("TXT_TM__FOR_RANKS")}, matches{.tab = GetText("TXT_TM__FOR_MATCHES")};
    for (const auto& band : RewardFacade::GetRankFinal(id, no)) {
        ranks.rows.push_back(rowOf(Format(GetText(band.RangeStart == band.RangeEnd ? "TXT_JD__00001" : "TXT_JD__00002"), band.RangeStart, band.RangeEnd), band));
        ranks.rows.back().rankStart = band.RangeStart, ranks.rows.back().rankEnd = band.RangeEnd;
    }
    for (const auto& [textId, bands] : {std::pair("TXT_TM__COINS_PLAY", RewardFacade::GetMatchPlay(id, no, STAGE::FINAL_FN)), {"TXT_TM__COINS_WIN", RewardFacade::GetMatchWin(id, no, STAGE::FINAL_FN)}})
        for (const auto& band : bands) matches.rows.push_back(rowOf(GetText(textId), band));
    EventRewardPopup::Page scores{.tab = GetText("TXT_TM__FOR_SCORES"), .rows = RowsFor(EventCommon::PointRewards{.group = taikai.BestEpHiScoreRewardGroupId(), .point = DataManager::GetScoreTotal()})};
    _rewards->Setup({std::move(ranks), std::move(scores), std::move(matches)}, CacheManager::RewardIndex == REWARD_INDEX::EP);
    _rewards->MarkRank(0, DataManager::GetRank());
    co_return true;
}

// Who comes from his scores wants to see what they bring.
void RewardBaseObj::OnAppearSceneEnd() {
    if (std::exchange(CacheManager::RewardIndex, {}) == REWARD_INDEX::EP) Start(showRewards());
}

void RewardBaseObj::OnClickRewards() {
    if (Accept()) Start(showRewards());
}

Routine RewardBaseObj::showRewards() {
    const auto busy = Take();
    co_await _rewards->Show();
}

void RewardBaseObj::OnClickDraw() {
    if (DataManager::IsGachaEnable() && Accept()) Start(draw());
}

Routine RewardBaseObj::draw() {
    auto busy = Take();
    const Net::CommandResult reply = co_await ApiManager::DoGacha();
    if (reply.HasError) co_return;
    co_await GachaCommon::SetupLocalData(WorkData::Work::Result().Mode().Tm2().DoGacha().GachaDisp());
    auto& show = GachaCommon::GetLocalPlayData();
    show.sceneResultAfter = SceneNames::kTM2Reward;
    show.modeDisp = GachaCommon::MODE_DISP::TOURNAMENT2;
    busy = {};
    RequestScene(SceneManager::Action::Ahead, SceneNames::kGachaPlay3d);
}

}    // namespace tm2
