#pragma once

#include "standin/server/Accounts.h"
#include "standin/server/ChatServer.h"
#include "standin/server/Command.h"
#include "standin/server/HttpServer.h"
#include "standin/server/MatchLogs.h"
#include "standin/server/MatchResults.h"
#include "standin/server/Plans.h"
#include "standin/server/Rooms.h"

#include <atomic>
#include <deque>
#include <future>
#include <mutex>
#include <optional>
#include <stop_token>

namespace standin {

// The game's server, as small as it can be: it takes commands, keeps what the players do, and serves the downloads and
// the pages of the game's site.
class GameServer {
public:
    struct Cipher {    // what client and server share
        std::string RequestKey, RequestIV, ResponseKey, ResponseIV;
        RECORD(RequestKey, RequestIV, ResponseKey, ResponseIV)
    };

    struct Options {
        int Port = 0;                             // 0 takes a free one
        std::string State = "";                   // file that keeps the players; without one they are forgotten
        std::string Downloads = "", Site = "";    // folders
        std::optional<Cipher> Encryption = {};    // tells clients to encrypt, and refuses what they send in the clear
        bool TakesDebug = false;                  // commands that only developers may send
        std::multimap<std::string, int> Faults = {};      // answers commands with these codes, each once; 0: the reply gets lost
        int BundleBuildNo = 1;
        std::string LinkedAccount = "";           // an outside account that a player is linked to from the start
        int LegalCountry = 1;                     // of those who have not chosen one: MasterLegalCountry
        Accounts::Gifts Gifts = {};               // what new players have besides
        bool AreRich = false;                     // who signs in has plenty of everything
        bool FollowsClient = false;               // takes the time from each command, not from the system
        std::map<std::string, Phase> Phases = {}; // of events: see Plans.h
        std::optional<WantedEnd> MatchEnd = {};   // of all that players begin
        std::optional<int> MatchSetting = {};     // its row
        std::map<std::string, int> Competitions = {};     // that it plays, by their names: when they began, in days before the player came
        int PartnerComes = 3;                     // seconds until the other player of a match that two watch together is there; from 30 on he never is
        std::shared_ptr<const ChatServer> Chat = {};      // players get their passwords for it when they sign in
    };

    // May answer a request in place of the server: for faults.
    using Interceptor = std::function<std::optional<HttpReply>(const HttpRequest&)>;

    explicit GameServer(Options options);
    ~GameServer() { _end.request_stop(); }                  // at once: matches in play are played anew by the next one

    std::string Address() const { return _http.Address(); }
    std::string Api() const;                                // where clients send commands
    int CountCommands() const { return _count; }            // that were run

    void SetClock(engine::DateTime japan);                  // it stands still from here on
    void Intercept(Interceptor interceptor);
    Player AddPlayer();
    Player GetPlayer(const std::string& id) const;

    static std::string ErrorReply(int code, const std::string& error = "", Data::Table result = {});

    // For commands.
    Accounts Players;
    const Calendar Events;
    Lobby Rooms;
    MatchLogs Matches;                                      // for developers; others have none
    Data::Table Addresses() const;                          // of all that clients may want to reach
    Data::Table Systems(engine::DateTime now) const;        // with what it steers clients
    const Options& Given() const { return _options; }
    bool HasOthersBeside(const Call& call) const;           // players who have done something within the last minutes
    std::string BeginSession(const Player& player);
    std::string TakePlaceOf(const Player& player, const Call& call);      // a session of somebody else for the sender
    void EndSession(const std::string& session) { _sessions.erase(session); }
    void PlayAhead(const std::string& player, engine::DateTime now);      // what his leagues owe him, while he's on his way home

private:
    struct Session {
        std::string Player, Sender;                         // whose account it is, and whose name the client sends
        engine::DateTime Heard;
        Data::Table Known, Sent;                            // the work data before and after the last reply, which may get lost
        std::string LastRequest, LastReply;
        std::deque<std::string> Earlier;                    // requests before the last one
    };

    HttpReply answer(const HttpRequest& request);
    HttpReply answerCommand(const HttpRequest& request, const std::string& name);
    HttpReply takeCommand(const HttpRequest& request, const std::string& name);
    std::string run(const std::string& name, const std::string& text);
    std::string run(const std::string& name, const std::string& text, const std::shared_ptr<MatchProgram>& matches);
    std::string run(const Command& command, const Value& envelope, Session* session, const std::shared_ptr<MatchProgram>& matches);
    bool hasPlayed(const std::string& player, engine::DateTime now, const char* command, const std::shared_ptr<MatchProgram>& matches);
    engine::DateTime now(std::string_view requestToken) const;

    const Options _options;
    std::multimap<std::string, int> _faults;                // still to come
    std::map<std::string, Session> _sessions;
    std::optional<engine::DateTime> _clock;
    Interceptor _interceptor;
    std::atomic<int> _count = 0;
    mutable std::mutex _mutex;                              // requests come on threads of their own
    std::stop_source _end;
    std::map<std::string, std::future<void>> _ahead;        // by player
    HttpServer _http;                                       // last, since it uses all of the above
};

}    // namespace standin
