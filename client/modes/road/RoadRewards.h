// What a stage with seasons gives: for the most points of one season, and for championships, once each or again and again.
//
//     _rewards->Setup(RoadRewards(stageId).Pages());                 // an EventRewardPopup
//     co_await _rewards->Show();
#pragma once

#include "client/common/events/EventRewards.h"
#include "client/master/tables/Gacha.h"

struct Road;

struct RoadRewards {
    std::vector<Qm::MasterReward> ForPoints, Once, Repeated;
    std::uint32_t Points = 0, Championships = 0;       // what the player has reached

    explicit RoadRewards(std::uint32_t stageId);

    bool HasAllForPoints() const;
    bool HasAllOnce() const;
    std::vector<EventRewardPopup::Page> Pages() const;

    // Of either road: what the stage's draw may bring, and how many bonuses the player has for it.
    static std::vector<EventRewardPopup::Page> PagesOfDraw(const Road& road, std::uint32_t stageId);
};
