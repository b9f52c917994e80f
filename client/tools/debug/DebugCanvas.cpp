#include "client/tools/debug/DebugCanvas.h"

#include "client/assets/AsBundleManager.h"
#include "engine/device/Device.h"
#include "engine/device/Window.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

#include <malloc.h>

STORED(DebugCanvas, mDebugButton, mDebugSettingObj)
STORED(DebugInfo)

void DebugCanvas::OnCreated() {
    mDebugButton->NotifyTarget = Owner();
    mDebugButton->Longtouch().Enable = true;
}

void DebugCanvas::OnLongTouched(Ref<Object>) { mDebugSettingObj->SetActive(!mDebugSettingObj->IsOn()); }

void DebugInfo::OnUpdate() {
    const auto megabytes = [](std::size_t bytes) { return double(bytes / 1024) / 1024; };
    const auto heap = mallinfo2();
    const Vec2 screen = Window::Size();
    Owner()->Get<Text>()->SetText(Format("Platform: {0}\nScreen: {1}x{2}\nHeap: {3:f2} / {4:f2} [MB]\nSRam: {5} [MB]\n{6}", "Linux", screen.x, screen.y,
                                         megabytes(heap.uordblks), megabytes(heap.arena + heap.hblkhd), Device::Memory().total,
                                         Qm::AsBundleManager::NeedDownload() ? "Downloading" : ""));
}
