// What is played as a match is presented: an animation of its own for handicaps, for the tournament and for versus matches.
// Each is loaded by Init, out of sight, and plays once.
#pragma once

#include "client/match/setup/StartInfo.h"
#include "client/workdata/enums/Tm2.h"

namespace engine { class CanvasGroup; class ParticleSystem; class Text; class Vanim; }
class TweenManager;

class VanimMatchScreen : public Component {
    COMPONENT(VanimMatchScreen, Component)

    Ref<Object> matchScreenVanimObj;
    Ref<Vanim> _vanim;

public:
    Routine Init();
    void PlayVanim();
};

// How hard the opponent will be, in the tournament: his strength itself stays secret until the match is seen again.
class VanimMatchScreenTmGap : public Component {
    COMPONENT(VanimMatchScreenTmGap, Component)

    using GAP = CSDEF::TM2::MATCH_POWER_GAP;

    struct PanelGap {
        Ref<Object> obj;
        GAP gap{};                                 // NONE: that of matches that are seen again
        std::vector<Ref<ParticleSystem>> particlesBg, particlesFr;
        Ref<Text> textParam;
        Ref<TweenManager> tweenManager;
        RECORD(obj, gap, particlesBg, particlesFr, textParam, tweenManager)
    };

    Ref<CanvasGroup> canvasGroup;
    Ref<Text> textParamL;
    Ref<TweenManager> tweenManagerL, tweenManagerR, tweenManagerWhite;
    Ref<ParticleSystem> particleBomb;
    std::vector<PanelGap> listPanelGap;

public:
    void Init(std::uint32_t paramLeft, std::uint32_t paramRight, GAP gap);
    void PlayVanim();
};

// What both teams are asked for besides winning.
class VanimMatchScreenVsChallenge : public Component {
    COMPONENT(VanimMatchScreenVsChallenge, Component)

    using VsChallenge = MatchDataManager::VsChallenge;

    struct Side {
        Ref<Text> textFullBp, textName, textContent, textAp, textApItem;
        void SetUp(const VsChallenge& challenge, const char* name) const;
        RECORD(textFullBp, textName, textContent, textAp, textApItem)
    };

    Ref<Object> vanim;
    Side L, R;
    Ref<Object> objL;                              // all texts of the left side; those of the right one come with a tween
    Ref<TweenManager> tweenManagerR;
    Ref<Vanim> _vanim;

    void setMarks(const VsChallenge& left, const VsChallenge& right);
    void showRight();

public:
    Routine Init(VsChallenge challengeL, VsChallenge challengeR);
    void PlayVanim();
};
