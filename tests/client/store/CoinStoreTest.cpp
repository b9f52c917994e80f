// What coin stores offer, and how often: by small tables, and by the server that counts.
#include "client/net/commands/Mode.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Store.h"
#include "engine/data/Json.h"
#include "tests/client/master/MasterTables.h"
#include "tests/support/WithServer.h"

using namespace CoinStoreCommon;
using enum STORE_ID;
using Ids = std::vector<std::uint32_t>;

namespace {

constexpr char COLUMNS[] = "id\tcoin_store_id\toriginal_coin_store_item_id\torder_priority\tprice\treward_cat1\treward_cat2\treward_cat3\treward_num\t"
                           "max_buy_cnt\tmax_daily_buy_cnt\tmax_weekly_buy_cnt\tmax_monthly_buy_cnt\tsale_start_dt\tsale_end_dt_disp_start_dt\tsale_end_dt\tplate_name\tprefix_text\n";

struct CoinStores : MasterTables {
    void SetUp() override {
        MasterTables::SetUp();
        Qm::WorkData::Work::Init();
        setClock(DateTime(2018, 9, 3, 15));
        use("MasterCoinStore", "id\tcoin_store_name\tstore_coin_name\torder_priority\thide\n1\tA\tB\t1\t0\n2\tA\tB\t1\t1\n");
        // Store 1 sells item 1 without limits, and item 2 ten times in all, three a day, four a
        // week and five a month. Item 3 names item 1 as its original and stands in for it from
        // 03:00 on 4 September to 03:00 on the 5th. Item 4 belongs to store 2, which is hidden.
        use("MasterCoinStoreItem", std::string(COLUMNS) +
            "1\t1\t0\t5\t100\tSTORE_COIN\t2\t0\t1\t0\t0\t0\t0\t2018-01-01 03:00:00\t\t2019-01-01 03:00:00\t\t\n"
            "2\t1\t0\t9\t100\tSTORE_COIN\t2\t0\t3\t10\t3\t4\t5\t2018-01-01 03:00:00\t\t2019-01-01 03:00:00\t\t\n"
            "3\t1\t1\t7\t0\tSTORE_COIN\t2\t0\t1\t0\t0\t0\t0\t2018-09-04 03:00:00\t\t2018-09-05 03:00:00\t\t\n"
            "4\t2\t0\t7\t1\tSTORE_COIN\t2\t0\t1\t0\t0\t0\t0\t2018-01-01 03:00:00\t\t2019-01-01 03:00:00\t\t\n");
    }
    void TearDown() override { Clock::Release(); Qm::WorkData::Work::Init(); MasterTables::TearDown(); }

