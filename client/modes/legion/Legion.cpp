/*
 * Works out the event's phase from the schedule in the work data, plugs legion's requests into the
 * shared team rooms, and keeps a small record on the device. The rooms reach goIn, look and ask
 * through the ROOMS table. Room and Item are shared state: goIn fills in a host's room code, and
 * both goIn and ask bring the chance item in line with the server. GetEventState is the gate,
 * since goIn sends nothing unless the day is playable.
 */
#include "client/modes/legion/Legion.h"

#include "client/common/DrxCommon.h"
#include "client/framework/StartingOver.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/BgManager.h"
#include "client/net/BuildSettings.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/storage/LocalFile.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

namespace LegionCommon {

using namespace Qm;
using CSDEF::EM::GROUP_MATCH_STATE;
using Net::CommandResult;
using TeamRooms::Answered;
using WorkData::Work;
namespace Send = Net::Mode::Legion;

namespace {

// Matches are tested first, so Aggregate is what remains of the day around them. With a day from
// 0:00 to 24:00 and matches until 20:00, 19:00 is Playable, 21:00 is Aggregate, and a moment after
// the day's end is Blank.
DailyEventState dailyState(const WorkData::Mode::Legion::SystemWork& system, DateTime now) {
    const auto match = system.Schedule().TodaysMatchSchedule(), day = system.Schedule().TodaysEventSchedule();
    using enum DailyEventState;
    if (!system.Day() || !day.Exists()) return None;
    if (DrxCommon::IsWithinPeriod(match.StartDt(), match.EndDt(), now)) return Playable;
    return now < day.StartDt() ? None : now <= day.EndDt() ? Aggregate : Blank;
}

}    // namespace

// Points are counted each day, not at the end.
EventCommon::Days GetEventDays() {
    const auto plan = Work::Mode().Legion().System().Schedule();
    const auto before = plan.PreEntrySchedule(), after = plan.RewardSchedule();
    // The event starts where pre-entry ends, and its end is also the start of the rewards, so the
    // phases join without a gap.
    return {.start = before.EndDt(), .matchEnd = after.StartDt(), .end = after.StartDt(), .rewardEnd = after.EndDt(), .announced = before.StartDt()};
}

// The daily phase is filled in only during the event. Elsewhere it stays None, which is why
// IsPlayableOrLeave can test it alone.
EventState GetEventState(DateTime now) {
    const auto days = GetEventDays();
    const auto state = days.At(now);
    using enum TotalEventState;
    if (days.IsPreparedAt(now)) return {PreEntry};
    if (state == EventCommon::State::Event) return {Event, dailyState(Work::Mode().Legion().System(), now)};
    return {state == EventCommon::State::None ? None : Reward};
}

bool IsBonusTime(DateTime time) {
    for (const auto bonus : Work::Mode().Legion().System().Schedule().TodaysBonusSchedules())
        if (DrxCommon::IsWithinPeriod(bonus.StartDt(), bonus.EndDt(), time)) return true;
    return false;
}

Answer<bool> IsPlayableOrLeave() {
    // The shared check takes a state of the whole event, so a day without play at this moment is
    // handed to it as None.
    const bool isPlayable = GetEventState(HxTime::GetNowJST()).daily == DailyEventState::Playable;
    return EventCommon::IsOnOrLeave(isPlayable ? EventCommon::State::Event : EventCommon::State::None, "TXT_LEGION__CLOSED_TITLE", "TXT_LEGION__CLOSED",
                                    SceneManager::Action::Follow, SceneNames::kLegionTop, MessageDialog::Option::SpacedLeft());
}

std::string GetLastPlayTimeString(int lastHour) {
    constexpr int DAY = 24;
    if (lastHour < DAY) return Format(TextResources::GetText("TXT_SL__00001"), std::max(lastHour, 0));
    // Hours are rounded up to days: 24 gives 1, 25 gives 2.
    return Format(TextResources::GetText("TXT_SL__00002"), (lastHour + DAY - 1) / DAY);
}

Routine SetBg() {
    if (GetEventState(HxTime::GetNowJST()).total == TotalEventState::PreEntry) BgManager::Instance()->SetBg(BgManager::Id::Basic2, true);
    else co_await BgManager::Instance()->ShowPicture(BUNDLE_PATH, "Legion_img_bg");
}

// ---- Rooms ---------------------------------------------------------------------------------------------------------

namespace {

bool isComplete() { return Work::Mode().Legion().Room().MatchState() == GROUP_MATCH_STATE::SECOND_POLLING_OK; }

// FAILED means that play is closed or the request had an error; NO means that the server answered,
// but no room was made or found. Room and Item are changed only after these checks, so a try that
// fails leaves them as they were.
Answer<Answered> goIn(std::uint64_t userCardId) {
    if (!co_await IsPlayableOrLeave()) co_return Answered::FAILED;
    const CommandResult reply = co_await (Room.isHost
        ? Net::RequestInTurn(Send::Room::CreateRoom{.UserCardId = userCardId, .UseChanceItem = Item.isWanted})
        : Net::RequestInTurn(Send::Room::EnterRoom{.UserCardId = userCardId, .UseChanceItem = Item.isWanted, .RoomCode = Room.code}));
    if (reply.HasError) co_return Answered::FAILED;
    const auto answer = Work::Result().Mode().Legion().Room();
    const auto room = Work::Mode().Legion().Room();
    const bool isMade = !answer.Entry().Exists() && (isComplete() || room.MatchState() == GROUP_MATCH_STATE::WAITING_FOR_READY_HOST);
    if (Room.isHost ? !isMade : !answer.EnterRoom().IsFound()) co_return Answered::NO;
    // A guest has sent the code already; a host learns it only from the reply.
    if (Room.isHost) Room.code = room.RoomCode(), Room.hostUserId = Work::User().UserId();
    Item.isUsed = Item.isWanted;
    co_return Answered::YES;
}

Answer<Answered> look(std::string code) {
    const CommandResult reply = co_await Net::RequestInTurn(Send::Room::GetRoomInfo{.RoomCode = code});
    co_return reply.HasError ? Answered::FAILED : Work::Result().Mode().Legion().Room().GetRoomInfo().IsRoomLost() ? Answered::NO : Answered::YES;
}

// A host is ready once nothing is left to change.
Answer<TeamRooms::Told> ask(std::string code, TeamRooms::Wish wish) {
    // Both are noted before the wait, because the wish may change while the request is under way.
    // A success then settles only what was sent, and a newer wish goes out with the next poll.
    const bool isWanted = Item.isWanted, isChanged = !Item.IsSettled();
    const CommandResult reply = co_await Net::RequestInTurn(Send::Room::Polling{.RoomCode = code, .UserCardId = wish.userCardId, .PosNum = wish.place,
        .IsReady = wish.isReady && !wish.userCardId && !isChanged, .UseChanceItem = isWanted, .IsChangeUseChanceItem = isChanged}, false, false);
    const auto answer = Work::Result().Mode().Legion().Room().Polling();
    const bool isRefused = !reply.HasError && answer.IsRequestFailed();
    // A change that failed or was refused puts the wish back to what the server knows, so it isn't
    // sent again by itself.
    if (isChanged && (reply.HasError || isRefused)) Item.isWanted = Item.isUsed;
    else if (isChanged) Item.isUsed = isWanted;
    co_return {reply, isRefused, !reply.HasError && answer.IsMatchingFailed()};
}

}    // namespace

// Formation, cost and interval are functions because they come from the work data, which has to be
// read when the rooms ask and not when this table is built.
const TeamRooms::Mode ROOMS{
    .way = Room,
    .brought = []() -> BroughtCard& { return LocalSaveData::LoadLegionData(); },
    .keepBrought = LocalSaveData::SaveLegionData,
    .formation = [] { return Work::Mode().Legion().System().TodaysFormationId(); },
    .cost = [] { return Work::Mode().Legion().System().ConsumeBp(); },
    .interval = [] { return Work::Mode().Legion().System().PollingIntervalSec(); },
    .goIn = goIn, .look = look, .ask = ask,
    .leave = [](std::string code) { return Net::RequestInTurn(Send::Room::LeaveRoom{.RoomCode = code}); },
    .members = [] { return TeamRooms::MembersOf(Work::Result().Mode().Legion().Room()); },
    .isComplete = isComplete,
    .lobby = SceneNames::kLegionLobby, .rooms = SceneNames::kLegionRoomSelect, .team = SceneNames::kLegionOwnTeamDisplay,
    .top = [] { return std::string(SceneNames::kLegionTop); },
    .cantMake = {"TXT_TB__00088", "TXT_TB__00089"}, .cantEnter = {"TXT_LEGION__00086", "TXT_LEGION__00090"}, .gone = {"TXT_LEGION__00086", "TXT_LEGION__00089"},
    .isLeft = {{}, {"TXT_TB__00073", "TXT_LEGION__00080"}},
    .isLost = {{"TXT_TB__00076", "TXT_LEGION__00081"}, {"TXT_TB__00076", "TXT_LEGION__00080"}},
    .chatPrefix = "legionlb",
    .match = CSDEF::MATCH::TYPE::LEGION,
    .takesLateWishes = true};

// ---- On this device ------------------------------------------------------------------------------------------------

static LocalFile<DataPack>& file() {
    // Created at the first call, so it also exists for code that runs during static
    // initialization. The password is fetched through a callback instead of being read here.
    static LocalFile<DataPack> data("legion.bytes", nullptr, []() -> const std::string& { return Net::BuildSettings::Instance().LegionFilePassword; });
    return data;
}

const DataPack& LoadData() { return file().Load(); }

// Replaces the whole pack in memory and on disk. To change one field, start from a copy of
// LoadData, or the others fall back to their defaults.
void SaveData(DataPack data) {
    file().Load() = std::move(data);
    file().Save();
}

void ResetData(std::uint32_t legionId) { SaveData({.LegionId = legionId}); }

// The variable is there so that its initializer registers the callback at startup. A pack with id
// 0 is left alone, which saves a write.
[[maybe_unused]] static const bool JOINED = StartingOver::JoinAccount([] {
    Item = {};
    if (LoadData().LegionId) ResetData(0);
});

}    // namespace LegionCommon
