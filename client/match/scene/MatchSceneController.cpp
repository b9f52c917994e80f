#include "client/match/scene/MatchSceneController.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/match/MatchDataManager.h"
#include "client/match/MatchResume.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/Match3DManager.h"
#include "client/match/scene/MatchReport.h"
#include "client/match/scene/MatchStampManager.h"
#include "client/match/scene/MatchSyncManager.h"
#include "client/match/setup/StartInfo.h"
#include "client/sound/Sound.h"

namespace MatchScene {

STORED(MatchSceneController)
MESSAGES(MatchSceneController, OnAppearSceneEnd)

using namespace Qm;
using match::stage::MatchStageMan;

static const MatchDataManager::SceneInfo GOING_HOME{SceneNames::kHome, SceneManager::Action::Reset};

namespace {

// Developers see any match of two computer teams: README.md has the options.
void beginShownMatch(const SceneOptions& options) {
    using namespace MatchDataManager;
    const auto option = [&](const char* name) { return options.GetValue<std::string>(name, ""); };
    const auto type = ToEnum<CSDEF::MATCH::TYPE>(option("type")).value_or(CSDEF::MATCH::TYPE::NONE);
    if (option("resume").empty()) match::MatchResume::Clear();
    Clear();
    SetInfoTutorial();
    Current.type = type;
    if (const auto seed = option("seed"); !seed.empty()) startInfo.seed = std::uint32_t(std::stoul(seed));
    if (const auto setting = option("setting"); !setting.empty()) startInfo.matchSetting = std::uint32_t(std::stoul(setting));
    if (type == CSDEF::MATCH::TYPE::VS_MODE) for (std::uint32_t side = 0; auto& team : startInfo.teamInfo) team.vsChallenge = {++side};
}

void change(match::MatchConfig& config, const SceneOptions& options) {
    const auto option = [&](const char* name) { return options.GetValue<std::string>(name, ""); };
    if (const auto scene = option("restart"); !scene.empty()) config.ForceRestart = ToEnum<CSDEF::MATCH::FORCE_RESTART>(scene).value();
    if (const auto minutes = option("minutes"); !minutes.empty()) config.AI.match.fHalfMatchTime = std::stof(minutes) / 2;
    if (const auto speed = option("speed"); !speed.empty()) config.PlaybackConfig->Set(speed, "match/playback/PlaybackSpeedMin");
}

}    // namespace

Routine MatchSceneController::start() {
    const auto loading = Owner()->Get<TransitionLeader>()->TakeLoading();
    MenuManager::Instance()->SetHeaderActive(false);
    MenuManager::Instance()->SetFooterActive(false);
    BgManager::Instance()->SetBg(BgManager::Id::Basic2, true);
    co_await SceneManager::Instance()->Arrival(SceneNames::kMatchInGame);    // until then the options are those of the screen before
    const auto options = SceneManager::Instance()->GetActiveSceneOptions();
    const auto option = [&](const char* name) { return options.GetValue<std::string>(name, ""); };
    _isShownOnly = !options.empty() || MatchDataManager::GetMatchType() == CSDEF::MATCH::TYPE::NONE;
    _hasScenes = !_isShownOnly || !option("scenes").empty();
    if (_isShownOnly) beginShownMatch(options);
    else if (!MatchDataManager::SetInfoForStartMatch()) co_return leave(GOING_HOME);
    const auto setting = MatchDataManager::startInfo.matchSetting;
    EventManager::Reset();
    MatchStampManager::Instance()->SetUp();
    co_await MatchSyncManager::Instance()->SetUp(setting && MasterData::MatchSetting[*setting].MatchStartSyncOn());
    const auto match = Match3DManager::Instance();
    if (!co_await match->SetUp([options](auto& config) { change(config, options); })) co_return leave(GOING_HOME);
    co_await match->SetStage("Blank", nullptr);
    _isReady = true;
}

Routine MatchSceneController::play() {
    using match::MatchResume::SuspendState, match::MatchSuspendState;
    constexpr char HALF[] = "MatchPlayback";
    if (_hasScenes && SuspendState() == MatchSuspendState::None) co_await playStage("StartingLineup");
    bool isWhole = SuspendState() > MatchSuspendState::FirstHalf || co_await playStage(HALF);
    if (isWhole && !match::MatchCommon::Common().PlaybackManager->IsMatchFinished()) {
        if (_hasScenes && SuspendState() <= MatchSuspendState::FirstHalf) isWhole = co_await playStage("HalfTime");
        isWhole = isWhole && co_await playStage(HALF);
    }
    if (isWhole && _hasScenes) co_await playStage("WinLose");
    if (_isShownOnly) leave(GOING_HOME);
    else leave(co_await ReportEnd(!isWhole));
}

// False if the match is over.
Answer<bool> MatchSceneController::playStage(std::string stage) {
    const auto isOver = std::make_shared<bool>();
    co_await Match3DManager::Instance()->SetStage(std::move(stage), [isOver] { *isOver = true; });
    const auto stages = MatchStageMan::Instance();
    if (!stages) co_return false;
    stages->SetRetireStage({"MatchQuit"});
    stages->SetAbortStage({"MatchQuit"});
    Match3DManager::Instance()->PlayStage();
    co_await Until([=] { return !stages || *isOver; });
    co_await NextFrame;
    co_return bool(stages) && !stages->HasLeft();
}

void MatchSceneController::leave(const MatchDataManager::SceneInfo& next) {
    if (!std::exchange(_isOver, true)) SceneManager::Instance()->RequestScene(next.Action, next.Name);
}

void MatchSceneController::OnDestroyed() {
    if (const auto manager = Match3DManager::Instance()) manager->Reset();
}

void MatchSceneController::OnBackKeyRecieved() {
    const auto stages = MatchStageMan::Instance();
    if (!stages || !stages->OnBack()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
}

}    // namespace MatchScene
