/*
 * Draws cards at random and writes what the client shows of them. A Scouting sorts the cards that
 * can be had now by rarity; Draw picks a rarity by its chance and then a card within it. ShowDraw
 * turns the drawn cards into results, marks the best as the target, and if they are given puts
 * them among the player's cards.
 */
#include "standin/server/Scouting.h"

#include "standin/server/Tables.h"

#include <numeric>
#include <set>
#include <sstream>

namespace standin {

using engine::DateTime;

namespace {

// The start counts and the end doesn't, so of two periods that meet only one holds at a time.
bool isNow(const Owner& owner, const std::string& start, const std::string& end) {
    return DateTime::Parse(start) <= owner.Now && owner.Now < DateTime::Parse(end);
}

}    // namespace

// A formation_id of zero brings none. With isGiven false it only tells what would come and stores
// nothing.
bool BringFormation(const Owner& owner, const content::Rows& card, bool isGiven) {
    const auto formation = std::uint64_t(card.Number("formation_id"));
    if (!formation || owner.User["Formations"][formation].Exists()) return false;
    if (isGiven) Give(owner, {CATE::FORMATION, formation});
    return true;
}

std::string ChancesOf(std::uint64_t cardLottery) {
    for (auto row = Table("MasterCardLottery"); row.Next();)
        if (std::uint64_t(row.Number("id")) == cardLottery) return row.Text("chances");
    return "50 30 15 4 1";
}

void DrawPlayers(const Owner& owner, const Reward& lottery, const Value& shown) {
    Scouting scouting(owner, ChancesOf(lottery.Id));
    std::vector<Data::Table> cards;
    while (std::ssize(cards) < lottery.Number) cards.push_back(scouting.Draw());
    ShowDraw(owner, cards, scouting.Balls(), shown, true);
}

std::vector<std::int64_t> FeaturedCards(const Owner& owner) {
    std::vector<std::int64_t> cards;
    const Value pickups = owner.Mode["Gacha.PickupCards"];
    for (auto& [id, ignored] : pickups.Table()) {
        if (!isNow(owner, pickups[id]["StartDt"].Text(), pickups[id]["EndDt"].Text())) continue;
        for (auto& [index, each] : pickups[id]["CardIds"].Table()) cards.push_back(pickups[id]["CardIds"][index]["Value"].Number());
    }
    return cards;
}

Scouting::Scouting(const Owner& owner, const std::string& chances, std::int64_t clubId) : _owner(owner), _random(NextSeed(owner)) {
    // Numbers missing from the text stay zero, and their rarities aren't drawn.
    std::istringstream(chances) >> _chances[0] >> _chances[1] >> _chances[2] >> _chances[3] >> _chances[4];
    const auto featured = FeaturedCards(owner);
    for (auto card = Table("MasterCard"); card.Next();) {
        const auto id = std::int64_t(card.Number("id"));
        const auto rarity = std::size_t(card.Number("card_rarity_id"));
        if (clubId && std::int64_t(card.Number("club_id")) != clubId) continue;
        if (rarity < 1 || rarity > _cards.size() || !isNow(owner, card.Text("emission_start_dt"), card.Text("emission_end_dt"))) continue;
        constexpr std::size_t FEATURED = 6;
        // A featured card stands in the list six times: beside four others it has 6 of 10 entries.
        // This changes the odds within its rarity, not how often the rarity itself comes.
        _cards[rarity - 1].insert(_cards[rarity - 1].end(), std::ranges::find(featured, id) == featured.end() ? 1 : FEATURED, id);
    }
}

Data::Table Scouting::Draw(std::int64_t leastRarity) {
    auto chances = _chances;
    for (std::size_t i = 0; i < chances.size(); ++i)
        if (_cards[i].empty() || std::int64_t(i) < leastRarity - 1) chances[i] = 0;
    // The number is walked down through the chances. With 50 30 15 4 1 and a least rarity of 4, 0
    // 0 0 4 1 remain, with a sum of 5: a 3 falls below zero at the 4, which is rarity 4, and a 4
    // only at the last 1, which is rarity 5. A zero can't be hit, as it takes nothing away.
    int left = _random.Next(0, std::reduce(chances.begin(), chances.end()));
    const auto rarity = std::ranges::find_if(chances, [&](int chance) { return (left -= chance) < 0; });
    // All chances are zero if no allowed rarity has a card; going on would index past the end of
    // _cards.
    if (rarity == chances.end()) throw Refusal();
    const auto& cards = _cards[std::size_t(rarity - chances.begin())];
    constexpr int SHINING = 8;                             // one of so many
    Data::Table card = NewCard(0, cards[std::size_t(_random.Next(0, int(cards.size())))], _owner.Now);
    card["IsKira"] = _random.Next(0, SHINING) == 0;
    return card;
}

// Each rarity has its own; a ball that is kicked flows past too.
Data::Table Scouting::Balls() const {
    Data::Table balls;
    for (std::size_t i = 0; i < _chances.size(); ++i)
        balls[std::to_string(i + 1)] = Data::Table{{"BallId", int(i) + 1}, {"Prob", std::max(1, _chances[i])}};
    return balls;
}

void ShowDraw(const Owner& owner, const std::vector<Data::Table>& cards, const Data::Table& balls, const Value& shown, bool isGiven) {
    constexpr std::int64_t TOP = 5;
    const auto featured = FeaturedCards(owner);
    std::int64_t bestRarity = 0, bestGrade = 0;
    std::set<std::int64_t> before;                         // in this draw
    shown["Balls"] = balls;
    shown["GachaResults"] = Data::Table();
    for (std::size_t i = 0; i < cards.size(); ++i) {
        Data drawn(cards[i]);
        const std::int64_t id = Value(drawn)["CardId"].Number();
        const auto master = FindRow("MasterCard", "id", id);
        const auto rarity = std::int64_t(master.Number("card_rarity_id")), grade = std::int64_t(master.Number("card_grade"));
        const bool isFeatured = std::ranges::find(featured, id) != featured.end();
        const Value result = shown["GachaResults"][i + 1];
        const auto mine = owner.User["Cards"].Table();
        // The insert stands first so that it runs for each card: of two equal ones in a draw only
        // the first can be new. The look at the player's cards has to come before Give below, or a
        // given card would find itself.
        const bool isNew = before.insert(id).second && std::ranges::none_of(mine, [&](auto& entry) { return owner.User["Cards"][entry.name]["CardId"].Number() == id; });
        result = Data::Table{{"Index", int(i) + 1}, {"IsNew", isNew}, {"IsNewFormation", BringFormation(owner, master, isGiven)},
                             {"FrameName", isFeatured ? "Pickup" : rarity == TOP ? "Star" : ""}, {"Reward", WriteReward({CATE::CARD, std::uint64_t(id)})}};
        if (isGiven) {
            Give(owner, {CATE::CARD, std::uint64_t(id)});
            // Give gets only the id, so whether the card shines, which Draw has decided, is
            // carried over to the player's copy afterwards.
            const std::int64_t userCardId = owner.Notes["LastCard"].Number();
            owner.User["Cards"][std::uint64_t(userCardId)]["IsKira"] = Value(drawn)["IsKira"].Flag();
            result["UserCardId"] = userCardId;
        } else {
            result["Card"] = cards[i];
        }
        // Rarity decides, then grade, and on a tie the earlier card stays. TargetIndex counts from
        // 0, whereas Index counts from 1.
        if (std::pair(rarity, grade) <= std::pair(bestRarity, bestGrade)) continue;
        std::tie(bestRarity, bestGrade) = std::pair(rarity, grade);
        shown["TargetIndex"] = int(i);
        shown["ShootBallId"] = std::int64_t(FindRow("MasterCardRarity", "card_rarity_id", rarity).Number("ball_id"));
    }
}

}    // namespace standin
