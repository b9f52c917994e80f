/*
 * Subscribes to the events that an animation lists and sorts them by name: the end event raises
 * Ended, and the others may play a sound. Setup has to come first and may be repeated. The static
 * method handles event names without any subscription.
 */
#include "client/assets/VanimEventListner.h"

#include "client/sound/Sound.h"
#include "engine/vanim/Vanim.h"

STORED(VanimEventListner)

namespace {

constexpr std::string_view VANIM_SE_CALL_EVENT = "seCall_", VANIM_SE_STOP_EVENT = "seStop_", VANIM_END_EVENT = "animeEnd";

// The sound that an event names behind its prefix; empty if it names none.
std::string_view labelAfter(std::string_view prefix, std::string_view event) {
    return event.starts_with(prefix) ? event.substr(prefix.size()) : "";
}

void playNamed(std::string_view event) {
    if (const auto label = labelAfter(VANIM_SE_CALL_EVENT, event); !label.empty()) Tonvi::AudioManager::Play(label);
}

}    // namespace

void VanimEventListner::CommonVanimSimpleSeCallAndStop(std::string_view event) {
    playNamed(event);
    if (const auto label = labelAfter(VANIM_SE_STOP_EVENT, event); !label.empty()) Tonvi::AudioManager::StopLabel(label);
}

void VanimEventListner::Setup(int id, Ref<Vanim> animation) {
    _id = id;
    _obj = animation;
    _isEnd = false;
    const Callback<Ref<Vanim>, const std::string&> hear(this, &VanimEventListner::onVanimEvent);
    for (const auto& event : animation->Events()) {
        // Removed first, so that a second Setup with the same animation doesn't play each sound
        // twice.
        animation->OnEvent(event).Remove(hear);
        animation->OnEvent(event).Add(hear);
    }
}

void VanimEventListner::onVanimEvent(Ref<Vanim>, const std::string& event) {
    if (event != VANIM_END_EVENT) return playNamed(event);
    // The flag is set before Ended is raised: its receivers see IsEnd as true, and a repeated end
    // event stays silent until the next Setup.
    if (!std::exchange(_isEnd, true)) Ended();
}
