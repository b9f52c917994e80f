// What effects do by themselves. Layouts put these together; an effect begins anew each time it's handed out.
#include "client/common/widgets/moving/VanimComponent.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/presentation/effects/MatchEffectMan.h"
#include "client/model3d/animation/Skeleton.h"
#include "engine/anim/Animator.h"
#include "engine/render/Camera.h"
#include "engine/vanim/Vanim.h"

namespace match::effect {

// Over after a time, or as soon as nothing stands below it any more.
class MatchEffectHrcComponent : public Component, public IUpdatable {
    COMPONENT(MatchEffectHrcComponent, Component)

    float StopTime = 0;                                // seconds; 0: only then
    double _totalTime = 0;

    void OnEnabled() override { _totalTime = 0; }

public:
    bool UpdateDelta(double seconds) override {
        _totalTime += seconds;
        return !(StopTime > 0 && _totalTime >= double(StopTime)) && !Owner()->Children().empty();
    }
};
STORED(MatchEffectHrcComponent, StopTime)

// Does something once each time the effect is shown, as soon as that stands where it belongs.
class OnceShown : public Component {
    COMPONENT(OnceShown, Component)

    bool _isDue = false;

    void OnEnabled() override { _isDue = true; }
    void OnStart() override { OnLateUpdate(); }
    void OnLateUpdate() override { if (_isDue) _isDue = !act(); }
    virtual bool act() { return true; }                // false: again in the next frame
};
STORED(OnceShown)

// Sets a trigger of the animator that moves the effect, or what it stands on.
class MatchEffectAnimatorKickerComponent : public OnceShown {
    COMPONENT(MatchEffectAnimatorKickerComponent, OnceShown)

    std::string Trigger;

    bool act() override {
        const auto animator = Owner()->GetAbove<Animator>();
        if (animator && !Trigger.empty()) animator->SetTrigger(Trigger);
        return animator || Trigger.empty();
    }
};
STORED(MatchEffectAnimatorKickerComponent, Trigger)

// Moves the effect from its player onto one of his bones.
class MatchEffectBoneAttachComponent : public OnceShown {
    COMPONENT(MatchEffectBoneAttachComponent, OnceShown)

    std::string BoneName;

    bool act() override {
        const auto bone = Owner()->Parent()->FindBelow(BoneName);
        if (bone && bone != Owner()) Owner()->SetParent(bone, Keep::LOCAL);
        return true;
    }
};
STORED(MatchEffectBoneAttachComponent, BoneName)

// Takes bones of whoever the effect stands on below itself, so that it moves them. They go back when it goes.
class MatchEffectBoneActivatorComponent : public OnceShown {
    COMPONENT(MatchEffectBoneActivatorComponent, OnceShown)

    std::string BoneRootName;
    std::shared_ptr<anim3d::Anim3DHrc> Hrc;            // or the first one of these

    std::vector<std::pair<Ref<Object>, Ref<Object>>> _borrowed;    // with whom they belong to

    void borrow(const std::string& name) {
        const auto bone = name.empty() ? Ref<Object>() : Owner()->Parent()->FindBelow(name);
        if (!bone || bone == Owner()) return;
        _borrowed.emplace_back(bone, bone->Parent());
        bone->SetParent(Owner(), Keep::LOCAL);
        bone->SetSiblingIndex(0);
    }
    bool act() override {
        if (Hrc && !Hrc->Hrc.empty()) borrow(Hrc->Hrc[0].Name);
        borrow(BoneRootName);
        return true;
    }
    void OnDisabled() override {
        for (const auto& [bone, owner] : std::exchange(_borrowed, {})) if (bone && owner) bone->SetParent(owner, Keep::LOCAL);
    }
};
STORED(MatchEffectBoneActivatorComponent, BoneRootName, Hrc)

// Plays the vector animation beside it at the speed of the match, until that stands still.
class MatchEffectVanimComponent : public Component, public IUpdatable {
    COMPONENT(MatchEffectVanimComponent, Component)

    bool Billboard = true;                             // it faces the camera

    void OnEnabled() override { if (const auto vanim = Owner()->Get<Vanim>(); vanim && vanim->IsLoaded()) vanim->Restart(); }
    void OnLateUpdate() override {
        const auto camera = MatchCommon::Common().Camera;
        if (Billboard && camera) Place().SetWorldRotation(camera->Place().WorldRotation());
    }

public:
    bool UpdateDelta(double seconds) override {
        if (const auto loader = Owner()->Get<Qm::VanimComponent>()) loader->Load();
        const auto vanim = Owner()->Get<Vanim>();
        if (!vanim || !vanim->IsLoaded()) return false;
        vanim->Advance(seconds);
        return vanim->Find(Vanim::ROOT)->IsPlaying();
    }
};
STORED(MatchEffectVanimComponent, Billboard)

}    // namespace match::effect
