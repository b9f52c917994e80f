/*
 * Builds a match from text options instead of server data. Begin fills the start info before the
 * match is set up, RowOf picks the row of sub-scenes, and Change adjusts the finished config. An
 * option that is absent reads as "" and leaves the usual value.
 */
#include "client/match/scene/ShownMatch.h"

#include "client/match/MatchResume.h"
#include "client/match/playback/MatchConfig.h"
#include "client/match/setup/MatchMode.h"

namespace MatchScene::ShownMatch {

namespace {

std::string option(const Qm::SceneOptions& options, const char* name) { return options.GetValue<std::string>(name, ""); }

}    // namespace

void Begin(const Qm::SceneOptions& options) {
    using namespace MatchDataManager;
    const auto type = ToEnum<CSDEF::MATCH::TYPE>(option(options, "type")).value_or(CSDEF::MATCH::TYPE::NONE);
    match::MatchResume::SetShown(true);
    if (option(options, "resume").empty()) match::MatchResume::Clear();
    // Clearing comes first, then the tutorial's data as a base; type, seed and setting are laid
    // over it.
    Clear();
    SetInfoTutorial();
    Current.type = type;
    if (const auto seed = option(options, "seed"); !seed.empty()) startInfo.seed = std::uint32_t(std::stoul(seed));
    if (const auto setting = option(options, "setting"); !setting.empty()) {
        startInfo.matchSetting = std::uint32_t(std::stoul(setting));
        SetHandicap(*startInfo.matchSetting);
    }
    // Gives the teams the challenge ids 1 and 2, in their order in teamInfo.
    if (CurrentMode().isVersus) for (std::uint32_t side = 0; auto& team : startInfo.teamInfo) team.vsChallenge = {++side};
}

int RowOf(const Qm::SceneOptions& options, int usual) {
    constexpr int JUST_PLAY = 0;                       // the row without anything around the match
    const auto scenes = option(options, "scenes");
    // No option gives row 0, "yes" the usual row, and "3" row 3; text that is no number throws.
    return scenes.empty() ? JUST_PLAY : scenes == "yes" ? usual : std::stoi(scenes);
}

void Change(match::MatchConfig& config) {
    const auto options = Qm::SceneManager::Instance()->GetActiveSceneOptions();
    if (const auto scene = option(options, "restart"); !scene.empty()) config.ForceRestart = ToEnum<CSDEF::MATCH::FORCE_RESTART>(scene).value();
    // The option is for the whole match, the config for one half: 10 gives 5.
    if (const auto minutes = option(options, "minutes"); !minutes.empty()) config.AI.match.fHalfMatchTime = std::stof(minutes) / 2;
    if (const auto goals = option(options, "goals"); !goals.empty()) config.AI.match.matchEndEvent = {CSDEF::MATCH::MATCH_END_COND::SELF_SCORE, std::stoi(goals)};
    if (!option(options, "seed").empty()) config.AI.match.bTutorial = false;           // whose match begins with the next seed that has its lessons
    // Goes in as typed, as a factor and not in hundredths. SetPlaybackConfig writes the same path,
    // so this has to come after it.
    if (const auto speed = option(options, "speed"); !speed.empty()) config.PlaybackConfig->Set(speed, "match/playback/PlaybackSpeedMin");
}

}    // namespace MatchScene::ShownMatch
