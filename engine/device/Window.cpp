/*
 * Owns the game's single window with its OpenGL ES context, through SDL, and turns SDL's events
 * into InputEvents. Both live in a Surface, which is made at once for a display but off screen
 * only when MakeReady is first called. TakeEvents empties SDL's queue through take, which hands
 * its findings to Input::Add, and Show presents a picture. The state is shared by the whole
 * process, so a new Window drops the surface of the one before.
 */
#include "engine/device/Window.h"

#include "engine/device/Clipboard.h"
#include "engine/device/Input.h"

#include <SDL2/SDL.h>

#include <thread>

namespace engine {

namespace {

void check(bool good) {
    if (!good) throw std::runtime_error("no window: " + std::string(SDL_GetError()));
}

// The window of a display, or one in memory, with what the graphics library keeps for it.
class Surface {
public:
    explicit Surface(const Window::Options& options) {
        // The hints come before the start of the video system, which chooses its driver there.
        if (options.offScreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        // Touch and mouse don't imitate each other, or one finger would arrive as two pointers.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        // Signals such as Ctrl+C keep their usual effect and don't become SDL_QUIT.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
        check(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0);
        if (!options.offScreen && SDL_GetCurrentVideoDriver() == std::string_view("offscreen"))
            throw std::runtime_error("no window: there is no display");    // it would be drawn for nobody
        SDL_GL_LoadLibrary(nullptr);    // once more than it's let go: what drivers leave behind would look like a leak
        // SDL reads these attributes when window and context are created, so they must be set
        // before.
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);

        float reduced = 1;    // so that all of it fits on the display, with its title bar
        // Only the height decides. With 1040 usable rows, a window of 1080 by 1920 shrinks by 0.9
        // * 1040 / 1920 = 0.4875, to about 526 by 936.
        if (SDL_Rect usable; !options.offScreen && SDL_GetDisplayUsableBounds(0, &usable) == 0)
            reduced = std::min(1.f, 0.9f * float(usable.h) / float(options.height));
        const std::uint32_t flags = options.offScreen
                                        ? SDL_WINDOW_OPENGL
                                        : SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
        _window.reset(SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                       int(float(options.width) * reduced), int(float(options.height) * reduced), flags));
        check(_window != nullptr);
        _context.reset(SDL_GL_CreateContext(_window.get()));
        check(_context != nullptr);
        FollowDisplay();
        SDL_StopTextInput();    // until a field wants it
    }

