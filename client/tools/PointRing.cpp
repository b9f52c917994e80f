/*
 * Lights the next point of the ring every 10 frames and lets all points fade by 0.01 a frame.
 */
#include "client/tools/PointRing.h"

#include "engine/ui/Image.h"

namespace tools {

STORED(PointRing, _points)

void PointRing::OnStart() {
    for (const auto point : _points) point->SetColor({1, 1, 1, 0.5f});
}

void PointRing::OnUpdate() {
    constexpr int FRAMES = 10;                     // from one point to the next
    constexpr float FADING = 0.01f;                // a frame
    const int frame = _frame++;
    // With 8 points, frame 80 gives 8 % 8, so point 0 again, which has faded to about 0.2 by then.
    if (frame % FRAMES == 0) _points.at(std::size_t(frame / FRAMES) % _points.size())->SetColor({1, 1, 1, 1});
    for (const auto point : _points) point->SetColor({1, 1, 1, std::max(point->GetColor().a - FADING, 0.f)});
}

}    // namespace tools
