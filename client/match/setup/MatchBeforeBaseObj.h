// The screen before a match: both teams, and the way into it.
#pragma once

#include "client/framework/scene/TransitionLeader.h"
#include "client/match/setup/StartInfo.h"

namespace engine { class Text; }
class FormationUniformObj;
class MatchStartButtonObj;
class TeamInfoObj;

class MatchBeforeBaseObj : public Component {
    COMPONENT(MatchBeforeBaseObj, Component)

    Ref<TeamInfoObj> _teamLeft, _teamRight;        // the player's own one is on the left
    Ref<FormationUniformObj> _formationUniformLeft, _formationUniformRight;
    Ref<MatchStartButtonObj> _startButton;
    Ref<Object> _epRewardButton, _objNotice, _objTm2Notice;
    Ref<Text> _txtNotice;

    Counted _busy;

    void OnUpdate() override;
    bool isFree() const;
    void show(MatchDataManager::SIDE side, Ref<TeamInfoObj> team, Ref<FormationUniformObj> deck);
    void keepKit();
    void showPrice();
    Routine keepPrice();
    Answer<bool> start();
    void openFormation(MatchDataManager::SIDE side, bool canEdit);

    void OnClickStart();
    Routine startProc();
    Routine OnClickPageReward();
    void OnClickIconFormationLeft() { openFormation(MatchDataManager::startInfo.Left(), true); }
    void OnClickIconFormationRight() { openFormation(MatchDataManager::startInfo.Right(), false); }

public:
    void Setup();
    void OnClickPageBack();                        // and the back key
    void OnClickButtonFooter(std::string scene, std::function<void(bool)> answer);    // asks to leave
};
