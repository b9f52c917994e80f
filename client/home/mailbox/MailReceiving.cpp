// How presents are taken out of the box.
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/home/MailBoxUtil.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/home/mailbox/MailBoxMainBaseObj.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/rewards/ReceivedView.h"
#include "client/rewards/draws/KozuchiCommon.h"
#include "client/rewards/draws/ScratchDataManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/UserResult.h"
#include "engine/text/Format.h"

using namespace Qm;
using WorkData::Work, TextResources::GetText;
using CSDEF::REWARD::CATE;
using TemplateType = DialogManager::TemplateType;

namespace {

constexpr int BUTTON_OK = 1, ASK_HEIGHT = 300;

void play(const char* sound) { Tonvi::AudioManager::Play(sound); }

// The flag is set before the scene is asked for, so it already stands when the change begins. The
// callers likewise hand over their draw's data before they come here.
void leaveFor(const char* scene) {
    MainHomeBaseObj::bDoCardLottery = true;
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, scene);
}

// Of what has just been opened. A draw is shown on a screen of its own, which leads back into the box.
Answer<bool> leadToDraws(WorkData::Result::User::OpenMail::OpenMailWork opened) {
    // Only the first kind of draw found is shown: the gacha goes before scratch cards, and those
    // before the kozuchi. True means that a scene has been asked for and the caller has to stop;
    // false means that the rewards are still to be told here.
    if (opened.GachaDisp().Exists()) {
        co_await GachaCommon::SetupLocalData(opened.GachaDisp());
        GachaCommon::GetLocalPlayData().sceneResultAfter = SceneNames::kHome;
        leaveFor(SceneNames::kGachaPlay3d);
    } else if (opened.ScratchCardResults().Exists()) {
        Scratch::DataManager::SetResults(opened.ScratchCardResults(), SceneNames::kHome);
        leaveFor(SceneNames::kScratch);
    } else if (opened.KozuchiResults().Exists()) {
        KozuchiCommon::SetData(opened.KozuchiResults());
        leaveFor(SceneNames::kKozuchiTop);
    } else {
        co_return false;
    }
    co_return true;
}

}    // namespace

void MailBoxMainBaseObj::OnClickGet(std::uint64_t mailId) {
    play(SoundManager::SE_OK);
    // Both buttons look at the same counter. While one present or all of them are being taken, a
    // further tap gives its sound but starts nothing.
    if (_receiving.IsFree()) Start(getItem(mailId));
}

void MailBoxMainBaseObj::OnClickBulkGet() {
    play(SoundManager::SE_OK);
    if (_receiving.IsFree()) Start(getItemBulk());
}

// ---- One -----------------------------------------------------------------------------------------------------------

Routine MailBoxMainBaseObj::getItem(std::uint64_t mailId) {
    // Held in a local, so that every way out of the routine gives it back, and no second taking
    // can start while a dialog or the request is being waited for.
    const auto receiving = _receiving.Take();
    const auto reward = MailBoxUtil::RewardOf(Work::User().Mails()[mailId]);
    if (!reward) co_return;
    // The question comes before the request, since the present counts as opened after it. Other
    // kinds skip the question, and a refusal leaves without anything being sent.
    if ((reward->Cat1 == CATE::SCRATCH_CARD || reward->Cat1 == CATE::KOZUCHI) && !co_await confirmDraw(*reward)) co_return;

    const Net::CommandResult reply = co_await Net::Request(Net::User::OpenMail{.UserMailId = mailId});
    if (reply.HasError) co_return createMails();       // it may have ended while the box was open
    const auto opened = Work::Instance().Copy().Result().User().OpenMail();    // later replies drop it
    // This is a notice and not an end: whatever else the reply holds is still handled below it.
    if (opened.IsExceeded()) co_await _received->ShowError(GetText("TXT_MB__00020"));
    // When a draw leads away, neither the list nor the popups are touched any more, as another
    // screen is about to take over.
    if (co_await leadToDraws(opened)) co_return;
    auto rewards = Reward::AllOf(opened.Rewards());
    // A reply may carry its reward in the single field instead of the list. Turned into a list of
    // one, it goes the same way as the others.
    if (rewards.empty() && opened.Reward().Exists()) rewards = {Reward::Of(opened.Reward())};
    if (rewards.empty()) co_return;
    // Of several things the first one stands for all; formations are told of besides.
    const auto first = std::ranges::find_if(rewards, [](auto& each) { return each.Cat1 != CATE::FORMATION; });
    // With a formation, an item and a second item, the popup shows the first item, and the
    // formation follows below. With formations alone, this block is skipped and showFormations
    // makes the list anew.
    if (first != rewards.end()) {
        // The icon is waited for before the list changes, so that the popup can follow the new
        // list without a load in between.
        auto icon = co_await TextureLoader::IconAgent::Load(first->Cat1, first->Cat2, first->Cat3);
        createMails();
        co_await _received->ShowOne(GetText("TXT_MB__00014"), std::move(icon), MailBoxUtil::GetLines({*first}).front());
    }
    co_await showFormations(rewards);
}

