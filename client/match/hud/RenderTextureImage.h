#pragma once

#include "client/Client.h"

namespace engine {
class Blueprint;
class Camera;
class RawImage;
}

namespace match::panel {

// A small scene within the display: a model, an effect. It has a layer and a camera of its own, whose picture the RawImage
// of this object shows.
class MatchPanelRenderTextureComponent : public Component {
    COMPONENT(MatchPanelRenderTextureComponent, Component)

    Vec2 Size;                                         // of the picture, in pixels; without one it's the screen's
    float AspectRatio = 0;                             // 0: as it comes
    int LayerIndex = 0;
    std::vector<std::shared_ptr<Blueprint>> Blueprints;

    void OnStart() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void createTexture(Vec2 screen);

    Ref<Object> _scene;
    Ref<Camera> _camera;
    Ref<RawImage> _image;
};

}    // namespace match::panel
