#pragma once

#include "client/match/presentation/CutScene.h"

namespace engine { class Camera; }

namespace model3d { class PlayerModel; }

namespace match::cutscene {

using TargetSelector = std::function<Ref<Object>(CutSceneTrackTarget)>;

struct Options {
    bool mirrorsLeftRight = false, mirrorsHomeAway = false;
    bool allowsScaling = false;                    // large people walk further than small ones

    Vec3 Mirrored(Vec3 at) const { return {mirrorsHomeAway ? -at.x : at.x, at.y, mirrorsLeftRight ? -at.z : at.z}; }
    Quaternion Mirrored(Quaternion turn) const;
};

// Plays one take. Whoever it moves stands below two helping objects meanwhile, and all is put back when it goes.
class CutSceneTakePlayer {
public:
    CutSceneTakePlayer(const CutSceneTake& take, const TargetSelector& selector, Options options);
    ~CutSceneTakePlayer();
    CutSceneTakePlayer(const CutSceneTakePlayer&) = delete;

    std::function<void(const CutSceneHit&)> OnEventStart, OnEventEnd;

    bool IsReady() const;                          // everybody is dressed
    bool IsFinished() const { return _time >= _take.EndTime; }
    const CutSceneTake& Take() const { return _take; }
    float Time() const { return _time; }           // in seconds
    double UpdateDelta(double seconds);            // gives back what it didn't use

private:
    struct Stand {                                 // of whoever is moved: the take's place, and the track's within it
        Ref<Object> target, scene, track;
    };
    struct Track {
        const CutSceneTrack& data;
        Ref<Object> target, thing;
        std::size_t clip = 0;                      // that plays, or comes next
        bool isOn = false;                         // it plays
        float start = 0;                           // of that clip; where it has none, the end of the one before
        std::shared_ptr<anim3d::Anim3D> motion;
        std::optional<anim3d::Skeleton> pose;
        anim3d::SkeletonBinder bones;
        Vec3 from, lapAt;                          // where the motions before have led, seen from its place; how far a lap leads
        Quaternion fromTurn;
        float lapTurn = 0;
    };

    void takeCamera();
    Ref<Object> targetOf(const CutSceneTrack& track, const TargetSelector& selector);
    std::pair<Vec3, Quaternion> placeOf(const CutSceneTrack& track) const;
    void play(Track& track, float next);
    float endOf(const Track& track) const;
    void begin(Track& track);
    void beginThing(Track& track, const engine::Blueprint& blueprint) const;
    void beginMotion(Track& track) const;
    void end(Track& track, float over);
    void move(Track& track, float time) const;
    void pose(Track& track, float time) const;
    void moveCamera();
    void watch(const Track& track);
    Vec3 unscaled(Ref<Object> from, Vec3 at) const;
    Ref<Object> trackRootOf(Ref<Object> target) const;

    const CutSceneTake& _take;
    const Options _options;
    float _time = 0;
    std::vector<Track> _tracks;
    std::vector<Stand> _stands;
    std::vector<std::pair<Ref<model3d::PlayerModel>, int>> _near;    // who is seen from near, with his level of detail before
    Vec3 _baseAt;
    float _baseTurn = 0;
    bool _hasBegun = false;

    Ref<Camera> _camera;                           // as it was before
    Ref<Object> _rigRoot;                          // what moves it
    std::vector<Ref<Object>> _rig;
    Vec3 _cameraAt;
    Quaternion _cameraTurn;
    float _fieldOfView = 0;
    Matrix _projection;
};

}    // namespace match::cutscene
