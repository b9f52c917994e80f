// After a match of the cup: what it was worth, line by line, whether it is one of the day's best, and whether the day is one of the three that
// count. Then presents, players to support, and back to the cup.
#pragma once

#include "client/modes/tm2/ResultPage.h"

namespace Qm::WorkData { template <class T> struct WorkNodeDic; }
namespace Qm::WorkData::Result::Common { struct RewardPopupWork; }
namespace engine { class CanvasGroup; class Image; class ParticleSystem; class Text; }
class StageAnimation;

namespace tm2 {

// Percent of the player's own points, given or, in red, taken away. It comes in from the right; without any it's dim.
class MatchResultScoreGetBonusObj : public Component {
    COMPONENT(MatchResultScoreGetBonusObj, Component)

    Ref<Text> _TxtTitle, _TxtRate, _TxtEp;
    Ref<CanvasGroup> _row;
    Ref<Object> _check;
    bool _isLoss = false;

public:
    void Init(const std::string& titleId, bool isLoss);
    Routine Play(std::uint32_t rate, std::uint32_t ep);
};

// Who had more of the points. Without a bonus for it the gauge goes out again.
class MatchResultScoreGetGaugeObj : public Component {
    COMPONENT(MatchResultScoreGetGaugeObj, Component)

    Ref<Object> _RectGaugeUser, _RectGaugeRival, _RectPercent, _ball;
    Ref<ParticleSystem> _sparks;
    Ref<CanvasGroup> _bars;
    Ref<Image> _ImgWhite;
    Ref<Text> _TxtEpUser, _TxtEpRival, _TxtPercent;

public:
    Routine Play(std::uint32_t epUser, std::uint32_t epRival, std::uint32_t rate, bool hasBonus);
};

// Three places, the best first. A new value pushes the lower ones down.
class MatchResultScoreUpdateObj : public Component {
    COMPONENT(MatchResultScoreUpdateObj, Component)

    Ref<CanvasGroup> _CanvasGroup;
    Ref<Text> _TxtTitle, _TxtTotal;
    std::vector<Ref<Text>> _TxtScores;
    std::vector<Ref<Object>> _RectScores, _ObjNews;    // each within its place, where it comes to rest
    Ref<Object> _rest, _ObjTotal;                      // all that moves; the sum

    Routine replaceNumber(Ref<Text> text, std::uint32_t value, float delay);

public:
    struct Scores {
        std::array<std::uint32_t, 3> Prev{}, Next{};
        int IndexNew = -1;                             // none: there is nothing to show
        bool IsUpdate = false;                         // that place only has more now

        void Insert(std::uint32_t score);              // where it belongs; the lowest one falls out. An equal one stays above it
    };
    void Hide();
    Routine Play(std::string title, Scores scores);
    Routine SlideOut();
};

class MatchResultBaseObj : public ResultPage {
    COMPONENT(MatchResultBaseObj, ResultPage)

    using RewardPopups = Qm::WorkData::WorkNodeDic<Qm::WorkData::Result::Common::RewardPopupWork>;

    Ref<StageAnimation> _film;
    Ref<Object> _joy, _light;                          // after a victory; over the sum, when it's there
    Ref<CanvasGroup> _CanvasGroup, _CanvasGroupWindow; // all points; the window that has them
    Ref<Text> _TxtMatchEp, _TxtScore;
    Ref<MatchResultScoreGetGaugeObj> _Gauge;
    std::vector<Ref<MatchResultScoreGetBonusObj>> _Bonuses;
    Ref<MatchResultScoreUpdateObj> _ScoreUpdate;

    Routine play();
    Routine tellPoints();
    Routine playFilm();
    Routine playScore();
    Routine playBest(std::string title, MatchResultScoreUpdateObj::Scores scores, RewardPopups rewards);

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(play()); }
};

}    // namespace tm2
