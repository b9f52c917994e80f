// A moment of a match as the player sees it: 22 players, referee and ball in a full stadium, with the display above them.
// Nobody plays it: they run and stand where they are.
#pragma once

#include "client/match/hud/MatchPanelMan.h"
#include "engine/asset/Pack.h"
#include "engine/device/Window.h"
#include "engine/render/Camera.h"

struct ShownMatch {
    explicit ShownMatch(const Window::Options& options = {});
    ~ShownMatch();

    void Frame(float seconds);
    void Attack(float x, float z);                 // the camera as it is while the ball is there

    Window window;
    World world;
    Ref<Camera> camera;
    Ref<Object> ball;

private:
    void addPeople();
    void addDisplay();

    std::vector<std::shared_ptr<Pack>> _packs;
    std::vector<std::unique_ptr<match::panel::IPanel>> _panels;
};