    SDL_Window* Get() const { return _window.get(); }
    double ShortestFrame() const { return _shortestFrame; }
    // All pictures stay for the same number of refreshes, or motion would be uneven: some 60 to 115 come a second.
    void FollowDisplay() {
        constexpr int USUAL = 60;                  // also where the display doesn't say
        SDL_DisplayMode display{};
        SDL_GetCurrentDisplayMode(std::max(SDL_GetWindowDisplayIndex(_window.get()), 0), &display);
        // At 144 a second this gives int(2.4 + 0.1) = 2 refreshes for each picture, so 72
        // pictures; at 75 it stays at 1. The 0.1 lets a display of 119 count as one of 120.
        const int rate = std::max(display.refresh_rate, USUAL), refreshes = int(float(rate) / USUAL + 0.1f);
        SDL_GL_SetSwapInterval(refreshes);
        // A little under the true time: at 144 it's 0.9 * 2 / 144 = 0.0125 seconds.
        _shortestFrame = 0.9 * refreshes / rate;
        // Show has to wait by itself only if more than one refresh was wished and the driver
        // didn't accept that; otherwise 0 turns the waiting off.
        _shortestShow = refreshes > 1 && SDL_GL_GetSwapInterval() != refreshes ? 0.99 * refreshes / rate : 0;
    }
    // Where each picture is taken at the next refresh whatever was wished, as by Wayland, they are held back here: evenly, however long
    // each took to draw.
    void Show() {
        // At the first picture _shown is still the clock's zero, so there is no wait.
        std::this_thread::sleep_until(_shown + std::chrono::duration<double>(_shortestShow));
        // Taken before the swap, so that time spent waiting in there counts towards the next
        // picture.
        _shown = std::chrono::steady_clock::now();
        SDL_GL_SwapWindow(_window.get());
    }
    void SwitchFullScreen() {
        const bool isFull = SDL_GetWindowFlags(_window.get()) & SDL_WINDOW_FULLSCREEN;
        SDL_SetWindowFullscreen(_window.get(), isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
    }
    // In pixels, which on dense displays are more than the units in which SDL gives window sizes
    // and mouse positions.
    Vec2 Size() const {
        int width = 0, height = 0;
        SDL_GL_GetDrawableSize(_window.get(), &width, &height);
        return Vec2(float(width), float(height));
    }

private:
    struct Close {
        void operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
        void operator()(void* context) const { SDL_GL_DeleteContext(context); }
    };
    std::unique_ptr<SDL_Window, Close> _window;
    // Declared after the window, so that it's deleted before it.
    std::unique_ptr<void, Close> _context;
    double _shortestFrame = 0, _shortestShow = 0;
    std::chrono::steady_clock::time_point _shown;
};

std::unique_ptr<Surface> surface;
// Counts up with each surface and never back, so that Context can tell one from the next.
std::uint32_t surfacesMade = 0;
bool isDamaged = false;
Window::Options settings;

Key keyOf(SDL_Keycode code) {
    switch (code) {
        case SDLK_ESCAPE: case SDLK_AC_BACK: return Key::BACK;
        case SDLK_RETURN: case SDLK_KP_ENTER: return Key::ENTER;
        case SDLK_TAB: return Key::TAB;
        case SDLK_BACKSPACE: return Key::BACKSPACE;
        case SDLK_DELETE: return Key::DELETE;
        case SDLK_LEFT: return Key::LEFT;
        case SDLK_RIGHT: return Key::RIGHT;
        case SDLK_UP: return Key::UP;
        case SDLK_DOWN: return Key::DOWN;
        case SDLK_HOME: return Key::HOME;
        case SDLK_END: return Key::END;
        default: return Key::NONE;
    }
}

std::vector<std::optional<SDL_FingerID>> fingersDown;

// Fingers get the lowest number that is free.
int pointerOf(SDL_FingerID finger, bool lifted) {
    // First the finger's own place, then a free one, then a new one. If fingers A and B have 0 and
    // 1 and A is lifted, the next finger gets 0 and B keeps 1.
    auto found = std::ranges::find(fingersDown, std::optional(finger));
    if (found == fingersDown.end()) found = std::ranges::find(fingersDown, std::optional<SDL_FingerID>());
    if (found == fingersDown.end()) found = fingersDown.emplace(fingersDown.end());
    const int pointer = int(found - fingersDown.begin());
    *found = lifted ? std::nullopt : std::optional(finger);
    return pointer;
}

// The desktop takes over what it sees as a gesture of its own, such as three fingers that wipe, and tells nobody of their end.
void loseFingers() {
    for (std::size_t pointer = 0; pointer < fingersDown.size(); ++pointer)
        if (fingersDown[pointer]) Input::Add({.kind = InputEvent::Kind::POINTER_LOST, .pointer = int(pointer)});
    fingersDown.clear();
}

void take(const SDL_Event& event) {
    using enum InputEvent::Kind;
    const Vec2 size = Window::Size();
    int width = 1, height = 1;
    SDL_GetWindowSize(surface->Get(), &width, &height);
    const auto mouse = [&](int x, int y) {
        // From window units counted from the top to pixels counted from the bottom, through the
        // middle of the unit. In a window of 400 by 300 with 800 by 600 pixels, (0, 0) becomes (1,
        // 599).
        return Vec2((float(x) + 0.5f) * size.x / float(width), size.y - (float(y) + 0.5f) * size.y / float(height));
    };
    // SDL gives touches as fractions of the window, from its upper left corner.
    const auto finger = [&](InputEvent::Kind kind) {
        const auto& touch = event.tfinger;
        Input::Add({.kind = kind,
                    .pointer = pointerOf(touch.fingerId, kind == POINTER_UP),
                    .position = {touch.x * size.x, (1 - touch.y) * size.y}});
    };
    // With Shift the mouse stands for three fingers, with Ctrl for two: the second one is opposite, as seen from the middle.
    static int fingers = 1;
    // Sends the event once for each finger that the mouse stands for. With two of them in 800 by
    // 600 pixels, a mouse at (100, 50) puts the second at (700, 550); three share one place.
    const auto point = [&](InputEvent::Kind kind, int x, int y) {
        const Vec2 at = mouse(x, y);
        for (int pointer = 0; pointer < fingers; ++pointer)
            Input::Add({.kind = kind, .pointer = pointer, .position = fingers == 2 && pointer == 1 ? size - at : at});
    };
    static bool isPressed = false;
    const auto press = [&](bool isDown, int x, int y) {
        isPressed = isDown;
        // While the button is held, movement and release are reported outside the window too.
        SDL_CaptureMouse(isDown ? SDL_TRUE : SDL_FALSE);
        // Settled at the press and kept until the release, so that each pointer that went down
        // also goes up, even if Shift or Ctrl is let go earlier.
        if (isDown) fingers = SDL_GetModState() & KMOD_SHIFT ? 3 : SDL_GetModState() & KMOD_CTRL ? 2 : 1;
        point(isDown ? POINTER_DOWN : POINTER_UP, x, y);
        if (!isDown) fingers = 1;
    };
    // Nobody tells of a button that is let go while the window isn't seen, nor of when it's pressed again.
    const auto comeBack = [&] {
        int x = 0, y = 0;
        // Only a press whose button is up by now needs its release made up, at the place where the
        // mouse is.
        if (!isPressed || SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK) return;
        SDL_GetMouseState(&x, &y);
        press(false, x, y);
    };

    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN: case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) break;
            // A release without a known press gets one first, so that no POINTER_UP comes without
            // its POINTER_DOWN.
            if (event.type == SDL_MOUSEBUTTONUP && !isPressed) press(true, event.button.x, event.button.y);
            press(event.type == SDL_MOUSEBUTTONDOWN, event.button.x, event.button.y);
            break;
        case SDL_MOUSEMOTION: point(POINTER_MOVE, event.motion.x, event.motion.y); break;
        case SDL_MOUSEWHEEL:
            Input::Add({.kind = SCROLL,
                        .position = mouse(event.wheel.mouseX, event.wheel.mouseY),
                        .movement = {event.wheel.preciseX, event.wheel.preciseY}});
            break;
        case SDL_FINGERDOWN: finger(POINTER_DOWN); break;
        case SDL_FINGERMOTION: finger(POINTER_MOVE); break;
        case SDL_FINGERUP: finger(POINTER_UP); break;
        case SDL_KEYDOWN: case SDL_KEYUP:
            if (event.key.keysym.sym == SDLK_F11 && event.type == SDL_KEYDOWN && !event.key.repeat) surface->SwitchFullScreen();
            // Pastes only while a field takes text; what is pasted arrives like typed text.
            if (event.key.keysym.sym == SDLK_v && event.key.keysym.mod & KMOD_CTRL && event.type == SDL_KEYDOWN && SDL_IsTextInputActive())
                Input::Add({.kind = TEXT, .text = Clipboard::Get()});
            // Keys without a name in Key are dropped. Letters come as SDL_TEXTINPUT.
            if (const Key key = keyOf(event.key.keysym.sym); key != Key::NONE)
                Input::Add({.kind = event.type == SDL_KEYDOWN ? KEY_DOWN : KEY_UP, .key = key});
            break;
        case SDL_TEXTINPUT: Input::Add({.kind = TEXT, .text = event.text.text}); break;
        case SDL_TEXTEDITING: Input::Add({.kind = COMPOSING, .text = event.edit.text}); break;
        case SDL_TEXTEDITING_EXT:
            Input::Add({.kind = COMPOSING, .text = event.editExt.text});
            // SDL leaves the text of this event to its receiver to free, unlike that of the
            // shorter kind above.
            SDL_free(event.editExt.text);
            break;
        case SDL_APP_WILLENTERBACKGROUND: Input::Add({.kind = PAUSED}); break;
        case SDL_APP_DIDENTERFOREGROUND: Input::Add({.kind = RESUMED}); break;
        case SDL_QUIT: Input::Add({.kind = QUIT}); break;
        case SDL_WINDOWEVENT:
            isDamaged = true;                      // or may be
            switch (event.window.event) {
                case SDL_WINDOWEVENT_DISPLAY_CHANGED: surface->FollowDisplay(); break;
                case SDL_WINDOWEVENT_SIZE_CHANGED: Input::Add({.kind = RESIZED}); break;
                case SDL_WINDOWEVENT_MINIMIZED: Input::Add({.kind = PAUSED}); break;
                case SDL_WINDOWEVENT_RESTORED: Input::Add({.kind = RESUMED}), comeBack(); break;
                case SDL_WINDOWEVENT_FOCUS_LOST: Input::Add({.kind = FOCUS_LOST}), loseFingers(); break;
                case SDL_WINDOWEVENT_FOCUS_GAINED: Input::Add({.kind = FOCUS_GAINED}); break;
            }
            break;
    }
}

}    // namespace

