// What a stage with seasons gives: for the most points of one season, and for championships, once each or again and again.
//
//     _rewards->Setup(RoadRewards(stageId).Pages());                 // an EventRewardPopup
//     co_await _rewards->Show();
#pragma once

#include "client/common/events/EventRewards.h"
#include "client/master/tables/Gacha.h"

struct RoadRewards {
    std::vector<Qm::MasterReward> ForPoints, Once, Repeated;
    std::uint32_t Points = 0, Championships = 0;       // what the player has reached

    explicit RoadRewards(std::uint32_t stageId);

    bool HasAllForPoints() const;
    bool HasAllOnce() const;
    std::vector<EventRewardPopup::Page> Pages() const;

    // What the stage's draw may bring, for so many bonuses of those that it needs.
    static EventRewardPopup::Page PageOfDraw(std::uint32_t stageId, std::uint32_t bonuses, std::uint32_t needed);
};
