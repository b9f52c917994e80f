// What the player wants to hear and see of matches, and what this match allows: everybody asks here before he acts.
#pragma once

#include "client/match/playback/PlayerID.h"

namespace match::MatchOption {

// The player's own switches. They're kept from match to match; a match works on copies until they are saved.
ENUM(Choice, BGM, SE, StadiumSound, Voice, Stamp, DoubleSpeedPlayback)
void Load();                                       // at the match's start, once its settings are there
void Save();
bool IsChosen(Choice choice);
void Choose(Choice choice, bool on);               // tells the match's settings and, of sounds, the event hub

// Whether it applies in this match. Sounds and panels are off while there is none, and demos are on.
bool BGM();
bool SE();
bool Voice();
bool StadiumSound();
bool Cheer();
bool DoubleSpeedPlayback();
bool StampPanel();
bool Stamp(defines::Side sender);
bool ShowStampSenderRole();
bool AllowBackKey();
ENUM(Demo, OurMemberChange, TheirMemberChange, InjuryLight, InjuryHeavy, YellowCard, YellowCard2, RedCard)
bool IsDemoEnabled(Demo demo);
int UniformLOD();                                  // 1 is plainer
int PitchLOD();

}    // namespace match::MatchOption
