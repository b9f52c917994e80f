#pragma once

#include "engine/asset/LayoutFile.h"

#include <filesystem>
#include <map>

namespace content {

// The layouts of one folder that others use, by their paths in it: "Button", "default/Text".
class SharedLayouts {
public:
    SharedLayouts() = default;
    explicit SharedLayouts(const std::filesystem::path& folder);

    const engine::Draft* Find(const std::string& name) const;    // none if it isn't there
    const engine::Draft& Get(const std::string& name) const;     // an error

private:
    const engine::Draft& load(const std::filesystem::path& folder, const std::string& name);

    std::map<std::string, engine::Draft> _all;
};

}    // namespace content
