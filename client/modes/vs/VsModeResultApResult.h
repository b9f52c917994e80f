// The points of a match: reason by reason, then the challenges of both players, times the stamina that was played for. They fill the
// meter, from level to level and from rank to rank, or empty it. The server has already counted them.
#pragma once

#include "client/modes/vs/Stadiums.h"

#include <map>

namespace engine { class CanvasGroup; class Sprite; class Text; class Texture; }
class StageAnimation;
class TapToSkip;
class VsModeResultRewardInfo;
class VsSeal;
class VsStadiumView;

// What one of the players was asked for.
class VsChallengePanel : public Component {
    COMPONENT(VsChallengePanel, Component)

    Ref<VsSeal> _seal;
    Ref<Text> _name, _ap;
    Ref<Object> _scarf, _clear, _failure;

    bool _isCleared = false;
    std::uint32_t _worth = 0;

public:
    Routine Setup(std::uint32_t challengeId, std::uint32_t ap, std::uint32_t scarves, bool isCleared);
    std::uint32_t Judge();                         // shows how it went, and tells the points that it brings
};

class VsModeResultApResult : public Component {
    COMPONENT(VsModeResultApResult, Component)

    Ref<CanvasGroup> _page;
    Ref<VsStadiumView> _stadium;
    Ref<Object> _objMaxLv, _objRankDown;
    Ref<Object> _row;                              // a reason with its points
    Ref<Object> _objLabelBonusChallenge;
    std::vector<Ref<VsChallengePanel>> _challenges;        // the player's own and the opponent's
    Ref<Text> _txtTotalAp, _txtFullBpMatchRate;
    Ref<Object> _objFooter;
    Ref<StageAnimation> _fullPower, _cheers, _levelUp, _rankUp;
    Ref<VsModeResultRewardInfo> _rewards;
    Ref<TapToSkip> _skip;

    struct Reason { Ref<Object> row; int ap; };
    std::vector<Reason> _reasons;
    std::map<std::uint32_t, std::pair<std::shared_ptr<Sprite>, std::shared_ptr<Texture>>> _ranks;    // pictures and emblems of those to come
    Stadiums::Standing _shown;
    int _total = 0;
    bool _isClosed = false;

    Routine allowSkip();                           // not right from the beginning
    void showTotal(int total);
    void showLevel();                              // and what follows from it
    Routine showReasons();
    Routine multiply(std::uint32_t bp);
    Routine count(std::uint32_t nextAp, std::uint32_t to);
    Routine lose();
    Routine win();
    Routine loadRanks(std::vector<Stadiums::Stretch> way);
    Routine reachLevel();
    Routine reachRank();

public:
    Routine Setup();
    Routine Play();
    void OnClickButtonOK();
};
