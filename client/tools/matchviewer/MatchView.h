// Plays the edited match, again and again, until three fingers or the way back put an end to it.
#pragma once

#include "client/Client.h"

namespace engine { class Text; }

namespace match_viewer {

class MatchView : public Component {
    COMPONENT(MatchView, Component)

    Ref<Text> _seedText;
    Running _run;

    void OnUpdate() override;
    Routine play();
    void Back();

public:
    Routine Run();                                     // it's seen until then
};

}    // namespace match_viewer
