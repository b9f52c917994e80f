#include "engine/device/Clipboard.h"

#include "engine/device/Window.h"

#include <SDL2/SDL.h>

namespace engine::Clipboard {

namespace {

std::string own;    // without a display there is nobody to share it with

}    // namespace

void Set(const std::string& text) {
    own = text;
    if (!Window::IsOffScreen()) SDL_SetClipboardText(text.c_str());
}

std::string Get() {
    if (Window::IsOffScreen()) return own;
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

}    // namespace engine::Clipboard
