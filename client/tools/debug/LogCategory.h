// A part of the game that the log window tells of, unless the developer switches it off in the panel.
#pragma once

#include <span>

struct LogCategory {
    const char* name;
    const char* word;                                  // in its lines, or in where they come from
    bool isEnabled = true;

    static std::span<LogCategory> All();
    static void SetAll(bool enabled);
    static bool Tells(std::string_view line);          // false if it belongs to some, and all of them are off
};
