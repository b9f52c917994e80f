/*
 * Makes panels from their configs. makers() maps the class of a config to a function that builds
 * its panel; AddPanel fills it while constants such as KNOWN are initialised. CreatePanel by id
 * first checks the match's settings, the store and the application's version, and returns null if
 * one of them rules the panel out; from then on a failure gives an ErrorPanel instead. Some simple
 * panels are defined here as well.
 */
#include "client/match/hud/MatchPanel.h"

#include "client/match/hud/ObjectPanel.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/Pitch.h"
#include "client/platform/Platform.h"

#include <sstream>

namespace match::panel {

namespace {

auto& makers() { static std::map<std::type_index, MatchPanel::Maker> all; return all; }

// Has no face and does nothing.
struct MatchPanelTemplateConfig : MatchPanelConfig { RECORD_ON(MatchPanelConfig) };
class TemplatePanel : public IPanel {
public:
    explicit TemplatePanel(const MatchPanelTemplateConfig&) { SetEnable(true); }
};

// Hides and shows whole layers when it comes and when it goes.
struct MatchPanelLayerCtrlConfig : MatchPanelConfig {
    std::vector<PanelLayer> StartVanishLayers, StartDispLayers, EndVanishLayers, EndDispLayers;
    RECORD_ON(MatchPanelConfig, StartVanishLayers, StartDispLayers, EndVanishLayers, EndDispLayers)
};
class LayerCtrlPanel : public IPanel {
public:
    // The end lists are copied, as they're needed again in the destructor.
    explicit LayerCtrlPanel(const MatchPanelLayerCtrlConfig& config) : _vanishLayers(config.EndVanishLayers), _dispLayers(config.EndDispLayers) {
        show(config.StartVanishLayers, config.StartDispLayers);
        SetEnable(true);
    }
    ~LayerCtrlPanel() override { show(_vanishLayers, _dispLayers); }

private:
    // Hiding comes first, so a layer that is in both lists ends up visible.
    static void show(const std::vector<PanelLayer>& vanish, const std::vector<PanelLayer>& disp) {
        for (const auto layer : vanish) MatchPanelMan::SetVisible(layer, false);
        for (const auto layer : disp) MatchPanelMan::SetVisible(layer, true);
    }
    std::vector<PanelLayer> _vanishLayers, _dispLayers;
};

// Shows one object, for some time or until the display is tapped.
struct MatchPanelUIPanelConfig : MatchPanelConfig {
    std::shared_ptr<Blueprint> UI;
    PanelLayer Layer = PanelLayer::Filter;
    int TargetIndex = 0;
    defines::TeamTarget TargetTeam = defines::TeamTarget::Home, TargetPlayerSide = defines::TeamTarget::Home;
    int TargetPlayerNo = 0, TargetNumber = 0;
    float StopTime = 0;
    bool CloseIfTapped = false;
    RECORD_ON(MatchPanelConfig, UI, Layer, TargetIndex, TargetTeam, TargetPlayerSide, TargetPlayerNo, TargetNumber, StopTime, CloseIfTapped)
};
class UIPanelPanel : public ObjectPanel {
public:
    explicit UIPanelPanel(const MatchPanelUIPanelConfig& config) : _stopTime(config.StopTime), _closeIfTapped(config.CloseIfTapped) {
        auto& binder = MatchPanelMan::Binder();
        // The binder is shared, so targets left by an earlier panel are cleared before this one's
        // are set.
        binder.ResetAllTarget();
        binder.SetTargetTeam(config.TargetTeam);
        binder.SetTargetPlayer({TeamTargetEx::GetSide(config.TargetPlayerSide), config.TargetPlayerNo});
        binder.SetTargetNumber(config.TargetNumber);
        show(config.UI, config.Layer);
        SetEnable(true);
    }

    // The object follows the flag: a panel that is tapped away or timed out vanishes, though its
    // owner still holds it.
    void SetEnable(bool on) override {
        IPanel::SetEnable(on);
        if (_panel) _panel->SetActive(on);
    }
    void UpdateDelta(float deltaTime) override {
        if (_closeIfTapped && MatchPanelMan::IsTapped) SetEnable(false);
        // A StopTime of 0 sets no limit. With 2 and frames of half a second it's disabled in the
        // fourth.
        if (_stopTime > 0 && (_currentTime += deltaTime) >= _stopTime) SetEnable(false);
    }

private:
    const float _stopTime;
    const bool _closeIfTapped;
    float _currentTime = 0;
};

const bool KNOWN = AddPanel<MatchPanelTemplateConfig, TemplatePanel>() && AddPanel<MatchPanelLayerCtrlConfig, LayerCtrlPanel>() &&
                   AddPanel<MatchPanelUIPanelConfig, UIPanelPanel>();

}    // namespace

// MatchPanelMan holds bare pointers, so a panel must leave its lists before it's gone. One that
// was never registered is simply not found.
IPanel::~IPanel() { MatchPanelMan::DelPanel(this); }

// A second maker for the same class is refused with false, and the first stays.
bool MatchPanel::AddMaker(std::type_index config, Maker maker) { return makers().emplace(config, std::move(maker)).second; }

std::unique_ptr<IPanel> MatchPanel::CreatePanel(const std::string& id) {
    const auto& match = MatchCommon::Common();
    if (match.Config && !match.Config->GetBool(true, {"match", "panel", id, "enable"})) return nullptr;
    const auto config = match.PanelDB ? match.PanelDB->Find<MatchPanelConfig>(id) : nullptr;
    // An empty minimum version becomes an empty list of numbers, and no version is older than
    // that.
    if (!config || IsOlderVersion(Device::APP_VERSION, config->MinApplicationVersion)) return nullptr;
    return CreatePanel(*config);
}

std::unique_ptr<IPanel> MatchPanel::CreatePanel(const MatchPanelConfig& config) {
    try {
        // typeid gives the class of the actual record, not MatchPanelConfig, so each derived
        // config needs its own AddPanel.
        if (const auto maker = makers().find(typeid(config)); maker != makers().end()) return maker->second(config);
        Log("no panel shows " + config.Name);
    } catch (...) {
        LogError({}, "panel " + config.Name);
    }
    // Reached if no maker is known or if the maker threw.
    return std::make_unique<ErrorPanel>();
}

bool IsOlderVersion(std::string_view version, std::string_view than) {
    const auto numbers = [](std::string_view text) {
        std::vector<int> all;
        std::istringstream parts{std::string(text)};
        for (std::string part; std::getline(parts, part, '.');) all.push_back(std::atoi(part.c_str()));
        while (!all.empty() && all.back() == 0) all.pop_back();    // 2.0 is 2
        return all;
    };
    // Lists compare number by number: 1.9 is {1, 9} and 1.10.1 is {1, 10, 1}, and 9 < 10 makes the
    // first older, where comparing text would not.
    return numbers(version) < numbers(than);
}

}    // namespace match::panel
