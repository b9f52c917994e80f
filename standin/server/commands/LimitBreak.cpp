/*
 * Lets a player strengthen a card in three ways: with another card or a universal glory item, with
 * fusion items, and by choosing its knacks. The first two check the request, take the price and
 * may raise LbCnt and LbExp on the card. A knack they bring isn't set at once: OfferKnack leaves
 * an offer in Notes["KnackChoice"], and selectKnacks later writes the player's choice to the card
 * and removes the offer. While an offer waits, baseOf refuses both other commands, so each offer
 * has to be settled before the next.
 */
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Item.h"
#include "engine/data/Random.h"
#include "standin/server/CardGrowth.h"
#include "standin/server/Deeds.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Tables.h"

#include <algorithm>

namespace standin {

namespace {

constexpr std::int64_t COINS = 100;                // the tables count in hundreds

// NONE is refused. KNACK_ONLY leaves LbCnt and LbExp alone, GAUGE adds points to LbExp, and DIRECT
// adds one step without touching the gauge. All but NONE end in a knack offer.
enum class Union { NONE, KNACK_ONLY, GAUGE, DIRECT };

// As the client foresees it: only cards of one player fit together.
Union unionOf(const content::Rows& base, const content::Rows& trainer) {
    const auto isSame = [&](const char* column) { return base.Text(column) == trainer.Text(column); };
    const bool isGlory = trainer.Number("is_glory") != 0;
    if (!isSame("card_player_id")) return Union::NONE;
    if (isSame("id")) return Union::DIRECT;
    const auto group = SeriesGroupOf(base);
    // The group must exist before it is compared, or two cards without one would pass as related.
    // Within a group, another season weakens the union: a glory card then brings only a knack, a
    // plain one fills the gauge.
    if (isSame("is_glory") && group && group == SeriesGroupOf(trainer))
        return isSame("card_season_id") ? Union::DIRECT : isGlory ? Union::KNACK_ONLY : Union::GAUGE;
    // Outside the group a glory trainer still brings a knack, but a plain trainer can't serve a
    // glory base. Two plain cards fill the gauge.
    return isGlory ? Union::KNACK_ONLY : base.Number("is_glory") != 0 ? Union::NONE : Union::GAUGE;
}

// By the grade of a card: the points that fill its gauge, and those that it gives as material.
constexpr struct { std::int64_t grade, needed, given; } BANDS[] = {
    {85, 300, 210}, {70, 150, 105}, {55, 100, 70}, {40, 50, 1}, {25, 25, 1}, {0, 10, 1}};
// Takes the first band whose grade the card reaches, so BANDS must stay in falling order and end
// with 0. A card of grade 72 misses 85 and gets the band of 70: 150 needed, 105 given.
const auto& bandOf(const content::Rows& card) {
    return *std::ranges::find_if(BANDS, [grade = Whole(card, "card_grade")](auto& band) { return grade >= band.grade; });
}

// Counts by how much LbCnt has really changed, not the steps asked for, so the deed can't run
// ahead of the card.
void breakLimits(Call& call, const Value& card, std::int64_t steps) {
    const std::int64_t before = card["LbCnt"].Number();
    BreakLimits(card, steps);
    Count(call, Deed::LIMIT_BREAK, card["LbCnt"].Number() - before);
}

// One filling may bring several steps, and the rest stays in the gauge. With 150 needed, 100 in
// LbExp and 105 new points the sum is 205: one step, and 55 remain.
void fillGauge(Call& call, const Value& card, std::int64_t points) {
    const std::int64_t needed = bandOf(MasterOf(card)).needed, sum = card["LbExp"].Number() + points;
    breakLimits(call, card, sum / needed);
    card["LbExp"] = sum % needed;
}

// The first row that fits both rarities decides, and the column tells which price is meant. A pair
// that the table doesn't have is refused rather than given for nothing.
std::int64_t priceOf(const content::Rows& base, std::int64_t trainerRarity, const std::string& column) {
    for (auto row = Table("MasterCardLimitBreakCost"); row.Next();)
        if (row.Text("base_card_rarity_id") == base.Text("card_rarity_id") && Whole(row, "trainer_card_rarity_id") == trainerRarity)
            return Whole(row, column) * COINS;
    throw Refusal();
}

// Better material brings better senses.
std::int64_t drawKnack(Call& call, const content::Rows& base, std::int64_t rarity) {
    const std::string column = "rarity_" + std::to_string(rarity) + "_prob";
    // Each knack is paired with the running total of the weights up to and including its own.
    std::vector<std::pair<std::int64_t, std::int64_t>> weights;
    std::int64_t total = 0;
    for (auto row = Table("MasterCardKnackProb"); row.Next();)
        if (row.Text("knack_prob_group_id") == base.Text("knack_prob_group_id"))
            weights.emplace_back(Whole(row, "knack_id"), total += Whole(row, column));
    if (!total) throw Refusal();
    const std::int64_t drawn = engine::Random(NextSeed(call)).Next(0, int(total));
    // Weights of 20, 30 and 50 give totals of 20, 50 and 100, so a draw of 20 takes the second
    // knack. One with weight 0 can't come, as its total doesn't exceed the one before it.
    return std::ranges::find_if(weights, [=](auto& each) { return drawn < each.second; })->first;
}

// Empty places hold 0 and are left out, so the list may be shorter than three.
std::vector<std::int64_t> knacksOf(const Value& card) {
    std::vector<std::int64_t> knacks;
    for (auto name : {"Knack1Id", "Knack2Id", "Knack3Id"}) if (const auto id = card[name].Number()) knacks.push_back(id);
    return knacks;
}

Data::Table listOf(const std::vector<std::int64_t>& values) {
    Data::Table list;
    for (int i = 0; i < std::ssize(values); ++i) list[std::to_string(i + 1)] = Data::Table{{"Index", i + 1}, {"Value", values[std::size_t(i)]}};
    return list;
}

std::uint64_t baseOf(Call& call) {
    CheckNoKnackChoice(call);
    const auto id = std::uint64_t(call.Params["BaseUserCardId"].Number());
    CardOf(call, id);
    return id;
}

// The bonus is a percentage, and the division drops fractions: 1250 with a bonus of 15 becomes
// 1062.
std::int64_t reduced(Call& call, std::int64_t price) { return price * (100 - CampaignBonus(call, "LimitBreakCampaigns")) / 100; }

void doLimitBreak(Call& call) {
    const std::uint64_t baseId = baseOf(call), trainerId = std::uint64_t(call.Params["TrainerUserCardId"].Number());
    const auto gloryId = std::uint64_t(call.Params["UniversalGloryCardId"].Number());
    const Value base = CardOf(call, baseId);
    const auto master = MasterOf(base);
    // Without a trainer card a universal glory item takes its place. This way brings only a knack
    // offer; LbCnt and LbExp stay as they are.
    if (!trainerId) {
        if (gloryId < 1 || gloryId > 3) throw Refusal();
        Pay(call, {CATE::ITEM, std::uint64_t(CSDEF::ITEM::CATE::UNIVERSAL_GLORY), gloryId, 1});
        // Item 1 is priced like a trainer of rarity 5, item 3 like one of rarity 3.
        Pay(call, {CATE::MONEY, 0, 0, reduced(call, priceOf(master, 6 - std::int64_t(gloryId), "knack_add_cost"))});
        // The numbers 100 to 102 aren't card rarities: they lead drawKnack to the columns
        // rarity_100_prob to rarity_102_prob.
        return OfferKnack(call, baseId, 99 + std::int64_t(gloryId));
    }
    CheckMaterials(call, {trainerId}, baseId);
    const auto trainer = MasterOf(CardOf(call, trainerId));
    const Union kind = unionOf(master, trainer);
    if (kind == Union::NONE) throw Refusal();
    // The price is that of the step to come: LbCnt 0 reads limit_break_cost_1. A card at the
    // maximum stays with the last column, since there is none beyond it.
    const std::int64_t rarity = Whole(trainer, "card_rarity_id"), step = std::min<std::int64_t>(base["LbCnt"].Number() + 1, CSDEF::CARD::LIMIT_BREAK_MAX);
    Pay(call, {CATE::MONEY, 0, 0, reduced(call, priceOf(master, rarity, kind == Union::KNACK_ONLY ? "knack_add_cost" : "limit_break_cost_" + std::to_string(step)))});
    if (kind == Union::DIRECT) breakLimits(call, base, 1);
    if (kind == Union::GAUGE) fillGauge(call, base, bandOf(trainer).given);
    // Must be read before the trainer card is removed in the next step.
    const auto passedOn = knacksOf(CardOf(call, trainerId));
    RemoveCards(call, {trainerId});
    OfferKnack(call, baseId, rarity, passedOn);
}

// An item brings a sense as good as that of a card with so many stars.
std::int64_t starsOf(const content::Rows& item) {
    switch (Whole(item, "id")) {
        case CSDEF::ITEM::GLORY_SPIKE_C: return 1;
        case CSDEF::ITEM::GLORY_SPIKE_B: return 3;
        default: return 5;
    }
}

void doFusion(Call& call) {
    const std::uint64_t baseId = baseOf(call);
    const Value base = CardOf(call, baseId);
    const auto master = MasterOf(base);
    std::int64_t points = 0, senses = 0, stars = 0, price = 0;
    for (auto& [count, item] : PayItems(call)) {
        const std::int64_t group = Whole(item, "card_filter_group_id");
        if (group < CSDEF::ITEM::EXP_LIMITBREAK_BORDER) throw Refusal();
        // The filter group decides what an item does: from the first border on it fills the gauge,
        // from the second on it brings a knack instead. Three items with base_exp 40 give 120
        // points.
        if (group < CSDEF::ITEM::EXP_ADD_KNACK_BORDER) points += count * Whole(item, "base_exp");
        else senses += count, stars = starsOf(item);
        price += count * TrainingPrice(master, Whole(item, "base_exp"));
    }
    // Only one offer can wait at a time, so one knack item is the limit. It may come along with
    // gauge items or alone.
    if (senses > 1 || (!senses && !points)) throw Refusal();
    Pay(call, {CATE::MONEY, 0, 0, reduced(call, price)});
    fillGauge(call, base, points);
    if (senses) OfferKnack(call, baseId, stars);
}

// As many as the card has room for, and each only as often as it's there.
void selectKnacks(Call& call) {
    const Value choice = call.Notes["KnackChoice"];
    if (!choice.Exists()) throw Refusal();
    // The new knack, those of the base card and those of the trainer all compete for the same
    // places.
    std::vector<std::uint64_t> offered{std::uint64_t(choice["NewKnackId"].Number())};
    for (auto list : {"BaseCardKnackIds", "TrainerCardKnackIds"})
        for (auto& [index, each] : choice[list].Table()) offered.push_back(std::uint64_t(choice[list][index]["Value"].Number()));
    const Value card = CardOf(call, std::uint64_t(choice["BaseUserCardId"].Number()));
    const auto places = std::size_t(RarityOf(MasterOf(card)).Number("max_knack_num"));
    auto chosen = call.Params["KnackIds"].Numbers();
    // With two places and three knacks on offer exactly two must be chosen; with three places and
    // two on offer, both.
    if (chosen.size() != std::min(places, offered.size())) throw Refusal();
    for (const auto id : chosen) {
        const auto found = std::ranges::find(offered, id);
        if (!id || found == offered.end()) throw Refusal();
        // Taking it out of the offer lets a knack be chosen twice only if it was offered twice.
        offered.erase(found);
    }
    // Fills up with zeros, so that places left over are emptied on the card.
    chosen.resize(3);
    for (std::size_t i = 0; i < chosen.size(); ++i) card["Knack" + std::to_string(i + 1) + "Id"] = chosen[i];
    card["KnackAddCnt"] += 1;
    Count(call, Deed::SENSE);
    // Counts how many of the trainer's knacks were kept. Each match is taken out of the list so
    // that it counts once, and the zeros can't match because knacksOf never lists them.
    for (auto& [index, each] : choice["TrainerCardKnackIds"].Table())
        if (const auto kept = std::ranges::find(chosen, std::uint64_t(choice["TrainerCardKnackIds"][index]["Value"].Number())); kept != chosen.end()) {
            call.Notes["Records.PassedOn"] += 1;
            chosen.erase(kept);
        }
    // Comes last, as the loop above still reads the offer. From here on the card commands are open
    // again.
    choice.Remove();
}

void begin(const Owner& player, bool isRich) {
    if (!isRich) return;
    for (std::uint64_t id = 1; id <= 3; ++id) Give(player, {CATE::ITEM, std::uint64_t(CSDEF::ITEM::CATE::UNIVERSAL_GLORY), id, 5});
}

}    // namespace

void CheckNoKnackChoice(const Owner& owner) {
    if (owner.Notes["KnackChoice"].Exists()) throw Refusal();
}

// Replaces whatever offer is there, so callers have to make sure beforehand that none waits, as
// baseOf does.
void OfferKnack(Call& call, std::uint64_t userCardId, std::int64_t rarity, const std::vector<std::int64_t>& passedOn) {
    const Value card = CardOf(call, userCardId);
    call.Notes["KnackChoice"] = Data::Table{
        {"BaseUserCardId", std::int64_t(userCardId)}, {"BaseCardKnackIds", listOf(knacksOf(card))},
        {"TrainerCardKnackIds", listOf(passedOn)}, {"NewKnackId", drawKnack(call, MasterOf(card), rarity)}};
    // The answer goes under DoLimitBreak even when the offer comes from doFusion.
    call.Result["Mode.Card.DoLimitBreak"] = call.Notes["KnackChoice"];
}

const Beginning LIMIT_BREAK_BEGINNING(begin);

const Commands LIMIT_BREAK{
    {"mode.card.DoLimitBreak", doLimitBreak},
    {"mode.card.DoFusion", doFusion},
    {"mode.card.SelectKnacks", selectKnacks},
};

}    // namespace standin
