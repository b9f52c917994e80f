#include "client/modes/vs/VsModeTopBaseObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/Constants.h"
#include "client/common/WebAddresses.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/match/MatchDataManager.h"
#include "client/modes/vs/Vs.h"
#include "client/modes/vs/VsRewards.h"
#include "client/modes/vs/VsSeal.h"
#include "client/modes/vs/VsStadiumView.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/options/FirstExplainManager.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/store/recovery/NBDialogHealManager.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/Vs.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(VsModeTopBaseObj, _stadium, _rewards, _content, _objNowRankPosition, _rankGauge, _txtWinApNum, _txtLoseApNum, _txtCoinNum, _imgCoin, _txtLimitTime,
       _objRankDown, _txtWarning, _objBonusChallengeMain, _seal, _txtBonusChallenge, _txtBonusAp, _txtBonusItemNum, _btnUseBonusItem, _objUseBonusItem, _btnSingleBp,
       _btnAllBp, _btnUseHealItem, _txtAllBpNum, _txtGetApRate, _objFullBpMatchText, _newChallenge, _lastResult)
HANDLERS(VsModeTopBaseObj, onClickKickOff, onClickKickOffAll, onClickUseBonusItem, onClickHealItem, onClickCoinStore, onClickRewardList, onClickHelp,
         OnClickBackButton)

using namespace Qm;
using Action = SceneManager::Action;
using CoinStoreCommon::STORE_ID;
using Stadiums::Standing;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using VsModeDataManager::getStadiumRankName;
using WorkData::Work;

namespace {

WorkData::Mode::Vs::VsWork vs() { return Work::Mode().Vs(); }
MasterVsChallenge challenge() { return MasterData::VsChallenge[vs().User().VsChallengeId()]; }
std::uint32_t bp() { return ExUserWork::GetNowBp(Work::User(), HxTime::GetNowJST()); }
bool isOpen() { return HxTime::GetNowJST() < vs().MatchEntryEndDt(); }

}    // namespace

// ---- What it shows -------------------------------------------------------------------------------------------------

Answer<bool> VsModeTopBaseObj::Setup() {
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Vs::GetVsInfo{});
    if (reply.HasError) co_return false;
    showStanding();
    showChallenge();
    _txtCoinNum->SetText(Format("{0:N0}", CoinStoreCommon::GetStoreCoinNum(STORE_ID::VS)));
    ShowPicture(_imgCoin, TextureLoader::IconAgent::Load(CSDEF::REWARD::CATE::STORE_COIN, std::uint32_t(STORE_ID::VS)));
    Start(showTimeLeft());
    _rewards->Setup();
    if (isChallengeNew() && co_await _newChallenge->Load(VsModeDataManager::VS_MODE_MAIN_BUNDLE_SUB, "Match_ani_vsmd_msclr_vanim", "Match_ani_vsmd_msclr_info")) _newChallenge->Rest();
    _content->SetActive(!vs().LastResult().Exists());
    co_return true;
}

void VsModeTopBaseObj::showStanding() {
    constexpr float LEVEL_HEIGHT = 5, LEVELS = 9;
    const auto now = Standing::Of(vs().User());
    _stadium->Show(now);
    _stadium->Darken();
    if (const auto row = Stadiums::Find(now.rank, now.level)) {
        _txtWinApNum->SetText(Format("{0:+0;-0;0}", row->MatchWinAp()));
        _txtLoseApNum->SetText(Format("{0:-0;-0;0}", row->MatchLoseAp()));
    }
    Placement& marker = _objNowRankPosition->Place();
    marker.SetAnchoredPosition(marker.AnchoredPosition() + Vec2{0, LEVEL_HEIGHT * (LEVELS * float(now.rank - 1) + float(now.level - 1))});
    for (std::uint32_t rank = 1; const auto& floor : _rankGauge) {
        floor->Find("Reached")->SetActive(rank < now.rank);
        floor->Find("Now")->SetActive(rank++ == now.rank);
    }
    showWarning();
}

Routine VsModeTopBaseObj::showTimeLeft() {
    if (isOpen()) co_await _drxCom.showLimitTime(_txtLimitTime, vs().MatchEntryEndDt(), GetText("TXT_VM__00033"));
    co_await _drxCom.showLimitTime(_txtLimitTime, vs().NextTermStartDt(), GetText("TXT_VM__00025"));
}

