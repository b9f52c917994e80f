// How an interrupted match stood, in a file of its own.
#pragma once

namespace match::MatchResume {

bool Clear();                                      // false if there was none

}    // namespace match::MatchResume
