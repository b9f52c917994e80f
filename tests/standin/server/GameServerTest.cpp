/*
 * Runs whole game servers in the test's own process and talks to them over HTTP, as a client
 * would. Client wraps a command in its envelope, sends it and reads the JSON reply; its player,
 * session and token decide how the server takes the command, and the tests change them to play a
 * lost reply, a late command or a second phone. The later tests look at what stays on the disk:
 * they limit the size of files or kill a process between system calls, and then read the files as
 * the next server would.
 */
#include "engine/data/Json.h"
#include "engine/device/Files.h"
#include "engine/net/WebRequest.h"
#include "standin/server/GameServer.h"

#include <csignal>
#include <filesystem>
#include <fstream>
#include <span>
#include <thread>

#include <sys/ptrace.h>
#include <sys/resource.h>
#include <sys/wait.h>

namespace {

using namespace engine;
using standin::GameServer, standin::Player, standin::Value;

// Waits until the reply is complete. It takes any order, so a test can also send a body that
// Client wouldn't write.
std::string post(WebRequest::Order order) {
    WebRequest request(std::move(order));
    request.Wait();
    return request.TakeBody();
}

// A client that sends what it likes.
struct Client {
    // Only a reference, so the server has to outlive its client.
    const GameServer& server;
    std::string player = "", session = "";
    // Tells one command from the next. The tests change the last character for a new command and
    // leave it as it is for one that comes once more.
    std::string token = "20180903150000000";

