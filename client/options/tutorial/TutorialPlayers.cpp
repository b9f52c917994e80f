/*
 * Draws two player models into a texture that the RawImage of the same object shows. OnCreated
 * builds the stage, the camera and both models once. Show then only changes how the models look,
 * and _loading holds the one load that may be under way.
 */
#include "client/options/tutorial/TutorialPlayers.h"

#include "client/model3d/player/PlayerModelComponent.h"
#include "engine/model/Layers.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTarget.h"
#include "engine/ui/RawImage.h"

STORED(TutorialPlayers)

void TutorialPlayers::OnCreated() {
    constexpr int WIDTH = 1200, HEIGHT = 960;
    constexpr float METRES = 2.02f, APART = 0.52f, TURN = 14;
    const int layer = FindLayer("Sub2");
    _stage = NewObject("Players", Ref<Object>());
    _stage->Place().SetPosition({0, 40000, 0});        // where no other camera looks
    _camera = NewObject("Camera", _stage)->Add<Camera>();
    _camera->Place().SetPosition({0, METRES / 2 - 0.06f, -20});
    // Half the height in view: 2.02 / 2 = 1.01. At 1200 x 960 the width is 2.02 * 1.25 = 2.525,
    // which leaves room around the players at -0.52 and 0.52.
    _camera->OrthographicSize = METRES / 2;
    _camera->Layers = LayerBit(layer);
    _camera->Background = {0, 0, 0, 0};
    const auto target = std::make_shared<RenderTarget>(WIDTH, HEIGHT);
    _camera->Target = target;
    Owner()->Get<RawImage>()->SetTexture(target);
    for (const int i : {0, 1}) {
        const auto player = NewObject("Player", _stage);
        player->Layer = layer;
        player->Place().SetPosition({i ? APART : -APART, 0, 0});
        // The first is turned to 166 degrees and the second to 194, mirrored around 180.
        player->Place().SetRotation(Quaternion::Euler({0, i ? 180 + TURN : 180 - TURN, 0}));
        _players[std::size_t(i)] = player->Add<model3d::PlayerModelComponent>();
    }
}

// The stage was made without a parent, so it doesn't go with this component's object.
void TutorialPlayers::OnDestroyed() { if (_stage) Destroy(_stage); }

void TutorialPlayers::Show(std::array<model3d::PlayerLook, 2> looks) {
    // An older load has to end first, or its models could still replace the new ones.
    _loading.Stop();
    for (const auto player : _players) player->Owner()->SetActive(false);
    _loading = Start(load(looks));
}

Routine TutorialPlayers::load(std::array<model3d::PlayerLook, 2> looks) {
    for (std::size_t i = 0; i < looks.size(); ++i) _players[i]->SetConfig(co_await model3d::PlayerModelAgent::GetModel(looks[i]));
}
