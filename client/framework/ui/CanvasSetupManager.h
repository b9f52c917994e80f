// Fits the canvases to the shape of the screen. All is designed for 720 x 1280 units. On a tall or wide screen the whole
// area stays visible in the middle (expand mode), and black bars cover the rest.
#pragma once

#include "client/framework/ui/CanvasManager.h"

namespace Qm::CanvasSetupManager {

bool GetExpand();
void SetExpand(bool on);                             // by hand; lays everything out again

void ChangeBarColor();                               // black or transparent, for developers

void AllCanvasSetup();                               // at each start of the client
void FollowScreen();                                 // lays everything out again if the window has another size
void SceneCanvasSetup(Ref<Object> controller);       // of a screen that was just loaded
void HeaderSetup(Ref<Object> canvas, Ref<Object> header);
void FooterSetup(Ref<Object> canvas, Ref<Object> footer);
void SetScreenMatchMode(Ref<Object> canvas);
void CanvasSetup(Ref<Object> canvas);                // the same, and its child "Root" takes the part that is seen

// The part of a canvas that no bar covers on any screen, in front of what is there already. None without such a canvas.
Ref<Object> VisibleArea(CanvasManager::CANVAS_ID id);
Box VisiblePart();                                   // the same of the screen, as the viewport of a camera

}    // namespace Qm::CanvasSetupManager
