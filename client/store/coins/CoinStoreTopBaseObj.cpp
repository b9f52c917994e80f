/*
 * Lists the coin stores that aren't hidden and leads into the one that is tapped. Setup spawns a
 * panel for each from the switched-off _contentItem, and a panel's tap comes back through
 * OnClickPlate. Both ways out are refused while the body is busy.
 */
#include "client/store/coins/CoinStoreTopBaseObj.h"

#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/sound/Sound.h"
#include "engine/ui/ScrollView.h"

using namespace Qm;

STORED(CoinStoreTopBaseObj, _content, _contentItem)
HANDLERS(CoinStoreTopBaseObj, OnClickBackButton)

Answer<bool> CoinStoreTopBaseObj::Setup() {
    _contentItem->Owner()->SetActive(false);
    for (auto store : MasterData::CoinStore) {
        if (store.Hide()) continue;
        const auto panel = Spawn(*_contentItem->Owner(), _content->Content());
        // Copied from a switched-off object, so it has to be switched on.
        panel->SetActive(true);
        panel->Get<CoinStorePanelItemObj>()->SetUp(CoinStoreCommon::STORE_ID(store.Id()), Owner());
    }
    co_return true;
}

void CoinStoreTopBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    MainHomeBaseObj::IsShowMenuDefault = true;     // the player came from there
    go(SceneManager::Action::Back);
}

void CoinStoreTopBaseObj::OnClickPlate(Ref<CoinStorePanelItemObj> panel) {
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // Set before the scene is requested, because the purchase screen reads the store from here
    // when it begins.
    CoinStoreCommon::ActiveStoreId = panel->StoreId();
    go(SceneManager::Action::Ahead, SceneNames::kCoinStorePurchase);
}
