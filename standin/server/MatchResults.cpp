#include "standin/server/MatchResults.h"

#include "engine/data/Json.h"
#include "standin/server/Program.h"

#include <cstdio>
#include <filesystem>
#include <iostream>
#include <memory>
#include <sstream>

#include <sys/wait.h>
#include <unistd.h>

namespace standin {

using engine::Data;

std::map<std::size_t, MatchResult> ComputeMatches(const std::vector<Data::Table>& starts) {
    std::map<std::size_t, MatchResult> results;
    if (starts.empty()) return results;
    // Files without names: whoever is killed leaves nothing behind.
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> asked(std::tmpfile(), std::fclose), answer(std::tmpfile(), std::fclose);
    if (!asked || !answer) throw std::runtime_error("there is no room for matches");
    for (auto& start : starts) std::fputs((engine::ToJson(start) + '\n').c_str(), asked.get());
    std::rewind(asked.get());
    const auto program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "vmard-results";
    waitpid(StartProgram({program.string()}, fileno(asked.get()), fileno(answer.get()), STDERR_FILENO), nullptr, 0);

    std::rewind(answer.get());
    std::string text;
    for (char part[65'536]; const std::size_t size = std::fread(part, 1, sizeof part, answer.get());) text.append(part, size);
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line) && !lines.eof();) {       // the last one isn't whole if the program was killed
        MatchResult result;
        engine::Read(result, engine::ParseJson(line));
        results[result.No] = std::move(result);
    }
    if (results.size() < starts.size()) std::cerr << "vmard-results has computed " << results.size() << " of " << starts.size() << " matches" << std::endl;
    return results;
}

}    // namespace standin
