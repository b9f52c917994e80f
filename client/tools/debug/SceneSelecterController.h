// Where developers begin: any screen by its name, the game itself, and what puts an account or a device back.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/SceneManager.h"
#include "client/workdata/enums/Option.h"

namespace engine {
class Button;
class Dropdown;
class Text;
}    // namespace engine

class SceneSelecterController : public Component, public Qm::IBackKeyMessage, public Qm::ISceneInfo::BackKey {
    COMPONENT(SceneSelecterController, Component)

    using LANGUAGE = CSDEF::OPTION::LANGUAGE;

    Ref<Dropdown> dropdown, langSelect;                // screens, and lines between them; languages from Japanese on
    Ref<Text> userIdText;
    Ref<Button> _suspendButton;

    Counted _isBusy;
    LANGUAGE nowLanguage{};

    void OnStart() override;

    void setupUserId();
    void setupLanguage();

    Routine leaveFor(std::string scene);
    Routine appQuitProc();
    Routine getMyInfoProc();
    Routine langChangeProc(LANGUAGE language);
    Routine userIdClearProc();
    Routine suspendClearProc();
    Routine cacheClearProc();

public:
    bool Enable() override { return true; }
    void OnBackKeyRecieved() override;

    void OnSceneSelect();
    void OnLangSelect();
    void OnGameStart();
    void OnGetMyInfoClicked();
    void OnUserIdClearButtonClicked();
    void OnSuspendClearButtonClicked();
    void OnCacheClearButtonClicked();
    void OnAutoPlayClicked();
};
