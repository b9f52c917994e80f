/*
 * Shows the player's scores, either in short with the next reward for a best score, or as a result
 * with a row for each day. DialogResultObj builds on DialogScoreObj: its Setup runs the base one
 * first and then adds the rank and the rows, which fill themselves through Init. All of it comes
 * from data already at hand, so there is no Fill.
 */
#include "client/modes/tm2/dialogs/DialogScoreObj.h"

#include "client/common/rewards/RewardLabel.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/modes/tm2/Requests.h"
#include "client/modes/tm2/RewardTables.h"
#include "client/workdata/nodes/Common.h"
#include "engine/text/Format.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

#include <numeric>

using namespace Qm;

namespace tm2 {

STORED(DialogScoreObj, _TxtScores, _TxtScoreTotal, _TxtScoreBest, _TxtScoreNext, _TxtRewardNumNext, _ImgRewardNext, _ObjRewardNext)
HANDLERS(DialogScoreObj, OnClickReward)
STORED(DialogResultElementObj, _TxtDay, _TxtScore, _txtScores, _focus)
STORED(DialogResultObj, _list, _ObjElement, _txtRank)

Routine DialogScoreObj::Setup() {
    const auto scores = DataManager::GetScores();
    // GetScores has to give at least as many values as the layout has texts.
    for (std::size_t i = 0; i < _TxtScores.size(); ++i) _TxtScores[i]->SetText(std::to_string(scores[i]));
    _TxtScoreTotal->SetText(std::to_string(DataManager::GetScoreTotal()));

    const std::uint32_t best = DataManager::GetBestScore();
    _TxtScoreBest->SetText(std::to_string(best));
    const auto rewards = RewardFacade::GetBestScore(DataManager::GetModeWork().BestEpHiScoreRewardGroupId());
    // Takes the first reward that starts above the best score, so they have to come in ascending
    // order. With starts at 1000, 2000 and 3000, a best score of 2000 leads to 3000: an equal one
    // counts as reached.
    const auto next = std::ranges::find_if(rewards, [=](auto& reward) { return reward.RangeStart > best; });
    _ObjRewardNext->SetActive(next != rewards.end());
    if (next == rewards.end()) co_return;
    _TxtScoreNext->SetText(std::to_string(next->RangeStart));
    _TxtRewardNumNext->SetText(std::to_string(next->Rewards.front().Num));
    RewardLabel::ShowIcon(_ImgRewardNext, next->Rewards.front());
}

void DialogScoreObj::OnClickReward() {
    // A refused tap leaves RewardIndex as it was.
    if (leaveFor(SceneNames::kTM2Reward)) CacheManager::RewardIndex = REWARD_INDEX::EP;
}

void DialogResultElementObj::Init(std::uint32_t position, std::uint32_t day) {
    std::array<std::uint32_t, 3> scores{};
    std::size_t count = 0;
    // Takes the first three in the order they come, without sorting; missing ones stay 0. The day
    // is the key of the results, while position is only the number in the title.
    for (const auto score : DataManager::GetModeWork().FixedDailyResults()[day].EpHiScores())
        if (count < scores.size()) scores[count++] = score.Value();
    const std::uint32_t sum = std::accumulate(scores.begin(), scores.end(), 0u);
    _TxtDay->SetText(Format(TextResources::GetText("TXT_TM__00256"), position));
    // A day without points shows dashes as its sum and no focus, but its single scores still read
    // 0.
    _TxtScore->SetText(sum ? std::to_string(sum) : "---");
    for (std::size_t i = 0; i < _txtScores.size(); ++i) _txtScores[i]->SetText(std::to_string(scores[i]));
    _focus->SetActive(sum);
}

Routine DialogResultObj::Setup() {
    // If there is no next reward, the base Setup returns early, but that ends only its own
    // routine: the rank and the days still follow.
    co_await DialogScoreObj::Setup();
    const std::uint32_t rank = DataManager::GetModeWork().User().Rank();
    _txtRank->SetText(rank ? std::to_string(rank) : "---");
    std::uint32_t position = 0;
    for (const std::uint32_t day : DataManager::GetDays(STAGE::FINAL_FN)) {
        const auto row = Spawn(*_ObjElement->Owner(), _list->Content());
        row->Get<DialogResultElementObj>()->Init(++position, day);
        row->SetActive(true);
    }
}

}    // namespace tm2
