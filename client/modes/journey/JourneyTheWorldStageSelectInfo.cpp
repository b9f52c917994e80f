/*
 * Fills the panel that describes one stage. Cost, rewards and the wording of the challenges come
 * from the master data, while what has been achieved comes from the work data. The same panel is
 * filled again for each stage that is opened, so texts without a new value are emptied. The star
 * effects are switched apart from this, by ChangeStarEffectOn, as they follow the movement of the
 * panel and not its contents.
 */
#include "client/modes/journey/JourneyTheWorldStageSelectInfo.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/Challenges.h"
#include "client/master/MasterData.h"
#include "client/master/RewardGroups.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Stage.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Jw.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(JourneyTheWorldStageSelectInfo, _txtWorld, _txtStageNo, _txtGp, _imsMissions, _txtMissions, _objStarsOn, _objStarEffects, _objComplete, _objCompleteItemGet,
       _objWinItemGet, _imgCompItem, _imgWinItem, _txtCompleteItemNum, _txtWinItemNum)

using namespace Qm;
using TextResources::GetText;

static void showReward(std::uint32_t group, Ref<Image> icon, Ref<Text> number) {
    const auto rewards = RewardGroups::Of(group);
    // A group without rewards goes on with a default RewardData and an empty number, so the number
    // of the stage shown before doesn't remain.
    const auto reward = rewards.empty() ? EventCommon::RewardData() : EventCommon::RewardData::Of(rewards.front());
    number->SetText(rewards.empty() ? "" : Format("x{0}", reward.Num));
    ShowPicture(icon, TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3, {.isLarge = false}));
}

void JourneyTheWorldStageSelectInfo::SetStageSelectInfo(JourneyTheWorldDataManager::Spot spot) {
    const auto stage = WorkData::Work::Mode().Jw().Worlds()[spot.world].Stages()[spot.stage];
    // A stage that the work data doesn't have leaves the panel as it was.
    if (!stage.Exists()) return;
    const auto row = MasterData::JwStage[spot.StageRow()];
    _txtWorld->SetText(Format(GetText("TXT_JW__00002"), spot.world));
    _txtStageNo->SetText(Format(GetText("TXT_JW__STAGE"), spot.stage));
    _txtGp->SetText(std::to_string(row.ConsumeGp()));
    _objComplete->SetActive(stage.IsChallengeCompClear());
    _objCompleteItemGet->SetActive(stage.IsChallengeCompClear());
    _objWinItemGet->SetActive(stage.IsClear());
    showReward(row.ChallengeCompRewardGroupId(), _imgCompItem, _txtCompleteItemNum);
    showReward(row.FirstClearRewardGroupId(), _imgWinItem, _txtWinItemNum);
    // The lists run side by side, and _txtMissions sets the count: the stars and the images must
    // have at least as many entries. Entry 0 belongs to challenge 1.
    for (std::size_t i = 0; i < _txtMissions.size(); ++i) {
        const bool isMet = stage.Challenges()[i + 1].Value();
        _objStarsOn[i]->SetActive(isMet);
        _imsMissions[i]->SetValue(isMet);
        // Emptied first, since the loop below writes only the challenges that the group really
        // has.
        _txtMissions[i]->SetText("");
    }
    // Goes through the whole table and picks the rows of this stage's group. Challenge 3 lands in
    // _txtMissions[2]; number 0, or one above the count of texts, has no line and is left out.
    for (const auto challenge : MasterData::JwChallenge)
        if (const std::size_t no = challenge.ChallengeNo(); challenge.ChallengeGroupId() == row.ChallengeGroupId() && no && no <= _txtMissions.size())
            _txtMissions[no - 1]->SetText(ChallengeText(challenge));
}

void JourneyTheWorldStageSelectInfo::ChangeStarEffectOn(bool bOn) { for (auto& effect : _objStarEffects) effect->SetActive(bOn); }
