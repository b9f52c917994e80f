// Eleven Match: eleven users bring one card each and play the computer. They come together by chance or in a room. What other screens need of
// it, and what its own hand on to each other.
#pragma once

#include "client/modes/rooms/TeamRooms.h"
#include "client/workdata/enums/Em.h"

namespace Qm { struct MasterEmMatch; }
namespace Qm::WorkData::Mode::Em { struct MatchWork; }

namespace TBElevenMatch {

using TeamRooms::BUNDLE_PATH;
constexpr char BUNDLE_SUB_PATH[] = "qm/menu/match/tb/menu_match_tb_eleven_match_sub";
constexpr std::uint32_t FIRST_EXPLAIN_ID = 3;

using CSDEF::EM::DIFFICULTY;

// The pages of the first screen.
enum class ViewType { MatchSelect, DiffSelect, RoomSelect };
inline ViewType View{};                            // where it begins

inline std::uint32_t CurrentEmId = 0;              // the event that is played
inline std::uint32_t MatchGroupId = 0;             // its difficulties
inline bool IsRandomMatch = true;                  // with whoever comes, not in a room
inline DIFFICULTY Difficulty{};
inline TeamRooms::Way Room;

extern const TeamRooms::Mode ROOMS;

// The one that is played. An empty node: it has ended meanwhile.
Qm::WorkData::Mode::Em::MatchWork CurrentMatch();
const char* GetMatchTitle(std::uint32_t emId);     // the id of its text: the match that is always there has one, events share another
Answer<bool> IsOnOrLeave();                        // who is too late is told, and led to the match menu

// Each difficulty asks for a level of the player, and that the one before has been cleared.
struct Lock {
    bool isOpen = false;
    std::uint32_t userLevel = 0, cardLevel = 0;    // that it asks for, and is made for
};
Lock GetLock(std::uint32_t matchGroupId, DIFFICULTY diff);

}    // namespace TBElevenMatch
