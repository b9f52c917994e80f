/*
 * Has matches computed by a child process and reads how they ended. ComputeMatches() writes one
 * line of JSON for each match and hands the whole text to MatchProgram, which keeps answers by
 * that text and starts the process only when something is unanswered. Where waiting isn't allowed,
 * Ask() notes the question and throws; after Compute() the repeated command must ask the very same
 * text to find its answer.
 */
#include "standin/server/MatchResults.h"

#include "engine/data/Json.h"
#include "standin/server/GameServer.h"
#include "standin/server/Program.h"

#include <filesystem>
#include <iostream>
#include <sstream>

#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

namespace standin {

// Parts may stand together: "0-0,win" sets both the score and the order. An empty text sets
// neither, and then every match fits.
WantedEnd::WantedEnd(const std::string& text) : Text(text) {
    std::istringstream parts(text);
    for (std::string part; std::getline(parts, part, ',');) {
        // The last one is how many characters were read: "2-1x" stops after 3 of 4 and is refused.
        int own = 0, other = 0, end = 0;
        if (part == "win") _order = std::strong_ordering::greater;
        else if (part == "loss") _order = std::strong_ordering::less;
        else if (part == "draw") _order = std::strong_ordering::equal;
        else if (std::sscanf(part.c_str(), "%2d-%2d%n", &own, &other, &end) == 2 && std::size_t(end) == part.size()) _score = {own, other};
        else throw std::invalid_argument("no match ends with " + text);
    }
}

bool WantedEnd::IsOf(const MatchResult& match, std::size_t side) const {
    const auto &own = match.Teams[side], &other = match.Teams[1 - side];
    // Beside a score, the order is that of the shoot-out; alone, it's that of the goals, so "draw"
    // also fits a 1-1 that was decided by penalties.
    return (!_score || *_score == std::array{own.Goals, other.Goals}) &&
           (!_order || *_order == (_score ? own.ShootOut <=> other.ShootOut : own.Goals <=> other.Goals));
}

// An empty line ends what it's asked, and what it answers.
class MatchProgram::Process {
public:
    Process() {
        int ends[2];
        if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends)) throw std::runtime_error("there is no way to vmard-results");
        _line.File = ends[0];
        // Our copy of the child's end closes with the constructor. If it stayed open, recv() would
        // wait forever once the child has died.
        const End theirs{ends[1]};
        const auto path = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "vmard-results";
        _process = StartProgram({path.string()}, theirs.File, theirs.File, STDERR_FILENO);
    }
    ~Process() {
        // Without this the child would go on waiting for questions, and waitpid() for the child.
        shutdown(_line.File, SHUT_RDWR);                   // it ends then
        waitpid(_process, nullptr, 0);
    }
    Process(const Process&) = delete;

    // As much as there is, if it's killed or told to end.
    std::string Ask(std::string_view matches, const std::stop_token& end) const {
        // Runs in the thread that asks for the stop, or at once if that has happened already, and
        // wakes a send() or recv() that is blocked.
        const std::stop_callback hangsUp(end, [this] { shutdown(_line.File, SHUT_RDWR); });
        while (!matches.empty()) {
            // May take only a part of the text. The flag keeps a dead child from ending the server
            // by SIGPIPE.
            const ssize_t size = send(_line.File, matches.data(), matches.size(), MSG_NOSIGNAL);
            if (size < 0) return "";
            matches.remove_prefix(std::size_t(size));
        }
        std::string answer;
        char part[65'536];
        while (answer != "\n" && !answer.ends_with("\n\n")) {
            const ssize_t size = recv(_line.File, part, sizeof part, 0);
            if (size <= 0) break;
            answer.append(part, std::size_t(size));
        }
        return answer;
    }

private:
    struct End {
        int File = -1;
        ~End() { if (File >= 0) close(File); }
    };
    End _line;
    pid_t _process = 0;
};

MatchProgram::MatchProgram(bool isAwaited, std::stop_token end) : _isAwaited(isAwaited), _end(std::move(end)) {}
MatchProgram::~MatchProgram() = default;

const std::string& MatchProgram::Ask(const std::string& matches) {
    // The empty slot outlives the throw below; it is how Compute() learns what to ask.
    const auto& answer = _answers[matches];
    if (!answer && !_isAwaited) throw Due();
    if (!answer) Compute();
    return *answer;
}

void MatchProgram::Compute() {
    for (auto& [matches, answer] : _answers) {
        if (answer) continue;
        // Set before the attempt, so that a failure counts as an empty answer and isn't tried
        // again.
        answer.emplace();
        try {
            if (!_process) _process = std::make_unique<Process>();
            answer = _process->Ask(matches, _end);
        } catch (const std::exception& error) { std::cerr << error.what() << std::endl; }
        // An answer without its closing empty line was cut short, and its process can't be used
        // further.
        if (!answer->ends_with("\n\n")) _process.reset();    // the next ones have another
    }
}

// Without the first deck, which all players have, no card plays with the values that the server gives it for a match.
std::map<std::size_t, MatchResult> ComputeMatches(Call& call, const std::vector<Data::Table>& replies) {
    std::map<std::size_t, MatchResult> results;
    if (replies.empty()) return results;
    if (!call.Matches) call.Matches = std::make_shared<MatchProgram>(true);
    const Data::Table user{{"Decks", Data::Table{{"1", Data::Table{{"DeckId", 1}}}}}};
    std::string asked;
    for (auto& reply : replies)
        asked += engine::ToJson(Data::Table{{"Systems", call.Server.Systems(call.Now)}, {"User", user}, {"Result", Data::Table{{"StartMatch", reply}}}}) + '\n';
    // The additional line break makes the empty line that ends the question.
    std::istringstream lines(call.Matches->Ask(asked + '\n'));
    for (std::string line; std::getline(lines, line) && !lines.eof() && !line.empty();) {      // the last one isn't whole if the program was killed
        MatchResult result;
        engine::Read(result, engine::ParseJson(line));
        // Filed by number, as lines may be missing and callers look up their reply by it.
        results[result.No] = std::move(result);
    }
    if (results.size() < replies.size()) std::cerr << "vmard-results has computed " << results.size() << " of " << replies.size() << " matches" << std::endl;
    return results;
}

}    // namespace standin
