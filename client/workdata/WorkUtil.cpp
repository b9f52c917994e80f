/*
 * Reads plain values out of nodes, such as texts and lists of numbers, works out values that grow
 * with time, and makes a node from JSON.
 */
#include "client/workdata/WorkUtil.h"

#include "client/framework/text/TextResources.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "engine/data/Json.h"

namespace Qm::WorkData::WorkUtil {

namespace {

auto valuesOf(const auto& nodes) {
    std::vector<decltype((*nodes.begin()).Value())> values;
    for (auto node : nodes) values.push_back(node.Value());
    return values;
}

}    // namespace

std::string GetDispStr(const Common::DispStringWork& dispStringWork) {
    const std::string& text = dispStringWork.Str();
    return text.empty() ? TextResources::GetText(dispStringWork.StrKey()) : text;
}

// Looks at the first place only; a missing deck reads as 0 there and counts as empty too.
bool IsEmptyDeck(const Common::DeckWork& deckWork) { return deckWork.Pos1UserCardId() == 0; }

std::vector<std::uint32_t> GetUintValues(const WorkNodeDic<Common::UintValueWork>& uintValues) {
    return valuesOf(uintValues);
}

std::vector<std::uint64_t> GetUlongValues(const WorkNodeDic<Common::UlongValueWork>& ulongValues) {
    return valuesOf(ulongValues);
}

// With value 3, interval 300 and max 5, 650 seconds add 2, and 1000 still give 5. The sum is a
// double, so it cannot wrap before the cap.
std::uint32_t GetNowValue(std::uint32_t value, DateTime lastUpdated, int interval, std::uint32_t max, DateTime at) {
    if (value >= max || at <= lastUpdated) return value;
    return std::uint32_t(std::min<double>(value + std::floor(at.SecondsSince(lastUpdated) / interval), max));
}

WorkNode LoadDebug(std::string_view json) {
    return WorkNode(std::make_shared<WorkTree>(ParseJson(json).As<Data::Table>()));
}

}    // namespace Qm::WorkData::WorkUtil
