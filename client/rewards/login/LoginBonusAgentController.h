// Leads from the title to the home screen, by way of the day's log-in bonuses. It is never seen.
#pragma once

#include "client/framework/scene/SceneManager.h"

class LoginBonusAgentController : public Component {
    COMPONENT(LoginBonusAgentController, Component)

    void OnStart() override { Start(doDailyLogin()); }
    Routine doDailyLogin();

public:
    struct Target {
        std::string scene;
        Qm::SceneManager::Action action = Qm::SceneManager::Action::Reset;
    };
    static Target ChooseNext();                        // takes back the flag that a log-in has set
};
