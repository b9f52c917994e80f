// What the player may change during a match. All of it works at once; cancel takes it back.
#pragma once

#include "client/match/playback/MatchOption.h"

namespace engine {
class Blueprint;
class Text;
}

namespace match::panel {

// Two buttons, on and off. The one that holds is shown as chosen.
class MatchPanelOptionRowComponent : public Component {
    COMPONENT(MatchPanelOptionRowComponent, Component)

    MatchOption::Choice Choice{};
    bool IsTurned = false;                             // the first button is off: usual speed, not the double one
    Ref<Object> Button1Disabled, Button1Enabled, Button2Disabled, Button2Enabled;    // to be tapped, and chosen

    void OnClicked(bool first) { Choose(first != IsTurned); }

public:
    bool IsChosen() const { return MatchOption::IsChosen(Choice); }
    void Choose(bool on);
    void Refresh() const;
};

class MatchPanelOptionComponent : public Component {
    COMPONENT(MatchPanelOptionComponent, Component)

    Ref<Text> RetireText;
    std::string RetireButtonLabel, WatchRetireButtonLabel;    // ids of what it says in a match that is played, or only watched

    void OnEnabled() override;
    void OnReturnClicked();
    void OnRetireClicked();
    void OnPlaySE(std::string label);

    std::vector<std::pair<Ref<MatchPanelOptionRowComponent>, bool>> _before;    // to come back to

public:
    void OnCancelClicked();
};

class MatchPanelOptionButtonComponent : public Component {
    COMPONENT(MatchPanelOptionButtonComponent, Component)

    std::shared_ptr<Blueprint> MenuPanel;

    void OnCreated() override;
    void OnDestroyed() override;
    void OnOpenClicked();
    void OnPlaySE(std::string label);

    Ref<MatchPanelOptionComponent> _menu;
    bool _allowClick = true;                           // not at half time, nor after the match
    std::shared_ptr<const void> _back;

public:
    bool IsOpen() const;
};

}    // namespace match::panel
