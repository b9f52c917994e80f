/*
 * Answers HTTP requests one at a time under `_mutex`: it checks a command's envelope against its
 * session, runs the command and replies in JSON. A command passes through answer, answerCommand
 * and takeCommand to three overloads of run: the first waits for matches that are due, the second
 * checks and remembers requests, the third runs the command so that a failure leaves Players and
 * Rooms as they were. With a session, the reply also carries what has changed in the work data.
 * The mutex is let go while matches are played, after which the command starts over.
 */
#include "standin/server/GameServer.h"

#include "engine/data/Aes.h"
#include "engine/data/Json.h"
#include "engine/data/Secret.h"
#include "standin/server/Competition.h"
#include "standin/server/Decks.h"
#include "standin/server/MatchResults.h"
#include "standin/server/Matches.h"
#include "standin/server/Untold.h"

#include <chrono>
#include <filesystem>
#include <iostream>

namespace standin {

using engine::DateTime, engine::ToJson;

namespace {

constexpr char API[] = "/pel/main/api", DOWNLOADS[] = "/downloads", SITE[] = "/site";
constexpr char ENCRYPTED[] = "application/octet-stream", FIRST_COMMAND[] = "account.GetServerURL";
constexpr int OK = 200, BAD_REQUEST = 400, UNAUTHORIZED = 401, FORBIDDEN = 403, INTERNAL_SERVER_ERROR = 500, BAD_GATEWAY = 502,
              NOT_IMPLEMENTED = 501;
constexpr std::size_t KNOWN_REQUESTS = 20;    // of each session
constexpr std::size_t TIME_SIZE = 17;    // of the digits that end a request's token: "20180903150000000"

// An option left empty gets no entry, since HttpServer throws for a path that is no folder.
std::map<std::string, std::string> folders(const GameServer::Options& options) {
    std::map<std::string, std::string> all;
    if (!options.Downloads.empty()) all[DOWNLOADS] = options.Downloads;
    if (!options.Site.empty()) all[SITE] = options.Site;
    return all;
}

// A token names its player, without dashes, or else the device.
bool isTokenOf(std::string player, std::string_view token) {
    // Player "ab-cd" becomes "abcd", which fits the token "abcd20180903150000000". An empty player
    // fits any token that has something before its time.
    std::erase(player, '-');
    return token.size() > TIME_SIZE && (player.empty() || token.substr(0, token.size() - TIME_SIZE) == player);
}

// Those whose area is theirs: "debug.user.AddCard", "morviktest.DataAccessSample".
bool isForDevelopers(std::string_view command) {
    // Without a dot, find gives npos and the whole name is taken as the area.
    const auto area = command.substr(0, command.find('.'));
    return area == "debug" || area.ends_with("test");
}

// Clients ask for a page by the program that makes it elsewhere. Those nobody has written yet share one. One about many things may have a
// file for each: detail.php?ids=93 and detail.php?id=93 are detail_93.html.
std::string pageOf(const HttpRequest& request, const std::string& folder) {
    // The caller has checked the ending, so the four characters cut off are ".php".
    const std::string page = request.path.substr(0, request.path.size() - 4);
    const auto about = std::ranges::find_if(request.query, [](auto& value) { return value.first == "id" || value.first == "ids" || value.first == "gacha_id"; });
    // Only digits get into the file's name. An empty value passes as a number too, and gives
    // "detail_.html", from which the loop goes on to the plain page if there is no such file.
    const bool isNumber = about != request.query.end() && std::ranges::all_of(about->second, [](unsigned char letter) { return std::isdigit(letter); });
    // The page with the number comes first, the general one second. SITE's size counts its closing
    // zero, hence the 1: "/site/detail_93.html" is looked up as the folder plus "/detail_93.html".
    for (const std::string& path : {isNumber ? page + "_" + about->second + ".html" : "", page + ".html"})
        if (!path.empty() && std::filesystem::exists(folder + path.substr(std::size(SITE) - 1))) return path;
    return std::string(SITE) + "/missing.html";
}

}    // namespace

// Members are made in the order of their declaration: Players, Events and Matches read `options`
// before it is moved into `_options`, and whatever comes later has to read `_options`.
GameServer::GameServer(Options options)
    : Players(options.State, options.Gifts, options.AreRich), Events(options.Phases), Matches(options.TakesDebug && !options.State.empty() ? options.State + ".matches" : ""),
      _options(std::move(options)), _faults(_options.Faults),
      _http(_options.Port, folders(_options), [this](auto& request) { return answer(request); }) {
    // `_http` answers from the moment it is made, which is before this body runs, so requests may
    // already be at work on the players.
    const std::lock_guard lock(_mutex);
    // Players kept in a state file may include the linked one from an earlier run; he is not added
    // twice.
    if (!_options.LinkedAccount.empty() && !Players.FindBy(&Player::Account, _options.LinkedAccount)) {
        Player& linked = Players.Add(now(""));
        linked.Account = _options.LinkedAccount;
        Value(linked.Work)["User.TutorialState"] = 4;    // the last step
    }
}

std::string GameServer::Api() const { return Address() + API; }

Data::Table GameServer::Addresses() const {
    // The {2} and {3} go out as they stand; nothing here fills them in.
    const std::string site = Address() + SITE, consent = "?lang={2}&country={3}";
    return {{"api", Api()},
            {"socket", _options.Chat ? "127.0.0.1:" + std::to_string(_options.Chat->Port()) : "127.0.0.1"},
            {"asset", Address() + DOWNLOADS + "/"},
            {"asset_cdn", Address() + DOWNLOADS + "/"},
            {"site", site},
            {"official", site + "/official.html"},
            {"country", "JP"},
            {"ggl", site + "/official.html"},
            {"apl", site + "/official.html"},
            {"api_host", "127.0.0.1"},
            {"orvane_id", site + "/account.html?client=vmard"},
            {"gdpr_term", site + "/legal/consent_terms.html" + consent},
            {"gdpr_privacy_policy", site + "/legal/consent_privacy.html" + consent},
            {"gdpr_term_nobtn", site + "/legal/terms.html" + consent},
            {"gdpr_privacy_policy_nobtn", site + "/legal/privacy.html" + consent},
            {"use_encryption", _options.Encryption.has_value()}};
}

Data::Table GameServer::Systems(DateTime now) const {
    return {{"NextDatelineDt", BeginOfDay(DayOf(now) + 1).ToText()},
            {"BundleBuildNo", _options.BundleBuildNo},
            {"DefaultLegalCountryId", _options.LegalCountry},
            {"IsMatchCorrect", true},
            {"UseDownloadingProgress", true}};
}

// One phone at a time: the other would go on with prices that no longer hold.
std::string GameServer::BeginSession(const Player& player) {
    // It goes by Sender: a session in which this player uses another's account ends too, while one
    // in which somebody else uses his goes on.
    std::erase_if(_sessions, [&](auto& entry) { return entry.second.Sender == player.Id; });
    const std::string session = engine::NewIdentifier();
    _sessions[session].Player = _sessions[session].Sender = player.Id;
    return session;
}

// The client keeps the work data that it has, so the next reply turns that into the other player's.
std::string GameServer::TakePlaceOf(const Player& player, const Call& call) {
    Session next;
    // Known and Sent move along to the new session, so they have to be taken out before EndSession
    // erases the old one.
    if (const auto before = _sessions.find(call.Session); before != _sessions.end()) next = std::move(before->second);
    EndSession(call.Session);
    next.Player = player.Id;
    // The client goes on sending its own user_id, and a session is only found if its Sender is the
    // same.
    next.Sender = call.Sender;
    // LastReply belongs to the account before; with no last request it can't be given out again.
    next.LastRequest.clear();
    const std::string session = engine::NewIdentifier();
    _sessions[session] = std::move(next);
    return session;
}

bool GameServer::HasOthersBeside(const Call& call) const {
    // In seconds, as SecondsSince counts: somebody heard 299 seconds ago is still there, after 300
    // he is not. While the clock stands still, nobody heard at its time gets any older.
    constexpr double MINUTES = 5 * 60;
    return std::ranges::any_of(_sessions, [&](auto& entry) {
        return entry.second.Sender != call.Sender && call.Now.SecondsSince(entry.second.Heard) < MINUTES;
    });
}

// ---- For those who drive the server --------------------------------------------------------------------------------

void GameServer::SetClock(DateTime japan) {
    const std::lock_guard lock(_mutex);
    _clock = japan;
}

void GameServer::Intercept(Interceptor interceptor) {
    const std::lock_guard lock(_mutex);
    // It is called with the mutex held, so an interceptor must not call SetClock, AddPlayer or
    // other methods that lock it: the mutex can't be taken twice by one thread.
    _interceptor = std::move(interceptor);
}

Player GameServer::AddPlayer() {
    const std::lock_guard lock(_mutex);
    Players.Begin();
    // A copy, since commands may change the player as soon as the lock is gone.
    const Player added = Players.Add(now(""));
    Players.Save();
    return added;
}

Player GameServer::GetPlayer(const std::string& id) const {
    const std::lock_guard lock(_mutex);
    return Players.At(id);
}

DateTime GameServer::now(std::string_view requestToken) const {
    // A clock that was set comes before everything else, then the client's time if it is followed,
    // then the system's. An empty token, as for new players, leaves only the first and the last.
    if (_clock) return *_clock;
    if (_options.FollowsClient && requestToken.size() > TIME_SIZE) {
        const std::string digits(requestToken.substr(requestToken.size() - TIME_SIZE));
        // "20180903150000000" is read as 2018, 09, 03, 15, 00, 00 and 000 milliseconds.
        const auto number = [&](std::size_t at, std::size_t size) { return std::stoi(digits.substr(at, size)); };
        return DateTime(number(0, 4), number(4, 2), number(6, 2), number(8, 2), number(10, 2), number(12, 2))
            .AddSeconds(number(14, 3) / 1000.0);
    }
    const std::chrono::duration<double> time = std::chrono::system_clock::now().time_since_epoch();
    // When the system's count began it was nine in the morning in Japan, so this is Japan's time,
    // like that of SetClock.
    return DateTime(1970, 1, 1, 9).AddSeconds(time.count());
}

// ---- Requests ------------------------------------------------------------------------------------------------------

std::string GameServer::ErrorReply(int code, const std::string& error, Data::Table result) {
    // The code travels in the body only; the HTTP status of such a reply stays 200 unless the
    // caller sets another.
    return ToJson(Data::Table{{"resultCode", code}, {"errorCode", error}, {"result", std::move(result)}});
}

HttpReply GameServer::answer(const HttpRequest& request) {
    // Held until the reply is complete, except where run lets go of it for matches; run has to
    // hold it again whenever it returns or throws.
    const std::lock_guard lock(_mutex);
    if (_interceptor) if (auto reply = _interceptor(request)) return *reply;
    // The redirect leads to a file in the mounted folder, which the HTTP library serves itself
    // without asking here.
    if (request.path.starts_with(SITE) && request.path.ends_with(".php"))
        return {.status = 302, .headers = {{"Location", pageOf(request, _options.Site)}}};
    if (request.method == "POST" && request.path == "/clock") {
        // Not by SetClock, which would wait for the lock that is held here. From now on the clock
        // stands still.
        _clock = DateTime::Parse(request.body);
        return {};
    }
    const auto name = request.query.find("_cmd_chk");
    // The slash at the end of the path is needed. The name from the query has to be the same as
    // the one in the body, which run compares.
    if (request.method == "POST" && request.path == std::string(API) + "/" && name != request.query.end())
        return answerCommand(request, name->second);
    return {.status = 404};
}

HttpReply GameServer::answerCommand(const HttpRequest& request, const std::string& name) {
    // A command may have several faults; each request uses up one, and when none is left it is
    // answered as usual.
    const auto fault = _faults.find(name);
    if (fault == _faults.end()) return takeCommand(request, name);
    const int code = fault->second;
    _faults.erase(fault);
    if (code) return {.body = ErrorReply(code)};
    // For code 0 the command runs and its effects stay, but its reply is dropped. If the client
    // then sends the same again in its session, it gets the remembered reply.
    takeCommand(request, name);
    return {.status = BAD_GATEWAY};
}

// What comes encrypted is answered so, an error too.
HttpReply GameServer::takeCommand(const HttpRequest& request, const std::string& name) {
    const auto& cipher = _options.Encryption;
    if (request.type != ENCRYPTED) {
        // With a cipher only FIRST_COMMAND is taken in the clear; others get FORBIDDEN in a
        // readable body.
        const bool refused = cipher && name != FIRST_COMMAND;
        return {.body = refused ? ErrorReply(FORBIDDEN) : run(name, request.body)};
    }
    // Without keys the body can't be read nor an answer encrypted, so the refusal is the HTTP
    // status itself.
    if (!cipher) return {.status = BAD_REQUEST};
    const std::string text = engine::DecryptAes(request.body, cipher->RequestKey, cipher->RequestIV);
    return {.body = engine::EncryptAes(run(name, text), cipher->ResponseKey, cipher->ResponseIV), .type = ENCRYPTED};
}

// A season takes seconds to play, in which others have their turn. Then the command begins anew: nothing of it was kept.
std::string GameServer::run(const std::string& name, const std::string& text) {
    // One program serves all rounds, so that what Compute has worked out is there when the command
    // asks for it again.
    const auto matches = std::make_shared<MatchProgram>(false, _end.get_token());
    for (;;) {
        try { return run(name, text, matches); } catch (const MatchProgram::Due&) {}
        Data envelope = engine::ParseJson(text);
        // Taken out of the map while the lock is held, so that the future is this thread's own to
        // wait for. If matches are still due in the next round, no entry is left and they are
        // computed here.
        const auto ahead = _ahead.extract(Value(envelope)["user_id"].Text());      // they may be in play already
        // The thread of PlayAhead needs the mutex to finish; waiting for it with the mutex held
        // would never end.
        _mutex.unlock();
        if (ahead) ahead.mapped().wait();
        else matches->Compute();
        _mutex.lock();
        if (_end.stop_requested()) return ErrorReply(INTERNAL_SERVER_ERROR);       // it would go on without the results
    }
}

// As if he had asked for them himself, but nobody hears the answers.
void GameServer::PlayAhead(const std::string& player, DateTime now) {
    // The destructor of a future from std::async waits for its thread, and these threads need the
    // mutex that the calling command holds. So only those that are ready are removed.
    std::erase_if(_ahead, [](auto& each) { return each.second.wait_for(std::chrono::seconds()) == std::future_status::ready; });
    if (_ahead.contains(player)) return;
    _ahead[player] = std::async(std::launch::async, [this, player, now] {
        const auto matches = std::make_shared<MatchProgram>(false, _end.get_token());
        // It gets the mutex only when the command that called PlayAhead has let go of it.
        std::unique_lock lock(_mutex);
        for (auto command : {"mode.league.GetLeagueData", "mode.spleague.GetLeagueData", "mode.spleague2.GetLeagueData", "mode.pravel.GetBase"})
            while (!hasPlayed(player, now, command, matches)) {
                lock.unlock();
                matches->Compute();
                lock.lock();
                // When the server goes, the futures in `_ahead` wait for their threads, so these
                // have to leave soon after a stop is requested.
                if (_end.stop_requested()) return;
            }
    });
}

bool GameServer::hasPlayed(const std::string& id, DateTime now, const char* command, const std::shared_ptr<MatchProgram>& matches) {
    Players.Begin();
    Player* const player = Players.Find(id);
    if (Value(player->Notes)["LastSeen"].Text() < now.ToText()) return true;       // he has come back with an earlier clock
    Data params, answer;
    // Result, work and reply are all this one value, which is thrown away at the end.
    const Value reply(answer);
    Call call{OwnerOf(*player, now), Value(params), reply, reply, reply, "", player, *this, id, matches};
    try {
        Commands::Find(command)->Run(call);
        Players.Save();
        return true;
    } catch (const MatchProgram::Due&) {
        // The command starts from the beginning in the next round, so nothing of this attempt may
        // stay.
        Players.Undo();
        return false;
    } catch (...) {                                        // he hears of it himself
        Players.Undo();
        return true;
    }
}

std::string GameServer::run(const std::string& name, const std::string& text, const std::shared_ptr<MatchProgram>& matches) {
    try {
        Data envelope = engine::ParseJson(text);
        const Value member(envelope);
        const std::string player = member["user_id"].Text();
        if (member["command_name"].Text() != name || !isTokenOf(player, member["request_token"].Text()))
            throw Refusal{BAD_REQUEST};
        if (isForDevelopers(name) && !_options.TakesDebug) throw Refusal{FORBIDDEN};
        const Command* command = Commands::Find(name);
        if (!command) throw Refusal{NOT_IMPLEMENTED};

        const auto findSession = [&]() -> Session* {
            // Sender is compared, not Player, since after TakePlaceOf the account is another than
            // the one whose name the client sends.
            const auto found = _sessions.find(member["ssid"].Text());
            return found != _sessions.end() && found->second.Sender == player ? &found->second : nullptr;
        };
        Session* session = findSession();
        if (!session && command->By == Caller::PLAYER) throw Refusal{UNAUTHORIZED};
        // A client that missed the reply sends the same once more, and it must not count twice.
        if (session && session->LastRequest == text) return session->LastReply;
        // Neither must one that was held up on its way, and that nobody waits for any more.
        if (session && std::ranges::find(session->Earlier, text) != session->Earlier.end()) throw Refusal{BAD_REQUEST};

        // If this throws, the request isn't remembered: the same text may come again and is then
        // run anew. Only successful requests are answered from memory.
        const std::string reply = run(*command, member, session, matches);
        // Looked up again, because the pointer from before doesn't hold if the command has erased
        // the session.
        if ((session = findSession())) {    // the command may have ended it
            // The last request moves to the earlier ones and this one takes its place, so that it
            // and the 20 before it are known.
            session->Earlier.push_back(std::exchange(session->LastRequest, text));
            if (session->Earlier.size() > KNOWN_REQUESTS) session->Earlier.pop_front();
            session->LastReply = reply;
        }
        return reply;
    } catch (const Refusal& refusal) {
        if (_options.TakesDebug || refusal.Code == NOT_IMPLEMENTED) std::cerr << name << ": refused with " << refusal.Code << std::endl;
        return ErrorReply(refusal.Code, refusal.Error);
    } catch (const std::exception& error) {
        // MatchProgram::Due has to get past these handlers to the loop in the first run, so it
        // must not derive from std::exception.
        std::cerr << name << ": " << error.what() << std::endl;
        return ErrorReply(INTERNAL_SERVER_ERROR);
    }
}

std::string GameServer::run(const Command& command, const Value& envelope, Session* session, const std::shared_ptr<MatchProgram>& matches) {
    Players.Begin();
    // Takes the place of the account when there is no session or its player isn't found. What a
    // command writes to it is lost; `caller` stays null and tells the difference.
    Player nobody;
    Player* const caller = session ? Players.Find(session->Player) : nullptr;
    Player& player = caller ? *caller : nobody;
    // Players.Undo doesn't reach the rooms, so a copy is kept for the case that the command fails.
    const Lobby rooms = Rooms;
    Data replyData;
    // These are handles, not copies: what is written through `work` and `reply` ends up in
    // `replyData`.
    const Value account(player.Work), reply(replyData), work = reply["work"];
    work = Data::Table();
    const Owner owner = OwnerOf(player, now(envelope["request_token"].Text()));
    Call call{owner, envelope["params"], work["Result"], work, reply, envelope["ssid"].Text(), caller, *this, envelope["user_id"].Text(), matches};
    // Set before the command runs, so that one that fails still shows that somebody is there.
    if (session) session->Heard = owner.Now;
    try {
        NoteTeams(call);
        if (caller && command.Name != FIRST_COMMAND) GoOn(call, command.Name);
        command.Run(call);
        Players.Save();
        ++_count;
    } catch (...) {
        // Due passes here as well, so each round begins with the same players and rooms.
        Players.Undo();
        Rooms = rooms;
        throw;
    }
    // `session` may only be used if the command hasn't ended it.
    if (caller && _sessions.contains(call.Session)) {
        TellFormations(owner);
        const Data::Table now = ShownAccount(owner);
        // The client has Sent, or Known if the last reply got lost, and the changes must suit
        // both. Take a value of 5 in Known, 7 in Sent and 5 now: compared with Known nothing has
        // changed, but a client that got the 7 has to hear of the 5.
        const Data::Table changes = Merged(Changes(session->Known, now), Changes(session->Sent, now));
        work = Merged(work.Table(), changes);
        // What was sent last becomes what the client surely had before this reply, and the present
        // state is what it has if the reply arrives.
        session->Known = std::exchange(session->Sent, now);
    }
    return ToJson(Data::Table{{"resultCode", OK}, {"errorCode", ""}, {"result", replyData}});
}

}    // namespace standin
