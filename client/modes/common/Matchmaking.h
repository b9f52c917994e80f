// How players who want to meet are brought together: one enters, and then the server is asked until it has found somebody or the
// player has had enough. The modes differ in what they send.
#pragma once

#include "client/net/CommandResult.h"
#include "client/workdata/enums/Uniform.h"
#include "engine/text/DateTime.h"

#include <optional>

namespace Matchmaking {

using Qm::Net::CommandResult;

struct Way {
    bool isTournament = false;
    Answer<CommandResult> (*enter)(std::uint32_t deckId, CSDEF::UNIFORM::SIDE side) = nullptr;
    std::optional<DateTime> (*refusedUntil)() = nullptr;       // the last reply says so: then it is tried again
    Answer<CommandResult> (*poll)() = nullptr;
    bool (*hasFailed)() = nullptr;                             // nobody will come any more
    Answer<CommandResult> (*cancel)() = nullptr;
    std::uint32_t (*interval)() = nullptr;                     // between two questions, in seconds
    std::uint32_t (*patience)() = nullptr;                     // for all of them; 0: no limit
};

// FOUND: the work data has the started match. NOBODY: the player has to be told. LEFT: he knows.
enum class Outcome { FOUND, NOBODY, LEFT };
Answer<Outcome> Search(Way way, std::uint32_t deckId, CSDEF::UNIFORM::SIDE side);

}    // namespace Matchmaking
