#pragma once

#include "client/match/playback/MatchEventMan.h"

namespace match::panel {

// Each team brings a challenge to some matches, and both teams try both of them. This says who has done one, and who can't
// do it any more: the match AI tells of the first, goals and cards of the other.
class ChallengeWatch {
public:
    // Whose challenge it is comes second. One that was done may still be lost later.
    using Told = std::function<void(defines::Side who, defines::Side owner, bool isCleared)>;
    explicit ChallengeWatch(Told told);

private:
    void onCompleted(PlayerID player, defines::Side owner, int challengeId);
    void onCard(PlayerID player, CSDEF::PLAYER::WARNING card);
    void onScore(defines::Side scorer, int score);

    const Told _told;
    std::array<int, defines::SIDE_NUM> _yellowCards{};
    bool _isShootout = false;                          // its goals don't count
    std::vector<std::shared_ptr<const void>> _heard;
};

}    // namespace match::panel
