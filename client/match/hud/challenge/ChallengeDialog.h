// Both challenges in detail, from our point of view, in a window that a button opens.
#pragma once

#include "client/framework/dialog/DialogBase.h"
#include "client/match/hud/challenge/ChallengeWatch.h"

namespace engine { class Blueprint; }

namespace match::panel {

class MatchPanelChallengeDetailComponent;
class MatchPanelOptionButtonComponent;

// Doesn't fill itself: whoever spawns the window has to call SetUp.
class MatchPanelChallengeDialogComponent : public DialogBase {
    COMPONENT(MatchPanelChallengeDialogComponent, DialogBase)

    Ref<MatchPanelChallengeDetailComponent> DetailUser, DetailRival;

    // Empty until SetUp, because a ChallengeWatch starts listening as soon as it's made. Its
    // callback captures this window.
    std::optional<ChallengeWatch> _watch;

public:
    void SetUp();
};

class MatchPanelChallengeDialogPanelComponent : public Component {
    COMPONENT(MatchPanelChallengeDialogPanelComponent, Component)

    std::shared_ptr<Blueprint> Dialog;
    // ButtonOn is shown while the window is open, ButtonOff otherwise.
    Ref<Object> ButtonOff, ButtonOn;

    void OnCreated() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDisabled() override;
    void OnClickOpenDialog();
    bool isUnderOptions() const;

    // Null if there are no challenges or no usable window, so each use checks it.
    Ref<MatchPanelChallengeDialogComponent> _dialog;
    Ref<MatchPanelOptionButtonComponent> _options;

public:
    bool IsOpen() const { return _dialog && _dialog->IsOpen(); }
};

}    // namespace match::panel
