// Short scenes between play, as they are stored: a goal is celebrated, a player comes on. Each take moves people, things and
// the camera by clips.
#pragma once

#include "client/model3d/animation/Anim3D.h"
#include "client/model3d/animation/Skeleton.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Store.h"

namespace match::cutscene {

// Where a take's middle lies, and whose side it's seen from.
ENUM(CutSceneBase, CenterHomeSide, CenterAwaySide, CenterOurSide, CenterTheirSide, CenterTargetSide, CenterTargetReverseSide,
     TargetHomeSide = 128, TargetAwaySide, TargetOurSide, TargetTheirSide, TargetTargetSide, TargetTargetReverseSide)

// Whom a track moves; whoever shows the scene knows which object that is.
ENUM(CutSceneTrackTarget,
     None, Camera, Ball, PlayerHome1, PlayerHome2, PlayerHome3, PlayerHome4, PlayerHome5, PlayerHome6, PlayerHome7,
     PlayerHome8, PlayerHome9, PlayerHome10, PlayerHome11, PlayerAway1, PlayerAway2, PlayerAway3, PlayerAway4,
     PlayerAway5,      PlayerAway6, PlayerAway7, PlayerAway8, PlayerAway9, PlayerAway10, PlayerAway11, OurTeam1, OurTeam2,
     OurTeam3, OurTeam4,      OurTeam5, OurTeam6, OurTeam7, OurTeam8, OurTeam9, OurTeam10, OurTeam11, TheirTeam1,
     TheirTeam2, TheirTeam3, TheirTeam4,      TheirTeam5, TheirTeam6, TheirTeam7, TheirTeam8, TheirTeam9, TheirTeam10,
     TheirTeam11, In1, In2, In3, In4, In5, In6,      In7, In8, In9, In10, In11, Out1, Out2, Out3, Out4, Out5, Out6, Out7,
     Out8, Out9, Out10, Out11, Target, Sub1, Sub2,      Sub3, Sub4, Sub5, Sub6, Sub7, Sub8, Sub9, Sub10, Sub11, Referee1,
     Referee2, Referee3, OurTeamSomeone1, OurTeamSomeone2,      OurTeamSomeone3, OurTeamSomeone4, OurTeamSomeone5,
     OurTeamSomeone6, OurTeamSomeone7, OurTeamSomeone8, OurTeamSomeone9,      OurTeamSomeone10, OurTeamSomeone11,
     TheirTeamSomeone1, TheirTeamSomeone2, TheirTeamSomeone3, TheirTeamSomeone4,      TheirTeamSomeone5,
     TheirTeamSomeone6, TheirTeamSomeone7, TheirTeamSomeone8, TheirTeamSomeone9, TheirTeamSomeone10,
     TheirTeamSomeone11, Object0 = 16384, Object1, Object2, Object3, Object4, Object5, Object6, Object7, Object8, Object9,
     Object10, Object11, Object12, Object13, Object14, Object15, Object16, Object17, Object18, Object19, Object20)

ENUM(CutSceneTrackBase, Zero_Zero, Base_Base)

struct CutSceneHit {
    int ObjectId = 0;
    std::string Name;
    int StartFrame = 0, EndFrame = 0;              // 30 a second
    RECORD(ObjectId, Name, StartFrame, EndFrame)
};

// Stands at the track's place. It looks at the track's target, or around from there.
ENUM(CutSceneCameraType, None, Static, LookAround)
struct CutSceneCameraConfig {
    CutSceneCameraType Type{};
    Vec3 LookAtOffset;                             // from the target, or from itself
    float AngulerVelocity = 0;                     // degrees a second, around
    Vec2 PerspectiveOffset;
    float FieldOfView = 60;
    RECORD(Type, LookAtOffset, AngulerVelocity, PerspectiveOffset, FieldOfView)
};

// A motion, a thing that is there meanwhile, or a camera.
struct CutSceneClip {
    float StartTime = 0, EndTime = 0;              // seconds; 0: when the one before ends, when this one is over
    std::shared_ptr<anim3d::Anim3D> Animation;
    std::shared_ptr<engine::Blueprint> Blueprint;
    CutSceneCameraConfig Camera;
    bool Loop = false, RootMotion = false;         // root motion: whoever moved stays where he came to
    RECORD(StartTime, EndTime, Animation, Blueprint, Camera, Loop, RootMotion)

    bool IsEmpty() const { return !Animation && !Blueprint && Camera.Type == CutSceneCameraType::None; }
};

struct CutSceneTrack {
    CutSceneTrackTarget Target{};
    std::shared_ptr<anim3d::Anim3DHrc> TargetHrc;
    std::string AttachBone;                        // that things hang on
    CutSceneTrackBase Base{};                      // whether the next two count
    Vec3 BasePos, BaseRot;
    std::vector<CutSceneClip> Clips;               // one after the other
    RECORD(Target, TargetHrc, AttachBone, Base, BasePos, BaseRot, Clips)
};

struct CutSceneTake {
    CutSceneBase SceneBase{};
    float EndTime = 0;                             // its length, in seconds
    std::vector<CutSceneHit> Hits;
    std::vector<CutSceneTrack> Tracks;
    RECORD(SceneBase, EndTime, Hits, Tracks)
};

struct CutScene : Asset {
    std::vector<CutSceneTake> Takes;               // one after the other
    RECORD(Takes)

    float TotalLength() const;
};

}    // namespace match::cutscene
