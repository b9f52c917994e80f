// Small screens beside the matches. No match leads to them: developers open them by their names, and they lead to one another.
#pragma once

#include "client/framework/scene/SceneManager.h"

class MatchSkillComboController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(MatchSkillComboController, Component)

    void NextMatch();

public:
    void OnAppearSceneStart();
    bool Enable() override { return false; }
};

// Plays a match twice.
class MatchPlayController : public Component {
    COMPONENT(MatchPlayController, Component)

    void OnStart() override { Start(play()); }
    void OnDestroyed() override;
    Routine play();
    void OnExitMatch();
};

// The end of that way.
class MatchAfterResultController : public Component {
    COMPONENT(MatchAfterResultController, Component)

    void OnStart() override;
    void NextScene();                              // home

public:
    void OnDisappearSceneEnd();
};

class MatchSkillController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(MatchSkillController, Component)

    void BackScene();

public:
    bool Enable() override { return true; }
};

class MatchResultExpRewardController : public Component {
    COMPONENT(MatchResultExpRewardController, Component)

    void OnClickDetailBtn();
    void OnClickComboBtn();
    void OnClickOkBtn();

public:
    void OnAppearSceneStart();
};

// What its buttons lead to.
class MatchResultExpDetailController : public Component {
    COMPONENT(MatchResultExpDetailController, Component)

    void OnClickBack();
};

class MatchResultSkillComboController : public Component {
    COMPONENT(MatchResultSkillComboController, Component)

    void OnClickBack();
};

class MatchResultEpRewardController : public Component {
    COMPONENT(MatchResultEpRewardController, Component)

    void OnUpdate() override;
    void OnClickPanel();
};
