/*
 * Builds and plays the screen of the daily log-in bonus. init takes the player's count and the
 * bonus from the master data, cuts the rewards to the days that can still be reached, and writes
 * texts and icons at once. The rest runs in routines: present loads the pictures, reveals the base
 * and opens the popup after a delay, while the simple form opens the popup alone. OK and the back
 * key both end in turnToNextScene.
 */
#include "client/rewards/login/LoginBonusHomeBaseObj.h"

#include "client/assets/Assets.h"
#include "client/assets/VanimLoader.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/common/rewards/RewardLabel.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/task/TaskSet.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/master/MasterData.h"
#include "client/master/RewardGroups.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Store.h"
#include "client/net/HxTime.h"
#include "client/rewards/login/LoginBonusAgentController.h"
#include "client/rewards/login/LoginBonusDialog.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/anim/Animator.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

using namespace Qm;
using EventCommon::RewardData, TextResources::GetText, TextureLoader::GetGroupId;

STORED(LoginBonusHomeBaseObj, _objLoginBonusBase, _objLoginBonusBaseAlpha, _objPopUp, _days, _imgBgStadium, _imgBgHeader, _imgBgFooter,
       _vanimEvent, _particleEffect, _motion, _imgSpRewardFrame, _imgSpGoalnet1, _imgSpGoalnet2, _imgSpTitle, _imgHeaderBorder,
       _imgFooterBorder, _imgPopUpItemIcon, _imgPremiumItemIcon, _txtPopUpItemName, _txtPopUpHeader, _txtPremiumItemName,
       _txtPremiumItemTime, _txtLimitDay, _txtLimitDate, _objPremium, _objTxtPremiumItemGet, _objFrameGetPremiumItemGet, _objImgTxtNext)
HANDLERS(LoginBonusHomeBaseObj, onClickOk)

namespace {

constexpr char LB_ASSET_PATH[] = "qm/loginbonus/login_bonus", LB_ASSET_PATH_SUB[] = "qm/loginbonus/login_bonus_sub";
// The id is argument 0 and its group argument 1, so the folder of the group comes first in the
// path though it is passed second.
constexpr char LB_ASSET_PATH_ANI[] = "packdata/login_bonus/login_bonus_ani/{1:d5}/lbani_{0:d5}";
constexpr char LB_ASSET_NAME_ANI_VANIM[] = "login_bonus_ani_vanim_{0:d5}", LB_ASSET_NAME_ANI_INFO[] = "login_bonus_ani_info_{0:d5}";
constexpr char LB_ASSET_PATH_EFF[] = "packdata/login_bonus/login_bonus_eff/{1:d5}/lbeff_{0:d5}", LB_ASSET_NAME_EFF[] = "login_bonus_eff_{0:d5}";

constexpr char SIMPLE[] = "SIMPLE", LUXURY[] = "LUXURY";    // the popup alone; more gold
constexpr Color LUXURY_HEADER{99 / 255.f, 45 / 255.f, 15 / 255.f}, LUXURY_FOOTER{253 / 255.f, 215 / 255.f, 134 / 255.f};

// Counted from the moment the base appears, the item sounds at 1.475 seconds, the cheer at 1.85,
// and the popup opens at 2.5. The simple form waits 0.5 from init.
constexpr double DELAY_SIMPLE = 0.5, DELAY_POPUP = 2.5, DELAY_CHEER = 0.375, DELAY_ITEM = 1.1 + DELAY_CHEER, DELAY_LEAVE = 0.2;

// Both times are cut to whole days before the subtraction, so from 23:00 to 01:00 of the next day
// is 1, though only two hours pass.
std::int64_t daysBetween(DateTime from, DateTime to) { return to.Ticks / DateTime::DAY - from.Ticks / DateTime::DAY; }

}    // namespace

std::string LoginBonusHomeBaseObj::NextScene() {
    return WorkData::Work::User().LoginBonus().SpLoginBonusId() != 0 ? SceneNames::kSpLoginBonusHome : SceneNames::kHome;
}

