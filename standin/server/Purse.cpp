#include "standin/server/Purse.h"

#include "client/workdata/ExUserWork.h"
#include "client/workdata/enums/CoinStore.h"
#include "engine/text/Number.h"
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
Value counterOf(Call& call, const Reward& reward) {
    const Value& user = call.User;
    switch (reward.Cate) {
        case CATE::EB: return user["Pb"];
        case CATE::MONEY: return user["Money"];
        case CATE::GACHA_TICKET: return user["GachaTicket"];
        case CATE::RARE_PT: return user["RarePt"];
        case CATE::VS: return call.Mode["Vs.User.Scarf"];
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
        default: return call.Notes["Owned"][NameOf(reward.Cate)][reward.Id];    // until the commands of its mode take it over
    }
}

// Ids of cards are never used again, as phones remember them.
void addCard(Call& call, std::int64_t cardId) {
    const Value last = call.Notes["LastCard"];
    auto id = std::uint64_t(last.Number());
    for (auto& [key, card] : call.User["Cards"].Table()) id = std::max(id, std::uint64_t(std::stoull(key)));
    last = ++id;
    call.User["Cards"][id] = NewCard(id, cardId, call.Now);
}

// The same player draws the same cards in every run.
Reward drawCard(Call& call) {
    std::vector<std::uint64_t> cards;
    for (auto row = Table("MasterCard"); row.Next();) cards.push_back(std::uint64_t(row.Number("id")));
    call.Notes["Draws"] += 1;
    return {CATE::CARD, cards.at(std::size_t(call.Notes["Draws"].Number()) * 7919 % cards.size())};
}

// What a time has given back is added first.
void payStamina(Call& call, const std::string& name, int interval, std::int64_t amount) {
    const Value value = call.User[name + "LastUpdated"], date = call.User[name + "LastUpdatedDt"];
    const std::int64_t max = call.User[name + "Max"].Number();
    const auto before = engine::DateTime::Parse(date.Text());
    const auto steps = std::int64_t(std::floor(call.Now.SecondsSince(before) / interval));
    const std::int64_t now = std::max(value.Number(), std::min(max, value.Number() + steps));
    if (now < amount) throw Refusal();
    value = now - amount;
    date = (now >= max ? call.Now : before.AddSeconds(double(steps * interval))).ToText();
}

}    // namespace

Reward ReadReward(const content::Rows& row) {
    const auto category = [&](const std::string& number) {
        const std::string text = row.Text("reward_cat" + number);
        return text.empty() ? row.Text("reward_cat_" + number + "_id") : text;
    };
    const auto id = [&](const char* number) { return engine::ReadNumber<std::uint64_t>(category(number)).value_or(0); };
    return {engine::ToEnum<CATE>(category("1")).value_or(CATE::NONE), id("2"), id("3"), std::int64_t(row.Number("reward_num", 1))};
}

Reward Give(Call& call, Reward reward) {
    if (reward.Cate == CATE::REWARD_ID) return Give(call, ReadReward(FindRow("MasterReward", "id", std::int64_t(reward.Id))));
    if (reward.Cate == CATE::CARD_LOTTERY) return Give(call, drawCard(call));
    if (reward.Cate == CATE::CARD) {
        for (std::int64_t i = 0; i < reward.Number; ++i) addCard(call, std::int64_t(reward.Id));
        return reward;
    }
    const auto collection = std::ranges::find(COLLECTIONS, reward.Cate, &Collection::cate);
    if (collection == std::end(COLLECTIONS)) {
        counterOf(call, reward) += reward.Number;
        return reward;
    }
    const Value one = call.User[collection->list][reward.Id];
    one[collection->id] = reward.Id;
    if (reward.Cate == CATE::FORMATION && !one["CreatedDt"].Exists()) one["CreatedDt"] = call.Now.ToText();
    return reward;
}

void Pay(Call& call, const Reward& price) {
    const Value owned = counterOf(call, price);
    if (owned.Number() < price.Number) throw Refusal();
    owned += -price.Number;
    const Value paid = call.User["PaidPb"];                // balls that were given go first
    if (price.Cate == CATE::EB) paid = std::min(paid.Number(), owned.Number());
}

void PayGp(Call& call, std::int64_t amount) { payStamina(call, "Gp", ExUserWork::GP_RECOVERY_INTERVAL_SEC, amount); }
void PayBp(Call& call, std::int64_t amount) { payStamina(call, "Bp", ExUserWork::BP_RECOVERY_INTERVAL_SEC, amount); }

Data::Table NewCard(std::uint64_t userCardId, std::int64_t cardId, engine::DateTime now) {
    return {{"UserCardId", std::int64_t(userCardId)}, {"CardId", cardId}, {"Level", 1}, {"Exp", 0}, {"SpSkill1Lv", 1}, {"SpSkill2Lv", 1},
            {"SpSkill3Lv", 1}, {"BirthDt", now.ToText()}};
}

}    // namespace standin
