// A new player's first steps, as the server hears of them.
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

// As rich in detail as the server finds this device able to show. False if it can't be asked; the player has been told then.
Answer<bool> ChooseGraphics();

}    // namespace TutorialDataManager
