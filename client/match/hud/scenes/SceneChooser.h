// Panels that choose the scene which their stage plays, and tell who is in it: a goal, a booking, a change of players, the
// end. A tap ends the scene where the match allows that.
#pragma once

#include "client/match/hud/ObjectPanel.h"
#include "client/match/hud/cards/Notices.h"
#include "client/match/playback/stage/StagePanel.h"

namespace match::panel {

using SceneIds = std::vector<std::string>;

class SceneChooser : public ObjectPanel, public stage::ICutSceneSelector {
public:
    std::shared_ptr<const cutscene::CutScene> CutScene() const override { return _scene; }
    void UpdateDelta(float deltaTime) override;

protected:
    static std::shared_ptr<const cutscene::CutScene> find(const std::string& id);    // none if the match doesn't have it
    void choose(const SceneIds& ids);                  // any of them

    // With a scene each has a card over it, without one a line while play goes on.
    void tell(const std::vector<Notice>& notices, const std::shared_ptr<Blueprint>& overScene, const std::shared_ptr<Blueprint>& inPlay);

    std::shared_ptr<const cutscene::CutScene> _scene;
};

// The name of one player over a replay, for as long as that takes.
class CaptionPanel : public ObjectPanel {
protected:
    void tell(PlayerID player, const std::shared_ptr<Blueprint>& caption);
};

}    // namespace match::panel
