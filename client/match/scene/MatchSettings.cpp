// How a match behaves and sounds, by its row of settings and by its kind.
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Profile.h"
#include "client/match/scene/MatchConfigManager.h"
#include "client/match/setup/MatchMode.h"
#include "client/match/setup/MatchQueries.h"
#include "client/options/OptionLanguageBaseObj.h"
#include "client/storage/LocalSaveData.h"

namespace Qm {

using MatchDataManager::startInfo;

// Without a settings row nothing is written, so the config keeps whatever it held. With one,
// switches come from three places: the row, the kind of match, and for the graphics the player's
// saved choice.
void SetPlaybackConfig(match::MatchPlaybackConfig& config) {
    if (!startInfo.matchSetting) return;
    const auto setting = MasterData::MatchSetting[*startInfo.matchSetting];
    const auto& mode = MatchDataManager::CurrentMode();
    // True when the match is neither training nor versus. It picks among the three sets of radar,
    // option and formation panels further down.
    const bool isPlain = !mode.isTraining && !mode.isVersus;
    // Writes one on/off value for several panels, with the path given in pieces: "Radar" becomes
    // match, panel, Radar, enable.
    const auto panels = [&](std::initializer_list<const char*> names, bool on) {
        for (const char* name : names) config.Set(on, {"match", "panel", name, "enable"});
    };
    config.Set(setting.DemoSkipOn(), "match/playback/EnableDemoSkip");
    // The row holds speeds in hundredths, so 150 becomes 1.5. The cast to float comes before the
    // division, so that no fraction is lost.
    config.Set(float(setting.PlayBackSpeed()) / 100, "match/playback/PlaybackSpeed");
    config.Set(float(setting.PlayBackSpeedMin()) / 100, "match/playback/PlaybackSpeedMin");
    config.Set(int(setting.MatchStartSyncOn()), "match/playback/SyncMode");
    config.Set(setting.WatchModeOn(), "match/playback/WatchMode");
    config.Set(setting.AllowBackKey(), "match/playback/AllowBackKey");
    config.Set(mode.isTraining, "match/playback/MayInterrupt");
    // Recording is on whatever the row says; the row decides only whether a match may be resumed.
    config.Set(true, "match/resume/EnableRecord");
    config.Set(setting.ResumeOn(), "match/resume/EnableResume");

    // EpVsOn chooses between the single gauge and the versus one, so the two are never on
    // together. In training both are off, whatever the row says.
    panels({"ExcitementPoint"}, !setting.EpVsOn() && !mode.isTraining);
    panels({"ExcitementPointVS"}, setting.EpVsOn() && !mode.isTraining);
    panels({"ExcitementPointOur"}, setting.EpOurOn());
    panels({"ExcitementPointTheir"}, setting.EpTheirOn());
    panels({"ExcitementPointRanking"}, setting.EpRankingOn());
    // A replay carries a replayId, which turns the effect off even if the match belonged to a
    // tournament.
    config.Set(mode.isTournament && !MatchDataManager::Current.replayId, "match/panel/ExcitementPointVS/SperiorityEffect");
    config.Set(setting.MultiEpGaugeOn(), "match/ExcitementPoint/MultiGage");

    panels({"Challenge"}, mode.isVersus);
    panels({"Radar"}, isPlain);
    // A lesson that is otherwise plain keeps its radar but loses these two panels.
    panels({"Option", "Formation"}, isPlain && !mode.isLesson);
    panels({"RadarVS", "OptionVS", "FormationVS"}, mode.isVersus);
    panels({"RadarCamp", "OptionCamp", "FormationCamp"}, mode.isTraining);
    panels({"StampSender"}, setting.StampSenderOn());
    panels({"StampPanel"}, setting.StampPanelOn());
    panels({"SpeedCtrl"}, setting.SpeedCtrlOn());
    panels({"SwitchCamera"}, setting.SwitchCamera());
    panels({"PlayerCursor"}, setting.PlayerCursorOn());
    // This control is on for just one label type, the one with both player and team name. The type
    // itself goes to the config as a number below.
    panels({"PlayerLabelCtrl"}, setting.LabelType() == CSDEF::MATCH3D::PLAYER_LABEL_TYPE::PLAYER_NAME_AND_TEAM_NAME);
    config.Set(int(setting.LabelType()), "match/panel/PlayerLabel/LabelType");
    config.Set(int(setting.MyLabelType()), "match/panel/PlayerLabel/MyLabelType");
    config.Set(setting.MyPlayerMarkerOn(), "match/panel/Rader/EnableMyPlayerMarker");
    config.Set(setting.StampRoleOn(), "match/panel/StampPanel/ShowRole");

    // Only some matches have reports of their own; what no mode knows yet is said of none.
    config.Set(!mode.isTraining, "match/sound/EnableCheer");
    config.Set(!mode.isTraining, "match/sound/EnableVoice");
    // The first pair is spelt out because the list takes its element type from it; the bare braces
    // after it could not supply one. Each kind is written even when false, so nothing set earlier
    // stays on.
    for (const auto& [kind, is] : {std::pair("Tutorial", mode.isLesson), {"RoadToGlory", mode.type == CSDEF::MATCH::TYPE::CHAMP_ROAD || mode.type == CSDEF::MATCH::TYPE::ROAD_TO_GLORY}, {"LeagueMatchReplay", false},
                                   {"DecidingMatch", MatchDataManager::IsDecidingMatch()}, {"PromotionMatch", false}, {"RelegationMatch", false},
                                   {"FirstMatch", MatchDataManager::IsFirstMatch()}})
        config.Set(is, {"match", "sound", "stats", kind});

    // One saved choice sets the quality of both uniforms and pitch.
    for (const char* path : {"match/graphics/UniformQuality", "match/graphics/PitchQuality"}) config.Set(int(LocalSaveData::LoadMatchGraphic()), path);
    for (const char* demo : {"OurMemberChange", "TheirMemberChange", "InjuryLight", "YellowCard"}) config.Set(setting.DemoOn(), {"match", "demo", demo});
    // Text of nothing but blanks, such as a space and a line break, counts as none: the search
    // finds no other character, and the config's own message stays.
    const std::string retire(setting.RetireDialog3dBody());
    if (retire.find_first_not_of(" \t\r\n") != std::string::npos) config.Set(retire, "match/dialog/retire/message0");
}

void SetSound(match::MatchConfig& config) {
    using enum SoundManager::BGM_TYPE;
    config.BGMData = {MatchDataManager::GetBgmTypePlayBack(), ReplayDemo, ChantHalf, ChantWin};
    const auto announcer = MasterData::SoundVoiceAnnouncer[OptionLanguageBaseObj::GetDefaultAnnouncerId()];
    // Joined with an underscore: announcer "A" with variant "B" gives "A_B".
    config.VoiceData.Variant = std::string(announcer.Announcer()) + "_" + std::string(announcer.Variant());
    // Rows are appended, not replaced, so a second call on the same config would list each voice
    // twice. The pair of category and condition stands first in each entry.
    for (const auto row : MasterData::SoundVoice)
        config.VoiceData.Voices.push_back({{int(row.GroupCat2()), int(row.GroupConditionId())}, std::string(row.Label()), int(row.CallRate()), int(row.Priority())});
}

}    // namespace Qm
