/*
 * Renders a small scene of its own into a texture and shows it in the RawImage of the same object.
 * OnStart spawns the blueprints and finds their camera; createTexture then connects camera and
 * image through a new target, and does so again when the screen size changes. The scene hangs
 * under the match's root, so this component has to switch it and destroy it itself.
 */
#include "client/match/hud/RenderTextureImage.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "engine/asset/Blueprint.h"
#include "engine/model/Layers.h"
#include "engine/model/Light.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "engine/ui/RawImage.h"

namespace match::panel {

STORED(MatchPanelRenderTextureComponent, Size, AspectRatio, LayerIndex, Blueprints)

void MatchPanelRenderTextureComponent::OnStart() {
    _image = Owner()->Get<RawImage>();
    if (!_image) return Destroy(this);
    _image->SetEnabled(false);
    _scene = NewObject("render texture", MatchCommon::Common().RootTransform);
    for (auto& blueprint : Blueprints) if (blueprint) Spawn(*blueprint, _scene);
    // Objects, camera and lights share one layer, so the camera sees only that layer and the
    // lights reach nothing outside it.
    _scene->Visit(Among::ALL, [this](Object& object) { return object.Layer = LayerIndex, false; });
    _camera = _scene->GetFirstBelow<Camera>(Among::ALL);
    if (!_camera) return Destroy(this);
    _camera->Layers = LayerBit(LayerIndex);
    for (const auto light : _scene->GetBelow<Light>(Among::ALL)) light->Layers = LayerBit(LayerIndex);
    MatchEventMan::GetInstance()->OnScreenSizeChanged.Add({this, &MatchPanelRenderTextureComponent::createTexture});
    createTexture(Screen::Size());
}

void MatchPanelRenderTextureComponent::createTexture(Vec2 screen) {
    const bool isSized = Size.x >= 1 && Size.y >= 1;
    const Vec2 size = isSized ? Size : screen;
    const auto target = std::make_shared<RenderTarget>(int(size.x), int(size.y));
    // A given AspectRatio wins. Otherwise a fixed Size leaves the camera's aspect alone, and a
    // screen of 1920 by 1080 gives about 1.78.
    const float aspect = AspectRatio > 0 ? AspectRatio : isSized ? 0 : size.x / size.y;
    if (aspect > 0) _camera->SetAspect(aspect);
    _camera->Target = target;
    _image->SetTexture(target);
    _image->SetEnabled(true);
}

// This can run before OnStart has made the scene.
void MatchPanelRenderTextureComponent::OnEnabled() { if (_scene) _scene->SetActive(true); }
void MatchPanelRenderTextureComponent::OnDisabled() { if (_scene) _scene->SetActive(false); }
void MatchPanelRenderTextureComponent::OnDestroyed() { if (_scene) Destroy(_scene); }

}    // namespace match::panel
