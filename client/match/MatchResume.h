// How an interrupted match stood, in a file of its own: the AI frames in which its last scenes ended. From them the match
// can be computed again up to there. Main thread only.
#pragma once

#include "client/match/playback/MatchResumeData.h"
#include "client/workdata/enums/Match3d.h"

namespace match {

enum class MatchSuspendState { None, FirstHalf, SecondHalf, Finished };

namespace MatchResume {

MatchSuspendState SuspendState();                  // of the match that was interrupted when the client started
const MatchResumeData& ResumeData();
bool Enable();                                     // by the match's settings

void BeginRecord(int frame);                       // at kick-off
void Record(int frame, defines::MatchHalf half);   // at the end of a scene
void EndRecord(int frame);                         // at the end of the match
void Record(CSDEF::MATCH3D::PERIOD_OF_TIME periodOfTime);
void Save();                                       // doesn't wait for the disk

// While a match comes back to where it was left nothing is written.
void BeginResume();
void EndResume();
bool IsResuming();                                 // what is told meanwhile has been seen before

void Reset();                                      // begins the record anew; the file stays
bool Clear();                                      // forgets the match. False if that can't be written

void SetShown(bool isShown);                       // a match that is only shown has a file of its own: the player's can still go on

}    // namespace MatchResume

}    // namespace match
