// Special matches.
#pragma once

#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Common { struct CampaignWork; struct DatetimeRangeValueWork; }
namespace Result::Common { struct EpRewardWork; struct ExpRewardWork; struct TFormationExpRewardWork; }

namespace Mode::SpMatch {

// Mode > SpMatch > SkillAndGuerrillaMatchGroups[id] > Schedules[id]
struct ScheduleWork : WorkNode {
    KEY(uint32, Index)
    KEY(bool, UnlockItemUsed)
    KEY(date, StartDt)
    KEY(date, EndDt)    // no longer part of it
};

// Mode > SpMatch > SkillAndGuerrillaMatchGroups[id]
struct SkillAndGuerrillaMatchGroupsWork : WorkNode {
    KEY(uint32, SpMatchGroupId)
    CHILDREN(Common::CampaignWork, Campaigns)
    CHILDREN(ScheduleWork, Schedules)    // by Index
    KEY(bool, ShowItemList)
};

// Mode > SpMatch > PresentMatches[id]
struct PresentMatchesWork : WorkNode {
    KEY(uint32, SpMatchId)
    CHILDREN(Common::DatetimeRangeValueWork, Schedules)
    KEY(bool, Completed)
};

// Mode > SpMatch
struct SpMatchWork : WorkNode {
    CHILDREN(SkillAndGuerrillaMatchGroupsWork, SkillAndGuerrillaMatchGroups)    // by group id
    CHILDREN(PresentMatchesWork, PresentMatches)    // by match id
    KEY(uint32, LastUnlockSpMatchGroupId)
    KEY(date, LastUnlockEffectEndDt)
};

}    // namespace Mode::SpMatch

namespace Result::Mode::SpMatch::EndMatch {

// Result > Mode > SpMatch > EndMatch
struct EndMatchWork : WorkNode {
    CHILD(Result::Common::EpRewardWork, EpReward)
    CHILD(Result::Common::ExpRewardWork, ExpReward)
    CHILD(Result::Common::TFormationExpRewardWork, TFormationExpReward)
};

}    // namespace Result::Mode::SpMatch::EndMatch

namespace Result::Mode::SpMatch {

// Result > Mode > SpMatch
struct SpMatchWork : WorkNode {
    CHILD(EndMatch::EndMatchWork, EndMatch)
};

}    // namespace Result::Mode::SpMatch

}    // namespace Qm::WorkData
