// Where playback tells what happens in a match, and where panels, cameras and sounds hear of it. There is one hub for
// each match; neither side knows the other. Main thread only.
//
//     MatchEventMan::GetInstance()->OnShootKicked.Add({this, &BallTrail::OnShoot});            // a component
//     _heard = MatchEventMan::GetInstance()->OnShootKicked.Listen([this](PlayerID who) { });   // anybody else
//     MatchEventMan::GetInstance()->InvokeShootKicked(playerId);
#pragma once

#include "client/match/playback/HubEvent.h"
#include "client/match/playback/PlaybackTypes.h"
#include "client/match/playback/PlayerID.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Match3d.h"
#include "client/workdata/enums/Player.h"

namespace match {

class MatchEventMan {
public:
    // The hub lives from the first Init to the last Quit. Who only tells or hears takes it with GetInstance, which makes
    // one if there is none yet.
    static void Init();
    static void Quit();
    static std::shared_ptr<MatchEventMan> GetInstance();
    static bool IsThere();

#define MATCH_EVENT(NAME, ...)                                                           \
    HubEvent<__VA_ARGS__> On##NAME;                                                      \
    void Invoke##NAME(auto&&... args) { On##NAME(std::forward<decltype(args)>(args)...); }

    // The match
    MATCH_EVENT(SetplayStarted, PlayerID, CSDEF::MATCH::SETPLAY)
    MATCH_EVENT(InplayStarted, PlayerID, CSDEF::MATCH::SETPLAY)
    MATCH_EVENT(OutOfPlayStarted, playback::OutOfPlayCause)
    MATCH_EVENT(ShootKicked, PlayerID)
    MATCH_EVENT(ShootFailed)
    MATCH_EVENT(BallMoveTypeChanged, playback::BallMoveType)
    MATCH_EVENT(PlayerChanged, defines::Side, int /*inPlayerNo*/, int /*outPlayerNo*/)
    MATCH_EVENT(CaptainChanged, PlayerID)
    MATCH_EVENT(JudgeFoulCard, PlayerID, CSDEF::PLAYER::WARNING)
    MATCH_EVENT(JudgeInjury, PlayerID, CSDEF::PLAYER::INJURY)

    // Duels, skills, excitement points, challenges
    MATCH_EVENT(MatchUpEnterPlayer, PlayerID)
    MATCH_EVENT(MatchUpFinished, PlayerID /*winner*/, PlayerID /*loser*/)
    MATCH_EVENT(MatchUpLeavePlayer, PlayerID)
    MATCH_EVENT(MatchUpEnterBall, defines::Side)
    MATCH_EVENT(MatchUpLeaveBall)
    MATCH_EVENT(MatchUpReset)
    MATCH_EVENT(MatchUpEffectEnableChanged, bool)
    MATCH_EVENT(SkillInvoked, PlayerID, SkillID, const std::vector<SenseID>&)
    MATCH_EVENT(SkillFinished, PlayerID)
    MATCH_EVENT(ExcitementPointGet, PlayerID, int /*point*/, int /*includedAdditionalPercent*/, CSDEF::MATCH::EP_KIND)
    MATCH_EVENT(TeamExcitementPointChanged, defines::Side, int /*totalPoint*/)
    MATCH_EVENT(ExcitementPointEffectEnableChanged, bool)
    MATCH_EVENT(ChallengeCompleted, PlayerID, defines::Side, int /*challengeId*/)

    // The penalty shoot-out
    MATCH_EVENT(PenaltyShootoutStarted)
    MATCH_EVENT(PenaltyShootoutKickerChanged, PlayerID)
    MATCH_EVENT(PenaltyShootoutKicked, PlayerID, bool /*isSucceeded*/)

    // Replays
    MATCH_EVENT(ReplayStarted)
    MATCH_EVENT(ReplayOffsideKick)
    MATCH_EVENT(ReplayShootKicked, PlayerID)
    MATCH_EVENT(ReplayShootFailed)
    MATCH_EVENT(ReplayBallMoveTypeChanged, playback::BallMoveType)

    // How it is shown
    MATCH_EVENT(PlaybackSpeedChanged, float)
    MATCH_EVENT(SkipStateChanged, bool)
    MATCH_EVENT(SwitchCamera)
    MATCH_EVENT(CameraChanged, int)
    MATCH_EVENT(HUDVisibleChanged, bool)
    MATCH_EVENT(PlayerLabelSwitched, CSDEF::MATCH3D::PLAYER_LABEL_TYPE)
    MATCH_EVENT(ShowFormation, defines::Side)
    MATCH_EVENT(ShowFormation2)
    MATCH_EVENT(DialogForcedClosed)
    MATCH_EVENT(VoiceStateChanged)
    MATCH_EVENT(BGMStateChanged)
    MATCH_EVENT(SEStateChanged)
    MATCH_EVENT(StadiumSoundStateChanged)
    MATCH_EVENT(ApplicationPauseStateChanged, bool)

    // Matches that two watch together
    MATCH_EVENT(ApplicationSyncFailed)
    MATCH_EVENT(StampReceived, double /*time*/, UserID, StampID)
    MATCH_EVENT(StampSendDisabled)
    MATCH_EVENT(StampDispChanged, bool)

#undef MATCH_EVENT

    // These are told only when they differ from the last time.
    HubEvent<Vec2> OnScreenSizeChanged;
    HubEvent<defines::MatchHalf, int /*seconds since it began*/> OnTimeChanged;
    HubEvent<defines::MatchHalf> OnHalfChanged;
    HubEvent<bool> OnPlaybackStateChanged;
    void InvokeScreenSizeChanged();
    void InvokeTimeChanged(defines::MatchHalf half, int time);    // tells the half first
    void InvokePlaybackStateChanged(bool active);

    HubEvent<int> OnHomeScoreChanged, OnAwayScoreChanged;
    void InvokeScoreChanged(defines::Side side, int score) {
        (side == defines::Side::Home ? OnHomeScoreChanged : OnAwayScoreChanged)(score);
    }

private:
    Vec2 _prevScreenSize;
    int _prevTime = 0;
    defines::MatchHalf _prevMatchHalf = defines::MatchHalf::First;
    bool _playbackState = false;
};

}    // namespace match
