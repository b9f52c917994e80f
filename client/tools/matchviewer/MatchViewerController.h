// The match viewer: choose the dump of a match, change its teams, and watch it. Copies of dumps keep what was changed.
#pragma once

#include "client/tools/TestScreen.h"

namespace engine { class Button; }
namespace tools { class Views; }

namespace match_viewer {

class MatchView;

class MatchViewerController : public tools::TestScreen {
    COMPONENT(MatchViewerController, TestScreen)

    Ref<tools::Views> _views;
    Ref<Object> _commonView;                           // all but the match
    Ref<MatchView> _matchView;
    std::vector<Ref<Button>> _validButtons;            // that need a selected dump

    void OnCreated() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroyed() override;
    Routine OnClickStartGame();
    void OnClickBack() override;
    void OnClickSave();
    void OnClickAI();
    void OnClickFormation();
};

}    // namespace match_viewer
