// Shows a value of the work data on the text around it, by a path such as "User.Team.TeamName".
#pragma once

#include "client/Client.h"

class WorkDataText : public Component {
    COMPONENT(WorkDataText, Component)

    std::string path;

    void OnStart() override;
};
