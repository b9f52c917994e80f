/*
 * Shows what the match has earned the card and why: four graded values of the team, a running
 * total of EPP, a campaign's extra, and a film when the level has risen. Every number comes from
 * the reported end of the match, while the card's state before and after it is held by the base
 * class. prepare has to run before the rest, since it loads the level table that the gauge,
 * showLevel and levelFormat depend on. stageGains then plays the gains one after another, with the
 * gauge calling back into showLevel and the point counter, and leave picks the next scene.
 */
#include "client/modes/eleven/ElevenResult.h"

#include "client/assets/Assets.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/widgets/NumberPlate.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/match/setup/EpReward.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/TapToSkip.h"
#include "client/modes/eleven/ElevenMatch.h"
#include "client/modes/eleven/EpMedal.h"
#include "client/modes/ep/StrongBoxes.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Em.h"
#include "client/workdata/nodes/EndMatch.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;
using enum SceneManager::Action;
using TextResources::GetText;
using Tonvi::AudioManager::Play;

STORED(TBnxRewardReceiveBaseObj, _cardEppGauge, _medals, _medalTexts, _eppMax, _goalDiff, _memberNum, _totalCardLv, _avgRarity, _rank, _campaign, _popup, _rankText,
       _campaignIcon, _totalPoint, _levelUpFilm)

namespace {

auto result() { return MatchDataManager::reported.after.Result().Mode().Em().EndMatch(); }
auto reward() { return result().EppReward(); }

}    // namespace

std::uint64_t TBnxRewardReceiveBaseObj::userCardId() const { return reward().UserCardId(); }
int TBnxRewardReceiveBaseObj::totalGrade() const { return int(reward().EppTotalCalcGrade()); }

void TBnxRewardReceiveBaseObj::prepare() {
    constexpr std::uint32_t EPP_BONUS = 1;
    const auto epp = reward();
    // The order matters: setGrade gets the position as its index, 0 for the goal difference up to
    // 3 for the total card level.
    const CSDEF::EM::EPP_CALC_GRADE grades[]{epp.EppCalcGradeGoalDiff(), epp.EppCalcGradeAvgRarity(), epp.EppCalcGradeMemberNum(), epp.EppCalcGradeTotalCardLv()};
    for (std::size_t i = 0; i < std::size(grades); ++i) setGrade(i, int(grades[i]));
    showGoals(_goalDiff, epp.EppValueGoalDiff());
    showRarity(_avgRarity, epp.EppValueAvgRarity());
    _memberNum->SetText(Format("{0}/11", epp.EppValueMemberNum()));
    _totalCardLv->SetText(std::to_string(epp.EppValueTotalCardLv()));
    _rankText->SetText(Format(GetText("TXT_TB__00096"), TeamRooms::GradeText(totalGrade())));
    for (const auto& hidden : {_rank, _campaign, _popup}) hidden->SetActive(false);
    _totalPoint->SetDispNum(0);

    // Only the first campaign with a nonzero id and the bonus category is taken; once _campaignId
    // is set, the others are skipped. This also keeps the lines from being summed twice: lines of
    // 50 and 30 make _campaignValue 80.
    for (const auto id : WorkData::WorkUtil::GetUintValues(MatchDataManager::reported.after.Result().EndMatch().CampaignIds())) {
        if (_campaignId || !id || MasterData::Campaign[id].CampaignCat() != EPP_BONUS) continue;
        _campaignId = id;
        for (const auto line : epp.Campaigns()) _campaignValue += line.Value();
        ShowPicture(_campaignIcon, Assets::Load<Sprite>(TBElevenMatch::BUNDLE_SUB_PATH, Format("vs22_campaign_ico_{0:D5}", id)));
    }
    // The table must be filled before the gauge is set up, because levelFormat and highest read
    // its last key, which an empty map doesn't have.
    _eppLevels = CardUtil::GetEpLevelList(_after.CardId());
    _cardEppGauge->Setup(_before.Epp(), 0, _eppLevels, levelFormat());
    _cardEppGauge->LevelUp = {this, &TBnxRewardReceiveBaseObj::showLevel};
    _eppMax->SetActive(_before.EpLevel() >= highest());
}

