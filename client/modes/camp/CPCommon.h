// The rules of the camp, and what its screens share.
#pragma once

#include "client/common/events/EventCommon.h"
#include "client/workdata/enums/CoinStore.h"

namespace CSDEF::CAMP { enum class DIFFICULTY : std::int32_t; }
namespace Qm { struct MasterCoinStorePracticeItem; }
namespace Qm::WorkData::Mode::Camp { struct MatchWork; }

namespace CPCommon {

constexpr char BUNDLE_PATH[] = "qm/menu/match/camp/qm_menu_match_camp", BUNDLE_SUB_PATH[] = "qm/menu/match/camp/qm_menu_match_camp_sub",
               HELP_URL[] = "mode/camp/camp_top.php";
constexpr auto STORE = CSDEF::COIN_STORE::STORE_ID::CAMP;

struct MatchInfo {
    CSDEF::CAMP::DIFFICULTY Difficulty{};
    std::uint32_t NpcId = 0, ConsumeGp = 0;
};
inline MatchInfo Match;                            // as the player has chosen it
inline bool EnableTopStaging = false;              // a match has been played: the bonus that it has brought has its film
inline bool DebugMatchResultBackScene = false;     // for developers: the result of a match leads back, not on

EventCommon::Days GetEventDays();
inline EventCommon::State GetEventState() { return GetEventDays().Now(); }
Qm::WorkData::Mode::Camp::MatchWork GetMatchWork(int difficulty);      // from 1 on; an empty node if there is none
Routine SetBg();

// Things come in from so far away, one after the other, and leave the same way.
Routine SlideIn(std::vector<Ref<Object>> things, Vec2 from);
Routine SlideOut(std::vector<Ref<Object>> things, Vec2 to);

// ---- Practice ----

std::vector<std::uint64_t> GetCandidates(const Qm::MasterCoinStorePracticeItem& practice);     // the player's cards that can do it, the best first
std::array<bool, 3> GetSkillUpableList(std::uint64_t userCardId, const Qm::MasterCoinStorePracticeItem& practice);

// Cards are leafed through in a ring: before the first page comes the last one.
constexpr int PAGE_ICON_NUM = 12;
int PagesOf(std::size_t cards);
std::vector<std::uint64_t> CardsOnPage(const std::vector<std::uint64_t>& cards, int page);

}    // namespace CPCommon
