// What tactical formations have learnt: points buy levels, and for a price all points come back.
#include "client/workdata/enums/Tformation.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

using CSDEF::TFORMATION::MASTERY_NUM, CSDEF::TFORMATION::MAX_MASTERY_LEVEL;

constexpr std::int64_t RESET_MONEY = 50'000, RESET_RARE_PT = 100;

Value formationOf(Call& call) {
    const Value formation = call.User["Formations"][std::uint64_t(call.Params["FormationId"].Number())]["TFormation"];
    if (!formation.Exists()) throw Refusal();
    return formation;
}

void doMasteryUp(Call& call) {
    const Value formation = formationOf(call);
    const auto amounts = call.Params["LvUpAmounts"].Numbers();
    std::int64_t points = formation["BonusPt"].Number();
    // One amount for each mastery, in their order; 0 leaves a level as it is.
    if (amounts.size() != MASTERY_NUM) throw Refusal();
    for (std::size_t i = 0; i < amounts.size(); ++i) {
        const Value level = formation["MasteryLvs"][i + 1]["Value"];
        // Checked before any sum, so that a huge amount can't overflow the calculation below.
        if (amounts[i] > MAX_MASTERY_LEVEL) throw Refusal();
        points -= std::int64_t(amounts[i]);
        // The points run down from one mastery to the next: with 6 points, amounts of 4 and 3 are
        // refused at the second, where -1 would be left.
        if (points < 0 || level.Number() + std::int64_t(amounts[i]) > MAX_MASTERY_LEVEL) throw Refusal();
        level = level.Number() + std::int64_t(amounts[i]);
    }
    formation["BonusPt"] = points;
}

void doMasteryReset(Call& call) {
    const Value formation = formationOf(call);
    // Any other value means payment in rare points.
    const bool isMoney = call.Params["ResetConsumeCat"].Number() == int(CSDEF::TFORMATION::RESET_CONSUME_CAT::MONEY);
    Pay(call, isMoney ? Reward{CATE::MONEY, 0, 0, RESET_MONEY} : Reward{CATE::RARE_PT, 0, 0, RESET_RARE_PT});
    std::int64_t points = formation["BonusPt"].Number();
    // Each level gives back the one point that it cost. Levels 3 and 1 with 6 points left make 10
    // points, and all levels are 0.
    for (std::uint64_t i = 1; i <= MASTERY_NUM; ++i) {
        const Value level = formation["MasteryLvs"][i]["Value"];
        points += level.Number();
        level = 0;
    }
    formation["BonusPt"] = points;
}

// The rich have played with theirs for a while.
void begin(const Owner& player, bool isRich) {
    // Tells the client the same prices that doMasteryReset charges, for everyone and not only the
    // rich.
    player.Mode["Deck"] = Data::Table{{"MasteryResetMoney", RESET_MONEY}, {"MasteryResetLbp", RESET_RARE_PT}};
    if (!isRich) return;
    for (auto row = Table("MasterFormation"); row.Next();) {
        // Only tactical formations have experience and masteries.
        if (!row.Number("is_t_formation")) continue;
        const Value formation = player.User["Formations"][std::uint64_t(row.Number("id"))]["TFormation"];
        // Equals 18 times the 210 that Practise adds for a match.
        formation["Exp"] = 3780;
        formation["BonusPt"] = 6;
        formation["MasteryLvs.1.Value"] = 3;
        formation["MasteryLvs.2.Value"] = 1;
    }
}

}    // namespace

const Beginning MASTERY_BEGINNING(begin);

const Commands MASTERY{
    {"mode.tformation.DoMasteryUp", doMasteryUp},
    {"mode.tformation.DoMasteryReset", doMasteryReset},
};

}    // namespace standin
