/*
 * Loads the screen of what a match has taught and fills it while the scene begins, but lets the
 * gauges grow only at the end of the scene's appearance. If the body can't be loaded, begin
 * answers false, and the later calls leave it alone.
 */
#include "client/match/setup/MatchGetExpController.h"

#include "client/framework/ui/MenuManager.h"
#include "client/match/setup/MatchGetExpBaseObj.h"
#include "client/match/setup/MatchQueries.h"

STORED(MatchGetExpController)
MESSAGES(MatchGetExpController, OnAppearSceneStart, OnAppearSceneEnd)

Answer<bool> MatchGetExpController::begin() {
    co_await MatchDataManager::SetBgMatchGetExp();
    Qm::SoundManager::PlayBgm(Qm::SoundManager::BGM_TYPE::MatchResult);
    _base = co_await Qm::ScreenBody<MatchGetExpBaseObj>(_root, "qm/menu/match/common/menu_match_common", "MatchGetExpBaseObj");
    if (_base) _base->Setup();
    co_return bool(_base);
}

void MatchGetExpController::OnAppearSceneStart() { Qm::MenuManager::Instance()->SetBarsActive(false); }

void MatchGetExpController::OnAppearSceneEnd() {
    if (_base) _base->Start(_base->Play());
}

void MatchGetExpController::OnBackKeyRecieved() {
    if (!_base) return;
    // The key goes to each listener below, not just to the first one.
    for (const auto component : _base->Owner()->GetBelow<Component>())
        if (const auto listener = dynamic_cast<Qm::IBackKeyMessage*>(component.Target())) listener->OnBackKeyRecieved();
}
