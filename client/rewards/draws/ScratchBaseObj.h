#pragma once

#include "client/rewards/draws/ScratchPanels.h"

namespace engine { class CanvasGroup; class Sprite; }

class TweenManager;

namespace Scratch {

class ScratchBaseObj : public Component {
    COMPONENT(ScratchBaseObj, Component)

    struct ScratchConfig {                             // how cards of a type look
        std::string Name;
        std::uint32_t Type = 0;
        std::shared_ptr<Sprite> Sheet;
        RECORD(Name, Type, Sheet)
    };

    std::vector<ScratchConfig> _Configs;
    std::vector<Ref<ScratchPanelItemObj>> _PanelItems;
    Ref<ScratchPanelTimesObj> _PanelTimes;
    Ref<Image> _ImageSheet;
    Ref<CanvasGroup> _GroupSheet;
    Ref<TweenManager> _TweenTapScreen, _TweenSlide;    // the prompt to tap; how the sheet comes in
    bool _IsEnableOpenAll = false;

    Routine scratch(ScratchResult card);
    Routine WaitOpenAll();
    void OnClickOpenAll();

public:
    Routine SetUp(ScratchResult card);
    Routine Play();                                    // all cards, one after the other
};

}    // namespace Scratch
