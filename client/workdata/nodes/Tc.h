// The campaign draw.
#pragma once

#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Common { struct UintValueWork; }
namespace Result::Common { struct RewardPopupWork; }

namespace Mode::Tc::Tc {

// Mode > Tc > Rewards[id]
struct RewardWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, RewardGroupId)
    KEY(bool, IsGet)
};

}    // namespace Mode::Tc::Tc

namespace Mode::Tc {

// Mode > Tc
struct TcWork : WorkNode {
    KEY(uint32, Id)
    KEY(uint32, Type)    // which pictures
    KEY(date, StartDt)
    KEY(date, EndDt)
    KEY(uint32, Pt)
    KEY(uint32, ConsumePt)
    KEY(uint32, MatchPt)
    KEY(bool, IsDispIntro)
    KEY(bool, IsDispToday)
    KEY(bool, IsDispMyPage)
    KEY(uint32, TodayFreeCntMax)
    KEY(uint32, TodayFreeCnt)
    KEY(uint32, TodayMatchCntMax)
    KEY(uint32, TodayMatchCnt)
    CHILDREN(Tc::RewardWork, Rewards)
};

}    // namespace Mode::Tc

namespace Result::Mode::Tc::Tc {

// Result > Mode > Tc > DoGacha
struct DoGachaWork : WorkNode {
    CHILD(Result::Common::RewardPopupWork, RewardPopup)
    CHILDREN(Qm::WorkData::Common::UintValueWork, AddRewardGroupIds)
};

}    // namespace Result::Mode::Tc::Tc

namespace Result::Mode::Tc {

// Result > Mode > Tc
struct TcWork : WorkNode {
    CHILD(Tc::DoGachaWork, DoGacha)
};

}    // namespace Result::Mode::Tc

}    // namespace Qm::WorkData