bool LoginBonusHomeBaseObj::init() {
    const auto work = WorkData::Work::User().LoginBonus();
    Log("====This is LoginBonus Page====");
    Log("LoginCnt:" + std::to_string(work.LoginCnt()));
    Log("LoginBonusId:" + std::to_string(work.LoginBonusId()));
    Log("LoginSpBousId:" + std::to_string(work.SpLoginBonusId()));

    const auto bonus = MasterData::LoginBonus[work.LoginBonusId()];
    const std::uint32_t today = work.LoginCnt();       // from 1
    auto rewards = bonus.Exists() ? RewardData::AllOf(RewardGroups::ByStart(bonus.RewardGroupId())) : std::vector<RewardData>();
    _objLoginBonusBaseAlpha = GetOrAdd<CanvasGroup>(_objLoginBonusBase);
    _objLoginBonusBaseAlpha->SetAlpha(0);
    // Day 1 is rewards[0], so a count of 0 or past the end has no reward. A bonus that doesn't
    // exist has an empty list and ends here too.
    if (today == 0 || today > rewards.size()) return false;
    const auto daysLeft = std::max<std::int64_t>((bonus.EndDt().Ticks - HxTime::GetNowJST().Ticks) / DateTime::DAY, 0);
    // On day 3 of 7 with two and a half days left, daysLeft is 2 and five rewards stay. daysLeft
    // is at least 0, so today's own reward is kept.
    rewards.resize(std::min<std::size_t>(rewards.size(), today + daysLeft));    // the others would come after its end

    showPopUpTexts(rewards[today - 1], today);
    const std::string form(bonus.TexName());
    Log("テクスチャネーム??" + form);
    _objLoginBonusBase->SetActive(form != SIMPLE);
    if (form == SIMPLE) {
        auto& popUp = _objPopUp->Owner()->Place();
        // The base is off, so the popup stands alone and is moved to height 0. What follows below
        // fills the base and isn't needed.
        popUp.SetPosition({popUp.Position().x, 0, popUp.Position().z});
        Start(showDialog(DELAY_SIMPLE));
        return true;
    }
    if (form == LUXURY) {
        _imgHeaderBorder->SetColor(LUXURY_HEADER);
        _imgFooterBorder->SetColor(LUXURY_FOOTER);
        Start(ReadyToLoadLuxuryBgSprite());
    }
    showPeriod(bonus);
    _objImgTxtNext->SetActive(!isGetAllRewardsOrNoTime(today, bonus.StartDt(), bonus.EndDt(), std::uint32_t(rewards.size())));
    showHighlight(rewards, today, bonus.HighlightLoginCnt());
    showDays(rewards, today, bonus.HighlightLoginCnt());
    Start(present(bonus));
    return true;
}

// ---- What is written -------------------------------------------------------------------------------------------------

void LoginBonusHomeBaseObj::showPopUpTexts(const RewardData& today, std::uint32_t day) {
    RewardLabel::ShowIcon(_imgPopUpItemIcon, today);
    _txtPopUpItemName->SetText(RewardLabel::NameWithNumber(today));
    _txtPopUpHeader->SetText(Format(GetText("TXT_LR__00003"), day));
}

void LoginBonusHomeBaseObj::showPeriod(const MasterLoginBonus& bonus) {
    // With now on the 7th and the end on the 10th this gives 2. The eve and the last day both show
    // 0.
    const auto left = daysBetween(HxTime::GetNowJST(), bonus.EndDt()) - 1;
    _txtLimitDay->SetText(std::to_string(std::max<std::int64_t>(left, 0)));
    _txtLimitDate->SetText(FormatDate(HxTime::TransLocal(bonus.StartDt()), "yyyy/MM/dd HH:mm") + " ~ " + FormatDate(HxTime::TransLocal(bonus.EndDt()), "yyyy/MM/dd HH:mm"));
}

void LoginBonusHomeBaseObj::showHighlight(const std::vector<RewardData>& rewards, std::uint32_t today, std::uint32_t highlight) {
    // highlight counts days from 1, and 0 means none. One that was cut off with the days after the
    // end is hidden as well.
    const bool isThere = highlight > 0 && highlight <= rewards.size(), isReached = today >= highlight;
    _objPremium->SetActive(isThere);
    if (!isThere) return;
    const RewardData& reward = rewards[highlight - 1];
    RewardLabel::ShowIcon(_imgPremiumItemIcon, reward);
    const std::string name = ItemUtil::GetRewardName(reward.Cat1, reward.Cat2, reward.Cat3);
    _txtPremiumItemName->SetText(reward.Cat1 == EventCommon::CATE::MONEY ? name : RewardLabel::NameWithNumber(reward));
    _txtPremiumItemTime->Owner()->SetActive(!isReached);
    _objTxtPremiumItemGet->SetActive(isReached);
    _objFrameGetPremiumItemGet->SetActive(isReached);
    // Here today is less than highlight, so the unsigned difference can't wrap: highlight 7 on day
    // 3 gives 4.
    if (!isReached) _txtPremiumItemTime->SetText(Format(GetText("TXT_LR__00004"), highlight - today));
}

void LoginBonusHomeBaseObj::showDays(const std::vector<RewardData>& rewards, std::uint32_t today, std::uint32_t highlight) {
    for (std::uint32_t i = 0; i < _days.size(); ++i) {
        const auto& place = _days[i];
        // The first place is today: with today 3, place 0 shows day 3 from rewards[2] and place 1
        // shows day 4.
        const std::uint32_t day = today + i;
        if (place.root) place.root->SetActive(day <= rewards.size());
        // A place without a root can't be hidden, but it must not read past the end of the list
        // either.
        if (day > rewards.size()) continue;
        RewardLabel::ShowIcon(place.item, rewards[day - 1]);
        place.number->SetText(std::to_string(rewards[day - 1].Num));
        place.light->SetActive(day == highlight);
    }
}

