// A team of a match with its emblem: on the screens before and after it, over the match itself, and in the lobby of friends,
// where one may still be expected.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Team.h"

#include <map>

namespace engine { class Image; class Text; }

class TeamInfoObj : public Component {
    COMPONENT(TeamInfoObj, Component)

public:
    enum class TEAM_INFO_STATE { NONE, ENTRY, PREPARE, READY };    // in a lobby: expected, there, ready

    struct DataTeam {
        CSDEF::TEAM::SIDE side{};
        std::string teamName;
        std::uint32_t emblemId = 0, badgeId = 0;
        std::string textBottom;
        bool isNPC = false;
        bool hasTitle = true;                      // home and away are told apart
        std::string textTitle = {};                // in place of that
        TEAM_INFO_STATE state{};
        bool isAnim = false;                       // who was expected comes in with a leap
        std::map<TEAM_INFO_STATE, std::string> stateTextList = {};
    };

private:
    Ref<Object> _home, _away;                      // titles
    Ref<Text> _txtTitle, _txtTeamName, _txtBottom, _txtState;
    Ref<Image> _emblem, _badge;
    Ref<Object> _reception;                        // while somebody is expected

    TEAM_INFO_STATE _state{};
    std::optional<std::uint32_t> _emblemId, _badgeId;      // whose pictures stay where only the state changes

    void showState(const DataTeam& team);
    std::vector<Ref<Object>> parts() const;
    void showParts(float alpha);
    void playAnimationStateChange();

public:
    void Show(const DataTeam& team);
};
