/*
 * Stores the advertising id once the platform has answered, and lays a temporary touch area over a
 * given object to wait for a tap.
 */
#include "client/framework/util/Device.h"

#include "client/platform/Platform.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/Graphic.h"

namespace Qm::Util {

namespace {

std::string m_AdId;

}    // namespace

Routine SetupAdId() { m_AdId = co_await AdManager::GetPlatformAdId(); }

std::string GetAdId() { return m_AdId; }

Routine WaitTouchScreen(Ref<Object> baseRect) {
    if (!baseRect) co_return;
    struct Cover {
        Ref<Object> object;
        bool isTouched = false;
        // Runs when the routine ends, and also if it is dropped while waiting, so the cover
        // doesn't stay behind and swallow taps.
        ~Cover() { if (object) Destroy(object); }
    } cover{NewObject("TouchWaitObj", baseRect)};
    cover.object->Place().SetAnchors({0, 0}, {1, 1});
    cover.object->Place().SetOffsets({}, {});
    cover.object->Add<TouchArea>();
    const auto trigger = cover.object->Add<EventTrigger>();
    trigger->Add(PointerKind::CLICK, {trigger, [&cover](const PointerEvent&) { cover.isTouched = true; }});
    co_await Until([&cover] { return cover.isTouched; });
}

}    // namespace Qm::Util
