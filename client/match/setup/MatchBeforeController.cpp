/*
 * Prepares the match data and puts the screen before a match on top of it. The order in begin
 * matters: the data is set up, the cost is checked, the background and the kits follow, and only
 * then the body is loaded and filled. From then on the footer asks the body before it leaves, and
 * the back key goes there, too.
 */
#include "client/match/setup/MatchBeforeController.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/match/setup/Kits.h"
#include "client/match/setup/MatchBeforeBaseObj.h"
#include "client/match/setup/MatchMode.h"
#include "client/match/setup/MatchQueries.h"

STORED(MatchBeforeController)
MESSAGES(MatchBeforeController, OnAppearSceneStart)

using namespace Qm;
using MatchDataManager::startInfo;

Answer<bool> MatchBeforeController::begin() {
    if (MatchDataManager::GetMatchType() == CSDEF::MATCH::TYPE::NONE) co_return false;
    const auto chosenKit = startInfo.Team(startInfo.Left()).uniformSide;   // before a look at the line-up
    MatchDataManager::Init();
    MatchDataManager::SetInfoForMatchBefore();
    // Overwrites the kit that the two calls above have left, but only if the player had chosen
    // one.
    if (MatchDataManager::CurrentMode().isTournament && chosenKit != CSDEF::UNIFORM::SIDE::NONE) startInfo.Team(startInfo.Left()).uniformSide = chosenKit;
    // By the words of the log, this fails when the match costs more than the maximum GP. The
    // player is told, and the scene doesn't begin.
    if (!MatchDataManager::IsEnterMatch()) {
        Log("MaxGPより消費の多い試合は行えません");
        const auto room = SpinnerManager::MakeRoom();
        co_await DialogManager::Instance()->Tell("TXT_CM__00035", "TXT_CM__00036");
        co_return false;
    }
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
    co_await MatchDataManager::SetBgMatchBefore();
    // It may switch the rival's kit, so it comes before Setup, which shows the teams.
    co_await MatchDataManager::CheckUniformColorMatchBefore();
    _matchBefore = co_await ScreenBody<MatchBeforeBaseObj>(_root, "qm/menu/match/common/menu_match_common", "MatchBeforeBaseObj");
    if (!_matchBefore) co_return false;
    _matchBefore->Setup();
    TransitionLeader::callbackExecBeforeChangeScene = {_matchBefore, &MatchBeforeBaseObj::OnClickButtonFooter};
    co_return true;
}

void MatchBeforeController::leave() {
    // Without a match type begin has refused, and the way out is the home scene.
    if (MatchDataManager::GetMatchType() != CSDEF::MATCH::TYPE::NONE) return BodyScreen::leave();
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kHome);
}

void MatchBeforeController::OnAppearSceneStart() { MenuManager::Instance()->SetBarsActive(true); }

// The callback is shared by all scenes and points at this body, so it is emptied when the scene
// goes.
void MatchBeforeController::OnDestroyed() { TransitionLeader::callbackExecBeforeChangeScene = {}; }

void MatchBeforeController::OnBackKeyRecieved() {
    if (_matchBefore) _matchBefore->OnClickPageBack();
}
