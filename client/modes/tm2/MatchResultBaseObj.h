// After a match of the cup: what it was worth, line by line, whether it is one of the day's best, and whether the day is one of the three that
// count. Then presents, players to support, and back to the cup.
#pragma once

#include "client/modes/tm2/ResultPage.h"

namespace engine { class Animator; class CanvasGroup; class Image; class Text; }

namespace tm2 {

// Percent of the player's own points; without any the line is dim.
class MatchResultScoreGetBonusObj : public Component {
    COMPONENT(MatchResultScoreGetBonusObj, Component)

    Ref<Text> _TxtTitle, _TxtRate, _TxtEp;
    Ref<CanvasGroup> _line;
    Ref<Object> _check;

public:
    void Init(const std::string& titleId);
    Routine Play(std::uint32_t rate, std::uint32_t ep, std::string format);
};

// Three places, the best first. A new value pushes the lower ones down.
class MatchResultScoreUpdateObj : public Component {
    COMPONENT(MatchResultScoreUpdateObj, Component)

    Ref<CanvasGroup> _CanvasGroup;
    Ref<Text> _TxtTitle, _TxtTotal;
    std::vector<Ref<Text>> _TxtScores;
    std::vector<Ref<Object>> _RectScores, _ObjNews;
    Ref<Object> _ObjTotal;

public:
    struct Scores {
        std::array<std::uint32_t, 3> Prev{}, Next{};
        int IndexNew = -1;                             // none: there is nothing to show
        bool IsUpdate = false;                         // that place only has more now
    };
    Routine Play(std::string title, Scores scores);
    void Hide();
};

class MatchResultBaseObj : public ResultPage {
    COMPONENT(MatchResultBaseObj, ResultPage)

    Ref<Animator> _movie;
    Ref<Text> _txtResult;
    std::vector<Ref<Image>> _lines;                    // above and below it
    Ref<Object> _joy;                                  // after a victory
    Ref<CanvasGroup> _CanvasGroupWindow;
    Ref<Object> _RectGaugeUser, _RectPercent;
    Ref<Text> _TxtEpUser, _TxtEpRival, _TxtPercent, _TxtMatchEp, _TxtScore;
    std::vector<Ref<MatchResultScoreGetBonusObj>> _Bonuses;
    Ref<MatchResultScoreUpdateObj> _ScoreUpdate;

    Routine play();
    Routine playScore();
    Routine playGauge();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(play()); }
};

}    // namespace tm2
