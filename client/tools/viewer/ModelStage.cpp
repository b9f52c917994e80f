/*
 * Builds a scene of its own, far from everything else, whose camera draws into the texture shown
 * by _picture. Show() swaps the model in it and hands the new one to ModelTranslate, which lets
 * fingers move it, while the slider and the close-up buttons change the camera. OnCreated() has to
 * come first, since the other methods use the stage, camera and handler it makes.
 */
#include "client/tools/viewer/ModelStage.h"

#include "client/model3d/player/PlayerModel.h"
#include "client/model3d/stage/SceneLighting.h"
#include "client/tools/viewer/ModelTranslate.h"
#include "client/tools/viewer/ModelViewerController.h"
#include "client/tools/viewer/Widgets.h"
#include "engine/model/Layers.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTarget.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Slider.h"

namespace model_viewer {

STORED(ModelStage, _picture, _loadingObj, _slider, _isRollText, _skyComponents)
HANDLERS(ModelStage, OnClickFaceUp, OnClickSpikeUp, OnInitForm, OnClickRotateChange, OnSlide)

namespace {

constexpr float SLIDER_UNIT = 100;                     // what the camera sees, for a value of 1

}    // namespace

void ModelStage::OnCreated() {
    constexpr float PIXELS = 2, UNITS_PER_METRE = 44, MODEL_SCALE = 300;
    _stage = NewObject("ModelStage");
    _stage->Place().SetPosition({0, 60000, 0});        // out of everybody's sight
    _modelRoot = NewObject("ModelRoot", _stage);
    _modelRoot->Layer = FindLayer("Sub3");
    // ModelTranslate starts a model at scale 300, and 300 times 44 / 300 leaves 44 units for a
    // metre. Whoever changes one scale has to change the other.
    _modelRoot->Place().SetScale(Vec3(1, 1, 1) * (UNITS_PER_METRE / MODEL_SCALE));
    _modelCamera = NewObject("ModelCamera", _stage)->Add<Camera>();
    // The camera draws the layer of the model root and no other.
    _modelCamera->Layers = LayerBit(_modelRoot->Layer);
    _modelCamera->Background = {0, 0, 0, 0};
    // A picture of 400 by 600 gets a target of 800 by 1200.
    const Vec2 size = _picture->Place().Size() * PIXELS;
    _modelCamera->Target = std::make_shared<RenderTarget>(int(size.x), int(size.y));
    _picture->SetTexture(_modelCamera->Target);
    _modelTranslate = Owner()->Add<ModelTranslate>();
}

void ModelStage::OnEnabled() {
    _stage->SetActive(true);
    SetSky(_skyIndex);
}

// The handle of the slider isn't the model.
void ModelStage::OnUpdate() { if (!Pointers::TouchCount()) _modelTranslate->IsActive = true; }

void ModelStage::OnSlide(float value) {
    _modelCamera->OrthographicSize = value * SLIDER_UNIT;
    // Stays off until OnUpdate() finds no finger down, so the drag that moves the handle doesn't
    // turn the model too.
    _modelTranslate->IsActive = false;
}

void ModelStage::SetSky(std::size_t index) {
    _skyIndex = index;
    for (std::size_t i = 0; i < _skyComponents.size(); ++i) _skyComponents[i]->Owner()->SetActive(i == index);
    if (const auto& config = _skyComponents.at(index)->Config) config->Apply();
}

void ModelStage::ChangeCamera(CameraMode mode) {
    struct View { float size; Ref<Object> bone; float height; };
    const View view = mode == CameraMode::FaceUp ? View{10, _modelTranslate->Head(), 0}
                    : mode == CameraMode::SpikeUp ? View{20, _modelTranslate->Root(), 10}
                                                  : View{50, _modelTranslate->Belly(), 0};
    // Without a model, or without that bone in it, the camera stays where it is.
    if (!view.bone) return;
    constexpr float DISTANCE = 100;
    // The view is orthographic: the distance only puts the camera in front of the model, and the
    // size alone decides how large he looks.
    _modelCamera->Place().SetWorldPosition(view.bone->Place().WorldPosition() + Vec3(0, view.height, -DISTANCE));
    _modelCamera->OrthographicSize = view.size;
    // Keeps the handle in step with the button: a size of 50 is 0.5 on the slider, which OnSlide()
    // would turn back into 50.
    _slider->SetValue(view.size / SLIDER_UNIT);
}

void ModelStage::OnInitForm() {
    // Goes before the camera, which is aimed at where the bones are after the reset.
    _modelTranslate->Reset();
    ChangeCamera(CameraMode::Normal);
}

void ModelStage::OnClickRotateChange() {
    _modelTranslate->IsRoll = !_modelTranslate->IsRoll;
    Light(_isRollText, _modelTranslate->IsRoll);
}

void ModelStage::Clear() { for (const auto model : _modelRoot->Children()) Destroy(model); }

Routine ModelStage::Show(model3d::PlayerLook look, bool isHigh) {
    Clear();
    _loadingObj->SetActive(true);
    const auto model = co_await Owner()->GetAbove<ModelViewerController>()->CreateModel(_modelRoot, look);
    _loadingObj->SetActive(false);
    if (!model) co_return;
    model->Get<model3d::PlayerModel>()->SetLOD(isHigh ? 0 : 1);
    _modelTranslate->SetObject(model);
    // Only the first model that loads resets the view; later ones keep the zoom and pose that were
    // set. It has to follow SetObject(), from which the bones come.
    if (!std::exchange(_isLookedAt, true)) OnInitForm();
}

}    // namespace model_viewer
