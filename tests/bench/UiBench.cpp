#include "tests/bench/Measure.h"

#include "engine/device/Window.h"
#include "engine/render/Painter.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Image.h"
#include "engine/ui/LineGroup.h"
#include "engine/ui/ShownList.h"
#include "engine/ui/Text.h"

namespace {

// 50 rows of ten widgets: an image, and beside it texts, of which one changes in each frame.
struct Screen {
    Window window{{}};
    World world;
    std::vector<Ref<Text>> values;

    Screen() {
        const auto canvas = NewObject("Canvas");
        canvas->Add<Canvas>();
        canvas->Add<CanvasScaler>();
        const auto list = NewObject("List", canvas);
        list->Place().Fill();
        list->Add<VerticalGroup>()->SetChildSize(ChildSize::STRETCHED, ChildSize::STRETCHED);
        for (int i = 0; i < 50; ++i) {
            const auto row = NewObject("Row", list);
            row->Add<Image>()->SetColor({0.1f, 0.2f, 0.4f});
            row->Add<HorizontalGroup>()->SetChildSize(ChildSize::STRETCHED, ChildSize::STRETCHED);
            for (int widget = 0; widget < 9; ++widget) {
                const auto text = NewObject("Text", row)->Add<Text>();
                text->SetFontSize(20);
                text->SetText("選手 " + std::to_string(i * 9 + widget));
                if (widget == 0) values.push_back(text);
            }
        }
    }
};

MEASURE(ScreenWith500Widgets, 2ms) {
    Screen screen;
    int frame = 0;
    for (auto _ : state) {
        screen.values[std::size_t(frame % 50)]->SetText(std::to_string(frame));
        ++frame;
        screen.world.Frame(1 / 60.);
        Painter painter({720, 1280});
        ShownList::Draw(painter);
    }
}

}    // namespace
