/*
 * Sets a match up and hands it to MatchSceneBaseObj. start() runs begin(), which collects the
 * match's data, switches the master tables if needed, prepares the managers and has the body load
 * its row; if any of this fails, the player is sent home. The match itself starts later, when
 * OnAppearSceneEnd starts the body's Play(). OnDestroyed releases the managers and puts the
 * default tables back.
 */
#include "client/match/scene/MatchSceneController.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/ScreenBody.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Loading.h"
#include "client/master/tables/Match.h"
#include "client/match/MatchResume.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/Match3DManager.h"
#include "client/match/scene/MatchSceneBaseObj.h"
#include "client/match/scene/MatchStampManager.h"
#include "client/match/scene/MatchSyncManager.h"
#include "client/match/scene/ShownMatch.h"
#include "client/match/setup/MatchMode.h"
#include "client/match/setup/MatchQueries.h"
#include "client/sound/Sound.h"

namespace MatchScene {

STORED(MatchSceneController, _root)
MESSAGES(MatchSceneController, OnAppearSceneEnd)

using namespace Qm;
using match::stage::MatchStageMan;
using MatchDataManager::startInfo;

Routine MatchSceneController::start() {
    // Held until begin() is through, whether it succeeds or not.
    const auto loading = Owner()->Get<TransitionLeader>()->TakeLoading();
    if (!co_await begin()) SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kHome);
}

Answer<bool> MatchSceneController::begin() {
    MenuManager::Instance()->SetBarsActive(false);
    const auto spinner = SpinnerManager::Take(SpinnerManager::PosType::RightBottom, true);
    BgManager::Instance()->SetBg(BgManager::Id::Basic2, true);
    co_await SceneManager::Instance()->Arrival(SceneNames::kMatchInGame);    // until then the options are those of the screen before

    const auto options = SceneManager::Instance()->GetActiveSceneOptions();
    // Options mean that a match is only shown, and so does a match type of NONE. Then ShownMatch
    // supplies the match and may choose another row.
    const bool isShownOnly = !options.empty() || MatchDataManager::GetMatchType() == CSDEF::MATCH::TYPE::NONE;
    if (isShownOnly) {
        ShownMatch::Begin(options);
    } else {
        MatchDataManager::SetMatchInGameWork();        // before another answer takes its place
        // The tables are switched before the match's info is built and before its setting is read
        // below, so that both use the same revisions.
        co_await SwitchMasterDataForReplay();
        if (!MatchDataManager::SetInfoForStartMatch()) co_return false;
    }
    if (!startInfo.matchSetting) co_return false;
    const auto setting = MasterData::MatchSetting[*startInfo.matchSetting];
    playMusic();

    // Has to come before the body's Init, which adds its listeners to this EventManager.
    EventManager::Reset();
    MatchStampManager::Instance()->SetUp(MatchDataManager::GetChatRoomId());
    co_await MatchSyncManager::Instance()->SetUp(setting.MatchStartSyncOn());
    const SCENE resume = resumePoint();
    if (MatchDataManager::Current.isResume || resume != SCENE::NONE) EventManager::GetInstance()->InvokeSyncFailed();

    _Base = co_await ScreenBody<MatchSceneBaseObj>(_root, BUNDLE_BASE, "MatchSceneBaseObj");
    if (!_Base || !co_await _Base->Init(isShownOnly ? ShownMatch::RowOf(options, setting.SceneSeqId()) : setting.SceneSeqId())) co_return false;
    // The body uses it once, in its first call of next(), so the opening sub-scene is still
    // played.
    _Base->SetSceneResume(resume);
    co_return true;
}

void MatchSceneController::playMusic() {
    using enum SoundManager::BGM_TYPE;
    const bool isTraining = MatchDataManager::CurrentMode().isTraining;
    SoundManager::PlayBgm(isTraining ? New_Match04quil : ChantLoading);
    if (!isTraining) _crowd.emplace("se_s_cheer_01_lp");       // until the match has a crowd of its own
}

SCENE MatchSceneController::resumePoint() const {
    switch (match::MatchResume::SuspendState()) {
        using enum match::MatchSuspendState;
        case None: return SCENE::NONE;
        case FirstHalf: return SCENE::PLAYBACK_1ST;
        // A match that was suspended when already finished also goes back to the second half.
        case SecondHalf: case Finished: return SCENE::PLAYBACK_2ND;
    }
    return SCENE::NONE;
}

Routine SwitchMasterDataForReplay() {
    std::map<std::string, int> revisions;
    // Without startMatchWork, or with no revisions in it, the tables stay as they are. If a table
    // is named twice, the later revision counts.
    if (startInfo.startMatchWork) for (const auto revision : startInfo.startMatchWork->MsRevForReplays())
        revisions[std::string(MasterData::RevForReplay[revision.RevForReplayId()].MasterName())] = revision.Rev();
    if (!revisions.empty()) co_await MasterData::SwitchToReplayMode(std::move(revisions));
}

// Started on the body, so that Play() runs as its routine and not as one of the controller's.
void MatchSceneController::OnAppearSceneEnd() { if (_Base) _Base->Start(_Base->Play()); }

void MatchSceneController::OnDestroyed() {
    // Each manager is checked, as it may be gone already when the scene is torn down.
    if (const auto manager = Match3DManager::Instance()) manager->Reset();
    if (const auto stamps = MatchStampManager::Instance()) stamps->Release();
    if (const auto sync = MatchSyncManager::Instance()) sync->Release();
    if (const auto spinner = SpinnerManager::Instance()) spinner->StopTips();
    MasterData::SwitchToDefaultMode();
}

void MatchSceneController::OnBackKeyRecieved() {
    // The stage gets the key first; the body hears of it only if the stage had no use for it.
    if (const auto stages = MatchStageMan::Instance(); stages && stages->OnBack()) return;
    if (_Base) _Base->OnBackKeyRecieved();
    else Tonvi::AudioManager::Play(SoundManager::SE_NG);
}

}    // namespace MatchScene
