/*
 * Gives players rewards, takes prices from them and lets their stamina come back with time. Give
 * follows rows, boxes and lotteries by calling itself until it holds something plain: a card, an
 * entry of a collection or a count. Counts are found by counterOf, which Give, HasRoom and Pay
 * share, so a new counted kind belongs there and, if it has a limit, in mostOf. Give doesn't ask
 * HasRoom: who cares for the limits asks first.
 */
#include "standin/server/Purse.h"

#include "client/workdata/ExUserWork.h"
#include "client/workdata/enums/CoinStore.h"
#include "client/workdata/enums/Item.h"
#include "client/workdata/enums/Tformation.h"
#include "client/workdata/enums/User.h"
#include "engine/data/Random.h"
#include "engine/text/Number.h"
#include "standin/server/Plans.h"
#include "standin/server/Scouting.h"
#include "standin/server/Tables.h"

#include <cmath>

namespace standin {

namespace {

constexpr auto TRADE = std::uint64_t(CSDEF::COIN_STORE::STORE_ID::TRADE);    // trades for rare points

// What players have or have not.
struct Collection {
    CATE cate;
    const char *list, *id;
};
constexpr Collection COLLECTIONS[] = {{CATE::UNIFORM, "UniformIds", "Id"}, {CATE::EMBLEM, "EmblemIds", "Id"}, {CATE::STAMP, "StampIds", "Id"},
                                      {CATE::BADGE, "BadgeIds", "Id"},     {CATE::FORMATION, "Formations", "FormationId"}};

// Where so many of them are counted.
Value counterOf(const Owner& owner, const Reward& reward) {
    // What comes back is the place itself, through which Give and Pay change the count. Coins and
    // items get their ids written on the way, as the entry may be new.
    const Value& user = owner.User;
    switch (reward.Cate) {
        case CATE::EB: return user["Pb"];
        case CATE::MONEY: return user["Money"];
        case CATE::GACHA_TICKET: return user["GachaTicket"];
        case CATE::RARE_PT: return user["RarePt"];
        case CATE::JD: return owner.Mode["Jd.User.Pt"];
        case CATE::RD_TEGATA: return owner.Mode["Rd.EventUser.EventItemNum"];
        case CATE::VS: return owner.Mode["Vs.User.Scarf"];
        case CATE::RS: return owner.Mode["Rs.User.ItemNum"];
        case CATE::RS2: return owner.Mode[reward.Id == 2 ? "Rs2.User.EventTicketCnt" : "Rs2.User.ItemNum"];
        case CATE::VICTORY_ROAD_TICKET: return owner.Mode["RoadToGlory.VictoryRoad.BoxGacha.Num"];
        case CATE::STORE_COIN:
            if (reward.Id == TRADE) return user["RarePt"];
            user["StoreCoins"][reward.Id]["StoreId"] = reward.Id;
            return user["StoreCoins"][reward.Id]["Coin"];
        case CATE::ITEM: {
            const Value item = user["Items"][reward.Id][reward.SubId];
            item["ItemCatId"] = reward.Id;
            item["ItemId"] = reward.SubId;
            return item["ItemNum"];
        }
        default: return owner.Notes["Owned"][NameOf(reward.Cate)][reward.Id];    // until the commands of its mode take it over
    }
}

std::int64_t mostOf(const Reward& reward) {
    using namespace CSDEF::USER;
    switch (reward.Cate) {
        case CATE::EB: return PB_MAX;
        case CATE::MONEY: return MONEY_MAX;
        case CATE::RARE_PT: return RARE_PT_MAX;
        case CATE::STORE_COIN: return STORE_COIN_MAX;
        case CATE::GACHA_TICKET: return OTHER_ITEM_MAX;
        case CATE::ITEM: return CSDEF::ITEM::CATE(reward.Id) == CSDEF::ITEM::CATE::UNIVERSAL_GLORY ? UNIVERSAL_GLORY_MAX : USE_ITEM_MAX;
        default: return INT64_MAX;
    }
}

// Tactical ones have everything to learn.
void beginFormation(const Owner& owner, const Value& formation) {
    formation["CreatedDt"] = owner.Now.ToText();
    if (!FindRow("MasterFormation", "id", formation["FormationId"].Number()).Number("is_t_formation")) return;
    for (std::uint64_t i = 1; i <= CSDEF::TFORMATION::MASTERY_NUM; ++i) formation["TFormation.MasteryLvs"][i] = Data::Table{{"Index", int(i)}, {"Value", 0}};
}

// Ids of cards are never used again, as phones remember them. Players may have the rarest ones locked as they come.
void addCard(const Owner& owner, std::int64_t cardId) {
    constexpr int RAREST = 5;
    // LastCard holds the highest id given here, even when that card is gone; the loop heeds cards
    // that came some other way. With LastCard 7 and cards 5 and 9 the new one is 10, and if it
    // goes, the next is still 11.
    const Value last = owner.Notes["LastCard"];
    auto id = std::uint64_t(last.Number());
    for (auto& [key, card] : owner.User["Cards"].Table()) id = std::max(id, std::uint64_t(std::stoull(key)));
    last = ++id;
    owner.User["Cards"][id] = NewCard(id, cardId, owner.Now);
    if (owner.User["Option.CardLock"].Flag() && Whole(FindRow("MasterCard", "id", cardId), "card_rarity_id") == RAREST) owner.User["Cards"][id]["Locked"] = true;
    MarkForSpecialLeagues(owner, id);
    owner.Notes["CardBook"][std::uint64_t(cardId)] = true;    // it stays there when the card goes
}

struct Stamina {
    std::string name;
    int interval;              // seconds until a point comes back
};
const Stamina GP{"Gp", ExUserWork::GP_RECOVERY_INTERVAL_SEC}, BP{"Bp", ExUserWork::BP_RECOVERY_INTERVAL_SEC};

// The points that have come back by now are in its value then.
Value broughtUpToDate(const Owner& owner, const Stamina& kind) {
    const Value value = owner.User[kind.name + "LastUpdated"], date = owner.User[kind.name + "LastUpdatedDt"];
    const std::int64_t max = owner.User[kind.name + "Max"].Number();
    const auto before = engine::DateTime::Parse(date.Text());
    // Only whole steps count, and the date moves on by just these, so the rest of an interval
    // isn't lost. With an interval of 300 seconds, 3 points of 10 and 700 seconds gone, 2 points
    // come back and the date moves by 600: 100 seconds count for the next.
    const auto steps = std::int64_t(std::floor(owner.Now.SecondsSince(before) / kind.interval));
    // Points above the most, say 15 of 10, stay: the outer max keeps them, and time adds none.
    const std::int64_t now = std::max(value.Number(), std::min(max, value.Number() + steps));
    value = now;
    date = (now >= max ? owner.Now : before.AddSeconds(double(steps * kind.interval))).ToText();
    return value;
}

void payStamina(const Owner& owner, const Stamina& kind, std::int64_t amount) {
    const Value value = broughtUpToDate(owner, kind);
    if (value.Number() < amount) throw Refusal();
    value += -amount;
}

// Rare points and the coins of the trade store are one purse, which the client reads in two places.
void tellTrade(const Owner& owner) {
    owner.User["StoreCoins"][TRADE]["StoreId"] = TRADE;
    owner.User["StoreCoins"][TRADE]["Coin"] = owner.User["RarePt"];
}

}    // namespace

Reward ReadReward(const content::Rows& row) {
    // Tables spell these columns in two ways, reward_cat1 or reward_cat_1_id, and the second is
    // read where the first is empty. An id that is no number becomes 0, an unknown category NONE.
    const auto category = [&](const std::string& number) {
        const std::string text = row.Text("reward_cat" + number);
        return text.empty() ? row.Text("reward_cat_" + number + "_id") : text;
    };
    const auto id = [&](const char* number) { return engine::ReadNumber<std::uint64_t>(category(number)).value_or(0); };
    return {engine::ToEnum<CATE>(category("1")).value_or(CATE::NONE), id("2"), id("3"), std::int64_t(row.Number("reward_num", 1))};
}

Data::Table WriteReward(const Reward& reward, int index) {
    return {{"Index", index}, {"RewardCat1", int(reward.Cate)}, {"RewardCat2", std::int64_t(reward.Id)},
            {"RewardCat3", std::int64_t(reward.SubId)}, {"RewardValue", reward.Number}};
}

Data::Table RewardPopup(const std::string& title, const Data::Table& rewards) {
    return {{"Title", Data::Table{{"Str", title}}}, {"Rewards", rewards}};
}

std::uint64_t NextSeed(const Owner& owner) {
    // The count goes up before it is used, so each call has its own seed: player 3 gets 23758
    // first and 23759 next.
    owner.Notes["Draws"] += 1;
    return IdOf(owner) * 7919 + std::uint64_t(owner.Notes["Draws"].Number());
}

content::Rows DrawPrize(std::int64_t group, std::int64_t column, engine::Random& random, const std::vector<std::uint64_t>& campaigns) {
    const std::int64_t campaign = CampaignOf("MasterRewardProb", "reward_prob_group_id", group, campaigns);
    const std::string chance = "reward_prob_" + std::to_string(column);
    const auto weightOf = [&](const content::Rows& row) {
        const bool counts = std::int64_t(row.Number("reward_prob_group_id")) == group && std::int64_t(row.Number("campaign_id")) == campaign;
        return counts ? std::int64_t(row.Number(chance)) : 0;
    };
    std::int64_t all = 0;
    for (auto row = Table("MasterRewardProb"); row.Next();) all += weightOf(row);
    if (!all) throw Refusal();                             // nothing is in it
    // Each row takes its weight off until left falls below 0. With weights 50, 30 and 20 and a
    // draw of 60, the first leaves 10 and the second -20, so the second is drawn. Rows of other
    // groups or campaigns weigh 0 and can't end the search. The draw must stay below the sum, or
    // the loop would run off the table.
    std::int64_t left = random.Next(0, int(all));
    auto row = Table("MasterRewardProb");
    while (row.Next() && (left -= weightOf(row)) >= 0) {}
    return row;
}

Reward Give(const Owner& owner, Reward reward) {
    if (reward.Cate == CATE::REWARD_ID) return Give(owner, ReadReward(FindRow("MasterReward", "id", std::int64_t(reward.Id))));
    // Opens one box, whatever reward.Number says; the same goes for a lottery below. Who gives
    // several calls once for each, as GiveGroup does.
    if (reward.Cate == CATE::RANDOM_BOX) {
        engine::Random random(NextSeed(owner));
        return Give(owner, ReadReward(DrawPrize(std::int64_t(reward.Id), std::int64_t(reward.SubId), random)));
    }
    if (reward.Cate == CATE::CARD_LOTTERY) {
        Data card = Scouting(owner, ChancesOf(reward.Id)).Draw();
        return Give(owner, {CATE::CARD, std::uint64_t(Value(card)["CardId"].Number())});
    }
    if (reward.Cate == CATE::CARD) {
        for (std::int64_t i = 0; i < reward.Number; ++i) addCard(owner, std::int64_t(reward.Id));
        return reward;
    }
    const auto collection = std::ranges::find(COLLECTIONS, reward.Cate, &Collection::cate);
    if (collection == std::end(COLLECTIONS)) {
        const Value owned = counterOf(owner, reward);
        owned += reward.Number;
        // Only money is cut to its most here. Records.Money still grows by the whole amount, with
        // what was cut off.
        if (reward.Cate == CATE::MONEY) {
            owned = std::min<std::int64_t>(owned.Number(), CSDEF::USER::MONEY_MAX);
            owner.Notes["Records.Money"] += reward.Number;
        }
        if (reward.Cate == CATE::VICTORY_ROAD_TICKET) TellRoadBox(owner);
        tellTrade(owner);
        return reward;
    }
    // Having one twice is the same as once, so reward.Number has no meaning here. A formation that
    // has its date keeps it and what it has learned.
    const Value one = owner.User[collection->list][reward.Id];
    one[collection->id] = reward.Id;
    if (reward.Cate == CATE::FORMATION && !one["CreatedDt"].Exists()) beginFormation(owner, one);
    return reward;
}

bool HasRoom(const Owner& owner, const Reward& reward) {
    if (reward.Cate == CATE::REWARD_ID) return HasRoom(owner, ReadReward(FindRow("MasterReward", "id", std::int64_t(reward.Id))));
    if (reward.Cate == CATE::CARD || reward.Cate == CATE::CARD_LOTTERY)
        return std::int64_t(owner.User["Cards"].Table().size()) + reward.Number <= owner.User["CardMax"].Number();
    // Kinds without a limit are done before counterOf is asked, which doesn't know where
    // collections are kept. A closed box passes too, as only Give draws what is in it.
    const std::int64_t most = mostOf(reward);
    return most == INT64_MAX || counterOf(owner, reward).Number() + reward.Number <= most;
}

void Pay(const Owner& owner, const Reward& price) {
    const Value owned = counterOf(owner, price);
    if (owned.Number() < price.Number) throw Refusal();
    owned += -price.Number;
    tellTrade(owner);
    const Value paid = owner.User["PaidPb"];                // balls that were given go first
    // PaidPb can't be more than what is left. With 50 balls, 20 of them paid for, a price of 25
    // leaves 25 and still 20 paid; 10 more leave 15, and paid falls to 15.
    if (price.Cate == CATE::EB) paid = std::min(paid.Number(), owned.Number());
}

void PayGp(const Owner& owner, std::int64_t amount) { payStamina(owner, GP, amount); }
void PayBp(const Owner& owner, std::int64_t amount) { payStamina(owner, BP, amount); }
// Asking writes as well: the points that came back and their date are stored first.
std::int64_t GpOf(const Owner& owner) { return broughtUpToDate(owner, GP).Number(); }
std::int64_t BpOf(const Owner& owner) { return broughtUpToDate(owner, BP).Number(); }
// What time brought is counted before the gift. Else a gift of 10 to 3 of 10, with 2 still owed,
// would end at 13 and not 15, as nothing comes back above the most.
void GiveGp(const Owner& owner, std::int64_t amount) { broughtUpToDate(owner, GP) += amount; }
void GiveBp(const Owner& owner, std::int64_t amount) { broughtUpToDate(owner, BP) += amount; }

void GiveUserExp(const Owner& owner, std::int64_t exp) {
    const Value& user = owner.User;
    user["Exp"] += exp;
    for (auto row = Table("MasterUserLevel"); row.Next();) {
        const auto level = std::int64_t(row.Number("user_level")), maxGp = std::int64_t(row.Number("max_gp"));
        // Level rises within the loop, so several may be passed at once: from level 3 with
        // experience for 5, the rows of 4 and 5 both count.
        if (std::int64_t(row.Number("req_user_exp")) > user["Exp"].Number() || level <= user["Level"].Number()) continue;
        user["Level"] = level;
        user["GpMax"] = maxGp;
        // Stamina above the new most is kept.
        user["GpLastUpdated"] = std::max(user["GpLastUpdated"].Number(), maxGp);
        user["GpLastUpdatedDt"] = owner.Now.ToText();
    }
}

Data::Table NewCard(std::uint64_t userCardId, std::int64_t cardId, engine::DateTime now) {
    return {{"UserCardId", std::int64_t(userCardId)}, {"CardId", cardId}, {"Level", 1}, {"Exp", 0}, {"SpSkill1Lv", 1}, {"SpSkill2Lv", 1},
            {"SpSkill3Lv", 1}, {"BirthDt", now.ToText()}};
}

}    // namespace standin
