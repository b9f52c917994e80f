// Leads from the title to the home screen, by way of the day's log-in bonuses. It is never seen.
#pragma once

#include "client/framework/scene/BodyScreen.h"

class LoginBonusAgentController : public Qm::BodyScreen {
    COMPONENT(LoginBonusAgentController, BodyScreen)

    void leave() override;

public:
    struct Target {
        std::string scene;
        Qm::SceneManager::Action action = Qm::SceneManager::Action::Reset;
    };
    static Target ChooseNext();                        // takes back the flag that a log-in has set
    static void GoTo(const Target& next);              // until home is reached, the next start of the game shows the bonuses again
    bool Enable() override { return false; }
};
