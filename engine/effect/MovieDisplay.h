#pragma once

#include "engine/device/MoviePlayer.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Shows what a player plays, as large as it fits into the rectangle.
class MovieDisplay : public Graphic {
    COMPONENT(MovieDisplay, Graphic)

    Ref<MoviePlayer> _player;

public:
    void SetPlayer(Ref<MoviePlayer> player) { _player = player; }
    void Draw(Painter& painter, const Matrix& place, Color color) override;
};

}    // namespace engine
