#include "client/assets/Assets.h"

#include "engine/asset/Resources.h"
#include "engine/scene/Scene.h"

namespace Qm::Assets {

Answer<std::shared_ptr<Asset>> LoadAsset(std::string bundle, std::string asset, std::string_view type) {
    co_await NextFrame;
    co_return Resources::Load(asset, type);
}

Answer<bool> LoadLevel(std::string bundle, std::string scene) {
    co_await Scene::Load(scene);
    co_return Scene::IsLoaded(scene);
}

void ShowProgress(bool) {}
void CreateVanim(Ref<Object>, std::string, std::string, std::string) {}

}    // namespace Qm::Assets
