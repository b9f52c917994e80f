/*
 * Fills two lists of bosses from one request, those the player has joined and those still open to
 * him, and leads on from the one he taps. The request's answer is read from Stadium's last result,
 * so it has to be free of errors before show() or the search looks there. What is tapped or found
 * is selected in Stadium before the scene changes. The handlers that wait for the server hold
 * _busy meanwhile, so that a second tap can't start another request.
 */
#include "client/modes/stadium/StadiumInvitations.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/stadium/Stadium.h"
#include "client/modes/stadium/StadiumBossInfo.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "engine/data/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

STORED(RisingStadium2JoinStagiumInfo, _bossInfo, _txtTeamName, _txtJoiningNum, _imgEmblemIcon, _imgFollowIcon)
STORED(RisingStadium2InviteMenuBaseObj, _objJoinStadiumParents, _objFollowerStadiumLoopTop, _objNotFollowerInvite, _row, _btnUpdateInvite, _btnSearch)
HANDLERS(RisingStadium2InviteMenuBaseObj, OnClickUpdateInviteList, OnClickSearchInviteStadium, OnClickBackButton)

using namespace Qm;
using Tonvi::AudioManager::Play;
using Action = SceneManager::Action;
using Boss = WorkData::Common::Rs2::EventBattleWork;

namespace {

// These go to the server as numbers, FOLLOWER as 0 and ALL_USER as 1, so their order must stay.
enum InviteCat : std::uint32_t { FOLLOWER, ALL_USER };

}    // namespace

void RisingStadium2JoinStagiumInfo::SetStadiumParam(const Boss& battle, const WorkData::Common::OtherUserWork& user, std::uint32_t joinUserNum) {
    _bossInfo->setBossData(battle);
    _txtTeamName->SetText(user.TeamName());
    _txtJoiningNum->SetText(std::to_string(joinUserNum));
    ShowPicture(_imgEmblemIcon, TextureLoader::EmblemAgent::Load(user.EmblemId(), false));
    ShowPicture(_imgFollowIcon, TextureLoader::SupportStateIconAgent::Load(user.SupporterState()));
}

// ---- The lists -----------------------------------------------------------------------------------------------------

Answer<bool> RisingStadium2InviteMenuBaseObj::load() {
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Rs2::GetInviteBattle{.InviteCat = FOLLOWER});
    // The event's state counts before the reply's error: once the matches are over the answer is
    // false either way. An error during the event still gives true and leaves the rows as they
    // were.
    if (Stadium::Now().GetEventState() != EventCommon::State::Event) co_return false;
    if (!reply.HasError) show();
    co_return true;
}

// Copies the row _row into the given place and keeps the copy in _made, from where show() removes
// it next time. The button is returned so that the caller can lock it.
Ref<Button> RisingStadium2InviteMenuBaseObj::add(Ref<Object> place, const auto& invitation, const Boss& battle) {
    const auto row = _made.emplace_back(Spawn(*_row->Owner(), place));
    row->SetActive(true);
    row->Get<RisingStadium2JoinStagiumInfo>()->SetStadiumParam(battle, invitation.User(), invitation.EntryCnt());
    const auto button = row->Get<Button>();
    // The id and the state are copied into the handler, because the references passed in don't
    // outlast the loop in show(), while the tap comes much later.
    button->Clicked.Add({this, [this, id = invitation.InviteId(), beaten = Stadium::IsBeaten(battle)] { Start(onClickStadium(id, beaten)); }});
    return button;
}

void RisingStadium2InviteMenuBaseObj::show() {
    const auto result = Stadium::Now().LastResult().GetInviteBattle();
    // _made is emptied before the old rows go, so that add() below collects just the new ones.
    for (auto& row : std::exchange(_made, {})) Destroy(row);
    std::size_t joined = 0;
    // Joined bosses fill the places in order, and those beyond the last place aren't shown. Beaten
    // ones stay here, since a tap on them fetches the result.
    for (const auto one : result.EntryInviteBattles()) if (joined < _objJoinStadiumParents.size()) add(_objJoinStadiumParents[joined++], one, one.EntryInviteBattle());
    // With three places and three bosses joined there is no room: the search and the open
    // invitations are locked, but the joined rows can still be tapped.
    const bool hasRoom = joined < _objJoinStadiumParents.size();
    _btnSearch->SetInteractable(hasRoom);
    bool isAny = false;
    for (const auto one : result.InviteBattles()) {
        // Beaten ones don't count for isAny either, so a list of nothing but beaten bosses shows
        // the note that there is no invitation.
        if (Stadium::IsBeaten(one.InviteBattle())) continue;
        add(_objFollowerStadiumLoopTop, one, one.InviteBattle())->SetInteractable(hasRoom);
        isAny = true;
    }
    _objNotFollowerInvite->SetActive(!isAny);
}

// ---- Where it leads ------------------------------------------------------------------------------------------------

// Who has struck a boss that others have beaten since gets his share.
Routine RisingStadium2InviteMenuBaseObj::onClickStadium(std::uint64_t inviteId, bool isBeaten) {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    Stadium::Now().Select(0, inviteId);
    if (!isBeaten) co_return go(Action::Ahead, SceneNames::kRisingStadium2BossTop);
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Rs2::ClearInviteBattle{.InviteId = inviteId, .InviteBattleId = inviteId});
    // After an error the player stays on the list and can tap again.
    if (!reply.HasError) go(Action::Ahead, SceneNames::kRisingStadium2BossResult);
}

Routine RisingStadium2InviteMenuBaseObj::OnClickUpdateInviteList() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    _btnUpdateInvite->SetInteractable(false);
    if (!co_await load()) co_await Stadium::Now().checkEventState();
    // Started and not awaited: otherwise busy would be held for the whole 30 seconds and block the
    // other buttons too.
    Start(unlockUpdate());
}

Routine RisingStadium2InviteMenuBaseObj::unlockUpdate() {
    co_await Seconds(UPDATE_BUTTON_ENABLED_TIME);
    _btnUpdateInvite->SetInteractable(true);
}

// Any of those to which everybody is invited.
Routine RisingStadium2InviteMenuBaseObj::OnClickSearchInviteStadium() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Rs2::GetInviteBattle{.InviteCat = ALL_USER});
    if (reply.HasError) co_return;
    std::vector<std::uint64_t> open;
    // Just the ids are gathered. The rows on screen stay as they are, although the last result now
    // holds the other category.
    for (const auto one : Stadium::Now().LastResult().GetInviteBattle().InviteBattles()) if (!Stadium::IsBeaten(one.InviteBattle())) open.push_back(one.InviteId());
    Play(SoundManager::SE_OK);
    // Without an open boss 0 is selected and the way leads to the top screen. With three, the
    // index has to be 0, 1 or 2.
    Stadium::Now().Select(0, open.empty() ? 0 : open[std::size_t(Random::Shared().Next(0, int(open.size())))]);
    go(Action::Ahead, open.empty() ? SceneNames::kRisingStadium2Top : SceneNames::kRisingStadium2BossTop);
}

void RisingStadium2InviteMenuBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    Play(SoundManager::SE_CANCEL);
    go(Action::Follow, SceneNames::kRisingStadium2Top);
}
