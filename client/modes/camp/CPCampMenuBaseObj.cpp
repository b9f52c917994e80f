/*
 * Runs the camp's shop. Setup hides the templates, loads the coin picture and makes a plate for
 * each item on sale; a click on a plate comes back with the item's id and starts either a practice
 * or a purchase. After both, updatePurchaseItems brings coins, prices and order up to date. The
 * back button and the plates ask IsBusy first, so that nothing starts on top of a purchase.
 */
#include "client/modes/camp/CPCampMenuBaseObj.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/common/widgets/NumberPlate.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/MenuManager.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/modes/camp/CPCampMenuPlateObj.h"
#include "client/modes/camp/CPCommon.h"
#include "client/modes/camp/CampPractice.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/store/AmountPopup.h"
#include "client/store/coins/CoinExchange.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/UserResult.h"
#include "engine/ui/ScrollView.h"

using namespace Qm;
using Tonvi::AudioManager::Play;
using WorkData::Work;

STORED(CPCampMenuBaseObj, _pointValue, _menu, _practiceBlueprint, _purchaseBlueprint, _practice, _numSelectPopup)
HANDLERS(CPCampMenuBaseObj, OnClickBackButton)

// ---- The list ------------------------------------------------------------------------------------------------------

Answer<bool> CPCampMenuBaseObj::Setup() {
    // The blueprints only serve to be copied, and the practice and the popup wait for a click.
    for (const auto hidden : {_practiceBlueprint->Owner(), _purchaseBlueprint->Owner(), _practice->Owner(), _numSelectPopup->Owner()}) hidden->SetActive(false);
    // A practice pays with the same coins, so the plates have to be checked again after it.
    _practice->Bought.Add({this, &CPCampMenuBaseObj::updatePurchaseItems});
    // Awaited first, since both the exchange and later the practice are handed this picture.
    _coinSprite = co_await TextureLoader::StoreIconAgent::Load(std::uint32_t(CPCommon::STORE), true);
    _exchange = _numSelectPopup->Owner()->Add<CoinExchange>();
    _exchange->CoinIcon = _coinSprite;
    _exchange->ShortageTitle = "TXT_CAMP__00034";
    _exchange->ShortageMessage = "TXT_CAMP__00035";
    _exchange->NeedsPlaceForDraws = true;
    setupMenuPlate();
    co_return true;
}

void CPCampMenuBaseObj::setupMenuPlate() {
    for (const auto id : CoinStoreCommon::GetBuyableItemIds(CPCommon::STORE, HxTime::GetNowJST(), true)) {
        const bool isPractice = MasterData::CoinStoreItem[id].RewardCat1() == CSDEF::REWARD::CATE::CAMP;
        const auto plate = Spawn(*(isPractice ? _practiceBlueprint : _purchaseBlueprint)->Owner(), _menu->Content())->Get<CPCampMenuPlateObj>();
        // The copy comes from a blueprint that Setup has hidden, so it has to be switched on.
        plate->Owner()->SetActive(true);
        plate->Setup(id, {this, &CPCampMenuBaseObj::OnPlateClicked});
        _plates.push_back(plate);
    }
    // Comes after the loop, as each plate needs its item id before it can look up price and rest.
    updatePurchaseItems();
}

// What is sold out stands at the end.
void CPCampMenuBaseObj::updatePurchaseItems() {
    const std::uint32_t coins = CoinStoreCommon::GetStoreCoinNum(CPCommon::STORE);
    _pointValue->SetDispNum(coins);
    // Only the order on screen changes, _plates keeps its own. Of A, B, C with A and C sold out,
    // B, A, C are seen.
    for (const auto plate : _plates) {
        plate->CheckHaveCoinNum(coins);
        if (plate->IsSoldOut()) plate->Owner()->SetAsLast();
    }
}

// ---- What is bought ------------------------------------------------------------------------------------------------

bool CPCampMenuBaseObj::IsBusy() const { return PlainBody::IsBusy() || _practice->IsBusy(); }

void CPCampMenuBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    if (_practice->IsRunning()) _practice->Back();
    else go(SceneManager::Action::Back);
}

// A practice that can't be done now gives only a sound; the menu stays as it is.
void CPCampMenuBaseObj::OnPlateClicked(std::uint32_t itemId) {
    if (IsBusy() || _practice->IsRunning()) return;
    const bool isPractice = MasterData::CoinStoreItem[itemId].RewardCat1() == CSDEF::REWARD::CATE::CAMP;
    if (isPractice && !CampPractice::IsPossible(itemId)) return void(Play(SoundManager::SE_NG));
    Play(SoundManager::SE_OK);
    Start(isPractice ? practiceProc(itemId) : purchaseItemProc(itemId));
}

// Takes no _busy, unlike the purchase: OnClickBackButton has to get through to the practice's Back
// while it runs.
Routine CPCampMenuBaseObj::practiceProc(std::uint32_t itemId) {
    _menu->Owner()->SetActive(false);
    co_await _practice->Run(itemId, _coinSprite);
    _menu->Owner()->SetActive(true);
}

Routine CPCampMenuBaseObj::purchaseItemProc(std::uint32_t itemId) {
    const auto busy = _busy.Take();
    // 0 means that nothing is to be bought, and no request is sent.
    const std::uint32_t count = co_await _exchange->Ask(itemId);
    if (!count) co_return;
    // Read before the request, because the reply may change what the player holds, and Tell needs
    // the earlier state.
    const auto before = _exchange->Held(itemId);
    const auto reply = co_await Net::Request(Net::Mode::Camp::BuyCoinStoreItemForCamp{.CoinStoreItemId = itemId, .Value = count});
    if (reply.HasError || !reply.Work()) co_return;        // else a draw could be that of another answer
    updatePurchaseItems();
    const auto draw = Work::Result().User().OpenMail().GachaDisp();
    // Without a draw the purchase is told here; with one, the draw's scene shows it and then leads
    // back to this menu.
    if (!draw.Exists()) co_return co_await _exchange->Tell(itemId, before);
    co_await GachaCommon::SetupLocalData(draw);
    GachaCommon::GetLocalPlayData().sceneResultAfter = SceneNames::kCPCampMenu;
    go(SceneManager::Action::Ahead, SceneNames::kGachaPlay3d);
}
