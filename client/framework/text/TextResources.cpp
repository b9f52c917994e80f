/*
 * Hashes a text id and looks the number up in the master data; an empty id gives an empty text or
 * false without a lookup.
 */
#include "client/framework/text/TextResources.h"

#include "client/master/Master.h"

namespace Qm::TextResources {

// Ids are plain ASCII, so bytes and UTF-16 units are the same.
std::int32_t HashOf(std::string_view key) {
    // Unsigned, so that long keys wrap around with a defined result; "AB" gives 65 * 31 + 66 =
    // 2081.
    std::uint32_t hash = 0;
    for (unsigned char unit : key) hash = hash * 31 + unit;
    return std::int32_t(hash);
}

std::string GetText(std::string_view key, bool useBundle) {
    return key.empty() ? "" : Master::FindText(HashOf(key), useBundle);
}

std::string GetBundleText(std::string_view key) { return GetText(key, true); }

bool IsExistKey(std::string_view key, bool useBundle) { return !key.empty() && Master::HasText(HashOf(key), useBundle); }
bool IsExistBundleKey(std::string_view key) { return IsExistKey(key, true); }

}    // namespace Qm::TextResources
