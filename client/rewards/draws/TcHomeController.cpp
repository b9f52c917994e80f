/*
 * Prepares the campaign draw screen and greets the player with a sound. begin() asks for the
 * campaign data first, because both the bundle of the body and what init() writes come from it;
 * greet() runs apart from that, once the scene has appeared.
 */
#include "client/rewards/draws/TcHomeController.h"

#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/rewards/draws/TcHomeBaseObj.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Tc.h"
#include "engine/text/Format.h"

using namespace Qm;

STORED(TcHomeController)
MESSAGES(TcHomeController, OnAppearSceneEnd)

constexpr double ANI_DELAY = 0.65;

Answer<bool> TcHomeController::begin() {
    [[maybe_unused]] const auto reply = co_await Net::Request(Net::Mode::TC::GetCampaignData{});    // else it shows what was known before
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
    MenuManager::Instance()->SetBarsActive(true);
    const auto body = co_await ScreenBody<TcHomeBaseObj>(_root, Format(TcHomeBaseObj::TC_MAIN_BUNDLE, WorkData::Work::Mode().Tc().Type()), "TcHomeBaseObj");
    // A body that failed to load skips init() and makes the answer false.
    if (body) body->init();
    co_return bool(body);
}

Routine TcHomeController::greet() {
    co_await Seconds(ANI_DELAY);
    Tonvi::AudioManager::Play(SoundManager::SE_GAME_CLEAR);
}
