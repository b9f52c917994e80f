// A match that the server has kept runs to its end on another thread, while the screen counts its frames and goals.
#pragma once

#include "client/tools/TestScreen.h"
#include "client/tools/simulators/RecordedMatch.h"

#include <atomic>

namespace engine {
class Button;
class InputField;
class Text;
}

namespace rd_match_skip {

// Written by the thread that computes the match.
struct Progress {
    std::atomic<std::uint32_t> frame = 0;
    std::array<std::atomic<std::uint16_t>, 2> score{};
    std::array<std::atomic<std::uint32_t>, 2> ep{};
};

class MatchSkipTestController : public tools::TestScreen {
    COMPONENT(MatchSkipTestController, TestScreen)

    Ref<InputField> _userIdText, _matchCategoryText;
    Ref<Text> _frameText, _scoreText, _epText;
    std::vector<Ref<Button>> _idleButtons;             // of no use during a run

    tools::RecordedMatch _match;
    std::shared_ptr<Progress> _progress = std::make_shared<Progress>();
    Counted _busy;

    void OnUpdate() override;
    Routine OnClickGetData();
    Routine OnClickStart();
};

}    // namespace rd_match_skip
