/*
 * Supplies what this mode adds to the shared code for rooms and matches: its current match, the
 * lock on each difficulty, and the tables ROOMS and ELEVEN_ROW, through which the shared code
 * reaches it. The room functions send a request and then read the outcome from the work data, not
 * from the reply, which only tells whether there was an error. They go by CurrentEmId, Difficulty
 * and Room, which have to be set before a room is made or entered.
 */
#include "client/modes/eleven/ElevenMatch.h"

#include "client/common/DrxCommon.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/master/tables/Store.h"
#include "client/match/setup/ModeRow.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/nodes/Em.h"
#include "client/workdata/nodes/User.h"

namespace TBElevenMatch {

using namespace Qm;
using CSDEF::EM::GROUP_MATCH_STATE;
using Net::CommandResult;
using TeamRooms::Answered;
using WorkData::Work;
namespace Send = Net::Mode::Em;

// An id of 0 means that none is chosen and finds nothing. The result is then an empty work, so ask
// Exists() before relying on its values.
WorkData::Mode::Em::MatchWork CurrentMatch() {
    for (const auto match : Work::Mode().Em().Matches()) if (CurrentEmId && match.EmId() == CurrentEmId) return match;
    return {};
}

const char* GetMatchTitle(std::uint32_t emId) {
    constexpr std::uint32_t STANDING = 1;
    return emId > STANDING ? "TXT_TB__MATCH_EVENT" : "TXT_TB__MATCH_NORMAL";
}

// On false the player has been told and the menu requested, so the caller has only to stop. A
// match that can't be found counts as ended.
Answer<bool> IsOnOrLeave() {
    const auto match = CurrentMatch();
    if (match.Exists() && DrxCommon::IsWithinPeriod(match.StartDt(), match.EndDt())) co_return true;
    co_await DialogManager::Instance()->Tell(GetMatchTitle(CurrentEmId), "TXT_TB__ENDED");
    SceneManager::Instance()->RequestScene(SceneManager::Action::Follow, SceneNames::kMatchMenu);
    co_return false;
}

Lock GetLock(std::uint32_t matchGroupId, DIFFICULTY diff) {
    // Stays 0 if the group is 0 or has no match in the work data; then nothing counts as cleared.
    std::uint32_t cleared = 0;
    for (const auto match : Work::Mode().Em().Matches())
        if (matchGroupId && match.EmMatchGroupId() == matchGroupId) { cleared = match.ClearedDifficulty(); break; }
    for (const auto row : MasterData::EmMatch) {
        if (row.EmMatchGroupId() != matchGroupId || DIFFICULTY(row.Difficulty()) != diff) continue;
        // One step beyond what is cleared is open, if the level suffices too. With 1 cleared,
        // difficulty 2 passes since 1 + 1 >= 2, and 3 doesn't. EASY is open in any case, even
        // below the level that is returned with it.
        const bool isReached = Work::User().Level() >= row.UnlockUserLevel() && cleared + 1 >= row.Difficulty();
        return {diff == DIFFICULTY::EASY || isReached, row.UnlockUserLevel(), row.UnlockCardLevel()};
    }
    // Without a row in the master data only EASY is open, and no levels are named.
    return {.isOpen = diff == DIFFICULTY::EASY};
}

// ---- Its rooms -----------------------------------------------------------------------------------------------------

namespace {

// A room can be used in these two states; goIn takes all others for a refusal, even if the request
// itself went well.
bool isOpen() {
    const auto state = Work::Mode().Em().Room().MatchState();
    return state == GROUP_MATCH_STATE::WAITING_FOR_READY_HOST || state == GROUP_MATCH_STATE::SECOND_POLLING_OK;
}

Answer<Answered> goIn(std::uint64_t userCardId) {
    // The host names match and difficulty, while a guest sends just the code of the room.
    const CommandResult reply = co_await (Room.isHost
        ? Net::RequestInTurn(Send::Room::CreateRoom{.EmId = CurrentEmId, .Difficulty = std::uint32_t(Difficulty), .UserCardId = userCardId})
        : Net::RequestInTurn(Send::Room::EnterRoom{.RoomCode = Room.code, .UserCardId = userCardId}));
    if (reply.HasError) co_return Answered::FAILED;
    const auto answer = Work::Result().Mode().Em();
    // The two answers read the opposite way: for the host an Entry that exists means no, for a
    // guest a room that wasn't found does.
    if (!isOpen() || (Room.isHost ? answer.Entry().Exists() : !answer.Room().EnterRoom().IsFound())) co_return Answered::NO;
    // A host has no code until the server has given one; a guest came with it.
    if (Room.isHost) Room.code = Work::Mode().Em().Room().RoomCode(), Room.hostUserId = Work::User().UserId();
    co_return Answered::YES;
}

Answer<Answered> look(std::string code) {
    const CommandResult reply = co_await Net::RequestInTurn(Send::Room::GetRoomInfo{.RoomCode = code});
    co_return reply.HasError ? Answered::FAILED : Work::Result().Mode().Em().Room().GetRoomInfo().IsRoomLost() ? Answered::NO : Answered::YES;
}

Answer<TeamRooms::Told> ask(std::string code, TeamRooms::Wish wish) {
    const CommandResult reply = co_await Net::RequestInTurn(Send::Room::Polling{.RoomCode = code, .UserCardId = wish.userCardId, .PosNum = wish.place, .IsReady = wish.isReady}, false, false);
    const auto answer = Work::Result().Mode().Em().Room().Polling();
    // Both flags are read only from a reply without error, as otherwise they could be those of an
    // earlier answer.
    co_return {reply, !reply.HasError && answer.IsRequestFailed(), !reply.HasError && answer.IsMatchingFailed()};
}

}    // namespace

// Most entries are functions, so that they read the work data when they are called and not when
// the table is built. Note that top does more than name a scene: it also sets View to the match
// selection, so call it only when going there. isComplete is narrower than isOpen above and
// accepts SECOND_POLLING_OK alone.
const TeamRooms::Mode ROOMS{
    .way = Room,
    .brought = []() -> BroughtCard& { return LocalSaveData::LoadElevenMatchData(); },
    .keepBrought = LocalSaveData::SaveElevenMatchData,
    .formation = [] { return CurrentMatch().TodaysFormationId(); },
    .cost = [] { return CurrentMatch().ConsumeBp(); },
    .interval = [] { return Work::Mode().Em().PollingIntervalSec(); },
    .goIn = goIn, .look = look, .ask = ask,
    .leave = [](std::string code) { return Net::RequestInTurn(Send::Room::LeaveRoom{.RoomCode = code}); },
    .members = [] { return TeamRooms::MembersOf(Work::Result().Mode().Em().Room()); },
    .isComplete = [] { return Work::Mode().Em().Room().MatchState() == GROUP_MATCH_STATE::SECOND_POLLING_OK; },
    .lobby = SceneNames::kTBLobby, .rooms = SceneNames::kTBRoomSelect, .team = SceneNames::kTBOwnTeamDisplay,
    .top = [] { View = ViewType::MatchSelect; return std::string(SceneNames::kTBTop); },
    .cantMake = {"TXT_TB__00088", "TXT_TB__00089"}, .cantEnter = {"TXT_TB__00080", "TXT_TB__00081"}, .gone = {"TXT_TB__00080", "TXT_TB__00101"},
    .isLeft = {{"TXT_TB__00072", "TXT_TB__00074"}, {"TXT_TB__00073", "TXT_TB__00075"}},
    .isLost = {{"TXT_TB__00076", "TXT_TB__00077"}, {"TXT_TB__00076", "TXT_TB__00075"}},
    .chatPrefix = "tblb",
    .match = CSDEF::MATCH::TYPE::PLAY22};

}    // namespace TBElevenMatch

// ---- Its match -----------------------------------------------------------------------------------------------------

namespace MatchDataManager {

const ModeRow ELEVEN_ROW{{
    .type = PLAY22,
    .setInfo = [](StartInfo& info) {
        const auto match = TBElevenMatch::CurrentMatch();
        // Without a current match the cost is set to 1, not to what an empty work would give.
        info.SetCost(CostType::BP, match.Exists() ? match.ConsumeBp() : 1);
    },
    .tips = CondFlags::ElevenMatch, .music = Bgm::MatchSpecial, .chatRoom = [] { return std::string(Work::Mode().Em().MatchRoomId()); },
    .bringsOneCard = true, .result = "Em", .hasEpReward = true,
    .afterRetired = kTBTop, .afterMatch = {kTBRewardReceive}, .afterNoEpReward = {kEPRewardLottery}}};

}    // namespace MatchDataManager
