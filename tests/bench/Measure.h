// Measures of what must be fast, run by ./bench. Each is a file or a few lines:
//
//     MEASURE(CopyTree, 0.7us) {
//         ...                           // prepare
//         for (auto _ : state) tree->Copy();
//     }
//
// The second argument is the yardstick: what it takes when all is well, on one core of a usual machine.
#pragma once

#include "engine/Core.h"

#include <benchmark/benchmark.h>

using namespace engine;
using namespace std::chrono_literals;

bool AddMeasure(const char* name, std::chrono::duration<double> yardstick, void (*measure)(benchmark::State&));

#define MEASURE(Name, yardstick)                                             \
    static void Name(benchmark::State& state);                               \
    static const bool Name##_ADDED = AddMeasure(#Name, yardstick, Name);     \
    static void Name([[maybe_unused]] benchmark::State& state)
