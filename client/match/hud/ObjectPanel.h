// Panels that are one object on a layer: made from a blueprint, filled by the binder, and gone with the panel. Where a
// component of that object does all the work, a record class and a line are the whole panel:
//
//     struct MatchPanelLiveIconConfig : MatchPanelPartConfig { RECORD_ON(MatchPanelPartConfig) };
//     const bool KNOWN = AddPartPanel<MatchPanelLiveIconConfig, MatchPanelLiveIconComponent>(PanelLayer::LiveIcon);
#pragma once

#include "client/match/hud/MatchPanelMan.h"
#include "engine/asset/Blueprint.h"

namespace match::panel {

class ObjectPanel : public IPanel {
public:
    ~ObjectPanel() override { remove(); }

protected:
    // Filled with the values of the targets that are set by then.
    static Ref<Object> make(const std::shared_ptr<Blueprint>& blueprint);
    void show(const std::shared_ptr<Blueprint>& blueprint, PanelLayer layer);
    void remove() {
        if (!_panel) return;
        _panel->SetActive(false);                      // the match may be gone before this frame ends
        Destroy(std::exchange(_panel, {}));
    }

    Ref<Object> _panel;
};

struct MatchPanelPartConfig : MatchPanelConfig {
    std::shared_ptr<Blueprint> Panel;
    RECORD_ON(MatchPanelConfig, Panel)
};

// Stays switched off if its object doesn't have that component.
template <class Part>
class PartPanel : public ObjectPanel {
public:
    PartPanel(const MatchPanelPartConfig& config, PanelLayer layer) {
        MatchPanelMan::Binder().ResetAllTarget();
        show(config.Panel, layer);
        if (_panel->Get<Part>()) SetEnable(true);
        else remove();
    }
};

template <std::derived_from<MatchPanelPartConfig> Config, class Part>
bool AddPartPanel(PanelLayer layer) {
    return AddStoreRecords<Config>() && MatchPanel::AddMaker(typeid(Config), [layer](const MatchPanelConfig& config) -> std::unique_ptr<IPanel> {
        return std::make_unique<PartPanel<Part>>(static_cast<const Config&>(config), layer);
    });
}

// Hides a layer as it comes. Play shows it again when it goes on after the next demonstration.
template <PanelLayer LAYER>
class DisablerPanel : public IPanel {
public:
    explicit DisablerPanel(const MatchPanelConfig&) {
        MatchPanelMan::SetVisible(LAYER, false);
        SetEnable(true);
    }
};

}    // namespace match::panel
