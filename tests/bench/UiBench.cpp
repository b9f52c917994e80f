/*
 * Measures a frame of a full screen whose content keeps changing. Screen builds the rows once and
 * keeps one text of each; the measure then changes one of those per frame, advances the world and
 * draws the list with a new painter. Layout, update and drawing are thus timed together.
 */
#include "tests/bench/Measure.h"

#include "engine/device/Window.h"
#include "engine/render/Painter.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Image.h"
#include "engine/ui/LineGroup.h"
#include "engine/ui/ShownList.h"
#include "engine/ui/Text.h"

namespace {

// 50 rows of ten widgets. In each frame a text changes, and a button appears or goes.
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
        // A row with its own image and nine texts makes ten widgets, so 50 rows make 500.
        for (int i = 0; i < 50; ++i) {
            const auto row = NewObject("Row", list);
            row->Add<Image>()->SetColor({0.1f, 0.2f, 0.4f});
            row->Add<HorizontalGroup>()->SetChildSize(ChildSize::STRETCHED, ChildSize::STRETCHED);
            for (int widget = 0; widget < 9; ++widget) {
                const auto text = NewObject("Text", row)->Add<Text>();
                text->Owner()->Add<Button>();
                text->SetFontSize(20);
                // The numbers run on over the rows: row 2, widget 3 shows 21, so no two texts are
                // alike at the start.
                text->SetText("選手 " + std::to_string(i * 9 + widget));
                // Only the first text of a row is kept, which gives 50 entries, the number the
                // measure divides by.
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
        // Frames 0 to 49 switch on, 50 to 99 switch off, and so on. Frame 73 hides the text of row
        // 23, and frame 123 brings it back.
        screen.values[std::size_t(frame % 50)]->Owner()->SetActive(frame / 50 % 2 == 0);
        ++frame;
        screen.world.Frame(1 / 60.);
        Painter painter({720, 1280});
        ShownList::Draw(painter);
    }
}

}    // namespace
