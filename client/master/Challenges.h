// What a challenge of an event asks for, as players read it.
#pragma once

#include "client/Client.h"

#include <string>

namespace Qm {

struct MasterCmChallenge;
struct MasterJwChallenge;
struct MasterRivalMatchChallenge;

std::string ChallengeText(const MasterCmChallenge& challenge);
std::string ChallengeText(const MasterJwChallenge& challenge);
std::string ChallengeText(const MasterRivalMatchChallenge& challenge);

}    // namespace Qm
