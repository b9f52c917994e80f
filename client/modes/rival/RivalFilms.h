// The films of the event: a rival appears, and a box opens. Screens go on too where a film doesn't come.
#pragma once

#include "client/modes/ep/StrongBoxes.h"

namespace engine { class Text; }
class StageAnimation;

class RivalMatchDispRivalVanimObj : public Component {
    COMPONENT(RivalMatchDispRivalVanimObj, Component)

    Ref<StageAnimation> _vanim;

public:
    Routine Load(std::uint32_t stageId);               // of MasterRivalMatchStage
    Routine Play();                                    // until he stands there
};

// One of several that may run at once. Each shows what was in its own box.
class RivalMatchEpBoxVanimObj : public Component {
    COMPONENT(RivalMatchEpBoxVanimObj, Component)

    Ref<StageAnimation> _vanim;
    Ref<Text> _txtItemNum;

public:
    Routine Load(int index, StrongBoxes::Drawn drawn);
    Routine Play();                                    // until that is seen
};
