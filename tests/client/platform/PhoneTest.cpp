/*
 * Tests how a link that opens the game is taken apart, and when planned notices ring. The notices
 * run on a driven clock and frames, so hours can pass without waiting.
 */
#include "client/platform/Platform.h"
#include "client/platform/PushNotification.h"
#include "engine/device/Clock.h"
#include "tests/engine/InWorld.h"

namespace {

TEST(Links, InviteToAFriendsRoomOnce) {
    const auto codeOf = [](std::string link) {
        // Without this, a link that has no code could return the code of the one before it.
        IntentPlugin::ClearRoomFriend();
        IntentPlugin::Launch(std::move(link));
        return IntentPlugin::GetRoomFriend();
    };
    EXPECT_EQ(codeOf("jp.orvane.vmard://room_friend=123456"), "123456");
    EXPECT_EQ(codeOf("jp.orvane.vmard://room_friend=12=34"), "");
    EXPECT_EQ(codeOf("jp.orvane.vmard://linked?code=9"), "");
    // A link that is no invitation is kept whole until it is cleared.
    EXPECT_EQ(IntentPlugin::GetInitializeUrl(), "jp.orvane.vmard://linked?code=9");
    IntentPlugin::ClearInitializeUrl();
    EXPECT_EQ(IntentPlugin::GetInitializeUrl(), "");
}

TEST_F(InWorld, NoticesRingAfterTheirTimeAndOneTakesTheOthersPlace) {
    Clock::Drive(DateTime(2026, 4, 1, 3));
    const auto phone = PushNotification::Instance();
    std::vector<std::string> heard;
    phone->SetReceiver({phone, [&](const std::string& text) { heard.push_back(text); }});
    // The same number replaces: 1 is then due after 2 seconds, so 90 frames, 1.5 seconds, stay
    // silent and 60 more reach it. Removing the unknown 3 does nothing.
    phone->LocalPushRegister(1, 1, "", "early");
    phone->LocalPushRegister(1, 2, "", "said \"late\"");
    phone->LocalPushRegister(2, 1, "", "taken back");
    phone->LocalPushRemove(2);
    phone->LocalPushRemove(3);
    for (int frame = 0; frame < 90; ++frame) world.Frame(1 / 60.);
    EXPECT_TRUE(heard.empty());
    for (int frame = 0; frame < 60; ++frame) world.Frame(1 / 60.);
    EXPECT_EQ(heard, std::vector<std::string>{R"({"function":"Push","return":0,"result":"said \"late\""})"});
    phone->LocalPushRegister(1, 3600, "", "over by the time when the machine wakes");
    phone->LocalPushRegister(2, 7210, "", "still to come");
    // Jumps past the first notice, which is dropped unheard. The second has 10 seconds left and
    // rings within the 660 frames, 11 seconds.
    Clock::Drive(Clock::UtcNow().AddSeconds(7200));
    for (int frame = 0; frame < 660; ++frame) world.Frame(1 / 60.);
    EXPECT_EQ(heard.size(), 2u);
    EXPECT_NE(heard.back().find("still to come"), std::string::npos);
    EXPECT_TRUE(phone->Pending.empty());
    phone->OnMessageReceived({{"title", "no message"}});
    EXPECT_EQ(heard.size(), 2u);
    Clock::Release();
}

}    // namespace
