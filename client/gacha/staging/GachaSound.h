// The sounds of a draw, by the names that its cut scenes call. Each is heard once for a card.
#pragma once

#include "client/Client.h"
#include "client/gacha/show/GachaConfig.h"

#include <map>

namespace gacha {

class GachaSound {
public:
    GachaSound();                                      // those of one card, or of many

    static Routine LoadVoices();                       // of the draw's commentator; without them nobody comments on it
    static void Dispose();                             // they are silent, and go
    void PlayByName(std::string_view name);
    void StopByName(std::string_view name);
    void SaveSoundsPlayed() { _soundsPlayedSaved = _soundsPlayed; }
    void LoadSoundsPlayed() { _soundsPlayed = _soundsPlayedSaved; }
    void SetEnabled(bool on) { _enabled = on; }

private:
    using Config = GachaSoundConfigs::GachaSoundConfig;
    using Played = std::map<const Config*, std::vector<int>>;

    const Config* find(std::string_view name) const;

    const GachaSoundConfigs& _config;
    bool _enabled = true;
    Played _soundsPlayed, _soundsPlayedSaved;          // with their instances
};

}    // namespace gacha
