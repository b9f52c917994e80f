// Plays a film that the game has downloaded, on the MoviePlayer and MovieDisplay beside it, as loud as the player likes music.
//
//     if (co_await _movie->Fetch("packdata/announce/movie/cup", "cup")) co_await _movie->PlayOnce();
#pragma once

#include "client/Client.h"
#include "engine/device/MoviePlayer.h"

#include <filesystem>

namespace engine { class MovieDisplay; }

class BundleMovie : public Component {
    COMPONENT(BundleMovie, Component)

    std::filesystem::path _file;                       // players play files
    bool _isPlaying = false, _repeats = false;

    void OnCreated() override;
    void OnDestroyed() override { Dispose(); }
    Ref<MoviePlayer> player() const { return Owner()->Get<MoviePlayer>(); }
    void show(bool on);
    void onReport(MoviePlayer::Report report);

public:
    Answer<bool> Fetch(std::string bundle, std::string asset);    // false: there is no such film, or no room for it
    void Play(bool repeats);
    Routine PlayOnce();                                // to its end; one that can't be played has none
    void Dispose();                                    // and its file
};
