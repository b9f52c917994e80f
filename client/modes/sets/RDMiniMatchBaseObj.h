// A match of a set that isn't shown on the pitch: both captains, a bar that follows the match, goals when they fall, and its result. It is
// computed at once, and reported like any other.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/match/setup/ResultInfo.h"

namespace engine { class Image; class Slider; class Text; }
class CardView;
class ImageSelecter;
class TapToSkip;
class TweenManager;

class RDMiniMatchBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(RDMiniMatchBaseObj, Component)

    // In pairs: the player, then his rival.
    std::vector<Ref<CardView>> _icons;                 // the captains
    std::vector<Ref<Image>> _emblems;
    std::vector<Ref<Object>> _backs;                   // their sides of the screen
    std::vector<Ref<Text>> _endTimeScores, _PKScores;
    std::vector<Ref<TweenManager>> _goalPopups;
    std::vector<Ref<Object>> _goalMarks;               // stay on the track where a goal fell
    Ref<Object> _PKScoreObj;

    Ref<Text> _title;                                  // which match of the set
    Ref<Text> _statusText;                             // runs through its window
    Ref<Object> _statusMask;
    Ref<Slider> _progress;
    Ref<ImageSelecter> _progressImage;                 // who runs at its end
    Ref<TweenManager> _kickOffTween;
    Ref<Object> _resultAnimWin, _resultAnimLose;
    Ref<Object> _touchNextImage;                       // asks for a tap
    Ref<TapToSkip> _touchReceiver;

    std::array<Running, 2> _popping;                   // goals that are shown

    struct Goal { float progress; std::size_t team; };
    MatchDataManager::SIDE sideOf(std::size_t team) const;
    std::vector<Goal> goals() const;                   // as they fall

    void OnDestroyed() override;
    Routine play();
    Routine enter();
    Routine runMatch();
    Routine popupGoal(std::size_t team);
    Routine runStatus();
    Routine runMarker();
    Routine showEnd();

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    void OnAppearSceneEnd() override { Start(play()); }
    bool IsBusy() const override { return true; }      // no way leads back
    void OnClickBackButton() override {}
};
