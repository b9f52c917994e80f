#include "client/storage/LocalFile.h"

#include "client/net/BuildSettings.h"
#include "engine/object/Log.h"

namespace Qm {

const std::string& LocalFilePassword() { return Net::BuildSettings::Instance().LocalFilePassword; }

void PutAside(const std::filesystem::path& file) {
    for (int number = 1;; ++number) {
        const std::string other = file.string() + ".damaged" + std::to_string(number);
        if (std::filesystem::exists(other)) continue;
        std::filesystem::rename(file, other);
        LogAs(Severity::WARNING, file.string() + " does not load and is now " + other);
        return;
    }
}

}    // namespace Qm
