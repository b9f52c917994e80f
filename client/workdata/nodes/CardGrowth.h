// Growing cards, resetting tactical formations, and the cards that are special on some days.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Card.h"

namespace Qm::WorkData {

namespace Common { struct CampaignWork; struct UintValueWork; }

namespace Mode::Card {

// Mode > Card
struct CardWork : WorkNode {
    CHILDREN(Common::CampaignWork, TrainingCampaigns)
    CHILDREN(Common::CampaignWork, SkillUpCampaigns)
    CHILDREN(Common::CampaignWork, LimitBreakCampaigns)
};

}    // namespace Mode::Card

namespace Mode::Deck {

// Mode > Deck
struct DeckWork : WorkNode {
    KEY(int32, MasteryResetMoney)    // what a reset costs
    KEY(int32, MasteryResetLbp)    // or this
};

}    // namespace Mode::Deck

namespace Mode::SpCardFilter {

// Mode > SpCardFilters[id]
struct SpCardFilterWork : WorkNode {
    KEY(uint32, Index)
    CHILDREN(Common::UintValueWork, GroupIds)
    KEY(date, StartDt)
    KEY(date, EndDt)    // no longer part of it
};

}    // namespace Mode::SpCardFilter

namespace Result::Mode::Card {

// Result > Mode > Card > DoTraining
struct DoTrainingWork : WorkNode {
    KEY_ENUM(CSDEF::CARD::TRAINING_RESULT, TrainingResult)
};

// Result > Mode > Card > DoLimitBreak
struct DoLimitBreakWork : WorkNode {
    KEY(uint64, BaseUserCardId)
    CHILDREN(Qm::WorkData::Common::UintValueWork, BaseCardKnackIds)
    CHILDREN(Qm::WorkData::Common::UintValueWork, TrainerCardKnackIds)
    KEY(uint32, NewKnackId)    // 0: none
};

// Result > Mode > Card > DoFusion
struct DoFusionWork : WorkNode {
    KEY(uint64, BaseUserCardId)
    CHILDREN(Qm::WorkData::Common::UintValueWork, BaseCardKnackIds)
    KEY(uint32, NewKnackId)    // 0: none
};

// Result > Mode > Card
struct CardWork : WorkNode {
    CHILD(DoTrainingWork, DoTraining)
    CHILD(DoLimitBreakWork, DoLimitBreak)
    CHILD(DoFusionWork, DoFusion)
};

}    // namespace Result::Mode::Card

}    // namespace Qm::WorkData
