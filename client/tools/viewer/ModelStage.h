// Where a player stands to be looked at: his place before a camera of its own, whose picture is a RawImage here, with the ways to
// look at him, by day or by night.
#pragma once

#include "client/model3d/player/PlayerModelAgent.h"

namespace engine {
class Camera;
class RawImage;
class Slider;
class Text;
}

namespace model3d { class SceneLightingComponent; }

namespace model_viewer {

class ModelTranslate;

class ModelStage : public Component {
    COMPONENT(ModelStage, Component)

    enum class CameraMode { Normal, FaceUp, SpikeUp };

    Ref<RawImage> _picture;
    Ref<Object> _loadingObj;
    Ref<Slider> _slider;                               // how near the camera is
    Ref<Text> _isRollText;
    std::vector<Ref<model3d::SceneLightingComponent>> _skyComponents;    // the day, the night

    Ref<Object> _stage, _modelRoot;
    Ref<Camera> _modelCamera;
    Ref<ModelTranslate> _modelTranslate;
    std::size_t _skyIndex = 0;
    bool _isLookedAt = false;                          // the camera has found its first model

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { _stage->SetActive(false); }
    void OnDestroyed() override { if (_stage) Destroy(_stage); }
    void OnUpdate() override;
    void ChangeCamera(CameraMode mode);
    void OnClickFaceUp() { ChangeCamera(CameraMode::FaceUp); }
    void OnClickSpikeUp() { ChangeCamera(CameraMode::SpikeUp); }
    void OnInitForm();
    void OnClickRotateChange();
    void OnSlide(float value);

public:
    Routine Show(model3d::PlayerLook look, bool isHigh);     // in place of who stood there; nobody if something is missing
    void Clear();
    void SetSky(std::size_t index);
    std::size_t SkyIndex() const { return _skyIndex; }
    std::size_t SkyCount() const { return _skyComponents.size(); }
};

}    // namespace model_viewer
