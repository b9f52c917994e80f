#include "tests/bench/Measure.h"

#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

extern char** environ;

namespace {

namespace fs = std::filesystem;

// A program beside this one. Its words go to a file.
pid_t start(const char* program, std::vector<std::string> arguments, const fs::path& words) {
    const std::string path = fs::read_symlink("/proc/self/exe").replace_filename(program);
    std::vector<char*> all{const_cast<char*>(path.c_str())};
    for (auto& argument : arguments) all.push_back(argument.data());
    all.push_back(nullptr);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addopen(&files, 1, words.c_str(), O_CREAT | O_WRONLY | O_TRUNC, 0600);
    posix_spawn_file_actions_adddup2(&files, 1, 2);
    pid_t process = 0;
    const int error = posix_spawn(&process, path.c_str(), &files, nullptr, all.data(), environ);
    posix_spawn_file_actions_destroy(&files);
    if (error) throw std::system_error(error, std::generic_category(), path);
    return process;
}

int waitFor(pid_t process) {
    int status = 0;
    waitpid(process, &status, 0);
    return status;
}

}    // namespace

// From the start of the program to a title that takes touches, with everything downloaded before. Waits that belong to the
// look take no time off screen.
MEASURE(StartToTitle, 500ms) {
    const fs::path folder = fs::temp_directory_path() / ("vmard-bench-" + std::to_string(getpid())), words = folder / "server";
    fs::create_directories(folder);
    std::ofstream(folder / "start.play") << "tap Skip\n";
    const pid_t server = start("vmard-server", {"--port", "0", "--follow-clients"}, words);
    std::string address;
    while (address.empty() && !waitpid(server, nullptr, WNOHANG)) {
        usleep(10000);
        std::ifstream(words) >> address;
    }
    const auto visit = [&] {
        return waitFor(start("vmard", {"--server", address, "--data", folder / "player", "--play", folder / "start.play"}, folder / "log"));
    };
    if (visit()) state.SkipWithError("the title was not reached");    // downloads
    else for (auto _ : state) visit();
    kill(server, SIGTERM);
    waitFor(server);
    fs::remove_all(folder);
}

// A visit that fails if a frame takes too long.
MEASURE(DrawIsShownWithoutALongFrame, 3s) {
    const std::string visit = "tests/play/run " + fs::read_symlink("/proc/self/exe").parent_path().string() + " tests/bench/draw.play";
    if (std::system(visit.c_str())) state.SkipWithError("a frame took too long");      // the first one downloads
    for (auto _ : state) (void)!std::system(visit.c_str());
}
