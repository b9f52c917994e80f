// What checks of widgets share: a canvas of 400 x 400 pixels, and parts of layouts on it.
#pragma once

#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "tests/engine/ui/OnScreen.h"

struct WithWidgets : OnScreen {
    WithWidgets() : OnScreen({400, 400}) {}

    // From the middle of the canvas.
    Ref<Object> Make(const std::string& layout) {
        const auto tree = MakeTree(Data::Table{{"below", Data::List{ReadLayout(layout)}}});
        const auto made = canvas->Attach(tree->Children()[0]->Copy());
        Frames(1);
        return made;
    }
};
