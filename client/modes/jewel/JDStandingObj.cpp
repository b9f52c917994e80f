/*
 * Writes the player's rank, points and next reward into their labels, with a placeholder for what
 * is missing, and loads the reward's picture again only when another is needed.
 */
#include "client/modes/jewel/JDStandingObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/labels/SwitchRestValue.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/jewel/JDCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Jd.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/ui/Text.h"

STORED(JDStandingObj, _rankValue, _pointValue, _nextRewardIcon, _nextRewardRest)

void JDStandingObj::Show() {
    const auto duel = Qm::WorkData::Work::Mode().Jd();
    const auto user = duel.User();
    _rankValue->SetText(user.Rank() ? std::to_string(user.Rank()) : EventCommon::INVALID_RANK);
    _pointValue->SetText(user.Entered() ? std::to_string(user.Pt()) : EventCommon::INVALID_POINT);

    EventCommon::NextReward next;
    // In every other state next stays empty, which gives the placeholder and no picture.
    if (JDCommon::GetEventState() == EventCommon::State::Event) next = EventCommon::GetNextPlainPointRewardData(duel.TotalPtRewardGroupId(), user.Pt());
    _nextRewardRest->SetText(next.reward ? std::to_string(next.restPoint) : EventCommon::INVALID_POINT);
    const auto reward = next.reward.value_or(EventCommon::RewardData());
    // The same categories mean the same picture, so it can stay. Without a next reward the code
    // goes on, so that an old picture is cleared.
    if (next.reward && reward.IsCategoryEqual(_nextRewardData)) return;
    _nextRewardData = reward;
    using namespace Qm::TextureLoader;
    Qm::ShowPicture(_nextRewardIcon, next.reward ? IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3) : LoadPicture<Sprite>({}));
}
