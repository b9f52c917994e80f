/*
 * Works out when GP and BP will be full and when campaigns, matches and tournament periods begin,
 * and hands those times to the phone as local notices. setLocalPush runs the five planners in
 * turn; each removes what stands under an id before it sets that id anew, so a repeated call
 * replaces notices and doesn't double them. Start times are compared with the present in Japan
 * time and passed on as seconds from now. mayRing drops those that fall into the player's quiet
 * hours. The options and times are read from WorkData as they are at the time of the call.
 */
#include "client/options/OptionPushDataManager.h"

#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Stage.h"
#include "client/modes/tm2/Tournament.h"
#include "client/net/HxTime.h"
#include "client/platform/PushManager.h"
#include "client/platform/PushNotification.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Em.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpMatch.h"
#include "client/workdata/nodes/Tm2.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

#include <set>

namespace OptionPushDataManager {

using namespace Qm;

namespace {

// The ranges of ids must not meet: 1 and 2 for GP and BP, 4000 to 4199 and 5000 to 5199 with MOST
// ids each, 6000 to 12999 for tournaments. With MOST above 1000, plan would remove notices of the
// next range.
constexpr int LOCAL_PUSH_GP_ID = 1, LOCAL_PUSH_BP_ID = 2, LOCAL_PUSH_EVENT_MIN = 4000, LOCAL_PUSH_TRAIN_MIN = 5000, MOST = 200, LOCAL_PUSH_TM_MIN = 6000, LOCAL_PUSH_TM_MAX = 12999;
constexpr std::uint32_t FIRST_ELEVEN_MATCH = 1;

// The player chose the quiet hours by the clock beside him.
bool mayRing(DateTime japan) {
    const auto option = WorkData::Work::User().Option();
    // The plan is kept in Japan time, but the quiet hours are compared with the local hour, so the
    // time is converted first.
    return isPushableTimeControl(option.PushTimeEnabled(), HxTime::TransLocal(japan), option.PushTimeStart(), option.PushTimeEnd());
}

struct Notice { DateTime time; std::string message; };

// As many as there are ids for, the earliest first, within the next days.
void plan(int firstId, std::vector<Notice> notices) {
    constexpr double LOOKS_AHEAD = 2 * 24 * 3600;
    // The whole range is cleared, not just the ids needed now, because an earlier plan may have
    // been longer.
    for (int id = firstId; id < firstId + MOST; ++id) PushNotification::Instance()->LocalPushRemove(id);
    const DateTime now = HxTime::GetNowJST(), end = now.AddSeconds(LOOKS_AHEAD);
    std::erase_if(notices, [&](const Notice& notice) { return notice.time <= now || notice.time >= end; });
    std::ranges::sort(notices, {}, &Notice::time);
    // The cut comes before the quiet hours are looked at, so a notice that may not ring still
    // counts among the 200. Ids are given only to those that ring and so have no gaps.
    if (notices.size() > MOST) notices.resize(MOST);
    int id = firstId;
    for (auto& [time, message] : notices)
        if (mayRing(time))
            PushManager::Instance()->LocalPush(id++, int(time.SecondsSince(now)), "VMARD", message);
}

struct Stamina {
    int id;
    bool isOn;
    std::uint32_t now, last, most, secondsEach;
    DateTime lastTime;
    const char* text;
};

// Reckons from the last stored value, not from the present one. With most 100, last 70 and 300
// seconds each, 30 are lacking, so it is full 9000 seconds after lastTime.
void planFull(const Stamina& stamina) {
    PushNotification::Instance()->LocalPushRemove(stamina.id);
    // The old notice is gone by now, so leaving here also cancels it. Testing last against most
    // keeps the unsigned subtraction below from wrapping round.
    if (!stamina.isOn || stamina.now >= stamina.most || stamina.last >= stamina.most) return;
    const DateTime now = HxTime::GetNowJST(), full = stamina.lastTime.AddSeconds(double(stamina.most - stamina.last) * stamina.secondsEach);
    // A notice that would fall into the quiet hours is dropped, not put off until they end.
    if (full <= now || !mayRing(full)) return;
    PushManager::Instance()->LocalPush(stamina.id, int(full.SecondsSince(now)), "VMARD", TextResources::GetText(stamina.text));
}

void planElevenMatches() {
    std::vector<Notice> notices;
    const std::string message = TextResources::GetText("_PUSH_NOTIFICATION__020");
    for (const auto match : WorkData::Work::Mode().Em().Matches()) {
        if (match.EmId() != FIRST_ELEVEN_MATCH) continue;
        // The set is made afresh for each match, so equal starts are merged only within one match.
        std::set<DateTime> starts;                     // those that begin together are told once
        for (const auto campaign : match.Campaigns())
            if (MasterData::Campaign.Exists(campaign.CampaignId()) && MasterData::Campaign[campaign.CampaignId()].PushNotification()) starts.insert(campaign.StartDt());
        for (const DateTime start : starts) notices.push_back({start, message});
    }
    // With the option off, plan still has to run: given an empty list, it removes what was set
    // before.
    if (!WorkData::Work::User().Option().PushEvent()) notices.clear();
    plan(LOCAL_PUSH_EVENT_MIN, std::move(notices));
}

void planSpecialMatches() {
    std::vector<Notice> notices;
    const std::string message = TextResources::GetText("_PUSH_NOTIFICATION__010");
    for (const auto group : WorkData::Work::Mode().SpMatch().SkillAndGuerrillaMatchGroups()) {
        if (!MasterData::SpMatchGroup.Exists(group.SpMatchGroupId())) continue;
        const auto row = MasterData::SpMatchGroup[group.SpMatchGroupId()];
        if (row.SpMatchCat() != CSDEF::SP_MATCH::CAT::GUERRILLA) continue;
        for (const auto schedule : group.Schedules()) notices.push_back({schedule.StartDt(), Format(message, row.SpMatchGroupName())});
    }
    if (!WorkData::Work::User().Option().PushMatch()) notices.clear();
    plan(LOCAL_PUSH_TRAIN_MIN, std::move(notices));
}

std::string tellPeriod(tm2::STAGE stage, std::size_t period) {
    // The stage's number is the index here, so the order must follow tm2::STAGE and the number
    // must lie between 0 and 6.
    constexpr const char* TEXTS[] = {"", "042", "044", "043", "046", "045", ""};
    const std::string text = TEXTS[int(stage)];
    return text.empty() ? text : Format(TextResources::GetText("_PUSH_NOTIFICATION__" + text), period);
}

// Each tournament has its own ids for the periods of a day, the same ones every day.
void planTournaments() {
    constexpr std::size_t PERIODS = 6;
    const auto option = WorkData::Work::User().Option();
    const DateTime now = HxTime::GetNowJST();
    const auto current = tm2::DataManager::Id;
    for (const auto taikai : WorkData::Work::Mode().Tm2().Taikais()) {
        if (!taikai.User().Entered()) continue;
        // GetSchedules and GetStage take no argument; the tournament they are asked about is
        // chosen through this shared Id. It is put back after the loop, so nothing in the loop may
        // return early.
        tm2::DataManager::Id = taikai.TmId();
        const auto days = tm2::DataManager::GetSchedules();
        // Day counts from 1: day 0 or one past the schedule has no periods to plan, and day 1 is
        // days[0].
        if (!taikai.Day() || taikai.Day() > days.size()) continue;
        const auto stage = tm2::DataManager::GetStage();
        const auto& periods = days[taikai.Day() - 1].Periods;
        for (std::size_t i = 0; i < std::min(periods.size(), PERIODS); ++i) {
            // Six ids for each tournament: TmId 1 gets 6001 to 6006, TmId 2 gets 6007 to 6012. The
            // sum is made in 64 bits so that a large TmId reaches the range check without
            // overflowing.
            const std::int64_t id = LOCAL_PUSH_TM_MIN + std::int64_t(PERIODS) * taikai.TmId() - 5 + std::int64_t(i);
            if (id < LOCAL_PUSH_TM_MIN || id > LOCAL_PUSH_TM_MAX) {
                engine::Log(Format("Local push id({0}) is over range in TmId:{1}", id, taikai.TmId()));
                break;
            }
            PushNotification::Instance()->LocalPushRemove(int(id));
            const DateTime start = periods[i].Start;
            if (option.PushTm() && start > now && mayRing(start))
                PushManager::Instance()->LocalPush(int(id), int(start.SecondsSince(now)), "VMARD", tellPeriod(stage, i + 1));
        }
    }
    tm2::DataManager::Id = current;
}

}    // namespace

bool isPushableTimeControl(bool timeEnabled, DateTime time, std::uint32_t startHour, std::uint32_t endHour) {
    // The start hour is quiet and the end hour is not. From 23 to 7, hours 7 to 22 may ring; from
    // 1 to 6, hour 0 and hours 6 to 23 may.
    if (!timeEnabled || startHour == endHour) return true;
    const auto hour = std::uint32_t(time.Hour());
    return startHour < endHour ? hour < startHour || hour >= endHour : hour >= endHour && hour < startHour;
}

void runPushGp() {
    const auto user = WorkData::Work::User();
    // The values go into Stamina by position, and several are plain numbers, so a changed order of
    // its fields could pass unnoticed.
    planFull({LOCAL_PUSH_GP_ID, user.Option().PushGp(), ExUserWork::GetNowGp(user), user.GpLastUpdated(), ExUserWork::GetMaxGp(user), ExUserWork::GP_RECOVERY_INTERVAL_SEC, user.GpLastUpdatedDt(), "_PUSH_NOTIFICATION__008"});
}

void runPushBp() {
    const auto user = WorkData::Work::User();
    planFull({LOCAL_PUSH_BP_ID, user.Option().PushBp(), ExUserWork::GetNowBp(user), user.BpLastUpdated(), ExUserWork::GetMaxBp(user), ExUserWork::BP_RECOVERY_INTERVAL_SEC, user.BpLastUpdatedDt(), "_PUSH_NOTIFICATION__009"});
}

void setLocalPush() {
    runPushGp();
    runPushBp();
    planElevenMatches();
    planSpecialMatches();
    planTournaments();
}

}    // namespace OptionPushDataManager
