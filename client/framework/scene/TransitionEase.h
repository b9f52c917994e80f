// The easing curves that screens have stored as numbers, by the names of the engine.
#pragma once

#include <string_view>

std::string_view TransitionEase(int number);       // unknown ones are linear
