/*
 * Reads server.json once, on the first call of Instance, and shares that object; without the file
 * the defaults stay.
 */
#include "client/net/BuildSettings.h"

#include "engine/asset/Resources.h"
#include "engine/data/Json.h"

namespace Qm::Net {

BuildSettings& BuildSettings::Instance() {
    static BuildSettings settings = [] {
        BuildSettings stored;
        if (const auto file = Resources::File("server.json")) Read(stored, ParseJson(*file));
        return stored;
    }();
    return settings;
}

}    // namespace Qm::Net
