// What each kind of match does differently: one row for each, in MatchMode.cpp.
#pragma once

#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/match/setup/StartInfo.h"
#include "client/net/CommandResult.h"

namespace MatchDataManager {

struct SceneInfo {
    std::string Name;
    Qm::SceneManager::Action Action = Qm::SceneManager::Action::Ahead;
};

struct MatchMode {
    CSDEF::MATCH::TYPE type{};
    void (*setInfo)(StartInfo& info) = nullptr;    // name, cost and the player's side, as far as they are known before the server has answered

    // Both teams until then. Those of other modes are seen in the match only.
    TeamInfo (*ownTeam)() = nullptr;
    TeamInfo (*rival)() = nullptr;
    bool checksKits = false;                       // the screen before the match sees to it that they can be told apart

    // How that screen asks the server for the match. Others are started by the screens of their modes.
    Answer<Qm::Net::CommandResult> (*start)(std::uint32_t deckId, CSDEF::UNIFORM::SIDE side) = nullptr;

    struct { const char *bundle = nullptr, *asset = nullptr; } ground;             // behind what is told after it, if it's the mode's own

    const char* result = "";                       // where the server tells of its end, below Result > Mode
    bool hasEpReward = false;                      // its points are drawn with

    // Which way it leads. What also depends on how the match went is in NextScene.cpp.
    const char* beforeFormation = Qm::SceneNames::kHome;       // from where the decks were opened
    const char* afterRetired = Qm::SceneNames::kHome;
    SceneInfo afterMatch{Qm::SceneNames::kMatchGetExp}, afterGetExp{Qm::SceneNames::kEPRewardLottery};
    const char* afterEpReward = Qm::SceneNames::kMatchMenu;
};
const MatchMode& ModeOf(CSDEF::MATCH::TYPE type);    // an empty one for what isn't a match

}    // namespace MatchDataManager
