// The match repeater: the teams of chosen users meet, each at home and away, set after set. Every match is played in full, but skipped
// through, and written into tables.
#pragma once

#include "client/tools/PagedScreen.h"
#include "client/tools/simulators/repeater/MatchRepeaterParam.h"
#include "client/tools/simulators/repeater/RepeatedMatch.h"
#include "client/tools/simulators/repeater/RepeaterMatchView.h"

#include <map>

namespace match_repeater {

class MatchRepeaterController : public tools::PagedScreen {
    COMPONENT(MatchRepeaterController, PagedScreen)

    struct Teams { MatchTeamWork home, away; };        // of one user, as he plays here and there

    Ref<Object> _commonView;                           // all but the match
    Ref<RepeaterMatchView> _matchView;
    Ref<tools::FadingNote> _note;

    Counted _busy;
    std::string _told;                                 // what went wrong in this run

    void OnCreated() override;
    void OnClickGameStart();
    Routine run(MatchLog log);
    Answer<bool> play(MatchLog log);                   // false if something cut it off: then it can go on
    Answer<std::map<std::int32_t, Teams>> askForTeams(std::vector<std::int32_t> users);
    bool attempt(const std::function<void()>& work);
    void tell(const std::string& message);

public:
    MatchRepeaterParam Param;
    void GoOn();                                       // with the run that has not ended
};

MatchRepeaterParam& ParamOf(const Component& view);

}    // namespace match_repeater
