/*
 * Measures a frame of the match display with its panels shown. Each round moves the figures, sends
 * events through the hub that the panels share, then steps the world and draws.
 */
#include "client/match/playback/MatchCommon.h"
#include "engine/device/Window.h"
#include "engine/render/Painter.h"
#include "engine/ui/ShownList.h"
#include "tests/bench/Measure.h"
#include "tests/support/MadeUpMatch.h"

using namespace match;

// All panels of play, while everybody runs, the clock goes, points are earned and duels fought.
MEASURE(DisplayOfAMatch, 0.2ms) {
    Window window{{}};
    World world;
    MadeUpMatch shown;
    for (const char* panel : {"Shades", "Score", "Radar", "PlayerLabel", "ExcitementPointVS", "ExcitementPointPlayer", "MatchUp", "Option", "Formation", "StampPanel"})
        shown.Show(panel);
    const auto hub = MatchEventMan::GetInstance();
    const auto players = MatchCommon::Common().RootTransform->Children();
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (std::size_t i = 0; i < 23; ++i) {
            // The offset of 1.7 spreads the figures out, within 44 to either side and 30 up and
            // down the pitch. There must be at least 23 children.
            const float time = float(frame) * 0.01f + float(i) * 1.7f;
            players[i]->Place().SetPosition({std::sin(time) * 44, 0, std::cos(time * 1.3f) * 30});
        }
        // Side and number both change every 30 frames. As 2 and 11 share no factor, all 22 players
        // have had their turn after 660 frames.
        const PlayerID who{defines::Side(frame / 30 % 2), frame / 30 % 11};
        if (frame % 4 == 0) hub->InvokeTimeChanged(defines::MatchHalf::First, frame / 4 % 2700);
        if (frame % 30 == 0) hub->InvokeExcitementPointGet(who, 120, 0, CSDEF::MATCH::EP_KIND::PASS);
        // The last duel is reset before the next player enters.
        if (frame % 60 == 0) hub->InvokeMatchUpReset(), hub->InvokeMatchUpEnterPlayer(who);
        world.Frame(1 / 60.);
        Painter painter({720, 1280});
        ShownList::Draw(painter);
    }
}
