// What both teams have done so far: who has scored, and ten numbers of each. Half time and the totals show it.
#pragma once

#include "client/Client.h"

namespace engine { class Text; }
class ScoreInfoScrollViewObj;

namespace MatchScene {

class MatchNumbersObj : public Component {
    COMPONENT(MatchNumbersObj, Component)

    Ref<ScoreInfoScrollViewObj> _ScoreInfoHome, _ScoreInfoAway;    // left and right, whoever plays at home
    std::vector<Ref<Text>> _TextsHome, _TextsAway;                 // possession, shots, fouls and so on

public:
    void SetUp();                                                  // of the result information
    void PlayScrollAnimation();                                    // the scorers are seen from then on
};

}    // namespace MatchScene
