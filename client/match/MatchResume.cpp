#include "client/match/MatchResume.h"

#include "engine/device/Files.h"

namespace match::MatchResume {

bool Clear() { return std::filesystem::remove(engine::Files::DataFolder / "match_resume"); }

}    // namespace match::MatchResume
