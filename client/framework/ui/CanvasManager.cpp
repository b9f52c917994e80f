/*
 * Finds the fixed canvases by name once at creation, hands them out by id, and has the layout
 * follow the screen on each update.
 */
#include "client/framework/ui/CanvasManager.h"

#include "client/framework/ui/CanvasSetupManager.h"

namespace Qm {

STORED(CanvasManager)

namespace {

// In the order of CANVAS_ID, whose value is the index: Fade is 2 and gives CvFade.
constexpr std::string_view NAMES[] = {"CvBack",    "CvMenu", "CvFade",  "CvOverlapFull", "CvOverlap",
                                      "CvOverlap2", "CvFore", "CvDebug", "CvDebugDisp"};

std::array<Ref<Object>, std::size(NAMES)> canvases;

}    // namespace

void CanvasManager::OnCreated() {
    if (!SetupUniqueComponent()) return;
    std::ranges::transform(NAMES, canvases.begin(), [](auto name) { return FindObject(name); });
}

void CanvasManager::OnUpdate() { CanvasSetupManager::FollowScreen(); }

Ref<Object> CanvasManager::GetCanvas(CANVAS_ID id) { return canvases.at(std::size_t(id)); }

}    // namespace Qm
