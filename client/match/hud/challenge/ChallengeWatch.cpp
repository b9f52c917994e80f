/*
 * Turns events of the match into results for both challenges. Completions are passed on as they
 * come, while goals and yellow cards are held against the limits of both teams' challenges.
 * Nothing remembers what has been told, so a loss is told again with each further goal or card,
 * and the callback must bear that.
 */
#include "client/match/hud/challenge/ChallengeWatch.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/Pitch.h"

namespace match::panel {

using defines::Side;
using enum CSDEF::VS::CHALLENGE_CAT;

namespace {

// Calls back with the side whose challenge it is.
void eachLost(auto isLost, auto lose) {
    const auto& data = *MatchCommon::Common().Data;
    for (const auto owner : {Side::Home, Side::Away})
        if (isLost(data.GetChallengeData(data.TeamsData[std::size_t(owner)].ChallengeData.ID))) lose(owner);
}

}    // namespace

ChallengeWatch::ChallengeWatch(Told told) : _told(std::move(told)) {
    const auto hub = MatchEventMan::GetInstance();
    // The handlers capture this, so a watch mustn't be copied or moved. Its users build it in
    // place with emplace.
    _heard = {hub->OnChallengeCompleted.Listen([this](PlayerID player, Side owner, int id) { onCompleted(player, owner, id); }),
              hub->OnHomeScoreChanged.Listen([this](int score) { onScore(Side::Home, score); }),
              hub->OnAwayScoreChanged.Listen([this](int score) { onScore(Side::Away, score); }),
              hub->OnJudgeFoulCard.Listen([this](PlayerID player, CSDEF::PLAYER::WARNING card) { onCard(player, card); }),
              hub->OnPenaltyShootoutStarted.Listen([this] { _isShootout = true; })};
}

void ChallengeWatch::onCompleted(PlayerID player, Side owner, int challengeId) {
    _told(player.Side, owner, true);
    const bool isTaken = MatchCommon::Common().Data->GetChallengeData(ChallengeID(challengeId)).IsFasterWin;
    // With IsFasterWin one team's success ends the other's chance, so one event is told twice:
    // done for the player's side, lost for its opponent.
    if (isTaken) _told(SideEx::Reverse(player.Side), owner, false);
}

void ChallengeWatch::onCard(PlayerID player, CSDEF::PLAYER::WARNING card) {
    if (card != CSDEF::PLAYER::WARNING::YELLOW && card != CSDEF::PLAYER::WARNING::YELLOW2) return;
    const int count = ++_yellowCards[std::size_t(player.Side)];
    // Norma is the highest number still allowed: with 2, the second card passes and the third
    // loses the challenge.
    eachLost([&](const auto& challenge) { return challenge.Category == YELLOW_CARD_NUM && challenge.Norma < count; },
             [&](Side owner) { _told(player.Side, owner, false); });
}

void ChallengeWatch::onScore(Side scorer, int score) {
    if (_isShootout) return;
    // It's the side that let the goal in that loses. NO_LOST_POINT falls with the first goal,
    // LOST_POINT_NUM with a Norma of 1 at the second.
    eachLost([&](const auto& challenge) { return challenge.Category == NO_LOST_POINT ? score > 0 : challenge.Category == LOST_POINT_NUM && challenge.Norma < score; },
             [&](Side owner) { _told(SideEx::Reverse(scorer), owner, false); });
}

}    // namespace match::panel
