#pragma once

#include "client/Client.h"
#include "engine/data/Data.h"

namespace Qm::Net {

// What a build fixes: where the game's server is, the keys that it has too, and the password of the files on the device,
// which later versions need to read them. It comes with the game: see content/builtin/server.json.
struct BuildSettings {
    std::string Url, RequestKey, RequestIV, ResponseKey, ResponseIV, LocalFilePassword;
    RECORD(Url, RequestKey, RequestIV, ResponseKey, ResponseIV, LocalFilePassword)

    static BuildSettings& Instance();
};

}    // namespace Qm::Net
