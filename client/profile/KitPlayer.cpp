#include "client/profile/KitPlayer.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/model3d/player/PlayerModelComponent.h"
#include "client/profile/UniformColorChecker.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/anim/Tween.h"
#include "engine/model/Layers.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTarget.h"
#include "engine/ui/RawImage.h"

#include <cmath>
#include <numbers>

STORED(KitPlayer, _angle, _round, _loadingSign)

model3d::PlayerLook LookIn(const Qm::WorkData::Common::UniformWork& kit, bool isKeeper) {
    model3d::PlayerLook look{.UniformId = kit.UniformId(), .SocksUniformId = kit.SocksUniformId(), .MainColorId = kit.MainColorId(), .SubColorId = kit.SubColorId(),
                             .IsKeeper = isKeeper};
    if (isKeeper) look.MainColorId = look.SubColorId = UniformColorChecker::GetColorIdCustomGK(look.UniformId, look.MainColorId);
    return look;
}

std::array<model3d::PlayerLook, 2> KitsOfUser() {
    const auto team = Qm::WorkData::Work::User().Team();
    return {LookIn(team.HomeUniform()), LookIn(team.AwayUniform())};
}

void KitPlayer::OnCreated() {
    constexpr int WIDTH = 480, HEIGHT = 960, PLACES = 64;
    constexpr float METRES = 2.02f, APART = 10;
    static int place = 0;                              // so that nobody stands in another one's picture
    const int layer = FindLayer("Sub2");
    _stage = NewObject("KitPlayer", Ref<Object>());
    _stage->Place().SetPosition({APART * float(place++ % PLACES), 40000, 0});
    const auto camera = NewObject("Camera", _stage)->Add<Camera>();
    camera->Place().SetPosition({0, METRES / 2 - 0.06f, -20});
    camera->OrthographicSize = METRES / 2;
    camera->Layers = LayerBit(layer);
    camera->Background = {0, 0, 0, 0};
    const auto target = std::make_shared<RenderTarget>(WIDTH, HEIGHT);
    camera->Target = target;
    Owner()->Get<RawImage>()->SetTexture(target);
    _table = NewObject("Table", _stage);
    for (auto& player : _players) {
        const auto object = NewObject("Player", _table);
        object->Layer = layer;
        player = object->Add<model3d::PlayerModelComponent>();
    }
}

void KitPlayer::OnDestroyed() { if (_stage) Destroy(_stage); }

void KitPlayer::OnEnabled() {
    _stage->SetActive(true);
    if (_look && !_isDressed) Show(*_look);            // he was hidden while he changed
}

void KitPlayer::Show(model3d::PlayerLook look) {
    if (_look == look && (_isDressed || _dressing)) return;
    _look = look;
    _isDressed = false;
    _dressing.Stop();
    if (Owner()->IsActive()) _dressing = Start(dress(look));
}

Routine KitPlayer::dress(model3d::PlayerLook look) {
    constexpr std::uint32_t NUMBER = 10;
    look.UniformNumber = NUMBER;
    const auto before = _players[_shown], next = _players[1 - _shown];
    const bool isKnown = Qm::MasterData::Uniform.Exists(look.UniformId);
    if (isKnown) {
        next->SetConfig(co_await model3d::PlayerModelAgent::GetModel(look));
        co_await Until([next] { return !next->IsBuilding(); });
    }
    _isDressed = true;
    if (_loadingSign) _loadingSign->SetActive(false);
    if (!isKnown || !next->IsFinished()) co_return;    // he stays as he was
    before->Owner()->SetActive(false);
    _shown = 1 - _shown;
    if (_since) co_return;
    _since = World::Time();
    rise(0);
    TweenValue(Owner(), {.seconds = 0.3, .ease = "easeOutCubic"}, {this, &KitPlayer::rise});
}

void KitPlayer::rise(float part) {
    constexpr float DEPTH = 0.25f;
    _table->Place().SetPosition({0, (part - 1) * DEPTH, 0});
    Owner()->Get<RawImage>()->SetAlpha(part);
}

// He lingers where his front is seen.
void KitPlayer::OnUpdate() {
    constexpr double PI = std::numbers::pi;
    const double part = _since && _round > 0 ? std::fmod(World::Time() - *_since, double(_round)) / _round : 0;
    const double turned = 360 * (part - std::sin(2 * PI * part) / (2 * PI));
    _table->Place().SetRotation(Quaternion::Euler({0, 180 + _angle + float(turned), 0}));
}
