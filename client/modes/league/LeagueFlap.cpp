/*
 * Turns a text over by squeezing the object's height to nothing and letting it spring back. TurnTo
 * starts the whole turn and returns at once, while FoldUp and FoldDown can be awaited singly by
 * whoever changes the text between them.
 */
#include "client/modes/league/LeagueFlap.h"

#include "engine/anim/Tween.h"
#include "engine/ui/Text.h"

STORED(LeagueFlap, _label)

constexpr double UP = 0.1, DOWN = 0.16;

void LeagueFlap::stretch(float height) { Owner()->Place().SetScale({1, height, 1}); }
void LeagueFlap::Show(const std::string& text) { _label->SetText(text); }

Routine LeagueFlap::FoldUp() {
    // The tween runs by itself. The wait of the same length makes the routine end when the flap is
    // folded.
    TweenValue(Owner(), {.from = 1, .to = 0, .seconds = UP, .ease = "easeInQuad"}, {this, &LeagueFlap::stretch});
    co_await Seconds(UP);
}

Routine LeagueFlap::FoldDown() {
    // This ease swings a little past full height before it settles.
    TweenValue(Owner(), {.from = 0, .to = 1, .seconds = DOWN, .ease = "easeOutBack"}, {this, &LeagueFlap::stretch});
    co_await Seconds(DOWN);
}

void LeagueFlap::TurnTo(std::string text, double delay) { Start(turn(std::move(text), delay)); }

// It shows the next text only after some other flaps.
Routine LeagueFlap::turn(std::string text, double delay) {
    constexpr int FLAPS = 3;
    co_await Seconds(delay);
    for (int flap = 1; flap <= FLAPS; ++flap) {
        co_await FoldUp();
        // The text changes at height 0, where it can't be seen. The first two flaps come down
        // blank, the third with the new text; after the delay the whole turn takes 3 × 0.26 = 0.78
        // seconds.
        Show(flap < FLAPS ? "" : text);
        co_await FoldDown();
    }
}
