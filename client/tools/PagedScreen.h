// A tool with several pages: the way back asks the page first, then leads out of the tool, and the game starts again.
#pragma once

#include "client/tools/TestScreen.h"
#include "client/tools/Views.h"

namespace engine {
class InputField;
class Text;
}

namespace tools {

// Lies over a page that is at something.
class BusyRing : public Component {
    COMPONENT(BusyRing, Component)

    std::weak_ptr<void> _shown;

public:
    [[nodiscard]] std::shared_ptr<void> Show();        // for as long as anybody holds it: one page hands it on to the next
};

// Says something for a moment.
class FadingNote : public Component {
    COMPONENT(FadingNote, Component)

    Ref<Text> _text;
    Running _fading;

    Routine fade();

public:
    void Tell(const std::string& message);
};

// What was typed, written back as a plain number. An empty field is 0 and stays empty.
std::int32_t TakeNumber(Ref<InputField> field, std::int32_t otherwise);

class PagedScreen : public TestScreen {
    COMPONENT(PagedScreen, TestScreen)

protected:
    Ref<Views> _views;

    void OnStart() override { _views->OnClickPage(0); }

public:
    void OnClickBack() override;
};

}    // namespace tools
