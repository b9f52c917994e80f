/*
 * Runs the viewer's screen: it switches between the choice and the two viewers, and builds a
 * player for whoever calls CreateModel(). A click looks up the view of the wanted class below the
 * owner, clears the error note and hands the view to _views. The way back asks the view that
 * PeekHistory() gives, and the scene is left only if that one returns false. CreateModel() checks
 * the asset bundles before it builds anything, so a gap ends in the error note and an empty Ref.
 */
#include "client/tools/viewer/ModelViewerController.h"

#include "client/assets/AsBundleManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/model3d/player/PlayerModelComponent.h"
#include "client/tools/viewer/CardViewerController.h"
#include "client/tools/viewer/UniformViewerController.h"
#include "client/tools/viewer/Widgets.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"

namespace model_viewer {

STORED(ModelViewerController, _views, _errors, _backButton)
HANDLERS(ModelViewerController, OnClickViewerSelect, OnClickCardViewer, OnClickUniformViewer)
STORED(ViewControllerBase)

namespace {

using AssetBundles::AssetBundleManager;

class ViewerChoice : public tools::ViewBase {
    COMPONENT(ViewerChoice, ViewBase)

public:
    std::string GetHeaderText() override { return "モデルビューワ"; }
};

STORED(ViewerChoice)

Answer<bool> ContainsAssetBundle(std::string bundle) {
    // A loaded bundle needs no test, and one that the manager doesn't know can't be had. Only the
    // rest costs a trial load.
    if (AssetBundleManager::Instance()->ContainsLoadedAssetBundle(bundle)) co_return true;
    if (!AssetBundleManager::Instance()->ContainsAssetBundle(bundle)) co_return false;
    constexpr bool CAN_THROUGH = true;
    const auto operation = Qm::AsBundleManager::LoadAssetAsync(bundle, "", "", CAN_THROUGH);
    co_await Until([operation] { return operation->IsDone(); });
    // Asked before the unload, because afterwards the bundle may be gone whether the load worked
    // or not.
    const bool isThere = AssetBundleManager::Instance()->ContainsLoadedAssetBundle(bundle);
    Qm::AsBundleManager::UnloadAssetBundle(bundle);
    co_return isThere;
}

}    // namespace

void ModelViewerController::select(Ref<tools::ViewBase> view) {
    _errors->Clear();
    _views->ChangeView(view);
}

void ModelViewerController::OnClickViewerSelect() { select(Owner()->GetFirstBelow<ViewerChoice>(Among::ALL)); }
void ModelViewerController::OnClickCardViewer() { select(Owner()->GetFirstBelow<CardViewerController>(Among::ALL)); }
void ModelViewerController::OnClickUniformViewer() { select(Owner()->GetFirstBelow<UniformViewerController>(Among::ALL)); }

void ModelViewerController::OnUpdate() {
    // The button also works when no viewer is found.
    const auto viewer = Owner()->GetFirstBelow<ViewControllerBase>();
    _backButton->SetInteractable(!viewer || !viewer->IsBusy());
}

void ModelViewerController::OnClickBack() { if (!_views->PeekHistory()->OnBack()) leave(Qm::SceneNames::kInitial); }

// True tells OnClickBack() that the click is dealt with, so the scene stays. A busy viewer
// swallows the click, so end() doesn't run while something loads.
bool ViewControllerBase::OnBack() {
    if (IsBusy()) return true;
    end();
    Owner()->GetAbove<ModelViewerController>()->OnClickViewerSelect();
    return true;
}

Answer<Ref<Object>> ModelViewerController::CreateModel(Ref<Object> root, model3d::PlayerLook look) {
    const model3d::PlayerModelConfig described = co_await model3d::PlayerModelAgent::GetModel(look);
    model3d::PlayerLook worn = look;
    worn.IsKeeper = false;
    const auto bundles = model3d::PlayerModelAgent::GetAssetBundleList(worn, described);
    std::string missing;
    // Goes through the whole list instead of stopping at the first gap, so the note names each
    // missing bundle on a line of its own.
    for (auto& bundle : bundles) if (!co_await ContainsAssetBundle(bundle)) missing += bundle + "\n";
    if (!missing.empty()) {
        _errors->Add("モデル読み込みエラー", Format("【カードID】\n{0}\n【アセットバンドルリスト】\n{1}", look.CardId, missing));
        co_return Ref<Object>();
    }
    model3d::PlayerModelConfig config = described;
    config.UseLOD = true;
    const auto object = NewObject("Player", root);
    object->Layer = root->Layer;
    const auto player = object->Add<model3d::PlayerModelComponent>();
    player->SetConfig(std::move(config));
    // The player is tested first, because the model may be destroyed during the wait. Then the
    // wait ends and IsBuilding() isn't called on nothing.
    co_await Until([player] { return !player || !player->IsBuilding(); });
    co_return object;
}

}    // namespace model_viewer
