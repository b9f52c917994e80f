#include "client/master/Master.h"

namespace Qm::Master {

std::string FindText(std::int32_t, bool) { return ""; }
bool HasText(std::int32_t, bool) { return false; }
engine::Color TeamColor(std::uint32_t) { return {}; }

}    // namespace Qm::Master