    // The command's name goes into the address and into the envelope. The request token begins
    // with the player's id without its dashes, or with "phone" as long as nobody has signed in.
    WebRequest::Order Order(const std::string& name, Data::Table parameters = {}) const {
        std::string sender = player.empty() ? "phone" : player;
        std::erase(sender, '-');
        const Data envelope = Data::Table{{"command_name", name}, {"ssid", session}, {"user_id", player},
                                          {"request_token", sender + token}, {"params", parameters}};
        return {.url = server.Api() + "/?_cmd_chk=" + name, .body = ToJson(envelope), .headers = {{"Content-Type", "application/json"}}};
    }
    std::string Post(const std::string& name, Data::Table parameters = {}) { return post(Order(name, std::move(parameters))); }
    Data::Table Send(const std::string& name, Data::Table parameters = {}) {
        return ParseJson(Post(name, std::move(parameters))).As<Data::Table>();
    }
    // Needs a JSON reply with a resultCode. An empty reply, as for a fault of 0, has to be read
    // with Post.
    std::int64_t Code(const std::string& name) { return Send(name).Find("resultCode")->As<std::int64_t>(); }
    // The id is set before sending, as the envelope carries it. The session comes with the reply
    // and goes out with the commands after it.
    void SignIn(const Player& who) {
        player = who.Id;
        Data reply = Send("account.SignIn", {{"token", who.Token}});
        session = Value(reply)["result.ssid"].Text();
    }
};

TEST(GameServer, RefusesWhatARealOneWould) {
    GameServer server({});
    const Player first = server.AddPlayer(), second = server.AddPlayer();
    Client client{server};
    EXPECT_EQ(client.Code("user.GetMyInfo"), 401) << "nobody signed in";
    EXPECT_EQ(client.Code("account.SignIn"), 401) << "no secret";
    EXPECT_EQ(client.Code("user.Nothing"), 501);
    EXPECT_EQ(client.Code("debug.user.MigrateByPlayerId"), 403);
    client.SignIn(first);
    EXPECT_EQ(client.Code("user.GetMyInfo"), 200);
    // The session of the first player with the id of the second: they have to belong together.
    client.player = second.Id;
    EXPECT_EQ(client.Code("user.GetMyInfo"), 401) << "the session is another player's";
    client.token = "";
    EXPECT_EQ(client.Code("user.GetMyInfo"), 400);
    EXPECT_EQ(post({.url = server.Api() + "/?_cmd_chk=user.GetMyInfo", .body = "{"}), GameServer::ErrorReply(500));

    // With a cipher set, plain commands still learn where the server is, but can't register a
    // player.
    const GameServer secret({.Encryption = GameServer::Cipher{}});
    EXPECT_EQ(Client{secret}.Code("account.GetServerURL"), 200);
    EXPECT_EQ(Client{secret}.Code("account.Regist"), 403) << "in the clear";
}

TEST(GameServer, LetsDevelopersTakeAPlace) {
    GameServer server({.TakesDebug = true});
    const Player first = server.AddPlayer(), second = server.AddPlayer();
    Client client{server};
    client.SignIn(first);
    client.Send("user.SetUserName", {{"name", "First"}});
    // Flips the last bit, so '0' becomes '1' and the token is a new one.
    client.token.back() ^= 1;
    client.Send("user.GetMyInfo");
    // The user id is enough here, no secret is asked for. The client keeps the first player's id
    // in its envelopes, so from now on the session alone leads to the second one.
    Data reply = client.Send("debug.account.SuperSignIn", {{"user_id", 100'000'002}});
    client.session = Value(reply)["result.ssid"].Text();
    // The token is the same as for GetMyInfo before the change of place. The reply of that time
    // was the first player's and mustn't come again.
    Data work = client.Send("user.GetMyInfo");
    EXPECT_EQ(Value(work)["result.work.User.UserId"].Number(), 100'000'002) << "what the client knows of the first becomes the second's";
    EXPECT_EQ(Value(work)["result.work.User.UserName"].Text(), "FCブレンロ");
    client.Send("user.SetUserName", {{"name", "Second"}});
    const auto nameOf = [&](const Player& player) {
        Player now = server.GetPlayer(player.Id);
        return Value(now.Work)["User.UserName"].Text();
    };
    EXPECT_EQ(nameOf(second), "Second");
    EXPECT_EQ(nameOf(first), "First");
    EXPECT_NE(client.Send("debug.account.SuperSignIn", {{"user_id", 5}}).Find("resultCode")->As<std::int64_t>(), 200) << "nobody has that id";
}

TEST(GameServer, SendsWhatChanged) {
    GameServer server({});
    Client client{server};
    Player player = server.AddPlayer();
    client.SignIn(player);
    // Sends a command as a new one and returns what the reply changes in User. The result is a
    // copy, so it outlives the reply it is taken from.
    const auto user = [&](const std::string& name, Data::Table parameters = {}) {
        Data reply = client.Send(name, std::move(parameters));
        ++client.token.back();
        return Value(reply)["result.work.User"].Table();
    };
    EXPECT_GT(user("user.GetMyInfo").size(), 10u) << "all of it at first";
    EXPECT_GT(user("user.GetMyInfo").size(), 10u) << "and once more, as the first reply may have been lost";
    // The server can't know whether a reply has arrived, so it repeats in one more reply what the
    // last one brought. After two full ones, nothing is left to tell.
    EXPECT_EQ(user("user.GetMyInfo").size(), 0u);
    EXPECT_EQ(ToJson(user("user.SetTutorialProgress", {{"checkPoint", 3}})), R"({"TutorialState":3})");
    // A card's id is made from its owner's: for user 100'000'002 this would be 100'000'002'030.
    const std::string sold = std::to_string(Value(player.Work)["User.UserId"].Number() * 1000 + 30);
    // A card that is gone can't just be left out, since that would mean that nothing has changed.
    // Its entry comes with a mark instead, in two replies like other changes.
    const auto isGone = [&](Data work) { return Value(work)["Cards"][sold]["_isDelete"].Exists(); };
    EXPECT_TRUE(isGone(user("mode.card.SellCards", {{"UserCardIds", Data::List{std::stoll(sold)}}})));
    EXPECT_TRUE(isGone(user("user.SetTutorialProgress", {{"checkPoint", 1}})));
    // The state went from 3 to 1 and is now 3 again. Compared only with the time before the last
    // reply nothing would have changed, but a client that got that reply has 1. The mark of the
    // sold card has come twice by now and is missing here.
    EXPECT_EQ(ToJson(user("user.SetTutorialProgress", {{"checkPoint", 3}})), R"({"TutorialState":3})") << "what is as before the last reply, too";
}

TEST(GameServer, TellsWithDecksWhatTheirFormationsHaveLearnt) {
    constexpr std::uint64_t TACTICAL = 9;
    GameServer server({.AreRich = true});
    Client client{server};
    client.SignIn(server.AddPlayer());
    const auto send = [&](const std::string& name, Data::Table parameters) {
        Data reply = client.Send(name, std::move(parameters));
        ++client.token.back();
        // The formation as it stands within deck 2 of the reply, or nothing if the reply doesn't
        // have the deck.
        return Value(reply)["result.work.User.Decks.2.Formation"].Table();
    };
    send("user.SetDeck", {{"DeckId", 2}, {"FormationId", int(TACTICAL)}, {"PosUserCardIds", Data::List()}});
    // One amount for each of the nine masteries. The second goes up by 1 and arrives as 2. The
    // command names no deck, yet the reply must carry the deck that uses the formation.
    Data learnt = send("mode.tformation.DoMasteryUp", {{"FormationId", int(TACTICAL)}, {"LvUpAmounts", Data::List{0, 1, 0, 0, 0, 0, 0, 0, 0}}});
    EXPECT_EQ(Value(learnt)["TFormation.MasteryLvs.2.Value"].Number(), 2);
}

TEST(GameServer, FailsWhenItIsToldTo) {
    // A fault strikes once. A number such as 501 is answered in place of the result, while 0 lets
    // the command do its work and loses the reply.
    GameServer server({.Faults = {{"user.DoDailyLogin", 0}, {"user.GetMyInfo", 501}}});
    Client client{server};
    client.SignIn(server.AddPlayer());
    EXPECT_EQ(client.Code("user.GetMyInfo"), 501);
    EXPECT_EQ(client.Code("user.GetMyInfo"), 200);
    EXPECT_EQ(client.Post("user.DoDailyLogin"), "");
    // A new command, which must now bring what the daily login has changed.
    client.token.back() ^= 1;
    Data reply = client.Send("user.GetMyInfo");
    EXPECT_GT(Value(reply)["result.work.User.Money"].Number(), 50000) << "what the lost reply would have brought";
}

TEST(GameServer, CountsWhatComesOnceMoreOnlyOnce) {
    GameServer server({.AreRich = true});
    Client client{server};
    const Player player = server.AddPlayer();
    client.SignIn(player);
    // Leaves the token alone, so two calls in a row are the same command sent twice. The whole
    // reply is compared as text.
    const auto extend = [&] { return ToJson(client.Send("mode.store.ExtendCardBox")); };
    const auto balls = [&] { Player now = server.GetPlayer(player.Id); return Value(now.Work)["User.Pb"].Number(); };
    const std::int64_t before = balls();
    const std::string first = extend();
    EXPECT_EQ(extend(), first) << "its reply was lost";
    EXPECT_EQ(balls(), before - 5);
    // The next token makes it a new command, which costs another 5. The step back then repeats the
    // one before it, for which the server has no reply any more; it refuses and takes nothing, so
    // 10 are gone in all.
    ++client.token.back();
    extend();
    --client.token.back();
    EXPECT_EQ(extend(), GameServer::ErrorReply(400)) << "it was held up, and the player has long gone on";
    EXPECT_EQ(balls(), before - 10);
}

TEST(GameServer, RegistersAPhoneOnceUntilItSignsIn) {
    GameServer server({});
    Client client{server};
    // Takes a new token each time, so that only the phone's id can tell the server that it has
    // registered this one before.
    const auto regist = [&](const char* phone) {
        ++client.token.back();
        Data reply = client.Send("account.Regist", {{"device_id", phone}});
        return server.GetPlayer(Value(reply)["result.player_id"].Text());
    };
    const Player first = regist("one");
    EXPECT_EQ(regist("one").Id, first.Id) << "the first reply was lost";
    EXPECT_NE(regist("other").Id, first.Id);
    // Signing in proves that the player's id has arrived. After that the same phone gets a new
    // player, as after the game was installed anew; the id and session are emptied for that.
    client.SignIn(first);
    client.player = client.session = "";
    EXPECT_NE(regist("one").Id, first.Id) << "its owner begins anew";
}

TEST(GameServer, SharesItsPortWithNoOther) {
    const GameServer server({});
    // The first server was given no port, so the one it has is read from the end of its address.
    const int port = std::stoi(server.Address().substr(server.Address().rfind(':') + 1));
    EXPECT_THROW(GameServer({.Port = port}), std::runtime_error);
}

TEST(GameServer, LetsPlayersGoOnWithOnePhoneAtATime) {
    GameServer server({});
    Client first{server}, second{server};
    const Player player = server.AddPlayer();
    first.SignIn(player);
    EXPECT_EQ(first.Code("user.GetMyInfo"), 200);
    // A new sign-in ends the session of the phone before it, though both belong to the same
    // player.
    second.SignIn(player);
    EXPECT_EQ(second.Code("user.GetMyInfo"), 200);
    EXPECT_EQ(first.Code("user.GetMyInfo"), 401);
}

TEST(GameServer, KeepsNothingThatLaterCommandsCantRead) {
    GameServer server({.AreRich = true});
    const Player player = server.AddPlayer();
    Client client{server};
    client.SignIn(player);
    const Data list = Data::List{1};
    // Each of these has one value of the wrong kind, such as a list for a text or a text for a
    // number. If it were stored, later commands that read it would fail, so the server has to
    // refuse it on arrival.
    const std::pair<const char*, Data::Table> sent[] = {
        {"user.CreateUser", {{"UserName", "A"}, {"TeamName", list}}}, {"user.CreateUser", {{"UserName", "A"}, {"EmblemId", "x"}}},
        {"user.CreateUser", {{"UserName", "A"}, {"LanguageText", list}}}, {"user.SetOption", {{"LanguageText", list}}}, {"user.SetOption", {{"CardLock", 5}}},
        {"user.SetDeck", {{"DeckId", 1}, {"FormationId", 1}, {"CpPosIndex", "x"}}}, {"user.SetTutorialProgress", {{"checkPoint", list}}}};
    for (auto& [name, parameters] : sent) {
        ++client.token.back();
        EXPECT_NE(client.Send(name, parameters).Find("resultCode")->Whole(), 200) << name << ToJson(parameters);
    }
    // The sign-in reads the account again; getting a session shows that nothing in it stands in
    // the way.
    client.SignIn(player);
    EXPECT_FALSE(client.session.empty());
}

TEST(GameServer, AnswersOthersWhileItPlaysASeasonForOne) {
    GameServer server({.Competitions = {{"league", 5}}});
    Client player{server};
    player.SignIn(server.AddPlayer());
    // Runs on its own from here, while the loop below asks for other things.
    WebRequest season(player.Order("mode.league.GetLeagueData"));
    int others = 0;
    // Counts the answers that come before the season is done. A server that handled one command
    // after the other would let the first of them wait for the whole season.
    for (; !season.IsDone(); ++others) EXPECT_EQ(Client{server}.Code("account.GetServerURL"), 200);
    EXPECT_GT(others, 5);
    Data reply = ParseJson(season.Body());
    EXPECT_GT(Value(reply)["result.work.Mode.League.NextSecNo"].Number(), 10);
}

TEST(GameServer, PlaysTheLeaguesOfWhoIsOnHisWayHome) {
    // Indexed by takesHisTime: 1 for the player whose matches are played before he asks, 0 for the
    // one who asks at once.
    std::array<std::string, 2> leagues;
    for (const bool takesHisTime : {true, false}) {
        GameServer server({.Competitions = {{"league", 0}, {"pravel", 0}}});
        const Player player = server.AddPlayer();
        Client client{server};
        // Day 3 begins the competitions. The sign-in on day 6 lets the server play what has come
        // due since then.
        for (const int day : {3, 6}) {
            server.SetClock(DateTime(2018, 9, day, 15));
            client.SignIn(player);
            // Looks into the notes for the last scores that are due by day 6.
            const auto isPlayed = [&] {
                Player now = server.GetPlayer(player.Id);
                const Value all = Value(now.Notes)["Competitions"];
                return all["LEAGUE.1.Scores.10"].Exists() && all["PRAVEL.1.Scores.3"].Exists();
            };
            const auto patience = std::chrono::steady_clock::now() + std::chrono::seconds(60);
            // Only on the second day, and only for the one who takes his time. The wait ends with
            // a failure after 60 seconds instead of going on forever.
            while (day > 3 && takesHisTime && !isPlayed()) {
                ASSERT_LT(std::chrono::steady_clock::now(), patience);
                std::this_thread::sleep_for(std::chrono::milliseconds(10));
            }
            Data reply = client.Send("mode.home.GetHomeData");
            // Day 6 overwrites day 3, so the last day is what is compared. Playing ahead must lead
            // to the same league as playing on demand.
            leagues[takesHisTime] = ToJson(Value(reply)["result.work.Mode.League"].Table());
        }
    }
    EXPECT_EQ(leagues[0], leagues[1]);
    // Ten rounds are played, so number 11 is the next.
    EXPECT_NE(leagues[0].find("\"NextSecNo\":11"), std::string::npos) << leagues[0];
}

// One start on another date, or with a wrong clock, mustn't spoil those that follow.
TEST(GameServer, GoesOnWithWhoComesBackFromALaterDay) {
    GameServer server({.Competitions = {{"tm2", 0}}});
    server.SetClock(DateTime(2018, 9, 3, 15));
    const Player player = server.AddPlayer();
    // The first day, a year later, back to two days after the start, then to a month before the
    // account began, and last to an earlier hour of that day.
    for (const DateTime day : {DateTime(2018, 9, 3, 15), DateTime(2019, 9, 3, 15), DateTime(2018, 9, 5, 15), DateTime(2018, 8, 1, 15), DateTime(2018, 8, 1, 6)}) {
        server.SetClock(day);
        Client client{server};
        client.SignIn(player);
        for (auto command : {"user.DoDailyLogin", "mode.home.GetHomeData"}) EXPECT_EQ(client.Code(command), 200);
        Data account = server.GetPlayer(player.Id).Work;
        const Value cups = Value(account)["Mode.Tm2.Taikais"];
        // The dates are compared as texts, which needs a form in which later ones also sort later.
        // None may lie ahead of the clock, or the player would have to wait for the day that was a
        // mistake.
        EXPECT_LE(Value(account)["User.BpLastUpdatedDt"].Text(), day.ToText()) << "no point would come back until then";
        EXPECT_LE(Value(account)["Mode.Tc.StartDt"].Text(), day.ToText());
        EXPECT_LE(Value(account)["User.Mission.WeeklyEndDt"].Text(), day.AddSeconds(7 * 86'400.).ToText());
        ASSERT_FALSE(cups.Table().empty());
        EXPECT_LE(cups[cups.Table().begin()->name]["AllSchedule.StartDt"].Text(), day.ToText());
    }
}

TEST(GameServer, PlaysNothingAheadForALaterDayThatWasAMistake) {
    GameServer server({.Competitions = {{"league", 0}}});
    const Player player = server.AddPlayer();
    Client client{server};
    for (const DateTime day : {DateTime(2018, 9, 3, 15), DateTime(2018, 10, 10, 15), DateTime(2018, 9, 4, 15)}) {
        server.SetClock(day);
        client.SignIn(player);
        // Only the first day asks for the home data. On the later ones the sign-in alone may start
        // playing ahead, and nobody has seen the results.
        if (day.Day() == 3) client.Send("mode.home.GetHomeData");
    }
    Data reply = client.Send("mode.home.GetHomeData");
    // On September 4 one round is over. More than that would be left from the day in October.
    EXPECT_EQ(Value(reply)["result.work.Mode.League.NextSecNo"].Number(), 2);
}

// The process id keeps test runs that go on at the same time apart. Tests within one process get
// the same name, so they remove their files at the end.
std::string stateFile() { return std::filesystem::temp_directory_path() / ("vmard-players-" + std::to_string(getpid()) + ".json"); }

TEST(GameServer, KeepsItsPlayersEvenWhenItIsKilled) {
    const std::string file = stateFile(), killed = file + ".killed";
    Player player;
    {
        GameServer server({.State = file});
        player = server.AddPlayer();
        Client client{server};
        client.SignIn(player);
        client.Send("user.SetTutorialProgress", {{"checkPoint", 9}});
        // Copied while the server still runs, so the copy is what a kill at this moment would
        // leave. The original is closed in the usual way at the end of the block.
        for (const std::string part : {"", ".changes"}) std::filesystem::copy_file(file + part, killed + part);
        // The beginning of an entry that was cut off while being written. Reading must drop it and
        // keep the entries before it.
        std::ofstream(killed + ".changes", std::ios::app) << R"({"Id":"100-)";
    }
    for (auto& state : {file, killed}) {
        const GameServer server({.State = state});
        Data work = server.GetPlayer(player.Id).Work;
        EXPECT_EQ(Value(work)["User.TutorialState"].Number(), 9) << state;
        for (const std::string part : {"", ".changes"}) std::filesystem::remove(state + part);
    }
}

// No file may grow beyond that size.
struct FullDisk {
    explicit FullDisk(std::size_t size) {
        // Without this, the signal for a file that grows too large would end the whole process.
        // Ignored, it lets the write fail with an error, as on a full disk.
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &most);
        // Lowers the soft limit and keeps the hard one, as a process without special rights
        // couldn't raise that again. The limit holds for the whole process, so for the server in
        // it too.
        const rlimit full{size, most.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    // Lifts the limit also when a failed assertion or an exception leaves the block early.
    ~FullDisk() { Empty(); }
    void Empty() const { setrlimit(RLIMIT_FSIZE, &most); }
    rlimit most;
};

TEST(GameServer, TakesNothingForWhatItCantKeep) {
    const std::string file = stateFile();
    const auto ballsIn = [](const GameServer& server, const Player& player) { Player now = server.GetPlayer(player.Id); return Value(now.Work)["User.Pb"].Number(); };
    Player player;
    std::int64_t before = 0;
    {
        GameServer server({.State = file, .AreRich = true});
        player = server.AddPlayer();
        Client client{server};
        client.SignIn(player);
        before = ballsIn(server, player);

        // Ten bytes are too few for another entry, so the command can be carried out but not kept.
        const FullDisk full(std::filesystem::file_size(file + ".changes") + 10);
        // Both have the same token, and so has the one that succeeds below. A command that failed
        // mustn't be remembered as done, or its repetition would never be carried out.
        for (int i = 0; i < 2; ++i) EXPECT_EQ(client.Code("mode.store.ExtendCardBox"), 500);
        EXPECT_EQ(ballsIn(server, player), before);
        full.Empty();
        EXPECT_EQ(client.Code("mode.store.ExtendCardBox"), 200) << "there is room again";
    }
    // Read by a new server from the files: the one success counts, the two failures have left
    // nothing.
    EXPECT_EQ(ballsIn(GameServer({.State = file}), player), before - 5);
    for (const std::string part : {"", ".changes"}) std::filesystem::remove(file + part);
}

TEST(GameServer, EndsAtOnceWhileItPlaysAhead) {
    const std::string file = stateFile();
    Player player;
    // In September the season begins. In October the sign-in starts playing what is due, and the
    // server ends right after it with the block, so it has to break off instead of finishing.
    for (const DateTime day : {DateTime(2018, 9, 3, 15), DateTime(2018, 10, 10, 15)}) {
        GameServer server({.State = file, .Competitions = {{"pravel", 0}}});
        if (player.Id.empty()) player = server.AddPlayer();
        server.SetClock(day);
        Client client{server};
        client.SignIn(player);
        if (day.Month() == 9) client.Send("mode.home.GetHomeData");
    }
    // Reads the file without a server, as one would go on playing the season.
    Player now = standin::Accounts(file).At(player.Id);
    const Value season = Value(now.Notes)["Competitions.PRAVEL.1"];
    EXPECT_TRUE(season.Exists());
    EXPECT_FALSE(season["Scores"].Exists()) << "the next one plays them";
    std::filesystem::remove(file);
}

// What happens to two players at once, as their file has it.
struct TwoPlayers : testing::Test {
    using Notes = std::array<std::int64_t, 2>;
    // The second name is built from the first, so their order matters.
    const std::string file = stateFile(), changes = file + ".changes";
    std::array<std::string, 2> ids;

    // A process that was killed can leave a .next file as well. Removing a file that doesn't exist
    // is no error.
    ~TwoPlayers() override { for (auto& each : {file, changes, changes + ".next"}) std::filesystem::remove(each); }

    // Begin and Save enclose the changes to all the given players, which makes them one step: on
    // the disk there have to be all of them or none.
    static void Give(standin::Accounts& accounts, std::span<const std::string> players, int notes) {
        accounts.Begin();
        for (auto& id : players) accounts.Find(id)->Notes = notes;
        accounts.Save();
    }
    // Opens the files anew, so it sees what the next server would see and not what the open
    // accounts hold in memory.
    Notes Kept() const {
        const standin::Accounts after(file);
        return {after.At(ids[0]).Notes.Whole(), after.At(ids[1]).Notes.Whole()};
    }
};

TEST_F(TwoPlayers, ComeBackWithAllThatHasChanged) {
    standin::Accounts accounts(file);
    for (auto& id : ids) id = accounts.Add({}).Id;
    accounts.Save();
    // Only changes the notes in memory. The caller decides between Save and Undo.
    const auto write = [&](const std::string& notes) {
        accounts.Begin();
        accounts.Find(ids[0])->Notes = engine::ParseJson(notes);
    };
    // Each one changes the one before it in another way: a key goes, a table gets empty, a table
    // becomes a list or null, and in the end the whole is a mere number. The one with "_isDelete"
    // is ordinary content here and has to come back as it was, not be taken for a removal.
    for (const std::string notes : {R"({"a":{"b":1,"c":{}}})", R"({"a":{"c":{}}})", R"({"a":{}})", R"({"a":{"b":{"c":{"_isDelete":true}}}})", R"({"a":[{}]})", R"({"a":{"b":{"c":"1"}}})", R"({"a":{"b":null}})", R"({"b":2.5})", "{}", "3"}) {
        write(notes);
        accounts.Save();
        // After Undo neither the file nor the next round may know of this value, since the next
        // change starts from what was there before.
        write(R"({"a":{"b":9}})");
        accounts.Undo();
        EXPECT_EQ(engine::ToJson(standin::Accounts(file).At(ids[0]).Notes), notes);
    }
    accounts.Begin();
    // A player who is added and changed within the same step, before he has ever been saved.
    const std::string late = accounts.Add({}).Id;
    accounts.Find(late)->Notes = 4;
    accounts.Save();
    EXPECT_EQ(standin::Accounts(file).At(late).Notes.Whole(), 4);
}

// As if the server were killed right after the disk has become full.
TEST_F(TwoPlayers, KeepNoHalfOfWhatDoesNotFitOnTheDisk) {
    standin::Accounts accounts(file);
    for (auto& id : ids) id = accounts.Add({}).Id;
    accounts.Save();
    Give(accounts, ids, 1);
    EXPECT_EQ(Kept(), (Notes{1, 1}));
    {
        const std::size_t size = std::filesystem::file_size(changes);
        const FullDisk full(size + 10);
        EXPECT_THROW(Give(accounts, ids, 2), std::runtime_error);
    }
    EXPECT_EQ(Kept(), (Notes{1, 1}));
}

// Does the work in a process of its own, which is killed before its nth system call. False if it has fewer.
bool isKilledBefore(int n, const std::function<void()>& work) {
    // The child has its own copy of the memory, so what the work does to the accounts there
    // doesn't change them here. The files are shared.
    const pid_t process = fork();
    if (!process) {
        if (ptrace(PTRACE_TRACEME, 0, nullptr, nullptr)) _exit(1);     // nobody would wake it
        // Stops the child until its parent, which now traces it, lets it go on.
        std::raise(SIGSTOP);
        work();
        // Ends without destructors or exit handlers, which belong to the test's own process.
        _exit(0);
    }
    int status = 0;
    waitpid(process, &status, 0);
    // The child stops at the entry and at the exit of a system call, so the nth entry is stop 2n -
    // 1: the first for n = 1, the fifth for n = 3. Killed there, it doesn't carry out that call.
    for (int stops = 2 * n - 1; stops > 0 && WIFSTOPPED(status); --stops) {    // before and after each
        ptrace(PTRACE_SYSCALL, process, nullptr, nullptr);
        waitpid(process, &status, 0);
    }
    // It has ended by itself, so the work took fewer than n calls, or it couldn't be traced. The
    // caller's loop ends with this.
    if (!WIFSTOPPED(status)) return false;
    kill(process, SIGKILL);
    // Collects the child, which would otherwise stay in the process table.
    waitpid(process, &status, 0);
    return true;
}

// The next server after one that was killed makes one file of both.
TEST_F(TwoPlayers, KeepNoHalfWhereverTheirFileIsWrittenAnew) {
    standin::Accounts killed(file);
    for (auto& id : ids) id = killed.Add({}).Id;
    Give(killed, ids, 1);
    // Only the first player changes here, so the state before the last step is 2 and 1, part of it
    // in the file and part in the changes.
    Give(killed, std::span(ids).first(1), 2);
    const std::string whole = *Files::Read(file), since = *Files::Read(changes);
    standin::Accounts next(file);
    std::map<Notes, int> found;
    // Tries each system call of the work in turn, until the child gets to its end unharmed.
    for (int n = 1; isKilledBefore(n, [&] { Give(next, ids, 3); }); ++n) {
        ++found[Kept()];
        // The killed child may have changed both files, so each round begins with the same
        // contents. Opening them this way empties them first, and they are closed at the end of
        // the line.
        std::ofstream(file) << whole;
        std::ofstream(changes) << since;
    }
    EXPECT_EQ(found.size(), 2u) << "before and after";
    // Asks for both states by name, as two other ones would also make two. A mix such as 3 and 1
    // would show up as a third one above.
    EXPECT_TRUE(found[(Notes{2, 1})] && found[(Notes{3, 3})]);
}

}    // namespace