// Who has not climbed high enough yet will fall; who is at the top hears that.
void VsModeTopBaseObj::showWarning() {
    const auto now = Standing::Of(vs().User());
    const bool isLast = now.level == Stadiums::LevelsOf(now.rank);
    const bool isFalling = !isLast && !vs().User().IsLvUp() && now.rank > 1, isTop = isLast && !Stadiums::Find(now.rank + 1, now.level);
    _txtWarning->SetText(GetText(isTop ? "TXT_VM__00045" : "TXT_VM__00023"));
    _txtWarning->SetColor(isTop ? Color::Bytes(255, 220, 75) : Color());
    _objRankDown->SetActive(isFalling || isTop);
    _objRankDown->Find("Danger")->SetActive(isFalling);
}

void VsModeTopBaseObj::showChallenge() {
    _txtBonusChallenge->SetText(Format(challenge().Name(), challenge().NormaValue()));
    _txtBonusAp->SetText(Format("+{0}", vs().User().VsChallengeAp()));
    _txtBonusItemNum->SetText(Format("x{0}", vs().User().Scarf()));
    _btnUseBonusItem->SetInteractable(vs().User().Scarf());
    _objUseBonusItem->SetActive(false);
    _objBonusChallengeMain->SetActive(false);
}

// Stamina comes back while the player looks at it.
void VsModeTopBaseObj::OnUpdate() {
    const std::uint32_t now = bp();
    _txtAllBpNum->SetText(std::to_string(now));
    _txtGetApRate->SetText(Format(GetText("TXT_VM__00003"), now));
    _objFullBpMatchText->SetActive(now > 1);
    _btnSingleBp->SetInteractable(isOpen() && now);
    _btnAllBp->SetInteractable(isOpen() && now > 1);
    _btnUseHealItem->SetInteractable(isOpen() && now < Work::User().BpMax());
}

// ---- Who comes in --------------------------------------------------------------------------------------------------

void VsModeTopBaseObj::OnAppearSceneEnd() { Start(enter()); }

Routine VsModeTopBaseObj::enter() {
    constexpr std::uint32_t EXPLANATION = 5;
    const auto busy = _busy.Take();
    if (vs().LastResult().Exists()) co_await playLastResult();
    _content->SetActive(true);
    Start(_stadium->LightUp());
    co_await FirstExplainManager::ShowExplain(EXPLANATION);
    Start(playNewBonusAnime());                        // nobody has to wait for that
}

// How the last term has ended: the rank, what it brings, and a fall.
Routine VsModeTopBaseObj::playLastResult() {
    constexpr char SETTINGS[] = "Match_ani_vsmd_stlvup_info";
    const auto last = WorkData::DeepCopy(vs().LastResult());
    const Standing now = Standing::Of(vs().User()), then{last.VsStadiumRank(), last.VsStadiumLv()};
    const auto row = Stadiums::Find(then.rank, then.level);
    if (!row) co_return;
    const auto dialogs = DialogManager::Instance();
    const auto show = [this](Standing standing) {
        _lastResult->ShowFrame("_root.rank", int(standing.rank));
        _lastResult->ShowFrame("_root.rank_lv", int(standing.level) + 1);
    };

    std::ignore = co_await _lastResult->Load(VsModeDataManager::VS_MODE_MAIN_BUNDLE_SUB, "Match_ani_vsmd_stlvup1_vanim", SETTINGS);
    show(then);
    Play(SoundManager::SE_GAME_CLEAR);
    co_await _lastResult->Play("stlvup1Pop");
    const std::string level = getStadiumRankName(then.rank) + Format(GetText("TXT_VM__00008"), then.level), received = "\n" + GetText("TXT_VM__00040");
    const auto most = [](std::vector<EventCommon::RewardData> rewards) { return rewards.resize(std::min<std::size_t>(rewards.size(), 2)), rewards; };
    if (const auto rewards = most(VsRewards::Of(row->RankRewardGroupId())); !rewards.empty())
        co_await dialogs->ShowItemGet(rewards, getStadiumRankName(then.rank) + received, GetText("TXT_VM__00020"));
    if (const auto rewards = most(VsRewards::Of(row->LvRewardGroupId())); !rewards.empty())
        co_await dialogs->ShowItemGet(rewards, level + received, GetText("TXT_VM__00079"));
    co_await _lastResult->Wait("stlvup1End");

    if (now.rank < then.rank) {
        const bool isForced = row->IsForcedDown();         // nobody stays there
        if (!isForced) {
            std::ignore = co_await _lastResult->Load(VsModeDataManager::VS_MODE_MAIN_BUNDLE_SUB, "Match_ani_vsmd_stlvup2_vanim", SETTINGS);
            show(now);
            Play(SoundManager::SE_RM_CHALLENGE_FAIL01);
            co_await _lastResult->Play("stlvup2Pop");
        }
        co_await dialogs->Ask({.message = Format(GetText(isForced ? "TXT_VM__00059" : "TXT_VM__00047"), getStadiumRankName(then.rank), getStadiumRankName(now.rank)),
                               .title = GetText(isForced ? "TXT_VM__00058" : "TXT_VM__00046"), .height = 300});
        if (!isForced) co_await _lastResult->Wait("stlvup2End");
    }
    _lastResult->Clear();
}

