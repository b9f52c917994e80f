// Coins of the modes for goods.
#include "standin/server/Exchanges.h"
#include "standin/server/Mails.h"
#include "standin/server/Matches.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

using engine::DateTime;

// Counts hold for a day, a week or a month, of which all have a number here, or for ever.
constexpr struct { const char *count, *limit; std::int64_t (*period)(DateTime); } LIMITS[] = {
    {"BuyCnt", "max_buy_cnt", [](DateTime) -> std::int64_t { return 0; }},
    {"DailyBuyCnt", "max_daily_buy_cnt", DayOf},
    {"WeeklyBuyCnt", "max_weekly_buy_cnt", [](DateTime time) { return DayOf(time) / 7; }},    // the earliest day is a Monday
    {"MonthlyBuyCnt", "max_monthly_buy_cnt", [](DateTime time) {
        // Cuts off the time of day and numbers the month across years: December 2018 is 24228 and
        // January 2019 is 24229, so the same month of another year differs.
        const DateTime day(DayOf(time) * DateTime::DAY);
        return std::int64_t(day.Year() * 12 + day.Month());
    }}};

void buyCoinStoreItem(Call& call) {
    const auto [item, count] = PayExchange(call);
    Reward goods = ReadReward(item);
    if (goods.Cate == CATE::CARD_LOTTERY) {        // the present box shows who comes
        // Each draw is a mail of its own: an item with 2 draws bought three times makes six mails.
        for (std::int64_t i = 0; i < count * goods.Number; ++i) Post(call, {goods.Cate, goods.Id, goods.SubId, 1}, TextFor(call, "交換所で手に入れたくじ | A draw from an exchange"));
    } else {
        goods.Number *= count;
        Give(call, goods);
    }
}

}    // namespace

Exchange PayExchange(Call& call) {
    constexpr std::int64_t MOST_AT_ONCE = 10'000;
    const std::int64_t id = call.Params["CoinStoreItemId"].Number(), count = call.Params["Value"].Number();
    const auto item = FindRow("MasterCoinStoreItem", "id", id);
    const std::string now = call.Now.ToText();
    // Comparing the dates as text works because they are written with the year first and the same
    // width. The end of the sale is exclusive.
    if (count <= 0 || count > MOST_AT_ONCE || now < item.Text("sale_start_dt") || now >= item.Text("sale_end_dt")) throw Refusal();
    // Has to come before the counting, or purchases of a past day, week or month would still count
    // against the limits.
    RenewExchanges(call);
    const Value counter = call.Mode["CoinStore.BuyCounters"][std::uint64_t(id)];
    counter["CoinStoreItemId"] = id;
    counter["LastUpdateDt"] = now;
    for (auto& limit : LIMITS) {
        // All four counts rise with each purchase, even those without a limit.
        counter[limit.count] += count;
        const auto most = std::int64_t(item.Number(limit.limit));
        // A limit of 0 means none. The new count is already included: with a limit of 5, after 3
        // purchases, another 3 make 6 and are refused.
        if (most && counter[limit.count].Number() > most) throw Refusal();
    }
    Pay(call, {CATE::STORE_COIN, std::uint64_t(item.Number("coin_store_id")), 0, std::int64_t(item.Number("price")) * count});
    return {item, count};
}

void RenewExchanges(const Owner& player) {
    const Value counters = player.Mode["CoinStore.BuyCounters"];
    for (auto& [id, data] : counters.Table()) {
        const Value counter = counters[id];
        const auto last = DateTime::Parse(counter["LastUpdateDt"].Text());
        // A count is cleared when its period has changed since the last update. The first entry
        // gives 0 for any time, so that count lasts.
        for (auto& limit : LIMITS)
            if (limit.period(last) != limit.period(player.Now)) counter[limit.count] = 0;
        counter["LastUpdateDt"] = player.Now.ToText();
    }
}

const Commands COIN_STORE{
    {"mode.coinstore.BuyCoinStoreItem", buyCoinStoreItem},
};

}    // namespace standin
