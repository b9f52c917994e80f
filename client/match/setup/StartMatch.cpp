// On the way into a match.
#include "client/match/setup/MatchMode.h"

namespace MatchDataManager {

using Qm::SceneManager;

Answer<bool> StartMatch(std::uint32_t deckId, CSDEF::UNIFORM::SIDE uniformSide) {
    const MatchMode& mode = CurrentMode();
    if (!mode.start) {
        Log("match cannot start");
        co_return false;
    }
    if (!mode.isOpen()) {
        SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
        co_return false;
    }
    const auto reply = co_await mode.start(deckId, uniformSide);
    if (reply.HasError) co_return false;
    SetMatchInGameWork();
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, Qm::SceneNames::kMatchInGame);
    co_return true;
}

}    // namespace MatchDataManager
