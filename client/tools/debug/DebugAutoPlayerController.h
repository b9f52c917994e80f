// Plays without a hand on the screen: every two seconds of the game it looks which screen there is, and presses what a tester would.
#pragma once

#include "client/Client.h"
#include "engine/data/Enum.h"

namespace engine { class Text; }

namespace AutoPlay { ENUM(Scenario, None, QuickNewUser) }

class DebugAutoPlayerController : public Component {
    COMPONENT(DebugAutoPlayerController, Component)

public:
    void Play();                                       // it is switched off before that, and plays once
    bool IsPlaying() const { return _isInited && !_isExit; }

private:
    // A step is asked again and again until it calls Next. It gets the screen and how long it has been waiting.
    using Step = void (DebugAutoPlayerController::*)(const std::string& sceneName, double deltaTime);
    struct Action {
        const char* name;
        Step step;
    };
    static const std::vector<Action> QUICK_NEW_USER;

    AutoPlay::Scenario _scenario = AutoPlay::Scenario::QuickNewUser;
    bool _isSpeedx10AtStart = true, _isSpeedx1AtExit = true;
    Ref<Text> _txtLog;

    std::string _log;                                  // the newest line first
    bool _isInited = false, _isExit = false;
    std::vector<Action> _actions;
    std::size_t _actionStep = 0;
    double _sleepTime = 0, _actionDeltaTime = 0;

    void OnUpdate() override;

    void SetLog(const std::string& line);
    void Next();
    void Exit();
    bool isDue(bool isHere, double deltaTime, double wait);
    static bool FindAndTapButton(const std::string& objectName, const std::vector<std::string>& parentNames = {});

    void StartOnlySceneSelecter(const std::string& sceneName, double deltaTime);
    void OnCleanUser(const std::string& sceneName, double deltaTime);
    void OnDialogOk(const std::string& sceneName, double deltaTime);
    void OnGameStart(const std::string& sceneName, double deltaTime);
    void OnTitleStart(const std::string& sceneName, double deltaTime);
    void OnDownloadNo(const std::string& sceneName, double deltaTime);
    void OnTutorial(const std::string& sceneName, double deltaTime);
    void OnTutorialMatch(const std::string& sceneName, double deltaTime);
};
