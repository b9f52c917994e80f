#include "standin/server/Mails.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

constexpr double BOX_DAYS = 30;

// Out of a group of chances, as often as they say. The same player draws the same in every run.
Reward draw(const Owner& owner, std::int64_t group) {
    std::vector<Reward> all;
    for (auto row = Table("MasterRewardProb"); row.Next();)
        if (std::int64_t(row.Number("reward_prob_group_id")) == group) all.resize(all.size() + std::size_t(row.Number("reward_prob_1")), ReadReward(row));
    if (all.empty()) throw Refusal();
    owner.Notes["Draws"] += 1;
    return all[std::size_t(owner.Notes["Draws"].Number()) * 7919 % all.size()];
}

// Gives so many draws, each so many times, and tells of them.
Data::Table drawAll(const Owner& owner, std::int64_t group, int draws, std::int64_t times) {
    Data::Table rewards;
    for (int i = 1; i <= draws; ++i) {
        Reward reward = draw(owner, group);
        rewards[std::to_string(i)] = WriteReward(reward, i);
        reward.Number *= times;
        Give(owner, reward);
    }
    return rewards;
}

void openMail(Call& call) {
    constexpr int PANELS = 6, DROPS = 13;
    const Value mail = call.User["Mails"][std::uint64_t(call.Params["UserMailId"].Number())], opened = call.Result["User.OpenMail"];
    if (!mail.Exists() || engine::DateTime::Parse(mail["ExpiryDt"].Text()) <= call.Now) throw Refusal();
    const Value content = mail["Reward"];
    const Reward reward{CATE(content["RewardCat1"].Number()), std::uint64_t(content["RewardCat2"].Number()), std::uint64_t(content["RewardCat3"].Number()),
                        content["RewardValue"].Number()};
    const auto id = std::int64_t(reward.Id);
    if (reward.Cate == CATE::SCRATCH_CARD) {
        const std::int64_t group = std::int64_t(FindRow("MasterScratchCard", "id", id).Number("reward_prob_group_id"));
        for (int card = 1; card <= reward.Number; ++card)
            opened["ScratchCardResults"][std::uint64_t(card)] =
                Data::Table{{"Index", card}, {"ScratchCardId", id}, {"Times", card + 1}, {"Rewards", drawAll(call, group, PANELS, card + 1)}};
    } else if (reward.Cate == CATE::KOZUCHI) {
        const auto mallet = FindRow("MasterKozuchi", "id", id);
        const int perTap = std::max(1, int(mallet.Number("num_per_tap")));
        opened["KozuchiResults.1"] = Data::Table{{"Index", 1}, {"KozuchiId", id}, {"TapNum", (DROPS + perTap - 1) / perTap},
                                                 {"Rewards", drawAll(call, std::int64_t(mallet.Number("reward_prob_group_id")), DROPS, 1)}};
    } else {
        opened["Reward"] = WriteReward(Give(call, reward));
    }
    mail.Remove();
}

void begin(const Owner& player, bool isRich) {
    if (!isRich) return;
    Post(player, {CATE::SCRATCH_CARD, 1, 0, 1}, "開幕のお祝い");
    Post(player, {CATE::SCRATCH_CARD, 2, 0, 2}, "スタジアム完成のお祝い");
    Post(player, {CATE::KOZUCHI, 1, 0, 1}, "打ち出の小づちが届きました");
}

}    // namespace

void Post(const Owner& player, const Reward& reward, const std::string& text) {
    const Value last = player.Notes["LastMail"];
    last += 1;
    const std::int64_t id = last.Number();
    player.User["Mails"][std::uint64_t(id)] = Data::Table{
        {"UserMailId", id}, {"Reward", WriteReward(reward)}, {"MailText", text}, {"ReceivedDt", player.Now.ToText()},
        {"ExpiryDt", player.Now.AddSeconds(BOX_DAYS * 24 * 3600).ToText()}};
}

const Beginning MAILS(begin);

const Commands MAIL{
    {"user.OpenMail", openMail},
};

}    // namespace standin
