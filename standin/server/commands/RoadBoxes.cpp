// The boxes of the second road's event. Each holds so many prizes, which tickets draw. When it's empty the next one comes; some may be
// changed for it earlier.
#include "client/workdata/enums/BoxGacha.h"
#include "engine/data/Random.h"
#include "standin/server/Mails.h"
#include "standin/server/Matches.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Plans.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

using CSDEF::BOX_GACHA::LOOP_TYPE, CSDEF::BOX_GACHA::RESET_TYPE;
using content::Rows;

constexpr char EVENT[] = "RoadToGlory.VictoryRoad";

Value boxOf(const Owner& player) { return player.Mode[EVENT]["BoxGacha"]; }

// The copy returned stays at the row that was found. No value means that the group has no such
// lap, by which changeBox knows that the boxes have come to an end.
std::optional<Rows> findBox(std::int64_t group, std::int64_t lap) {
    for (auto row = Table("MasterBoxGacha"); row.Next();)
        if (Whole(row, "box_group_id") == group && Whole(row, "lap") == lap) return row;
    return std::nullopt;
}

Rows rowOf(const Value& box) {
    const auto row = findBox(box["BoxGroupId"].Number(), box["LapForMst"].Number());
    return row ? *row : throw Refusal();
}

// A working copy for one request. Left is above 0 when prizesIn makes it and falls with each draw,
// while the lasting count is GetCnt in the player's box.
struct Prize {
    Rows Row;
    std::int64_t Left;
};
std::vector<Prize> prizesIn(const Value& box) {
    const Rows row = rowOf(box);
    std::vector<Prize> prizes;
    for (auto prize = Table("MasterBoxGachaReward"); prize.Next();) {
        if (Whole(prize, "box_reward_group_id") != Whole(row, "box_reward_group_id")) continue;
        const std::int64_t drawn = box["GetRewards"][std::uint64_t(Whole(prize, "id"))]["GetCnt"].Number();
        // The box names the column that holds its amounts, so one list of prizes can fill boxes of
        // different sizes. With "A" in box_num_col, 5 in box_num_A and 2 drawn, 3 are left. A
        // prize that was never drawn counts as 0.
        const std::int64_t left = Whole(prize, "box_num_" + row.Text("box_num_col")) - drawn;
        if (left > 0) prizes.push_back({prize, left});
    }
    return prizes;
}

std::int64_t countAll(const std::vector<Prize>& prizes) {
    std::int64_t count = 0;
    for (auto& prize : prizes) count += prize.Left;
    return count;
}

// The last one may come again and again. False: there is none.
bool changeBox(const Owner& player) {
    const Value box = boxOf(player);
    const bool isLoop = rowOf(box).Text("loop_type") == engine::NameOf(LOOP_TYPE::LOOP);
    // Decided before anything is written, so a false leaves the box untouched.
    if (!isLoop && !findBox(box["BoxGroupId"].Number(), box["LapForMst"].Number() + 1)) return false;
    // Adds 1, or 0 for a box that loops. A looping box at lap 4, shown as the ninth, stays at 4
    // for the tables and is shown as the tenth.
    box["LapForMst"] += !isLoop;
    box["LapForDisp"] += 1;
    // Forgetting what was drawn is what fills the box again.
    box["GetRewards"].Remove();
    return true;
}

void refuseOutsideOfEvent(const Call& call) {
    const Value end = call.Mode[EVENT]["EventGachaEndDt"];
    // The date must be there before it's parsed. The moment of the end itself is already too late.
    if (!end.Exists() || engine::DateTime::Parse(end.Text()) <= call.Now) throw Refusal();
}

Prize& draw(std::vector<Prize>& prizes, engine::Random& random) {
    std::int64_t place = random.Next(0, int(countAll(prizes)));
    // Each prize takes up as many places as it has pieces left. With 3, 1 and 2 left, place 3
    // becomes 0 after the first, which isn't below 0, and -1 after the second, which is drawn. A
    // prize with none left can't be hit. The place has to be below the sum, so at least one piece
    // must be left.
    return *std::ranges::find_if(prizes, [&](auto& prize) { return (place -= prize.Left) < 0; });
}

