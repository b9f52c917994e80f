// Loading what the server offers: see AsBundleManager.h for the details.
#pragma once

#include "client/Client.h"

#include "engine/asset/Blueprint.h"

namespace Qm::Assets {

Answer<std::shared_ptr<Asset>> LoadAsset(std::string bundle, std::string asset, std::string_view type);

// One asset of a bundle; none if it is missing or could not be loaded. The bundle is let go when the caller has it.
template <class T>
Answer<std::shared_ptr<T>> Load(std::string bundle, std::string asset) {
    co_return std::dynamic_pointer_cast<T>(co_await LoadAsset(bundle, asset, NameOf<T>()));
}
inline Answer<std::shared_ptr<Blueprint>> LoadBlueprint(std::string bundle, std::string asset) { return Load<Blueprint>(bundle, asset); }
Answer<bool> LoadLevel(std::string bundle, std::string scene);    // false: there was nothing to load

void ShowProgress(bool on);                        // of downloads
void CreateVanim(Ref<Object> parent, std::string bundle, std::string animation, std::string settings);

}    // namespace Qm::Assets
