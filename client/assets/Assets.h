// Loading what the server offers, for who wants one asset and nothing else to do with bundles:
//
//     if (const auto blueprint = co_await Assets::Load<Blueprint>("qm/menu/menu_footer", "FooterRoot")) ...
#pragma once

#include "client/Client.h"
#include "engine/asset/Blueprint.h"

namespace Qm::Assets {

// None if it is missing or could not be loaded. It stays valid after its bundle has been let go. Without a bundle it comes
// with the game. With canSkip nobody is asked about a download that fails.
Answer<std::shared_ptr<Asset>> LoadAsset(std::string bundle, std::string asset, std::string_view type, bool canSkip = false);
template <class T>
Answer<std::shared_ptr<T>> Load(std::string bundle, std::string asset, bool canSkip = false) {
    co_return std::dynamic_pointer_cast<T>(co_await LoadAsset(bundle, asset, NameOf<T>(), canSkip));
}
inline Answer<std::shared_ptr<Blueprint>> LoadBlueprint(std::string bundle, std::string asset) { return Load<Blueprint>(bundle, asset); }

Answer<bool> LoadLevel(std::string bundle, std::string scene);    // false: there is no such scene

void ShowProgress(bool on);                        // of downloads

}    // namespace Qm::Assets
