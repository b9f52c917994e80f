// What an event gives, as rows of a list: for points, for ranks, and what may be in a box. EventRewardPopup shows them.
#pragma once

#include "client/common/events/RewardData.h"

#include <optional>

namespace EventCommon {

struct RewardRow {
    enum class Kind { POINT, RANK, HEAD, DRAWN } kind{};           // DRAWN: may be in the box that the HEAD above it names
    std::string caption = {};
    std::vector<RewardData> rewards = {};
    bool isGot = false, isNext = false;                            // by the player's points
    std::uint32_t rankStart = 0, rankEnd = 0;                      // both belong to it
    CSDEF::REWARD::BOX box{};

    bool HoldsRank(std::uint32_t rank) const { return rank && rankStart <= rank && rank <= rankEnd; }
};

// The highest first, then those that repeat. The texts, by their ids, say what repeats: from {0} on, every {1} points. Without its
// text that kind isn't listed.
struct PointRewards {
    enum class Form {
        SHARED,                                                    // rewards for the same points have one row
        ALONE,                                                     // each has its own
        PLAIN                                                      // and repeating ones count like the others
    };
    std::uint32_t group = 0;
    std::uint64_t point = 0;                                       // what the player has
    std::string repeatText = {}, drawText = {};                    // a reward that is the same each time, and one that is drawn
    Form form = Form::SHARED;
};
std::vector<RewardRow> RowsFor(const PointRewards& asked);

struct RankRewards {
    std::uint32_t group = 0;
    bool isSummed = false;                                         // rewards of one kind are added up
    std::string singleText = "TXT_JD__00001", rangeText = "TXT_JD__00002";    // from {0} to {1}
    std::string lastText = "TXT_RD__00014";                        // {0} and all below; may be empty
    std::optional<std::uint32_t> division = {};                    // where each has its own; else all are listed
};
std::vector<RewardRow> RowsFor(const RankRewards& asked);

// A box: its name and picture, if it has them, and below it all that its column may bring. Columns count from 1.
struct BoxRewards {
    std::string caption = {};
    CSDEF::REWARD::BOX box{};
    std::uint32_t group = 0;                                       // of probabilities
    int column = 1;                                                // the nearest one that is used
};
std::vector<RewardRow> RowsFor(const BoxRewards& asked);
std::vector<RewardRow> RowsFor(const std::vector<BoxRewards>& boxes);      // one below the other
int ColumnsOf(std::uint32_t rewardProbGroupId);                    // that are used

// Where a list opens that has room for so many rows, so that the reached one is in sight: 1 is its top, 0 its end. -1: none is reached.
float PlaceInList(int reached, int total, int room);

}    // namespace EventCommon
