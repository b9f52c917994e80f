// The rules of the coin stores: what each offers now, how often something can still be exchanged, and what is new there.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/CoinStore.h"
#include "engine/text/DateTime.h"

#include <array>
#include <cstdint>
#include <string>
#include <vector>

namespace CoinStoreCommon {

using CSDEF::COIN_STORE::STORE_ID;

inline STORE_ID ActiveStoreId = STORE_ID::NONE;    // the one whose goods are shown next

void Explain(Ref<Component> screen, Counted& busy);    // what coin stores are, to who is there for the first time

// Without those that have been exchanged as often as possible, unless they are asked for.
std::vector<std::uint32_t> GetBuyableItemIds(STORE_ID storeId, engine::DateTime baseDt, bool noCountCheck = false);

enum class BUYCOUNT_TYPE { Total = 0, Daily = 1, Weekly = 2, Monthly = 3 };
std::uint32_t GetBuyCount(std::uint32_t itemId, BUYCOUNT_TYPE type, engine::DateTime checkDt);
std::array<std::uint32_t, 4> GetMaxBuyCounts(std::uint32_t itemId);    // by type; 0: no limit
int GetExchangeTimeNum(std::uint32_t itemId);      // how often it's still possible; -1: as often as one likes
std::uint32_t GetMaxExchangeNum(std::uint32_t itemId, std::uint32_t haveCoinNum);    // at once, with these coins
std::string GetLimitNote(std::uint32_t itemId);    // what players read about the limits

enum class TradableState { Tradable = 0, NotCoin = 1, LimitOver = 2, Invalid = 3 };
TradableState GetTradableItemState(std::uint32_t itemId, std::uint32_t haveCoinNum);

std::string GetPurchaseItemName(std::uint32_t itemId);     // with how many of it one gets
std::uint32_t GetStoreCoinNum(STORE_ID storeId);
std::string GetStoreCoinName(STORE_ID storeId);
std::string GetCoinStoreName(STORE_ID storeId);
bool IsHideStore(STORE_ID storeId);

// Something has come or gone since the player was there last.
bool IsNewArrivalStore(STORE_ID storeId, engine::DateTime checkDt);
bool IsNewArrivalStoreAll();                       // in any of them
void SetStoreDispDateTime(STORE_ID storeId, engine::DateTime dispDt);

}    // namespace CoinStoreCommon
