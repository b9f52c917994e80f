#pragma once

#include <string>
#include <string_view>

// A line of the log as a terminal shows it: its tags become colours, or go where there are none.
std::string ForTerminal(std::string_view line, bool hasColours);
