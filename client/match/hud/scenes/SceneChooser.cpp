/*
 * Picks a cut scene at random and puts up the panel that goes with it. A derived panel first calls
 * choose(), which may leave _scene empty, and then tell(), which goes by _scene: cards over the
 * scene, or lines handed to MatchPanelMan. A caption has no scene to choose and only names its
 * player.
 */
#include "client/match/hud/scenes/SceneChooser.h"

#include "client/match/hud/scenes/GoalPanels.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/stage/MatchPlayback.h"

namespace match::panel {

// SkipDemo() is asked only after a tap, and the panel stays on if it refuses.
void SceneChooser::UpdateDelta(float) { if (MatchPanelMan::IsTapped && playback::SkipDemo()) SetEnable(false); }

std::shared_ptr<const cutscene::CutScene> SceneChooser::find(const std::string& id) {
    const auto& scenes = MatchCommon::Common().CutSceneDB;
    return scenes ? scenes->Find<cutscene::CutScene>(id) : nullptr;
}

void SceneChooser::choose(const SceneIds& ids) { _scene = find(Util::Rnd(Util::RndType::Demo, ids)); }

void SceneChooser::tell(const std::vector<Notice>& notices, const std::shared_ptr<Blueprint>& overScene, const std::shared_ptr<Blueprint>& inPlay) {
    MatchPanelMan::Binder().ResetAllTarget();
    // The first notice decides the team for the whole panel, so the list must not be empty: at()
    // throws.
    MatchPanelMan::Binder().SetTargetTeam(notices.at(0).PlayerID.Side);
    if (_scene) {
        show(overScene, PanelLayer::Panel);
        const auto cards = _panel->Get<MatchPanelMemberChangeComponent>();
        cards->Notices = notices;
        cards->DemoLength = _scene->TotalLength();
        cards->ShowCard = true;
        return;
    }
    const auto lines = make(inPlay);                   // they go by themselves, after this panel
    lines->Get<MatchPanelMemberChangePanelComponent>()->PushInfo(notices);
    MatchPanelMan::AddInfo(PanelLayer::Panel, lines);
}

void CaptionPanel::tell(PlayerID player, const std::shared_ptr<Blueprint>& caption) {
    MatchPanelMan::Binder().ResetAllTarget();
    MatchPanelMan::Binder().SetTargetTeam(player.Side);
    show(caption, PanelLayer::Panel);
    _panel->Get<MatchPanelMemberChangeComponent>()->Notices = {{player}};
    // Not every caption has such a card. Where there is one, it needs its player before its first
    // frame.
    if (const auto card = _panel->Get<MatchPanelGoalComponent>()) card->PlayerID = player;
    SetEnable(true);
}

}    // namespace match::panel
