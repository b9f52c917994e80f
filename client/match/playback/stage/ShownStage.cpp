/*
 * Puts up the panels and music that a stage's config asks for and takes them away again. Panels
 * are owned here, while the panel manager gets bare pointers to them. End may be called early: the
 * destructor calls it again, and a second End changes nothing.
 */
#include "client/match/playback/stage/ShownStage.h"

#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchConfig.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/presentation/MatchSoundMan.h"

namespace match::stage {

void Show::CreatePanels() {
    const auto create = [](const std::string& id) -> std::unique_ptr<panel::IPanel> {
        auto panel = id.empty() ? nullptr : panel::MatchPanel::CreatePanel(id);
        if (panel) panel::MatchPanelMan::AddPanel(panel::PanelLayer::Panel, panel.get());
        return panel;
    };
    _panel = create(_config.Panel);
    for (auto& id : _config.SubPanels)
        if (auto panel = create(id)) _subPanels.push_back(std::move(panel));
}

void Show::StartMusic() const {
    const auto& [play, replay, halfTime, win] = MatchCommon::Common().MatchConfig->BGMData;
    if (_config.BGM != Music::None)
        sound::MatchSoundMan::PlayBGM(_config.BGM == Music::Replay ? replay : _config.BGM == Music::HalfTime ? halfTime : win);
}

void Show::StopSounds() {
    // Once the sounds have been stopped, a later End can't silence what the next stage has
    // started.
    if (std::exchange(_isSilent, true)) return;
    if (_config.StopBGMAtEnd) sound::MatchSoundMan::StopBGM();
    if (_config.StopSEBGMAtEnd) sound::MatchSoundMan::StopSEBGM();
    if (_config.StopCheerAtEnd) sound::MatchSoundMan::StopCheer();
}

void Show::End() {
    StopSounds();
    _panel = nullptr;
    _subPanels.clear();
}

// The flag is cleared last, so a tap that can't end this stage stays there.
bool Show::TakeTap() { return _config.AllowCancel && playback::SkipDemo() && std::exchange(panel::MatchPanelMan::IsTapped, false); }

}    // namespace match::stage
