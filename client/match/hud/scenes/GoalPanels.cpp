/*
 * Shows the scene that follows a goal, and the captions for replays of goals and of offsides. The
 * goal panel works on the latest entry of the score list: it makes the scorer the target of the
 * statistics, draws a fitting scene by lot and binds him and his goal to the display. Its whole
 * setup happens in the constructor, in an order that matters, since later steps rely on what
 * earlier ones stored. The replay panels merely hand a player to the caption code they inherit.
 */
#include "client/match/hud/scenes/GoalPanels.h"

#include "client/match/hud/scenes/SceneChooser.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/Pitch.h"
#include "client/match/presentation/MatchSoundMan.h"
#include "engine/ui/Text.h"

namespace match::panel {

STORED(MatchPanelGoalComponent, _card, CardAnchor)

void MatchPanelGoalComponent::OnStart() { SetPlayerImage(_card.Make(CardAnchor), PlayerID); }

namespace {

using Condition = CSDEF::MATCH3D::GOALDEMO_CONDITION;
using Scenes = std::vector<std::shared_ptr<const cutscene::CutScene>>;

constexpr int HALF_SECONDS = 45 * 60;

struct ConditionalCutScene {
    CSDEF::MATCH3D::GOALDEMO_CONDITION Condition{};
    std::string CutScene;
    RECORD(Condition, CutScene)
};

// Conditional scenes come first; the plain list is used only if neither they nor the scorer's card
// offer one that fits.
struct MatchPanelGoalConfig : MatchPanelPartConfig {
    SceneIds CutScenes;                                // where no condition holds
    std::vector<ConditionalCutScene> ConditionalCutScenes;
    RECORD_ON(MatchPanelPartConfig, CutScenes, ConditionalCutScenes)
};

class GoalPanel : public SceneChooser {
public:
    explicit GoalPanel(const MatchPanelGoalConfig& config) {
        auto& stats = *MatchCommon::Common().Stats;
        // Without a goal the panel isn't enabled, and _isCheered stays false, so its end is silent
        // too.
        if (stats.ScoreInfos.empty()) return;
        const auto goal = stats.ScoreInfos.back();
        const PlayerID scorer = stats.TargetPlayer = goal.PlayerID;
        stats.SetupSubPlayers(3, false);
        // An emptied entry keeps its index, so the others don't move up.
        for (std::size_t i = 0; i < 3; ++i) if (Util::Rnd(Util::RndType::Demo, 4) == 0) stats.SubPlayers[i] = {};    // not everybody comes

        _scene = Util::Rnd(Util::RndType::Demo, scenesFor(config, scorer));
        // Leaves before the binder is touched; the target and sub players set above remain in the
        // statistics.
        if (!_scene) return;
        // Mirrors when the sign of z and that of the attacking direction differ: z = 10 with
        // direction -1 does it, z = -10 with -1 doesn't. This has to be read before his position
        // is corrected below.
        if (const auto object = stats.FindPlayer(scorer))
            _isMirrored = object->Place().WorldPosition().z * SideEx::OffenseDir(scorer.Side).x < 0;
        stats.CorrectTargetPlayerPos();                // or he'd cheer in the net

        auto& binder = MatchPanelMan::Binder();
        // Old targets are cleared and the new ones set before show(), so that the panel comes up
        // with this goal's data.
        binder.ResetAllTarget();
        binder.SetTargetPlayer(scorer);
        binder.SetTargetTeam(goal.ScoreSide);
        show(config.Panel, PanelLayer::Panel);
        // The component draws the player's image from this ID in OnStart, so it has to be set
        // before that runs.
        if (const auto card = _panel->Get<MatchPanelGoalComponent>()) card->PlayerID = scorer;
        // Only beyond 2700 seconds is the time written here, from the half and the seconds. At
        // 2700 or less, or without a "_Time" object, the panel's text is left as it is.
        const auto time = goal.Time > HALF_SECONDS ? _panel->FindBelow("_Time") : nullptr;
        if (time) time->Get<Text>()->SetText(TimeStrings::Of(goal.MatchHalf, goal.Time).Time);
        // Set last, so the cheer in the destructor comes only after a goal scene that was really
        // set up.
        _isCheered = scorer.Side == TeamTargetEx::GetSide(defines::TeamTarget::Our);
        SetEnable(true);
    }
    ~GoalPanel() override { if (_isCheered) sound::MatchSoundMan::PlayCheer({10}); }

    bool IsMirrorLeftRight() const override { return _isMirrored; }

private:
    // The scorer's own and those for this kind of goal, else the usual ones.
    static Scenes scenesFor(const MatchPanelGoalConfig& config, PlayerID scorer) {
        const auto& data = *MatchCommon::Common().Data;
        const auto& holding = MatchCommon::Common().Stats->GoalDemoConditions;
        // ALWAYS needs no entry; any other condition has to be among those the statistics hold for
        // this goal.
        const auto holds = [&](Condition condition) { return condition == Condition::ALWAYS || std::ranges::count(holding, condition) > 0; };
        const auto card = data.FindCardOf(scorer);
        Scenes scenes;
        // Nulls are dropped, also those from the cast below when a demo's asset is no cut scene,
        // so the lot can't fall on an empty entry.
        const auto add = [&](std::shared_ptr<const cutscene::CutScene> scene) { if (scene) scenes.push_back(std::move(scene)); };
        // Takes the condition test as a parameter, since the card is searched twice: for demos
        // that fit now, and for those marked NONE as a fallback. Without a card it adds nothing.
        const auto addOwn = [&](auto isRight) {
            if (!card) return;
            for (const auto id : card->GoalDemos)
                if (const auto demo = data.GetGoalDemoData(id); isRight(demo.Condition)) add(std::dynamic_pointer_cast<const cutscene::CutScene>(demo.CutScene));
        };
        addOwn(holds);
        for (auto& each : config.ConditionalCutScenes) if (holds(each.Condition)) add(find(each.CutScene));
        // One fitting scene is enough to shut out all the usual ones. If there are several, they
        // share one list, so the scorer's own have no precedence over the configured ones.
        if (!scenes.empty()) return scenes;
        for (auto& id : config.CutScenes) add(find(id));
        addOwn([](Condition condition) { return condition == Condition::NONE; });
        return scenes;
    }

    bool _isMirrored = false, _isCheered = false;
};

struct MatchPanelGoalReplayConfig : MatchPanelPartConfig { RECORD_ON(MatchPanelPartConfig) };
class GoalReplayPanel : public CaptionPanel {
public:
    explicit GoalReplayPanel(const MatchPanelGoalReplayConfig& config) {
        const auto& goals = MatchCommon::Common().Stats->ScoreInfos;
        // Without a goal nothing is told, and the panel has no caption.
        if (!goals.empty()) tell(goals.back().PlayerID, config.Panel);
    }
};

struct MatchPanelOffsideReplayConfig : MatchPanelPartConfig { RECORD_ON(MatchPanelPartConfig) };
class OffsideReplayPanel : public CaptionPanel {
public:
    // The player is read when the panel is made, so the statistics have to know him by then.
    explicit OffsideReplayPanel(const MatchPanelOffsideReplayConfig& config) { tell(MatchCommon::Common().Stats->OffsidePlayer, config.Panel); }
};

const bool KNOWN = AddPanel<MatchPanelGoalConfig, GoalPanel>() && AddPanel<MatchPanelGoalReplayConfig, GoalReplayPanel>() &&
                   AddPanel<MatchPanelOffsideReplayConfig, OffsideReplayPanel>();

}    // namespace

}    // namespace match::panel
