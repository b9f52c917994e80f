// The display during a match is made of panels. Each is described by a record of the match's store of panels, whose class
// says which panel it is:
//
//     struct MatchPanelRadarConfig : MatchPanelConfig { ...; RECORD_ON(MatchPanelConfig, ...) };
//     class RadarPanel : public IPanel { public: explicit RadarPanel(const MatchPanelRadarConfig& config); ... };
//     const bool KNOWN = AddPanel<MatchPanelRadarConfig, RadarPanel>();         // in its .cpp file
//
// Whoever asks for a panel by its id keeps it, registers it with MatchPanelMan, and lets go of it.
#pragma once

#include "client/Client.h"
#include "engine/asset/Store.h"

#include <typeindex>

namespace match::panel {

struct MatchPanelConfig : Asset {
    std::string MinApplicationVersion;                 // older applications don't show it
    RECORD(MinApplicationVersion)
};

class IPanel {
public:
    IPanel() = default;
    IPanel(const IPanel&) = delete;
    virtual ~IPanel();                                 // nobody updates it any more

    virtual void UpdateDelta(float deltaTime) {}       // once a frame while it's registered and enabled
    virtual void OnBeforeDisable() {}                  // its layer is about to be hidden
    bool Enable() const { return _enable; }
    virtual void SetEnable(bool on) { _enable = on; }

private:
    bool _enable = false;
};

// In place of a panel that could not be made: it shows nothing, and the match goes on.
class ErrorPanel : public IPanel {};

namespace MatchPanel {

std::unique_ptr<IPanel> CreatePanel(const std::string& id);    // none if the match or this application doesn't have it
std::unique_ptr<IPanel> CreatePanel(const MatchPanelConfig& config);

using Maker = std::function<std::unique_ptr<IPanel>(const MatchPanelConfig& config)>;
bool AddMaker(std::type_index config, Maker maker);

}    // namespace MatchPanel

template <std::derived_from<MatchPanelConfig> Config, std::derived_from<IPanel> Panel>
bool AddPanel() {
    return AddStoreRecords<Config>() && MatchPanel::AddMaker(typeid(Config), [](const MatchPanelConfig& config) -> std::unique_ptr<IPanel> {
        return std::make_unique<Panel>(static_cast<const Config&>(config));
    });
}

bool IsOlderVersion(std::string_view version, std::string_view than);    // "1.9" is older than "1.10.1"

}    // namespace match::panel
