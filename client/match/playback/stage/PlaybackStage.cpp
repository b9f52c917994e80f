// Plays one half. What interrupts play is shown as its record says: the screen goes dark, other stages lie on top of this
// one for a while, and play goes on.
#include "client/match/MatchResume.h"
#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchConfig.h"
#include "client/match/playback/MatchOption.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/record/ReplayData.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/playback/stage/MatchSyncMan.h"
#include "client/match/presentation/MatchIndicatorMan.h"
#include "client/match/presentation/MatchResourceMan.h"
#include "client/match/presentation/MatchSoundMan.h"

namespace match::stage {

using panel::MatchPanelMan, panel::PanelLayer;
using playback::DemoStage;
using sync::MatchSyncMan::Busy, sync::MatchSyncMan::StartSync;
namespace Sound = sound::MatchSoundMan;

namespace {

struct MatchStagePlaybackConfig : MatchStageConfig {
    std::string GoalStage, FoulStage, OffsideStage, MemberChangeStage, InjuryStage, SyncStage, PenaltyShootoutStage, GoalMissStage;
    float FadeOutTime = 0.3F, FadeInTime = 0.3F;
    std::vector<std::string> HUD;
    std::vector<PanelLayer> VisibleCtrlLayers;         // that are hidden while play is interrupted
    int SyncStageChangeCount = 0;                      // after so many demos two who watch wait for each other; 0: never
    RECORD_ON(MatchStageConfig, GoalStage, FoulStage, OffsideStage, MemberChangeStage, InjuryStage, SyncStage, PenaltyShootoutStage,
              GoalMissStage, FadeOutTime, FadeInTime, HUD, VisibleCtrlLayers, SyncStageChangeCount)
};

constexpr sound::MatchCheerID KICKOFF_CHEER{15}, PLAY_CHEER{2}, TIMEUP_CHEER{1}, PLAY_CHEERS[]{{3}, {4}, {6}, {7}, {8}};

}    // namespace

// Run goes round between play and demos. While no demo is asked for, it moves playback by the time
// of the step; otherwise demoOf turns the demo into a set of flags, and Run works through them in
// a fixed order, with the screen dark, until a kick-off fades it in again.
class PlaybackStage : public ConfiguredStage<MatchStagePlaybackConfig> {
    COMPONENT(PlaybackStage, MatchStage)

    // What is done about an interruption.
    struct Demo {
        // If it's empty, no stage is pushed, and the demo doesn't count towards the next sync.
        std::string stage = {};
        // A Demo without flags only stops play and lets it go on. A flag that is off skips its
        // step in Run, so a new flag needs a place in that order.
        bool fadesOut = false, fadesIn = false, syncs = false, hidesHUD = false, changesSound = false, returnsSound = false;
        bool stopsCheers = false, clearsFouls = false, clearsInjuries = false, waitsForSetup = false, changesMembers = false,
             syncsMatch = false;
        std::function<void()> startMusic = {};         // once the screen is dark
    };

    int _stageChangeCount = 0;
    bool _returnsSound = false;                        // once play goes on, however much is shown until then
    HubEvent<playback::OutOfPlayCause>::Hold _heard;

    static playback::MatchPlayback& man() { return *MatchCommon::Common().PlaybackManager; }
    static stats::MatchStats& board() { return *MatchCommon::Common().Stats; }

