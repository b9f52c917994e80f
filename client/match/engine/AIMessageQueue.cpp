/*
 * Keeps messages in rings for the players, the match and inserted ones, and releases them to
 * playback in short slices of time. The pushing thread adds at the back, where a player's earlier
 * messages make room, and SetFixedTime then tells Invoke how far it may go and holds that thread
 * if it's too far ahead. SetPlaybackTime lets it go on. _lock guards the rings and _timeLock the
 * clocks; the methods here don't take one while they hold the other.
 */
#include "client/match/engine/AIMessageQueue.h"

#include "engine/routine/Worker.h"

namespace match::playback::aiparser {

namespace {

// Stands at the front of each queue, where the last window ended. Doing nothing, it bounds how far messages are moved.
struct Fence : AIMessage {
    explicit Fence(double time) : AIMessage(time) {}
    void Invoke(MatchPlaybackManager&) override {}
};

// Slides a player's earlier moves forward in time so that they end where the new message starts. Moments that messages
// are about never move.
void correct(Deque<std::shared_ptr<AIMessage>>& queue, AIMessage& message) {
    int anchor = -1;
    bool overlaps = false;
    // Goes back from the newest message. anchor ends at the one that bounds the move: a key frame,
    // a message that ends early enough, or the front of the queue. An empty queue leaves overlaps
    // false.
    for (int i = queue.Count() - 1; i >= 0; i--) {
        AIMessage& earlier = *queue[i];
        anchor = i;
        if (earlier.HasKeyFrame() && message.HasKeyFrame() && earlier.KeyFrameTime > message.KeyFrameTime) break;
        if (earlier.EndTime <= message.StartTime) break;
        // A message without a key frame yields instead: after one that ends at 12, a message from
        // 10 to 11 becomes 12 to 12, and one from 10 to 15 becomes 12 to 15.
        if (!message.HasKeyFrame()) {
            message.StartTime = earlier.EndTime;
            message.EndTime = std::max(message.EndTime, earlier.EndTime);
            return;
        }
        overlaps = true;
        if (earlier.HasKeyFrame()) break;
    }
    if (!overlaps) return;

    AIMessage& last = *queue[anchor];
    double limit = last.StartTime;
    if (last.HasKeyFrame()) {                      // the time between the two moments is shared by their lengths
        const double after = last.EndTime - last.KeyFrameTime, both = after + message.KeyFrameTime - message.StartTime;
        // With an earlier key frame at 10 and end at 16, and a new start at 14 and key frame at
        // 16, after is 6 and both is 8, so split is 10 + 6 x 6 / 8 = 14.5. The middle is for
        // lengths of zero, which can't be divided by.
        const double split = both > 0 ? last.KeyFrameTime + (message.KeyFrameTime - last.KeyFrameTime) * after / both
                                      : (last.KeyFrameTime + message.KeyFrameTime) / 2;
        last.EndTime = std::min(last.EndTime, split);
        message.StartTime = std::max(message.StartTime, split);
        limit = last.EndTime;
    }
    const AIMessage* next = &message;
    // Each message is made to end where the next begins, and one that would start before limit
    // shrinks to nothing there. With limit 4 and a new start of 6, 8 to 10 becomes 4 to 6, then 7
    // to 8 becomes 4 to 4.
    for (int i = queue.Count() - 1; i > anchor; i--) {
        AIMessage& earlier = *queue[i];
        const double shift = earlier.EndTime - next->StartTime;
        if (earlier.StartTime - shift < limit) earlier.StartTime = earlier.EndTime = limit;
        else earlier.StartTime -= shift, earlier.EndTime -= shift;
        next = &earlier;
    }
    last.EndTime = std::min(last.EndTime, next->StartTime);
}

}    // namespace

template <class Do> void AIMessageQueue::each(Do what) {
    what(_inserted);
    for (auto& side : _players)
        for (auto& queue : side) what(queue);
    what(_match);
}

AIMessageQueue::AIMessageQueue() {
    each([&](Messages& queue) {
        queue.SetCapacity(&queue == &_match ? 2880 : 360);
        queue.PushFirst(std::make_shared<Fence>(0));
    });
}

void AIMessageQueue::pushToPlayer(std::shared_ptr<AIMessage> message, PlayerID player) {
    push(_players[std::size_t(player.Side)].at(std::size_t(player.No)), std::move(message), true);
}

void AIMessageQueue::pushToMatch(std::shared_ptr<AIMessage> message) { push(_match, std::move(message), false); }
void AIMessageQueue::Insert(std::shared_ptr<AIMessage> message) { push(_inserted, std::move(message), false); }

void AIMessageQueue::push(Messages& queue, std::shared_ptr<AIMessage> message, bool needCorrect) {
    std::lock_guard hold(_lock);
    message->StartTime = std::max(message->StartTime, 0.0);
    if (needCorrect) correct(queue, *message);
    queue.PushLast(std::move(message));
}

// May give a Fence, since Invoke and PushFenceToPlayers leave them in the queues.
std::shared_ptr<AIMessage> AIMessageQueue::Peek(PlayerID player) {
    std::lock_guard hold(_lock);
    auto& queue = _players[std::size_t(player.Side)].at(std::size_t(player.No));
    return queue.Count() ? queue.Last() : nullptr;
}

void AIMessageQueue::PushFenceToPlayers(double time) {
    for (auto& side : _players)
        for (auto& queue : side) push(queue, std::make_shared<Fence>(time), true);
}

void AIMessageQueue::SetFixedTime(double aiTime) {
    {
        std::lock_guard hold(_timeLock);
        _fixedTime = aiTime;
    }
    // The lock above is released first, since the condition takes the same mutex, which isn't
    // recursive. With playback at 30 and 3 s of shifts, the thread goes on up to 45.
    if (_worker) _worker->RestUntil([&] {
        std::lock_guard hold(_timeLock);
        return _isHalted || aiTime <= _playbackTime + PrefetchTime + std::max(0.0, _totalShiftTime);
    });
}

void AIMessageQueue::PushShiftTime(double aiTime, double shiftTime) {
    std::lock_guard hold(_timeLock);
    // Entries should come in rising order of aiTime, since SetPlaybackTime drops them from the
    // front and stops at the first that isn't past.
    _shiftTimes.push_back({shiftTime, aiTime});
    _totalShiftTime += shiftTime;
}

void AIMessageQueue::ClearShiftTimes() {
    std::lock_guard hold(_timeLock);
    _shiftTimes.clear();
    _totalShiftTime = 0;
}

void AIMessageQueue::change(const std::function<void()>& what) {
    const auto locked = [&] {
        std::lock_guard hold(_timeLock);
        what();
    };
    if (_worker) _worker->Change(locked);
    else locked();
}

void AIMessageQueue::SetPlaybackTime(double time, bool isFixed) {
    change([&] {
        _playbackTime = std::max(_playbackTime, time);
        while (isFixed && !_shiftTimes.empty() && _shiftTimes.front().LastTime <= time) {
            _totalShiftTime -= _shiftTimes.front().Time;
            _shiftTimes.erase(_shiftTimes.begin());
        }
    });
}

double AIMessageQueue::Invoke(MatchPlaybackManager& man) {
    double end;
    {
        std::lock_guard hold(_timeLock);
        end = std::max(_fixedTime - KeepTime, 0.0);
    }
    std::lock_guard hold(_lock);
    double oldest = END;
    each([&](Messages& queue) {
        for (int i = 1; i < queue.Count(); i++) {
            if (queue[i]->StartTime < _invokedTime) continue;
            oldest = std::min(oldest, queue[i]->StartTime);
            break;
        }
    });
    // Goes at most MaxInvokeDeltaTime past the next start, yet skips quiet time: with 20 invoked,
    // the next start at 25 and 40 allowed, end is 26.
    end = std::min(end, std::max(oldest, _invokedTime) + MaxInvokeDeltaTime);
    each([&](Messages& queue) { invoke(queue, end, man); });
    _invokedTime = end;
    return _isClosed ? END : end;
}

void AIMessageQueue::invoke(Messages& queue, double end, MatchPlaybackManager& man) {
    bool hasTaken = false;
    while (!_isHalted && queue.Count() && (_isClosed || queue.First()->StartTime < end)) {
        // Taken out before it runs, since it may push to this very queue.
        const auto message = queue.PopFirst();
        hasTaken = true;
        try { message->Invoke(man); } catch (...) { engine::LogError({}, "match message"); }
    }
    if (hasTaken && !_isHalted) queue.PushFirst(std::make_shared<Fence>(end));
}

bool AIMessageQueue::IsEmpty() {
    std::lock_guard hold(_lock);
    bool isEmpty = true;
    // The fence at the front counts as one, so a single message still means empty.
    each([&](Messages& queue) { isEmpty &= queue.Count() <= 1; });
    return isEmpty;
}

void AIMessageQueue::Halt() {
    change([&] { _isHalted = true; });
}

void AIMessageQueue::SetWorker(engine::Worker* worker) { _worker = worker; }

}    // namespace match::playback::aiparser
