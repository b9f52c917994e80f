// The loop of the scene manager. It serves every later request even if a screen fails in each call that it makes: the
// notifications are guarded messages, and each change runs as a routine of its own.
#include "client/assets/Assets.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/CanvasSetupManager.h"
#include "client/framework/ui/MenuManager.h"
#include "engine/object/Log.h"
#include "engine/scene/Scene.h"
#include "engine/text/Compare.h"
#include "engine/ui/CanvasGroup.h"

namespace Qm {

namespace {

Ref<Object> controllerOf(const ScenePath& path) {
    const auto split = SceneUtil::SplitScenePath(path);
    return split ? FindObject(split->scene + "Controller") : nullptr;
}

// The screen that goes may have a scene of the same name.
Ref<Object> newestControllerOf(const std::string& scene) {
    Ref<Object> newest;
    for (auto controller : SceneManager::GetSceneControllers(false))
        if (EqualIgnoringCase(controller->Name(), scene + "Controller")) newest = controller;
    return newest;
}

// A screen begins its way out from where it's wholly seen. One that never came in would flash.
void keepHidden(const Object& controller) {
    for (const auto canvas : controller.Children())
        if (const auto group = canvas->Get<CanvasGroup>()) group->SetAlpha(0);
}

}    // namespace

Routine SceneManager::begin() {
    if (!Scene::IsLoaded(COMMON_SCENE)) co_await Scene::Load(COMMON_SCENE);
    co_await requestQueueProc();
}

Routine SceneManager::requestQueueProc() {
    for (;;) {
        auto changing = _changing.Take();
        // The newer request was dropped after all: what waits behind the curtain appears now.
        while (!_request && !_hidden.empty()) {
            const auto controller = _hidden.front();
            _hidden.erase(_hidden.begin());
            if (controller) co_await appear(controller);
        }
        if (auto menu = MenuManager::Instance()) menu->EnableSceneTransitionControl(true);
        changing = {};
        co_await Until([this] { return bool(_request); });
        changing = _changing.Take();
        if (auto menu = MenuManager::Instance()) menu->EnableSceneTransitionControl(false);

        if (_activeController && !_request.ignoreEndCheck) co_await waitForPreEnd();
        if (!_request) continue;    // cancelled meanwhile
        co_await changeScreen(std::exchange(_request, {}));
    }
}

// A newer request ends the wait at the second look after it came.
Routine SceneManager::waitForPreEnd() {
    const auto screen = _activeController->Get<IScenePreEnd>();
    if (!screen || !screen->Exec()) co_return;
    const auto serial = _request.serial;
    for (bool noticed = false; screen && screen->IsBusy(); co_await NextFrame) {
        if (_request.serial == serial) continue;
        if (noticed) break;
        noticed = true;
    }
}

Routine SceneManager::changeScreen(RequestParam request) {
    const SceneInfo before = active() ? *active() : SceneInfo{};
    const SceneInfo& target = request.info;
    if (active() && target.IsSameScreen(before)) co_return;

    // A screen that goes back to a main scene with a sub scene over it gets both.
    const bool mainStays = active() && target.mainPath == before.mainPath;
    const Paths out{mainStays ? std::nullopt : before.mainPath, before.subPath};
    const Paths in{mainStays ? std::nullopt : target.mainPath, target.subPath};

    _activeController = {};
    auto leaving = _leaving.Take();
    const auto loading = Start(requestSceneLoadAsync(in)), disappearing = Start(requestSceneDisappearAsync(out));
    co_await loading;
    co_await disappearing;
    updateHierarchy(request);
    leaving = {};

    if (SceneUtil::IsSet(in.first) || SceneUtil::IsSet(in.second)) {
        co_await requestSceneAppearAsync(in);
    } else {
        _activeController = controllerOf(active()->subPath);
        if (!_activeController) _activeController = controllerOf(active()->mainPath);
        const auto below = SceneUtil::SplitScenePath(active()->mainPath);    // it stood below the screen that has gone
        if (auto menu = MenuManager::Instance(); menu && below) menu->setFooterOnDisplay(below->scene);
        if (_activeController) Send(_activeController, "OnUncovered");
    }
}

Routine SceneManager::requestSceneLoadAsync(Paths paths) {
    for (const auto& path : {paths.first, paths.second}) {
        const auto split = SceneUtil::SplitScenePath(path);
        if (!split) continue;
        const bool isInBundle = split->bundle && co_await Assets::LoadLevel(*split->bundle, split->scene);
        if (!isInBundle) {
            if (split->bundle) LogAs(Severity::ERROR, "requestSceneLoadAsync [" + std::to_string(path == paths.first ? 0 : 1) + "]:" + split->scene + "(" +
                                                          *split->bundle + "), Scene search failed");
            co_await Scene::Load(split->scene);    // there is one for every name: see DefaultScreen
        }
        const auto controller = newestControllerOf(split->scene);
        if (!controller) continue;
        if (auto leader = controller->Get<TransitionLeader>()) leader->InitAppear();
        CanvasSetupManager::SceneCanvasSetup(controller);
        if (auto menu = MenuManager::Instance()) menu->setFooterOnDisplay(split->scene);
    }
}

Routine SceneManager::requestSceneDisappearAsync(Paths paths) {
    for (const auto& path : {paths.second, paths.first}) {
        const auto controller = controllerOf(path);
        if (!controller) continue;
        if (std::erase(_hidden, controller)) keepHidden(*controller);
        Send(controller, "OnDisappearSceneStart");
        if (auto leader = controller->Get<TransitionLeader>()) co_await leader->Disappear();
        Send(controller, "OnDisappearSceneEnd");
        Scene::Unload(SceneUtil::SplitScenePath(path)->scene);
    }
}

Routine SceneManager::requestSceneAppearAsync(Paths paths) {
    Ref<Object> newest;
    for (const auto& path : {paths.first, paths.second}) {
        if (!SceneUtil::IsSet(path)) continue;
        newest = controllerOf(path);
        if (newest) co_await appear(newest);
    }
    _activeController = newest;
}

// A newer request cuts the wait for a screen that is still loading. The screen then stays hidden, as it will soon go.
Routine SceneManager::appear(Ref<Object> controller) {
    const auto leader = controller->Get<TransitionLeader>();
    const auto untouchable = leader ? leader->TakeNonInteractable() : nullptr;
    if (leader) co_await Until([=, this] { return !leader || (leader->IsStarted() && !leader->IsLoading()) || _request; });
    if (_request) {
        _hidden.push_back(controller);
        co_return;
    }
    Send(controller, "OnAppearSceneStart");
    if (leader) co_await leader->Appear();
    Send(controller, "OnAppearSceneEnd");
}

std::vector<Ref<Object>> SceneManager::GetSceneControllers(bool excludeCommon) {
    std::vector<Ref<Object>> controllers;
    for (const auto& scene : Scene::All()) {
        if (excludeCommon && scene.Name() == COMMON_SCENE) continue;
        for (auto root : scene.Roots()) {
            if (!EqualIgnoringCase(root->Name(), scene.Name() + "Controller")) continue;
            controllers.push_back(root);
            break;
        }
    }
    return controllers;
}

}    // namespace Qm
