// The clock and the score, and the score of a shoot-out with a lamp for each kick. Names, emblems and numbers come from the
// ValueBinder.
#pragma once

#include "client/match/playback/MatchEventMan.h"

namespace engine {
class Image;
class Text;
}

namespace match::panel {

class MatchPanelScoreComponent : public Component {
    COMPONENT(MatchPanelScoreComponent, Component)

    Ref<Object> AdditionalTimePanel;               // seen while time is added

    void OnStart() override;
    void OnOurTeamEmblemClicked();
    void OnTheirTeamEmblemClicked();
};

// Row 0 is our team. It only shows what happened: the match's statistics count.
class MatchPanelPenaltyShootoutScoreComponent : public Component {
    COMPONENT(MatchPanelPenaltyShootoutScoreComponent, Component)

public:
    struct ScoreLamp {
        Ref<Image> Off, Failed, Success;
        RECORD(Off, Failed, Success)
    };
    struct ScoreParts {
        Ref<Text> ScoreText;
        std::vector<ScoreLamp> ScoreLamps;
        RECORD(ScoreText, ScoreLamps)
    };

private:
    std::vector<ScoreParts> Scores;

    void OnStart() override;
    void OnUpdate() override;
    void onKicked(PlayerID kicker, bool isSucceeded);
    void onKickerChanged(PlayerID);
    void resetLamps();

    std::array<int, 2> _scores{};
    std::array<std::size_t, 2> _kickCount{};
};

}    // namespace match::panel
