/*
 * Picks what the commentators say next from a queue of wishes. Step ages the wishes, throws out
 * those that can't or needn't be spoken, and starts at most one sentence before it returns. The
 * sentence chosen for a wish stays with it, since Step may look at the same wish many times while
 * it waits.
 */
#include "client/match/presentation/Commentary.h"

namespace match::sound {

Commentary::Commentary(std::vector<MatchVoice> voices, Speaker speaker) : _voices(std::move(voices)), _speaker(std::move(speaker)) {}

const MatchVoice* Commentary::choose(Wish& wish) {
    if (wish.voice) return wish.voice;
    const auto fits = [&](const MatchVoice& voice) { return voice.Group == wish.group && &voice != _last && voice.CallRate > 0; };
    int total = 0;
    for (auto& voice : _voices) if (fits(voice)) total += voice.CallRate;
    if (!total) return nullptr;
    // Weighted draw: with rates 3 and 1 the total is 4, so 0 to 2 give the first voice and 3 the
    // second.
    int drawn = _speaker.Random(total);
    for (auto& voice : _voices)
        if (fits(voice) && (drawn -= voice.CallRate) < 0) return wish.voice = &voice;
    return nullptr;
}

// By what is being said right now. It's cut short for what is more important, if it may be.
bool Commentary::isHeldUp(const MatchVoice& next) {
    if (!_last || !_speaker.IsPlaying(_last->Label)) return false;
    if (_last->Priority <= next.Priority || !_last->AllowInterrupt()) return true;
    _speaker.Stop(_playback);
    return false;
}

void Commentary::Step(double seconds) {
    constexpr double LONGEST_WAIT = 10;            // for a change that isn't shown
    for (auto& wish : _queue) wish.age += seconds;
    while (!_queue.empty()) {
        const MatchVoice* next = choose(_queue.front());
        while (next && _queue.size() > 1) {
            const MatchVoice* after = choose(_queue[1]);
            // Two that may both be dropped don't wait for each other: the later one stays.
            if (after && !(next->AllowDrop() && after->AllowDrop())) break;
            if (!after || next->Priority < after->Priority) {
                _queue.erase(_queue.begin() + 1);
            } else {
                _queue.pop_front();
                next = after;
            }
        }
        if (!next) {
            _queue.pop_front();
            continue;
        }
        if (isHeldUp(*next)) {
            // A droppable sentence of 30 waits for another 30, but is given up while one of 20 is
            // spoken.
            if (!next->AllowDrop() || _last->Priority >= next->Priority) return;
            _queue.pop_front();
            continue;
        }
        if (next->Group.CategoryID == MEMBER_CHANGE && !_speaker.TakeMemberChange()) {
            // Until the change is shown, it keeps its place and is asked about again next step.
            if (_queue.front().age < LONGEST_WAIT) return;
            _queue.pop_front();
            continue;
        }
        if (const MatchVoice* after = _queue.size() > 1 ? choose(_queue[1]) : nullptr;
            after && after->Group.CategoryID != MEMBER_CHANGE && after->Priority < next->Priority && next->AllowInterrupt()) {
            _queue.pop_front();                        // it would be cut short at once
            continue;
        }
        _playback = _speaker.Play(next->Label);
        _last = next;
        _queue.pop_front();
        return;
    }
}

}    // namespace match::sound
