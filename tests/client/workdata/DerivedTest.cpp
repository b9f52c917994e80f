// What follows from the work data.
#include "client/net/HxTime.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/Rs.h"
#include "client/workdata/nodes/Store.h"
#include "client/workdata/nodes/User.h"

namespace Qm::WorkData {

using WorkUtil::LoadDebug;

// One case: last, max and seconds go in, and now and next are what must come out.
struct Stamina {
    int last, max, seconds, now;
    const char* next;
};

TEST(ExUserWork, StaminaGrowsOverTime) {
    const DateTime told(2018, 9, 3, 15);
    // A point comes every 300 seconds. After 899 there are 2, so 10 becomes 12 with a second to
    // go; after 900 there are 3, with 05:00 to the next. 35 is above the maximum and stays, while
    // 29 stops at 30. A clock 100 seconds behind takes nothing away but waits 300 + 100 seconds,
    // 06:40.
    for (auto [last, max, seconds, expected, next] : {
             Stamina{10, 30, 899, 12, "00:01"}, Stamina{10, 30, 900, 13, "05:00"}, Stamina{35, 30, 900, 35, "00:00"},
             Stamina{29, 30, 3000, 30, "00:00"}, Stamina{10, 30, -100, 10, "06:40"}, Stamina{0, 0, 900, 0, "00:00"}}) {
        const std::string json = R"({"GpLastUpdatedDt":"2018-09-03 15:00:00","GpLastUpdated":)" + std::to_string(last) +
                                 R"(,"GpMax":)" + std::to_string(max) + "}";
        const auto user = LoadDebug<User::UserWork>(json);
        const DateTime now = told.AddSeconds(seconds);
        EXPECT_EQ(ExUserWork::GetNowGp(user, now), std::uint32_t(expected)) << json << seconds;
        EXPECT_EQ(ExUserWork::GetNextGpTime(user, now).ToText(), next) << json << seconds;
    }

    const auto user = LoadDebug<User::UserWork>(
        R"({"GpLastUpdated":5,"GpMax":30,"BpMax":5,"BpLastUpdatedDt":"2018-09-03 13:30:00"})");
    EXPECT_EQ(ExUserWork::GetNowGp(user, told), 30u);    // nobody knows since when
    // From 13:30 to 15:00 are 90 minutes, and a point takes 30. Without BpLastUpdated the count
    // starts at 0, so there are just 3 now and a full 30:00 to the next.
    EXPECT_EQ(ExUserWork::GetNowBp(user, told), 3u);
    EXPECT_EQ(ExUserWork::GetNextBpTime(user, told).ToText(), "30:00");
    EXPECT_EQ(ExUserWork::GetRecoveryMaxGp(user), 60u);
    EXPECT_EQ(ExUserWork::GetRecoveryMaxBp(user), 4u);
    EXPECT_EQ(ExUserWork::GetRecoveryMaxBp({}), 0u);
    EXPECT_EQ(ExUserWork::GetCardExtensionMax(user), 400u);
}

TEST(ExUserWork, CardsStandInDecks) {
    using enum Constants::Card::CATEGORY;
    // Places up to 11 are MAIN, and 12 to 18 are SUB. Card 5 is SUB in deck 1 but MAIN in deck 2,
    // and over all decks MAIN wins.
    const auto user = LoadDebug<User::UserWork>(R"({"Decks":{"1":{"Pos12UserCardId":5,"Pos11UserCardId":6},
                                                             "2":{"Pos1UserCardId":5,"Pos18UserCardId":7}}})");
    EXPECT_EQ(ExDeckWork::GetCardCategory(user.Decks()[1], 5), SUB);
    // Card 0 has to be RESERVE although the places left out of the decks read as 0 too.
    for (auto [card, expected] : {std::pair{0, RESERVE}, {5, MAIN}, {6, MAIN}, {7, SUB}, {8, RESERVE}})
        EXPECT_EQ(ExUserWork::GetCardCategoryInDeck(user, card), expected) << card;
}

TEST(ExCardWork, LeavesOutMissingSenses) {
    // The count promises four senses, but only the second has an id. The zeros are dropped, and
    // the gap before it does no harm.
    const auto card = LoadDebug<Common::CardWork>(R"({"KnackAddCnt":4,"Knack2Id":7})");
    EXPECT_EQ(ExCardWork::getKnackIds(card), std::vector<std::uint32_t>{7});
}

