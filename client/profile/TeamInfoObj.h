// A team of a match with its emblem: on the screens before and after it, and over the match itself.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Team.h"

namespace engine { class Image; class Text; }

class TeamInfoObj : public Component {
    COMPONENT(TeamInfoObj, Component)

    Ref<Object> _home, _away;                      // titles
    Ref<Text> _txtTeamName, _txtBottom;
    Ref<Image> _emblem, _badge;

public:
    struct DataTeam {
        CSDEF::TEAM::SIDE side{};
        std::string teamName;
        std::uint32_t emblemId = 0, badgeId = 0;
        std::string textBottom;
        bool isNPC = false;
        bool hasTitle = true;                      // home and away are told apart
    };
    void Show(const DataTeam& team);
};
