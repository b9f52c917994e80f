// What the tutorial's match explains, one thing after the other. Each part waits for its step and for a fitting moment, holds the
// match up while the player reads, and says which step comes next.
#pragma once

#include "client/match/playback/PlayerID.h"
#include "client/match/scene/EventManager.h"

namespace engine { class Text; }
class TweenManager;

namespace MatchScene {

class TutorialStepObj : public Component {
    COMPONENT(TutorialStepObj, Component)

    STEP_TUTORIAL _Step{};
    bool _isPlaying = true;                            // a half is seen
    bool _isFilm = false;                              // over which nothing can be explained: it may end in the dark

protected:
    bool IsPlaying() const { return _isPlaying; }
    Routine WaitForStep(STEP_TUTORIAL step);
    Answer<std::shared_ptr<void>> HoldMatch();         // as soon as a half is played, without a film: it stands still until this is let go of
    static std::shared_ptr<void> LookAt(match::PlayerID player);               // meanwhile, wherever the ball has gone; likewise

public:
    virtual void SetUp();                              // nothing of it is seen yet
    virtual Routine PlayTutorial() { co_return; }
};

// A text with whatever marks the thing that it's about.
class TutorialWindow : public Component {
    COMPONENT(TutorialWindow, Component)

    Ref<Text> _Text;
    Ref<TweenManager> _TweenManager;

public:
    Routine Show(std::string text);                    // until it is tapped
};

}    // namespace MatchScene
