// Messages from the match AI to playback. The parser makes them on the AI's thread and pushes them into the queue; there
// each waits for its time and is invoked on the main thread. From the push on the parser leaves it alone.
#pragma once

#include "client/match/playback/MatchPlaybackManager.h"

namespace match::playback::aiparser {

// Times are seconds of the match AI.
struct AIMessage {
    static constexpr double NO_KEY_FRAME = -1;

    double StartTime = 0;                          // it isn't invoked earlier
    double KeyFrameTime = NO_KEY_FRAME;            // the moment that it is about, such as the contact of a kick
    double EndTime = 0;                            // what it starts is over then

    AIMessage() = default;
    explicit AIMessage(double time) : StartTime(time), KeyFrameTime(time), EndTime(time) {}
    AIMessage(double start, double keyFrame, double end) : StartTime(start), KeyFrameTime(keyFrame), EndTime(end) {}
    virtual ~AIMessage() = default;

    bool HasKeyFrame() const { return KeyFrameTime != NO_KEY_FRAME; }
    virtual void Invoke(MatchPlaybackManager& man) = 0;
};

// Tells playback something at its time.
struct ActionAIMessage : AIMessage {
    using MessageHandler = std::function<void(double time, MatchPlaybackManager& man)>;
    MessageHandler Handler;

    ActionAIMessage(double time, MessageHandler handler) : AIMessage(time), Handler(std::move(handler)) {}
    void Invoke(MatchPlaybackManager& man) override { Handler(KeyFrameTime, man); }
};

// The same for the ball, if there is one.
struct ActionBallAIMessage : AIMessage {
    using MessageHandler = std::function<void(double time, BallController& ball)>;
    MessageHandler Handler;

    ActionBallAIMessage(double time, MessageHandler handler) : AIMessage(time), Handler(std::move(handler)) {}
    void Invoke(MatchPlaybackManager& man) override {
        if (BallController* ball = man.GetBallCtrl()) Handler(KeyFrameTime, *ball);
    }
};

// What one player does. Alone it does nothing and marks a moment, about which the queue moves his other messages.
struct PlayerAIMessage : AIMessage {
    match::PlayerID PlayerID;

    PlayerAIMessage(match::PlayerID player) : PlayerID(player) {}
    PlayerAIMessage(double time, match::PlayerID player) : AIMessage(time), PlayerID(player) {}
    PlayerAIMessage(double start, double keyFrame, double end, match::PlayerID player)
        : AIMessage(start, keyFrame, end), PlayerID(player) {}
    void Invoke(MatchPlaybackManager& man) override {}
};

// Asks a player for something, if he is on the pitch.
struct ActionPlayerAIMessage : PlayerAIMessage {
    using MessageHandler = std::function<void(const AIMessage& times, PlayerController& player, MatchPlaybackManager& man)>;
    MessageHandler Handler;

    ActionPlayerAIMessage(double time, match::PlayerID player, MessageHandler handler)
        : PlayerAIMessage(time, player), Handler(std::move(handler)) {}
    ActionPlayerAIMessage(double start, double keyFrame, double end, match::PlayerID player, MessageHandler handler)
        : PlayerAIMessage(start, keyFrame, end, player), Handler(std::move(handler)) {}
    void Invoke(MatchPlaybackManager& man) override {
        if (PlayerController* player = man.GetPlayerCtrl(PlayerID)) Handler(*this, *player, man);
    }
};

}    // namespace match::playback::aiparser
