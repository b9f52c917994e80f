// Systems
#pragma once

#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Systems::Systems {

// Systems > BatchDownload
struct BatchDownloadWork : WorkNode {
    KEY(int32, Version)
    KEY(int32, Size)
};

}    // namespace Systems::Systems

namespace Systems {

// Systems
struct SystemsWork : WorkNode {
    KEY(date, NextDatelineDt)
    KEY(uint32, BundleBuildNo)
    KEY(bool, UseCdn)
    KEY(bool, IsFalsedSnsFeatures)
    KEY(bool, IsFalsedReviewFeatures)
    KEY(bool, IsLimitBreakInheritable)
    KEY(bool, IsMatchCorrect)
    KEY(uint32, DefaultLegalCountryId)
    KEY(bool, IsWaitingForCachingReady)
    KEY(bool, UseDownloadingProgress)
    KEY(bool, IsChineseSimplified)
    KEY(int32, WaitingForCachingReadySeconds)
    CHILD(Systems::BatchDownloadWork, BatchDownload)
};

}    // namespace Systems

namespace Result::Systems {

// Result > Systems > ServerTime
struct ServerTimeWork : WorkNode {
    KEY(int64, AllowanceOffsetMsec)
    KEY(int64, AllowanceDelayMsec)
    KEY(int64, DeviceEpochTime)
    KEY(int64, ServerEpochTime)
    KEY(int64, ServerResponseEpochTime)
};

// Result > Systems > DrawPerformance
struct DrawPerformanceWork : WorkNode {
    KEY(bool, IsHighQuality)
};

// Result > Systems
struct SystemsWork : WorkNode {
    CHILD(ServerTimeWork, ServerTime)
    CHILD(DrawPerformanceWork, DrawPerformance)
};

}    // namespace Result::Systems

namespace Result::Debug {

// Result > Debug
struct DebugWork : WorkNode {
    KEY(bool, IsSuccess)
    KEY(text, Message)
};

}    // namespace Result::Debug

}    // namespace Qm::WorkData
