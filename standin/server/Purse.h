// What players get and pay.
//
//     Pay(call, {CATE::MONEY, 0, 0, price});
//     Give(call, ReadReward(FindRow("MasterReward", "id", id)));
#pragma once

#include "client/workdata/enums/Reward.h"
#include "standin/content/Rows.h"
#include "standin/server/Command.h"

namespace engine { class Random; }

namespace standin {

using CSDEF::REWARD::CATE;

// In tables and replies the ids are called category 2 and 3: those of a card, an emblem, a store; the kind and id of an item.
struct Reward {
    CATE Cate = CATE::NONE;
    std::uint64_t Id = 0, SubId = 0;
    std::int64_t Number = 1;
};
Reward ReadReward(const content::Rows& row);
Data::Table WriteReward(const Reward& reward, int index = 1);    // as replies tell of it
Data::Table RewardPopup(const std::string& title, const Data::Table& rewards);    // with which the client tells of them

// For what is drawn next: the same in every run, but another one for each player.
std::uint64_t NextSeed(const Owner& owner);

// What was in a box: a row of MasterRewardProb. Each of its columns, from 1 on, has its own chances, and campaigns may change what is there.
content::Rows DrawPrize(std::int64_t group, std::int64_t column, engine::Random& random, const std::vector<std::uint64_t>& campaigns = {});

// Returns what it was in the end: a lottery gives a card, a box what was in it, and a row of rewards what it stands for.
Reward Give(const Owner& owner, Reward reward);

// Whether all of it can be held: cards need a place, and there is a most of what is counted.
bool HasRoom(const Owner& owner, const Reward& reward);

// Who has less is refused.
void Pay(const Owner& owner, const Reward& price);
void PayGp(const Owner& owner, std::int64_t amount);
void PayBp(const Owner& owner, std::int64_t amount);

// Stamina, with what a time has given back. What is given may be more than the most that time brings.
std::int64_t GpOf(const Owner& owner);
std::int64_t BpOf(const Owner& owner);
void GiveGp(const Owner& owner, std::int64_t amount);
void GiveBp(const Owner& owner, std::int64_t amount);

// Who reaches a level has more stamina, and all of it at once.
void GiveUserExp(const Owner& owner, std::int64_t exp);

Data::Table NewCard(std::uint64_t userCardId, std::int64_t cardId, engine::DateTime now);

}    // namespace standin
