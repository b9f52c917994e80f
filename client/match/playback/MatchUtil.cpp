/*
 * Gives random numbers from a separate stream for each type, makes the names players and referees
 * are found by, and closes an open dialog.
 */
#include "client/match/playback/MatchUtil.h"

#include "client/framework/dialog/BasicMessageDialog.h"
#include "client/match/playback/MatchEventMan.h"

namespace match::Util {

namespace {

std::array streams{Random(0), Random(0), Random(0), Random(0), Random(0)};

}    // namespace

// All streams get the same seed but advance separately, so drawing from one doesn't shift the
// numbers of another.
void SetRndSeed(std::uint64_t seed) { streams.fill(Random(seed)); }
Random& Stream(RndType type) { return streams.at(std::size_t(type)); }

int Rnd(RndType type, int below) { return Stream(type).Next(0, below); }
float Rnd(RndType type, float below) { return Stream(type).Next(0.F, std::nextafter(below, 0.F)); }

std::string PlayerName(PlayerID id) { return "player" + std::to_string(int(id.Side)) + "/" + std::to_string(id.No); }
std::string RefereeName(int no) { return "referee" + std::to_string(no); }

defines::Side GetPlayerSideFromName(std::string_view name) {
    // Any name without that start counts as Away, a referee's too.
    return name.starts_with("player0") ? defines::Side::Home : defines::Side::Away;
}

void ForcedCloseDialog() {
    // Asked first because GetInstance would make a hub.
    if (MatchEventMan::IsThere()) MatchEventMan::GetInstance()->InvokeDialogForcedClosed();
    if (const auto dialog = FindFirst<BasicMessageDialog>()) dialog->Close();
}

}    // namespace match::Util
