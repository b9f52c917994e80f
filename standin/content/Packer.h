// Makes from the folder content/ what the game brings with it and what it downloads. content/README.md tells how that
// folder is laid out.
#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>

namespace content {

using Files = std::map<std::string, std::string, std::less<>>;    // by path with its ending

class Packer {
public:
    Packer(std::filesystem::path content, std::filesystem::path out);

    // Reads a folder: layouts, drawings and tables of drawings become what the game reads, other files stay as they are.
    // What goes wrong is told with the file's name; then the program ends with an error.
    Files Convert(const std::filesystem::path& folder);

    void PackBuiltIn(const Files& more);                          // builtin.pack
    void PackBundles(const std::map<std::string, Files>& more);   // bundles/PLATFORM/NAME, and a manifest for each tree

    int Errors() const { return _errors; }

private:
    using Task = std::function<void()>;

    void convertFile(const std::filesystem::path& file, const std::string& name, Files& files, std::vector<Task>& tasks);
    std::string layout(const std::filesystem::path& file);
    std::string scene(const std::filesystem::path& file);
    std::string movie(const std::filesystem::path& file);
    std::string draw(const std::string& svg, double scale);
    std::string readDrawing(const std::filesystem::path& file);
    void drawTable(const std::filesystem::path& file, const std::string& folder, Files& files, std::vector<Task>& tasks);
    void report(const std::filesystem::path& file, const std::string& what);
    void write(const std::filesystem::path& file, const std::string& bytes);

    std::filesystem::path _content, _out;
    std::string _definitions;                                     // what every drawing may refer to
    int _errors = 0;
};

}    // namespace content
