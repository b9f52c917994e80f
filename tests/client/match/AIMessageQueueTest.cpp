/*
 * Checks how the queue fits a player's messages together in time and when it carries them out.
 * Pushing a message may change the times of those already queued, which the first test sees
 * through the shared pointers that Push returns. The second drives the queue by hand: SetFixedTime
 * says how far the match AI has come, and Invoke runs what is due and returns the time reached.
 */
#include "client/match/engine/AIMessageQueue.h"

using namespace match;
using namespace match::playback;
using namespace match::playback::aiparser;

namespace {

constexpr PlayerID PLAYER{defines::Side::Away, 3};

// Playback that nobody sees.
struct Man : MatchPlaybackManager {};

// Without a key frame a message is a mere move, which gives way to a kick.
auto Move(double start, double end) { return std::make_shared<PlayerAIMessage>(start, AIMessage::NO_KEY_FRAME, end, PLAYER); }

}    // namespace

TEST(AIMessageQueue, MovesMakeRoomForAKick) {
    AIMessageQueue queue;
    const auto first = queue.Push(Move(10, 12)), late = queue.Push(Move(11.5, 13)), inner = queue.Push(Move(12.5, 12.7));
    EXPECT_EQ(late->StartTime, 12);                // a move waits for the one before it
    EXPECT_EQ(inner->EndTime, 13);

    // The kick begins at 12.5 while late lasts from 12 to 13, so late is moved back by 0.5, and
    // first in turn from its end at 12 to 11.5.
    const auto kick = queue.Push(std::make_shared<PlayerAIMessage>(12.5, 13, 13.5, PLAYER));
    EXPECT_EQ(late->EndTime, 12.5);                // both are slid forward, keeping their lengths
    EXPECT_EQ(late->StartTime, 11.5);
    EXPECT_EQ(first->EndTime, 11.5);
    const auto next = queue.Push(std::make_shared<PlayerAIMessage>(13, 14, 14.5, PLAYER));
    EXPECT_EQ(kick->KeyFrameTime, 13);
    // The first kick wants 0.5 after its contact and the second 1 before its own, but only 1 lies
    // between the contacts, 13 and 14. The first gets 0.5 of 1.5, a third.
    EXPECT_NEAR(kick->EndTime, 13 + 1 / 3.0, 1e-9);    // two kicks share the time between their contacts
    EXPECT_EQ(next->StartTime, kick->EndTime);
}

TEST(AIMessageQueue, MessagesAreInvokedTenSecondsBehindTheMatchAI) {
    AIMessageQueue queue;
    Man man;
    std::string told;
    const auto tell = [&](double time, char what) {
        queue.Push(std::make_shared<ActionAIMessage>(time, [&told, what](double, auto&) {
            if (what == '!') throw std::runtime_error("a faulty one is left out");
            told += what;
        }));
    };
    EXPECT_TRUE(queue.IsEmpty());
    tell(0.5, 'a'), tell(0.6, '!'), tell(0.7, 'b'), tell(5, 'c'), tell(40, 'd');
    queue.SetFixedTime(9);
    EXPECT_EQ(queue.Invoke(man), 0);
    queue.SetFixedTime(30);
    // The AI is at 30, so messages up to 20 are due, but one call goes only a second past the
    // oldest: 0.5 + 1 = 1.5. Next comes 5 + 1 = 6, and then 20, as the last message waits at 40.
    EXPECT_EQ(queue.Invoke(man), 1.5);             // no more than a second past the oldest
    EXPECT_EQ(told, "ab");
    EXPECT_EQ(queue.Invoke(man), 6);
    EXPECT_EQ(told, "abc");
    EXPECT_EQ(queue.Invoke(man), 20);
    // Once closed, the queue no longer keeps its distance and hands out the rest.
    queue.Close();
    EXPECT_EQ(queue.Invoke(man), AIMessageQueue::END);
    EXPECT_EQ(told, "abcd");
}
