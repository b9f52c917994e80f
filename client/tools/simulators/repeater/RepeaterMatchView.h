// One match of a run: it's skipped as soon as it can be. Three fingers end the run, and a button only interrupts it.
#pragma once

#include "client/match/engine/DravoResults.h"
#include "client/tools/simulators/repeater/RepeatedMatch.h"

namespace engine { class Text; }

namespace match_repeater {

struct MatchEnding {
    enum Way { FAILED, INTERRUPTED, STOPPED, PLAYED } way = FAILED;
    DravoInterface::drvResultData result = {};
};

class RepeaterMatchView : public Component {
    COMPONENT(RepeaterMatchView, Component)

    Ref<Text> _seedValueLabel, _homeUserIdLabel, _awayUserIdLabel, _setLabel, _matchLabel, _aiVerLabel;

    MatchEnding _ending;
    Running _match;
    int _frame = 0;
    bool _isSkipped = false;

    void OnUpdate() override;
    Routine play(RepeatedMatch match);
    void leave(MatchEnding::Way way);
    void OnClickSuspend() { leave(MatchEnding::INTERRUPTED); }

public:
    struct Shown {
        std::uint32_t seed = 0;
        std::int32_t homeUserId = 0, awayUserId = 0, set = 0, match = 0;
    };
    void Show(const Shown& match);
    Answer<MatchEnding> Run(RepeatedMatch match);      // it's seen until then
};

}    // namespace match_repeater
