// Members of a room, each with a connection of his own, and a real chat service.
#include "client/net/BuildSettings.h"
#include "client/platform/XmppPlugin.h"
#include "standin/server/ChatServer.h"
#include "tests/engine/InWorld.h"

#include <csignal>
#include <thread>

#include <poll.h>
#include <unistd.h>

namespace {

// Gives each test a server of its own. The folder is declared before the server, which is built
// from it, and carries the process number so that runs side by side do not share one.
struct Chat : InWorld {
    static constexpr char DOMAIN[] = "chat.vmard.example", ROOM[] = "match5@conference.chat.vmard.example";
    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("vmard-chat-" + std::to_string(getpid()));
    standin::ChatServer server{folder, DOMAIN};
    std::string heard;

    void SetUp() override {
        InWorld::SetUp();
        server.Wait();
        auto& settings = Qm::Net::BuildSettings::Instance();
        settings.ChatPort = server.Port();
        settings.ChatCertificates = server.Certificate();
    }
    void TearDown() override {
        // XmppPlugin is used through static calls and outlives the fixture, so its connection is
        // ended here, before the settings and the world go away.
        XmppPlugin::disconnect();
        Qm::Net::BuildSettings::Instance() = {};
        std::filesystem::remove_all(folder);
        InWorld::TearDown();
    }
    // The server works in real time and the client in frames, so each round does one frame and
    // sleeps 20 ms; 10 seconds are 500 rounds. isSo is asked again after the loop, so it must have
    // no side effects.
    bool Comes(const std::function<bool()>& isSo, int seconds = 10) {
        for (int i = 0; i < seconds * 50 && !isSo(); ++i) {
            world.Frame(1 / 60.);
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
        }
        return isSo();
    }
    // Searches all that was heard since the last clear, so a text that came earlier counts as
    // well.
    bool Hears(const std::string& text) { return Comes([&] { return heard.find(text) != heard.npos; }); }
    ChatConnection::Login Login(const std::string& user) {
        return {.host = "127.0.0.1", .port = server.Port(), .user = user, .domain = DOMAIN, .password = server.PasswordOf(user), .resource = "test", .certificates = server.Certificate()};
    }
};

TEST_F(Chat, MembersOfARoomSeeEachOtherComeWriteAndGo) {
    const auto listener = NewObject("listener")->Add<Component>();
    XmppPlugin::setCallbackMethod({listener, [this](const XmppPlugin::Message& message) { heard += message.sender + ":" + message.text + "\n"; }});
    XmppPlugin::connect("127.0.0.1", "12@chat.vmard.example", server.PasswordOf("12"));
    XmppPlugin::joinRoom(ROOM);
    EXPECT_FALSE(XmppPlugin::isJoined());              // not before one is signed in
    ASSERT_TRUE(Comes(XmppPlugin::isConnected));
    XmppPlugin::joinRoom(ROOM);
    ASSERT_TRUE(Hears(R"(:{"type":"join","username":"12"})"));
    XmppPlugin::sendRoomMessage("before anybody else was there");
    // Waiting for the echo makes sure that the server has handled this message before the second
    // member joins; the last check of the test needs that order.
    ASSERT_TRUE(Hears(":before anybody"));

    std::string otherHeard;
    std::optional<ChatConnection> other;
    other.emplace(Login("7"), ChatConnection::Listener{.onMessage = [&](const auto& message) { otherHeard += message.sender + ":" + message.text + "\n"; }});
    ASSERT_TRUE(Comes([&] { return other->IsReady(); }));
    other->Join(ROOM, R"(7","type":"left)");           // a name may not speak for the plug-in
    // The quotes in the name come back escaped, so it stays one string and the type is still join.
    ASSERT_TRUE(Hears(R"(:{"type":"join","username":"7\",\"type\":\"left"})"));
    XmppPlugin::sendRoomMessage("<hello> & \"welcome\"");
    ASSERT_TRUE(Comes([&] { return otherHeard.find("12:<hello> & \"welcome\"") != otherHeard.npos; }));
    other->SayInRoom("thanks");
    ASSERT_TRUE(Hears(":thanks"));
    other.reset();
    ASSERT_TRUE(Hears(R"(:{"type":"left")"));

    heard.clear();
    XmppPlugin::leaveRoom();
    EXPECT_FALSE(XmppPlugin::isJoined());
    ASSERT_TRUE(Comes(XmppPlugin::isConnected));       // signed in anew
    XmppPlugin::sendRoomMessage("to nobody");
    XmppPlugin::disconnect();
    EXPECT_FALSE(XmppPlugin::isConnected());
    EXPECT_EQ(heard, "");
    EXPECT_EQ(otherHeard.find("before"), otherHeard.npos) << otherHeard;
}

// Each login has one thing wrong: the password, the certificates to trust, or the port. Since
// nothing may become ready, the full 3 seconds have to pass.
TEST_F(Chat, OnlyTheRightPasswordAndATrustedServerWillDo) {
    auto wrong = Login("12"), untrusted = Login("12"), away = Login("12");
    wrong.password = "guessed";
    untrusted.certificates = "/etc/ssl/certs/ca-certificates.crt";
    away.port = 1;
    const ChatConnection first(wrong, {}), second(untrusted, {}), third(away, {});
    EXPECT_FALSE(Comes([&] { return first.IsReady() || second.IsReady() || third.IsReady(); }, 3));
}

TEST_F(Chat, ALostConnectionIsOnlyNotReadyAnyMore) {
    // A second server, which can be ended in the middle of the test while the fixture's own goes
    // on. The settings must point to it before connect.
    std::optional<standin::ChatServer> brief(std::in_place, folder / "brief", DOMAIN);
    brief->Wait();
    Qm::Net::BuildSettings::Instance().ChatPort = brief->Port();
    Qm::Net::BuildSettings::Instance().ChatCertificates = brief->Certificate();
    XmppPlugin::connect("127.0.0.1", "12@chat.vmard.example", brief->PasswordOf("12"));
    ASSERT_TRUE(Comes(XmppPlugin::isConnected));
    XmppPlugin::joinRoom(ROOM);
    brief.reset();
    ASSERT_TRUE(Comes([] { return !XmppPlugin::isConnected(); }));
    XmppPlugin::sendRoomMessage("to nobody");
    XmppPlugin::leaveRoom();
}

TEST_F(Chat, TheServiceEndsWithAServerThatIsKilled) {
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);                          // both hold it open
    // The child is killed, so no destructor can stop the service, which has inherited the write
    // end of the pipe.
    EXPECT_EXIT((standin::ChatServer(folder / "killed", DOMAIN).Wait(), raise(SIGKILL)), testing::KilledBySignal(SIGKILL), "");
    close(ends[1]);
    // No events are asked for, as poll reports a hang-up anyway. That comes once the last holder
    // of the write end is gone, which is why this process closes its own first; a result of 0
    // would mean 10 seconds without it.
    pollfd end{.fd = ends[0], .events = 0, .revents = 0};
    EXPECT_EQ(poll(&end, 1, 10'000), 1) << "the service goes on";
    close(ends[0]);
}

}    // namespace
