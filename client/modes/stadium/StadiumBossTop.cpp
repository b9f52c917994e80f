#include "client/modes/stadium/StadiumBossTop.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/modes/stadium/StadiumBossInfo.h"
#include "client/modes/stadium/StadiumCards.h"
#include "client/modes/stadium/StadiumParticipants.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/profile/supporters/Supporting.h"
#include "client/sound/Sound.h"
#include "client/store/recovery/NBDialogHealManager.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

STORED(StadiumAttack, _txtRate, _txtPower, _txtUse, _btnUse)
STORED(RisingStadium2BossTopBaseObj, _boss, _txtBossRate, _txtOwner, _attacks, _txtNextDmg, _txtItemNum, _txtBpTime, _objBpIcons, _objInvitation, _btnInviteUsers,
       _btnJoinUsers, _txtInviteUsers, _txtInviteItemNum, _eventCardPopup, _joinUsersPopup)
HANDLERS(RisingStadium2BossTopBaseObj, OnClickGoBattle, OnClickRetire, OnClickInviteUsers, OnClickJoinUsers, OnClickSpecialCard, OnClickBackButton)

using namespace Qm;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;
using Action = SceneManager::Action;

namespace {

struct Attack { std::uint32_t bp, items; };
constexpr Attack ATTACKS[] = {{1, 0}, {5, 0}, {0, 1}};

}    // namespace

void StadiumAttack::Show(std::uint64_t power, float rate, std::uint32_t cost) {
    _txtRate->SetText(Format("x{0}", rate));
    _txtPower->SetText(std::to_string(Stadium::Now().HasInvitations ? std::uint64_t(float(power) * rate) : power * std::uint64_t(rate)));
    _txtUse->SetText(std::to_string(cost));
}

void StadiumAttack::ShowPayable(bool isPayable) { _txtUse->SetColor(isPayable ? Color{1, 1, 1} : Color{1, 0.3529412f, 0}); }
void StadiumAttack::SetInteractable(bool on) { _btnUse->SetInteractable(on); }

// ---- What it shows -------------------------------------------------------------------------------------------------

Answer<bool> RisingStadium2BossTopBaseObj::Setup() {
    const Stadium& event = Stadium::Now();
    _info = DeepCopy(event.GetNowSelectBossInfo());
    if (!_info.Exists()) co_return false;
    const bool isOwn = !event.HasInvitations || _info.UserId() == Work::User().UserId();
    _boss->setBossData(_info);
    _txtOwner->SetText(isOwn ? "" : GetText(Supporting::IsSupported(_info.UserId()) ? "TXT_RS__OF_SUPPORTED" : "TXT_RS__OF_OTHERS"));
    _objInvitation->SetActive(event.HasInvitations);
    _btnInviteUsers->Owner()->SetActive(isOwn);
    showAttacks();
    UpdateInviteButton();
    _eventCardPopup->Setup();
    co_return true;
}

void RisingStadium2BossTopBaseObj::showAttacks() {
    const auto mode = Stadium::Now().Mode();
    const std::uint64_t power = Stadium::Now().getTotalEventPower();
    const auto byKind = float(mode.BattleParamRateByCats()[int(_info.Cat())].Value());
    _txtBossRate->SetText(Format("x{0}", byKind));
    _txtNextDmg->SetText(std::to_string(power));
    _txtItemNum->SetText(std::to_string(mode.User().ItemNum()));
    for (std::size_t i = 0; i < _attacks.size(); ++i) {
        const auto [bp, items] = ATTACKS[i];
        _attacks[i]->Show(power, byKind * float(items ? mode.BattleParamRateByItem() : mode.BattleParamRateByBps()[bp].Value()), items ? items : bp);
        if (!items) continue;
        _attacks[i]->ShowPayable(mode.User().ItemNum() >= items);
        _attacks[i]->SetInteractable(mode.User().ItemNum() >= items);
    }
}

void RisingStadium2BossTopBaseObj::OnUpdate() {
    const std::uint32_t bp = ExUserWork::GetNowBp(Work::User());
    _txtBpTime->SetText(bp < _objBpIcons.size() ? ExUserWork::GetNextBpTime(Work::User()).ToText() : "");
    if (std::exchange(_prevBp, bp) == bp) return;
    for (std::size_t i = 0; i < _objBpIcons.size(); ++i) _objBpIcons[i]->SetActive(i < bp);
    for (std::size_t i = 0; i < _attacks.size(); ++i) if (ATTACKS[i].bp) _attacks[i]->ShowPayable(ATTACKS[i].bp <= bp);
}

RisingStadium2BossTopBaseObj::INVITE_STATE RisingStadium2BossTopBaseObj::inviteState() const {
    return !_info.InviteId() ? INVITE_STATE::NOT_INVITE : _info.InviteCat() ? INVITE_STATE::ALL_USER : INVITE_STATE::FOLLOWER;
}

void RisingStadium2BossTopBaseObj::UpdateInviteButton() {
    constexpr const char* CAPTIONS[] = {"TXT_RS__INVITE", "TXT_RS__INVITED_SUPPORTERS", "TXT_RS__INVITED_ALL"};
    const std::uint32_t tickets = Stadium::Now().Mode().User().EventTicketCnt();
    const INVITE_STATE state = inviteState();
    _txtInviteUsers->SetText(GetText(CAPTIONS[int(state)]));
    _txtInviteItemNum->SetText(std::to_string(tickets));
    _btnInviteUsers->SetInteractable(state != INVITE_STATE::NOT_INVITE || tickets);
    _btnJoinUsers->SetInteractable(state != INVITE_STATE::NOT_INVITE);
}

