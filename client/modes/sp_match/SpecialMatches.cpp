/*
 * Answers which special matches are open, when they close or open next, and what they cost and
 * bring; then it plugs them into the common match flow. Fixed facts come from the MasterData
 * tables, while times and campaigns come from the player's work data through groups(). The first
 * half takes a group or match by its id. The second half works on Current.matchId, which must be
 * set before its functions are called, and hands them over as SPECIAL_ROW. It also writes
 * SPMatchPage, so that the screen opens on the right page afterwards.
 */
#include "client/modes/sp_match/SpecialMatches.h"

#include "client/common/DrxCommon.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/ModeRow.h"
#include "client/modes/ep/StrongBoxes.h"
#include "client/net/HxTime.h"
#include "client/workdata/enums/Item.h"
#include "client/workdata/nodes/SpMatch.h"

using Qm::MasterData;

namespace SpecialMatches {

namespace {

auto groups() { return Qm::WorkData::Work::Mode().SpMatch().SkillAndGuerrillaMatchGroups(); }

// The earliest start that is still ahead, or none. A time that starts exactly now isn't next any
// more, since OpenUntil already counts it as open.
std::optional<DateTime> nextOpening(std::uint32_t groupId, DateTime now) {
    std::optional<DateTime> next;
    for (const auto time : groups()[groupId].Schedules())
        if (now < time.StartDt() && (!next || time.StartDt() < *next)) next = time.StartDt();
    return next;
}

// The start belongs to the visible span and the end doesn't. This only decides whether a group may
// be listed, not whether it can be played.
bool isVisible(const Qm::MasterSpMatchGroup& group, DateTime now) {
    return DateTime::Parse(group.VisibleStartDt()) <= now && now < DateTime::Parse(group.VisibleEndDt());
}

}    // namespace

// If several times run at once, the latest end wins: with 10:00 to 12:00 and 11:30 to 13:00 it
// gives 13:00 at 11:45. At 11:00 it still gives 12:00, since a time that hasn't started isn't
// counted.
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
        // An open group carries its end. A closed one that a key can open carries its next start,
        // which may be none, and is NOT_GRANTED if the work data has no entry for it.
        if (const auto end = OpenUntil(id)) all.push_back({id, State::OPEN, end});
        else if (group.IsUnlockable()) all.push_back({id, groups().ContainsKey(id) ? State::CLOSED : State::NOT_GRANTED, nextOpening(id, now)});
    }
    // State comes first, in the order of the enum, then false before true for IsUnlockable, then
    // the seconds left, then the id. A group without a time gets infinity and so stands last among
    // its equals.
    std::ranges::sort(all, {}, [now](const Group& group) {
        // Whole seconds are compared, so groups at 90.2 and 90.7 seconds both count as 90 and
        // their ids decide.
        const double seconds = group.time ? std::trunc(group.time->SecondsSince(now)) : std::numeric_limits<double>::infinity();
        return std::tuple(group.state, MasterData::SpMatchGroup[group.id].IsUnlockable(), seconds, group.id);
    });
    return all;
}

// The newest is the one with the highest Index, not the latest start. The comparison is >= so that
// an Index of 0 is taken too, as newest itself begins at 0; between equal ones the later in the
// list wins.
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
    // A campaign runs from its start up to, but not including, its end.
    for (const auto each : groups()[groupId].Campaigns()) if (each.StartDt() <= now && now < each.EndDt()) running.push_back(each);
    return running;
}

std::vector<std::uint32_t> DifficultiesOf(std::uint32_t groupId) {
    std::vector<std::uint32_t> matches;
    for (const auto match : MasterData::SpMatch) if (match.SpMatchGroupId() == groupId) matches.push_back(std::uint32_t(match.Id()));
    // Difficulties 1, 3, 2 become -1, -3, -2, which sorts them as 3, 2, 1, and equal ones by
    // rising id. The value is made signed before the minus so that it can't wrap.
    std::ranges::sort(matches, {}, [](auto id) { return std::pair(-std::int64_t(MasterData::SpMatch[id].Difficulty()), id); });
    return matches;
}

