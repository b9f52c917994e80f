#include "client/modes/sp_match/SpecialMatches.h"

#include "client/common/rewards/ItemUtil.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/EpReward.h"
#include "client/modes/ep/StrongBoxes.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Item.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpMatch.h"

using Qm::MasterData;

namespace SpecialMatches {

namespace {

auto groups() { return Qm::WorkData::Work::Mode().SpMatch().SkillAndGuerrillaMatchGroups(); }

std::optional<DateTime> nextOpening(std::uint32_t groupId, DateTime now) {
    std::optional<DateTime> next;
    for (const auto time : groups()[groupId].Schedules())
        if (now < time.StartDt() && (!next || time.StartDt() < *next)) next = time.StartDt();
    return next;
}

bool isVisible(const Qm::MasterSpMatchGroup& group, DateTime now) {
    return DateTime::Parse(group.VisibleStartDt()) <= now && now < DateTime::Parse(group.VisibleEndDt());
}

}    // namespace

std::optional<DateTime> OpenUntil(std::uint32_t groupId) {
    const DateTime now = Qm::HxTime::GetNowJST();
    std::optional<DateTime> end;
    for (const auto time : groups()[groupId].Schedules())
        if (time.StartDt() <= now && now < time.EndDt() && (!end || *end < time.EndDt())) end = time.EndDt();
    return end;
}

// What closes or opens first stands first. Those that open by their times alone stand before all that a key opens, too, and are
// only there while they are open.
std::vector<Group> GroupsOf(CSDEF::SP_MATCH::CAT cat) {
    const DateTime now = Qm::HxTime::GetNowJST();
    std::vector<Group> all;
    for (const auto group : MasterData::SpMatchGroup) {
        const auto id = std::uint32_t(group.Id());
        if (group.SpMatchCat() != cat || !isVisible(group, now)) continue;
        if (const auto end = OpenUntil(id)) all.push_back({id, State::OPEN, end});
        else if (group.IsUnlockable()) all.push_back({id, groups().ContainsKey(id) ? State::CLOSED : State::NOT_GRANTED, nextOpening(id, now)});
    }
    std::ranges::sort(all, {}, [now](const Group& group) {
        const double seconds = group.time ? std::trunc(group.time->SecondsSince(now)) : std::numeric_limits<double>::infinity();
        return std::tuple(group.state, MasterData::SpMatchGroup[group.id].IsUnlockable(), seconds, group.id);
    });
    return all;
}

DateTime BeginOfNewestTime(std::uint32_t groupId) {
    std::uint32_t newest = 0;
    DateTime begin;
    for (const auto time : groups()[groupId].Schedules())
        if (time.Index() >= newest) newest = time.Index(), begin = time.StartDt();
    return begin;
}

std::uint32_t KeyCount() {
    return Qm::ItemUtil::GetRewardHaveNum(CSDEF::REWARD::CATE::ITEM, std::uint32_t(CSDEF::ITEM::CATE::SP_MATCH_UNLOCK), CSDEF::ITEM::SP_MATCH_UNLOCK_ITEM_ID).num;
}

std::vector<Qm::WorkData::Common::CampaignWork> CampaignsOf(std::uint32_t groupId) {
    const DateTime now = Qm::HxTime::GetNowJST();
    std::vector<Qm::WorkData::Common::CampaignWork> running;
    for (const auto each : groups()[groupId].Campaigns()) if (each.StartDt() <= now && now < each.EndDt()) running.push_back(each);
    return running;
}

std::vector<std::uint32_t> DifficultiesOf(std::uint32_t groupId) {
    std::vector<std::uint32_t> matches;
    for (const auto match : MasterData::SpMatch) if (match.SpMatchGroupId() == groupId) matches.push_back(std::uint32_t(match.Id()));
    std::ranges::sort(matches, {}, [](auto id) { return std::pair(-std::int64_t(MasterData::SpMatch[id].Difficulty()), id); });
    return matches;
}

std::vector<EventCommon::RewardData> MaterialsOf(std::uint32_t matchId) {
    using CSDEF::ITEM::CATE;
    const auto match = MasterData::SpMatch[matchId];
    const auto campaigns = MatchDataManager::RunningCampaigns(groups()[match.SpMatchGroupId()].Campaigns());
    std::vector<EventCommon::RewardData> materials;
    for (const auto& prize : StrongBoxes::PrizesOf(match.EpRewardGroupId(), campaigns)) {
        const bool isMaterial = prize.Cat1 == EventCommon::CATE::ITEM && (CATE(prize.Cat2) == CATE::SP_SKILL_MATERIAL || CATE(prize.Cat2) == CATE::CARD_EXP);
        if (isMaterial && std::ranges::none_of(materials, [&](auto& other) { return other.IsCategoryEqual(prize); })) materials.push_back(prize);
    }
    return materials;
}

}    // namespace SpecialMatches
