// Panels without a face: the scenes before and after a match, its last music, and what crowd and commentators say to them.
#include "client/match/hud/scenes/SceneChooser.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchConfig.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/Pitch.h"
#include "client/match/presentation/MatchSoundMan.h"
#include "client/model3d/stage/StadiumModel.h"

namespace match::panel {

namespace {

using sound::MatchCheerID, sound::MatchVoiceGroupID;
namespace Sound = sound::MatchSoundMan;

struct MatchPanelStartingLineupConfig : MatchPanelConfig {
    std::string HomeStartingLineup, AwayStartingLineup;
    defines::TeamTarget TargetTeam = defines::TeamTarget::Our;
    RECORD_ON(MatchPanelConfig, HomeStartingLineup, AwayStartingLineup, TargetTeam)
};
class StartingLineupPanel : public SceneChooser {
public:
    explicit StartingLineupPanel(const MatchPanelStartingLineupConfig& config) {
        // The side that the target team plays on decides: if our team is the target and plays
        // away, AwayStartingLineup is looked up.
        _scene = find(TeamTargetEx::GetSide(config.TargetTeam) == defines::Side::Away ? config.AwayStartingLineup : config.HomeStartingLineup);
        SetEnable(true);
    }
    // The scene is settled in the constructor, so no frame has anything to do.
    void UpdateDelta(float) override {}
};

struct MatchPanelWinLoseConfig : MatchPanelConfig {
    SceneIds Win, Lose;
    RECORD_ON(MatchPanelConfig, Win, Lose)
};
class WinLosePanel : public SceneChooser {
public:
    explicit WinLosePanel(const MatchPanelWinLoseConfig& config) {
        const auto& match = MatchCommon::Common();
        // Every result other than a win takes the music and the scenes of a defeat.
        const bool isWon = match.Stats->Result() == stats::MatchResult::Win;
        Sound::PlayBGM(isWon ? match.MatchConfig->BGMData.WinBGMType : Qm::SoundManager::BGM_TYPE::ChantLose);
        // The result is read once, here, so it has to be final before the panel is made.
        choose(isWon ? config.Win : config.Lose);
        SetEnable(true);
    }
    void UpdateDelta(float) override {}
};

ENUM(VoiceStageType, None, NB_05, NB_06, NB_07, NB_08, NB_16)

struct MatchPanelVoiceConfig : MatchPanelConfig {
    VoiceStageType Stage = VoiceStageType::None;
    RECORD_ON(MatchPanelConfig, Stage)
};

constexpr MatchCheerID BASE{2}, VICTORY{5}, CLAP{10}, WAITING{15};

// Plays the sounds of one stage of the match, once. The constructor only notes the stage; the
// first update in which time passes calls play().
class VoicePanel : public IPanel {
public:
    explicit VoicePanel(const MatchPanelVoiceConfig& config) : _stage(config.Stage) { SetEnable(true); }
    // Only this stage can start the victory cheer, so only this one ends it with the panel. A
    // panel that never came to play() leaves the sound alone.
    ~VoicePanel() override { if (_played && _stage == VoiceStageType::NB_16) Sound::StopCheer(VICTORY); }

    // A frame without elapsed time is passed over before _played is touched, so the sounds still
    // come later. The exchange then lets play() run a single time.
    void UpdateDelta(float deltaTime) override { if (deltaTime != 0 && !std::exchange(_played, true)) play(); }

private:
    // Without a config no kind of match applies, and the callers fall through to their ordinary
    // choice.
    static bool is(const char* kind) {
        const auto& config = MatchCommon::Common().Config;
        return config && config->GetBool(false, {"match", "sound", "stats", kind});
    }
    static void say(MatchVoiceGroupID group) { Sound::PlayVoice(group, TeamTargetEx::GetSide(defines::TeamTarget::Our), false); }

    void play() const {
        switch (_stage) {
            using enum VoiceStageType;
            case None: break;
            case NB_05:
                // The waiting cheer is stopped before the basic one starts in the background.
                Sound::StopCheer(WAITING);
                Sound::PlayBGCheer(BASE);
                // welcome() may return an invalid group, and then only the crowd is heard.
                if (const auto group = welcome(); group.IsValid()) say(group);
                break;
            case NB_06:
                Sound::PlayCheer(CLAP);
                // A tutorial has its fixed line; otherwise chance picks one of two, where any
                // number but 0 gives {2, 3}.
                say(is("Tutorial") ? MatchVoiceGroupID{2, 2} : Util::Rnd(Util::RndType::Demo, 2) ? MatchVoiceGroupID{2, 3} : MatchVoiceGroupID{2, 1});
                break;
            case NB_07: say({2, 4}); break;
            case NB_08: say({2, 5}); break;
            case NB_16:
                // Nothing is played here unless the match was won.
                if (MatchCommon::Common().Stats->Result() != stats::MatchResult::Win) break;
                // Three kinds of match bring the cheer, but only the deciding one also the voice
                // below: a promotion match that isn't deciding is cheered without words.
                if (is("PromotionMatch") || is("RelegationMatch") || is("DecidingMatch")) Sound::PlayCheer(VICTORY);
                if (is("DecidingMatch")) say({32, 1});
                break;
        }
    }

    // By the kind of match, else by the time of day.
    static MatchVoiceGroupID welcome() {
        // The first hit counts, so the order matters. A "RoadToGlory" match that is neither the
        // first nor the deciding one goes on to the checks below it.
        if (is("Tutorial")) return {1, 5};
        if (is("RoadToGlory") && is("FirstMatch")) return {1, 3};
        if (is("RoadToGlory") && is("DecidingMatch")) return {1, 4};
        if (is("LeagueMatchReplay")) return {33, 1};
        // The time of day is taken from the stadium model in use. Without one the group stays
        // invalid and nobody speaks.
        const auto object = MatchCommon::Common().Stats->FindNamedObject("stadium");
        const auto stadium = object ? object->Get<model3d::StadiumModel>() : nullptr;
        if (!stadium) return {};
        // Night gives {1, 2}, every other time {1, 1}.
        return {1, stadium->SelectedTime() == CSDEF::MATCH3D::PERIOD_OF_TIME::NIGHT ? 2 : 1};
    }

    const VoiceStageType _stage;
    bool _played = false;
};

// Each registration runs only if the one before it returned true.
const bool KNOWN = AddPanel<MatchPanelStartingLineupConfig, StartingLineupPanel>() && AddPanel<MatchPanelWinLoseConfig, WinLosePanel>() &&
                   AddPanel<MatchPanelVoiceConfig, VoicePanel>();

}    // namespace

}    // namespace match::panel
