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

    const engine::Layout* Find(const std::string& name) const;    // none if it isn't there
    const engine::Layout& Get(const std::string& name) const;     // an error

private:
    const engine::Layout& load(const std::filesystem::path& folder, const std::string& name);

    std::map<std::string, engine::Layout> _all;
};

}    // namespace content
