// Brings the started match into the game, and changes its stages for the match scene.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"
#include "client/match/playback/MatchConfig.h"
#include "client/workdata/enums/Errors.h"

namespace match { class MatchComponent; }

namespace Qm {

class Match3DManager : public SingletonBehaviour<Match3DManager> {
    COMPONENT(Match3DManager, Component)

    Ref<match::MatchComponent> _match;
    bool _isPrefetch = false;                          // it's there for the next match already

    void OnCreated() override { SetupUniqueComponent(); }
    void OnStart() override;
    void OnErrorDialogSelected(CSDEF::ERRORS::ERROR_DIALOG_BTN_MODE button);
    void SetMatchComponent();

public:
    // False if there is no match: the player knows why. Developers may change what it's played from.
    Answer<bool> SetUp(std::function<void(match::MatchConfig&)> change = nullptr);
    void Prefetch();                                   // loads ball and stadium ahead

    // It lies there, paused, until PlayStage. One that the match doesn't have has ended by then.
    Routine SetStage(std::string stageId, std::function<void()> onFinished);
    void PlayStage();
    void Reset();
};

}    // namespace Qm
