// Who has scored for a team, and when: a list that scrolls by itself if it's too long.
#pragma once

#include "client/match/setup/ResultInfo.h"

namespace engine { class CanvasGroup; class Text; }

class ScoreInfoItemObj : public Component {
    COMPONENT(ScoreInfoItemObj, Component)

    Ref<CanvasGroup> _canvasGroup;
    Ref<Text> _txtTime, _txtTimeAdd, _txtPlayer;

public:
    void SetData(const MatchDataManager::ScoredPlayer& goal);      // not to be seen yet
    void Display();
};

class ScoreInfoScrollViewObj : public Component {
    COMPONENT(ScoreInfoScrollViewObj, Component)

    Ref<Object> content, view_port;
    Ref<ScoreInfoItemObj> element;
    float scrollTimeDelayInit = 0, scrollTimeDelayEnd = 0;         // seconds of rest at both ends
    float scrollSpeed = 0;                                         // units a second
    std::vector<Ref<ScoreInfoItemObj>> _scoreInfoItemList;

    Routine PlayScrollAuto();

public:
    void Init(const std::vector<MatchDataManager::ScoredPlayer>& goals);
    void PlayScrollAnimation() { Start(PlayScrollAuto()); }        // shows it
};
