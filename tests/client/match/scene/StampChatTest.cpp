// Stamps that go through a real chat service: to the others in the match's room, and from them.
#include "client/match/playback/MatchEventMan.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/MatchStampManager.h"
#include "client/match/scene/MatchSyncManager.h"
#include "client/net/commands/User.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "tests/support/DataFolder.h"
#include "tests/support/MadeUpMatch.h"
#include "tests/support/WithServer.h"

#include <thread>

namespace {

// Runs a MatchStampManager against a chat server on the local machine and writes down, in one
// string, the stamps that the match's event hub reports. The fixture signs in, asks for the
// player's own data and sets the manager up for room 55; a test then runs Connect as a routine and
// waits in frames for its outcome. SharedRoom supplies the chat server and the settings that point
// to it, while plain StampChat has none and so shows the failing connection.
constexpr char DOMAIN[] = "chat.vmard.example";

struct StampChat : WithServer {
    DataFolder folder;
    MadeUpMatch match;
    Ref<Qm::MatchStampManager> stamps = NewObject("stamps")->Add<Qm::MatchStampManager>();
    Ref<Qm::MatchSyncManager> sync = NewObject("sync")->Add<Qm::MatchSyncManager>();
    std::string seen;
    // Holds what Listen returned. Declared after seen, so it is released first: the listener
    // appends to seen through this.
    std::shared_ptr<const void> counting;

    explicit StampChat(std::shared_ptr<standin::ChatServer> chat = {}) : WithServer({.Chat = chat}) {
        counting = match::MatchEventMan::GetInstance()->OnStampReceived.Listen([this](double time, match::UserID user, match::StampID stamp) {
            // The time is cut to a whole number, so stamp 5 of user 7 at 12.5 becomes "7:5@12 ".
            seen += std::to_string(user.ID) + ":" + std::to_string(stamp.ID) + "@" + std::to_string(int(time)) + " ";
        });
        SignIn();
        EXPECT_FALSE(Send(Qm::Net::User::GetMyInfo{}).HasError);               // brings the password for the chat
        stamps->SetUp("55");
    }
    ~StampChat() override { stamps->Release(); }

    // Gives up after 500 rounds of one frame and 20 ms, ten seconds at least. The sleep is needed
    // because the chat answers in real time, not in frames. A condition that already holds costs
    // no frame, and the last frame still counts because it is asked again after the loop.
    bool Comes(const std::function<bool()>& isSo) {
        for (int i = 0; i < 500 && !isSo(); ++i) {
            Frames(1);
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
        }
        return isSo();
    }
    static void tap(std::uint32_t stamp) { MatchScene::EventManager::GetInstance()->InvokeStampTapped(stamp); }
};

struct SharedRoom : StampChat {
    std::shared_ptr<standin::ChatServer> chat;

    // The process id in the folder's name keeps test processes that run side by side apart. Wait
    // is called before the base signs in.
    explicit SharedRoom(std::shared_ptr<standin::ChatServer> given = std::make_shared<standin::ChatServer>(std::filesystem::temp_directory_path() / ("vmard-stamps-" + std::to_string(getpid())), DOMAIN))
        : StampChat((given->Wait(), given)), chat(given) {
        auto& settings = Qm::Net::BuildSettings::Instance();
        settings.ChatDomain = DOMAIN;
        settings.ChatCertificates = chat->Certificate();
    }
    ~SharedRoom() override { std::filesystem::remove_all(std::filesystem::path(chat->Certificate()).parent_path()); }
};

}    // namespace

TEST_F(SharedRoom, StampsGoToTheOthersAndOnlyTheirOwnComeBack) {
    // His later stamp is well formed, so only this call keeps it out of seen.
    stamps->AddDisappear(9);
    // Becomes false when the routine ends, with or without a chat, so IsEnable has to be asked as
    // well.
    const Running connecting = stamps->Start(stamps->Connect());
    ASSERT_TRUE(Comes([&] { return !connecting; }));
    ASSERT_TRUE(stamps->IsEnable()) << Logged;

    std::string heard;
    const auto join = [&](const std::string& user) {
        auto member = std::make_unique<ChatConnection>(
            ChatConnection::Login{.host = "127.0.0.1", .port = chat->Port(), .user = user, .domain = DOMAIN, .password = chat->PasswordOf(user), .resource = "test", .certificates = chat->Certificate()},
            ChatConnection::Listener{.onMessage = [&](const auto& message) { heard += message.text; }});
        EXPECT_TRUE(Comes([&] { return member->IsReady(); }));
        member->Join(std::string("55@conference.") + DOMAIN, user);
        return member;
    };
    const auto other = join("7"), ignored = join("9");
    Frames(30);
    tap(3), tap(4);                                    // too fast: one counts
    const std::string own = std::to_string(Qm::WorkData::Work::User().UserId());
    ASSERT_TRUE(Comes([&] { return heard.find(R"({"type":"stamp","userId":")" + own + R"(","stampId":"3","time":")") != heard.npos; })) << heard;
    EXPECT_EQ(seen.find(own + ":3@"), 0U);
    // One '@' for each stamp: the second tap was dropped, and the first wasn't counted again on
    // its way back from the room.
    EXPECT_EQ(std::ranges::count(seen, '@'), 1) << seen;
    EXPECT_EQ(heard.find("\"4\""), heard.npos);

    seen.clear();
    ignored->SayInRoom(R"({"type":"stamp","userId":"9","stampId":"1","time":"1"})");
    // The valid message comes last, so once it is seen the broken ones before it have been passed
    // over: bad JSON, an array, another type, a sender who names user 8, times that are no number
    // or too large, and a negative stamp. Plain numbers are taken as well as strings.
    for (const char* text : {"{", "[]", R"({"type":"join","userId":"7","stampId":"1","time":"1"})", R"({"type":"stamp","userId":"8","stampId":"1","time":"1"})",
                             R"({"type":"stamp","userId":"7","stampId":"1","time":"nan"})", R"({"type":"stamp","userId":"7","stampId":"1","time":"1e30"})",
                             R"({"type":"stamp","userId":"7","stampId":-1,"time":1})", R"({"type":"stamp","userId":7,"stampId":5,"time":12.5})"})
        other->SayInRoom(text);
    ASSERT_TRUE(Comes([&] { return !seen.empty(); }));
    Frames(30);
    EXPECT_EQ(seen, "7:5@12 ");
}

TEST_F(StampChat, WithoutAChatTheMatchGoesOnWithoutStamps) {
    bool isDisabled = false;
    const auto hearing = match::MatchEventMan::GetInstance()->OnStampSendDisabled.Listen([&] { isDisabled = true; });
    const Running connecting = stamps->Start(stamps->Connect());
    ASSERT_TRUE(Comes([&] { return !connecting; }));
    EXPECT_TRUE(isDisabled);
    // The test does nothing to sync itself; the failed chat connection alone marks it as failed.
    EXPECT_TRUE(sync->IsSycFailed());
    tap(3);
    Frames(5);
    EXPECT_EQ(seen, "");
}
