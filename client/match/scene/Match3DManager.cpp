/*
 * Owns the component that plays a match and carries it from loading to teardown. Prefetch or SetUp
 * has MatchConfigManager build the configuration and hands it to that component; SetStage and
 * PlayStage then move through the stages, and Reset takes component and configuration down
 * together. The routines wait over many frames and look again after each wait, because a Reset may
 * have come in between.
 */
#include "client/match/scene/Match3DManager.h"

#include "client/match/playback/MatchComponent.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/scene/MatchConfigManager.h"
#include "client/net/WebApiManager.h"

namespace Qm {

STORED(Match3DManager)

using match::stage::MatchStageMan;

void Match3DManager::OnStart() {
    if (const auto api = Net::WebApiManager::Instance()) api->OnErrorDialogSelected.Add({this, &Match3DManager::OnErrorDialogSelected});
}

// The player leaves the screen that the match belongs to.
void Match3DManager::OnErrorDialogSelected(CSDEF::ERRORS::ERROR_DIALOG_BTN_MODE button) {
    if (LeadsAway(button)) Reset();
}

void Match3DManager::SetMatchComponent() { if (!_match) _match = Owner()->Add<match::MatchComponent>(); }

void Match3DManager::Prefetch() {
    // Reset clears _isPrefetch, so it has to run before the flag is set.
    Reset();
    _isPrefetch = true;
    const auto manager = MatchConfigManager::Instance();
    manager->SetMatchConfigPrefetch();
    SetMatchComponent();
    _match->Prefetch(*manager->GetMatchConfig());
}

Answer<bool> Match3DManager::SetUp(std::function<void(match::MatchConfig&)> change) {
    // Reading the flag also clears it: a prefetched component serves one SetUp, and the next one
    // starts from a Reset.
    if (!std::exchange(_isPrefetch, false)) Reset();
    const auto manager = MatchConfigManager::Instance();
    co_await manager->SetMatchConfig();
    const auto config = manager->GetMatchConfig();
    if (!config) co_return false;                      // reset meanwhile
    if (change) change(*config);
    SetMatchComponent();
    _match->MatchConfig = config;
    // The stage manager gets ready some frames later. If the component goes away first, the answer
    // is false instead of an endless wait.
    while (_match && _match->IsAlive()) {
        if (MatchStageMan::Instance() && MatchStageMan::Instance()->Initialized) co_return true;
        co_await NextFrame;
    }
    co_return false;
}

Routine Match3DManager::SetStage(std::string stageId, std::function<void()> onFinished) {
    const auto stages = MatchStageMan::Instance();
    if (!stages) co_return;
    // The flag is shared with the callback, which may be called after this routine has ended.
    const auto isThere = std::make_shared<bool>();
    stages->SetNextStage({std::move(stageId), [isThere] { *isThere = true; }, std::move(onFinished)});
    stages->ChangeStage();
    // HasLeft ends the wait for a stage that doesn't arrive.
    co_await Until([=] { return !stages || *isThere || stages->HasLeft(); });
    if (stages) stages->Pause();
}

void Match3DManager::PlayStage() { if (const auto stages = MatchStageMan::Instance()) stages->Resume(); }

void Match3DManager::Reset() {
    _isPrefetch = false;
    if (_match) DestroyNow(Ref<Component>(_match));
    if (const auto manager = MatchConfigManager::Instance()) manager->DestroyMatchConfig();
}

}    // namespace Qm
