// Plays the game as a player would, one step a line:
//
//     wait scene Title
//     tap StartButton
//     type Name Taro
//     see text "ようこそ"
//     back
//     shot title.png
//
// tests/play/README.md lists all steps.
#pragma once

#include "engine/object/World.h"

class PlayerHands;

class Player {
public:
    void Play(const std::string& file);
    bool HasEnded() const;                         // with the file, or at the line that failed
    bool HasFailed() const;                        // it has told what was on the screen

private:
    engine::Ref<PlayerHands> _hands;
};
