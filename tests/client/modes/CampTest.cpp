// The camp: which match is which, who can practise what, and what stands on which page.
#include "client/modes/camp/CPCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Camp.h"
#include "engine/data/Json.h"

#include <gtest/gtest.h>

#include <numeric>

namespace {

TEST(CampCards, AreLeafedThroughInARing) {
    struct Case { std::size_t cards; int pages; std::vector<std::size_t> around; };     // how many are before, on and after the first page
    for (auto& [count, pages, around] : {Case{0, 0, {0, 0, 0}}, {12, 1, {12, 12, 12}}, {13, 2, {1, 12, 1}}, {25, 3, {1, 12, 12}}}) {
        std::vector<std::uint64_t> cards(count);
        std::iota(cards.begin(), cards.end(), 1);
        EXPECT_EQ(CPCommon::PagesOf(count), pages);
        for (int page = -1; page <= 1; ++page) EXPECT_EQ(CPCommon::CardsOnPage(cards, page).size(), around[std::size_t(page + 1)]) << count << " cards, page " << page;
        if (count == 25) EXPECT_EQ(CPCommon::CardsOnPage(cards, -1).front(), 25u);
    }
}

TEST(CampMatches, AreKnownByTheirPlace) {
    Qm::WorkData::Work::Init();
    EXPECT_EQ(CPCommon::GetEventState(), EventCommon::State::None);
    Qm::WorkData::Work::Import(ParseJson(R"({"Mode": {"Camp": {"Matchs": {"7": {"NpcId": 3}, "8": {"NpcId": 9}}}}})"));
    for (auto [difficulty, npc] : {std::pair{0, 0u}, {1, 3u}, {2, 9u}, {3, 0u}}) EXPECT_EQ(CPCommon::GetMatchWork(difficulty).NpcId(), npc) << difficulty;
    Qm::WorkData::Work::Init();
}

}    // namespace
