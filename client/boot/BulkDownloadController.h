// The screen between the tutorial and the game: a movie, and meanwhile everything that the game may need is loaded.
#pragma once

#include "client/framework/scene/SceneManager.h"

class BulkDownloadBaseObj;

class BulkDownloadController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(BulkDownloadController, Component)

    Ref<Object> _root;
    Ref<BulkDownloadBaseObj> _base;

    void OnStart() override { Start(start()); }
    Routine start();

public:
    void OnAppearSceneStart();
    bool Enable() override { return false; }
};