// Whatever is answered other than BUTTON_OK counts as a refusal. The reward comes by value, so the
// routine has its own copy while it waits.
Answer<bool> MailBoxMainBaseObj::confirmDraw(Reward reward) {
    const std::string name = ItemUtil::GetRewardName(reward.Cat1, reward.Cat2, 0);
    co_return BUTTON_OK == co_await DialogManager::Instance()->Ask(
                               {.message = Format(GetText("TXT_MB__00032"), name),
                                .templ = TemplateType::CancelOk,
                                .title = GetText("TXT_MB__00034"),
                                .backKey = 0,
                                .addContents = {MessageDialog::CreateAddItem(30u), MessageDialog::CreateAddItem(GetText("TXT_MB__00033"), Alignment::MIDDLE_LEFT, false)}});
}

// ---- All -----------------------------------------------------------------------------------------------------------

Routine MailBoxMainBaseObj::getItemBulk() {
    // Taken before the question is asked, so a second tap can't bring up a second dialog.
    const auto receiving = _receiving.Take();
    const int answer = co_await DialogManager::Instance()->Ask(
        {.message = GetText("TXT_MB__00026"), .templ = TemplateType::CancelOk, .title = GetText("TXT_MB__00025"), .backKey = 0, .height = ASK_HEIGHT});
    if (answer != BUTTON_OK) co_return;

    const Net::CommandResult reply = co_await Net::Request(Net::User::OpenMails{});
    if (reply.HasError) co_return createMails();
    const auto opened = Work::Instance().Copy().Result().User().OpenMails();
    // Both notices may apply to one reply; they are then shown one after the other, and the
    // rewards come after them.
    if (opened.IsExceeded()) co_await _received->ShowError(GetText("TXT_MB__00013"));
    if (opened.hasBatchUnavailableMails()) co_await _received->ShowError(GetText("TXT_MB__00021"));
    auto rewards = Reward::AllOf(opened.Rewards());
    if (rewards.empty()) co_return createMails();
    // It works on a copy, so the formations are still in the list here and have to be erased
    // before the rest is shown.
    co_await showFormations(rewards);
    std::erase_if(rewards, [](auto& reward) { return reward.Cat1 == CATE::FORMATION; });
    // Only formations came, and showFormations has already made the list anew after telling of
    // them.
    if (rewards.empty()) co_return;
    createMails();
    co_await _received->ShowList(GetText("TXT_MB__00015"), std::move(rewards));
}

// Gathers the ids of all formations into a single dialog: two formations and one item give two
// ids. Without a formation it neither asks for a dialog nor rebuilds the list, so callers can call
// it in any case.
Routine MailBoxMainBaseObj::showFormations(std::vector<Reward> rewards) {
    std::vector<std::uint32_t> ids;
    for (auto& reward : rewards)
        if (reward.Cat1 == CATE::FORMATION) ids.push_back(reward.Cat2);
    if (ids.empty()) co_return;
    co_await DialogManager::Instance()->TellFormations(std::move(ids));
    createMails();
}
