/*
 * Builds the list of missions open to the player from the server's work data and the master
 * tables, and answers counts and look-ups from it. BuildLocalMissionDic must run first and again
 * after changes, as the getters read the stored _missions and _events and never refresh them.
 * Within a build the events come first, because describe asks GetEventInfo about them. The start
 * page is kept apart from this and outlives a rebuild.
 */
#include "client/rewards/missions/AcademyCommon.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Systems.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

#include <algorithm>

using namespace Qm;
using CSDEF::MISSION::NORMA_CTRL_CAT;

namespace AcademyCommon {

namespace {

constexpr int MAX_BADGE_NUM = 99;

MissionDic _missions;
std::vector<EventInfo> _events;
StartPage _start;

// If the server names an event twice, the first one counts.
std::vector<EventInfo> runningEvents(DateTime now) {
    std::vector<EventInfo> events;
    for (auto schedule : WorkData::Work::User().Mission().EventSchedule()) {
        // The start belongs to the event, the end doesn't: at exactly EventEndDt it is gone.
        if (now < schedule.EventStartDt() || now >= schedule.EventEndDt()) continue;
        if (std::ranges::find(events, schedule.EventId(), &EventInfo::Id) != events.end()) continue;
        // An event from the 1st with results from the 10th and an end on the 15th is in Event on
        // the 5th, with EndDt the 10th. On the 12th it is in Reward, with EndDt the 15th.
        // ReceiveEndDt is the 15th in both.
        const bool isOver = now >= schedule.EventResultStartDt();
        events.push_back({.Id = schedule.EventId(), .BannerNo = schedule.BannerNo(),
                          .State = isOver ? EventState::Reward : EventState::Event, .StartDt = schedule.EventStartDt(),
                          .EndDt = isOver ? schedule.EventEndDt() : schedule.EventResultStartDt(),
                          .ReceiveEndDt = schedule.EventEndDt()});
    }
    return events;
}

// For event missions this is the end of the event's present state, so it moves on when the state
// changes to Reward.
DateTime boundaryOf(MissionCategory category, std::uint32_t eventId, const MasterMission& master) {
    switch (category) {
        case MissionCategory::EventNormal: return GetEventInfo(eventId).EndDt;
        case MissionCategory::Weekly: return WorkData::Work::User().Mission().WeeklyEndDt();
        case MissionCategory::Daily: return WorkData::Work::Systems().NextDatelineDt();
        default: return master.NormalMissionEndDt();
    }
}

void setProgress(LocalMissionData& mission, std::uint32_t progress, std::uint32_t goal) {
    // Without a goal the defaults stay: not cleared, 0 of 1, an empty bar. This also keeps the
    // division below from a zero. Otherwise progress is capped: 7 of 5 is cleared and shown as 5
    // of 5 with a full bar.
    if (goal == 0) return;
    mission.cleared = progress >= goal;
    mission.progValue = std::min(progress, goal);
    mission.progTotal = goal;
    mission.progressBar = float(mission.progValue) / float(goal);
}

// Nothing for missions that are not open now.
std::optional<LocalMissionData> describe(const WorkData::User::MissionWork& work, const std::vector<MasterMissionNorma>& steps,
                                         DateTime now) {
    const auto master = MasterData::Mission[work.MissionId()];
    if (!master.Exists() || now < master.NormalMissionStartDt() || now >= master.NormalMissionEndDt()) return {};
    const auto category = MissionCategory(master.MissionCat());
    const auto event = GetEventInfo(master.MissionEventId());
    const bool isOfEvent = category == MissionCategory::EventNormal;
    // An unknown event and one that isn't running both come back with state None.
    if (isOfEvent && event.State == EventState::None) return {};

    // A COUNT_UP mission uses its first row for all steps and multiplies the goal: a value of 10
    // at step 3 gives 30. Other missions need the row with their own step number and take its
    // value as it is.
    const bool countsUp = NORMA_CTRL_CAT(master.NormaCtrlCat()) == NORMA_CTRL_CAT::COUNT_UP;
    const auto step = std::ranges::find_if(steps, [&](auto& each) { return countsUp || each.NormaNo() == work.NormaNo(); });
    if (step == steps.end()) return {};
    const std::uint32_t goal = step->NormaValue() * (countsUp ? work.NormaNo() : 1);

    LocalMissionData mission{
        .category = category, .eventId = master.MissionEventId(), .missionId = work.MissionId(), .normaNo = work.NormaNo(),
        .gaugeVisible = master.IsVisibleGauge(), .order = master.OrderNo(),
        .boundaryDt = boundaryOf(category, master.MissionEventId(), master),
        .sceneName = std::string(master.TransitionSceneName()),
        .explain = countsUp ? Format(step->Name(), goal) : step->Name(), .plateName = std::string(step->PlateName()),
        .rewardCate1 = step->RewardCat1(), .rewardCate2 = step->RewardCat2(), .rewardCate3 = step->RewardCat3(),
        .rewardNum = step->RewardNum()};
    setProgress(mission, work.Progress(), goal);
    // Needs the result of setProgress, so it can't move up to the other checks of the event.
    if (isOfEvent && event.State == EventState::Reward && !mission.cleared) return {};
    if (!mission.cleared) mission.hintText = step->Hint();
    return mission;
}

int count(MissionCategory category, std::uint32_t eventId, bool clearedOnly) {
    // Event 0 matches missions of any event. With clearedOnly false the cleared ones are counted
    // along with the open ones.
    return int(std::ranges::count_if(_missions, [&](auto& each) {
        const LocalMissionData& mission = each.second;
        return mission.category == category && (eventId == 0 || mission.eventId == eventId) && (mission.cleared || !clearedOnly);
    }));
}

}    // namespace

void BuildLocalMissionDic() {
    // One moment serves the whole build, so that an event and its missions can't be judged on
    // different sides of a boundary.
    const DateTime now = HxTime::GetNowJST();
    _missions.clear();
    _events = runningEvents(now);
    std::map<std::uint32_t, std::vector<MasterMissionNorma>> steps;
    // Grouped once up front, so the table isn't searched again for each mission. A mission without
    // rows gets an empty list below and is left out by describe.
    for (auto step : MasterData::MissionNorma) steps[step.MissionId()].push_back(step);
    for (auto work : WorkData::Work::User().Mission().Missions())
        if (auto mission = describe(work, steps[work.MissionId()], now)) {
            // Skipped missions use up no number. The ids are given afresh in each build, so one
            // kept from before may name another mission or none.
            mission->localId = std::uint32_t(_missions.size()) + 1;
            _missions[mission->localId] = std::move(*mission);
        }
}

const MissionDic& GetLocalMissionDic() { return _missions; }

// Gives a copy, which stays valid when the next build clears the dictionary.
std::optional<LocalMissionData> GetLocalMissionData(std::uint32_t localId) {
    const auto found = _missions.find(localId);
    return found == _missions.end() ? std::nullopt : std::optional(found->second);
}

int GetCategoryTotalNum(MissionCategory category, std::uint32_t eventId) {
    // Stops here because count would take 0 as all events.
    if (category == MissionCategory::EventNormal && eventId == 0) return 0;
    return count(category, category == MissionCategory::EventNormal ? eventId : 0, false);
}

int GetCategoryClearedNum(MissionCategory category, std::uint32_t eventId) {
    return count(category, category == MissionCategory::EventNormal ? eventId : 0, true);
}

int GetCategorysClearedNum(std::initializer_list<MissionCategory> categories) {
    int all = 0;
    for (auto category : categories) all += GetCategoryClearedNum(category);
    return all;
}

int GetAllClearedNum() {
    using enum MissionCategory;
    return GetCategorysClearedNum({Beginner, Normal, Daily, Weekly, EventNormal});
}

std::string GetBadgeNumText(int number) {
    // 0 gives an empty text, 99 gives "99" and 100 gives "99+".
    if (number == 0) return "";
    return number > MAX_BADGE_NUM ? std::to_string(MAX_BADGE_NUM) + "+" : std::to_string(number);
}

EventInfo GetEventInfo(std::uint32_t eventId) {
    const auto found = std::ranges::find(_events, eventId, &EventInfo::Id);
    // The empty one has Id 0 and state None; callers test either of them to see whether the event
    // is on.
    return found == _events.end() ? EventInfo() : *found;
}

std::vector<std::uint32_t> GetActiveEventIdList() {
    std::vector<std::uint32_t> ids;
    for (auto& event : _events) ids.push_back(event.Id);
    return ids;
}

// Reading it doesn't use it up: it holds until it is replaced or cleared.
void SetStartPage(StartPage start) { _start = start; }
void ClearStartPage() { _start = {}; }
StartPage GetStartPage() { return _start; }

}    // namespace AcademyCommon
