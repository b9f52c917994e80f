// What other screens need of the options, the explanations and the tutorial.
#pragma once

#include "client/Client.h"

namespace TutorialDataManager {

enum class TUTORIAL_FLAGS : std::uint64_t {
    NONE = 0,
    FLAG1 = 1,                                     // back from the tutorial match
    FLAG2 = 2,                                     // about to become a user
    FLAG3 = 4,                                     // past the bulk download
    FLAG4 = 8,                                     // the missions for beginners have been explained
};

// Reports a new player's first steps to the server, each once. It goes on when the server can't be reached.
Routine setTutorialFlags(TUTORIAL_FLAGS target);

}    // namespace TutorialDataManager

namespace OptionLanguageBaseObj {

std::uint32_t GetDefaultAnnouncerId();             // the commentator that the player has chosen, or that of the game's language

}    // namespace OptionLanguageBaseObj
