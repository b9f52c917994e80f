// Special matches. They come in groups, each open at its own times; some open for half an hour to who spends a key.
#pragma once

#include "client/Client.h"
#include "client/common/events/RewardData.h"
#include "client/workdata/enums/SpMatch.h"
#include "engine/text/DateTime.h"

#include <optional>

namespace Qm::WorkData::Common { struct CampaignWork; }

// The page on which their screen opens. Whoever leads there sets it.
struct SPMatchPage {
    static inline CSDEF::SP_MATCH::CAT _viewPageType{};
    static inline int _viewPageNumber = 0;         // 0: all groups; else one of them, if it's open then
    static bool IsSkill() { return _viewPageType == CSDEF::SP_MATCH::CAT::SKILL; }
};

namespace SpecialMatches {

enum class State { OPEN, CLOSED, NOT_GRANTED };

struct Group {
    std::uint32_t id = 0;
    State state{};
    std::optional<DateTime> time;                  // when it closes; or opens next, if that is known
};
std::vector<Group> GroupsOf(CSDEF::SP_MATCH::CAT cat);     // in the order in which players see them
std::optional<DateTime> OpenUntil(std::uint32_t groupId);  // none: it can't be played now
DateTime BeginOfNewestTime(std::uint32_t groupId);         // the earliest date if it has none
std::uint32_t KeyCount();                                  // that the player owns

std::vector<Qm::WorkData::Common::CampaignWork> CampaignsOf(std::uint32_t groupId);    // that run now

std::vector<std::uint32_t> DifficultiesOf(std::uint32_t groupId);  // its matches, the hardest first
std::vector<EventCommon::RewardData> MaterialsOf(std::uint32_t matchId);   // for cards and their skills, that its boxes can hold now

}    // namespace SpecialMatches
