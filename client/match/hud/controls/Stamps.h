// Stamps that those who watch a match send one another: ours come in at the left, all others at the right. Newer ones push
// the older ones up.
#pragma once

#include "client/match/playback/PlayerID.h"

#include <deque>

namespace engine {
class Blueprint;
}

namespace match::panel {

class MatchPanelStampComponent : public Component {
    COMPONENT(MatchPanelStampComponent, Component)

    Ref<Object> Label;                                 // who sent it; not on our own
    Ref<Object> Visual;                                // what shrinks in the end
    float EndTime = 2.6f, EpilogTime = 0.25f;          // seconds at its full size, and in which it shrinks
    float SmoothTime = 0.1f;

    void OnUpdate() override;
    void OnPlaySE(std::string label);

    double _startTime = 0;
    Vec3 _velocity;
    float _goalY = 0;

public:
    void Begin(bool isOurs);
    void RiseBy(float distance) { _goalY += distance; }
    void StartFadeOut();
    void Finish() { Owner()->SetActive(false); }
};

class MatchPanelStampPanelComponent : public Component {
    COMPONENT(MatchPanelStampPanelComponent, Component)

    std::shared_ptr<Blueprint> StampBlueprint;
    float MoveUpYFirst = 84, MoveUpY = 60;             // to the second place, and to each after that

    struct Request { double startTime; UserID account; StampID stamp; };
    using Stamp = Ref<MatchPanelStampComponent>;

    void OnCreated() override;
    void OnUpdate() override;
    void onReceived(double time, UserID sender, StampID stamp);
    void showStamp(const Request& request);
    Stamp take();

    std::array<std::vector<Stamp>, 2> _shown;          // ours, all others'; the newest first
    std::vector<Stamp> _all;
    std::vector<Request> _pending;                     // until play comes to their times, in that order
    std::deque<Request> _due;
    double _queueStartTime = 0, _pause = 1;            // between two that were late
    int _popped = 0;
};

// The button that opens the list of stamps.
class MatchPanelStampSenderComponent : public Component {
    COMPONENT(MatchPanelStampSenderComponent, Component)

    void OnCreated() override;
    void OnDispClicked();

    bool _isInitialized = false;

public:
    bool IsInitialized() const { return _isInitialized; }
};

}    // namespace match::panel
