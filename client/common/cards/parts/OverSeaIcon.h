// Marks players from overseas, or from Asia.
#pragma once

#include "client/Client.h"

class OverSeaIcon : public Component {
    COMPONENT(OverSeaIcon, Component)

public:
    // The order differs from that of CardUtil::GlobalKind, so a value of one can't simply be cast
    // to the other.
    enum class GLOBAL_TYPE { GLOBAL, ASIA, JAPAN, NONE };
    void SetDisp(GLOBAL_TYPE type);
    GLOBAL_TYPE GetDisp() const { return _globalType; }

private:
    Ref<Object> objOverSea, objOverSea2;
    GLOBAL_TYPE _globalType = GLOBAL_TYPE::JAPAN;
};
