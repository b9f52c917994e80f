// The matches of two friends in a room, and those against somebody whom the player follows.
#include "client/match/MatchFormationManager.h"
#include "client/match/setup/ModeRow.h"
#include "client/modes/friends/FriendBattle.h"
#include "client/workdata/nodes/Fm.h"

namespace MatchDataManager {

using namespace FBDataManager;

namespace {

// Who comes into somebody else's room doesn't pay.
void setInfo(StartInfo& info) {
    const bool isGuest = info.startMatchWork && !info.startMatchWork->IsHome();
    info.SetCost(CostType::BP, IsFollowMatch || isGuest ? 0 : 1);
}

bool isPrepared() { return IsFollowMatch && IsMatchWorkLoad; }

// Each answer tells who is in the room now.
void lookIntoRoom() {
    if (isPrepared()) return;
    if (!IsFollowMatch) startInfo.startMatchWork.reset();
    SetMatchInGameWork();
}

// The cards of both teams are told once both players are ready.
TeamInfo rival() {
    if (isPrepared()) return startInfo.Team(startInfo.Right());
    if (!startInfo.startMatchWork) return {};
    if (IsFollowMatch) IsMatchWorkLoad = true;
    const auto team = startInfo.isHome ? startInfo.startMatchWork->AwayTeam() : startInfo.startMatchWork->HomeTeam();
    if (team.Cards().Exists()) return PlayingTeam(startInfo.Right());
    return {.kits = {Kit{team.HomeUniform().UniformId()}, Kit{team.AwayUniform().UniformId()}}, .countryId = team.CountryId(), .badgeId = team.BadgeId()};
}

// The others are started by the host's room.
Answer<Qm::Net::CommandResult> start(std::uint32_t deck, Side side) {
    if (!IsFollowMatch) co_return Qm::Net::CommandResult::Failure();
    co_return co_await Request(Send::Fm::StartMatch{.DeckId = deck, .UniformSide = side, .FollowUserId = followUserId, .isCreateSuspend = true});
}

SceneInfo afterMatch() {
    if (IsFollowMatch) return {kFBFollowMatch};
    return {startInfo.isHome ? kMatchGetExp : kFBMatchResult};         // only the host learns something
}

}    // namespace

const ModeRow FRIEND_ROW{{
    .type = FRIEND, .setInfo = setInfo, .ownTeam = OwnTeamWithBadge, .rival = rival,
    .lookIntoRoom = lookIntoRoom, .stayInRoom = KeepRoom, .isPrepared = isPrepared, .isHost = [] { return IsFollowMatch; },
    .rivalDeck = [] { return MatchFormationManager::side == SIDE::AWAY ? DATA_TYPE::START_MATCH_WORK_AWAY : DATA_TYPE::START_MATCH_WORK_HOME; },
    .playsForClub = true, .showsBadges = true, .tips = CondFlags::FriendlyMatch,
    .start = start, .resume = [](const auto& match) { IsFollowMatch = match.MatchName().find("Follow") != std::string::npos; },
    .music = Bgm::MatchSpecial, .chatRoom = [] { return std::to_string(Work::Mode().Fm().Room().HostUserId()); }, .waits = {30, 15}, .tellsTimeOut = IsInRoom, .afterTimeOut = kFBHome,
    .isForFun = [] { return IsFollowMatch; }, .result = "Fm",
    .beforeFormation = [] { return IsFollowMatch ? kMatchBefore : kFBMatchBefore; },
    .afterRetired = [] { return IsFollowMatch ? kFBFollowMatch : kFBHome; }, .afterMatch = afterMatch, .afterGetExp = {kFBMatchResult}}};

}    // namespace MatchDataManager
