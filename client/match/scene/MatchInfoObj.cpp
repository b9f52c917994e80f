/*
 * Fills the head of a match screen from the start and result information. ShowVersus and ShowScore
 * both go through show for the title and the two plates, then set all three centres, so either can
 * follow the other on the same object.
 */
#include "client/match/scene/MatchInfoObj.h"

#include "client/match/setup/MatchQueries.h"
#include "client/match/setup/ResultInfo.h"
#include "client/profile/TeamInfoObj.h"
#include "engine/ui/Text.h"

STORED(MatchInfoObj, background, CenterScore, CenterVS, CenterScorePK, teamInfoHome, teamInfoAway, _txtTitle, _txtScores, _txtScoresPK)

using namespace MatchDataManager;

void MatchInfoObj::show(std::string title, bool hasSides) {
    _txtTitle->SetText(title);
    // The title's parent is switched, so with an empty title everything under it disappears too.
    _txtTitle->Owner()->Parent()->SetActive(!title.empty());
    // teamInfoHome gets the player's own side even when he plays away; the side passed along tells
    // the plate which one it is.
    for (const auto& [plate, side] : {std::pair(teamInfoHome, startInfo.Left()), {teamInfoAway, startInfo.Right()}}) {
        const auto& team = startInfo.Team(side);
        plate->Show({.side = side, .teamName = team.teamName, .emblemId = team.emblemId, .badgeId = team.badgeId,
                     .textBottom = GetTextMatchInfoBottom(side), .isNPC = team.isNPC, .hasTitle = hasSides});
    }
}

void MatchInfoObj::ShowVersus(std::string title, bool hasSides) {
    show(std::move(title), hasSides);
    CenterVS->SetActive(true);
    for (const auto center : {CenterScore, CenterScorePK}) center->SetActive(false);
}

void MatchInfoObj::ShowScore(std::string title) {
    show(std::move(title), CurrentMode().tellsSides().score);
    const auto &left = resultInfo.Team(startInfo.Left()).teamStats, &right = resultInfo.Team(startInfo.Right()).teamStats;
    // at() throws if a list has fewer than its two texts.
    const auto write = [](const std::vector<Ref<Text>>& texts, int home, int away) { texts.at(0)->SetText(std::to_string(home)), texts.at(1)->SetText(std::to_string(away)); };
    write(_txtScores, left.uScore, right.uScore);
    write(_txtScoresPK, left.uPKMatchScore, right.uPKMatchScore);
    CenterVS->SetActive(false);
    CenterScore->SetActive(true);
    // One shoot-out goal on either side is enough to show its score; 0:0 is taken as no shoot-out.
    CenterScorePK->SetActive(left.uPKMatchScore || right.uPKMatchScore);
}
