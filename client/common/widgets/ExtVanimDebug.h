// Lists what is in a vector animation, and listens to all of its events at once.
#pragma once

#include "client/Client.h"
#include "engine/vanim/Vanim.h"

namespace ExtVanimDebug {

void DebugInfo(Ref<Vanim> vanim);
void AppendEventLog(Ref<Vanim> vanim, const std::string& addText = {});        // a line for each event, when it comes
void AppendEventCallback(Ref<Vanim> vanim, Callback<Ref<Vanim>, const std::string&> callback);

}    // namespace ExtVanimDebug
