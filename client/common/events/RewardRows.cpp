/*
 * Turns reward tables into list rows, with one builder each for points, ranks and boxes. Point
 * rewards are split into those earned once and those that repeat, and each part is ordered by a
 * key. Repeating rewards that are drawn go on to the box builder, and their rows come last. Rank
 * rewards give one row per band. PlaceInList stands apart: it turns the index of a row into a
 * scroll position.
 */
#include "client/common/events/RewardRows.h"

#include "client/common/events/EventCommon.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/RewardGroups.h"
#include "client/master/tables/Gacha.h"
#include "engine/text/Format.h"

#include <algorithm>
#include <array>
#include <map>

namespace EventCommon {

using Qm::MasterReward;
using Qm::TextResources::GetText;
using Kind = RewardRow::Kind;
using Form = PointRewards::Form;

namespace {

using Key = std::array<std::int64_t, 3>;

// In the order of their keys. Those with the same one are together, if that is wished.
std::vector<std::vector<MasterReward>> sorted(const std::vector<MasterReward>& rewards, Key (*keyOf)(const MasterReward&), bool isTogether) {
    // The map does the ordering. Rewards with equal keys keep the order in which they came,
    // whether they share a group or not.
    std::map<Key, std::vector<MasterReward>> byKey;
    for (auto& reward : rewards) byKey[keyOf(reward)].push_back(reward);
    std::vector<std::vector<MasterReward>> groups;
    for (auto& [key, group] : byKey)
        if (isTogether) groups.push_back(std::move(group));
        else for (auto& reward : group) groups.push_back({reward});
    return groups;
}

// Points are negated because the map sorts upwards: 300 becomes -300 and comes before -200. The
// priority is part of the key, so rewards for the same points share a row only if their priority
// is equal too.
Key byPoints(const MasterReward& reward) { return {-std::int64_t(reward.RewardRangeStart()), reward.RewardViewPriority(), 0}; }
Key byPointsOnly(const MasterReward& reward) { return {-std::int64_t(reward.RewardRangeStart()), 0, 0}; }
Key byRepeat(const MasterReward& reward) { return {reward.RewardRangeLoopFloor(), reward.RewardRangeStart(), reward.RewardViewPriority()}; }

// Group 0 means no group and gives no rows.
std::vector<Qm::MasterRewardProb> drawnOf(std::uint32_t group) {
    std::vector<Qm::MasterRewardProb> rows;
    if (group) for (auto row : Qm::MasterData::RewardProb) if (row.RewardProbGroupId() == group) rows.push_back(row);
    return rows;
}

}    // namespace

std::vector<RewardRow> RowsFor(const PointRewards& asked) {
    std::vector<MasterReward> once, repeated;
    // PLAIN puts everything into the first list, so nothing is left to repeat.
    for (auto& reward : Qm::RewardGroups::Of(asked.group))
        (asked.form == Form::PLAIN || CSDEF::REWARD::RTYPE(reward.RewardRtype()) == CSDEF::REWARD::RTYPE::NORMAL ? once : repeated).push_back(reward);

    std::vector<RewardRow> rows, drawn;
    const bool isTogether = asked.form == Form::SHARED;
    for (auto& group : sorted(once, asked.form == Form::PLAIN ? byPointsOnly : byPoints, isTogether)) {
        const auto point = group[0].RewardRangeStart();
        rows.push_back({.kind = Kind::POINT, .caption = std::to_string(point), .rewards = RewardData::AllOf(group), .isGot = asked.point >= point});
    }
    // Rows run from high to low, so the one before the first that was got is the lowest still to
    // be earned. If none was got, that is the last row; if all were, none is marked.
    const auto firstGot = std::ranges::find_if(rows, &RewardRow::isGot);
    // Several rows can have the same points, and all of them are next. With rows 300, 200, 200,
    // 100 and 150 points, both 200s are marked. This has to come before the repeating rows are
    // added: they would stand at the end, and adding them could invalidate firstGot.
    for (auto row = firstGot; row != rows.begin() && std::prev(row)->caption == std::prev(firstGot)->caption; --row) std::prev(row)->isNext = true;

    for (auto& group : sorted(repeated, byRepeat, isTogether)) {
        const auto& first = group[0];
        const bool isDrawn = first.RewardCat1Id() == CATE::RANDOM_BOX;
        const std::string& text = isDrawn ? asked.drawText : asked.repeatText;
        if (text.empty()) continue;
        std::string caption = Format(GetText(text), first.RewardRangeLoopFloor(), first.RewardRangeStart());
        // For a drawn reward the second category id is the group of probabilities and the third is
        // the column. Its rows are held back in drawn, so that boxes follow all other repeating
        // rewards.
        if (!isDrawn) rows.push_back({.kind = Kind::POINT, .caption = std::move(caption), .rewards = RewardData::AllOf(group)});
        else std::ranges::move(RowsFor(BoxRewards{std::move(caption), {}, first.RewardCat2Id(), int(first.RewardCat3Id())}), std::back_inserter(drawn));
    }
    std::ranges::move(drawn, std::back_inserter(rows));
    return rows;
}

std::vector<RewardRow> RowsFor(const RankRewards& asked) {
    std::vector<RewardRow> rows;
    for (auto& band : Qm::RewardGroups::Bands(asked.group, asked.division)) {
        // A band without an end is a single rank: 11 and 0 become 11 to 11, which takes
        // singleText.
        const auto start = band.Start, end = band.End ? band.End : band.Start;
        const bool isLast = end >= INFINITY_RANK_VALUE && !asked.lastText.empty();
        const std::string& text = start == end ? asked.singleText : isLast ? asked.lastText : asked.rangeText;
        const auto rewards = RewardData::AllOf(band.Rewards);
        rows.push_back({.kind = Kind::RANK, .caption = start ? Format(GetText(text), start, end) : "",
                        .rewards = asked.isSummed ? RewardData::Summed(rewards) : rewards, .rankStart = start, .rankEnd = end});
    }
    return rows;
}

int ColumnsOf(std::uint32_t rewardProbGroupId) {
    int used = 0;
    for (auto& row : drawnOf(rewardProbGroupId)) {
        const auto& chances = row.GetRewardProbs();
        // Goes down from the last column and stops at the highest that has a chance in this row.
        // Chances 5, 0, 3, 0 give 3, and a later row can only raise that.
        for (int column = int(chances.size()); column > used; --column) if (chances[std::size_t(column - 1)]) used = column;
    }
    return used;
}

std::vector<RewardRow> RowsFor(const BoxRewards& asked) {
    std::vector<RewardRow> rows;
    const int columns = ColumnsOf(asked.group);
    // Without this return the clamp below would get an upper bound of 0 under its lower bound of
    // 1, which is undefined.
    if (!columns) return rows;
    if (!asked.caption.empty()) rows.push_back({.kind = Kind::HEAD, .caption = asked.caption, .box = asked.box});
    // With 3 columns in use, a wish for 5 takes the third, at index 2.
    const auto column = std::size_t(std::clamp(asked.column, 1, columns) - 1);
    for (auto& row : drawnOf(asked.group))
        if (row.GetRewardProbs()[column]) rows.push_back({.kind = Kind::DRAWN, .rewards = {RewardData::Of(row)}});
    return rows;
}

std::vector<RewardRow> RowsFor(const std::vector<BoxRewards>& boxes) {
    std::vector<RewardRow> rows;
    for (auto& box : boxes) std::ranges::move(RowsFor(box), std::back_inserter(rows));
    return rows;
}

float PlaceInList(int reached, int total, int room) {
    if (reached < room || total <= room) return 1;
    // With 20 rows and room for 5, row 10 gives 1 - 5/10 = 0.5, and from row 15 on it is the end.
    // The divisor can't be 0 here, as room <= reached < total - room makes total greater than 2 *
    // room.
    return reached < total - room ? 1 - float(reached - room) / float(total - 2 * room) : 0;
}

}    // namespace EventCommon
