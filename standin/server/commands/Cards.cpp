/*
 * Lets cards grow and turns spare ones into money. Training uses up other cards and items for
 * experience, skill steps cost materials and money, a limit is broken for rare points, and sales
 * bring money and rare points. CardOf leads to the player's own card, where levels are changed,
 * while MasterOf gives the fixed row with the rates for prices and worth. Used cards are removed
 * only after their worth has been summed up, since the sums still read them.
 */
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Item.h"
#include "engine/data/Random.h"
#include "standin/server/CardGrowth.h"
#include "standin/server/Deeds.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

using CSDEF::CARD::TRAINING_RESULT;

// Holds for the cards in one training and for those in one sale.
constexpr std::size_t MOST_AT_ONCE = 20;

// A card of the same kind of position is worth half as much again.
std::int64_t suited(const content::Rows& base, const content::Rows& trainer) {
    // The result is a percentage, which the caller has to divide out again.
    return base.Text("pos_cat_id") == trainer.Text("pos_cat_id") ? CSDEF::CARD::TRAINING_SUITABLE_RATE : 100;
}

// A row of the group without a position, or with NONE, takes in cards of all positions.
bool isInGroup(const content::Rows& card, std::int64_t group) {
    for (auto row = Table("MasterCardFilter"); row.Next();)
        if (Whole(row, "card_filter_group_id") == group && (row.Text("pos_cat_id").empty() || row.Text("pos_cat_id") == "NONE" ||
                                                             row.Text("pos_cat_id") == card.Text("pos_cat_id")))
            return true;
    return false;
}

// Of seven two go very well, and one even better.
TRAINING_RESULT luckOf(Call& call) {
    // The upper bound is exclusive: 0 is the ultra success, 1 and 2 are great, and 3 to 6 are
    // plain.
    const int drawn = engine::Random(NextSeed(call)).Next(0, 7);
    return drawn == 0 ? TRAINING_RESULT::ULTRA_SUCCESS : drawn <= 2 ? TRAINING_RESULT::GREAT_SUCCESS : TRAINING_RESULT::SUCCESS;
}

void doTraining(Call& call) {
    const auto baseId = std::uint64_t(call.Params["BaseUserCardId"].Number());
    const Value base = CardOf(call, baseId);
    const auto trainers = call.Params["TrainerUserCardIds"].Numbers();
    // Trainers may be missing altogether, as items alone can train a card; a training that yields
    // nothing is refused further down.
    if (trainers.size() > MOST_AT_ONCE || base["Level"].Number() >= LevelMax(base)) throw Refusal();
    CheckMaterials(call, trainers, baseId);

    const auto master = MasterOf(base);
    std::int64_t exp = 0, price = 0;
    for (const auto id : trainers) {
        const auto trainer = MasterOf(CardOf(call, id));
        const std::int64_t level = CardOf(call, id)["Level"].Number();
        // The rate is a percentage that is still to be divided out. With a base of 100, a rate of
        // 120 and level 10 the worth is 120,000.
        const std::int64_t worth = Whole(RarityOf(trainer), "trainer_base_exp") * Whole(LevelOf(trainer, level), "trainer_exp_rate") * level;
        // 10,000 takes out both percentages, that of the rate and that of the position: 120,000
        // becomes 1,200 for another position.
        exp += worth * suited(master, trainer) / 10'000;
        // The price follows the worth without the bonus for the position, so a suited trainer
        // costs no more.
        price += TrainingPrice(master, worth / 100, level);
    }
    for (auto& [count, item] : PayItems(call)) {
        const std::int64_t group = Whole(item, "card_filter_group_id"), worth = Whole(item, "base_exp");
        // Items from this group number on aren't for training.
        if (group >= CSDEF::ITEM::EXP_LIMITBREAK_BORDER) throw Refusal();
        exp += count * worth * (group && isInGroup(master, group) ? CSDEF::CARD::TRAINING_SUITABLE_RATE : 100) / 100;
        price += count * TrainingPrice(master, worth);
    }
    // Nothing was offered, or all of it is worth nothing to this card.
    if (!exp) throw Refusal();
    Pay(call, {CATE::MONEY, 0, 0, price});

    const TRAINING_RESULT result = luckOf(call);
    // Indexed by the number of the result, so its order has to match the enum.
    constexpr std::int64_t LUCK[] = {100, 100, 150, 200};
    // Luck comes first and the campaign on top, each rounded down: 1,200 with a great success at
    // 150 and a campaign of 50 becomes 1,800 and then 2,700.
    AddExp(base, exp * LUCK[int(result)] / 100 * (100 + CampaignBonus(call, "TrainingCampaigns")) / 100);
    RemoveCards(call, trainers);
    Count(call, Deed::TRAINING);
    call.Result["Mode.Card.DoTraining.TrainingResult"] = int(result);
}