TEST(ExUserWork, FormationsLearn) {
    using Levels = std::vector<std::uint32_t>;
    // Key "1" has the 5, yet 4, 5 is expected below, so the levels aren't put in the order of
    // their keys.
    const char* const formation = R"({"FormationId":3,"TFormation":{"MasteryLvs":{"2":{"Value":4},"1":{"Value":5}}}})";
    const auto user = LoadDebug<User::UserWork>(
        std::string(R"({"Formations":{"1":{"FormationId":2},"9":)") + formation + "}}");
    // Found by its FormationId of 3 and not by the key, which is 9.
    EXPECT_EQ(ExUserWork::GetTFormationMasteryLevels(user, 3), (Levels{4, 5}));
    // 0 and 1 aren't there, and 2 is there but has no TFormation. All of them give no value.
    for (const int id : {0, 1, 2}) EXPECT_FALSE(ExUserWork::GetTFormationMasteryLevels(user, id)) << id;

    const auto deck = LoadDebug<Common::DeckWork>(std::string(R"({"FormationId":8,"Formation":)") + formation + "}");
    // The formation inside the deck goes before the deck's own FormationId, which counts only if
    // there is none, as with the 8 below.
    EXPECT_EQ(ExDeckWork::GetFormationId(deck), 3u);
    EXPECT_EQ(ExDeckWork::GetTFormationMasteryLevels(deck), (Levels{4, 5}));
    EXPECT_EQ(ExDeckWork::GetFormationId(LoadDebug<Common::DeckWork>(R"({"FormationId":8})")), 8u);
    const auto plain = LoadDebug<Common::DeckWork>(R"({"Formation":{"FormationId":8}})");
    // A deck whose formation has no TFormation gives an empty list.
    EXPECT_EQ(ExDeckWork::GetTFormationMasteryLevels(plain), Levels());
}

TEST(HxTime, DaysChangeAtThree) {
    // At 2:30 the day of 2 September still runs. It lasts through 2:59:59, and 3:00 begins the
    // next.
    const DateTime last(2018, 9, 3, 2, 30);
    EXPECT_FALSE(HxTime::HasDayChanged(last, DateTime(2018, 9, 3, 2, 59, 59)));
    EXPECT_TRUE(HxTime::HasDayChanged(last, DateTime(2018, 9, 3, 3)));
    EXPECT_TRUE(HxTime::HasDayChanged(last, DateTime(2018, 9, 2, 2, 45))) << "what was noted by a wrong clock doesn't hold until then";
    EXPECT_TRUE(HxTime::HasDayChanged(last, DateTime(2018, 10, 3, 2, 45)));    // another month, but the same day of it
}

// What makes no sense is put right, and nothing succeeded without an answer.
TEST(Nodes, SurviveOddValues) {
    // 5 full gauges at an interval of 3 leave 5 % 3 = 2 since the last bigger one, so the next is
    // the third and bigger. Without an interval there is nothing to divide by, and the answers are
    // 0 and false.
    const auto event = LoadDebug<Mode::Rs::RsWork>(R"({"BattleTeraInterval":3,"User":{"GaugeMaxCnt":5}})");
    EXPECT_EQ(event.GetFullGaugesSinceBigger(), 2u);
    EXPECT_TRUE(event.IsNextBigger());
    const auto noInterval = LoadDebug<Mode::Rs::RsWork>(R"({"User":{"GaugeMaxCnt":5}})");
    EXPECT_EQ(noInterval.GetFullGaugesSinceBigger(), 0u);
    EXPECT_FALSE(noInterval.IsNextBigger());

    // Ranks are kept between 1 and the number of teams: with three teams, 0 becomes 1, 2 stays and
    // 9 becomes 3.
    const auto group = LoadDebug<Mode::Legion::LegionGroupWork>(
        R"({"LegionTeams":{"1":{"GroupRank":0},"2":{"GroupRank":2},"3":{"GroupRank":9}}})");
    std::vector<std::uint32_t> ranks;
    for (auto team : group.LegionTeams()) ranks.push_back(group.GetRank(team));
    EXPECT_EQ(ranks, (std::vector<std::uint32_t>{1, 2, 3}));

    using Result::Billing::Billing::CompleteWork;
    // A missing IabError would read as 0, which is accepted below, so an answer that isn't there
    // has to be told from one that reports no error.
    EXPECT_FALSE(CompleteWork().IsAccepted());
    for (auto [error, accepted] : {std::pair{0, true}, {-4, true}, {-9, true}, {-5, false}, {1, false}}) {
        const auto answer = LoadDebug<CompleteWork>("{\"IabError\":" + std::to_string(error) + "}");
        EXPECT_EQ(answer.IsAccepted(), accepted) << error;
    }
}

}    // namespace Qm::WorkData
