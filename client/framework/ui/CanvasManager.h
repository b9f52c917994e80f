// The fixed canvases of the common scene, from the background to the foremost one.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

namespace Qm {

class CanvasManager : public SingletonBehaviour<CanvasManager> {
    COMPONENT(CanvasManager, Component)

    void OnCreated() override;
    void OnUpdate() override;

public:
    enum class CANVAS_ID {
        BG = 0,             // the background
        Menu = 1,           // header and footer
        Fade = 2,
        OverlapFull = 3,    // the in-app browser
        Overlap = 4,        // dialogs, masks, tips
        Overlap2 = 5,       // message dialogs
        FG = 6,             // input panel, filler bars, spinner
        Debug = 7,
        DebugDisp = 8,
    };

    static Ref<Object> GetCanvas(CANVAS_ID id);    // none if there was no such canvas at the start
};

}    // namespace Qm
