// Two players who watch one match begin it, and go on after long demos, at the same time. Whoever plays it back waits while
// this is busy. Who needs no waiting goes on in the next frame.
#pragma once

namespace match::sync::MatchSyncMan {

void Init();                                       // a match begins
void Quit();
bool Busy();
void StartSync();                                  // unless it runs already
bool MatchSynced();                                // the last one didn't fail

}    // namespace match::sync::MatchSyncMan
