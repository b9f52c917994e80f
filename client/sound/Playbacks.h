#pragma once

#include "client/sound/AudioInstance.h"

#include <memory>
#include <vector>

namespace Tonvi {

// All playbacks: those that are live, the oldest first, and idle ones for the next sounds. A playback that has stopped is
// live until the next frame.
class Playbacks {
public:
    using Item = std::unique_ptr<AudioInstance>;

    auto begin() const { return _live.begin(); }
    auto end() const { return _live.end(); }
    AudioInstance* Find(int id) const;
    AudioInstance* Newest(const AudioPlayer& label) const;
    int CountPlaying(const AudioPlayer& label) const;    // prepared and paused ones, too

    AudioInstance& Take(AudioPlayer& label);
    void Recount();                                      // what fades out to stop leaves its category
    void Release(auto&& isOver) {
        for (Item& playback : _live) {
            if (!isOver(*playback)) continue;
            playback->Release();
            _idle.push_back(std::move(playback));
        }
        std::erase(_live, nullptr);
    }

    void Reserve(int count);                             // that many more can start without further ado
    void DropIdle() { _idle.clear(); }

private:
    std::vector<Item> _live, _idle;
    static inline int nextId = 1;                        // old ids stay unknown, whatever is started anew
};

}    // namespace Tonvi
