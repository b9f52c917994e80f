// What the sounds need of folders that are still on their way, as they will offer it.
#pragma once

#include "client/Client.h"
#include "engine/asset/Pack.h"

namespace Qm {

struct AsBundleManager {
    static inline std::shared_ptr<Pack> pack;    // the only bundle
    static inline double seconds = 0.05;         // that a load takes
    static inline int held = 0;

    template <class T>
    static Answer<std::shared_ptr<T>> LoadAssetAsync(std::string bundle, std::string asset) {
        held++;
        co_await Seconds(seconds);
        co_return pack ? pack->Load<T>(asset) : nullptr;
    }
    static void UnloadAssetBundle(std::string_view bundle) { held--; }
};

struct SoundSettings {
    bool isMuted = false;
    float volume = 0.8f;
};

}    // namespace Qm
