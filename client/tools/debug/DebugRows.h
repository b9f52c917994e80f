// The rows of the developers' panel.
#pragma once

#include "client/storage/ConfigManager.h"

#include <variant>

class DebugSetting;

struct DebugButton {
    const char* label;
    std::function<void(DebugSetting& panel)> press;
    const char* otherLabel = nullptr;                  // in red, while that is so
    std::function<bool()> isOther = {};
};

struct DebugRow {
    using Setting = std::variant<std::monostate, bool Qm::DevSettings::*, std::uint32_t Qm::DevSettings::*, std::int32_t Qm::DevSettings::*,
                                 std::int32_t Qm::AppSettings::*>;

    const char* label = "";
    bool isHeading = false;
    Setting setting = {};
    std::vector<DebugButton> buttons = {};
    std::string (*shown)(const DebugSetting& panel) = nullptr;    // behind the label

    static const std::vector<DebugRow>& All();
};
