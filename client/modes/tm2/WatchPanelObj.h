// A match that can be seen again: who met, and what they reached. On the cup's screen, and in lists.
#pragma once

#include "client/Client.h"
#include "client/workdata/nodes/Tm2.h"

namespace engine { class Image; class Text; }

namespace tm2 {

class WatchPanelObj : public Component {
    COMPONENT(WatchPanelObj, Component)

    struct Data {
        Ref<Image> ImgEmblem;
        Ref<Text> TxtTeamName, TxtEp;
        Ref<Text> TxtRank, TxtTotal, TxtSupporter;             // these only in lists
        Ref<Image> ImgFlag, ImgSupport;                        // the badge that they wear; what they are to the player
        RECORD(ImgEmblem, TxtTeamName, TxtEp, TxtRank, TxtTotal, TxtSupporter, ImgFlag, ImgSupport)
    };
    Data _DataHome, _DataAway;
    Ref<Text> _TxtDate;
    std::uint64_t _ReplayId = 0;

    void OnClick();
    Routine play();

public:
    void SetUp(const Qm::WorkData::Result::Mode::Tm2::GetReplaySummaryList::ReplaySummaryWork& match);
};

}    // namespace tm2
