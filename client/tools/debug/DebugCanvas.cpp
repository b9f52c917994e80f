/*
 * Opens and shuts the developers' panel, and writes the meter's text. DebugCanvas makes its own
 * object the receiver of the button's long touches, and each one flips the panel. DebugInfo works
 * apart from it, in a loop that begins whenever it is enabled.
 */
#include "client/tools/debug/DebugCanvas.h"

#include "client/assets/AsBundleManager.h"
#include "engine/device/Device.h"
#include "engine/device/Window.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(DebugCanvas, mDebugButton, mDebugSettingObj)
STORED(DebugInfo)

void DebugCanvas::OnCreated() {
    mDebugButton->NotifyTarget = Owner();
    mDebugButton->Longtouch().Enable = true;
}

void DebugCanvas::OnLongTouched(Ref<Object>) { mDebugSettingObj->SetActive(!mDebugSettingObj->IsOn()); }

// Once a second, as it takes some milliseconds to ask how full the heap is.
Routine DebugInfo::tell() {
    // The wait stands in the loop's last part, so the first text appears at once. It counts real
    // seconds, so a changed time scale doesn't alter the pace.
    for (;; co_await RealSeconds(1)) {
        const auto memory = Device::Memory();
        const auto heap = Device::Heap();
        const Vec2 screen = Window::Size();
        Owner()->Get<Text>()->SetText(Format("Platform: {0}\nEditor/Debug: [{1}] / [{2}]\nScreen: {3}x{4}\nHeap: {5:f2} / {6:f2} [MB]\n"
                                             "Mem: {7:f2} / {8:f2} [MB]\nVRam/SRam: {9} / {10} [MB]\n{11}",
                                             "Linux", "OFF", Device::IsDevelopmentBuild ? "ON" : "OFF", screen.x, screen.y, heap.used, heap.total,
                                             memory.game, memory.reserved, memory.graphics, memory.total,
                                             Qm::AsBundleManager::NeedDownload() ? "Downloading" : ""));
    }
}
