// After a match of the journey: for each challenge of the stage whether it's met, and since when. Then come the rewards.
#pragma once

#include "client/framework/scene/PlainScreen.h"

namespace engine { class Text; }
class StageAnimation;
class TweenManager;

class JourneyTheWorldResultChallenge : public Component {
    COMPONENT(JourneyTheWorldResultChallenge, Component)

    std::uint32_t _No = 0;                             // of the challenge
    Ref<Text> _TxtContent;
    std::vector<Ref<Object>> _looks;                   // by its state; a look may have tweens, and sparks below it

    enum State { NOT_CLEAR, ALREADY_CLEARED, NOW_CLEAR } _state = NOT_CLEAR;

public:
    void SetUp();
    Routine Play();
};

class JourneyTheWorldResultBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(JourneyTheWorldResultBaseObj, Component)

    Ref<Text> _txtStage;
    std::vector<Ref<JourneyTheWorldResultChallenge>> _dataChallenges;
    Ref<TweenManager> _tweenChallengesPanel;
    Ref<StageAnimation> _completeVanim;                // the reward for all challenges
    Ref<Text> _textNum;                                // in it
    Ref<Object> _ObjCompleteImage;
    Ref<Object> _ObjButtonOk;

    void onStage(const std::string& stage);
    Routine loadComplete();
    Routine play();
    void OnClickOk();

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    void OnAppearSceneEnd() override { Start(play()); }
    void OnClickBackButton() override { OnClickOk(); }
};
