// The matches of the jewel duel, against the rival who was challenged.
#include "client/framework/ui/BgManager.h"
#include "client/match/setup/ModeRow.h"
#include "client/modes/jewel/JDCommon.h"
#include "client/workdata/nodes/Jd.h"
#include "client/workdata/nodes/User.h"

namespace MatchDataManager {

namespace {

// Finds the challenged rival by his user id. If nobody in the list has it, TeamToCome fills the
// place.
TeamInfo rival() {
    for (const auto rival : Work::Mode().Jd().RivalUsers())
        if (rival.User().UserId() == JDCommon::MatchRivalUserId) return TeamOfUser(rival.User());
    return TeamToCome();
}

}    // namespace

// The functions in the row read the work data when they are called, not when the row is built, so
// cost, rival and event state are those of that moment.
const ModeRow JEWEL_ROW{{
    .type = JEWEL_DUEL, .setInfo = [](StartInfo& info) { info.SetCost(CostType::GP, std::uint32_t(Work::Mode().Jd().ConsumeGp())); },
    .ownTeam = [] { return TeamOfDeck({.isTeamName = true}); }, .rival = rival, .tellsSides = Sides{.before = false},
    .isOpen = [] { return JDCommon::GetEventState() == EventState::Event; },
    .start = [](std::uint32_t deck, Side side) {
        // Sends the same id that rival() looks for. It must stay unchanged until then, or the team
        // shown isn't the one challenged.
        return Request(Send::Jd::StartMatch{.RivalUserId = JDCommon::MatchRivalUserId, .DeckId = deck, .UniformSide = side});
    },
    .isRivalSecret = true, .result = "Jd", .showGroundAfter = [] { return Qm::BgManager::Instance()->ShowPicture(JDCommon::BUNDLE_PATH, "JD_img_bg"); },
    .beforeFormation = kMatchBefore, .afterGetExp = {kJDMatchResult}}};

}    // namespace MatchDataManager
