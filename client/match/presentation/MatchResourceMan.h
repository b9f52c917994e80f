// Loads what a match is shown with and makes its objects, and keeps them until the match goes. One match at a time.
#pragma once

#include "client/match/engine/AIMessageQueue.h"
#include "client/match/hud/MatchPanel.h"
#include "client/match/playback/MatchConfig.h"
#include "client/match/playback/actors/BehaviorParameters.h"
#include "client/model3d/mount/MountMan.h"

namespace engine {
class Camera;
class Light;
}

namespace match {

namespace ai { struct MatchAIAnimationDB; }
namespace playback::aiparser { class AIParser; }
namespace panel { struct MatchPanelManConfig; }

class MatchResourceMan : public Component {
    COMPONENT(MatchResourceMan, Component)

public:
    MatchResourceMan();
    ~MatchResourceMan() override;

    // None while there is no match.
    static Ref<MatchResourceMan> Instance();

    Answer<bool> LoadTables();                         // stages, panels, cameras; false if one is missing
    Answer<bool> SetUp();                              // players, ball, display, the match AI
    void AddPanel(const std::string& id);              // that stays for the whole match
    Running SetupPlayerAsync(PlayerID id);             // dresses him, unless that's under way

    // The match is seen, or what was there before it.
    static void SetupMatchObjects() { show(true); }
    static void HideMatchObjects();                    // unless the screen is black: then it isn't seen anyway
    static void RestoreDisabledMatchObjects() { show(false); }

private:
    void OnCreated() override;
    void OnDestroyed() override;
    static void show(bool on);
    Answer<bool> loadMotions();
    Routine loadBehavior(playback::behavior::Kind kind);
    Routine loadSounds();
    Routine createModels();
    Routine dress(PlayerID id);
    void createDisplay();
    void startAI();

    mount_man::UseFileIO _files;
    Counted::Hold _oneFinger;
    std::shared_ptr<void> _sounds;
    std::array<Running, std::size_t(defines::SIDE_NUM * defines::MEMBER_NUM)> _dressing;    // by index
    std::uint32_t _layers = 0;                         // of what belongs to the match
    std::vector<std::pair<Ref<Camera>, std::uint32_t>> _otherCameras;    // that would show them, and which of these layers
    std::vector<Ref<Light>> _otherLights;              // that were on
    playback::aiparser::AIMessageQueue _queue;
    std::unique_ptr<playback::aiparser::AIParser> _parser;
    std::shared_ptr<const ai::MatchAIAnimationDB> _actionTimes;
    std::shared_ptr<const panel::MatchPanelManConfig> _panelMan;
    std::vector<std::unique_ptr<panel::IPanel>> _stayingPanels;
};

}    // namespace match
