// The strip of the cup's screen: who leads in the player's club, and the best match so far, which can be seen again.
#pragma once

#include "client/modes/tm2/BaseObj.h"
#include "client/modes/tm2/RankRows.h"
#include "client/modes/tm2/WatchPanelObj.h"

class SnapScrollRect;

namespace tm2 {

class TopBodyLoserRankObj : public Component, public ISubObj {
    COMPONENT(TopBodyLoserRankObj, Component)

    std::vector<Ref<RankLineObj>> _Data;
    Ref<Object> _ObjNonData;
    Running _refresh;

    void OnStateChanged() override;
    Routine refresh();
};

class TopBodyLoserWatchObj : public Component, public ISubObj {
    COMPONENT(TopBodyLoserWatchObj, Component)

    Ref<WatchPanelObj> _WatchPanel;
    Ref<Object> _ObjNonData;
    Running _refresh;

    void OnStateChanged() override;
    Routine refresh();
};

// Its pages, by swipe or with the arrow.
class TopBodyLoserSnapObj : public Component {
    COMPONENT(TopBodyLoserSnapObj, Component)

    Ref<SnapScrollRect> _Snap;
    Ref<Object> _ObjArrowL, _ObjArrowR;

    void OnStart() override;
    void showArrows(int page);
    void OnClickArrow(int way);
};

}    // namespace tm2
