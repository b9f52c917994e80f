/*
 * Measures scrolling a list in which all 1,000 rows exist as objects, with nothing reused between
 * them. LongList builds the canvas, the list and its rows and runs one frame. The benchmark then
 * keeps the list moving, stepping and drawing a frame in each round.
 */
#include "tests/bench/Measure.h"

#include "client/common/widgets/buttons/ButtonAction.h"
#include "client/common/widgets/buttons/ButtonScroll.h"
#include "client/common/widgets/lists/ScrollRectEx.h"
#include "engine/device/Window.h"
#include "engine/render/Painter.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Image.h"
#include "engine/ui/LineGroup.h"
#include "engine/ui/Mask.h"
#include "engine/ui/ShownList.h"
#include "engine/ui/SizeFitter.h"
#include "engine/ui/Text.h"

namespace {

// 1,000 rows, each a button with a picture and two texts.
struct LongList {
    Window window{{}};
    World world;
    Ref<ScrollRectEx> view;

    LongList() {
        const auto canvas = NewObject("Canvas");
        canvas->Add<Canvas>();
        canvas->Add<CanvasScaler>();
        const auto list = NewObject("List", canvas);
        list->Place().Fill(36);
        list->Add<RectMask>();
        view = list->Add<ScrollRectEx>();
        const auto content = NewObject("Content", list);
        // Anchored along the top edge with the pivot at its top, the content takes the list's
        // width and grows downwards.
        content->Place().SetAnchors({0, 1}, {1, 1});
        content->Place().SetPivot({0.5f, 1});
        content->Place().SetOffsets({0, 0}, {0, 0});
        // Rows are stretched to the width but keep their own height of 84. The fitter below then
        // makes the content as high as all rows together, 84,000 or more, which gives the view
        // something to scroll.
        content->Add<VerticalGroup>()->SetChildSize(ChildSize::STRETCHED, ChildSize::OWN);
        content->Add<SizeFitter>()->SetFit(FitSize::NONE, FitSize::PREFERRED);
        view->SetContent(content);
        view->SetHorizontal(false);
        for (int i = 0; i < 1000; ++i) addRow(content, i);
        // The first frame, with all that is new in it, is over before the clock starts.
        world.Frame(1 / 60.);
    }

    static void addRow(Ref<Object> content, int number) {
        const auto row = NewObject("Row", content);
        row->Place().SetSize({648, 84});
        row->Add<Image>()->SetColor({0.1f, 0.2f, 0.4f});
        row->Add<Button>();
        row->Add<ButtonAction>();
        row->Add<ButtonScroll>();
        for (const char* label : {"選手 ", "LV "}) {
            const auto text = NewObject("Text", row)->Add<Text>();
            // Both texts fill the same row and lie over each other, which makes no difference to
            // the work.
            text->Place().Fill(8);
            text->SetText(label + std::to_string(number));
        }
    }
};

MEASURE(ListOf1000RowsScrolls, 2ms) {
    LongList list;
    float speed = 2000;
    for (auto _ : state) {
        const float position = list.view->NormalizedPosition().y;
        // Turns at both ends and keeps its speed in between, so the list moves in every measured
        // frame.
        if (position <= 0 || position >= 1) speed = position >= 1 ? 2000 : -2000;
        list.view->SetVelocity({0, speed});
        list.world.Frame(1 / 60.);
        Painter painter({720, 1280});
        ShownList::Draw(painter);
    }
}

}    // namespace