    // More than a look into a table: it counts member changes, moves players in the replay and
    // ends a resume. Call it once for each demo.
    Demo demoOf(DemoStage stage);
    void correctOffsidePlayers();

public:
    void Init() override;
    Steps<StageResult> Run() override;
    void Quit() override;
};

STORED(PlaybackStage)

namespace {

const bool KNOWN = AddStage<MatchStagePlaybackConfig, PlaybackStage>();

}    // namespace

// The second half goes on with the display of the first.
void PlaybackStage::Init() {
    // IsFinished is still set from the half before, as Run clears it only later.
    if (!man().IsFinished) man().CreateHUD(_config->HUD, _config->VisibleCtrlLayers);
    _heard = MatchEventMan::GetInstance()->OnOutOfPlayStarted.Listen([this](playback::OutOfPlayCause cause) {
        using enum playback::OutOfPlayCause;
        if (cause == MatchEnd) Sound::StopBGM();
        // Nothing here turns the back key on again.
        if (cause == MatchEnd || cause == Timeup1stHalf) EnableBackKey = false;
    });
}

void PlaybackStage::Quit() {
    // Gives up the listener, whose lambda holds a pointer to this stage.
    _heard = nullptr;
    MatchIndicatorMan::Hide();
    man().SetHUDVisible(false);
}

// Without skipping all of it; while skipping what the match can't do without.
PlaybackStage::Demo PlaybackStage::demoOf(DemoStage stage) {
    const bool isSeen = !man().Skip();
    // While skipping this gives an empty Demo. What a case sets afterwards still holds, so a
    // skipped foul still clears its cards.
    const auto shown = [&](const std::string& id) {
        return isSeen ? Demo{.stage = id, .fadesOut = true, .syncs = true, .hidesHUD = true, .changesSound = true, .returnsSound = true} : Demo();
    };
    Demo demo;
    switch (stage) {
        using enum DemoStage;
        case KickOff: return {.fadesIn = true, .changesMembers = !board().MemberChanges.empty()};    // whose demo another one cut short
        case Goal:
            demo = {.stage = _config->GoalStage, .fadesOut = true, .syncs = true, .hidesHUD = true, .changesSound = true, .returnsSound = true,
                    .stopsCheers = true};
            // The goal's stage is pushed even while skipping; only the music depends on its being
            // seen.
            if (isSeen) demo.startMusic = [] { Sound::PlaySEBGM("bgm_replay_01"); };
            return demo;
        case Foul:
            demo = shown(_config->FoulStage);
            demo.stopsCheers = demo.clearsFouls = true;
            return demo;
        case NoCardFoul: return {.fadesOut = isSeen, .syncs = isSeen};
        case Injury:
            demo = shown(_config->InjuryStage);
            demo.stopsCheers = demo.clearsInjuries = true;
            return demo;
        case MemberChange:
            // Counts skipped changes as well.
            board().MemberChangeInvoked++;
            demo = shown(_config->MemberChangeStage);
            demo.syncsMatch = demo.changesMembers = true;
            return demo;
        case Offside:
            if (isSeen) correctOffsidePlayers();
            return shown(_config->OffsideStage);
        case Timeup1stHalf: case Timeup2ndHalf:
            // Runs after this method has returned, so it has its own copy of the stage. The music
            // changes when the screen is dark.
            return {.fadesOut = true, .startMusic = [stage] {
                if (stage == Timeup1stHalf) Sound::PlayBGM(MatchCommon::Common().MatchConfig->BGMData.HalfTimeBGMType);
                else Sound::StopBGM();
                Sound::StopCheer(TIMEUP_CHEER);
            }};
        case PenaltyShootout: return {.stage = _config->PenaltyShootoutStage, .fadesOut = true, .syncs = true, .hidesHUD = true};
        case GoalMiss:
            demo = shown(_config->GoalMissStage);
            demo.stopsCheers = true;
            return demo;
        case SceneEnd: return {.fadesOut = isSeen};
        case Resume:
            MatchResume::EndResume();
            return {.clearsFouls = true, .clearsInjuries = true, .waitsForSetup = true, .changesMembers = true};
        default: return {};
    }
}

// In the replay the one who was offside stands behind the line, and his mates don't.
void PlaybackStage::correctOffsidePlayers() {
    const auto& stats = board();
    const PlayerID offside = stats.OffsidePlayer;
    // Without a replay or a valid player there is nobody to put right.
    if (!man().ReplayData() || !offside.IsValid()) return;
    const float way = SideEx::OffenseDir(offside.Side).x;
    for (PlayerID id{offside.Side, 0}; id.No < defines::MEMBER_NUM; id.No++) {
        if (!board().FindNamedObject(Util::PlayerName(id))) continue;
        // The mates are kept 5 cm short of the line: with a line at 30 and an attack towards
        // positive x they get 29.95, and with -30 the other way -29.95.
        const float line = stats.OffsideLineX + (id == offside ? 0 : way * -0.05F);
        // The two ends of the stretch where he may stand: from the line to the goal he attacks for
        // the one who was offside, from his own goal to the line for his mates.
        man().ReplayData()->CorrectPlayerPosX(stats.OffsideKickTime, id, way * (id == offside ? GOAL_LINE : -GOAL_LINE), line);
    }
}

Steps<StageResult> PlaybackStage::Run() {
    const auto hub = MatchEventMan::GetInstance();
    auto& man = this->man();
    // After the last whistle or a failure a further half ends before it touches display or sound.
    if (man.IsMatchFinished() || man.IsFailed()) co_return;
    man.IsFinished = false;
    MatchIndicatorMan::Show();
    while (!man.IsDelaySetupFinished()) co_yield {};
    Sound::StopCheer(KICKOFF_CHEER);
    // Dark at once; the demo of the first kick-off fades in.
    MatchPanelMan::FadeOut(0);
    StartSync();
    while (Busy()) co_yield {};

    // Only after the sync, so that two who watch see play begin together.
    MatchResourceMan::SetupMatchObjects();
    man.ResetCamera();
    man.SetHUDVisible(true);
    man.RestoreSceneObjectVisibility();
    MatchResume::Save();
    hub->InvokePlaybackStateChanged(true);
    Sound::PlayBGM(MatchCommon::Common().MatchConfig->BGMData.MatchBGMType);
    Sound::PlayBGCheer(PLAY_CHEER);
    co_yield {};

    while (true) {
        const DemoStage next = man.PopDemoStage();
        if (next == DemoStage::None) {
            // Looked at only when no demo waits, so those of the last moments are still shown
            // before the stage ends.
            if (man.IsFinished) break;
            const double before = Time->DeltaTime, rest = man.UpdateDelta(before);
            // Goes round again without a yield if a demo came up, play ended, or skipping used a
            // part of the time. Of 0.033 s with a demo after 0.020 s, 0.013 s are left for what
            // follows. The check for rest < before matters: a skip that used no time would
            // otherwise loop for ever.
            if (man.IsDemoStageRequested() || man.IsFinished || (man.Skip() && rest > 0 && rest < before)) {
                Time->DeltaTime = rest;                // goes on within this step
                continue;
            }
            // What playback couldn't use is kept, to be caught up later.
            Time->RemainDeltaTime += rest;
            co_yield {};
            continue;
        }

        MatchIndicatorMan::Hide();
        hub->InvokePlaybackStateChanged(false);
        Demo demo = demoOf(next);
        if (demo.changesSound) Sound::PlaySE("se_sm_change_01_setplay");
        // Gathers over several demos in a row, until the one that fades in plays the sound once.
        _returnsSound |= demo.returnsSound;
        // In a row of demos the screen is dark already, and the wait falls away.
        if (demo.fadesOut && !MatchPanelMan::IsFadeOutFinished()) {
            MatchPanelMan::FadeOut(_config->FadeOutTime);
            for (double passed = 0; !passes(passed, _config->FadeOutTime);) co_yield {};
            co_yield {};
        }
        // Holds only for a member change that is seen: its stage needs the new players, so they
        // must be ready before it is pushed.
        if (demo.syncs && demo.changesMembers) {
            MatchIndicatorMan::Show();
            while (!man.IsChangeMembersReady()) co_yield {};
            MatchIndicatorMan::Hide();
        }
        if (demo.startMusic) demo.startMusic();
        if (!demo.stage.empty()) {
            if (demo.hidesHUD) man.SetHUDVisible(false);
            co_yield PushStage(demo.stage);            // it runs, and this one comes back after it
        }
        if (demo.syncs && playback::SyncMode()) co_yield PushStage(_config->SyncStage);    // who left it early waits for the other
        if (!demo.stage.empty()) {
            Sound::StopSEBGM();                        // of a goal whose replay was skipped
            man.SetHUDVisible(true);
            _stageChangeCount++;
        }
        if (demo.stopsCheers) for (const auto cheer : PLAY_CHEERS) Sound::StopCheer(cheer);
        if (demo.clearsInjuries) board().InjuryMembers.clear();    // also what was skipped: the next one has its own
        if (demo.clearsFouls) board().FoulCards.clear();
        // Leaves out member changes and syncs too. A member change passed over here is made good
        // at the kick-off, which looks whether any are left.
        if (man.IsDemoStageRequested() && !demo.fadesIn) continue;             // one after the other; the last one goes on

        MatchIndicatorMan::Show();
        if (demo.waitsForSetup) {
            while (!man.IsDelaySetupFinished()) co_yield {};
            demo.syncsMatch = true;
        }
        // Is asked in each step until it says that all are in.
        if (demo.changesMembers) {
            while (!man.ChangeMembers()) co_yield {};
            demo.syncsMatch = true;
        }
        // With a count of 3 the third demo starts a sync and counting begins anew. It may be
        // passed within a row of demos, hence >=.
        if (_config->SyncStageChangeCount > 0 && _stageChangeCount >= _config->SyncStageChangeCount) {
            _stageChangeCount = 0;
            demo.syncsMatch = true;
        }
        // Several reasons may have set the flag, but one sync does for all.
        if (demo.syncsMatch) StartSync();
        while (Busy()) co_yield {};
        MatchIndicatorMan::Hide();
        if (demo.fadesIn) {
            MatchPanelMan::FadeIn(_config->FadeInTime);
            if (std::exchange(_returnsSound, false)) Sound::PlaySE("se_sm_change_04_play");
        }
        if (MatchOption::StampPanel()) MatchPanelMan::SetVisible(PanelLayer::StampSender, true);
        MatchPanelMan::SetVisible(PanelLayer::ChallengeDialog, true);
        hub->InvokePlaybackStateChanged(true);
    }
    Util::ForcedCloseDialog();
    // A failed half aborts; one that ended well just returns, and the next stage can follow.
    if (man.IsFailed()) MatchStageMan::Instance()->Abort();
    hub->InvokePlaybackStateChanged(false);
}

}    // namespace match::stage
