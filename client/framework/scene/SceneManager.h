// Every change of screen goes through here: one request slot, a back stack, and a loop that takes the old screen down and
// brings the new one up.
//
//     SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kCardListTop);
#pragma once

#include "client/framework/scene/SceneInfo.h"
#include "client/framework/scene/SingletonBehaviour.h"

class TransitionLeader;

namespace Qm {

// What a screen's controller may implement.
namespace ISceneInfo {
struct BackKey {
    virtual ~BackKey() = default;
    virtual bool Enable() = 0;    // whether the back key acts on this screen
};
}    // namespace ISceneInfo

// Work that a screen must end before it is left.
struct IScenePreEnd {
    virtual ~IScenePreEnd() = default;
    virtual bool Exec() = 0;      // begins it; false: nothing to wait for
    virtual bool IsBusy() = 0;
};

class SceneManager : public SingletonBehaviour<SceneManager> {
    COMPONENT(SceneManager, Component)

public:
    enum class Action { None = 0, Reset = 1, Ahead = 2, Back = 3, Follow = 4 };

    static constexpr char OPT_NO_SE_CALL[] = "NoSeCall";
    static constexpr char COMMON_SCENE[] = "Common";

    Event<Action, ScenePath, ScenePath> OnSceneRequested;    // on every request, also on those that change nothing

    // Asks for another screen. The newest request that has not been taken yet is the one that counts.
    void RequestScene(Action action, ScenePath main = {}, ScenePath sub = {}, const SceneOptions& options = {},
                      bool ignoreEndCheck = false);
    void RequestCancel() { _request = {}; }
    Routine Arrival(std::string scene);      // for a screen that leaves at once: before this, requests count from the screen before it

    std::string GetNowScene() const;
    std::string GetPrevScene() const;    // empty when there is none
    bool IsSettled() const { return _activeController && !_request && _changing.IsFree(); }    // the screen has appeared, and no other is to come
    Action GetPrevAction() const { return _prevAction; }
    ScenePath GetActiveScenePath() const;
    SceneOptions GetActiveSceneOptions() const;
    bool ContainsActiveSceneOption(std::string_view key) const { return active() && active()->options.contains(key); }
    const std::vector<SceneInfo>& BackStack() const { return _hierarchy; }

    bool SendActiveSceneBackKeyMessage();    // false if the screen has no use for it
    Routine BackScene();
    void SetActiveSceneCanvasGroupInteractable(bool on);

    static std::vector<Ref<Object>> GetSceneControllers(bool excludeCommon);

private:
    struct RequestParam {
        Action action = Action::None;
        SceneInfo info;
        bool ignoreEndCheck = false;
        std::uint64_t serial = 0;
        explicit operator bool() const { return action != Action::None; }
    };

    // The scenes of one change: main, then sub.
    using Paths = std::pair<ScenePath, ScenePath>;

    Action _prevAction = Action::None;
    RequestParam _request;                   // the one slot
    std::uint64_t _serial = 0;
    std::vector<SceneInfo> _hierarchy;       // the active screen is last
    Ref<Object> _activeController;
    Counted _changing;
    Counted _leaving;                        // the active screen is on its way out
    std::vector<Ref<Object>> _hidden;        // loaded, but a newer request came before they could appear

    void OnCreated() override { SetupUniqueComponent(); }
    void OnStart() override { Start(begin()); }

    const SceneInfo* active() const { return _hierarchy.empty() ? nullptr : &_hierarchy.back(); }
    bool isDateChange(const ScenePath& main, const ScenePath& sub) const;
    Routine showOkDialogAndTurnToTitle(Action action, ScenePath main, ScenePath sub, SceneOptions options, bool ignoreEndCheck);
    void updateHierarchy(const RequestParam& request);

    // The loop: SceneLoop.cpp.
    Routine begin();
    Routine requestQueueProc();
    Routine changeScreen(RequestParam request);
    Routine waitForPreEnd();
    Routine requestSceneLoadAsync(Paths paths);
    Routine requestSceneDisappearAsync(Paths paths);
    Routine requestSceneAppearAsync(Paths paths);
    Routine appear(Ref<Object> controller);
};

}    // namespace Qm
