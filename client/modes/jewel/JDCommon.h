// The rules of the jewel duel, and what its screens share.
#pragma once

#include "client/common/events/EventCommon.h"

#include <array>

namespace Qm::WorkData::Result::Mode::Jd::Jd::EndMatch { struct JewelRewardWork; }

namespace JDCommon {

constexpr int MAX_JEWEL_NUM = 7;
constexpr char BUNDLE_PATH[] = "qm/menu/match/jd/qm_menu_match_jd", BUNDLE_SUB_PATH[] = "qm/menu/match/jd/qm_menu_match_jd_sub",
               HELP_URL[] = "mode/jd/jd_top.php";

inline std::uint64_t MatchRivalUserId = 0;         // who is challenged for jewels
inline bool DisableGemAnime = false;               // the top screen is seen again, and its jewels are there already

EventCommon::Days GetEventDays();
inline EventCommon::State GetEventState() { return GetEventDays().Now(); }
Answer<bool> IsOnOrLeave();                        // before all that needs the matches to be on
Routine SetBg();

using Jewels = std::array<bool, MAX_JEWEL_NUM>;    // which the player has
Jewels GetJewels();

// What a match has brought of jewels, and how each panel of the picture shows it.
struct JewelGain {
    enum class Panel { None, Has, Get, Overlap, RandomGet, RandomOverlap };

    int jewel = -1;                                // none
    std::array<Panel, MAX_JEWEL_NUM> panels{};
    bool isComplete = false;

    static JewelGain Of(const Qm::WorkData::Result::Mode::Jd::Jd::EndMatch::JewelRewardWork& reward);
};

}    // namespace JDCommon
