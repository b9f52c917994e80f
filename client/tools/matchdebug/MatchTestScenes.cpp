// The trail of the ball, and the cards of a duel, without a match around them.
#include "client/assets/Assets.h"
#include "client/common/widgets/Extensions.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/presentation/MatchCameraMan.h"
#include "client/match/presentation/effects/MatchEffectLocusComponent.h"
#include "client/model3d/cards/Card3D.h"
#include "client/model3d/stage/BallModel.h"
#include "client/tools/TestScreen.h"
#include "engine/anim/Animator.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Store.h"
#include "engine/render/Camera.h"

namespace match {

namespace debug_ {

// The ball flies in a circle. Each tap on the button is a shot, or the end of one.
class MatchBallLocusTest : public tools::TestScreen {
    COMPONENT(MatchBallLocusTest, TestScreen)

    Ref<Object> Ball;                                  // the template
    Ref<engine::Camera> Camera;

    void OnStart() override;
    void OnUpdate() override;
    void OnDestroyed() override;
    Routine makeBall();
    void OnShootClicked();

    Ref<Object> m_ball;
    bool m_kicked = false, _hasBegun = false;
};

STORED(MatchBallLocusTest, Ball, Camera)
HANDLERS(MatchBallLocusTest, OnShootClicked)

void MatchBallLocusTest::OnStart() {
    _hasBegun = true;
    MatchCommon::Init();
    MatchEventMan::Init();
    effect::MatchEffectMan::Init();
    auto& common = MatchCommon::Common();
    common.Camera = Camera;
    common.RootTransform = Owner();
    MatchTime::time = 0;
    Start(makeBall());
}

Routine MatchBallLocusTest::makeBall() {
    MatchCommon::Common().EffectDB = co_await Qm::Assets::Load<Store>("qm/ma/mama", "EffectDB");
    MatchCommon::Common().CameraDB = co_await Qm::Assets::Load<Store>("qm/ma/mama", "CameraDB");
    m_ball = Spawn(*Ball, Owner());
    m_ball->SetActive(true);
    m_ball->Add<model3d::BallModel>()->CreateAsync();
    m_ball->Add<effect::MatchEffectLocusComponent>();
    Camera->Owner()->Get<camera::MatchCameraComponent>()->LookAt = m_ball;
}

void MatchBallLocusTest::OnUpdate() {
    constexpr float RADIUS = 5, HEIGHT = 1, TURNS = 0.25F;    // metres, a second
    MatchTime::time += MatchTime::deltaTime = World::Delta();
    effect::MatchEffectMan::UpdateDelta(MatchTime::deltaTime);
    if (m_ball) m_ball->Place().SetWorldPosition(Quaternion::Euler({0, float(MatchTime::time) * TURNS * 360, 0}) * Vec3(RADIUS, HEIGHT, 0));
}

void MatchBallLocusTest::OnShootClicked() {
    const auto hub = MatchEventMan::GetInstance();
    m_kicked = !m_kicked;
    m_kicked ? hub->InvokeShootKicked(PlayerID()) : hub->InvokeShootFailed();
}

void MatchBallLocusTest::OnDestroyed() {
    if (!_hasBegun) return;
    effect::MatchEffectMan::Quit();
    MatchEventMan::Quit();
    MatchCommon::Quit();
}

}    // namespace debug_

namespace debugscene {

// Cards come, use a skill and go, by buttons.
class DebugSceneCard3D : public tools::TestScreen {
    COMPONENT(DebugSceneCard3D, TestScreen)

    std::shared_ptr<AnimatorStates> Animator;          // of cards that have none of their own
    std::shared_ptr<Blueprint> Effect;                 // each tap on its button puts one onto both sides
    Ref<Object> LeftCardAnchor2D, RightCardAnchor2D;   // of the panel

    void OnUpdate() override;
    void set(std::string_view trigger) const { for (const auto card : m_animators) card->SetTrigger(trigger); }
    void OnMatchUp() { set("EnterLeft"); }
    void OnSkillInvoke() { set("InvokeSkillLeft"); }
    void OnMatchUpExit() { set("Exit"); }
    void OnMatchUpReset();
    void OnEffect();

    std::vector<Ref<engine::Animator>> m_animators;
    std::vector<Ref<model3d::Card3DComponent>> m_cards;
};

STORED(DebugSceneCard3D, Animator, Effect, LeftCardAnchor2D, RightCardAnchor2D)
HANDLERS(DebugSceneCard3D, OnMatchUp, OnSkillInvoke, OnMatchUpExit, OnMatchUpReset, OnEffect)

void DebugSceneCard3D::OnUpdate() {
    if (!m_cards.empty()) return;
    m_cards = Owner()->GetBelow<model3d::Card3DComponent>();
    for (const auto card : m_cards) {
        const auto all = card->Owner()->GetBelow<engine::Animator>();
        const auto free = std::ranges::find_if(all, [](auto animator) { return !animator->GetStates(); });
        if (free == all.end()) continue;
        (*free)->SetStates(Animator);
        (*free)->SetTrigger("EnterLeft");
        m_animators.push_back(*free);
    }
}

void DebugSceneCard3D::OnMatchUpReset() {
    for (const auto card : m_animators) {
        for (auto trigger : {"Exit", "InvokeSkillLeft", "EnterLeft"}) card->ResetTrigger(trigger);
        card->Play("nop");
    }
}

// What is flat stands on the panel, where the cards leave it behind. All else goes with them.
void DebugSceneCard3D::OnEffect() {
    if (!Effect) return;
    if (Effect->Top().Place().IsRect()) {
        for (const auto anchor : {LeftCardAnchor2D, RightCardAnchor2D}) Spawn(*Effect, anchor);
        return;
    }
    for (const auto card : m_cards)
        if (const auto anchor = card->Owner()->FindBelow("Effect")) SceneObjectEx::SetLayerRecurcively(Spawn(*Effect, anchor), card->Owner()->Layer);
}

}    // namespace debugscene

}    // namespace match
