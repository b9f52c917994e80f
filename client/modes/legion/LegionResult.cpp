/*
 * Shows what a match has earned and counts it over to the player's total. prepare() fills the
 * lines but keeps them hidden, and stageGains() then reveals them one by one and moves the points.
 * The two share _shown, _gained and _total, so prepare() has to run first. The reward is read from
 * the data reported after the match and the old total from the data before it, so the count starts
 * where the player stood.
 */
#include "client/modes/legion/LegionResult.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/TapToSkip.h"
#include "client/modes/legion/Legion.h"
#include "client/sound/LoopSound.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/EndMatch.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using Tonvi::AudioManager::Play;

STORED(LegionBonusRow, _values, _value, _point)
STORED(LegionRewardReceiveBaseObj, _goalDiff, _totalCardLv, _avgRarity, _base, _users, _items, _hours, _sum, _totalPoint)

namespace {

auto result() { return MatchDataManager::reported.after.Result().Mode().Legion().EndMatch(); }
std::string points(std::uint32_t number) { return Format(TextResources::GetText("TXT_LEGION__00078"), number); }

}    // namespace

void LegionBonusRow::Set(const std::string& value, const std::string& point) {
    // A line may come without a text for its value, but it needs one for its points.
    if (_value) _value->SetText(value);
    SetPoint(point);
    _values->SetActive(false);
}

// Apart from Set() so that the sum can change while it's counted down, without being hidden again.
void LegionBonusRow::SetPoint(const std::string& point) { _point->SetText(point); }

// The first card of the reward stands for all, and 0 means that there is none.
std::uint64_t LegionRewardReceiveBaseObj::userCardId() const {
    for (const auto card : result().ExpReward().UserCardIds()) return card.UserCardId();
    return 0;
}

int LegionRewardReceiveBaseObj::totalGrade() const { return int(result().ptReward().TotalGrade()); }

// What changes nothing isn't listed.
void LegionRewardReceiveBaseObj::setRate(Ref<LegionBonusRow> row, const std::string& value, std::uint32_t percent) {
    // A rate of 100 percent leaves the points as they are, so its line is hidden and kept out of
    // _shown, where it would cost a pause. A rate of 150 reads +50%, and one of 80 reads -20%.
    constexpr int WHOLE = 100;
    row->Owner()->SetActive(percent != WHOLE);
    if (percent == WHOLE) return;
    row->Set(value, Format("{0:+#;-#}%", int(percent) - WHOLE));
    _shown.push_back(row);
}

void LegionRewardReceiveBaseObj::prepare() {
    // The choice of a chance item was for the match just played, so it's reset before the next
    // one.
    LegionCommon::Item = {};
    const auto reward = result().ptReward();
    const CSDEF::LEGION::END_MATCH_GRADE grades[]{reward.GoalDiffGrade(), reward.AvgRarityGrade(), reward.TotalCardLvGrade()};
    for (std::size_t i = 0; i < std::size(grades); ++i) setGrade(i, int(grades[i]));
    showGoals(_goalDiff, reward.GoalDiffValue());
    showRarity(_avgRarity, reward.AvgRarityValue());
    _totalCardLv->SetText(std::to_string(reward.TotalCardLvValue()));
    _gained = reward.TotalPt();
    _total = MatchDataManager::reported.before.Mode().Legion().User().TotalPt();
    _base->Set(TeamRooms::GradeText(totalGrade()), points(reward.TotalGradeValue()));
    // Assigned, not added, so lines from an earlier call are dropped. The order here is that of
    // the reveal, with the sum last.
    _shown = {_base};
    setRate(_users, std::to_string(reward.MemberNum()), reward.MemberNumBonusRate());
    setRate(_items, std::to_string(reward.ChanceItemNum()), reward.ChanceItemBonusRate());
    setRate(_hours, "", reward.BonusTimeBonusRate());
    _sum->Set("", points(_gained));
    _shown.push_back(_sum);
    _totalPoint->SetText(points(_total));
}

void LegionRewardReceiveBaseObj::showCount(std::uint32_t counted) {
    // What leaves the sum enters the total: with 300 gained on top of 1000, a count of 120 shows
    // 180 and 1120. The count must not exceed _gained, or the unsigned difference wraps.
    _sum->SetPoint(points(_gained - counted));
    _totalPoint->SetText(points(_total + counted));
}

// The points go over to the total. Who taps doesn't wait for all of them.
Routine LegionRewardReceiveBaseObj::stageGains() {
    constexpr double POINT_PER_SEC = 1000, NON_SKIPPABLE_TIME = 1;
    co_await Seconds(1.5);
    for (const auto& row : _shown) {
        row->Reveal();
        Play(SoundManager::SE_CARD_GET);
        co_await Seconds(1);
    }
    co_await Seconds(0.5);
    {
        const LoopSound sound(SoundManager::SE_LEVEL_GUAGE_LOOP);
        const auto skip = Owner()->Get<TapToSkip>();
        const double begin = World::Time();
        // 2500 points take 2.5 seconds, and a tap can cut that short once the first second has
        // passed. The condition also keeps the count below _gained.
        for (double passed = 0; passed * POINT_PER_SEC < _gained && !skip->IsAsked(); passed = World::Time() - begin) {
            if (passed > NON_SKIPPABLE_TIME && !skip->IsAllowed()) skip->Allow(true);
            showCount(std::uint32_t(passed * POINT_PER_SEC));
            co_await NextFrame;
        }
        skip->Allow(false);
        // The last frame stopped short of the end, by time or by tap, so the exact result is set
        // here.
        showCount(_gained);
    }
    co_await Seconds(0.5);
}

void LegionRewardReceiveBaseObj::leave() { go(SceneManager::Action::Follow, SceneNames::kLegionTop); }
