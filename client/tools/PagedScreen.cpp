/*
 * Covers a page while somebody holds the busy ring, fades short notes out, reads typed numbers,
 * and offers the way back to the current page first. Ring and note are switched off by the deleter
 * of an empty shared pointer, so letting go of it is enough.
 */
#include "client/tools/PagedScreen.h"

#include "client/framework/scene/SceneNames.h"
#include "engine/text/Number.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace tools {

STORED(BusyRing)
STORED(FadingNote, _text)
STORED(PagedScreen, _views)

std::shared_ptr<void> BusyRing::Show() {
    // Later callers share the first one's hold; the ring goes off when the last lets go.
    if (!_shown.expired()) return _shown.lock();
    const auto ring = Owner();
    ring->SetActive(true);
    const std::shared_ptr<void> shown(nullptr, [ring](void*) { if (ring) ring->SetActive(false); });
    _shown = shown;
    return shown;
}

void FadingNote::Tell(const std::string& message) {
    _text->SetText(message);
    // Stopped before the new one starts, as the old fade's hold switches the text off when it
    // goes.
    _fading.Stop();
    _fading = Start(fade());
}

Routine FadingNote::fade() {
    constexpr double SECONDS = 5;
    const double end = World::Time() + SECONDS;
    const std::shared_ptr<void> hold(nullptr, [text = _text](void*) { if (text) text->Owner()->SetActive(false); });
    _text->Owner()->SetActive(true);
    for (double left = SECONDS; left > 0; left = end - World::Time()) {
        Color color = _text->GetColor();
        // After 2 of the 5 seconds, 3 are left and alpha is 0.6.
        color.a = float(left / SECONDS);
        _text->SetColor(color);
        co_await NextFrame;
    }
}

std::int32_t TakeNumber(Ref<InputField> field, std::int32_t otherwise) {
    if (field->GetText().empty()) return 0;
    // With 7 as otherwise, "abc" becomes 7, in the field too.
    const auto number = ReadNumber<std::int32_t>(field->GetText()).value_or(otherwise);
    field->SetText(std::to_string(number));
    return number;
}

void PagedScreen::OnClickBack() {
    const auto view = _views->PeekHistory();
    if (!view || !view->OnBack()) leave(Qm::SceneNames::kInitial);
}

}    // namespace tools
