// The end of the cup: its best come in from the last of them up to the champion, and a newspaper tells of him. On its back it has everybody.
#pragma once

#include "client/modes/tm2/RankRows.h"

namespace engine { class Animator; class CanvasGroup; class Image; class Text; }
class CellGrid;

namespace tm2 {

class ResultPage;

class DaysResultChampObj : public Component {
    COMPONENT(DaysResultChampObj, Component)

    float _FadeInBlackSec = 0.5f, _SlideInSec = 0.5f, _FadeInWhiteDelaySec = 0.7f, _FadeOutNewsSec = 0.2f, _IntervalSec = 3, _RotateSec = 1, _rankingWaitSeconds = 1;
    std::size_t _RankNum = 10;

    Ref<CanvasGroup> _CanvasGroupHeader, _CanvasGroupNews;
    Ref<Image> _ImgBlack, _ImgWhite, _ImgFlag;
    Ref<Text> _TxtScore, _TxtTeamName;
    std::vector<Ref<Text>> _TxtMonths;                 // wherever its month stands
    Ref<Object> _Content, _Element;                    // a row, at the top and beside the screen
    Ref<Object> _ObjNews1, _ObjNews2, _pnlRankingEffect;
    Ref<Animator> _News;
    Ref<CellGrid> _all;

    std::vector<Ref<Object>> _Elements;                // the champion first
    std::vector<RankingUserWork> _users;

    Routine playNews(Ref<ResultPage> page);
    Routine turnPage();
    void fillRow(Ref<Object> row, int index) { row->Get<RankLineObj>()->Show(_users[std::size_t(index)], _users[std::size_t(index)].UserClubId()); }

public:
    Routine Setup();                                   // asks for the ranking, if all of this is due
    void SetUsers(std::vector<RankingUserWork> users);
    Routine SlideIn();
    Routine Play(Ref<ResultPage> page);
};

}    // namespace tm2
