/*
 * Brings up the club supporters' screen: begin asks the server for the event, then loads the body
 * from its bundle and fills it. From then on the back key and the notice from the missions are
 * passed to the body, which does the work.
 */
#include "client/profile/clubsupporters/ClubSupportersTopController.h"

#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/profile/clubsupporters/ClubSupportersDataManager.h"
#include "client/profile/clubsupporters/ClubSupportersTopBaseObj.h"

using namespace Qm;
using namespace ClubSupportersDataManager;

STORED(ClubSupportersTopController)
MESSAGES(ClubSupportersTopController, OnAppearSceneStart)

Answer<bool> ClubSupportersTopController::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic, false);
    std::ignore = co_await Net::Request(Net::Mode::ClubSupporters::GetEventData{});    // if it fails, what is known already is shown
    // Loaded after the request has ended, since Init reads the event's data. If no body comes,
    // Init is skipped and the answer is false.
    _clubSupportersTopBaseObj = co_await ScreenBody<ClubSupportersTopBaseObj>(_root, CLUB_SUPPORTERS_MAIN_BUNDLE, CLUB_SUPPORTERS_ASSET);
    if (_clubSupportersTopBaseObj) _clubSupportersTopBaseObj->Init();
    co_return bool(_clubSupportersTopBaseObj);
}

void ClubSupportersTopController::OnAppearSceneStart() {
    MenuManager::Instance()->SetHeaderActive(true);
    MenuManager::Instance()->SetFooterActive(false);
}

// Both messages are dropped while there is no body.
void ClubSupportersTopController::OnBackKeyRecieved() { if (_clubSupportersTopBaseObj) _clubSupportersTopBaseObj->onClickBack(); }
void ClubSupportersTopController::OnRefleshMissionInfo() { if (_clubSupportersTopBaseObj) _clubSupportersTopBaseObj->OnMissionsClosed(); }
