// Bookings, injuries and changes of players: what has happened since the last time is shown together.
#include "client/match/hud/scenes/SceneChooser.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchOption.h"
#include "client/match/playback/Pitch.h"
#include "client/match/presentation/MatchSoundMan.h"

namespace match::panel {

namespace {

using MatchOption::Demo;

struct MatchPanelFoulConfig : MatchPanelConfig {
    std::shared_ptr<Blueprint> Panel, SimplePanel;     // over a scene, and while play goes on
    // Which of the three lists is used goes by the first card of a batch, see sceneOf in
    // FoulPanel.
    SceneIds YellowCardScenes, YellowCard2Scenes, RedCardScenes;
    RECORD_ON(MatchPanelConfig, Panel, SimplePanel, YellowCardScenes, YellowCard2Scenes, RedCardScenes)
};

struct MatchPanelInjuryConfig : MatchPanelConfig {
    std::shared_ptr<Blueprint> Panel, SimplePanel;
    SceneIds Injury1, Injury2;                         // light, heavy
    RECORD_ON(MatchPanelConfig, Panel, SimplePanel, Injury1, Injury2)
};

// What is shown goes by the first of them, who is also in the picture.
class RefereePanel : public SceneChooser {
protected:
    // The panels differ only in their list of records, in how sceneOf turns a record into a demo
    // option and a list of scenes, and in the number for SetupSubPlayers. Their constructors call
    // this, so all of it is done by the time the panel has been made.
    template <class Record, class Config>
    void start(std::vector<Record>& records, const Config& config, std::pair<Demo, const SceneIds&> (*sceneOf)(const Record&, const Config&), int mates) {
        // Taking the records out leaves the match's list empty, so the next panel of this kind
        // tells only what has come since. They are used up even if the demo is turned off.
        const auto shown = std::exchange(records, {});
        if (shown.empty()) return;
        const auto [demo, scenes] = sceneOf(shown[0], config);
        // With the demo off _scene stays empty, and tell() then puts up lines from SimplePanel.
        // The target player and the sub players of the stats also stay as they were.
        if (MatchOption::IsDemoEnabled(demo)) {
            choose(scenes);
            auto& stats = *MatchCommon::Common().Stats;
            stats.TargetPlayer = shown[0].PlayerID;
            stats.SetupSubPlayers(mates, false);
            stats.CorrectTargetPlayerPos();
        }
        // All records are told, though the scene was chosen by the first alone. tell() throws on
        // an empty list, which the early return above keeps away from it.
        tell(NoticesOf(shown), config.Panel, config.SimplePanel);
        SetEnable(true);
    }
};

class FoulPanel : public RefereePanel {
public:
    explicit FoulPanel(const MatchPanelFoulConfig& config) { start(MatchCommon::Common().Stats->FoulCards, config, sceneOf, 0); }

private:
    // A batch of a second yellow card and then a red one gets a scene from YellowCard2Scenes, as
    // only the first card is asked. The pair refers to the list in the config and doesn't copy it.
    static std::pair<Demo, const SceneIds&> sceneOf(const stats::MatchFoulCard& card, const MatchPanelFoulConfig& config) {
        switch (card.CardType) {
            using enum CSDEF::PLAYER::WARNING;
            case YELLOW2: return {Demo::YellowCard2, config.YellowCard2Scenes};
            case RED: return {Demo::RedCard, config.RedCardScenes};
            // Every other card type counts as a plain yellow one.
            default: return {Demo::YellowCard, config.YellowCardScenes};
        }
    }
};

class InjuryPanel : public RefereePanel {
public:
    explicit InjuryPanel(const MatchPanelInjuryConfig& config) { start(MatchCommon::Common().Stats->InjuryMembers, config, sceneOf, 3); }

private:
    static std::pair<Demo, const SceneIds&> sceneOf(const stats::MatchInjury& injury, const MatchPanelInjuryConfig& config) {
        // Whatever isn't HEAVY is shown as a light injury.
        if (injury.Level == CSDEF::PLAYER::INJURY::HEAVY) return {Demo::InjuryHeavy, config.Injury2};
        return {Demo::InjuryLight, config.Injury1};
    }
};

// ---- Changes of players --------------------------------------------------------------------------------------------

struct MatchPanelMemberChangeScenes {
    SceneIds One, Two, Three, HalfTimeOne, HalfTimeTwo, HalfTimeThree;    // by how many; three are also more
    RECORD(One, Two, Three, HalfTimeOne, HalfTimeTwo, HalfTimeThree)
};

struct MatchPanelMemberChangeConfig : MatchPanelConfig {
    std::shared_ptr<Blueprint> Panel, SimplePanel;
    // Relative to the user's own team. The panel turns it into home or away when it is made, so
    // our side must have been set by then.
    defines::TeamTarget TargetTeam = defines::TeamTarget::Our;
    MatchPanelMemberChangeScenes Home, Away;
    RECORD_ON(MatchPanelConfig, Panel, SimplePanel, TargetTeam, Home, Away)
};

class MemberChangePanel : public SceneChooser {
public:
    explicit MemberChangePanel(const MatchPanelMemberChangeConfig& config) : _side(TeamTargetEx::GetSide(config.TargetTeam)) {
        auto& stats = *MatchCommon::Common().Stats;
        std::vector<stats::MatchMemberChange> changes;
        // Unlike cards and injuries, the changes are only copied: the match's list keeps its
        // entries, those of the other side too.
        for (auto& each : stats.MemberChanges) if (each.Side == _side) changes.push_back(each);
        if (changes.empty()) return;
        const bool isOurs = config.TargetTeam == defines::TeamTarget::Our;
        if (MatchOption::IsDemoEnabled(isOurs ? Demo::OurMemberChange : Demo::TheirMemberChange)) {
            // Home and away have scenes of their own, whichever of the two is ours. The count is
            // at least 1 here, after the return above.
            choose(scenesFor(_side == defines::Side::Away ? config.Away : config.Home, changes.size()));
            stats.InPlayers.clear(), stats.OutPlayers.clear();
            // The two lists run in parallel: the same index in both is the same change. The
            // binding goes by the order of the fields in MatchMemberChange, so swapping two of
            // them there would swap who comes and who goes.
            for (auto& [side, in, out] : changes) stats.InPlayers.push_back({side, in}), stats.OutPlayers.push_back({side, out});
        }
        tell(NoticesOf(changes), config.Panel, config.SimplePanel);
        if (isOurs) sound::MatchSoundMan::PlayCheer({10});
        SetEnable(true);
    }
    bool IsMirrorHomeAway() const override { return _side == defines::Side::Away; }

private:
    static const SceneIds& scenesFor(const MatchPanelMemberChangeScenes& scenes, std::size_t count) {
        const auto& stats = *MatchCommon::Common().Stats;
        // A change counts as made at half time while the second half stands at time 0. Four
        // changes then give HalfTimeThree, and the same four later in that half give Three.
        const bool isHalfTime = stats.Time == 0 && stats.MatchHalf == defines::MatchHalf::Second;
        if (isHalfTime) return count == 1 ? scenes.HalfTimeOne : count == 2 ? scenes.HalfTimeTwo : scenes.HalfTimeThree;
        return count == 1 ? scenes.One : count == 2 ? scenes.Two : scenes.Three;
    }

    const defines::Side _side;
};

// Initialising this constant is what registers the panels for their configs. The chain stops at
// the first AddPanel that returns false, and those after it are then not registered.
const bool KNOWN = AddPanel<MatchPanelFoulConfig, FoulPanel>() && AddPanel<MatchPanelInjuryConfig, InjuryPanel>() &&
                   AddPanel<MatchPanelMemberChangeConfig, MemberChangePanel>();

}    // namespace

}    // namespace match::panel
