#pragma once

#include "engine/render/Painter.h"

#include <string>

namespace engine {

// The picture that the player sees, drawn anew each frame by whoever registered for it. Without a window it is only
// drawn when somebody asks for it.
class Screen {
public:
    using Drawer = std::function<void(Painter&)>;

    static Vec2 Size();                                    // in pixels
    static Painter& Draw();                                // now, into the window
    static bool Renew(bool isLost = false);                // the same, unless it's what the last call has drawn: then false
    static bool IsAtRest();                                // the window has shown the same for some frames
    static void AddDrawer(int order, Drawer drawer);       // lower ones first, so they lie below
    static std::shared_ptr<Texture> Picture();             // of this frame as it stands now
    static void Save(const std::string& pngPath);

private:
    static Painter& compose();
};

}    // namespace engine