    // Japan is nine hours ahead of UTC, in which the clock is driven: 15:00 becomes 06:00.
    static void setClock(DateTime japan) { Clock::Drive(japan.AddSeconds(-9 * 3600)); }
    // Brings counts for item 2 as the server would tell them. The date decides which of them still
    // hold.
    static void tellCounts(int all, int day, int week, int month, const std::string& date) {
        Qm::WorkData::Work::Import(Data::Table{{"Mode", Data::Table{{"CoinStore", Data::Table{{"BuyCounters", Data::Table{{"2", Data::Table{
            {"BuyCnt", all}, {"DailyBuyCnt", day}, {"WeeklyBuyCnt", week}, {"MonthlyBuyCnt", month}, {"LastUpdateDt", date}}}}}}}}}});
    }
};

TEST_F(CoinStores, OfferWhatIsOnSaleAndNotReplacedOrUsedUp) {
    // The higher order priority comes first: 9 for item 2, 7 for item 3, 5 for item 1. A sale
    // includes the moment it starts and excludes the one it ends, so at 03:00 on the 5th item 3 is
    // gone and item 1 is back.
    EXPECT_EQ(GetBuyableItemIds(LEAGUE, DateTime(2018, 9, 4, 2, 59, 59)), (Ids{2, 1}));
    EXPECT_EQ(GetBuyableItemIds(LEAGUE, DateTime(2018, 9, 4, 3)), (Ids{2, 3}));
    EXPECT_EQ(GetBuyableItemIds(LEAGUE, DateTime(2018, 9, 5, 3)), (Ids{2, 1}));
    // Three bought today use up the daily limit of item 2; the last argument asks for such items
    // too.
    tellCounts(3, 3, 3, 3, "2018-09-03 10:00:00");
    EXPECT_EQ(GetBuyableItemIds(LEAGUE, DateTime(2018, 9, 3, 15)), Ids{1});
    EXPECT_EQ(GetBuyableItemIds(LEAGUE, DateTime(2018, 9, 3, 15), true), (Ids{2, 1}));
}

TEST_F(CoinStores, CountExchangesUntilTheirPeriodIsOver) {
    // Counts of 3 stand against limits of 3, 4 and 5, and the smallest rest wins. Days change at
    // 03:00, weeks on Monday at that hour. On 5 September the day is over and 4 - 3 = 1 is left;
    // on Monday the 3rd the week is over too and 5 - 3 = 2 is left; on 1 October a fresh day of 3
    // is less than the 10 - 3 = 7 of all time.
    constexpr struct { const char* last; const char* now; int rest; } CASES[] = {
        {"2018-09-05 02:00:00", "2018-09-05 02:30:00", 0}, {"2018-09-05 02:00:00", "2018-09-05 03:00:00", 1},      // by day, then by week
        {"2018-09-02 12:00:00", "2018-09-03 02:59:00", 0}, {"2018-09-02 12:00:00", "2018-09-03 03:00:00", 2},      // then by month
        {"2018-09-30 12:00:00", "2018-10-01 03:00:00", 3}};                                                       // then by day again
    for (auto& [last, now, rest] : CASES) {
        tellCounts(3, 3, 3, 3, last);
        setClock(DateTime::Parse(now));
        EXPECT_EQ(GetExchangeTimeNum(2), rest) << now;
    }
    // Twelve are more than the ten allowed in all, and the rest stops at 0 instead of -2. Having
    // no limits is told as -1.
    tellCounts(12, 0, 0, 0, "2018-09-30 12:00:00");
    EXPECT_EQ(GetExchangeTimeNum(2), 0);
    EXPECT_EQ(GetExchangeTimeNum(1), -1);
}

TEST_F(CoinStores, ExchangeAsOftenAsCoinsAndRoomAndLimitsAllow) {
    EXPECT_EQ(GetMaxExchangeNum(1, 250), 2);
    EXPECT_EQ(GetMaxExchangeNum(1, 1'000'000), 999);
    EXPECT_EQ(GetMaxExchangeNum(2, 1000), 3);
    EXPECT_EQ(GetMaxExchangeNum(3, 1000), 0);      // what costs nothing can't be had
    EXPECT_EQ(GetTradableItemState(1, 100), TradableState::Tradable);
    EXPECT_EQ(GetTradableItemState(1, 99), TradableState::NotCoin);
    EXPECT_EQ(GetTradableItemState(0, 99), TradableState::Invalid);

    // An exchange is let through while fewer than 99999999 coins are held. Item 2 brings 3, so the
    // first goes from 99999995 to 99999998, and the second still begins below the limit.
    Qm::WorkData::Work::Import(ParseJson(R"({"User":{"StoreCoins":{"2":{"StoreId":2,"Coin":99999995}}}})"));
    EXPECT_EQ(GetMaxExchangeNum(2, 1000), 2);      // the second one goes beyond
    Qm::WorkData::Work::Import(ParseJson(R"({"User":{"StoreCoins":{"2":{"StoreId":2,"Coin":99999999}}}})"));
    EXPECT_EQ(GetTradableItemState(1, 0), TradableState::LimitOver);
}

TEST_F(CoinStores, MarkWhatHasChangedSinceThePlayerWasThere) {
    EXPECT_FALSE(IsNewArrivalStoreAll());
    for (auto store : {LEAGUE, FRIEND}) SetStoreDispDateTime(store, DateTime(2018, 9, 3, 15));
    EXPECT_FALSE(IsNewArrivalStoreAll());
    // Item 3 goes on sale at this moment, after the visits noted above. A visit noted at the very
    // same moment clears the mark again.
    setClock(DateTime(2018, 9, 4, 3));
    EXPECT_TRUE(IsNewArrivalStore(LEAGUE, DateTime(2018, 9, 4, 3)));
    EXPECT_TRUE(IsNewArrivalStoreAll());
    SetStoreDispDateTime(LEAGUE, DateTime(2018, 9, 4, 3));
    EXPECT_FALSE(IsNewArrivalStoreAll());
}

struct CoinStoreServer : WithServer {
    CoinStoreServer() : WithServer({.AreRich = true}) {}

    bool buy(std::uint32_t count) { return !Send(Qm::Net::Mode::CoinStore::BuyCoinStoreItem{.CoinStoreItemId = 101, .Value = count}, false).HasError; }
    std::uint32_t countOfDay() {                   // as the home screen hears of it
        EXPECT_FALSE(Send(Qm::Net::Mode::Home::GetHomeData{}).HasError);
        return Qm::WorkData::Work::Mode().CoinStore().BuyCounters()[101].DailyBuyCnt();
    }
};

TEST_F(CoinStoreServer, BeginsToCountAnewOnTheNextDay) {
    SignIn();
    // Item 101 can be had once a day. The refused pair mustn't be counted, or the single one after
    // it would be refused too.
    EXPECT_FALSE(buy(2));
    EXPECT_TRUE(buy(1));
    EXPECT_FALSE(buy(1));
    server.SetClock(DateTime(2018, 9, 4, 2, 59));
    EXPECT_EQ(countOfDay(), 1);
    server.SetClock(DateTime(2018, 9, 4, 3));
    EXPECT_EQ(countOfDay(), 0);
    EXPECT_TRUE(buy(1));
}

}    // namespace
