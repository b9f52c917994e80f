// Cleans up after components that went away without doing it themselves. Each has at most one callback.
#pragma once

#include "client/Client.h"

namespace ondestroyman::OnDestroyMan {

void AddOnDestroy(Ref<Component> component, std::function<void()> onDestroy);
void SubOnDestroy(Ref<Component> component);
void KickOnDestroy();    // at the next frame, calls those whose component is gone by then

}    // namespace ondestroyman::OnDestroyMan
