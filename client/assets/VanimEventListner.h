// Hears what a vector animation tells: it plays the sounds that its events name, and knows when it has ended.
#pragma once

#include "client/Client.h"

namespace engine {
class Vanim;
}

class VanimEventListner : public Component {
    COMPONENT(VanimEventListner, Component)

public:
    void Setup(int id, Ref<Vanim> animation);
    Ref<Vanim> GetVanimObject() const { return _obj; }
    int Id() const { return _id; }
    bool IsEnd() const { return _isEnd; }
    Event<> Ended;                                     // once for each Setup

    // "seCall_SE_GET" plays the sound SE_GET, "seStop_SE_GET" stops it; everything else is no sound.
    static void CommonVanimSimpleSeCallAndStop(std::string_view event);

private:
    int _id = 0;
    Ref<Vanim> _obj;
    bool _isEnd = false;

    void onVanimEvent(Ref<Vanim> animation, const std::string& event);
};
