/*
 * Lists the mails that haven't expired, in rows that are used again. init notes the parent and
 * calls createMails, which reads the mails from the work data, sorts them and has fill write each
 * into a row. init must come first, since both createMails and OnClickClose need _objParent. While
 * _receiving is held the box can't be closed, and CloseTopmost closes the view of received things
 * before the box itself.
 */
#include "client/home/mailbox/MailBoxMainBaseObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/DrxCommon.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/util/Texts.h"
#include "client/home/MailBoxUtil.h"
#include "client/home/mailbox/MailScrollRect.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/net/HxTime.h"
#include "client/rewards/ReceivedView.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

using namespace Qm;
using WorkData::Work, TextResources::GetText;

STORED(MailBoxItemInfo, _txtItemName, _txtItemNum, _txtLimitTime, _txtDescription, _txtGetDate, _objTitle, _objLimit, _imgItemIcon, _btnGetButton)
STORED(MailBoxMainBaseObj, _scrMail, _objLoopItem, _objNothing, _txtWarning, _txtAllMailNum, _btnBulkGet, _received)
HANDLERS(MailBoxMainBaseObj, OnClickClose, OnClickBulkGet)

void MailBoxMainBaseObj::OnCreated() { _objLoopItem->SetActive(false); }

void MailBoxMainBaseObj::init(Ref<Object> parent) {
    _objParent = parent;
    _txtWarning->SetText(GetText("TXT_MB__00018") + "\n" + GetText("TXT_MB__00006") + "\n" + GetText("TXT_MB__00019"));
    _scrMail->SetNormalizedPosition({0, 1});
    createMails();
}

void MailBoxMainBaseObj::OnClickClose() {
    if (!_receiving.IsFree()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
    _objParent->SetActive(false);
}

void MailBoxMainBaseObj::CloseTopmost() {
    if (_received->IsOpen()) _received->OnClickClose();
    else OnClickClose();
}

// ---- The list ------------------------------------------------------------------------------------------------------

void MailBoxMainBaseObj::createMails() {
    const DateTime now = HxTime::GetNowJST();
    std::vector<WorkData::User::MailWork> mails;
    for (auto mail : Work::User().Mails())
        if (mail.ExpiryDt() > now) mails.push_back(mail);
    // The oldest mail comes first; the id decides between mails received at the same moment, so
    // their order doesn't change from one build to the next.
    std::ranges::sort(mails, {}, [](auto& mail) { return std::pair(mail.ReceivedDt(), mail.UserMailId()); });
    _txtAllMailNum->SetText(std::to_string(mails.size()));
    _btnBulkGet->SetInteractable(!mails.empty());
    _objNothing->SetActive(mails.empty());

    if (!_pool) _pool.emplace(_objLoopItem);
    // Read before PushAll takes the rows away. A list rebuilt while it's on the screen stays where
    // the player was; one that is just being opened begins at row 0.
    const int first = _objParent->IsActive() ? _scrMail->FirstRow() : 0;
    _pool->PushAll();
    for (auto& mail : mails) {
        const auto row = _pool->Pop();
        row->SetParent(_scrMail->Content(), Keep::LOCAL);
        // A reused row may stand anywhere among the others, so it goes to the end to follow the
        // sorted order.
        row->SetAsLast();
        fill(*row->Get<MailBoxItemInfo>(), mail);
    }
    _pool->ClearPool();
    _scrMail->ShowFrom(first);
    _objParent->SetActive(true);
}

void MailBoxMainBaseObj::fill(MailBoxItemInfo& row, const WorkData::User::MailWork& mail) {
    const auto reward = MailBoxUtil::RewardOf(mail);
    std::string text = mail.MailText();
    if (reward) {
        const auto [name, num] = MailBoxUtil::GetMailNameAndNumText(*reward);
        row._txtItemName->SetText(name);
        row._txtItemNum->SetText(num);
        row._txtLimitTime->SetText(Format(GetText("TXT_MB__00007"), DrxCommon::getLimitTimeString(mail.ExpiryDt())));
        // The mail's own text comes first; only a blank one is replaced by the reward's text, if
        // the master data has that reward.
        if (DrxCommon::IsNullOrWhiteSpace(text) && MasterData::Reward.Exists(mail.RewardId())) text = MasterData::Reward[mail.RewardId()].MailText();
        ShowPicture(row._imgItemIcon, TextureLoader::IconAgent::Load(reward->Cat1, reward->Cat2, reward->Cat3));
        const auto id = mail.UserMailId();
        // A reused row still has the handler of its last mail, and a tap would ask for that one
        // too. The id is captured instead of the mail, whose list ends with createMails.
        row._btnGetButton->Clicked.RemoveAll();
        row._btnGetButton->Clicked.Add(Callback<>(this, [this, id] { OnClickGet(id); }));
    }
    row._txtDescription->SetText(MailBoxUtil::FillIn(text, mail.MailTextFmtArgs()));
    row._txtGetDate->SetText(Util::GetDateString(HxTime::TransLocal(mail.ReceivedDt()), "g"));
    for (auto part : {row._imgItemIcon->Owner(), row._btnGetButton->Owner(), row._objTitle, row._objLimit})
        if (part) part->SetActive(bool(reward));
}
