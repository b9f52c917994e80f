// How presents are taken out of the box.
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/framework/util/Draws.h"
#include "client/gacha/Gacha.h"
#include "client/home/MailBoxUtil.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/home/mailbox/MailBoxMainBaseObj.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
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
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

using namespace Qm;
using WorkData::Work, TextResources::GetText;
using CSDEF::REWARD::CATE;
using TemplateType = DialogManager::TemplateType;

namespace {

constexpr int BUTTON_OK = 1, ASK_HEIGHT = 300;
constexpr std::size_t LINES_WITHOUT_SCROLLING = 4;
constexpr double SOUND_DELAY = 0.2;

void play(const char* sound) { Tonvi::AudioManager::Play(sound); }

std::vector<MailBoxMainBaseObj::Reward> read(const WorkData::WorkNodeDic<WorkData::Common::RewardWork>& rewards) {
    std::vector<MailBoxMainBaseObj::Reward> all;
    for (auto reward : rewards) all.push_back({reward.RewardCat1(), reward.RewardCat2(), reward.RewardCat3(), reward.RewardValue()});
    return all;
}

std::string lineOf(const MailBoxMainBaseObj::Reward& reward) {
    const auto [name, num] = MailBoxUtil::GetMailNameAndNumText(reward.cat1, reward.cat2, reward.cat3, reward.num);
    return name + num;
}

void leaveFor(const char* scene) {
    MainHomeBaseObj::bDoCardLottery = true;
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, scene);
}

}    // namespace

void MailBoxMainBaseObj::OnClickGet(std::uint64_t mailId) {
    play(SoundManager::SE_OK);
    if (_receiving.IsFree()) Start(getItem(mailId));
}

void MailBoxMainBaseObj::OnClickBulkGet() {
    play(SoundManager::SE_OK);
    if (_receiving.IsFree()) Start(getItemBulk());
}

void MailBoxMainBaseObj::OnClickCloseMessage() {
    play(SoundManager::SE_OK);
    _objMessageGet->SetActive(false);
}

void MailBoxMainBaseObj::OnClickCloseErrorMessage() {
    play(SoundManager::SE_OK);
    _objMessageError->SetActive(false);
}

// ---- One -----------------------------------------------------------------------------------------------------------

Routine MailBoxMainBaseObj::getItem(std::uint64_t mailId) {
    const auto receiving = _receiving.Take();
    const auto reward = MailBoxUtil::RewardOf(Work::User().Mails()[mailId]);
    if (!reward) co_return;
    if ((reward->cat1 == CATE::SCRATCH_CARD || reward->cat1 == CATE::KOZUCHI) && !co_await confirmDraw(*reward)) co_return;

    const Net::CommandResult reply = co_await Net::Request(Net::User::OpenMail{.UserMailId = mailId});
    if (reply.HasError) co_return;
    const auto opened = Work::Instance().Copy().Result().User().OpenMail();    // later replies drop it
    if (opened.IsExceeded()) co_await showError("TXT_MB__00020");
    if (co_await leadToDraws()) co_return;
    auto rewards = read(opened.Rewards());
    if (const auto single = opened.Reward(); rewards.empty() && single.Exists())
        rewards = {{single.RewardCat1(), single.RewardCat2(), single.RewardCat3(), single.RewardValue()}};
    if (rewards.empty()) co_return;
    // Of several things the first one stands for all; formations are told of besides.
    const auto first = std::ranges::find_if(rewards, [](auto& each) { return each.cat1 != CATE::FORMATION; });
    if (first != rewards.end()) {
        ShowSprite(_imgGetItemIcon, co_await TextureLoader::IconAgent::Load(first->cat1, first->cat2, first->cat3));
        _txtGetItemSingle->SetText(lineOf(*first));
        co_await showReceived("TXT_MB__00014", _objMessageGetSingle);
    }
    co_await showFormations(rewards);
}

