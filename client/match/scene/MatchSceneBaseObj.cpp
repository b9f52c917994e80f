/*
 * Runs a match as a row of sub-scenes that Init builds from the store's records. For each index,
 * Play has the layouts loaded, readied, shown and finished, then asks next() where to go.
 * Listeners on the EventManager set flags and fill _ending, and the routines look at these between
 * their steps, so a sub-scene ends because _IsPlay was cleared, not by a direct call. Once the
 * match has ended or the row runs out, _ending goes to ReportEnd.
 */
#include "client/match/scene/MatchSceneBaseObj.h"

#include "client/assets/Assets.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/task/TaskSet.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/Match3DManager.h"
#include "client/match/scene/MatchChallenges.h"
#include "client/match/scene/MatchSyncManager.h"
#include "client/match/scene/ShownMatch.h"
#include "client/net/WebApiManager.h"
#include "client/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"

namespace MatchScene {

STORED(MatchSceneBaseObj)

using match::stage::MatchStageMan;
using Qm::SceneManager, Qm::SpinnerManager, Qm::TaskSet;

namespace {

void show(Ref<MatchSceneObj> scene, bool isOn, float alpha) {
    if (!scene) return;
    scene->Owner()->SetActive(isOn);
    GetOrAdd<CanvasGroup>(scene->Owner())->SetAlpha(alpha);
}

}    // namespace

Answer<bool> MatchSceneBaseObj::Init(int sequenceId) {
    const auto hub = EventManager::GetInstance();
    hub->OnSceneChanged.Add({this, [this] { _IsPlay = false; }});
    hub->OnMatchStartResigned.Add({this, [this] { _IsMatchStartResigned = true; }});
    // Giving up counts only until the match has ended; after that the result stays as it is.
    hub->OnMatchRetierd.Add({this, [this] { if (!_IsMatchEnd) _ending.isRetired = true; }});
    hub->OnMatchEnd.Add({this, &MatchSceneBaseObj::onMatchEnd});
    hub->OnForceEndNextScene.Add({this, [this] { _IsForceEndNextScene = true; }});

    if (const auto api = Qm::Net::WebApiManager::Instance()) api->OnErrorDialogSelected.Add({this, [this](auto button) {
        if (LeadsAway(button)) _isLeaving = true;
    }});

    const auto scenes = co_await Qm::Assets::Load<Store>(BUNDLE_BASE, "SceneDB");
    const auto row = scenes ? scenes->Find<MatchSceneSequenceConfig>(std::to_string(sequenceId)) : nullptr;
    // Ids without a record are skipped, so the row may be shorter than the sequence. Init fails
    // only if nothing is left.
    if (row) for (auto& id : row->Scenes) if (auto config = scenes->Find<MatchSceneConfig>(id)) _row.push_back({std::move(config)});
    if (_row.empty()) {
        LogError(this, "SequenceId is not Exist: " + std::to_string(sequenceId));
        co_return false;
    }
    TaskSet loading(this);
    for (std::size_t index = 0; index < _row.size(); ++index) {
        if (_row[index].config->IsPrefetchInit) loading.StartTask(prepare(index));
        else if (_row[index].config->IsPrefetch) loading.StartTask(load(index));
    }
    co_await loading.Wait();
    co_return true;
}

// ---- Getting ready -------------------------------------------------------------------------------------------------

Routine MatchSceneBaseObj::load(std::size_t index) {
    // Set before the first wait, so that a second call doesn't make the layouts twice.
    if (std::exchange(_row[index].isLoaded, true)) co_return;
    const auto spinner = SpinnerManager::Take();
    auto& [config, parts, lead, isLoaded, isReady] = _row[index];
    // The loads run side by side and each writes to its own index, so all slots have to exist
    // first.
    parts.resize(config->DataAssets.size());
    TaskSet loading(this);
    for (std::size_t part = 0; part < parts.size(); ++part) loading.StartTask(loadSceneObj(index, part));
    co_await loading.Wait();
    // Taken before the empty slots go: if the first layout failed to load, the lead stays null
    // instead of passing to the second.
    lead = parts.empty() ? nullptr : parts.front().scene;
    std::erase_if(parts, [](auto& part) { return !part.scene; });
    for (auto& part : parts) part.scene->Owner()->SetAsLast();     // in the order of the record, whichever came first
}

Routine MatchSceneBaseObj::loadSceneObj(std::size_t index, std::size_t part) {
    const DataAsset asset = _row[index].config->DataAssets[part];
    const auto blueprint = co_await Qm::Assets::LoadBlueprint(asset.Bundle, asset.Asset);
    if (!blueprint) co_return;
    const auto scene = Spawn(*blueprint, Owner()->Find(NameOf(asset.Layer)))->Get<MatchSceneObj>();
    show(scene, false, 0);
    _row[index].parts[part] = {scene, asset.IsDontDestory};
}

// Nothing of it is seen yet, but it has to be active to get ready.
Routine MatchSceneBaseObj::prepare(std::size_t index) {
    co_await load(index);
    // If it was prefetched with its Init, both calls return at once and playSubScene has nothing
    // to wait for here.
    if (std::exchange(_row[index].isReady, true)) co_return;
    const auto spinner = SpinnerManager::Take();
    TaskSet preparing(this);
    const auto parts = _row[index].parts;
    for (auto& part : parts) {
        show(part.scene, true, 0);
        preparing.StartTask(part.scene->Init(_row[index].config));
    }
    co_await preparing.Wait();
    for (auto& part : parts) show(part.scene, false, 0);
}

// ---- Playing -------------------------------------------------------------------------------------------------------

Routine MatchSceneBaseObj::Play() {
    if (_row.empty()) co_return;
    for (; _SceneIndex < _row.size(); _SceneIndex = next()) {
        co_await playSubScene(_SceneIndex);
        if (_isLeaving) co_return;                     // nothing is told of it: it goes on when the game starts again
        // A resigned start skips ReportEnd and leads to the time-out scene, or home if that has no
        // name.
        if (_IsMatchStartResigned) {
            const auto home = MatchDataManager::GetTimeOutSceneName();
            co_return SceneManager::Instance()->RequestScene(SceneManager::Action::Follow, home.empty() ? Qm::SceneNames::kHome : home);
        }
        if (_IsMatchEnd) break;
    }
    if (!_IsMatchEnd) onMatchFailed();                 // the row had no end
    co_await ReportEnd(_ending);
}

Routine MatchSceneBaseObj::playSubScene(std::size_t index) {
    const auto hub = EventManager::GetInstance();
    const auto config = _row[index].config;
    hub->InvokeSceneChanging(true);
    // Set before the waits, so that a change announced while it's getting ready isn't lost: the
    // wait further down then ends at once.
    _IsPlay = true;
    co_await prepare(index);
    if (config->IsPlay3D) co_await setStage(index);
    if (config->IsSyncLoadEnd) {
        const auto sync = Qm::MatchSyncManager::Instance();
        sync->StartSync();
        co_await Until([=] { return !sync->IsSync(); });
    }

    hub->InvokeStampEnabledScene(config->IsEnableStamp);
    hub->InvokeScenePlayed(config->Scene);
    _isSeen = true;
    if (config->Scene != SCENE::END) letGo();          // that one shows nothing
    for (auto& part : std::vector(_row[index].parts)) {
        show(part.scene, true, 1);
        part.scene->Play();
    }
    if (config->IsPlay3D) Qm::Match3DManager::Instance()->PlayStage();
    hub->InvokeSceneChanging(false);
    const bool endsWithStage = config->IsPlay3D && config->IsSceneChangeFrom3D;
    // What ends it if no part asks for the next one. With IsPlay3D and IsSceneChangeFrom3D it's
    // the end of the stage, or the loss of the stage manager; otherwise it's a missing lead. With
    // a lead and only IsPlay3D set, it goes on until OnSceneChanged.
    const auto hasEnded = [=, this] { return endsWithStage ? _isStageOver || !MatchStageMan::Instance() : !_row[index].lead; };
    co_await Until([=, this] { return !_IsPlay || _isLeaving || hasEnded(); });
    if (_isLeaving) co_return;
    // Still playing though the stage didn't end: the stage manager has gone, and the match with
    // it.
    if (_IsPlay && endsWithStage && !_isStageOver) onMatchFailed();
    const bool bringsMatch = _IsPlay && config->Scene == SCENE::SYNC;                  // as that one couldn't be shown
    // Normally MatchSceneSyncObj calls SetUp. If it fails here too, the event sets
    // _IsMatchStartResigned, which Play checks next.
    if (bringsMatch && !co_await Qm::Match3DManager::Instance()->SetUp(&ShownMatch::Change)) hub->InvokeMatchStartResigned();
    _isSeen = false;
    hub->InvokeSceneChanging(true);
    co_await finish(index);
}

Routine MatchSceneBaseObj::finish(std::size_t index) {
    TaskSet finishing(this);
    // Taken out of the row first, so the back key finds no parts while they take their leave.
    const auto parts = std::exchange(_row[index].parts, {});
    for (auto& part : parts) if (part.scene) finishing.StartTask(part.scene->Finish());
    co_await finishing.Wait();
    // Has to come before Play calls next(), which reads the flag that this event sets.
    if (_row[index].config->ForceEndNextScene != SCENE::NONE && IsMissionClear()) EventManager::GetInstance()->InvokeForceEndNextScene();
    for (auto& part : parts) {
        // Parts that stay are neither closed nor destroyed here. The others can no longer call for
        // a change, and wait in _over for letGo().
        if (!part.scene || part.stays) continue;
        part.scene->Close();
        _over.push_back(part.scene->Owner());
    }
    _row[index].isLoaded = _row[index].isReady = false;
}

// It's seen until then, or the screen would flicker.
void MatchSceneBaseObj::letGo() { for (const auto object : std::exchange(_over, {})) if (object) DestroyNow(object); }

// The next one in the row, unless the match has reached what it was played for, or goes on where it was interrupted.
std::size_t MatchSceneBaseObj::next() {
    // Both are used up by one call, and the forced one wins. In a row of SYNC, START,
    // PLAYBACK_1ST, HALF, PLAYBACK_2ND, resuming at PLAYBACK_2ND goes from index 0 straight to 4;
    // the call after that gives 5. A target that isn't in the row is passed over, and the index
    // just goes up by one.
    const SCENE forced = std::exchange(_IsForceEndNextScene, false) ? _row[_SceneIndex].config->ForceEndNextScene : SCENE::NONE;
    const SCENE resumed = std::exchange(_SceneResume, SCENE::NONE);
    for (const SCENE scene : {forced, resumed}) {
        const auto found = std::ranges::find(_row, scene, [](auto& each) { return each.config->Scene; });
        if (scene != SCENE::NONE && found != _row.end()) return std::size_t(found - _row.begin());
    }
    return _SceneIndex + 1;
}

void MatchSceneBaseObj::OnBackKeyRecieved() {
    if (!_isSeen || _row[_SceneIndex].parts.empty()) return void(Tonvi::AudioManager::Play(Qm::SoundManager::SE_NG));
    for (auto& part : std::vector(_row[_SceneIndex].parts)) if (part.scene) part.scene->OnBackKeyRecieved();
}

// ---- The match behind it -------------------------------------------------------------------------------------------

// Stages also end when the next one begins: then their end means nothing any more.
Routine MatchSceneBaseObj::setStage(std::size_t index) {
    _isStageOver = false;
    const Ref<MatchSceneBaseObj> self = this;
    // The callback may come late, hence the checks: one made for index 2 changes nothing once
    // _SceneIndex is 3 or the runner is gone.
    co_await Qm::Match3DManager::Instance()->SetStage(std::string(StageOf(_row[index].config->Scene)), [self, index] {
        const auto stages = MatchStageMan::Instance();
        if (self && self->_SceneIndex == index && stages && !stages->HasLeft()) self->_isStageOver = true;
    });
    const auto stages = MatchStageMan::Instance();
    if (!stages) co_return;
    stages->SetAbortStage({std::string(StageOf(SCENE::END)), {}, [self] { if (self) self->onMatchFailed(); }});
    _heard = match::MatchEventMan::GetInstance()->OnChallengeCompleted.Listen([this](match::PlayerID player, match::defines::Side side, int) {
        const auto own = MatchDataManager::startInfo.isHome ? match::defines::Side::Home : match::defines::Side::Away;
        // Only completions by players of the own side count. Playing at home, a Home player with
        // side Away sets the rival's flag, and with side Home the own one.
        if (player.Side == own) (side == own ? _ending.isVsChallengeClearedSelf : _ending.isVsChallengeClearedRival) = true;
    });
}

// It can't go on. If it was played to its end it counts all the same.
void MatchSceneBaseObj::onMatchFailed() {
    const auto playback = match::MatchCommon::Common().PlaybackManager;
    const auto hub = EventManager::GetInstance();
    // Unfinished or without playback, it's recorded as failed. Otherwise InvokeMatchEnd leads to
    // onMatchEnd, and the scene change releases the wait in playSubScene, after which Play leaves
    // its loop.
    if (!playback || !playback->IsMatchFinished()) {
        _ending.hasFailed = true;
        return hub->InvokeGivenUp();
    }
    hub->InvokeMatchEnd();
    hub->InvokeSceneChanged();
}

void MatchSceneBaseObj::onMatchEnd() {
    // The result is taken once, at the first end, and not for a match that was given up. So the
    // flag is set only after this check.
    if (!_ending.isRetired && !_IsMatchEnd) MatchDataManager::resultInfo.SetInfo();
    _IsMatchEnd = true;
}

}    // namespace MatchScene
