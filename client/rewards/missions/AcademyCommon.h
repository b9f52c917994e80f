// The missions that are open to the player, counted for badges, and what the next mission screen opens with.
//
//     AcademyCommon::BuildLocalMissionDic();            // after every reply that may have changed them
//     badge->SetText(AcademyCommon::GetBadgeNumText(AcademyCommon::GetAllClearedNum()));
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Reward.h"
#include "engine/data/Enum.h"
#include "engine/text/DateTime.h"

#include <map>

namespace AcademyCommon {

ENUM(MissionCategory, None, Beginner, Normal, Daily, Weekly, EventNormal)    // numbered as CSDEF::MISSION::CAT

enum class EventState { None, Event, Reward };     // in Reward only what has been cleared can still be collected
enum class PAGE { None = -1, Normal = 0, Event = 1, Beginner = 2 };
enum class TAB { None = -1, Normal = 0, Weekly = 1, Daily = 2 };

struct LocalMissionData {
    std::uint32_t localId = 0;                     // 1, 2, 3 ... in the order of the server
    MissionCategory category = MissionCategory::None;
    std::uint32_t eventId = 0, missionId = 0;
    std::uint32_t normaNo = 0;                     // the step that the player is at
    std::uint32_t progValue = 0, progTotal = 1;
    float progressBar = 0;
    bool gaugeVisible = false, cleared = false;
    std::uint32_t order = 0;
    DateTime boundaryDt;                           // from then on its reward is gone
    std::string sceneName, explain, plateName, hintText;
    CSDEF::REWARD::CATE rewardCate1{};
    std::uint32_t rewardCate2 = 0, rewardCate3 = 0, rewardNum = 0;
};

struct EventInfo {
    std::uint32_t Id = 0, BannerNo = 0;
    EventState State = EventState::None;
    DateTime StartDt, EndDt, ReceiveEndDt;         // EndDt: of the present state
};

struct StartPage {
    PAGE page = PAGE::None;
    TAB tab = TAB::None;
    std::uint32_t eventId = 0;
};

using MissionDic = std::map<std::uint32_t, LocalMissionData>;

void BuildLocalMissionDic();
const MissionDic& GetLocalMissionDic();
std::optional<LocalMissionData> GetLocalMissionData(std::uint32_t localId);

// Of events: those of the given one. Event 0 has none, but all that is cleared.
int GetCategoryTotalNum(MissionCategory category, std::uint32_t eventId = 0);
int GetCategoryClearedNum(MissionCategory category, std::uint32_t eventId = 0);
int GetCategorysClearedNum(std::initializer_list<MissionCategory> categories);
int GetAllClearedNum();
std::string GetBadgeNumText(int number);           // empty for none, "99+" for many

EventInfo GetEventInfo(std::uint32_t eventId);     // empty if it isn't on
std::vector<std::uint32_t> GetActiveEventIdList();

void SetStartPage(StartPage start);                // for the next visit
void ClearStartPage();
StartPage GetStartPage();

inline bool IsChampionshipMode = false;            // a tournament has opened the missions

// For screens below the mission screen: something there may have changed.
struct IEventNotifyHome {
    virtual ~IEventNotifyHome() = default;
    virtual void OnRefleshMissionInfo() = 0;
    virtual void OnRefleshAll() = 0;
};
struct IEventNotifyOther {
    virtual ~IEventNotifyOther() = default;
    virtual void OnRefleshMissionInfo() = 0;
};

}    // namespace AcademyCommon
