#include "client/match/scene/Match3DManager.h"

#include "client/match/playback/MatchComponent.h"
#include "client/match/playback/stage/MatchStageMan.h"

namespace Qm {

STORED(Match3DManager)

using match::stage::MatchStageMan;

Answer<bool> Match3DManager::SetUp(std::shared_ptr<match::MatchConfig> config) {
    Reset();
    _match = Owner()->Add<match::MatchComponent>();
    _match->MatchConfig = std::move(config);
    while (_match) {
        if (MatchStageMan::Instance() && MatchStageMan::Instance()->Initialized) co_return true;
        co_await NextFrame;
    }
    co_return false;
}

Routine Match3DManager::SetStage(std::string stageId, std::function<void()> onFinished) {
    const auto stages = MatchStageMan::Instance();
    if (!stages) co_return;
    const auto isThere = std::make_shared<bool>();
    stages->SetNextStage({std::move(stageId), [isThere] { *isThere = true; }, std::move(onFinished)});
    stages->ChangeStage();
    co_await Until([=] { return !stages || *isThere; });
    if (stages) stages->Pause();
}

void Match3DManager::PlayStage() { if (const auto stages = MatchStageMan::Instance()) stages->Resume(); }
void Match3DManager::Reset() { if (_match) DestroyNow(Ref<Component>(_match)); }

}    // namespace Qm
