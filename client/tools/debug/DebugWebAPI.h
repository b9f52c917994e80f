// Commands that test programs once sent around the game. They are switched off: what calls them still compiles, and goes on at once.
#pragma once

#include "client/net/Command.h"

namespace Qm::DebugWebAPI {

inline void Request(const Net::RequestData& data) {}
inline void RequestIf(const Net::RequestData& data, const std::function<bool()>& cond) {}
inline Routine Sync() { co_return; }
inline void CancelAll() {}
inline void GetMyInfo() {}
inline void CancelSuspendedMatch() {}
inline void ImportWorkJsonFile(const std::string& path) {}
inline void ImportWorkJsonString(const std::string& json) {}

}    // namespace Qm::DebugWebAPI
