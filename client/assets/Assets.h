// Loading what the server offers: see AsBundleManager.h for the details.
#pragma once

#include "client/Client.h"

namespace engine { class Blueprint; }

namespace Qm::Assets {

// One asset of a bundle; none if it is missing or could not be loaded. The bundle is let go when the caller has it.
Answer<std::shared_ptr<Blueprint>> LoadBlueprint(std::string bundle, std::string asset);
Answer<bool> LoadLevel(std::string bundle, std::string scene);    // false: there was nothing to load

void ShowProgress(bool on);                        // of downloads
void CreateVanim(Ref<Object> parent, std::string bundle, std::string animation, std::string settings);

}    // namespace Qm::Assets