void doSkillup(Call& call) {
    const auto [level, skill] = NextSkillStep(CardOf(call, std::uint64_t(call.Params["UserCardId"].Number())), call.Params["SpSkillIdx"].Number());
    constexpr const char* STEPS[] = {"unlock", "lv_up", "lv_up_2"};
    // The present level picks the columns: 0 reads those beginning with unlock_sp_skill_, 1 those
    // with lv_up_sp_skill_, 2 those with lv_up_2_sp_skill_. STEPS has no entry for a higher level.
    const std::string prefix = std::string(STEPS[level.Number()]) + "_sp_skill_";
    for (int i = 1; i <= 3; ++i) {
        const auto id = std::uint64_t(Whole(skill, prefix + "material_id_" + std::to_string(i)));
        const auto count = Whole(skill, prefix + "material_num_" + std::to_string(i));
        // A step may need fewer than three materials; slots without an id or a number are passed
        // over.
        if (id && count) Pay(call, {CATE::ITEM, std::uint64_t(CSDEF::ITEM::CATE::SP_SKILL_MATERIAL), id, count});
    }
    Pay(call, {CATE::MONEY, 0, 0, Whole(skill, prefix + "money") * (100 - CampaignBonus(call, "SkillUpCampaigns")) / 100});
    // Comes last, because level refers to the card's field and the column names above are made
    // from its old value.
    level += 1;
}

// The bounds belong to the higher class: grade 85 brings 2000, 84 brings 400 and 54 just 1.
std::int64_t rarePtOf(std::int64_t grade) { return grade >= 85 ? 2000 : grade >= 70 ? 400 : grade >= 55 ? 100 : 1; }

void sellCards(Call& call) {
    const auto cards = call.Params["UserCardIds"].Numbers();
    if (cards.empty() || cards.size() > MOST_AT_ONCE) throw Refusal();
    CheckMaterials(call, cards);
    std::int64_t money = 0, rarePt = 0;
    for (const auto id : cards) {
        const auto master = MasterOf(CardOf(call, id));
        const std::int64_t level = CardOf(call, id)["Level"].Number();
        // The rate is a percentage: a base of 50 at level 10 with a rate of 120 sells for 600.
        money += Whole(RarityOf(master), "base_sell_money") * level * Whole(LevelOf(master, level), "sell_money_rate") / 100;
        rarePt += rarePtOf(Whole(master, "card_grade"));
    }
    RemoveCards(call, cards);
    Give(call, {CATE::MONEY, 0, 0, money});
    Give(call, {CATE::RARE_PT, 0, 0, rarePt});
}

void doMaxLvUp(Call& call) {
    const Value card = CardOf(call, std::uint64_t(call.Params["UserCardId"].Number()));
    if (card["LbCnt"].Number() >= CSDEF::CARD::LIMIT_BREAK_MAX) throw Refusal();
    Pay(call, {CATE::RARE_PT, 0, 0, CSDEF::CARD::LIMIT_BREAK_RARE_PT_COST});
    BreakLimits(card, 1);
}

void setFavoriteCard(Call& call) {
    // Locked takes the flag as sent, so the same command sets and clears it.
    CardOf(call, std::uint64_t(call.Params["UserCardId"].Number()))["Locked"] = call.Params["IsFavorite"].Flag();
}

void begin(const Owner& player, bool isRich) {
    Give(player, {CATE::RARE_PT, 0, 0, 0});        // the trade store counts them too
    if (!isRich) return;
    // The three campaigns get the ids 2, 3 and 4.
    int campaign = 2;
    for (auto list : {"TrainingCampaigns", "SkillUpCampaigns", "LimitBreakCampaigns"})
        player.Mode["Card"][list]["1"] = Data::Table{
            {"CampaignId", campaign++}, {"StartDt", "2018-01-01 03:00:00"}, {"EndDt", "2038-01-01 03:00:00"}};

    // Some have grown, and there is somebody to let grow.
    std::uint64_t first = ~0ull;
    for (auto& [id, card] : player.User["Cards"].Table()) first = std::min(first, std::uint64_t(std::stoull(id)));
    // Touches every eleventh card from the lowest id on, six at most. Index 11 gives 4 * 900 =
    // 3600 experience and skill level 3, index 22 gives 900 and level 2.
    for (std::uint64_t index = 0; index < 60; index += 11) {
        const Value card = player.User["Cards"][first + index];
        if (!card.Exists()) continue;
        AddExp(card, std::int64_t(index % 7) * 900);
        card["SpSkill2Lv"] = std::int64_t(index % 4);
        card["SpSkill3Lv"] = 0;
    }
    constexpr std::uint64_t SAME_AGAIN[] = {1011, 1011, 1005, 1008, 1040, 1041};
    for (const auto id : SAME_AGAIN) Give(player, {CATE::CARD, id});
}

}    // namespace

const Beginning CARDS_BEGINNING(begin);

const Commands CARDS{
    {"mode.card.DoTraining", doTraining},
    {"mode.card.DoSkillup", doSkillup},
    {"mode.card.SellCards", sellCards},
    {"mode.card.DoMaxLvUp", doMaxLvUp},
    {"mode.card.SetFavoriteCard", setFavoriteCard},
};

}    // namespace standin
