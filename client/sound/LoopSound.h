// Sounds for as long as it is there, also in a routine that is cut off.
#pragma once

#include "client/sound/Sound.h"

class LoopSound {
public:
    explicit LoopSound(const char* label, float delay = -1) : _id(label ? Tonvi::AudioManager::Play(label, delay) : 0) {}       // none: silence
    LoopSound(const LoopSound&) = delete;
    ~LoopSound() { if (_id) Tonvi::AudioManager::Stop(_id); }

private:
    int _id;
};
