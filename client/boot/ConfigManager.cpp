/*
 * Reads the settings through one LocalFile, which is made at the first call and then shared.
 */
#include "client/boot/ConfigManager.h"

#include "client/boot/LocalFile.h"

namespace Qm {

STORED(ConfigManager)

const AppSettings& ConfigManager::App() {
    static LocalFile<AppSettings> file("config.bytes");
    return file.Load();
}

}    // namespace Qm
