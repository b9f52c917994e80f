/*
 * Picks a scale from a short table by the screen's height over its width, and applies it once at
 * the start.
 */
#include "client/framework/ui/AspectManager.h"

#include "client/framework/ui/CanvasSetupManager.h"
#include "engine/render/Screen.h"

STORED(AspectManager)

float AspectManager::getScale() {
    // Tallest first, as the first match wins: 720 by 1560 is 2.17 and gives 0.85.
    constexpr std::pair<float, float> SCALES[] = {{2.2f, 0.8f}, {2.15f, 0.85f}, {1.889f, 0.89f}};    // from that height by width on
    const Vec2 screen = Screen::Size();
    for (auto [ratio, scale] : SCALES)
        if (screen.y / screen.x >= ratio) return scale;
    return 1;
}

void AspectManager::OnStart() {
    if (Qm::CanvasSetupManager::GetExpand() && Owner()->Name() != "ImageBg") return;
    if (const float scale = getScale(); scale < 1) Place().SetScale({scale, scale, 1});
}
