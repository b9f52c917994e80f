// What the other folders may ask of the files that the client keeps.
#pragma once

#include <string>

namespace Qm {

// The account that this device plays with.
struct UserSaveData {
    static std::string LoadPlayerId();                       // empty before there is one
    static void SavePlayerId(const std::string& playerId);
};

struct LocalSaveData {
    static std::string LoadOrCreateGuid();                   // names this installation: 32 digits
    static std::uint32_t LoadLegalCountry();
};

}    // namespace Qm
