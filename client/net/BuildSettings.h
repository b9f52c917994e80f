#pragma once

#include "client/Client.h"
#include "engine/data/Data.h"

namespace Qm::Net {

// What a build fixes about the game's server: where it is, and the keys that it has too. See app/server.json.
struct BuildSettings {
    std::string Url, RequestKey, RequestIV, ResponseKey, ResponseIV;
    RECORD(Url, RequestKey, RequestIV, ResponseKey, ResponseIV)

    static BuildSettings& Instance() { static BuildSettings settings; return settings; }
};

}    // namespace Qm::Net