std::vector<EventCommon::RewardData> MaterialsOf(std::uint32_t matchId) {
    using CSDEF::ITEM::CATE;
    const auto match = MasterData::SpMatch[matchId];
    // Running campaigns are passed on because the prizes of the boxes are looked up with them, so
    // the answer can change with time.
    const auto campaigns = MatchDataManager::RunningCampaigns(groups()[match.SpMatchGroupId()].Campaigns());
    std::vector<EventCommon::RewardData> materials;
    for (const auto& prize : StrongBoxes::PrizesOf(match.EpRewardGroupId(), campaigns)) {
        // Cat2 is read as a kind of item only after Cat1 has said that the prize is an item.
        const bool isMaterial = prize.Cat1 == EventCommon::CATE::ITEM && (CATE(prize.Cat2) == CATE::SP_SKILL_MATERIAL || CATE(prize.Cat2) == CATE::CARD_EXP);
        // A prize of the same category as one already kept is dropped, so an icon isn't shown
        // twice for one material.
        if (isMaterial && std::ranges::none_of(materials, [&](auto& other) { return other.IsCategoryEqual(prize); })) materials.push_back(prize);
    }
    return materials;
}

}    // namespace SpecialMatches

// ---- One of them ---------------------------------------------------------------------------------------------------

namespace MatchDataManager {

using CAT = CSDEF::SP_MATCH::CAT;

namespace {

// Looked up anew on each call, so it follows Current.matchId when another match is chosen.
auto match() { return MasterData::SpMatch[Current.matchId]; }
auto group() { return MasterData::SpMatchGroup[match().SpMatchGroupId()]; }
bool isOnOwnScreen(CAT cat) { return cat == CAT::GUERRILLA || cat == CAT::SKILL; }

void setInfo(StartInfo& info) {
    info.matchName = match().SpMatchName();
    info.isHome = true;
    // The group's campaigns are handed over whole, without picking the running ones here.
    info.SetCost(CostType::GP, DiscountedGp(match().ConsumeGp(), SpecialMatches::groups()[match().SpMatchGroupId()].Campaigns()));
}

CondFlags tips() {
    switch (group().SpMatchCat()) {
        case CAT::GUERRILLA: return CondFlags::TrainingMatch;
        case CAT::SKILL: return CondFlags::SkillMatch;
        case CAT::PRESENT: return CondFlags::PresentMatch;
        default: return CondFlags::Other;
    }
}

// They have their times.
bool isOpen() {
    const auto groupId = std::uint32_t(group().Id());
    // A group with an entry but no running time is closed. The page number goes back to 0, so that
    // the screen shows all groups instead of this one.
    if (SpecialMatches::groups().ContainsKey(groupId) && !SpecialMatches::OpenUntil(groupId)) {
        SPMatchPage::_viewPageNumber = 0;
        return false;
    }
    // Presents have conditions of their own besides: an entry for the match itself, not completed
    // yet, and within its schedule.
    if (group().SpMatchCat() != CAT::PRESENT) return true;
    const auto present = Work::Mode().SpMatch().PresentMatches()[Current.matchId];
    return present.Exists() && !present.Completed() && DrxCommon::IsWithinSchedule(present.Schedules());
}

void resume(const Qm::WorkData::Result::StartMatch::StartMatchWork& match) {
    const auto group = MasterData::SpMatch[match.MatchId()].SpMatchGroupId();
    SPMatchPage::_viewPageType = MasterData::SpMatchGroup[group].SpMatchCat();
    SPMatchPage::_viewPageNumber = int(group);
}

// Guerrilla and skill matches return to their own screen, presents to the match menu, and the rest
// to the home screen.
const char* afterRetired() {
    const CAT cat = group().SpMatchCat();
    return isOnOwnScreen(cat) ? kSPMatch : cat == CAT::PRESENT ? kMatchMenu : kHome;
}

}    // namespace

// Whatever depends on the chosen match is given as a function, because this row is built once, and
// Current.matchId is to be read when the flow asks. Presents report no campaigns, and after the
// rewards everything without a screen of its own goes to the match menu.
const ModeRow SPECIAL_ROW{{
    .type = SPECIAL_MATCH, .setInfo = setInfo, .ownTeam = OwnTeamWithBadge, .rival = [] { return TeamOfNpc(match().NpcDeckId()); },
    .rivalDeck = DATA_TYPE::DECK_NPC, .checksKits = true, .tips = tips, .isOpen = isOpen,
    .start = [](std::uint32_t deck, Side side) {
        return Request(Send::SpMatch::StartMatch{.SpMatchId = Current.matchId, .DeckId = deck, .UniformSide = side});
    },
    .resume = resume,
    .result = "SpMatch", .hasEpReward = true, .epRewardGroup = [] { return std::uint32_t(match().EpRewardGroupId()); },
    .campaigns = [] { return group().SpMatchCat() == CAT::PRESENT ? CampaignWorks() : SpecialMatches::groups()[group().Id()].Campaigns(); },
    .beforeFormation = kMatchBefore, .afterRetired = afterRetired,
    .afterEpReward = [] { return isOnOwnScreen(group().SpMatchCat()) ? kSPMatch : kMatchMenu; }}};

}    // namespace MatchDataManager
