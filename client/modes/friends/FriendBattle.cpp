/*
 * Leads a player into a room for two, by creating one or by a code or host, and works out the
 * rewards of first meetings. A code from a link goes from the platform into InviteCode, and
 * CheckInviteCode spends it on EnterRoom before the player gets to the screen he wanted.
 * CreateRoom and EnterRoom first set the match type and clear IsFollowMatch, which IsInRoom and
 * the loop of KeepRoom test. GetFirstMeetings builds on the sorted rows of GetRewards.
 */
#include "client/modes/friends/FriendBattle.h"

#include "client/common/cards/UserDeck.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/CommonController.h"
#include "client/framework/scene/SceneNames.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/match/MatchDataManager.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/platform/Platform.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/enums/Uniform.h"
#include "client/workdata/nodes/Fm.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"

#include <regex>

namespace FBDataManager {

using namespace Qm;
using CSDEF::MATCH::TYPE;
using WorkData::Work;
using SIDE = CSDEF::UNIFORM::SIDE;
namespace Send = Net::Mode::Fm;

namespace {

const std::regex CODE("[0-9]{3}-[0-9]{3}");

// The variable is there for its initializer, which hands over SetInviteCode while static objects
// are set up. CODE stands above it and is therefore ready first.
[[maybe_unused]] const bool JOINED = CommonController::JoinReturns(SetInviteCode);    // a link may have led back here

void prepare() {
    IsFollowMatch = false;
    MatchDataManager::SetMatchType({.type = TYPE::FRIEND});
}

// A room in state NONE counts as no room.
bool hasRoom() { return Work::Mode().Fm().Room().Exists() && Work::Mode().Fm().Room().MatchState() != CSDEF::MODE_FM::MATCH_STATE::NONE; }

}    // namespace

// ---- Ways into a room ----------------------------------------------------------------------------------------------

void SetInviteCode() {
    if (!InviteCode.empty()) return;
    const std::string code = IntentPlugin::GetRoomFriend();
    // The whole text has to match. The link's code is cleared below in either case, so a malformed
    // one isn't read again.
    if (std::regex_match(code, CODE)) InviteCode = code;
    IntentPlugin::ClearRoomFriend();
}

Answer<std::string> CheckInviteCode(std::string scene) {
    SetInviteCode();                                   // of the link that has started the game
    // The exchange empties InviteCode before the request goes out, so a code that fails isn't
    // tried again on the next way in. Without a code nothing is sent.
    if (InviteCode.empty() || !co_await EnterRoom(std::exchange(InviteCode, {}))) co_return scene;
    CallbackScene = scene;
    co_return SceneNames::kFBMatchBefore;
}

std::string GetCallbackScene() { return CallbackScene.empty() ? SceneNames::kFBHome : std::exchange(CallbackScene, {}); }

std::string FindCode(std::string text) {
    constexpr char BLANKS[] = " \t\r\n\v\f";
    // In a text of blanks alone this finds npos and erases everything. The next line then gets
    // npos + 1, which wraps to 0, and that is valid for an empty string.
    text.erase(0, text.find_first_not_of(BLANKS));
    text.erase(text.find_last_not_of(BLANKS) + 1);
    // A code that was broken over two lines, such as "123-" and "456", becomes whole again.
    std::erase_if(text, [](char c) { return c == '\r' || c == '\n'; });
    // "123456" becomes "123-456", the form that CODE and the server's requests use.
    if (text.size() == 6 && text.find_first_not_of("0123456789") == text.npos) return text.insert(3, "-");
    const std::vector<std::string> found(std::sregex_token_iterator(text.begin(), text.end(), CODE), {});
    // With two codes in the text nobody can tell which is meant, so neither is taken.
    return found.size() == 1 ? found[0] : "";
}

Answer<bool> CreateRoom() {
    prepare();
    const auto reply = co_await Net::RequestInTurn(Send::CreateRoom{.DeckId = Work::User().CurrentDeckId(), .UniformSide = SIDE::HOME});
    // A reply without an error isn't enough: the room has to be in the work data as well.
    co_return !reply.HasError && hasRoom();
}

Answer<bool> EnterRoom(std::string code, std::uint64_t hostUserId) {
    prepare();
    const auto reply = co_await Net::RequestInTurn(Send::EntryRoom{.HostUserId = hostUserId, .InviteCode = code,
                                                                   .DeckId = UserDeck::GetMatchDefaultDeckId(TYPE::FRIEND), .UniformSide = SIDE::AWAY});
    if (reply.HasError) co_return false;               // the code may be right
    if (hasRoom() && Work::Result().Mode().Fm().EntryRoom().IsFound()) co_return true;
    co_await DialogManager::Instance()->Tell("TXT_FB__00018", "TXT_FB__00030");
    co_return false;
}

bool IsInRoom() { return MatchDataManager::GetMatchType() == TYPE::FRIEND && !IsFollowMatch; }

Routine KeepRoom() {
    while (IsInRoom()) {
        co_await Seconds(WorkData::WorkUtil::GetPollingSec(Work::Mode().Fm().PollingIntervalSec()));
        // A failed request is passed over, and the next round asks again. The loop ends once the
        // match type changes or IsFollowMatch is set.
        std::ignore = co_await Net::RequestInTurn(Send::GetRoomData{.InviteCode = Work::Mode().Fm().Room().InviteCode()}, false);
    }
}

// ---- First meetings ------------------------------------------------------------------------------------------------

std::vector<MasterReward> GetRewards() {
    std::vector<MasterReward> rewards;
    for (const auto reward : MasterData::Reward) if (reward.RewardGroupId() == Work::Mode().Fm().FirstMeetingRewardGroupId()) rewards.push_back(reward);
    // The id settles ties, so rows that start at the same number keep a fixed order.
    std::ranges::sort(rewards, {}, [](const MasterReward& reward) { return std::pair(reward.RewardRangeStart(), reward.Id()); });
    return rewards;
}

// Who has more to come than there are has had none.
FirstMeetings GetFirstMeetings() {
    const auto rewards = GetRewards();
    FirstMeetings meetings;
    for (const auto& reward : rewards) meetings.most = std::max(meetings.most, reward.RewardRangeEnd());
    // The numbers are unsigned, and the minimum keeps the difference from wrapping. With most =
    // 10, 3 remaining give 7 had, and 12 remaining give 0.
    meetings.had = meetings.most - std::min(Work::Mode().Fm().RemainFirstMeetingBonusNum(), meetings.most);
    const auto isNext = [next = meetings.had + 1](const MasterReward& reward) { return reward.RewardRangeStart() <= next && next <= reward.RewardRangeEnd(); };
    // When all have been had, next is most + 1, no row covers it, and meetings.next stays empty.
    if (const auto next = std::ranges::find_if(rewards, isNext); next != rewards.end()) meetings.next = EventCommon::RewardData::Of(*next);
    return meetings;
}

}    // namespace FBDataManager
