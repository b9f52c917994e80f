// The head of a screen about a match: both teams, the player's own on the left, and between them the score or what is to come.
#pragma once

#include "client/match/setup/StartInfo.h"

namespace engine { class Text; }
class TeamInfoObj;

class MatchInfoObj : public Component {
    COMPONENT(MatchInfoObj, Component)

    Ref<Object> background, CenterScore, CenterVS, CenterScorePK;
    Ref<TeamInfoObj> teamInfoHome, teamInfoAway;
    Ref<Text> _txtTitle;
    std::vector<Ref<Text>> _txtScores, _txtScoresPK;               // left and right

    void show(std::string title, bool hasSides);

public:
    // Some matches don't tell home and away apart.
    void ShowVersus(std::string title, bool hasSides);
    void ShowScore(std::string title);                             // of the result information; that of a shoot-out if it decided
    void SetActiveBackground(bool on) { background->SetActive(on); }
};
