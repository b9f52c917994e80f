/*
 * Writes the result information of both teams into two columns, chosen by left and right. SetUp
 * reads resultInfo, which has to be filled before, and the scorers that it lists stay invisible
 * until PlayScrollAnimation is called.
 */
#include "client/match/scene/totals/MatchNumbersObj.h"

#include "client/match/scene/totals/ScoreInfo.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

namespace MatchScene {

STORED(MatchNumbersObj, _ScoreInfoHome, _ScoreInfoAway, _TextsHome, _TextsAway)

using MatchDataManager::resultInfo, MatchDataManager::startInfo;

namespace {

// The order has to match that of the texts stored in the scene, since SetUp pairs them by index.
// With uShoot 12 and uShootInGoalMouth 5 the second one reads 12(5).
std::array<std::string, 10> textsOf(const DravoInterface::TeamStats& stats) {
    return {Format("{0}%", stats.uPossession), Format("{0}({1})", stats.uShoot, stats.uShootInGoalMouth), Format("{0}({1})", stats.uFoul, stats.uOffside),
            Format("{0}", stats.uCK), Format("{0}", stats.uFK), Format("{0}", stats.uPass), Format("{0}", stats.uCross), Format("{0}", stats.uPasscut),
            Format("{0}", stats.uTackle + stats.uChasing), Format("{0}", stats.uSave)};
}

}    // namespace

void MatchNumbersObj::SetUp() {
    const auto show = [](MatchDataManager::SIDE side, Ref<ScoreInfoScrollViewObj> scorers, const std::vector<Ref<Text>>& texts) {
        const auto& team = resultInfo.Team(side);
        scorers->Init(team.scoredPlayer);
        const auto values = textsOf(team.teamStats);
        // The shorter list sets the end: a scene with eight texts shows the first eight values.
        for (std::size_t i = 0; i < std::min(values.size(), texts.size()); ++i) texts[i]->SetText(values[i]);
    };
    show(startInfo.Left(), _ScoreInfoHome, _TextsHome);
    show(startInfo.Right(), _ScoreInfoAway, _TextsAway);
}

void MatchNumbersObj::PlayScrollAnimation() {
    _ScoreInfoHome->PlayScrollAnimation();
    _ScoreInfoAway->PlayScrollAnimation();
}

}    // namespace MatchScene
