/*
 * Looks up a camera, the main one directly and the others by object name, and gives it to the
 * canvas at the start.
 */
#include "client/framework/ui/AutoSetCanvasCamera.h"

#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"

STORED(AutoSetCanvasCamera, target)

Ref<Camera> AutoSetCanvasCamera::FindTargetCamera(TargetCamera target) {
    if (target == TargetCamera::Main) return Camera::Main();
    const auto object = FindObject(target == TargetCamera::Mid ? TARGET_MID_CAMERA : TARGET_FRONT_CAMERA);
    return object ? object->Get<Camera>() : nullptr;
}

void AutoSetCanvasCamera::SetTargetCamera() {
    const auto canvas = Owner()->Get<Canvas>();
    if (!canvas || canvas->GetCamera()) return;
    // Without such a camera the canvas stays unbound, and a later call can try again.
    if (const auto camera = FindTargetCamera(target)) canvas->SetCamera(camera);
}
