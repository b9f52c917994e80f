#pragma once

#include <filesystem>
#include <memory>
#include <vector>

namespace engine { class Texture; }

namespace content {

// A movie that is written picture by picture. The same ones give the same file.
class MovieFile {
public:
    MovieFile(const std::filesystem::path& file, int width, int height, int rate);
    ~MovieFile();

    void Add(engine::Texture& picture);                                                  // of that size
    void Finish(const std::vector<float>& left,
                const std::vector<float>& right);    // with its sound, 44100 samples a second

private:
    struct Track;
    struct State;
    std::unique_ptr<State> _state;
};

}    // namespace content
