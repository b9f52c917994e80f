// Switches with which the server steers the client, and what the "systems." commands answer.
#pragma once

#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Systems::Systems {

// Systems > BatchDownload
struct BatchDownloadWork : WorkNode {
    KEY(int32, Version)    // 0: there is none
    KEY(int32, Size)    // estimated; 0 shows none
};

}    // namespace Systems::Systems

namespace Systems {

// Systems
struct SystemsWork : WorkNode {
    KEY(date, NextDatelineDt)    // when the day changes next
    KEY(uint32, BundleBuildNo)    // goes with every request
    KEY(bool, UseCdn)
    KEY(bool, IsFalsedSnsFeatures)    // invites are not shared through social networks
    KEY(bool, IsFalsedReviewFeatures)    // nobody is asked for a review
    KEY(bool, IsLimitBreakInheritable)    // a fusion passes on the material card's limit breaks
    KEY(bool, IsMatchCorrect)
    KEY(uint32, DefaultLegalCountryId)    // until the user chooses one
    KEY(bool, IsWaitingForCachingReady)
    KEY(bool, UseDownloadingProgress)
    KEY(bool, IsChineseSimplified)
    KEY(int32, WaitingForCachingReadySeconds)
    CHILD(Systems::BatchDownloadWork, BatchDownload)
};

}    // namespace Systems

namespace Result::Debug {

// Result > Debug
struct DebugWork : WorkNode {
    KEY(bool, IsSuccess)
    KEY(text, Message)
};

}    // namespace Result::Debug

namespace Result::Systems {

// Result > Systems > ServerTime
struct ServerTimeWork : WorkNode {
    KEY(int64, AllowanceOffsetMsec)
    KEY(int64, AllowanceDelayMsec)
    KEY(int64, DeviceEpochTime)
    KEY(int64, ServerEpochTime)    // all in milliseconds since 1970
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

}    // namespace Qm::WorkData
