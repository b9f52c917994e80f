// The rules of the second special league, which runs over several days with some sections each: what has been played, what the player has
// seen of it and may therefore be told, and which rewards wait.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/SpLeague.h"

namespace engine { class Text; }
namespace Qm::WorkData::Mode::League::League { struct SecWork; }
namespace Qm::WorkData::Mode::SpLeague::SpLeague2 { struct DayWork; }

namespace menu::league::SpLeague2WorkEx {

using Day = std::uint32_t;                         // from 1 on, as sections are

Day LastDay();                                     // that is being played, or was the last one
std::uint32_t LastSecNo(Day day);                  // that has been played on it; 0: none
bool IsFinished(Day day, std::uint32_t secNo);
bool IsEntry(Day day);                             // the player takes part on it

// The record of what has been seen has a place for each section of each day.
std::uint32_t ShowFlagIndex(Day day, std::uint32_t secNo);
std::vector<std::uint32_t> ShowFlagIndicesAllElapsed(Day day);
bool IsShown(Day day, std::uint32_t secNo);
bool IsShownAll(Day day);                          // also those to come
bool IsShownAll();
bool IsShownAny(Day day);
bool IsShownAllElapsed(Day day);
Day LastShownAnyDay();                             // 0: none
std::uint32_t TotalShownPoint();

// What may be told without spoiling a result.
bool IsPointDetermined(Day day);
bool IsUpToDate(Day day);                          // no result waits
bool IsRankingDetermined(Day day);
bool IsDivisionDetermined(Day day);

bool CanReceiveReward(Day day);
bool CanReceiveReward();
Day FirstUpdateDay();                              // where there is something to see

constexpr std::uint32_t WinPoint = 3, DrawPoint = 1;
std::uint32_t Point(const Qm::WorkData::Mode::League::League::SecWork& section);
std::uint32_t Point(const Qm::WorkData::Mode::SpLeague::SpLeague2::DayWork& day);

// What is to come, is running, or is over. One of the three objects is shown, with its text.
struct AgendaLine { Ref<Object> line; Ref<Text> text; };
void SetAgenda(AgendaLine before, AgendaLine now, AgendaLine after);

}    // namespace menu::league::SpLeague2WorkEx
