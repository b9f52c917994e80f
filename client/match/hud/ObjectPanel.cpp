/*
 * Spawns a panel's blueprint, lets the binder fill it and only then puts it on its layer; a
 * missing blueprint throws before anything is spawned.
 */
#include "client/match/hud/ObjectPanel.h"

namespace match::panel {

Ref<Object> ObjectPanel::make(const std::shared_ptr<Blueprint>& blueprint) {
    if (!blueprint) throw std::runtime_error("its layout is missing");
    const auto object = Spawn(*blueprint);
    MatchPanelMan::Binder().BindValue(object);
    return object;
}

void ObjectPanel::show(const std::shared_ptr<Blueprint>& blueprint, PanelLayer layer) {
    _panel = make(blueprint);
    MatchPanelMan::AddUI(layer, _panel);
}

}    // namespace match::panel
