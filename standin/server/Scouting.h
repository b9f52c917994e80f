// Players that are drawn: by lotteries, and by rewards that are one.
//
//     Scouting scouting(call, "50 30 15 4 1");             // how often each rarity comes, from the lowest on
//     std::vector<Data::Table> cards{scouting.Draw(), scouting.Draw(4)};
//     ShowDraw(call, cards, scouting.Balls(), call.Result["User.OpenMail.GachaDisp"], true);
#pragma once

#include "engine/data/Random.h"
#include "standin/server/Purse.h"

namespace standin {

class Scouting {
public:
    Scouting(const Owner& owner, const std::string& chances, std::int64_t clubId = 0);

    Data::Table Draw(std::int64_t leastRarity = 1);        // a card that belongs to nobody yet
    Data::Table Balls() const;                             // that flow past while the draw is shown

private:
    const Owner& _owner;
    std::array<int, 5> _chances{};
    std::array<std::vector<std::int64_t>, 5> _cards;       // those that can be drawn now, by rarity; featured ones more than once
    engine::Random _random;                                // the same player draws the same cards in every run
};

// What the client shows. `isGiven`: the cards are the player's from now on.
void ShowDraw(const Owner& owner, const std::vector<Data::Table>& cards, const Data::Table& balls, const Value& shown, bool isGiven);

// Some cards bring a formation along, which their sign tells. True: the player didn't have it.
bool BringFormation(const Owner& owner, const content::Rows& card, bool isGiven = true);

std::string ChancesOf(std::uint64_t cardLottery);          // of a reward that is a draw
void DrawPlayers(const Owner& owner, const Reward& lottery, const Value& shown);       // and gives them

std::vector<std::int64_t> FeaturedCards(const Owner& owner);

}    // namespace standin
