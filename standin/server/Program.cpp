/*
 * Starts another program and returns its process id at once, without waiting for it, so whoever
 * calls has to wait for it or end it.
 */
#include "standin/server/Program.h"

#include <csignal>
#include <stdexcept>

#include <fcntl.h>
#include <spawn.h>
#include <unistd.h>

namespace standin {

pid_t StartProgram(std::vector<std::string> words, int input, int output, int errors) {
    // These pointers lead into the strings of words, which as a parameter lives until the spawn is
    // done. A null must end the list.
    std::vector<char*> arguments;
    for (auto& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    for (const auto& [own, given] : {std::pair(STDIN_FILENO, input), {STDOUT_FILENO, output}, {STDERR_FILENO, errors}}) {
        if (given < 0) posix_spawn_file_actions_addopen(&files, own, "/dev/null", O_RDWR, 0);
        else posix_spawn_file_actions_adddup2(&files, given, own);
    }
    // A child inherits the signal mask, and what is blocked here would stay blocked there.
    sigset_t none;
    sigemptyset(&none);
    posix_spawnattr_t signals;                         // those that this program waits for are its own
    posix_spawnattr_init(&signals);
    posix_spawnattr_setsigmask(&signals, &none);
    posix_spawnattr_setflags(&signals, POSIX_SPAWN_SETSIGMASK);
    pid_t process = 0;
    const int error = posix_spawnp(&process, words[0].c_str(), &files, &signals, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&files);
    posix_spawnattr_destroy(&signals);
    if (error) throw std::runtime_error("there is no program " + words[0]);
    return process;
}

}    // namespace standin