// ---- Attacks -------------------------------------------------------------------------------------------------------

Answer<bool> RisingStadium2BossTopBaseObj::ask(std::string titleId, std::string messageId) {
    co_return co_await DialogManager::Instance()->Ask({.message = GetText(messageId), .templ = DialogManager::TemplateType::CancelOk, .title = GetText(titleId)}) == 1;
}

Answer<bool> RisingStadium2BossTopBaseObj::canPay(int attack) {
    using namespace NBDialogHealManager;
    const auto [bp, items] = ATTACKS[attack];
    if (items) co_return Stadium::Now().Mode().User().ItemNum() >= items && co_await ask("TXT_RS__00050", "TXT_RS__00051");
    if (bp <= ExUserWork::GetNowBp(Work::User())) co_return true;
    co_return co_await ShowHealDialog({.costType = CostType::BP, .listTypeDisp = GetDefaultTypeSelectList(CostType::BP), .costValueMin = bp, .costValueMax = bp});
}

Routine RisingStadium2BossTopBaseObj::OnClickGoBattle(int attack) {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    Stadium& event = Stadium::Now();
    if (!co_await Stadium::IsStillOn(_info)) co_return go(Action::Follow, event.Scene("Top"));
    Play(SoundManager::SE_OK);
    if (!co_await canPay(attack)) co_return;
    if (!co_await Stadium::IsStillOn(_info)) co_return go(Action::Follow, event.Scene("Top"));

    const auto [bp, items] = ATTACKS[attack];
    event.NowSelectBossBp = bp;
    const Net::CommandResult reply = co_await event.DoBattle({.bp = bp, .items = items, .owner = _info.UserId()});
    const auto fight = event.LastResult().DoBattle();
    const bool hasBegun = !reply.HasError && fight.IsEnable();
    if (!reply.HasError && fight.Exists() && !hasBegun) co_await Stadium::showBossEndErrorDialog();
    go(hasBegun ? Action::Ahead : Action::Follow, event.Scene(hasBegun ? "BossBattle" : "Top"));
}

Routine RisingStadium2BossTopBaseObj::OnClickRetire() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    if (!co_await ask("TXT_RS__00052", "TXT_RS__00053")) co_return;
    if (!co_await Stadium::IsStillOn(_info)) co_return go(Action::Follow, Stadium::Now().Scene("Top"));
    const Net::CommandResult reply = co_await Stadium::Now().DoBattle({.isRetired = true});
    if (reply.HasError) co_return;
    co_await DialogManager::Instance()->Tell("TXT_RS__00054", "TXT_RS__00055");
    go(Action::Follow, Stadium::Now().Scene("Top"));
}

// ---- Others --------------------------------------------------------------------------------------------------------

// Who has invited only some can invite everybody later.
Answer<std::optional<bool>> RisingStadium2BossTopBaseObj::chooseWhom() {
    enum { SUPPORTERS = 1, EVERYBODY };
    if (inviteState() == INVITE_STATE::FOLLOWER) co_return co_await ask("TXT_RS__00093", "TXT_RS__00106") ? std::optional(true) : std::nullopt;
    const std::int64_t tickets = Stadium::Now().Mode().User().EventTicketCnt();
    const int chosen = co_await DialogManager::Instance()->Ask(
        {.message = GetText("TXT_RS__WHOM"),
         .labels = {GetText("TXT_SYS__CANCEL"), GetText("TXT_RS__SUPPORTERS"), GetText("TXT_RS__EVERYBODY")}, .title = GetText("TXT_RS__00099"),
         .backKey = 0, .buttonSeLabels = {SoundManager::SE_CANCEL, SoundManager::SE_OK, SoundManager::SE_OK},
         .addContents = {MessageDialog::CreateAddItem(GetText("REWARD_NAME__023002000"), tickets, tickets - 1)}});
    co_return chosen == SUPPORTERS || chosen == EVERYBODY ? std::optional(chosen == EVERYBODY) : std::nullopt;
}

Routine RisingStadium2BossTopBaseObj::OnClickInviteUsers() {
    if (IsBusy() || inviteState() == INVITE_STATE::ALL_USER) co_return;
    const auto busy = _busy.Take();
    if (!co_await Stadium::IsStillOn(_info)) co_return go(Action::Follow, Stadium::Now().Scene("Top"));
    Play(SoundManager::SE_OK);
    const auto isForAll = co_await chooseWhom();
    if (!isForAll) co_return;
    if (!co_await Stadium::IsStillOn(_info)) co_return go(Action::Follow, Stadium::Now().Scene("Top"));
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Rs2::DoInviteBattle{.BattleId = Stadium::Now().NowSelectBossId, .InviteCat = *isForAll});
    if (reply.HasError) co_return;
    _info = DeepCopy(Stadium::Now().GetNowSelectBossInfo());
    UpdateInviteButton();
    co_await DialogManager::Instance()->Tell("TXT_RS__00099", *isForAll ? "TXT_RS__00107" : "TXT_RS__00105");
}

Routine RisingStadium2BossTopBaseObj::OnClickJoinUsers() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    co_await _joinUsersPopup->Show(_info.InviteId());
    const auto byNow = Stadium::Now().LastResult().GetBattleParticipant().InviteBattle();
    if (byNow.Exists()) _boss->setBossData(_info = DeepCopy(byNow));
}

Routine RisingStadium2BossTopBaseObj::OnClickSpecialCard() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    co_await _eventCardPopup->Show();
}

void RisingStadium2BossTopBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    Play(SoundManager::SE_CANCEL);
    go(Action::Follow, Stadium::Now().Scene("Top"));
}
