// The keys of scene options that several screens share.
#pragma once

namespace Qm::OptionNames {

inline constexpr char kFromEventShortcut[] = "fromEventShortcut";    // opened from the shortcut of an event

}    // namespace Qm::OptionNames
