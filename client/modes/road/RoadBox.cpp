/*
 * Builds the boxes of the event from two sources: the master tables say what each held, the
 * player's work says which lap is on and what has been drawn. FromNowOn() joins them, beginning
 * with the present box, and Now() picks that one out. Counts are summed from the prizes when asked
 * for.
 */
#include "client/modes/road/RoadBox.h"

#include "client/master/MasterData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"

#include <numeric>

using namespace Qm;

namespace {

auto state() { return WorkData::Work::Mode().RoadToGlory().VictoryRoad().BoxGacha(); }

// A prize without an entry hasn't been drawn, hence 0.
std::uint32_t drawn(std::int64_t prize) {
    for (const auto got : state().GetRewards()) if (got.RewardId() == prize) return got.GetCnt();
    return 0;
}

// The member pointer chooses the column, so one loop serves both Left and All.
std::uint32_t sum(const std::vector<RoadBox::Prize>& prizes, std::uint32_t RoadBox::Prize::* number) {
    return std::accumulate(prizes.begin(), prizes.end(), 0u, [=](std::uint32_t sum, auto& each) { return sum + each.*number; });
}

}    // namespace

std::uint32_t RoadBox::CountLeft() const { return sum(Prizes, &Prize::Left); }
std::uint32_t RoadBox::CountAll() const { return sum(Prizes, &Prize::All); }

// The last one may come again and again: then it has a higher number than its row.
std::vector<RoadBox> RoadBox::FromNowOn() {
    const auto now = state();
    std::vector<RoadBox> boxes;
    for (const auto row : MasterData::BoxGacha) {
        // Laps behind the player are left out, as are boxes of other groups.
        if (row.BoxGroupId() != now.BoxGroupId() || row.Lap() < now.LapForMst()) continue;
        const bool isLoop = row.LoopType() == CSDEF::BOX_GACHA::LOOP_TYPE::LOOP;
        // A looping row for lap 5 shows 8 if the player is on lap 8 by display. The maximum keeps
        // the row's own number until that is reached. IsNow compares the master lap, which the
        // display doesn't alter.
        RoadBox& box = boxes.emplace_back(RoadBox{.Price = row.ConsumeNum(), .Lap = isLoop ? std::max(row.Lap(), now.LapForDisp()) : row.Lap(), .IsNow = row.Lap() == now.LapForMst()});
        for (const auto prize : MasterData::BoxGachaReward) {
            // Columns count from 1, so column 1 is index 0; at() throws if the column doesn't
            // exist.
            const std::uint32_t all = prize.BoxRewardGroupId() == row.BoxRewardGroupId() ? prize.GetBoxNums().at(row.BoxNumCol() - 1) : 0;
            // Of 5 with 2 drawn, 3 are left. The minimum stops the unsigned difference from
            // wrapping if more were drawn than the box holds. Later boxes are full, and prizes
            // with none in the box are dropped.
            if (all) box.Prizes.push_back({prize, all - (box.IsNow ? std::min(all, drawn(prize.Id())) : 0), all});
        }
    }
    // Relies on the table's order: the last matching row counts as the last box.
    if (!boxes.empty()) boxes.back().IsLast = true;
    return boxes;
}

RoadBox RoadBox::Now() {
    auto boxes = FromNowOn();
    const auto now = std::ranges::find_if(boxes, &RoadBox::IsNow);
    return now == boxes.end() ? RoadBox() : std::move(*now);
}