Answer<bool> MailBoxMainBaseObj::confirmDraw(Reward reward) {
    const std::string name = ItemUtil::GetRewardName(reward.cat1, reward.cat2, 0);
    co_return BUTTON_OK == co_await DialogManager::Instance()->Ask(
                               {.message = Format(GetText("TXT_MB__00032"), name),
                                .templ = TemplateType::CancelOk,
                                .title = GetText("TXT_MB__00034"),
                                .backKey = 0,
                                .option = MessageDialog::Option::Default(),
                                .addContents = {MessageDialog::CreateAddItem(GetText("TXT_MB__00033"), Alignment::MIDDLE_LEFT, false)}});
}

// Of what has just been opened. A draw is shown on a screen of its own, which leads back into the box.
Answer<bool> MailBoxMainBaseObj::leadToDraws() {
    const auto opened = Work::Result().User().OpenMail();
    if (opened.GachaDisp().Exists()) {
        GachaCommon::LocalPlayData = Work::Instance().Copy().Result().User().OpenMail().GachaDisp();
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

// ---- All -----------------------------------------------------------------------------------------------------------

Routine MailBoxMainBaseObj::getItemBulk() {
    const auto receiving = _receiving.Take();
    const int answer = co_await DialogManager::Instance()->Ask(
        {.message = GetText("TXT_MB__00026"), .templ = TemplateType::CancelOk, .title = GetText("TXT_MB__00025"), .backKey = 0, .height = ASK_HEIGHT});
    if (answer != BUTTON_OK) co_return;

    const Net::CommandResult reply = co_await Net::Request(Net::User::OpenMails{});
    if (reply.HasError) co_return;
    const auto opened = Work::Instance().Copy().Result().User().OpenMails();
    if (opened.IsExceeded()) co_await showError("TXT_MB__00013");
    if (opened.hasBatchUnavailableMails()) co_await showError("TXT_MB__00021");
    const auto rewards = read(opened.Rewards());
    if (rewards.empty()) co_return;
    co_await showFormations(rewards);
    std::string lines;
    std::size_t count = 0;
    for (auto& reward : rewards)
        if (reward.cat1 != CATE::FORMATION) lines += (count++ ? "\n" : "") + lineOf(reward);
    if (!count) co_return;
    _txtGetItemBulk->SetText(lines);
    _scrBulkGet->SetNormalizedPosition({0, 1});
    _scrBulkGet->SetVertical(count > LINES_WITHOUT_SCROLLING);
    co_await showReceived("TXT_MB__00015", _objMessageGetBulk);
}

// ---- What is told --------------------------------------------------------------------------------------------------

Routine MailBoxMainBaseObj::showError(const char* textId) {
    play(SoundManager::SE_NG);
    _txtErrorMessage->SetText(GetText(textId));
    _objMessageGet->SetActive(false);
    _objMessageError->SetActive(true);
    _objMessageTop->SetActive(true);
    co_await Until([this] { return !_objMessageError->IsOn(); });
    _objMessageTop->SetActive(false);
}

Routine MailBoxMainBaseObj::showReceived(const char* titleId, Ref<Object> form) {
    createMails();
    _txtGetItemTitle->SetText(GetText(titleId));
    for (auto each : {_objMessageGetSingle, _objMessageGetBulk}) each->SetActive(each == form);
    _objMessageError->SetActive(false);
    _objMessageGet->SetActive(true);
    _objMessageTop->SetActive(true);
    play(SoundManager::SE_WINDOW_OPEN);
    co_await Seconds(SOUND_DELAY);
    play(SoundManager::SE_ITEM_GET);
    co_await Until([this] { return !_objMessageGet->IsOn(); });
    _objMessageTop->SetActive(false);
}

Routine MailBoxMainBaseObj::showFormations(std::vector<Reward> rewards) {
    constexpr int AT_ONCE = 3;
    std::vector<std::uint32_t> ids;
    for (auto& reward : rewards)
        if (reward.cat1 == CATE::FORMATION && std::ranges::find(ids, reward.cat2) == ids.end()) ids.push_back(reward.cat2);
    for (auto& some : Util::TakePer(ids, AT_ONCE))
        co_await DialogManager::Instance()->ShowFormationGet(some, GetText("TXT_PD__00058"), GetText("TXT_PD__00057"));
    if (!ids.empty()) createMails();
}
