/*
 * Runs two reward scenes whose bodies come from the same bundle. In each, begin loads the body,
 * sets it up and answers whether it is there; the handlers check _base again before they use it.
 * The back key is passed to the body's OnOkButton, so both ways out obey the same conditions.
 */
#include "client/modes/ep/EPRewardControllers.h"

#include "client/framework/ui/MenuManager.h"
#include "client/modes/ep/EPRewardExplainBaseObj.h"
#include "client/modes/ep/EPRewardLotteryBaseObj.h"

STORED(EPRewardExplainController)
MESSAGES(EPRewardExplainController, OnAppearSceneStart)
STORED(EPRewardLotteryController)
MESSAGES(EPRewardLotteryController, OnAppearSceneStart, OnAppearSceneEnd)

using namespace Qm;

namespace {

constexpr char BUNDLE_PATH[] = "qm/menu/match/ep/menu_match_ep_reward";

}    // namespace

Answer<bool> EPRewardExplainController::begin() {
    _base = co_await ScreenBody<EPRewardExplainBaseObj>(_root, BUNDLE_PATH, "EPRewardExplainBaseObj");
    if (_base) _base->Setup();
    co_return bool(_base);
}

void EPRewardExplainController::OnAppearSceneStart() { MenuManager::Instance()->SetBarsActive(true); }

void EPRewardExplainController::OnBackKeyRecieved() {
    if (_base) _base->OnOkButton();
}

Answer<bool> EPRewardLotteryController::begin() {
    _base = co_await ScreenBody<EPRewardLotteryBaseObj>(_root, BUNDLE_PATH, "EPRewardLotteryBaseObj");
    // The result of the match is read here and handed over whole; the body keeps it from then on.
    if (_base) _base->Setup(StrongBoxes::ReadResult());
    co_return bool(_base);
}

void EPRewardLotteryController::OnAppearSceneStart() { MenuManager::Instance()->SetBarsActive(false); }

void EPRewardLotteryController::OnAppearSceneEnd() {
    // The gauge starts only when the scene has finished appearing, with what begin has set up.
    if (_base) _base->Start(_base->Play());
}

void EPRewardLotteryController::OnBackKeyRecieved() {
    if (_base) _base->OnOkButton();
}
