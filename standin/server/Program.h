// Other programs that the server starts.
#pragma once

#include <string>
#include <vector>

#include <sys/types.h>

namespace standin {

// It reads from and writes to these open files; without them there is nothing to read, and nobody hears of it.
pid_t StartProgram(std::vector<std::string> words, int input = -1, int output = -1, int errors = -1);

}    // namespace standin
