/*
 * Puts requests through the ways they can fail and checks what the player sees, where the game
 * goes next and what the caller gets. The fixture loads small master tables, signs in and then
 * listens to the requests, so that a test can replace replies and read what was sent. Presses
 * names the buttons for the coming dialogs and has to be filled before Send, which runs until the
 * dialog is answered. Seen and Scenes then tell which dialogs came up and which scenes were asked
 * for.
 */
#include "client/master/MasterDataContainer.h"
#include "client/net/commands/Systems.h"
#include "client/net/commands/User.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "engine/net/Network.h"
#include "standin/content/MasterTables.h"
#include "tests/support/BareServer.h"
#include "tests/support/WithServer.h"

namespace {

using namespace Qm;
using namespace Qm::Net;
using Orvane::Hx::WebApi::HxClientConfig;
using WorkData::Work;

// Text ids are the texts themselves, but for the first two.
constexpr char TEXTS[] = "key\tvalue\nTXT_CM__00093\tuntil {0}\nTXT_CM__00108\tHH:mm\nUsual\tUsual\nFailed\tFailed\n"
                         "Player\tPlayer\nChanged\tChanged\ngeneral\tgeneral\nexact\texact\nAgain\tAgain\nGo\tGo\n";
// Rows of both dialog tables follow these eleven columns, parted by tabs. An empty cell still
// needs its tab, or the cells after it would move to the wrong column.
constexpr char COLUMNS[] = "id\tresult_code\terror_code\ttitle\tmessage\tbtn1_mode\tbtn1_scene\tbtn1_label\tbtn2_mode\t"
                           "btn2_scene\tbtn2_label\n";

struct Failure : WithServer {
    std::vector<std::string> sent;    // to the server, as it came

    Failure() {
        use("MasterString", TEXTS);
        // The first row serves codes without a row in MasterErrorDialog, such as 400 and 503:
        // button 0 tries again, button 1 leads to the scene Initial. The row with the error code
        // none is shown when the server changes the player.
        use("PreMasterErrorDialog", std::string(COLUMNS) + "1\t0\t\tUsual\tFailed\tRETRY\t\tAgain\t99\t\tGo\n"
                                                           "6\t0\tnone\tPlayer\tChanged\tNONE\t\t\tNONE\t\t\n");
        // Two rows share the code 700. E12 finds its own row, while E13 or no error code at all
        // falls back to the row that names none.
        use("MasterErrorDialog", std::string(COLUMNS) +
                                     "1\t700\t\t\tgeneral\tNONE\t\tGo\tNONE\t\t\n"
                                     "2\t700\tE12\t\texact\tMOVE\tShop\tGo\tOPENURL\thelp/index.php\tGo\n");
        SignIn();
        // Comes after signing in, so that sent holds only what the test itself causes.
        record();
    }
    // The container is static and would carry these tables into the tests that follow.
    ~Failure() override { MasterDataContainer::Clear(); }

    static void use(const std::string& name, const std::string& source) {
        MasterDataContainer::Add({{name, MasterDataDic::Read(content::MakeTable(source, true))}});
    }

    // Answers the next requests itself, one after the other, and leaves those that follow to the server.
    void Reply(std::vector<standin::HttpReply> replies) {
        // The lambda owns the replies and its place among them, so a new call of Reply starts from
        // the beginning. Requests are recorded even when the replies are used up, and nullopt then
        // passes them on.
        server.Intercept([this, replies = std::move(replies), next = std::size_t(0)](auto& request) mutable {
            sent.push_back(request.body);
            return next < replies.size() ? std::optional(replies[next++]) : std::nullopt;
        });
    }
    void record() { Reply({}); }

