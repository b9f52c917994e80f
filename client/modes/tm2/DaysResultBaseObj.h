// How a day of the cup has ended, and in the end the whole of it. Each is shown once.
#pragma once

#include "client/modes/tm2/ResultPage.h"

namespace engine { class CanvasGroup; class Text; }

namespace tm2 {

class RankUserPanelObj;

class DaysResultBaseObj : public ResultPage {
    COMPONENT(DaysResultBaseObj, ResultPage)

    Ref<Object> _day, _final;                          // pages
    Ref<Text> _TxtTitle, _TxtRank, _TxtScoreTotal, _TxtOwnRank;
    std::vector<Ref<Text>> _TxtScores;
    std::vector<Ref<RankUserPanelObj>> _rows;          // the champion first
    Ref<Object> _confetti, _champion;                  // it's the player himself

    Routine play();
    Routine playDay(std::uint32_t day);
    Routine playFinal();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(play()); }
};

}    // namespace tm2
