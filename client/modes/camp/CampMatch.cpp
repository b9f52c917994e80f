// The matches of the camp, against the team that the player has chosen there.
#include "client/framework/ui/BgManager.h"
#include "client/match/setup/ModeRow.h"
#include "client/modes/camp/CPCommon.h"

namespace MatchDataManager {

// Tells the match setup how a camp match differs from others. The lambdas read CPCommon::Match
// when they are called, not when the row is built, so the choice must have been stored by then.
// The server is sent the deck, the side and the difficulty; the rival and the price serve only on
// this side.
const ModeRow CAMP_ROW{{
    .type = CAMP, .isTraining = true, .setInfo = [](StartInfo& info) { info.SetCost(CostType::GP, CPCommon::Match.ConsumeGp); },
    .ownTeam = OwnTeamWithBadge, .rival = [] { return TeamOfNpc(CPCommon::Match.NpcId); }, .rivalDeck = DATA_TYPE::DECK_NPC, .checksKits = true,
    .ownTips = {61, 62, 63}, .isOpen = [] { return CPCommon::GetEventState() == EventState::Event; },
    .start = [](std::uint32_t deck, Side side) {
        return Request(Send::Camp::StartMatch{.DeckId = deck, .UniformSide = side, .Difficulty = CPCommon::Match.Difficulty});
    },
    .music = Bgm::New_Match04quil,
    .result = "Camp", .showGroundAfter = [] { return Qm::BgManager::Instance()->ShowPicture(CPCommon::BUNDLE_PATH, "CP_img_bg"); },
    .beforeFormation = kMatchBefore, .afterRetired = kCPTop, .afterGetExp = {kCPMatchResult}}};

}    // namespace MatchDataManager
