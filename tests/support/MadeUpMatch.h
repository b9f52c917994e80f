// The display of a match that nobody plays, with its real layouts: whoever has one tells the event hub what happens.
#pragma once

#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/stage/MatchStageMan.h"

namespace engine { class Pack; }

class MadeUpMatch {
public:
    MadeUpMatch();                                 // in a world that is there
    ~MadeUpMatch();

    match::panel::IPanel* Show(const std::string& panel);
    Ref<match::stage::MatchStageMan> Man() const { return _man; }    // updates the display, once a frame

private:
    std::vector<std::shared_ptr<engine::Pack>> _packs;
    std::vector<std::unique_ptr<match::panel::IPanel>> _panels;
    Ref<match::stage::MatchStageMan> _man;
};
