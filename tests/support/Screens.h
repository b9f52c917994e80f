// Made-up screens on the real common scene. Each tells what happens to it.
#pragma once

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/CommonController.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/TransitionLeader.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/asset/Resources.h"
#include "engine/device/Clock.h"
#include "engine/device/Input.h"
#include "engine/scene/Scene.h"
#include "tests/engine/InWorld.h"

// Stands on a screen's controller object.
class ToldScreen : public Component, public Qm::ISceneInfo::BackKey, public Qm::IScenePreEnd {
    COMPONENT(ToldScreen, Component)

    void tell(const char* what) {
        // Cuts the name at "Controller": AController that starts to appear adds "A+ ", and "A++ "
        // when it is done.
        told += Owner()->Name().substr(0, Owner()->Name().find("Controller")) + what + " ";
        // Thrown after the telling, so a call that fails is still in the log.
        if (Fails) throw std::runtime_error("broken");
    }

public:
    static inline bool Fails = false;              // in each of its calls
    static inline int PreEndFrames = 0;

    bool Enable() override { return true; }
    bool Exec() override { return PreEndFrames > 0; }
    // Each question counts one down. Set to 2, it answers yes, yes, no and ends at -1, after which
    // Exec declines until a test sets the count again. The count is shared by all screens.
    bool IsBusy() override { return PreEndFrames-- > 0; }

    void OnAppearSceneStart() { tell("+"); }
    void OnAppearSceneEnd() { tell("++"); }
    void OnDisappearSceneStart() { tell("-"); }
    void OnDisappearSceneEnd() { tell("--"); }
};

// Show asks the real scene manager for made-up screens and runs frames until it settles; Request
// alone leaves the test in the middle of the transition. What the screens went through is then
// read from the log, and what lies behind them from Stack.
struct Screens : InWorld {
    using Action = Qm::SceneManager::Action;

    Ref<Qm::SceneManager> scenes;
    Ref<Qm::DialogManager> dialogs;

    void SetUp() override {
        InWorld::SetUp();
        // Both settings are static and would otherwise carry over from the test before.
        ToldScreen::Fails = false;
        ToldScreen::PreEndFrames = 0;
        Clock::Drive(DateTime(2026, 4, 1, 3));
        Resources::Open();
        // A static local is initialised once per process, so the source is added a single time
        // however many tests run.
        [[maybe_unused]] static const bool added = (Scene::AddSource(makeScreen), true);
        NewObject("Starter")->Add<Component>()->Start(Scene::Load("Common"));
        Frames(3);
        DestroyNow(Ref<Component>(FindFirst<CommonController>()));    // or it would begin the game as soon as it's heard
        scenes = Qm::SceneManager::Instance();
        dialogs = Qm::DialogManager::Instance();
        Told();
    }
    void TearDown() override { Clock::Release(); }

    // Any scene whose name is one letter.
    static Tree makeScreen(const std::string& name) {
        // Longer names, such as Common, get an empty tree, as there is no made-up screen for them.
        if (name.size() != 1) return {};
        // The object's name ends in Controller because tell cuts it there. The leader refers to
        // Canvas and Root by name, so these have to match the objects below.
        return MakeTree(Data::Table{{"below", Data::List{ReadLayout("<Object name='" + name + R"(Controller'>
            <ToldScreen/><TransitionLeader canvasGroupList="Canvas" targetList="Root"/>
            <Object name="Canvas"><Canvas/><CanvasScaler/><CanvasGroup/>
                <Object name="Root" rect="fill"><CanvasGroup/>
                    <TransitionWorkerSimple><alphaInfo enable="true"><values><Item sec="0.1"/><Item sec="0.1"/></values></alphaInfo></TransitionWorkerSimple>
                </Object>
            </Object></Object>)")}}});
    }

    void Request(Action action, Qm::ScenePath main = {}, Qm::ScenePath sub = {}) { scenes->RequestScene(action, main, sub); }
    // Runs at least two frames, as the manager may still count as settled right after a request.
    // It stops after 200 without failing, so a test has to check where it got to.
    void Settle() { for (int i = 0; i < 200 && (i < 2 || !scenes->IsSettled()); ++i) Frames(1); }
    void Show(Action action, Qm::ScenePath main = {}, Qm::ScenePath sub = {}) { Request(action, main, sub); Settle(); }

    // Each entry is followed by a space, so two screens give "A B "; one without a path reads
    // "none".
    std::string Stack() const {
        std::string all;
        for (auto& screen : scenes->BackStack()) all += screen.GetConnectPath().value_or("none") + " ";
        return all;
    }
    // The release has a frame of its own, so that the next press counts as a new one.
    void PressBack() {
        Input::Add({.kind = InputEvent::Kind::KEY_DOWN, .key = Key::BACK});
        Frames(1);
        Input::Add({.kind = InputEvent::Kind::KEY_UP, .key = Key::BACK});
        Frames(1);
    }
};
