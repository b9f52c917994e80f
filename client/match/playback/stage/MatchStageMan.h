// Runs a match: steps the stage on top, and keeps display, pause, speed and time of the match. The match scene puts the
// next stage on the pile, and says what lies there when the player gives up or the match fails.
//
//     const auto man = FindFirst<MatchStageMan>();
//     man->SetNextStage({"MatchPlayback", onStarted, onFinished});
//     man->ChangeStage();
#pragma once

#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/stage/MatchStage.h"

namespace match {

// The clock of all that moves in a match besides playback; it stands still in a pause.
struct MatchTime {
    static inline double time = 0, deltaTime = 0;
};

namespace stage {

struct StageRequest {
    std::string StageID;
    std::function<void()> PrevStageChanged = {};       // before its first step
    std::function<void()> PostStageFinished = {};      // when it has left the pile
};

class MatchStageMan : public Component {
    COMPONENT(MatchStageMan, Component)

public:
    static Ref<MatchStageMan> Instance();              // none while there is no match

    Event<> OnFinished;                                // the match is to go
    bool Initialized = false;                          // all is loaded

    void Begin();                                      // loads the match
    void Fail();                                       // it can't go on: the player hears of it, or it takes the abort road
    void SetRetireTexts(std::vector<std::string> played, std::vector<std::string> watched);    // ids: the title, then lines

    void SetNextStage(StageRequest request) { if (!_rejectsNextStage) _next = std::move(request); }    // taken when the pile is empty
    void SetRetireStage(StageRequest request) { _retire = std::move(request); }
    void SetAbortStage(StageRequest request) { _abort = std::move(request); }
    void ChangeStage() { finishAllStages(); }
    void PushStage(const std::string& id) { push(MatchStage::CreateStage(id, Owner())); }
    void Retire();                                     // the player gives up
    void Abort();                                      // the match can't go on
    void Halt() { _halt = true; }

    void Pause() { _pause = true; }
    void Resume();
    bool IsPaused() const { return _pause; }
    float Speed() const { return _speed; }
    void SetSpeed(float speed);
    void AddRemainStageDeltaTime(double seconds);      // that play is to catch up
    double PlayingTime = 0;                            // seconds, while IsPlaying
    bool IsPlaying = false;

    bool OnBack();                                     // false if nobody has a use for the back key
    bool ShowRetireDialog();
    bool HasLeft() const { return _rejectsNextStage; }    // given up, or aborted
    bool IsRetireDialogShown() const { return _isRetireDialogShown; }

private:
    struct Entry {
        Ref<MatchStage> stage;
        Steps<StageResult> steps;
        std::function<void()> onPostStageFinished;
    };

    std::vector<Entry> _stages;
    MatchStageDeltaTime _time;
    AnyRef _lastTop;
    std::function<void()> _prevStageChanged;
    std::optional<StageRequest> _next, _retire, _abort;
    std::optional<StageRequest>* _leaving = nullptr;   // asked for by the stage that runs
    std::vector<std::string> _retireTexts, _watchRetireTexts;
    bool _isStepping = false, _hasFailed = false;
    bool _halt = false, _rejectsNextStage = false, _pause = false, _paused = false;
    bool _isRetireDialogShown = false, _isRetireDialogActive = false;
    float _speed = 1;
    double _remain = 0, _remainRate = 0;               // time that stages left over, and how much of it each second brings back
    std::vector<std::shared_ptr<const void>> _heard;

    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override;
    void OnPause(bool paused) override;
    void step(double seconds);
    void stepStage(double seconds);
    void push(Ref<MatchStage> stage);
    void pop();
    void finishAllStages();
    void take(std::optional<StageRequest>& request);
    void leave(std::optional<StageRequest>& request);
    Routine tellFailure();
    void setAnimations(bool run);
    void onRetireAnswered(int button);
};

}    // namespace stage

}    // namespace match
