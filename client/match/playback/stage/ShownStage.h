// What stages have in common that show something between two phases of play: panels, sounds, and a tap that ends them.
#pragma once

#include "client/match/hud/MatchPanel.h"
#include "client/match/playback/stage/MatchStage.h"

namespace match::stage {

ENUM(Music, None, Replay, HalfTime, Win)                 // of this match

struct ShownStageConfig : MatchStageConfig {
    bool AllowCancel = false;                          // a tap ends it, if this match lets demos be skipped
    Music BGM{};
    std::string StartSE, EndSE;
    bool StopSEBGMAtEnd = false, StopBGMAtEnd = false, StopCheerAtEnd = false;
    std::string Panel;                                 // when it disables itself the stage is over
    std::vector<std::string> SubPanels;
    RECORD_ON(MatchStageConfig, AllowCancel, BGM, StartSE, EndSE, StopSEBGMAtEnd, StopBGMAtEnd, StopCheerAtEnd, Panel, SubPanels)
};

// The panels and sounds of one stage, from its beginning to its end.
class Show {
public:
    explicit Show(const ShownStageConfig& config) : _config(config) {}
    ~Show() { End(); }

    void CreatePanels();
    void StartMusic() const;
    void StopSounds();                                 // that end with it
    void End();                                        // takes panels and sounds away
    panel::IPanel* Panel() const { return _panel.get(); }
    bool IsPanelOver() const { return _panel && !_panel->Enable(); }
    bool TakeTap();                                    // that ends it: the next scene, which begins in the same frame, isn't over with it

private:
    const ShownStageConfig& _config;
    std::unique_ptr<panel::IPanel> _panel;
    std::vector<std::unique_ptr<panel::IPanel>> _subPanels;
    bool _isSilent = false;
};

}    // namespace match::stage
