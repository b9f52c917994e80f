// The special matches of the match menu: groups that give skills, groups that are open for an hour, and single matches that
// bring presents.
#include "client/common/DrxCommon.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/home/matchmenu/MTHomeBaseObj.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/match/MatchDataManager.h"
#include "client/modes/sp_match/SpecialMatches.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/SpMatch.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpMatch.h"

using namespace Qm;
using namespace MTDataManager;
using WorkData::Work, TextResources::GetText;
using CSDEF::SP_MATCH::CAT, CSDEF::MATCH::TYPE::SPECIAL_MATCH;
using TYPE_OBJECT::TYPE_4, TYPE_OBJECT::TYPE_5, TYPE_OBJECT::TYPE_6;
using COLOR = Entry::BUTTON_COLOR;

namespace {

// The first is the id of a match group, the second that of a campaign; CreateSPGroup uses them
// together to announce the one as the other.
constexpr std::uint32_t FEVER = 10006, FEVER_CAMPAIGN = 23;

auto groupsOf(CAT cat) {
    std::vector<WorkData::Mode::SpMatch::SkillAndGuerrillaMatchGroupsWork> groups;
    for (auto group : Work::Mode().SpMatch().SkillAndGuerrillaMatchGroups()) {
        const auto id = group.SpMatchGroupId();
        // Groups that the master data lacks are dropped here, so those who use the result can look
        // up its ids without asking again.
        if (MasterData::SpMatchGroup.Exists(id) && MasterData::SpMatchGroup[id].SpMatchCat() == cat) groups.push_back(group);
    }
    return groups;
}

std::vector<std::uint32_t> GetMatchIdListSP(CAT cat) {
    std::vector<std::uint32_t> open;
    for (auto& group : groupsOf(cat))
        for (auto time : group.Schedules())
            if (DrxCommon::IsWithinPeriod(time.StartDt(), time.EndDt())) {
                // A group is listed once, even if several of its schedules are open; the break
                // sees to that.
                open.push_back(group.SpMatchGroupId());
                break;
            }
    // The result is compared as a whole in OnClickSPGroup, so the order in which the server sends
    // the groups must not matter.
    std::ranges::sort(open);
    return open;
}

std::vector<SPInfo> GetMatchInfoListSP(CAT cat) {
    const DateTime now = HxTime::GetNowJST();
    std::vector<SPInfo> all;
    for (auto& group : groupsOf(cat)) {
        const auto master = MasterData::SpMatchGroup[group.SpMatchGroupId()];
        // The start belongs to the visible period, the end doesn't: at the very moment of
        // VisibleEndDt the group is gone.
        if (now < DateTime::Parse(master.VisibleStartDt()) || DateTime::Parse(master.VisibleEndDt()) <= now) continue;
        // Each schedule gives an info of its own, so a group with three opening times stands in
        // the list three times with the same id.
        for (auto time : group.Schedules()) all.push_back({group.SpMatchGroupId(), time.StartDt(), time.EndDt()});
    }
    return all;
}

}    // namespace

// ---- Groups --------------------------------------------------------------------------------------------------------

void MTHomeBaseObj::CreateSPAll() {
    constexpr std::pair<CAT, const char*> KINDS[] = {{CAT::GUERRILLA, "TXT_MT__00030"}, {CAT::SKILL, "TXT_MT__00029"}, {CAT::PRESENT, "TXT_MT__00031"}};
    Campaigns campaigns;
    // One line for each kind that has at least one bonus, however many there are. It carries only
    // a text, so the ticker shows it without an icon or a countdown.
    for (auto& [cat, text] : KINDS)
        if (std::ranges::any_of(groupsOf(cat), [](auto& group) { return group.Campaigns().begin() != group.Campaigns().end(); }))
            campaigns.push_back({.text1 = GetText(text)});
    add({SPECIAL_MATCH, 0, 0, TYPE_5, COLOR::BLUE, GetText("TXT_MT__00018"), tap(&MTHomeBaseObj::OnClickSPAll), campaigns});
}

void MTHomeBaseObj::OnClickSPAll() {
    // Doesn't leave the scene: the display type changes and the same list is made again from it.
    typeDisp = TYPE_DISP::SPECIAL;
    Start(UpdateObj(true));
}

