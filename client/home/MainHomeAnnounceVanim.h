// An announcement as an animation over the whole screen. From its event "infoEnd" on a tap closes it.
#pragma once

#include "client/Client.h"

namespace engine { class Vanim; }

class MainHomeAnnounceVanim : public Component {
    COMPONENT(MainHomeAnnounceVanim, Component)

    Ref<Vanim> _vanimObj;
    int _currentTake = 0;
    bool _waitingForTapEnd = false;

    void OnUpdate() override;
    void onEvent(Ref<Vanim> vanim, const std::string& event);

public:
    static Routine LoadAndPlayAll(Ref<Object> parentObj, std::string name);

    Answer<bool> LoadAsync(std::string name);
    void Play();
    void Skip();                                       // to its next part
    bool IsPlaying = false;
};
