#include "standin/server/MatchResults.h"

#include "engine/data/Json.h"
#include "standin/server/Program.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <iostream>
#include <memory>
#include <sstream>
#include <thread>

#include <sys/wait.h>
#include <unistd.h>

namespace standin {

using engine::Data;

namespace {

// A program at work. Files without names: whoever is killed leaves nothing behind.
struct Work {
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> asked{std::tmpfile(), std::fclose}, answer{std::tmpfile(), std::fclose};
    pid_t program = 0;
};

}    // namespace

// Several programs share many matches, as cards are dealt.
std::map<std::size_t, MatchResult> ComputeMatches(const std::vector<Data::Table>& starts) {
    constexpr std::size_t ENOUGH = 50;                     // matches for a program of their own
    std::map<std::size_t, MatchResult> results;
    if (starts.empty()) return results;
    std::vector<Work> works(std::clamp<std::size_t>(starts.size() / ENOUGH, 1, std::max(std::thread::hardware_concurrency(), 1u)));
    const auto path = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "vmard-results";
    for (std::size_t i = 0; i < works.size(); ++i) {
        Work& work = works[i];
        if (!work.asked || !work.answer) throw std::runtime_error("there is no room for matches");
        for (std::size_t no = i; no < starts.size(); no += works.size()) std::fputs((engine::ToJson(starts[no]) + '\n').c_str(), work.asked.get());
        std::rewind(work.asked.get());
        work.program = StartProgram({path.string()}, fileno(work.asked.get()), fileno(work.answer.get()), STDERR_FILENO);
    }
    for (std::size_t i = 0; i < works.size(); ++i) {
        waitpid(works[i].program, nullptr, 0);
        std::rewind(works[i].answer.get());
        std::string text;
        for (char part[65'536]; const std::size_t size = std::fread(part, 1, sizeof part, works[i].answer.get());) text.append(part, size);
        std::istringstream lines(text);
        for (std::string line; std::getline(lines, line) && !lines.eof();) {       // the last one isn't whole if the program was killed
            MatchResult result;
            engine::Read(result, engine::ParseJson(line));
            result.No = result.No * works.size() + i;
            results[result.No] = std::move(result);
        }
    }
    if (results.size() < starts.size()) std::cerr << "vmard-results has computed " << results.size() << " of " << starts.size() << " matches" << std::endl;
    return results;
}

}    // namespace standin
