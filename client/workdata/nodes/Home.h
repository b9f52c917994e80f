// The home screen.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Announcement.h"
#include "client/workdata/enums/Home.h"

namespace Qm::WorkData {

namespace Common { struct UlongValueWork; }

namespace Mode::Home::Banner {

// Mode > Home > Banners[id]
struct BannerWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, BannerNo)
    KEY_ENUM(CSDEF::HOME::BANNER_TOUCH_EVENT_CAT, TouchEventCat)
    KEY(text, TouchEventValue)    // "Scene?key=value&key=value", or an address
    KEY(bool, isMain)    // in the large row
    KEY(text, Countries)
    KEY(uint32, CountryFilterCat)
    KEY(date, StartDt)
    KEY(date, EndDt)    // no longer part of it
};

}    // namespace Mode::Home::Banner

namespace Mode::Home::HomeSchedule {

// Mode > Home > HomeSchedule[id]
struct HomeScheduleWork : WorkNode {
    KEY(uint32, Index)
    KEY(text, HomeBgName)
    KEY_ENUM(CSDEF::HOME::PROC_CAT, ProcCat)
    KEY(date, StartDt)
    KEY(date, EndDt)
};

}    // namespace Mode::Home::HomeSchedule

namespace Mode::Home::Announcement {

// Mode > Home > Announcements[id]
struct AnnouncementWork : WorkNode {
    KEY(uint32, ScheduleId)
    KEY_ENUM(CSDEF::ANNOUNCEMENT::DISP_FREQ_CAT, DispFreqCat)
    KEY_ENUM(CSDEF::ANNOUNCEMENT::DISP_CAT, DispCat)
    KEY(text, Prm)
    KEY(date, StartDt)
    KEY(date, EndDt)
};

}    // namespace Mode::Home::Announcement

namespace Mode::Home::Infomation {

// Mode > Home > Info
struct InfomationWork : WorkNode {
    KEY(uint32, ListScheduleId)
    KEY(uint32, DetailScheduleId)
    CHILDREN(Common::UlongValueWork, PopupDetailScheduleIds)
};

}    // namespace Mode::Home::Infomation

namespace Mode::Home::Mission {

// Mode > Home > Mission
struct MissionWork : WorkNode {
    KEY_ENUM(CSDEF::HOME::MISSION_LINK_TO, LinkTo)
    KEY(uint32, LinkToEventId)
};

}    // namespace Mode::Home::Mission

namespace Mode::Home::Event {

// Mode > Home > Event
struct EventWork : WorkNode {
    KEY(uint32, iconNo)
    KEY(text, PreSceneName)
    KEY(text, PreSubSceneName)
    KEY(text, PreOptions)
    KEY(text, SceneName)
    KEY(text, SubSceneName)
    KEY(text, Options)
    KEY(date, StartDt)
    KEY(date, EventStartDt)
    KEY(date, EndDt)    // still part of it
    KEY(uint32, Status)    // 0: no button, 1: being prepared, 2: open
};

}    // namespace Mode::Home::Event

namespace Mode::Home {

// Mode > Home
struct HomeWork : WorkNode {
    CHILDREN(Banner::BannerWork, Banners)
    CHILDREN(HomeSchedule::HomeScheduleWork, HomeSchedule)    // the last one that runs now counts
    CHILDREN(Announcement::AnnouncementWork, Announcements)
    CHILD(Infomation::InfomationWork, Info)
    CHILD(Mission::MissionWork, Mission)
    CHILD(Event::EventWork, Event)
};

}    // namespace Mode::Home

namespace Result::Mode::Home {

// Result > Mode > Home > GetHomeData
struct GetHomeDataWork : WorkNode {
    KEY(bool, IsReceiveMails)
};

// Result > Mode > Home
struct HomeWork : WorkNode {
    CHILD(GetHomeDataWork, GetHomeData)
};

}    // namespace Result::Mode::Home

}    // namespace Qm::WorkData
