/*
 * Writes the contents of a vector animation to the log and hooks one callback to each event that
 * it lists.
 */
#include "client/common/widgets/ExtVanimDebug.h"

#include "engine/text/Format.h"

void ExtVanimDebug::DebugInfo(Ref<Vanim> vanim) {
    Log("ExtVanimDebug: " + vanim->Path());
    const auto list = [](const char* kind, const std::vector<std::string>& names) {
        for (std::size_t i = 0; i < names.size(); ++i) Log(Format(" {0}: {1}:[{2}]", i, kind, names[i]));
    };
    // Each list is numbered from 0 again.
    list("Texture", vanim->Pictures());
    list("Events", vanim->Events());
    list("Instance", vanim->Clips());
    list("Label", vanim->Labels());
}

void ExtVanimDebug::AppendEventLog(Ref<Vanim> vanim, const std::string& addText) {
    // The handler runs after this function has returned, so it captures addText by copy; a
    // reference would dangle.
    AppendEventCallback(vanim, {vanim, [=](Ref<Vanim>, const std::string& event) {
        Log(addText.empty() ? "Vanim Event: " + event : "Vanim Event[" + addText + "]: " + event);
    }});
}

void ExtVanimDebug::AppendEventCallback(Ref<Vanim> vanim, Callback<Ref<Vanim>, const std::string&> callback) {
    for (const auto& event : vanim->Events()) vanim->OnEvent(event).Add(callback);
}
