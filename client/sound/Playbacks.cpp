/*
 * Hands out playbacks from an idle pool and keeps the live ones in the order they were taken, so
 * searching from the back finds the newest.
 */
#include "client/sound/Playbacks.h"

#include <ranges>

namespace Tonvi {

constexpr std::size_t MOST_IDLE = 1000;    // a damaged sound table may ask for any number

AudioInstance* Playbacks::Find(int id) const {
    for (auto& playback : _live) if (playback->Id == id) return playback.get();
    return nullptr;
}

AudioInstance* Playbacks::Newest(const AudioPlayer& label) const {
    for (auto& playback : _live | std::views::reverse) if (playback->Player == &label) return playback.get();
    return nullptr;
}

int Playbacks::CountPlaying(const AudioPlayer& label) const {
    return int(std::ranges::count_if(_live, [&](auto& each) { return each->Player == &label && !each->IsStopping(); }));
}

AudioInstance& Playbacks::Take(AudioPlayer& label) {
    if (_idle.empty()) Reserve(1);
    AudioInstance& playback = *_live.emplace_back(std::move(_idle.back()));
    _idle.pop_back();
    playback.Player = &label;
    playback.Id = nextId;
    // Signed overflow is undefined, so ids go on from the smallest int after the largest; the
    // error id is passed over.
    nextId = nextId == std::numeric_limits<int>::max() ? std::numeric_limits<int>::min() : nextId + 1;
    if (nextId == AudioDefine::INSTANCE_ID_ERROR) nextId++;
    return playback;
}

void Playbacks::Recount() {
    for (auto& playback : _live) if (playback->IsStopping()) playback->IsCounted = false;
}

void Playbacks::Reserve(int count) {
    while (count-- > 0 && _idle.size() < MOST_IDLE) _idle.push_back(std::make_unique<AudioInstance>());
    // Both lists get room for every playback there is, so moving one from list to list needs no
    // new memory.
    _live.reserve(_live.size() + _idle.size());
    _idle.reserve(_live.capacity());
}

}    // namespace Tonvi
