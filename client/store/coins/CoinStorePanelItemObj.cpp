/*
 * Fills the plate of one store: name, coins, mark for new goods and coin icon. The values are read
 * once in SetUp and don't follow later changes, so it has to be called again to refresh them.
 */
#include "client/store/coins/CoinStorePanelItemObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/net/HxTime.h"
#include "engine/ui/Text.h"

STORED(CoinStorePanelItemObj, _storeNameText, _coinNum, _coinIcon, _newBadge)
HANDLERS(CoinStorePanelItemObj, OnClickPlate)

void CoinStorePanelItemObj::SetUp(CoinStoreCommon::STORE_ID storeId, Ref<Object> notifyTarget) {
    _storeId = storeId;
    _notifyTarget = notifyTarget;
    _storeNameText->SetText(CoinStoreCommon::GetCoinStoreName(storeId));
    _coinNum->SetText(std::to_string(CoinStoreCommon::GetStoreCoinNum(storeId)));
    // Only reads the time of the last visit; showing the plate doesn't count as one.
    _newBadge->SetActive(CoinStoreCommon::IsNewArrivalStore(storeId, Qm::HxTime::GetNowJST()));
    Qm::ShowPicture(_coinIcon, Qm::TextureLoader::IconAgent::Load(CSDEF::REWARD::CATE::STORE_COIN, std::uint32_t(storeId)));
}
