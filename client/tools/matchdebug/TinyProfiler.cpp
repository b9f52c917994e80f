/*
 * Declares a component that holds references, colors, blueprints and a slider for a view of items
 * and labels. It has no method of its own: the fields are named to STORED, and nothing here fills
 * or reads them.
 */
#include "client/tools/matchdebug/TinyProfiler.h"

#include "engine/asset/Blueprint.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"

namespace tiny_profiler::editor {

// The parts of a viewer, which has nothing to show.
class TinyProfilerComponent : public Component {
    COMPONENT(TinyProfilerComponent, Component)

    Ref<Object> ItemContent, LabelContent;
    std::shared_ptr<Blueprint> ItemBlueprint, LabelBlueprint;
    Ref<ScrollView> ItemView, LabelView;
    Color LiveColor;
    std::vector<Color> BusyColor;
    Ref<Slider> ScaleSlider;
};

STORED(TinyProfilerComponent, ItemContent, LabelContent, ItemBlueprint, LabelBlueprint, ItemView, LabelView, LiveColor, BusyColor, ScaleSlider)

}    // namespace tiny_profiler::editor
