/*
 * Works out which reward a mail carries and writes rewards as text. RewardOf turns a mail into
 * RewardData, which GetMailNameAndNumText splits into name and number and GetLines joins again,
 * one line for each reward. FillIn is apart from that and puts arguments into a text. Nothing is
 * kept between calls.
 */
#include "client/home/MailBoxUtil.h"

#include "client/common/DrxCommon.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

using EventCommon::RewardData;

namespace MailBoxUtil {

std::optional<RewardData> RewardOf(const Qm::WorkData::User::MailWork& mail) {
    const auto reward = mail.Reward();
    const bool hasMaster = Qm::MasterData::Reward.Exists(mail.RewardId());
    // A reward of category NONE gives way to the row in the tables, but is returned as it is when
    // there's no such row.
    if (reward.Exists() && (reward.RewardCat1() != EventCommon::CATE::NONE || !hasMaster)) return RewardData::Of(reward);
    if (!mail.RewardId()) return {};
    return RewardData::Of(Qm::MasterData::Reward[mail.RewardId()]);
}

NameAndNum GetMailNameAndNumText(const RewardData& reward) {
    std::string name = DrxCommon::GetRewardName(reward.Cat1, reward.Cat2, reward.Cat3, 0);
    if (reward.Cat1 == EventCommon::CATE::FORMATION) name = engine::Format(Qm::TextResources::GetText("TXT_MB__00035"), name);
    const bool isCounted = Qm::ItemUtil::GetRewardHaveNum(reward.Cat1, reward.Cat2, reward.Cat3).isCounted;
    return {name, isCounted ? "x" + std::to_string(reward.Num) : ""};
}

std::vector<std::string> GetLines(const std::vector<RewardData>& rewards) {
    std::vector<std::string> lines;
    for (auto& reward : rewards) {
        const auto [name, num] = GetMailNameAndNumText(reward);
        // No space comes between: "Ball" and "x3" become "Ballx3".
        lines.push_back(name + num);
    }
    return lines;
}

std::string FillIn(const std::string& text, const std::string& args) {
    if (DrxCommon::IsNullOrWhiteSpace(args)) return text;
    // One empty piece to begin with, so that back() has something to add to. Nothing is trimmed or
    // dropped: "a,,b" gives "a", "" and "b", so later values keep their numbers.
    std::vector<std::string> pieces{""};
    for (char letter : args)
        if (letter == ',') pieces.emplace_back();
        else pieces.back() += letter;
    const std::vector<engine::FormatValue> values(pieces.begin(), pieces.end());
    return engine::FormatAll(text, values.data(), values.size());
}

}    // namespace MailBoxUtil
