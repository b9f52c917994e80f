#include "client/home/MailBoxUtil.h"

#include "client/common/DrxCommon.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/text/TextResources.h"
#include "engine/text/Format.h"

namespace MailBoxUtil {

NameAndNum GetMailNameAndNumText(CSDEF::REWARD::CATE cat1, std::uint32_t cat2, std::uint32_t cat3, std::uint32_t num) {
    std::string name = DrxCommon::GetRewardName(cat1, cat2, cat3, 0);
    if (cat1 == CSDEF::REWARD::CATE::FORMATION) name = engine::Format(Qm::TextResources::GetText("TXT_MB__00035"), name);
    const bool isCounted = Qm::ItemUtil::GetRewardHaveNum(cat1, cat2, cat3).isCounted;
    return {name, isCounted ? "x" + std::to_string(num) : ""};
}

std::string FillIn(const std::string& text, const std::string& args) {
    if (DrxCommon::IsNullOrWhiteSpace(args)) return text;
    std::vector<std::string> pieces{""};
    for (char letter : args)
        if (letter == ',') pieces.emplace_back();
        else pieces.back() += letter;
    const std::vector<engine::FormatValue> values(pieces.begin(), pieces.end());
    return engine::FormatAll(text, values.data(), values.size());
}

}    // namespace MailBoxUtil