// The {0} stays in the text for a later Format. With a highest level of 10 this gives
// "EPLv.{0}/10", which showLevel turns into "EPLv.3/10" for level 3.
std::string TBnxRewardReceiveBaseObj::levelFormat() const { return "EPLv.{0}/" + std::to_string(highest()); }

// The highest level has no next one: it stays as that of the level below.
void TBnxRewardReceiveBaseObj::showLevel(std::uint32_t level) {
    // With a highest level of 10, level 9 sets the medals from 9 upwards, while level 10 only
    // turns on _eppMax and leaves them untouched.
    if (level >= highest()) return _eppMax->SetActive(true);
    for (std::uint32_t i = 0; i < _medals.size(); ++i) {
        _medals[i]->Set(level + i);
        _medalTexts.at(i)->SetText(Format(levelFormat(), level + i));
    }
}

Routine TBnxRewardReceiveBaseObj::gain(std::uint64_t from, std::uint64_t points) {
    _cardEppGauge->Setup(from, points, _eppLevels, levelFormat());
    // Both runs count from the EPP before the match, so the campaign's run carries on where the
    // first one stopped: from 1000, with 300 and then 60 points, the number climbs to 300 and on
    // to 360. The min keeps the unsigned difference from wrapping if now is below the start.
    _cardEppGauge->Updated = {this, [this](std::uint64_t now) { _totalPoint->SetDispNum(std::int64_t(now - std::min<std::uint64_t>(now, _before.Epp()))); }};
    co_await _cardEppGauge->Play();
}

Routine TBnxRewardReceiveBaseObj::stageGains() {
    const std::uint64_t points = reward().EppTotalGetValue();
    _rank->SetActive(true);
    co_await gain(_before.Epp(), points);
    if (_campaignId && _campaignValue) {
        co_await Seconds(0.5);
        _campaign->SetActive(true);
        Play(SoundManager::SE_GC_EXP1);
        Play(SoundManager::SE_RM_FIRE01);
        co_await Seconds(0.5);
        // gain takes an unsigned count, in which a negative value would turn into a huge one,
        // hence the clamp.
        co_await gain(_before.Epp() + points, std::uint64_t(std::max(_campaignValue, 0)));
    }
    // Sets the exact sum, whatever the gauge reported last. Without a campaign _campaignValue is
    // still 0.
    _totalPoint->SetDispNum(std::int64_t(points) + _campaignValue);
    if (_before.EpLevel() < _after.EpLevel()) co_await celebrate();
}

Routine TBnxRewardReceiveBaseObj::celebrate() {
    constexpr float SOUND_DELAY = 0.2f;
    _popup->SetActive(true);
    if (co_await _levelUpFilm->Load(TBElevenMatch::BUNDLE_SUB_PATH, "Match_ani_elev_eplvup_vanim", "Match_ani_elev_eplvup_info")) {
        // The frames are numbered one above the level: a rise from 3 to 4 shows frames 4 and 5. If
        // the film can't be loaded, the popup closes without waiting for a tap.
        const int before = int(_before.EpLevel()) + 1, after = int(_after.EpLevel()) + 1;
        for (auto [clip, frame] : {std::pair{"eplv1", before}, {"eplv2", after}, {"eplv", after}, {"eplv1Num", before}, {"eplv2Num", after}})
            _levelUpFilm->ShowFrame(Format("_root.{0}", clip), frame);
        Play(SoundManager::SE_LEVEL_UP2, SOUND_DELAY);
        co_await _levelUpFilm->Play("epLvUpEnd", 2);
        co_await _popup->Get<TapToSkip>()->WaitForTap();
    }
    _popup->SetActive(false);
    co_await Seconds(0.5);
}

void TBnxRewardReceiveBaseObj::leave() {
    // Without a reward id the lottery is passed over. Otherwise its Option is set before the scene
    // changes and names the coin scene as the next one, so both ways meet there.
    if (!result().EpReward().Exists() || !result().EpReward().EpRewardId()) return go(Ahead, SceneNames::kTBCoinReward);
    EPRewardLottery::SwitchData.matchType = CSDEF::MATCH::TYPE::PLAY22;
    EPRewardLottery::Option = MatchDataManager::SceneInfo{SceneNames::kTBCoinReward, Ahead};
    go(Ahead, SceneNames::kEPRewardLottery);
}