Window::Window(const Options& options) {
    settings = options;
    // The old surface must go first, as MakeReady does nothing while there is one.
    surface.reset();
    if (!options.offScreen) MakeReady();
}

Window::~Window() {
    surface.reset();
    settings = {};
}

bool Window::IsOffScreen() { return settings.offScreen; }

Vec2 Window::Size() {
    // Off screen the size is the one asked for, so it's known before there is a surface.
    return surface && !settings.offScreen ? surface->Size() : Vec2(float(settings.width), float(settings.height));
}

void Window::TakeEvents() {
    if (!surface) return;
    for (SDL_Event event; SDL_PollEvent(&event);) take(event);
}

void Window::Show() {
    if (surface) surface->Show();
}

double Window::ShortestFrame() { return surface ? surface->ShortestFrame() : 0; }
// Without a surface nothing is seen.
bool Window::IsSeen() { return surface && !(SDL_GetWindowFlags(surface->Get()) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)); }
// Asking clears the mark, so each damage is told once.
bool Window::TakeDamage() { return std::exchange(isDamaged, false); }
// Given no place to put it, SDL leaves the event in its queue for TakeEvents. The time is cut to
// whole milliseconds.
void Window::WaitForEvents(double seconds) { SDL_WaitEventTimeout(nullptr, int(seconds * 1000)); }