Data::Table give(const Owner& player, const Rows& prize, int index) {
    Reward reward = ReadReward(prize);
    const bool isMail = Whole(prize, "is_mail") || !HasRoom(player, reward);       // it's paid for
    if (isMail) Post(player, reward, TextFor(player, prize.Text("mail_text")));
    else reward = Give(player, reward);
    Data::Table told = WriteReward(reward, index);
    told["IsMail"] = isMail;
    told["IsSpecial"] = Whole(prize, "is_special") != 0;
    told["IsHighlight"] = Whole(prize, "is_highlight") != 0;
    return told;
}

void doBoxGacha(Call& call) {
    refuseOutsideOfEvent(call);
    const Value box = boxOf(call), answer = call.Result["Mode.Rtg.DoBoxGacha"];
    // MultiCnt is what TellRoadBox worked out last. If it's 0, the request is refused below.
    const int draws = call.Params["IsMulti"].Flag() ? int(box["MultiCnt"].Number()) : 1;
    auto prizes = prizesIn(box);
    if (!draws || countAll(prizes) < draws) throw Refusal();
    // Comes after the check of the amount, so no tickets are taken for draws that the box can't
    // serve. Ten draws at 5 tickets cost 50.
    Pay(call, {CATE::VICTORY_ROAD_TICKET, 0, 0, draws * Whole(rowOf(box), "consume_num")});

    engine::Random random(NextSeed(call));
    for (int index = 1; index <= draws; ++index) {
        Prize& prize = draw(prizes, random);
        // Lowers the count for the following draws of this request, as prizes isn't read again
        // from the box. GetCnt below keeps it for later requests.
        --prize.Left;
        const std::int64_t id = Whole(prize.Row, "id");
        const Value drawn = box["GetRewards"][std::uint64_t(id)];
        drawn = Data::Table{{"Index", id}, {"RewardId", id}, {"GetCnt", drawn["GetCnt"].Number() + 1}};
        answer["RewardPopup.Rewards"][std::uint64_t(index)] = give(call, prize.Row, index);
    }
    // The box changes only once it's empty, since && stops before changeBox otherwise. An empty
    // box without a successor gives false and stays as it is.
    answer["IsAutoReset"] = !countAll(prizes) && changeBox(call);
    TellRoadBox(call);
}

void resetBoxGacha(Call& call) {
    refuseOutsideOfEvent(call);
    // The flag was stored by the last TellRoadBox, and changeBox may still find that there's no
    // next box.
    if (!boxOf(call)["IsEnableReset"].Flag() || !changeBox(call)) throw Refusal();
    TellRoadBox(call);
}

void begin(const Owner& player, bool isRich) {
    if (isRich) Give(player, {CATE::VICTORY_ROAD_TICKET, 0, 0, 1280});
}

}    // namespace

void TellRoadBox(const Owner& player) {
    constexpr std::int64_t MOST_AT_ONCE = 10;
    const Value box = boxOf(player);
    // A player without a box starts with the first lap of group 1.
    if (!box["BoxGroupId"].Exists()) for (auto name : {"BoxGroupId", "LapForMst", "LapForDisp"}) box[name] = 1;
    const Rows row = rowOf(box);
    const auto prizes = prizesIn(box);
    const auto reset = engine::ToEnum<RESET_TYPE>(row.Text("reset_type"));
    const bool hasBest = std::ranges::any_of(prizes, [](auto& prize) { return Whole(prize.Row, "is_special"); });
    // With 38 in Num, a price of 5 and 40 prizes left it's 7, as the division drops the rest. The
    // price mustn't be 0.
    box["MultiCnt"] = std::min({MOST_AT_ONCE, box["Num"].Number() / Whole(row, "consume_num"), countAll(prizes)});
    // With SPECIAL the box may be changed once its special prizes are gone, as prizesIn leaves out
    // what is used up. A reset_type that isn't known matches neither case and gives false.
    box["IsEnableReset"] = reset == RESET_TYPE::ALWAYS || (reset == RESET_TYPE::SPECIAL && !hasBest);
}

const Beginning ROAD_BOXES_BEGINNING(begin);

const Commands ROAD_BOXES{
    {"mode.rtg2.DoBoxGacha", doBoxGacha},
    {"mode.rtg2.ResetBoxGacha", resetBoxGacha},
};

}    // namespace standin
