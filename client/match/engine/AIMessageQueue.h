// Where messages from the match AI wait for their time: the only thing that its thread and playback share.
//
// The match AI may be 12 s ahead of playback, and no message is invoked until the match AI is 10 s past it: until then the
// parser may still move it. Times are seconds of the match AI.
#pragma once

#include "client/match/engine/AIMessage.h"
#include "client/match/engine/Deque.h"

#include <atomic>
#include <mutex>

namespace engine { class Worker; }

namespace match::playback::aiparser {

class AIMessageQueue {
public:
    static constexpr double KeepTime = 10, PrefetchTime = 12, MaxInvokeDeltaTime = 1;
    static constexpr double END = std::numeric_limits<float>::max();           // of a match whose messages are all invoked

    AIMessageQueue();

    // The match AI's thread. A player's message moves his earlier ones if they overlap.
    template <class Message> std::shared_ptr<Message> Push(std::shared_ptr<Message> message) {
        if constexpr (std::is_base_of_v<PlayerAIMessage, Message>) pushToPlayer(message, message->PlayerID);
        else pushToMatch(message);
        return message;
    }
    void Insert(std::shared_ptr<AIMessage> message);       // is invoked before all others
    std::shared_ptr<AIMessage> Peek(PlayerID player);      // his latest one
    void PushFenceToPlayers(double time);
    void SetFixedTime(double aiTime);              // nothing before it changes any more. Holds the thread while it's too far ahead
    void PushShiftTime(double aiTime, double shiftTime);   // playback will take so much longer there
    void ClearShiftTimes();
    void Close() { _isClosed = true; }             // the match is over: all that is left is due

    // The main thread.
    void SetPlaybackUpdateTime(double time) { SetPlaybackTime(time, false); }
    void SetPlaybackTime(double time, bool isFixed);
    double Invoke(MatchPlaybackManager& man);      // all that is due; gives the time up to which playback may go

    // Keeps messages from being invoked: for who changes one that was pushed.
    [[nodiscard]] std::unique_lock<std::recursive_mutex> Hold() { return std::unique_lock(_lock); }
    bool IsEmpty();
    void Halt();                                   // the match is left: nothing is invoked, nobody waits
    void SetWorker(engine::Worker* worker);        // the thread that is held; none: nobody waits

private:
    using Messages = Deque<std::shared_ptr<AIMessage>>;
    struct ShiftTime {
        double Time, LastTime;
    };

    void pushToPlayer(std::shared_ptr<AIMessage> message, PlayerID player);
    void pushToMatch(std::shared_ptr<AIMessage> message);
    void push(Messages& queue, std::shared_ptr<AIMessage> message, bool needCorrect);
    void invoke(Messages& queue, double end, MatchPlaybackManager& man);
    void change(const std::function<void()>& what);
    template <class Do> void each(Do what);        // the inserted ones, the players', the match's

    std::recursive_mutex _lock;                    // of the messages: one that is invoked may push
    std::mutex _timeLock;                          // of the clocks
    std::array<std::array<Messages, 18>, 2> _players;
    Messages _match, _inserted;
    std::vector<ShiftTime> _shiftTimes;
    double _totalShiftTime = 0, _fixedTime = 0, _playbackTime = 0, _invokedTime = 0;
    std::atomic<bool> _isHalted = false, _isClosed = false;
    engine::Worker* _worker = nullptr;
};

}    // namespace match::playback::aiparser