bool VsModeTopBaseObj::isChallengeNew() const { return vs().User().LastProcDt() != LocalSaveData::LoadVsModeNowBonusChallengeDate(); }

// It is brought once.
Routine VsModeTopBaseObj::playNewBonusAnime() {
    if (isChallengeNew()) {
        LocalSaveData::SaveVsModeNowBonusChallengeDate(vs().User().LastProcDt());
        Play(SoundManager::SE_ITEM_GET);
        _newChallenge->ShowFrame("_root.stamp", challenge().VsSealId() + 1);
        _newChallenge->Reached.Add({this, [this](const std::string& stage) {
            if (stage == "chalClear") _objBonusChallengeMain->SetActive(true);
            if (stage == "seStmpIn") Play(SoundManager::SE_RM_WHOOSH01);
        }});
        Play(SoundManager::SE_RM_PAPER01);
        co_await _newChallenge->Play("chalEnd", 2);
    }
    _objBonusChallengeMain->SetActive(true);
    _seal->Owner()->SetActive(true);
    co_await _seal->Show(challenge().VsSealId(), VsSeal::SEALING_STAMP_SIZE);
    _newChallenge->Clear();
    _seal->Sparkle();
}

// ---- What the player does ------------------------------------------------------------------------------------------

void VsModeTopBaseObj::kickOff(std::uint32_t bp) {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    MatchDataManager::useScarfNum = _bUseBonusItem;
    MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::VS_MODE, .consumeBp = bp});
    go(Action::Ahead, SceneNames::kMatchBefore);
}

void VsModeTopBaseObj::onClickKickOff() { kickOff(1); }
void VsModeTopBaseObj::onClickKickOffAll() { kickOff(bp()); }

void VsModeTopBaseObj::onClickUseBonusItem() {
    _bUseBonusItem = !_bUseBonusItem;
    Play(_bUseBonusItem ? SoundManager::SE_OK : SoundManager::SE_CANCEL);
    _objUseBonusItem->SetActive(_bUseBonusItem);
    _txtBonusAp->SetColor(_bUseBonusItem ? Color::Bytes(56, 230, 72) : Color());
    _txtBonusAp->SetText(Format("+{0}", Stadiums::WorthOf(vs().User().VsChallengeAp(), _bUseBonusItem, vs().ScarfApBonusRate())));
}

Routine VsModeTopBaseObj::onClickHealItem() {
    using enum NBDialogHealManager::TYPE_HEAL_SELECT;
    if (IsBusy() || WebViewManager::IsWebViewOpen()) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    std::ignore = co_await NBDialogHealManager::ShowHealDialog({.costType = Constants::Menu::Match::CostType::BP, .listTypeDisp = {BP_PB_FULL, BP_PB_1, BP_HEAL, BP_HEAL_MINI_1},
                                                                .costValueMin = 1, .costValueMax = Work::User().BpMax(), .isEnough = true});
}

void VsModeTopBaseObj::onClickCoinStore() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    CoinStoreCommon::ActiveStoreId = STORE_ID::VS;
    go(Action::Ahead, SceneNames::kCoinStorePurchase);
}

void VsModeTopBaseObj::onClickRewardList() {
    if (!IsBusy()) Start(_rewards->Show());
}

void VsModeTopBaseObj::onClickHelp() {
    constexpr std::uint32_t HELP = 79;
    if (!IsBusy() && !DialogManager::Instance()->IsActiveAnyDialog()) WebViewManager::OpenWebViewSite(Constants::Menu::Common::GetDetailHelpUrl(HELP));
}

void VsModeTopBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    Play(SoundManager::SE_CANCEL);
    go(Action::Back);
}
