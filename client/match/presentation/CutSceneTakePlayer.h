#pragma once

#include "client/match/presentation/CutScene.h"

namespace engine { class Camera; }

namespace model3d { class PlayerModel; }

namespace match::cutscene {

using TargetSelector = std::function<Ref<Object>(CutSceneTrackTarget)>;

struct Mirroring {
    bool leftRight = false, homeAway = false;

    Vec3 operator()(Vec3 at) const { return {homeAway ? -at.x : at.x, at.y, leftRight ? -at.z : at.z}; }
    Quaternion operator()(Quaternion turn) const;
};

// Plays one take. Whoever it moves stands below two helping objects meanwhile, and all is put back when it goes.
class CutSceneTakePlayer {
public:
    CutSceneTakePlayer(const CutSceneTake& take, const TargetSelector& selector, Mirroring mirror);
    ~CutSceneTakePlayer();
    CutSceneTakePlayer(const CutSceneTakePlayer&) = delete;

    std::function<void(const CutSceneHit&)> OnEventStart, OnEventEnd;

    bool IsFinished() const { return _time >= _take.EndTime; }
    double UpdateDelta(double seconds);            // gives back what it didn't use

private:
    struct Stand {                                 // of whoever is moved: the take's place, and the track's within it
        Ref<Object> target, scene, track;
    };
    struct Track {
        const CutSceneTrack& data;
        Ref<Object> target, thing;
        int clip = -1;
        float start = 0;
        std::shared_ptr<anim3d::Anim3D> motion;
        std::optional<anim3d::Skeleton> pose;
        anim3d::SkeletonBinder bones;
        bool loops = false;
        Vec3 lapAt;                                // how far a lap leads
        float lapTurn = 0;
    };

    void takeCamera();
    Ref<Object> targetOf(const CutSceneTrack& track, const TargetSelector& selector);
    void standOnScene(Ref<Object> scene, const CutSceneTrack& track) const;
    void play(Track& track, float next);
    void begin(Track& track, const CutSceneClip& clip);
    void beginMotion(Track& track, const CutSceneClip& clip);
    void end(Track& track, const CutSceneClip& clip);
    void move(Track& track, float next);
    void moveCamera();
    Ref<Object> trackRootOf(Ref<Object> target) const;

    const CutSceneTake& _take;
    const Mirroring _mirror;
    float _time = 0;
    std::vector<Track> _tracks;
    std::vector<Stand> _stands;
    std::vector<std::pair<Ref<model3d::PlayerModel>, int>> _near;    // who is seen from near, with his level of detail before
    Vec3 _baseAt;
    float _baseTurn = 0;

    Ref<Camera> _camera;                           // as it was before
    Ref<Object> _rig;
    Vec3 _cameraAt;
    Quaternion _cameraTurn;
    float _fieldOfView = 0;
    Matrix _projection;
};

}    // namespace match::cutscene
