// How a day of the cup has ended, and in the end the whole of it: who has won it is honoured, and everybody sees the final table. Each is shown once.
#pragma once

#include "client/modes/tm2/ResultPage.h"

namespace engine { class Animator; class Image; class Text; }
class StageAnimation;

namespace tm2 {

class DaysResultChampObj;
class RankTextObj;

class DaysResultBaseObj : public ResultPage {
    COMPONENT(DaysResultBaseObj, ResultPage)

    Ref<Animator> _Score;                              // the day and its points
    Ref<Text> _TxtTitle, _TxtScoreTotal;
    std::vector<Ref<Text>> _TxtScores;
    Ref<StageAnimation> _film;                         // tells when these appear:
    Ref<RankTextObj> _TxtRank;
    Ref<Object> _ObjRibbonTxt;

    Ref<Animator> _Final;                              // for the champion
    Ref<Image> _emblem;
    Ref<Text> _txtClubName, _txtUserName, _txtTotalScore;
    Ref<DaysResultChampObj> _Champ;

    void onFilm(const std::string& stage);
    Routine play();
    Routine playDay();
    Routine playChampion();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(play()); }
};

}    // namespace tm2
