// Reading what people wrote, telling them what is wrong with it, and writing what is made of it.
#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

namespace content {

// An error that names its file.
struct SourceError : std::runtime_error {
    SourceError(const std::filesystem::path& file, const std::string& what) : runtime_error(file.string() + ": " + what) {}
};

std::string ReadSource(const std::filesystem::path& file);
std::string ReadAll(const std::filesystem::path& folder);                       // all that stands directly in it, to see whether it changed
void WriteMade(const std::filesystem::path& file, const std::string& bytes);    // unless it's there as it is; never half of it

// Work on a file, whose errors are those of the file.
auto InFile(const std::filesystem::path& file, auto work) {
    try {
        return work();
    } catch (const SourceError&) {
        throw;
    } catch (const std::exception& error) {
        throw SourceError(file, error.what());
    }
}

}    // namespace content
