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

void DebugInfo::OnUpdate() {
    const auto memory = Device::Memory();
    const Vec2 screen = Window::Size();
    Owner()->Get<Text>()->SetText(Format("Platform: {0}\nScreen: {1}x{2}\nHeap: {3} / {4} [MB]\n{5}", "Linux", screen.x, screen.y,
                                         memory.game, memory.total,
                                         Qm::AsBundleManager::NeedDownload() ? "Downloading" : ""));
}
