#include "client/match/scene/MatchSceneController.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/match/MatchDataManager.h"
#include "client/match/MatchResume.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/scene/Match3DManager.h"
#include "client/match/scene/MatchConfigManager.h"
#include "client/match/scene/MatchSyncManager.h"
#include "client/match/setup/StartInfo.h"
#include "client/sound/Sound.h"

namespace MatchScene {

STORED(MatchSceneController)
MESSAGES(MatchSceneController, OnAppearSceneEnd)

using namespace Qm;
using match::stage::MatchStageMan;

// Developers open any match with options: README.md has them.
Routine MatchSceneController::start() {
    const auto loading = Owner()->Get<TransitionLeader>()->TakeLoading();
    MenuManager::Instance()->SetHeaderActive(false);
    MenuManager::Instance()->SetFooterActive(false);
    BgManager::Instance()->SetBg(BgManager::Id::Basic2, true);
    co_await SceneManager::Instance()->Arrival(SceneNames::kMatchInGame);    // until then the options are those of the screen before
    const auto options = SceneManager::Instance()->GetActiveSceneOptions();
    const auto option = [&](const char* name) { return options.GetValue<std::string>(name, ""); };
    if (!MatchDataManager::Current.isResume && option("resume").empty()) match::MatchResume::Clear();
    MatchDataManager::SetInfoTutorial(MatchDataManager::startInfo);
    if (const auto seed = option("seed"); !seed.empty()) MatchDataManager::startInfo.seed = std::uint32_t(std::stoul(seed));
    if (const auto setting = option("setting"); !setting.empty()) MatchDataManager::startInfo.matchSetting = std::uint32_t(std::stoul(setting));
    if (const auto type = option("type"); !type.empty()) MatchDataManager::SetMatchType({.type = ToEnum<CSDEF::MATCH::TYPE>(type).value()});
    if (MatchDataManager::GetMatchType() == CSDEF::MATCH::TYPE::VS_MODE)
        for (std::uint32_t side = 0; auto& team : MatchDataManager::startInfo.teamInfo) if (!team.vsChallenge) team.vsChallenge = ++side;
    const auto config = MatchConfigManager::Instance()->SetMatchConfig();
    if (const auto scene = option("restart"); !scene.empty()) config->ForceRestart = ToEnum<CSDEF::MATCH::FORCE_RESTART>(scene).value();
    if (const auto minutes = option("minutes"); !minutes.empty()) config->AI.match.fHalfMatchTime = std::stof(minutes) / 2;
    if (const auto speed = option("speed"); !speed.empty()) config->PlaybackConfig->Set(speed, "match/playback/PlaybackSpeedMin");
    const auto setting = MatchDataManager::startInfo.matchSetting;
    co_await MatchSyncManager::Instance()->SetUp(setting && MasterData::MatchSetting[*setting].MatchStartSyncOn());
    const auto match = Match3DManager::Instance();
    if (!co_await match->SetUp(config)) co_return leave();
    co_await match->SetStage("Blank", nullptr);
    _isReady = true;
}

Routine MatchSceneController::play() {
    if (match::MatchResume::SuspendState() <= match::MatchSuspendState::FirstHalf && !co_await playHalf()) co_return leave();
    co_await playHalf();
    leave();
}

// False if the match is over.
Answer<bool> MatchSceneController::playHalf() {
    const auto isOver = std::make_shared<bool>();
    co_await Match3DManager::Instance()->SetStage("MatchPlayback", [isOver] { *isOver = true; });
    const auto stages = MatchStageMan::Instance();
    if (!stages) co_return false;
    stages->SetRetireStage({"MatchQuit"});
    stages->SetAbortStage({"MatchQuit"});
    Match3DManager::Instance()->PlayStage();
    co_await Until([=] { return !stages || *isOver; });
    co_await NextFrame;
    co_return bool(stages) && !stages->HasLeft();
}

void MatchSceneController::leave() {
    if (!std::exchange(_isOver, true)) SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kHome);
}

void MatchSceneController::OnDestroyed() {
    if (const auto manager = Match3DManager::Instance()) manager->Reset();
}

void MatchSceneController::OnBackKeyRecieved() {
    const auto stages = MatchStageMan::Instance();
    if (!stages || !stages->OnBack()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
}

}    // namespace MatchScene
