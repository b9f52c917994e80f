// A moment of a match as the player sees it: 22 players, referee and ball in a full stadium, with the display above them.
// Nobody plays it: they run and stand where they are.
#pragma once

#include "engine/device/Window.h"
#include "tests/support/MadeUpMatch.h"

struct ShownMatch {
    explicit ShownMatch(const Window::Options& options = {});

    void See(Vec3 from, Vec3 to, float angle) const;

    Window window;
    World world;
    std::vector<std::shared_ptr<Pack>> packs;
    MadeUpMatch match;
    std::chrono::duration<double> longestFrame{};      // while all of it was built

private:
    void addModels();
};
