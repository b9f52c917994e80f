/*
 * Keeps the modes by match type: ModeRow objects enter them, and ModeOf looks them up.
 */
#include "client/match/setup/MatchMode.h"

#include <map>

namespace MatchDataManager {

namespace {

// Built on first use, so a ModeRow constructed during static initialisation elsewhere finds it
// ready.
auto& all() { static std::map<CSDEF::MATCH::TYPE, MatchMode> modes; return modes; }

}    // namespace

ModeRow::ModeRow(MatchMode mode) {
    if (!all().emplace(mode.type, mode).second) throw std::logic_error("there are two modes " + std::string(engine::NameOf(mode.type)));
}

const MatchMode& ModeOf(CSDEF::MATCH::TYPE type) {
    static const MatchMode none;
    const auto found = all().find(type);
    return found == all().end() ? none : found->second;
}

}    // namespace MatchDataManager