    static standin::HttpReply Error(int code, const std::string& error = "", Data::Table result = {}) {
        return {.body = standin::GameServer::ErrorReply(code, error, std::move(result))};
    }
};

// Six servers fail in different ways: one says nothing, one closes at once, one sends a single
// byte of 99, one contradicts its own 200 in a STATUS header, one sends half a JSON text and one
// answers 500 with a body that looks like success. None of them may pass for a good reply.
TEST_F(Failure, OfEveryKindEndsInTheDialog) {
    const BareServer silent(nullptr), closing(""), cutting("HTTP/1.1 200 OK\r\nContent-Length: 99\r\n\r\n{"),
        overruling("HTTP/1.1 200 OK\r\nSTATUS: 1.1 503 closed\r\nContent-Length: 18\r\n\r\n{\"resultCode\":200}"),
        wrong("HTTP/1.1 200 OK\r\nContent-Length: 8\r\n\r\n{\"result"), broken("HTTP/1.1 500 Oh\r\nContent-Length: 18\r\n\r\n{\"resultCode\":200}");
    WebRequest::Patience = std::chrono::seconds(2);
    for (auto* other : {&silent, &closing, &cutting, &overruling, &wrong, &broken}) {
        ServerUrl::Set({{"api", other->Address()}});
        // The second button gives up. The first would try again at the same address and fail once
        // more.
        Presses = {1};
        const double start = World::RealTime();
        EXPECT_TRUE(Send(User::GetMyInfo{}).HasError);
        // Only silence has to be waited out, for at least 60 seconds of World::RealTime. The other
        // failures show sooner.
        EXPECT_EQ(World::RealTime() - start >= 60, other == &silent);
        EXPECT_EQ(Seen.back().Message, "Failed");
    }
    // A few more frames would bring up a surplus dialog, so six in all means one for each failure.
    Frames(3);
    EXPECT_EQ(Seen.size(), 6u);
    EXPECT_EQ(Scenes, std::vector<std::string>(6, "Initial"));
}

TEST_F(Failure, IsShownAsMasterDataAndTheServerSay) {
    const Data::Table notice{{"maintenance_info", Data::Table{{"title", "Closed"}, {"time_disp_mode", "2"}, {"end_time", "2018-09-03 18:00:00"}}}},
        ban{{"ban_info", Data::Table{{"title", "Banned"}}}};
    // A message is the master text, then the end of maintenance if there is one, then the codes.
    // The end time 18:00:00 goes through HH:mm into "until {0}" and gives "until 18:00". Without
    // an error code the dash is left out, and a title from the server replaces that of the master
    // data.
    const struct { standin::HttpReply reply; std::string title, message; } cases[]{
        {Error(700, "E12"), "", "exact\n(CODE:700-E12)"},
        {Error(700, "E13"), "", "general\n(CODE:700-E13)"},
        {Error(700), "", "general\n(CODE:700)"},
        {Error(400, "12"), "Usual", "Failed\n(CODE:400-12)"},
        {Error(503, "", notice), "Closed", "Failed\nuntil 18:00\n(CODE:503)"},
        {Error(400, "", ban), "Banned", "Failed\n(CODE:400)"},
    };
    for (auto& each : cases) {
        Reply({each.reply});
        Presses = {7};    // none of its buttons: it closes, no more
        EXPECT_TRUE(Send(User::GetMyInfo{}).HasError);
        EXPECT_EQ(Seen.back().Title, each.title);
        EXPECT_EQ(Seen.back().Message, each.message);
        EXPECT_EQ(Seen.back().IsMaintenance, each.title == "Closed");
    }
}

TEST_F(Failure, IsLeftToTheCallerWhoWantsNoDialog) {
    // Code 400 may be tried again and 700 may not. With false as the second argument the caller
    // has to decide on that by itself, as no dialog opens.
    Reply({Error(400), Error(700)});
    EXPECT_TRUE(Send(User::GetMyInfo{}, false).Retryable);
    EXPECT_FALSE(Send(User::GetMyInfo{}, false).Retryable);
    EXPECT_TRUE(Seen.empty());
}

TEST_F(Failure, IsTriedAgainWithTheSameWordsAndCountsOnce) {
    const auto count = server.CountCommands();
    const auto lost = standin::HttpReply{.status = 500};
    // The first try reaches the server, but its reply gets lost.
    server.Intercept([&, first = true](auto& request) mutable -> std::optional<standin::HttpReply> {
        sent.push_back(request.body);
        // The exchange yields true just once, so the first request gets the 500 and the second
        // goes through to the server.
        return std::exchange(first, false) ? std::optional(lost) : std::nullopt;
    });
    Presses = {0};
    EXPECT_FALSE(Send(User::DoDailyLogin{}).HasError);
    ASSERT_EQ(sent.size(), 2u);
    // The repeat has to be the same text, so whatever differs from one request to the next must be
    // settled before the first try. Otherwise one daily login could count as two.
    EXPECT_EQ(sent[0], sent[1]);
    EXPECT_EQ(server.CountCommands(), count + 1);

    // Emptied because the next check uses the first two entries. SyncTime is the exception to the
    // rule above: its body carries the time of sending, which would be wrong if the first text
    // were used again.
    sent.clear();
    Reply({lost});
    Presses = {0};
    EXPECT_FALSE(Send(Systems::SyncTime{}).HasError);
    EXPECT_NE(sent[0], sent[1]) << "the clock has moved on";
}

// A screen that must let go of something before it can be left.
struct Screen : Component {
    COMPONENT(Screen, Component)

public:
    Counted Busy;
    std::vector<CommandResult> Results;

