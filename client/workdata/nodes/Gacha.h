// Lotteries.
#pragma once

#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Common { struct UintValueWork; }
namespace Result::Common { struct GachaDispWork; }

namespace Mode::Gachas {

// Mode > Gacha > PickupCards[id]
struct PickupCardWork : WorkNode {
    KEY(uint32, Index)
    CHILDREN(Common::UintValueWork, CardIds)
    KEY(date, StartDt)
    KEY(date, EndDt)
};

// Mode > Gacha > Gachas[id]
struct GachaWork : WorkNode {
    KEY(uint32, GachaId)
    KEY(uint32, Priority)
    KEY(text, PlateType)
    KEY(date, StartDt)
    KEY(date, EndDt)
    KEY(uint32, PlayCnt)
    KEY(uint32, FirstDiscountCnt)
    KEY(uint32, FirstLotteryCnt)
    KEY(uint32, FirstRewardCnt)
    KEY(uint32, LotteryCnt)
    KEY(uint32, RewardCnt)
    KEY(uint32, ResetCnt)
};

// Mode > Gacha
struct GachasWork : WorkNode {
    CHILDREN(PickupCardWork, PickupCards)
    CHILDREN(GachaWork, Gachas)    // by lottery id
};

}    // namespace Mode::Gachas

namespace Result::Mode::Gacha::DoGacha {

// Result > Mode > Gacha > DoGacha
struct DoGachaWork : WorkNode {
    CHILD(Result::Common::GachaDispWork, GachaDisp)
};

}    // namespace Result::Mode::Gacha::DoGacha

namespace Result::Mode::Gacha {

// Result > Mode > Gacha
struct GachaWork : WorkNode {
    CHILD(DoGacha::DoGachaWork, DoGacha)
};

}    // namespace Result::Mode::Gacha

}    // namespace Qm::WorkData
