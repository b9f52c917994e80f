// What checks of widgets share: a screen with a canvas, made of 100 x 100 pixels unless they ask for another size.
#pragma once

#include "tests/engine/InWorld.h"

#include "engine/device/Input.h"
#include "engine/device/Window.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

// Input given here is queued and takes effect in a frame, so each helper that sends an event also
// runs one. Two events meant for the same frame have to go through Input::Add directly.
struct OnScreen : InWorld {
    using Kind = InputEvent::Kind;

    Window window;
    Ref<Object> canvas = NewObject("Canvas");

    // The members are made in the order they are declared, the window and then the canvas object,
    // before this body adds the Canvas.
    explicit OnScreen(Vec2 size = {100, 100}) : window({.width = int(size.x), .height = int(size.y)}) { canvas->Add<Canvas>(); }

    // From the canvas's lower left corner, or the parent's.
    static Ref<Object> Box(std::string name, Ref<Object> parent, engine::Box area) {
        const auto box = NewObject(std::move(name), parent);
        // With pivot and anchors in the parent's lower left corner the offsets are plain
        // coordinates, so they are set after both.
        box->Place().SetPivot({0, 0});
        box->Place().SetAnchors({0, 0}, {0, 0});
        box->Place().SetOffsets(area.min, area.max);
        return box;
    }
    Ref<Image> Picture(std::string name, engine::Box area, Color color = {}) {
        const auto image = Box(std::move(name), canvas, area)->Add<Image>();
        image->SetColor(color);
        return image;
    }

    // The screen as text, a letter for each pixel, rows from the top.
    std::string Shown() {
        Frames(1);
        const auto picture = engine::Screen::Picture();
        std::string text;
        // The picture's rows begin at the bottom, so the last one is read first.
        for (int y = picture->Height() - 1; y >= 0; --y) {
            for (int x = 0; x < picture->Width(); ++x) {
                const std::uint8_t* pixel = &picture->Pixels()[std::size_t(y * picture->Width() + x) * 4];
                // Each bright channel adds its bit, red 1, green 2 and blue 4: red and green
                // without blue give 3, a "y".
                const int code = (pixel[0] > 127) + 2 * (pixel[1] > 127) + 4 * (pixel[2] > 127);
                text += ".rgybmcw"[code];
            }
            text += ' ';
        }
        return text;
    }

    void Touch(Kind kind, Vec2 position, int pointer = 0) {
        Input::Add({.kind = kind, .pointer = pointer, .position = position});
        Frames(1);
    }
    void Down(Vec2 position, int pointer = 0) { Touch(Kind::POINTER_DOWN, position, pointer); }
    void Move(Vec2 position, int pointer = 0) { Touch(Kind::POINTER_MOVE, position, pointer); }
    void Up(Vec2 position, int pointer = 0) { Touch(Kind::POINTER_UP, position, pointer); }
    // Two frames, one for the press and one for the release.
    void Tap(Vec2 position) { Down(position); Up(position); }
    void Type(std::string text) {
        Input::Add({.kind = Kind::TEXT, .text = std::move(text)});
        Frames(1);
    }
    void Press(Key key) {
        Input::Add({.kind = Kind::KEY_DOWN, .key = key});
        Frames(1);
    }
};