    // The request is taken by value, so that the coroutine owns it while it is suspended; a
    // reference could outlive its object.
    Routine Ask(RequestData request) {
        // Released when the coroutine ends, which is after the result was stored. Busy is
        // therefore free only when the caller has dealt with the reply.
        const auto busy = Busy.Take();
        Results.push_back(co_await Request(std::move(request)));
    }
};

TEST_F(Failure, IsInTheCallersHandsBeforeItsScreenGoes) {
    // Static, so that the lambda below can reach it without a capture.
    static Ref<Screen> screen;
    screen = NewObject("Screen")->Add<Screen>();
    // Notes at the moment of leaving whether the screen is still busy. If the scene changed before
    // the caller had its result, the entry would read "Shop is kept waiting" instead of "Shop".
    Neighbours::Instance().LeaveFor = [](const std::string& scene, bool) {
        Scenes.push_back(scene + (screen->Busy.IsFree() ? "" : " is kept waiting"));
    };
    Reply({Error(700, "E12")});
    // Button 0 of the row for E12 moves to Shop.
    Presses = {0};
    screen->Start(screen->Ask(User::GetMyInfo{}));
    Frames(10);
    ASSERT_EQ(screen->Results.size(), 1u);
    EXPECT_TRUE(screen->Results[0].HasError);
    EXPECT_EQ(Scenes, std::vector<std::string>{"Shop"});
}

TEST_F(Failure, OfOneCommandRefusesOthersUntilThePlayerHasAnswered) {
    const auto screen = NewObject("Screen")->Add<Screen>();
    Reply({Error(700)});
    // Presses is still empty, so the dialog stays open and the first command remains unfinished
    // after these frames.
    screen->Start(screen->Ask(User::GetMyInfo{}));
    Frames(5);
    EXPECT_TRUE(IsBusy());
    // No frame passes before the check: the second command has to be refused within Start itself.
    // It brings no dialog and doesn't reach the server, so sent has one entry at the end.
    screen->Start(screen->Ask(User::DoDailyLogin{}));
    ASSERT_EQ(screen->Results.size(), 1u) << "at once";
    EXPECT_TRUE(screen->Results[0].HasError);
    Presses = {0};
    Frames(5);
    EXPECT_FALSE(IsBusy());
    EXPECT_EQ(screen->Results.size(), 2u);
    EXPECT_EQ(sent.size(), 1u);
}

TEST_F(Failure, MayOpenAPageWhichDoesNotLearnTheSession) {
    static std::string opened;
    Network::SetBrowser([](auto& address) { opened = address; });
    Reply({Error(700, "E12")});
    // Button 1 opens the page but doesn't answer the dialog, which comes back. The 7 matches no
    // button and closes it.
    Presses = {1, 7};
    EXPECT_TRUE(Send(User::GetMyInfo{}).HasError);
    EXPECT_EQ(Seen.size(), 2u) << "the same dialog once more";
    EXPECT_TRUE(opened.starts_with(server.Address() + "/site/help/index.php?")) << opened;
    EXPECT_TRUE(opened.ends_with("&pid=" + player.Id)) << opened;
    // The page opens outside the game, so its address may name the player but must not carry the
    // session.
    EXPECT_EQ(opened.find(HxClientConfig::SessionID), opened.npos);
}

TEST_F(Failure, ChangesThePlayerIfTheServerSaysSo) {
    const std::string session = HxClientConfig::SessionID;
    // The result code is 200, yet the forced change of player makes the command fail for its
    // caller. The other values are there to be ignored: the session stays as it was and Money
    // remains 0, not 1.
    const Data reply = Data::Table{{"resultCode", 200}, {"result", Data::Table{
        {"player_id_force_change", "100-000-009"}, {"ssid", "other"}, {"work", Data::Table{{"User", Data::Table{{"Money", 1}}}}}}}};
    Reply({{.body = ToJson(reply)}});
    Presses = {0};
    EXPECT_TRUE(Send(User::GetMyInfo{}).HasError);
    Frames(3);
    EXPECT_EQ(Seen.back().Title, "Player");
    EXPECT_EQ(UserSaveData::LoadPlayerId(), "100-000-009");
    EXPECT_EQ(HxClientConfig::SessionID, session) << "nothing else of the reply counts";
    EXPECT_EQ(Work::User().Money(), 0u);
    EXPECT_EQ(Scenes, std::vector<std::string>{"Initial"});
}

TEST_F(Failure, OfTheCallerIsNotOneOfTheServer) {
    bool called = false;
    // The request itself succeeds and then the caller's code throws. That must end in the log
    // rather than in a dialog, and must not leave the client busy for good.
    Request(User::GetMyInfo{}, Callback<CommandResult>(api, [&](CommandResult) { called = true; throw std::logic_error("oops"); }));
    Frames(10);
    EXPECT_TRUE(called);
    EXPECT_FALSE(IsBusy());
    EXPECT_TRUE(Seen.empty());
    EXPECT_NE(Logged.find("oops"), Logged.npos);
}

TEST_F(Failure, ComesAtOnceWithoutANetwork) {
    // The server is running all the while, so the failure comes from this switch alone. It is
    // static and has to be put back for later tests.
    Network::SetReachable(false);
    EXPECT_TRUE(Send(User::GetMyInfo{}, false).HasError);
    Network::SetReachable(true);
}

TEST_F(Failure, LeavesNoSecretInTheLog) {
    // The fixture has signed in by now, so both secrets were in use and had their chance to be
    // logged.
    EXPECT_EQ(Logged.find(player.Token), Logged.npos);
    EXPECT_EQ(Logged.find(HxClientConfig::SessionID), Logged.npos);
}

}    // namespace

STORED(Screen)
