#pragma once

#include "engine/data/Geometry.h"

#include <memory>
#include <string>

namespace engine {

class AudioClip;
class Texture;

// The pictures and the sound of a movie file. Whoever plays it says what time it is.
class Movie {
public:
    explicit Movie(const std::string& path);       // an error if that's no movie
    ~Movie();

    double Length() const;                         // in seconds
    const std::shared_ptr<Texture>& Picture() const;
    std::shared_ptr<AudioClip> Sound() const;      // all of it; none if it's silent

    // Shows the picture of that time, which may only grow. False once the movie is over.
    bool ShowAt(double seconds);

private:
    struct State;
    std::unique_ptr<State> _state;
};

}    // namespace engine
