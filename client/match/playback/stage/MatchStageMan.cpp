/*
 * Runs the pile of stages, one step of the top one a frame, and then moves skills, effects and
 * panels on by the same seconds. What a step returns lets the pile grow, shrink or swap its top;
 * once the pile is empty, the stage that was asked for next is taken. Retiring and aborting clear
 * the pile and take a stage of their own, but wait until a running step is over. A failure ends in
 * a message, an abort or a halt, depending on how far the match had come.
 */
#include "client/match/playback/stage/MatchStageMan.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/match/MatchResume.h"
#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchOption.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/presentation/MatchIndicatorMan.h"
#include "client/match/presentation/MatchResourceMan.h"
#include "client/match/presentation/MatchSoundMan.h"
#include "client/match/presentation/effects/MatchSkillMan.h"
#include "engine/anim/Animator.h"
#include "engine/effect/ParticleSystem.h"

namespace match::stage {

STORED(MatchStageMan)

namespace {

Ref<MatchStageMan> instance;

}    // namespace

Ref<MatchStageMan> MatchStageMan::Instance() { return instance; }

void MatchStageMan::OnCreated() {
    instance = this;
    effect::MatchEffectMan::Init();
    skill::MatchSkillMan::Init();
    const auto hub = MatchEventMan::GetInstance();
    // The listeners capture this, so OnDestroyed has to let go of them.
    _heard = {hub->OnHalfChanged.Listen([](defines::MatchHalf half) { SideEx::SetOffenseDir(half); }),
              hub->OnDialogForcedClosed.Listen([this] { _isRetireDialogActive = false; }),
              hub->OnOutOfPlayStarted.Listen([this](playback::OutOfPlayCause cause) {
                  if (cause != playback::OutOfPlayCause::MatchEnd) return;
                  _retire.reset();                     // what was played to its end can't be given up any more
                  if (_isRetireDialogShown) Util::ForcedCloseDialog();
              })};
}

void MatchStageMan::Begin() {
    PushStage("Init");
    // The store may lack this stage or the settings switch it off; then there is nothing to run,
    // and the speed stays as it is.
    if (_stages.empty()) return Fail();
    SetSpeed(playback::DefaultPlaybackSpeed());
}

// In each list the first text is the dialog's title and the others are lines of its message.
// WatchMode picks the list when the dialog opens.
void MatchStageMan::SetRetireTexts(std::vector<std::string> played, std::vector<std::string> watched) {
    _retireTexts = std::move(played);
    _watchRetireTexts = std::move(watched);
}

void MatchStageMan::OnDestroyed() {
    // Stages go first, as their Quit may still need listeners, skills and effects. Those two then
    // end in the reverse order of their Init.
    finishAllStages();
    _heard.clear();
    skill::MatchSkillMan::Quit();
    effect::MatchEffectMan::Quit();
    MatchIndicatorMan::Hide();
}

void MatchStageMan::OnPause(bool paused) {
    if (MatchEventMan::IsThere()) MatchEventMan::GetInstance()->InvokeApplicationPauseStateChanged(paused);
}

// ---- A frame -------------------------------------------------------------------------------------------------------

void MatchStageMan::OnUpdate() {
    // Only the first paused frame stops the animations. _paused notes that, so Resume starts them
    // again just if they were stopped.
    if (_pause && !std::exchange(_paused, true)) setAnimations(false);
    MatchTime::deltaTime = _pause ? 0 : World::Delta();
    MatchTime::time += MatchTime::deltaTime;
    // A negative speed counts as 0. At speed 2 a frame of 0.02 seconds gives 0.04, and in a pause
    // 0. Sound takes the real time instead, so neither holds it up.
    const double seconds = std::max(0.F, _speed) * MatchTime::deltaTime;
    const Ref<MatchStageMan> self = this;
    step(seconds);
    // The step may have ended in OnFinished or another callback that destroyed this object; no
    // member may be touched then.
    if (!self) return;
    skill::MatchSkillMan::UpdateDelta(seconds);
    effect::MatchEffectMan::UpdateDelta(seconds);
    panel::MatchPanelMan::UpdateDelta(float(seconds));
    sound::MatchSoundMan::UpdateDelta(World::RealDelta());
    MatchIndicatorMan::UpdateDelta(float(seconds));
}

void MatchStageMan::step(double seconds) {
    if (_halt) {
        finishAllStages();
        OnFinished();
        return;
    }
    if (IsPlaying) PlayingTime += seconds;
    if (_stages.empty()) take(_next);
    if (_stages.empty()) return;

    const auto top = _stages.back().stage;
    // True whenever the top isn't the one of the last frame, also when a stage is uncovered again.
    // Match objects are set up before the callback hears of the change.
    if (_lastTop != AnyRef(top)) {
        _lastTop = top;
        if (!top->IsLoading()) MatchResourceMan::SetupMatchObjects();
        if (const auto changed = std::exchange(_prevStageChanged, nullptr)) changed();
    }
    MatchEventMan::GetInstance()->InvokeScreenSizeChanged();
    stepStage(seconds);
}

// What a stage leaves over is made up for within four seconds.
void MatchStageMan::AddRemainStageDeltaTime(double seconds) {
    constexpr double RECOVERY_TIME = 4;
    if (seconds <= 0) return;
    _remain += seconds;
    // The rate comes from the whole debt, so each new remainder starts the four seconds afresh:
    // 0.2 seconds owed give a rate of 0.05.
    _remainRate = _remain / RECOVERY_TIME;
}

void MatchStageMan::stepStage(double seconds) {
    // At a rate of 0.05 a frame of 0.04 seconds pays 0.002, and the stage gets 0.042. The minimum
    // keeps the debt from falling below zero.
    const double paid = std::min(_remainRate * seconds, _remain);
    _remain -= paid;
    _time = {seconds + paid, 0};

    auto& entry = _stages.back();
    const auto stage = entry.stage;
    // While this is set, leave() only notes its request: a coroutine mustn't be destroyed while it
    // runs.
    _isStepping = true;
    const bool goesOn = entry.steps.Advance();
    _isStepping = false;
    if (const auto error = entry.steps.Error()) {
        try { std::rethrow_exception(error); } catch (...) { LogError(stage, "match stage"); }
        // Nothing may follow here, as Fail can empty the pile, and entry refers into it.
        return Fail();
    }
    if (_leaving) return leave(*std::exchange(_leaving, nullptr));
    AddRemainStageDeltaTime(_time.RemainDeltaTime);
    if (!goesOn) {
        // Once a loading stage has run to its end, Fail no longer shows its message but aborts or
        // halts.
        if (stage->IsLoading()) Initialized = true;
        pop();
    } else if (const auto result = entry.steps.Value(); result.What != StageResult::NONE) {
        // The result is a copy, so its id outlives the pop. If no stage can be made from it, push
        // ignores that, and after REPLACE the stage below goes on.
        if (result.What == StageResult::REPLACE) pop();
        push(MatchStage::CreateStage(result.ID, Owner()));
    }
    if (_stages.empty()) MatchResourceMan::HideMatchObjects();
}

// Before the match is seen the player is told why there is none. Later its result is missing, and the match scene knows
// what to do then.
void MatchStageMan::Fail() {
    // Only the first failure chooses the way out; later ones change nothing.
    if (std::exchange(_hasFailed, true)) return;
    MatchIndicatorMan::Hide();
    if (!Initialized) Start(tellFailure());
    else if (_abort) Abort();
    else Halt();
}

Routine MatchStageMan::tellFailure() {
    // The pile is cleared before the dialog opens, so the failed stages don't go on behind it.
    // Halt waits for the answer.
    finishAllStages();
    using Qm::TextResources::GetText;
    const auto room = Qm::SpinnerManager::MakeRoom();  // the line-ups may end meanwhile, and wait for the match
    co_await Qm::DialogManager::Instance()->Ask({.message = GetText("TXT_MATCH__LOAD_FAILED"), .title = GetText("TXT_MATCH__LOAD_FAILED_TITLE")});
    Halt();
}

// ---- The pile ------------------------------------------------------------------------------------------------------

void MatchStageMan::push(Ref<MatchStage> stage) {
    if (!stage) return;
    // Set before Init and Run, which may already read it.
    stage->Time = &_time;
    stage->Init();
    _stages.push_back({stage, stage->Run(), {}});
}

void MatchStageMan::pop() {
    if (_stages.empty()) return;
    // The entry is off the pile before Quit is called, so whoever looks at the pile from there no
    // longer finds it.
    auto entry = std::move(_stages.back());
    _stages.pop_back();
    if (entry.stage) {
        // An error in Quit is only logged, so that the stage is still destroyed. Its coroutine
        // goes first, as that may refer to the stage.
        try { entry.stage->Quit(); } catch (...) { LogError(entry.stage, "match stage"); }
        entry.steps = {};
        DestroyNow(entry.stage->Owner());
    }
    // Comes last, so it may put a new stage on the pile; during finishAllStages that one is popped
    // as well.
    if (entry.onPostStageFinished) entry.onPostStageFinished();
}

void MatchStageMan::finishAllStages() {
    while (!_stages.empty()) pop();
    MatchResourceMan::HideMatchObjects();
}

void MatchStageMan::take(std::optional<StageRequest>& slot) {
    if (!slot) return;
    // The slot is emptied first, so a request is used once, and one that is made meanwhile stays
    // in it.
    auto request = *std::exchange(slot, std::nullopt);
    const std::size_t before = _stages.size();
    PushStage(request.StageID);
    // PushStage may add nothing, which only the size tells. PrevStageChanged now waits until
    // step() sees the new top, PostStageFinished until the pop.
    if (_stages.size() > before) {
        _prevStageChanged = std::move(request.PrevStageChanged);
        _stages.back().onPostStageFinished = std::move(request.PostStageFinished);
        return;
    }
    for (const auto& heard : {request.PrevStageChanged, request.PostStageFinished}) if (heard) heard();    // there is none: it's over
}

void MatchStageMan::Retire() { leave(_retire); }
void MatchStageMan::Abort() { leave(_abort); }

void MatchStageMan::leave(std::optional<StageRequest>& request) {
    if (_isStepping) {                                 // the stage ends its step first
        // Keeps the slot's address, not its content. If Retire and Abort are both called within
        // one step, the later one counts.
        _leaving = &request;
        return;
    }
    _rejectsNextStage = true;                          // before the stages end: who hears of it may ask
    finishAllStages();
    // With an empty request the pile stays empty until step() finds something in _next.
    take(request);
    MatchResume::Clear();
}

// ---- Pause and speed -----------------------------------------------------------------------------------------------

void MatchStageMan::SetSpeed(float speed) {
    if (std::exchange(_speed, speed) != speed) MatchEventMan::GetInstance()->InvokePlaybackSpeedChanged(speed);
}

void MatchStageMan::Resume() {
    _pause = false;
    if (std::exchange(_paused, false)) setAnimations(true);
}

void MatchStageMan::setAnimations(bool run) {
    const auto root = MatchCommon::Common().RootTransform;
    if (!root) return;
    for (const auto animator : root->GetBelow<Animator>()) animator->SetSpeed(run ? 1 : 0);
    for (const auto particles : root->GetBelow<ParticleSystem>()) run ? particles->Play() : particles->Pause();
}

// ---- The back key --------------------------------------------------------------------------------------------------

bool MatchStageMan::OnBack() {
    // Panels get the key first. True means that it has been used.
    if (panel::MatchPanelMan::InvokeOnBack()) return true;
    return !_stages.empty() && _stages.back().stage->EnableBackKey && MatchOption::AllowBackKey() && ShowRetireDialog();
}

bool MatchStageMan::ShowRetireDialog() {
    // Empty once the match was played to its end, so no dialog opens then.
    if (!_retire) return false;
    const auto& config = MatchCommon::Common().Config;
    const auto setting = [&](const char* path) { return config ? config->GetString("", path) : ""; };
    const auto& texts = playback::WatchMode() ? _watchRetireTexts : _retireTexts;
    // Settings go before the texts. Without settings, texts T, A and B give the title T and a
    // message with A and B on a line each.
    std::string title = setting("match/dialog/retire/title"), message = setting("match/dialog/retire/message0");
    if (texts.empty() && message.empty()) return false;
    if (title.empty() && !texts.empty()) title = texts.front();
    if (!message.empty()) message = Qm::TextResources::GetText(message) + "\n";
    else for (std::size_t i = 1; i < texts.size(); i++) message += Qm::TextResources::GetText(texts[i]) + "\n";

    using Qm::DialogManager;
    _isRetireDialogShown = _isRetireDialogActive =
        DialogManager::Instance()->ShowDialog({.message = message, .templ = DialogManager::TemplateType::NoYes,
                                               .title = Qm::TextResources::GetText(title), .action = {this, &MatchStageMan::onRetireAnswered}});
    return _isRetireDialogShown;
}

void MatchStageMan::onRetireAnswered(int button) {
    _isRetireDialogShown = false;
    // A forced close has cleared the active flag by then, so an answer that comes after it doesn't
    // retire.
    if (std::exchange(_isRetireDialogActive, false) && button == 1) Retire();
}

}    // namespace match::stage
