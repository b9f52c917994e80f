#include "client/match/playback/MatchCommon.h"

#include "client/match/engine/AI.h"
#include "client/match/playback/stage/MatchPlayback.h"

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
    // One after the other, while the rest is still there.
    common.PlaybackManager = nullptr;
    common.AI = nullptr;
    common = {};
    isUsed = false;
}

bool MatchCommon::IsUsed() { return isUsed; }
MatchCommon& MatchCommon::Common() { return common; }

}    // namespace match
