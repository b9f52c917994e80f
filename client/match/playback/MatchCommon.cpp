#include "client/match/playback/MatchCommon.h"

namespace match {

namespace {

MatchCommon common;
bool isUsed = false;

}    // namespace

void MatchCommon::Init() {
    common = {};
    isUsed = true;
}

void MatchCommon::Quit() {
    // One after the other: playback goes first, while the rest is still there.
    common.PlaybackManager = nullptr;
    common = {};
    isUsed = false;
}

bool MatchCommon::IsUsed() { return isUsed; }
MatchCommon& MatchCommon::Common() { return common; }

}    // namespace match