bool LoginBonusHomeBaseObj::isGetAllRewardsOrNoTime(std::uint32_t loginCnt, DateTime startDt, DateTime endDt, std::uint32_t rewardsCount) {
    if (daysBetween(startDt, endDt) == loginCnt || loginCnt == rewardsCount) return true;
    // With an end at 23:59:59, lastDay is 00:00:00 of the same date, so the whole final day counts
    // as out of time.
    const DateTime now = HxTime::GetNowJST(), lastDay(endDt.Ticks - DateTime::DAY + DateTime::SECOND);
    return lastDay <= now && now <= endDt && loginCnt < rewardsCount;
}

// ---- What moves ------------------------------------------------------------------------------------------------------

// All appears at once, when its pictures have come or will never come.
Routine LoginBonusHomeBaseObj::present(MasterLoginBonus bonus) {
    // The bonus comes by value because init returns while this still waits. The ground picture is
    // off until the loading is over.
    _imgBgStadium->Owner()->SetActive(false);
    TaskSet pictures(this);
    pictures.StartTask(loadPicture(_imgBgHeader, bonus.ImgBanner(), "cat_bnr"));
    pictures.StartTask(loadPicture(_imgBgStadium, bonus.ImgBg(), "cat_bg"));
    pictures.StartTask(loadPicture(_imgBgFooter, bonus.ImgPanel(), "cat_panel"));
    if (bonus.LoginEff() != 0) Start(SetEffect(bonus.LoginEff()));
    // The three pictures go on loading during this wait. The effect above isn't waited for, so it
    // can come after the screen is shown.
    if (bonus.LoginAni() != 0) co_await SetVanim(bonus.LoginAni());
    co_await pictures.Wait();

    _imgBgStadium->Owner()->SetActive(true);
    _objLoginBonusBaseAlpha->SetAlpha(1);
    if (_motion) _motion->SetTrigger("appear");
    Start(onPlayAudio());
    co_await showDialog(DELAY_POPUP);
}

Routine LoginBonusHomeBaseObj::loadPicture(Ref<Image> image, std::uint32_t id, std::string category) {
    // Image and category are copies, since the caller's temporaries are gone before the load is
    // done.
    ShowSprite(image, co_await TextureLoader::LoginBonusAgent::Load(id, category));
}

Routine LoginBonusHomeBaseObj::SetVanim(std::uint32_t id) {
    _vanimEvent->SetActive(true);
    const auto vanim = co_await VanimLoader::Create(_vanimEvent, Format(LB_ASSET_PATH_ANI, id, GetGroupId(id)),
                                                    Format(LB_ASSET_NAME_ANI_VANIM, id), Format(LB_ASSET_NAME_ANI_INFO, id));
    if (vanim) vanim->GoToAndPlay(Vanim::ROOT, 2);
}

Routine LoginBonusHomeBaseObj::SetEffect(std::uint32_t id) {
    const auto effect = co_await Assets::LoadBlueprint(Format(LB_ASSET_PATH_EFF, id, GetGroupId(id)), Format(LB_ASSET_NAME_EFF, id));
    if (!effect) co_return;
    _particleEffect->SetActive(true);
    if (const auto particles = Spawn(*effect, _particleEffect)->Get<ParticleSystem>()) particles->Play();
}

Routine LoginBonusHomeBaseObj::ReadyToLoadLuxuryBgSprite() {
    const struct { Ref<Image> image; const char *bundle, *name; } PICTURES[] = {
        {_imgSpGoalnet1, LB_ASSET_PATH, "Login_img_BWN_0008_goalnet_sp"},
        {_imgSpGoalnet2, LB_ASSET_PATH, "Login_img_BWN_0009_goalnet_sp"},
        {_imgSpRewardFrame, LB_ASSET_PATH, "Login_frm_BWN_0002_sp_reward"},
        {_imgSpTitle, LB_ASSET_PATH_SUB, "Login_img_BWN_0010_LoginBonus"}};
    // The pictures load one after another, and one that fails is passed over without stopping the
    // rest. present doesn't wait for them.
    for (auto& [image, bundle, name] : PICTURES)
        if (const auto sprite = co_await Assets::Load<Sprite>(bundle, name)) ShowSprite(image, sprite);
}

Routine LoginBonusHomeBaseObj::onPlayAudio() {
    co_await Seconds(DELAY_ITEM);
    Tonvi::AudioManager::Play(SoundManager::SE_ITEM_GET);
    co_await Seconds(DELAY_CHEER);
    Tonvi::AudioManager::Play(SoundManager::SE_GC_GHEER2);
}

Routine LoginBonusHomeBaseObj::showDialog(double delay) {
    co_await Seconds(delay);
    _objPopUp->onOpenPopUp(Owner());
}

void LoginBonusHomeBaseObj::onClickOk() {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    Start(turnToNextScene());
}

Routine LoginBonusHomeBaseObj::turnToNextScene() {
    co_await Seconds(DELAY_LEAVE);
    // GoTo also stores the flag: it is set if the special bonus follows and cleared on the way
    // home.
    LoginBonusAgentController::GoTo({NextScene()});
}
