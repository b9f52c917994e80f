// The cameras of a match: where each stands and what it looks at. CameraDB.store.xml has one record for each; MatchCameraMan
// moves the real camera there.
#pragma once

#include "client/Client.h"
#include "engine/asset/Store.h"

namespace match::camera {

class MatchCameraMan;

struct MatchCameraConfig : Asset {
    Vec2 PerspectiveOffset{0, 0.2F};               // of the picture's middle, in half screens
    float FieldOfView = 70;
    float MaxPositionDampSpeed = 100, PositionSmoothTime = 0.5F;
    float MaxLookAtDampSpeed = 100, LookAtSmoothTime = 0;      // 0: at once
    float MaxPerspectiveOffsetDampSpeed = 0;       // half screens a second, up and down; 0: at once
    RECORD(PerspectiveOffset, FieldOfView, MaxPositionDampSpeed, PositionSmoothTime, MaxLookAtDampSpeed, LookAtSmoothTime, MaxPerspectiveOffsetDampSpeed)
};

// Follows play along the pitch.
struct MatchCameraVerticalConfig : MatchCameraConfig {
    float Distance = 10, Side = 10, Height = 5;    // behind the ball; how far it goes from the middle of the pitch
    bool ThirdPersonMode = false;                  // behind the user's own player instead
    Vec3 LookAtOffset;
    Vec2 DefensePerspectiveOffset, RestartPerspectiveOffset;    // the latter so that no words hide who takes it
    float AloneDistance = 1;                       // so many times further away at most while nobody is near the ball
    float MaxHeight = 100;                         // it never stands higher
    bool RoundMoving = false;                      // swings around a point so far from the centre, towards the goal
    float RoundCenterOffset = 0;
    bool SyncPlaybackSpeed = false;                // is nearer and lower the slower it's played
    bool AreaCtrl = false;                         // stands still at these places while an attack comes over the wings
    Vec3 AttackingLeft, AttackingRight;
    float AreaCtrlInvokeRate = 1, AreaCtrlDisableRadius = 0;
    float AreaCtrlResetTime = 1, AreaCtrlResetPositionSmoothTime = 1, AreaCtrlResetMaxPositionDampSpeed = 30;
    float SideViewAngle = 0;                       // turned so far about the ball, from the side where it is
    float LookAtVerticalTraceThreshold = 0.8F, HeightTraceSpeed = 16;          // a high ball above that part of the picture is followed up; metres a second
    RECORD_ON(MatchCameraConfig, Distance, Side, Height, ThirdPersonMode, LookAtOffset, DefensePerspectiveOffset, RestartPerspectiveOffset, AloneDistance, MaxHeight, RoundMoving, RoundCenterOffset,
              SyncPlaybackSpeed, AreaCtrl, AttackingLeft, AttackingRight, AreaCtrlInvokeRate, AreaCtrlDisableRadius, AreaCtrlResetTime, AreaCtrlResetPositionSmoothTime,
              AreaCtrlResetMaxPositionDampSpeed, SideViewAngle, LookAtVerticalTraceThreshold, HeightTraceSpeed)
};

struct CameraView {
    Vec3 position, lookAt;
    Vec2 offset;
};

class ICameraController {
public:
    virtual ~ICameraController() = default;
    // Changes the view that there is. The target is the ball, if nothing else was chosen.
    virtual void Update(double seconds, Vec3 target, CameraView& view) = 0;
    virtual void Reset() {}                        // the next update shows something else
    virtual bool IsDirect() const { return false; }    // stands where it likes, also beyond the pitch
};

// None of its own stays where it is and looks at the target.
std::unique_ptr<ICameraController> CreateCameraCtrl(std::shared_ptr<const MatchCameraConfig> config, MatchCameraMan& man);

}    // namespace match::camera
