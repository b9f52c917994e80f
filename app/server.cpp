// The stand-in for the game's server: runs until it is told to end.
#include "engine/asset/Resources.h"
#include "engine/data/Json.h"
#include "engine/device/Files.h"
#include "standin/server/GameServer.h"

#include <csignal>
#include <filesystem>
#include <iostream>

namespace {

// Printed as it stands by --help. The options are read by the chain of comparisons in main, so a
// new one needs an entry in both places, and a default named here must match the one set there.
constexpr char HELP[] = R"(vmard-server [options]
  --port N           where it listens on this machine (8480)
  --state FILE       keeps the players there; without it they are forgotten
  --downloads DIR    folder of the bundles (those packed beside this program)
  --site DIR         folder of the game's pages (content/site)
  --encrypt FILE     has commands encrypted with the keys in that file: see content/builtin/server.json
  --country ID       where players are who have not said so (1; 2 is one that asks for consent)
  --give PATH=JSON   what players have besides or instead, such as User.Money=0; as often as you like
  --rich             players have all that the game has to give, and are past the tutorial
  --fault NAME=CODE  answers the next command of that name with this code; with 0 its reply gets lost on the way
  --match END        all that the player begins end like this: win, loss or draw, a score with his goals first, such as 2-1,
                     or one with its shoot-out, such as 0-0,win
  --setting ID       all matches are played by this row of MasterMatchSetting (10 is over in 20 seconds)
  --plays NAME=DAYS  plays that competition, which began so many days ago for who comes new: league, the
                     special ones spleague and spleague2, which first take entries, tm2, and pravel
  --partner N        in matches that two watch together the other player comes after N seconds; from 30 on never
  --closed N         answers the first N requests that it is closed for maintenance
  --developer        takes the commands that only developers may send
  --chat DIR         runs a chat service too, which keeps its files there
  --follow-clients   takes the time from the clients instead of this machine
  --phase NAME=PHASE an event's phase that begins today: PREPARATION, MATCH, COUNTING, REWARD, or NONE if it is never on.
                     Names and days are in standin/server/Plans.cpp, such as jd=REWARD
)";

// Fills a Cipher from a JSON file. A file that is not there throws, which main reports before it
// ends with 1, so the server does not start without the encryption that was asked for.
standin::GameServer::Cipher readCipher(const std::string& file) {
    const auto text = engine::Files::Read(file);
    if (!text) throw std::runtime_error("there is no " + file);
    standin::GameServer::Cipher cipher;
    engine::Read(cipher, engine::ParseJson(*text));
    return cipher;
}

}    // namespace

// Reads the options from left to right, starts the server and sleeps until a signal comes. A plain
// option given twice keeps its last value. A number that cannot be read, an unknown option or a
// missing value throws and ends the program with 1 before the server exists.
int main(int count, char** arguments) try {
    // Only a default: without this folder Downloads stays empty unless --downloads names another
    // one.
    const auto packed = engine::Resources::Folder() / "bundles";
    standin::GameServer::Options options{
        .Port = 8480, .Downloads = std::filesystem::exists(packed) ? packed.string() : "", .Site = "content/site",
        .LinkedAccount = "first"};    // one of those on the page that the client opens for a hand-over
    int closed = 0;
    for (int at = 1; at < count; ++at) {
        const std::string_view name = arguments[at];
        // Moves on to the argument after the option, so it may be called just once for each. With
        // "--port 9000" at 1 and 2 it leaves at on 2, and the loop goes on with 3. An option at
        // the very end has no value and throws.
        const auto value = [&] { return at + 1 < count ? arguments[++at] : throw std::invalid_argument("no value"); };
        if (name == "--port") options.Port = std::stoi(value());
        else if (name == "--state") options.State = value();
        else if (name == "--downloads") options.Downloads = value();
        else if (name == "--site") options.Site = value();
        else if (name == "--encrypt") options.Encryption = readCipher(value());
        else if (name == "--country") options.LegalCountry = std::stoi(value());
        else if (name == "--give") {
            const std::string gift = value();
            // The first sign splits, so the JSON after it may contain more of them. User.Money=0
            // becomes the path User.Money with the value 0, and the same path given again replaces
            // the earlier gift.
            const auto end = gift.find('=');
            options.Gifts[gift.substr(0, end)] = engine::ParseJson(gift.substr(end + 1));
        }
        else if (name == "--rich") options.AreRich = true;
        else if (name == "--match") options.MatchEnd = standin::WantedEnd(value());
        else if (name == "--setting") options.MatchSetting = std::stoi(value());
        else if (name == "--fault") {
            const std::string fault = value();
            // The part before the sign is the command's name and the part after it the code, which
            // must be a number.
            const auto end = fault.find('=');
            options.Faults.emplace(fault.substr(0, end), std::stoi(fault.substr(end + 1)));
        }
        else if (name == "--plays") {
            const std::string competition = value();
            const auto end = competition.find('=');
            // The days may be left out: league alone counts as begun 0 days ago, league=3 as begun
            // three days ago.
            options.Competitions[competition.substr(0, end)] = end == competition.npos ? 0 : std::stoi(competition.substr(end + 1));
        }
        else if (name == "--partner") options.PartnerComes = std::stoi(value());
        else if (name == "--closed") closed = std::stoi(value());
        else if (name == "--developer") options.TakesDebug = true;
        else if (name == "--chat") options.Chat = std::make_shared<standin::ChatServer>(value(), "chat.vmard.example");
        else if (name == "--follow-clients") options.FollowsClient = true;
        else if (name == "--phase") {
            const std::string text = value();
            const auto end = text.find('=');
            // A text without the sign and one with an unknown phase both end up as no phase, and
            // so share the error in the next line.
            const auto phase = end == text.npos ? std::nullopt : engine::ToEnum<standin::Phase>(text.substr(end + 1));
            options.Phases[text.substr(0, end)] = phase ? *phase : throw std::invalid_argument(text + " names no phase");
        }
        else if (name == "--help") return std::cout << HELP, 0;
        else throw std::invalid_argument("there is no option " + std::string(name) + ": see --help");
    }

    // SIGINT and SIGTERM are blocked so that they stay pending until sigwait below takes them.
    // Otherwise their default action would end the process at once, without the destructors.
    sigset_t end;
    sigemptyset(&end);
    sigaddset(&end, SIGINT);
    sigaddset(&end, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &end, nullptr);    // before the server's threads begin, which take it over
    standin::GameServer server(options);
    // The lambda has its own copy of the counter, hence mutable. With --closed 2 the first two
    // calls return the 503 reply, and from the third on it returns nothing, which leaves the
    // request to the server.
    server.Intercept([closed](auto&) mutable -> std::optional<standin::HttpReply> {
        if (closed == 0) return std::nullopt;
        --closed;
        return standin::HttpReply{.body = standin::GameServer::ErrorReply(503)};
    });
    // The flush matters when the output is a pipe: whoever started the server can read the address
    // at once.
    std::cout << server.Api() << std::endl;
    int signal = 0;
    // Holds main, and with it the server, until one of the two signals arrives. Returning then
    // destroys the server before the options, in the reverse order of their declaration.
    sigwait(&end, &signal);
    return 0;
} catch (const std::exception& error) {
    std::cerr << "vmard-server: " << error.what() << std::endl;
    return 1;
}
