/*
 * Makes the editors' kinds of assets known to the loader, and finds the revisions of files.
 * Revisions are stored as a list of keys beside a list of values; readRevisions() joins them to a
 * map and ToJson() parts them again. GetRevisions() runs svn and hands its output to
 * ReadRevisions(), which needs no program itself.
 */
#include "client/tools/viewer/ModelEditor.h"

#include "engine/asset/AssetKind.h"
#include "engine/text/Number.h"

#include <fcntl.h>
#include <spawn.h>
#include <sstream>
#include <sys/wait.h>
#include <unistd.h>

namespace model3d::editor {

namespace {

struct Stored {
    std::vector<std::string> m_keys;
    std::vector<int> m_values;
    RECORD(m_keys, m_values)
};

std::shared_ptr<Asset> readRevisions(const AssetFile& file) {
    Stored stored;
    Read(stored, ParseJson(file.bytes));
    const auto revisions = std::make_shared<CorrectRevision>();
    // Keys and values belong together by position. With three keys and two values, the third key
    // is dropped.
    for (std::size_t i = 0; i < std::min(stored.m_keys.size(), stored.m_values.size()); ++i) revisions->Revisions[stored.m_keys[i]] = stored.m_values[i];
    return revisions;
}

// The kinds are registered while this constant is initialised; nobody has to read it.
[[maybe_unused]] const bool KNOWN = AddRecordKind<MotionGraphicsProject>() && AddRecordKind<StandardShaderMaterialPackage>() &&
                                    AddAssetKind<CorrectRevision>({"json", "asset"}, readRevisions);

// Some of the editors' assets have it. It does nothing here.
struct InstanceResourceSaver : Component { COMPONENT(InstanceResourceSaver, Component) };
STORED(InstanceResourceSaver)

// What a program writes; nothing if it can't be started.
std::string answerOf(std::vector<std::string> words) {
    int ends[2];
    // Both ends close when the program starts. The copy made for its standard output doesn't carry
    // the flag and stays open.
    if (pipe2(ends, O_CLOEXEC)) return {};
    std::vector<char*> arguments;
    for (auto& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, ends[1], STDOUT_FILENO);
    pid_t process = 0;
    const int error = posix_spawnp(&process, arguments[0], &files, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&files);
    // While this end is open here, read() would never see the end of the output, and the loop
    // below would hang.
    close(ends[1]);
    std::string answer;
    char part[4096];
    // Everything is read before waitpid(): a program that fills the pipe stops until someone
    // reads, and would never exit.
    for (ssize_t size = 0; !error && (size = read(ends[0], part, sizeof part)) > 0;) answer.append(part, std::size_t(size));
    close(ends[0]);
    if (!error) waitpid(process, nullptr, 0);
    return answer;
}

}    // namespace

int CorrectRevision::operator[](const std::string& path) const {
    const auto found = Revisions.find(path);
    return found == Revisions.end() ? 0 : found->second;
}

std::string CorrectRevision::ToJson() const {
    Stored stored;
    for (auto& [path, revision] : Revisions) {
        stored.m_keys.push_back(path);
        stored.m_values.push_back(revision);
    }
    return engine::ToJson(Write(stored));
}

std::map<std::string, int> GetRevisions(const std::vector<std::string>& paths) {
    // The last word ends the options, so a path that starts with a dash is still a path.
    std::vector<std::string> words{"svn", "info", "-R", "--non-interactive", "--show-item", "revision", "--"};
    words.insert(words.end(), paths.begin(), paths.end());
    return ReadRevisions(answerOf(std::move(words)));
}

std::map<std::string, int> ReadRevisions(const std::string& answer) {
    std::map<std::string, int> revisions;
    std::istringstream lines(answer);
    for (std::string line; std::getline(lines, line);) {
        const auto end = line.find_first_not_of("0123456789");
        // Skips lines without a leading number, with a number alone, or with something other than
        // a blank behind it.
        if (!end || end == line.npos || (line[end] != ' ' && line[end] != '\t')) continue;
        const auto revision = ReadNumber<int>(line.substr(0, end));
        // One unreadable number gives up the whole answer, so nobody gets a map that silently
        // lacks a file.
        if (!revision) return {};
        // With only blanks after the number the search gives npos, on which substr() would throw;
        // min() makes the path empty instead.
        std::string path = line.substr(std::min(line.size(), line.find_first_not_of(" \t", end)));
        std::ranges::replace(path, '\\', '/');
        revisions[path] = *revision;
    }
    return revisions;
}

}    // namespace model3d::editor