void Window::SetIcon(int width, std::span<const std::uint8_t> pixels) {
    if (!surface || settings.offScreen) return;
    const std::size_t row = std::size_t(width) * 4;
    std::vector<std::uint8_t> fromTop;
    // The pixels come with the lowest row first, four bytes each, and SDL wants the top row first,
    // so the rows are taken from the end.
    for (std::size_t end = pixels.size(); end >= row; end -= row) {
        const auto line = pixels.subspan(end - row, row);
        fromTop.insert(fromTop.end(), line.begin(), line.end());
    }
    // This surface only points into fromTop, which has to outlive it.
    SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormatFrom(fromTop.data(), width, int(pixels.size() / row), 32, int(row), SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(surface->Get(), icon);
    SDL_FreeSurface(icon);
}

void Window::ShowKeyboard(bool on, Box field) {
    if (!surface || settings.offScreen) return;
    if (!on) return SDL_StopTextInput();
    int width = 1, height = 1;
    SDL_GetWindowSize(surface->Get(), &width, &height);
    // Back from pixels counted from the bottom to window units counted from the top. With 600
    // pixels on 300 units, a field whose upper edge is at 150 starts at (600 - 150) * 0.5 = 225.
    const Vec2 size = Size(), scale{float(width) / size.x, float(height) / size.y};
    const SDL_Rect place{int(field.min.x * scale.x), int((size.y - field.max.y) * scale.y),
                         int(field.Size().x * scale.x), int(field.Size().y * scale.y)};
    // If text input is already on, only the place of the field is updated.
    if (!SDL_IsTextInputActive()) SDL_StartTextInput();
    SDL_SetTextInputRect(&place);
}

bool Window::Supports(const char* extension) {
    // SDL can only answer with a current context, so one is made if need be.
    MakeReady();
    return SDL_GL_ExtensionSupported(extension);
}

void Window::MakeReady() {
    if (surface) return;
    surface = std::make_unique<Surface>(settings);
    // Reached only if the surface could be made. After an error there is none, and the next call
    // tries again.
    ++surfacesMade;
}

// Whoever keeps graphics objects can compare this number with the one they were made under:
// another number means another context, and 0 means none.
std::uint32_t Window::Context() { return surface ? surfacesMade : 0; }

}    // namespace engine
