// Where two watch a match together: whether they still see the same moment.
#include "client/match/hud/ObjectPanel.h"
#include "client/match/playback/MatchCommon.h"

namespace match::panel {

// Switches between two objects: _ObjOn is shown from the start, _ObjOff once synchronising has
// failed, and neither when a penalty shootout starts.
class MatchPanelLiveIconComponent : public Component {
    COMPONENT(MatchPanelLiveIconComponent, Component)

    Ref<Object> _ObjOn, _ObjOff;

    void OnCreated() override {
        const auto& config = MatchCommon::Common().Config;
        // Without a config, or in a mode other than 1, which is also what a missing setting leads
        // to, the whole owner is destroyed before it listens to anything.
        if (!config || config->GetInt(0, "match/playback/SyncMode") != 1) return Destroy(Owner());
        show(true, false);
        const auto hub = MatchEventMan::GetInstance();
        hub->OnApplicationSyncFailed.Add({this, [this] { show(false, true); }});
        hub->OnPenaltyShootoutStarted.Add({this, [this] { show(false, false); }});
    }
    void show(bool on, bool off) {
        _ObjOn->SetActive(on);
        _ObjOff->SetActive(off);
    }
};
STORED(MatchPanelLiveIconComponent, _ObjOn, _ObjOff)

namespace {

struct MatchPanelLiveIconConfig : MatchPanelPartConfig { RECORD_ON(MatchPanelPartConfig) };
const bool KNOWN = AddPartPanel<MatchPanelLiveIconConfig, MatchPanelLiveIconComponent>(PanelLayer::LiveIcon);

}    // namespace

}    // namespace match::panel
