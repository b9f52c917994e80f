#pragma once

#include "client/Client.h"
#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Common { struct DeckWork; struct DispStringWork; struct UintValueWork; struct UlongValueWork; }

namespace WorkUtil {

std::string GetDispStr(const Common::DispStringWork& dispStringWork);
bool IsEmptyDeck(const Common::DeckWork& deckWork);
std::vector<std::uint32_t> GetUintValues(const WorkNodeDic<Common::UintValueWork>& uintValues);
std::vector<std::uint64_t> GetUlongValues(const WorkNodeDic<Common::UlongValueWork>& ulongValues);

// A value that grows by 1 in every whole interval (in seconds) since the server told it, up to the most. One that was
// higher stays.
std::uint32_t GetNowValue(std::uint32_t value, DateTime lastUpdated, int interval, std::uint32_t max, DateTime at);

// How long to wait between two polls, in seconds. The server may forget to say.
constexpr std::uint32_t GetPollingSec(std::uint32_t intervalSec) { return std::max(intervalSec, 1u); }

// A node over a JSON object of its own, such as a card that stands in a table as text.
WorkNode LoadDebug(std::string_view json);
template <class T> T LoadDebug(std::string_view json) { return T{LoadDebug(json)}; }

}    // namespace WorkUtil

}    // namespace Qm::WorkData
