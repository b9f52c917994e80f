/*
 * Asks the server who strikes a boss and lists them by points in a popup. Show() opens it only
 * after a good reply, and fill() then reads Stadium's last result, sorts the users and gives each
 * row its rank and the boss's state. From these the row decides on crown, treasure box and follow
 * button.
 */
#include "client/modes/stadium/StadiumParticipants.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/common/FollowMark.h"
#include "client/modes/stadium/Stadium.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/profile/supporters/OtherUserView.h"
#include "client/profile/supporters/Supporting.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Rs2.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(RisingStadium2JoiniUserInfo, _user, _imgCrownIcon, _imgTreasureBoxIcon, _imgFollowIcon, _txtRisingPoint, _objFollowButton)
STORED(RisingStadium2JoinUsersPopup, _objJoinUserInfoLoopItem, _list, _objNobody, _objUserRisingPoint, _txtUserRisingPoint, _txtUserRisingPointDetails, _txtJoinUsersNum)

using namespace Qm;
using TextResources::GetText;

void RisingStadium2JoiniUserInfo::SetUserInfo(const WorkData::Common::Rs2::EventBattleParticipantWork& userData, Place place) {
    constexpr int CROWNS = 3;
    const auto user = userData.User();
    const bool hasCrown = place.ranking <= CROWNS;
    _user->Show(user);
    // Ranks 1 to 3 become the pictures 0 to 2, and from rank 4 on it's -1, for no crown.
    _imgCrownIcon->SetValue(hasCrown ? place.ranking - 1 : -1);
    _imgTreasureBoxIcon->Owner()->SetActive(hasCrown && place.isFriendStadium);
    // Half transparent until the boss is beaten.
    _imgTreasureBoxIcon->SetColor({1, 1, 1, place.isClear ? 1.f : 0.5f});
    _txtRisingPoint->SetText(std::to_string(userData.RpEarned()));
    ShowPicture(_imgFollowIcon, TextureLoader::SupportStateIconAgent::Load(user.SupporterState()));
    // Offered only once the boss is beaten, and neither for someone already supported nor for the
    // player himself, who may be in the list too.
    const bool canFollow = place.isClear && !Supporting::IsSupport(user.SupporterState()) && user.UserId() != WorkData::Work::User().UserId();
    _objFollowButton->Owner()->SetActive(canFollow);
    if (canFollow) _objFollowButton->Show(user);
}

Routine RisingStadium2JoinUsersPopup::Show(std::uint64_t inviteId) {
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Rs2::GetBattleParticipant{.InviteId = inviteId});
    if (reply.HasError) co_return;                     // else it would be the list of another boss
    open();
    fill();
    // Keeps the routine going until the popup is closed, so that whoever awaits Show() goes on
    // only then.
    co_await closing();
}

void RisingStadium2JoinUsersPopup::fill() {
    const auto result = Stadium::Now().LastResult().GetBattleParticipant();
    const bool isFriend = result.InviteBattle().Cat() == CSDEF::RS2::BATTLE_CAT::FRIEND, isClear = result.InviteBattle().Status() == CSDEF::RS2::BATTLE_STATUS::FINISHED;
    std::vector<WorkData::Common::Rs2::EventBattleParticipantWork> users;
    // Each user goes behind those with at least as many points, so equals keep the server's order:
    // 50, 80, 50 becomes 80, the first 50, the second 50.
    for (const auto user : result.BattleParticipants())
        users.insert(std::ranges::upper_bound(users, user.RpEarned(), std::greater(), [](auto& other) { return other.RpEarned(); }), user);

    for (auto& row : std::exchange(_made, {})) Destroy(row);
    // Ranks follow the position, so users with equal points still get different ones, and only
    // three rows can have a crown.
    for (int ranking = 1; const auto& user : users) {
        const auto row = _made.emplace_back(Spawn(*_objJoinUserInfoLoopItem->Owner(), _list->Content()));
        row->SetActive(true);
        row->Get<RisingStadium2JoiniUserInfo>()->SetUserInfo(user, {ranking++, isFriend, isClear});
    }
    _objNobody->SetActive(users.empty());
    _txtJoinUsersNum->SetText(Format(GetText("TXT_RS__00109"), result.EntryCnt()));
    _objUserRisingPoint->SetActive(isClear);
    // The total comes first and its two parts below: 120 earned and a bonus of 30 show as 150,
    // then 120 and 30.
    _txtUserRisingPoint->SetText(std::to_string(result.RpEarned() + result.BonusRpEarned()));
    _txtUserRisingPointDetails->SetText(Format(GetText("TXT_RS__00101"), result.RpEarned(), result.BonusRpEarned()));
}
