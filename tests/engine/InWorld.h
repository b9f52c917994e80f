// What all checks share: a world, and a record of what happened in it.
#pragma once

#include "engine/Core.h"

#include <gtest/gtest.h>

using namespace engine;

constexpr double FRAME = 1 / 64.0;    // adds up without rounding

inline std::string told;    // what happened, in order; log lines too

inline std::string Told() { return std::exchange(told, {}); }

struct InWorld : testing::Test {
    World world;

    void Frames(int count) { while (count--) world.Frame(FRAME); }
    void SetUp() override {
        told.clear();
        Log = [](std::string_view line) { told += std::string(line) + " "; };
    }
};
