/*
 * Keeps the running record of a match by listening to the event hub from its construction on, and
 * finds the match's objects by name. Points heard for a player are added to him and to his side,
 * and the side's new total goes out on the hub again. SetupSubPlayers and CorrectTargetPlayerPos
 * start from TargetPlayer, so that must be set before them.
 */
#include "client/match/playback/MatchStats.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchPlayback.h"

namespace match::stats {

MatchStats::MatchStats() {
    const auto hub = MatchEventMan::GetInstance();
    // The listeners capture this, so they write to the object constructed here; a copy of it would
    // not be kept up to date.
    _heard = {
        hub->OnTimeChanged.Listen([this](defines::MatchHalf half, int time) { MatchHalf = half, Time = time; }),
        hub->OnHomeScoreChanged.Listen([this](int score) { Scores[0] = score; }),
        hub->OnAwayScoreChanged.Listen([this](int score) { Scores[1] = score; }),
        hub->OnExcitementPointGet.Listen([this](PlayerID player, int point, int, CSDEF::MATCH::EP_KIND) {
            // Throws on a side or number out of range, before the side's total is touched.
            GetPlayerStats(player).ExcitementPoint += point;
            // Stored before it is told, so a listener who reads TeamStats finds the same total.
            const int total = TeamStats[std::size_t(player.Side)].ExcitementPoint += point;
            MatchEventMan::GetInstance()->InvokeTeamExcitementPointChanged(player.Side, total);
        }),
        hub->OnSkillInvoked.Listen([this](PlayerID player, match::SkillID skill, const std::vector<SenseID>&) {
            SkillInvoker = player, SkillId = skill;
        }),
        hub->OnPenaltyShootoutKicked.Listen([this](PlayerID player, bool isSucceeded) {
            PenaltyShootoutScores[std::size_t(player.Side)] += isSucceeded;
            PenaltyShootoutKicks.push_back({player, isSucceeded});
        })};
}

void MatchStats::AddScoreInfo(defines::MatchHalf half, int time, PlayerID scorer, defines::Side scoreSide, Conditions conditions) {
    ScoreInfos.push_back({half, time, scoreSide, scorer});
    GoalDemoConditions = std::move(conditions);
}

MatchResult MatchStats::Result() const {
    const auto ours = std::size_t(TeamTargetEx::GetSide(defines::TeamTarget::Our)), theirs = 1 - ours;
    // Pairs compare goals first and the shoot-out only if those are equal: 1 and 4 against 1 and 3
    // is a win.
    const auto goals = [&](std::size_t side) { return std::pair(Scores[side], PenaltyShootoutScores[side]); };
    return goals(ours) > goals(theirs) ? MatchResult::Win : goals(ours) < goals(theirs) ? MatchResult::Lose : MatchResult::Draw;
}

Ref<Object> MatchStats::FindNamedObject(const std::string& name) {
    if (const auto found = _namedObjects.find(name); found != _namedObjects.end()) {
        // A remembered object counts only while it is there and still has that name; otherwise it
        // is forgotten and looked for again.
        if (found->second && found->second->Name() == name) return found->second;
        _namedObjects.erase(found);
    }
    const auto root = MatchCommon::Common().RootTransform;
    if (!root) return {};
    Ref<Object> object;
    // Direct children come first, so an object of the same name deeper down isn't taken in their
    // place.
    for (auto child : root->Children()) if (!object && child->Name() == name) object = child;
    if (!object) object = root->FindBelow(name);
    // A miss is not remembered, so an object that appears later is found by the next call.
    if (object) _namedObjects[name] = object;
    return object;
}

Ref<Object> MatchStats::FindPlayer(PlayerID id) { return FindNamedObject(Util::PlayerName(id)); }

void MatchStats::SetupSubPlayers(int count, bool containGK) {
    // Emptied before the checks, so an early return or too few mates leaves empty places, not
    // those of an earlier call.
    SubPlayers = {};
    const auto target = FindPlayer(TargetPlayer);
    const auto& [manager, data] = std::tie(MatchCommon::Common().PlaybackManager, MatchCommon::Common().Data);
    if (!target || !manager || !data) return;
    std::vector<std::pair<float, Ref<Object>>> mates;
    for (PlayerID mate{TargetPlayer.Side, 0}; mate.No < defines::MEMBER_NUM; ++mate.No) {
        if (mate == TargetPlayer || !manager->IsPlayerExists(mate) || !data->IsContainData(mate)) continue;
        if (!containGK && data->GetPlayerData(mate).PositionClass == CSDEF::CARD::ROLE4::GK) continue;
        if (const auto object = FindPlayer(mate))
            mates.emplace_back((object->Place().WorldPosition() - target->Place().WorldPosition()).Length(), object);
    }
    // Sorts by distance alone, the nearest first.
    std::ranges::sort(mates, {}, [](auto& each) { return each.first; });
    for (std::size_t i = 0; i < mates.size() && int(i) < count; ++i) SubPlayers[i] = mates[i].second;
}

void MatchStats::CorrectTargetPlayerPos() {
    const auto target = FindPlayer(TargetPlayer);
    if (!target) return;
    const Vec3 place = target->Place().WorldPosition();
    // Height is only kept from going below 0: (50, -0.2, 10) becomes (42.63, 0, 10).
    target->Place().SetWorldPosition({std::clamp(place.x, -42.63F, 42.63F), std::max(place.y, 0.F), std::clamp(place.z, -29.05F, 29.05F)});
}

}    // namespace match::stats