void MTHomeBaseObj::CreateSPGroup(CAT cat) {
    const bool isSkill = cat == CAT::SKILL;
    Campaigns campaigns;
    for (auto& group : groupsOf(cat)) AddRangeCampaign(campaigns, GetCampaignInfoList(group.Campaigns()));
    const auto schedule = GetMatchInfoListSP(cat);
    // Being in the schedule isn't enough; the group has to be open at this moment for its line to
    // appear.
    const auto fever = std::ranges::find_if(schedule, [](auto& info) { return info.Id == FEVER && info.IsOpen(); });
    if (!isSkill && fever != schedule.end())
        campaigns.push_back({.id = FEVER_CAMPAIGN, .text1 = std::string(MasterData::SpMatchGroup[FEVER].SpMatchGroupName()), .text2 = GetText("TXT_MT__00010"),
                             .timeStart = fever->DateStart, .timeEnd = fever->DateEnd});
    // What the player sees as open is remembered here, for the comparison at the tap.
    _openGroups[cat] = GetMatchIdListSP(cat);
    // The schedule goes along with the entry, which shows from it the icons of the open groups or,
    // if there are none, when the next ones open. The callback is written out because it has to
    // carry cat.
    add({SPECIAL_MATCH, std::uint32_t(cat), isSkill ? 20000u : 10000u, TYPE_4, COLOR::BLUE, GetText(isSkill ? "TXT_MT__00026" : "TXT_MT__00027"),
         {this, [this, cat](std::uint32_t) { if (begin()) OnClickSPGroup(cat); }}, campaigns, {}, schedule});
}

void MTHomeBaseObj::OnClickSPGroup(CAT cat) {
    // The page is chosen before the test below, so it is set even if the tap finds the list too
    // old.
    SPMatchPage::_viewPageType = cat;
    SPMatchPage::_viewPageNumber = 0;
    // The list counts as current only if exactly the same groups are open. If it was made with 3
    // and 5 open and now only 3 is, the tap doesn't lead to the matches; a group that has opened
    // since has the same effect.
    goIf(GetMatchIdListSP(cat) == _openGroups[cat], SceneNames::kSPMatch);
}

// ---- Matches that bring presents -----------------------------------------------------------------------------------

void MTHomeBaseObj::CreateSPPresent(bool isEnable) {
    std::vector<std::pair<DateTime, std::uint32_t>> matches;    // by their ends
    // Both calls need a match whose schedule is running. With isEnable true those not yet
    // completed are taken, with false the completed ones, so no match is in both.
    for (auto match : Work::Mode().SpMatch().PresentMatches())
        if (const auto time = DrxCommon::IsWithinSchedule(match.Schedules()); time && match.Completed() != isEnable) matches.emplace_back(time->EndDt, match.SpMatchId());
    // The one that ends first comes first; with equal ends the lower id does.
    std::ranges::sort(matches);
    for (auto& [end, id] : matches) {
        Entry entry{SPECIAL_MATCH, std::uint32_t(CAT::PRESENT), id, TYPE_6, COLOR::SILVER, GetText("TXT_MT__00025"), {}, {}, end};
        entry.isEnable = isEnable;
        // A disabled entry keeps an empty callback. MTListElementObj adds no click to such an
        // entry, so it isn't called.
        if (isEnable) entry.callback = {this, [this](std::uint32_t matchId) { if (begin()) OnClickSPPresent(matchId); }};
        add(std::move(entry));
    }
}

void MTHomeBaseObj::OnClickSPPresent(std::uint32_t matchId) {
    bool isOpen = false;
    // The tapped match is looked up again by its id, since its time may have passed while the list
    // was on screen.
    for (auto match : Work::Mode().SpMatch().PresentMatches()) isOpen |= match.SpMatchId() == matchId && DrxCommon::IsWithinSchedule(match.Schedules());
    // Set only for an open match, so that a tap that comes too late leaves the match data alone.
    if (isOpen) MatchDataManager::SetMatchType({.type = SPECIAL_MATCH, .matchId = matchId});
    goIf(isOpen, SceneNames::kMatchBefore);
}
