/*
 * Runs the page of the campaign draw. init() writes the whole page from the work data, and draw()
 * sends the request, shows the outcome through showDraw(), fetches the campaign again and ends in
 * init(). _busy lets one action run at a time: draw() and help() hold it as long as they run,
 * while the list and the way back keep their hold in _open. _page tells which overlay waits for
 * its OK, and the back key follows it.
 */
#include "client/rewards/draws/TcHomeBaseObj.h"

#include "client/assets/Assets.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/DrxCommon.h"
#include "client/common/rewards/RewardLabel.h"
#include "client/common/widgets/buttons/ButtonAction.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/master/MasterData.h"
#include "client/master/RewardGroups.h"
#include "client/master/tables/Gacha.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/platform/WebViewManager.h"
#include "client/rewards/draws/TcRewardSetting.h"
#include "client/rewards/login/LoginBonusDialog.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Tc.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

using namespace Qm;
using EventCommon::RewardData, TextResources::GetText, WorkData::Work;

STORED(TcHomeBaseObj, _btnBack, _btnGacha, _btnInner, _btnHelp, _txtRewardStatus, _txtLimitDate, _txtCpStatus, _txtFreeGacha, _txtInfoGacha,
       _txtInnerRewardStatus, _imgInnerComplete, _objCpStatus, _objBoxBG, _objBase, _objInner, _objPresentBox, _vanimEvent, _objPopUp,
       _txtPopUpItemName, _txtPopUpHeader, _txtPopUpMessage, _objItemLoopPanelPickUp, _objItemLoopPanelPickUpMulti, _objItemLoopPanelNormal,
       _objItemLoopPanelNormalMulti, _objItemLoopTop)
HANDLERS(TcHomeBaseObj, onClickGacha, onClickInner, onClickInnerOk, onClickHelp, onClickBack, onClickPopUpOk)

namespace {

constexpr char TC_MAIN_BUNDLE_SUB[] = "qm/menu/campaign/tc/{0:d4}/qm_menu_campaign_tc_sub", TC_URL[] = "mode/tc/tc_top.php";
constexpr char CAMPAIGN_SCREEN_DUMMY[] = "screen_txt_frame", CAMPAIGN_SCREEN[] = "TC_img_ani_screen_txt";    // a caption within the animation
constexpr std::size_t MAX_DROPS = 5;

// Counts entries not yet taken: with 3 of 10 taken it gives 7.
int rewardsLeft() {
    int left = 0;
    for (auto reward : Work::Mode().Tc().Rewards()) left += !reward.IsGet();
    return left;
}

}    // namespace

// These rows are patterns that showRewards() copies, so they stay hidden themselves.
void TcHomeBaseObj::OnCreated() {
    for (auto row : {_objItemLoopPanelPickUp, _objItemLoopPanelPickUpMulti, _objItemLoopPanelNormal, _objItemLoopPanelNormalMulti})
        row->Owner()->SetActive(false);
}

// A screen that goes while a box is being opened leaves the bars as they were.
void TcHomeBaseObj::OnDestroyed() {
    if (const auto menu = MenuManager::Instance()) menu->SetInteractable(true);
}

// _btnGacha is left out, because it also depends on points and free draws; init() and draw() set
// it themselves.
void TcHomeBaseObj::setInteractable(bool on) {
    MenuManager::Instance()->SetInteractable(on);
    for (auto button : {_btnBack, _btnInner, _btnHelp}) button->SetInteractable(on);
}

// draw() ends here after an error as well as after a success, so this has to bring back the page
// and unlock the buttons that draw() locked.
void TcHomeBaseObj::init() {
    const auto campaign = Work::Mode().Tc();
    const int left = rewardsLeft();
    _objInner->SetActive(false);
    _vanimEvent->Owner()->SetActive(false);
    _objBase->SetActive(true);
    setInteractable(true);

    _txtRewardStatus->SetText(Format("{0}/{1}", left, campaign.Rewards().Count()));
    _objCpStatus->SetActive(left > 0);
    _objBoxBG->SetActive(left > 0);
    _txtCpStatus->SetText(Format(GetText("TXT_TC__00006"), campaign.Pt()));
    const bool earnsMore = campaign.TodayMatchCnt() < campaign.TodayMatchCntMax();
    _txtInfoGacha->SetText(GetText(left == 0 ? "TXT_TC__00008" : earnsMore ? "TXT_TC__00002" : "TXT_TC__00003"));
    if (left > 0) _objPresentBox->Resume();
    else _objPresentBox->Stop();
    // Must come before isBtnGachaEnable(), which replaces this text when a draw is free.
    _txtFreeGacha->SetText(GetText("TXT_TC__00005"));
    _btnGacha->SetInteractable(isBtnGachaEnable(left));
    _txtLimitDate->SetText(Format(GetText("TXT_TC__00011"), FormatDate(HxTime::TransLocal(campaign.EndDt()), "yyyy/MM/dd HH:mm")));
    // When draw() calls init() it still holds _busy, so onClickHelp() does nothing then.
    if (!campaign.IsDispIntro()) onClickHelp();
}

bool TcHomeBaseObj::isBtnGachaEnable(int left) {
    const auto campaign = Work::Mode().Tc();
    // A free draw needs no points. With today's free ones used up, 30 points against a price of 50
    // leave the button off, and with no rewards left neither way is open.
    const bool isFree = left > 0 && campaign.TodayFreeCnt() < campaign.TodayFreeCntMax();
    const bool isOpen = isFree || (left > 0 && campaign.Pt() >= campaign.ConsumePt());
    if (isFree) _txtFreeGacha->SetText(GetText("TXT_TC__00004"));
    if (const auto action = _btnGacha->Owner()->Get<ButtonAction>(); action && !isOpen) action->ShowAnimation = false;
    return isOpen;
}

// With any points, though a draw may cost more.
bool TcHomeBaseObj::IsGetCpUnderCampaign() {
    const auto campaign = Work::Mode().Tc();
    // Outside the period or with nothing left to take, points and free draws no longer matter.
    if (!campaign.Exists() || !DrxCommon::IsWithinPeriod(campaign.StartDt(), campaign.EndDt()) || rewardsLeft() == 0) return false;
    return campaign.Pt() != 0 || campaign.TodayFreeCnt() < campaign.TodayFreeCntMax();
}

// ---- The draw --------------------------------------------------------------------------------------------------------

void TcHomeBaseObj::onClickGacha() {
    if (_busy.IsFree()) Start(draw());
}

Routine TcHomeBaseObj::draw() {
    // Held by a named local, so it lasts until the routine ends, by the early return too.
    const auto busy = _busy.Take();
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    setInteractable(false);
    _btnGacha->SetInteractable(false);
    _objPresentBox->Pause();
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::TC::DoGacha{});
    if (reply.HasError) co_return init();

    const auto popup = Work::Result().Mode().Tc().DoGacha().RewardPopup();
    const auto rewards = RewardData::AllOf(popup.Rewards());
    // showDraw() reads rewards.front(), so it must not get an empty list.
    if (!rewards.empty()) co_await showDraw(std::string(popup.Title().Str()), rewards);
    // Points, counts and taken rewards must be new before init() reads them. The film's object
    // stays active meanwhile, as showDraw() doesn't switch it off.
    [[maybe_unused]] const auto newest = co_await Net::Request(Net::Mode::TC::GetCampaignData{});
    _vanimEvent->Clear();
    // showDraw() switches the bars off for the film, and init() doesn't bring them back.
    MenuManager::Instance()->SetBarsActive(true);
    init();
}

Routine TcHomeBaseObj::showDraw(std::string title, std::vector<RewardData> rewards) {
    _txtPopUpHeader->SetText(title);
    // The popup names the first reward only, even if the film drops several.
    _txtPopUpItemName->SetText(RewardLabel::NameWithNumber(rewards.front()));
    _txtPopUpMessage->SetText(GetText(rewards.front().IsMail ? "TXT_TC__00010" : "TXT_TC__00009"));

    // The film is seen as soon as it's loaded: all else comes first, and the page makes room in the same frame.
    const std::uint32_t type = Work::Mode().Tc().Type();
    std::vector<std::shared_ptr<Texture>> drops;
    // Of seven rewards the first five get a picture. Loading one after another keeps their order
    // for the slots below.
    for (auto& reward : rewards)
        if (drops.size() < MAX_DROPS)
            drops.push_back(co_await TextureLoader::LoadPicture<Texture>(TextureLoader::IconAgent::Find(reward.Cat1, reward.Cat2, reward.Cat3)));
    const auto caption = co_await Assets::Load<Texture>(Format(TC_MAIN_BUNDLE_SUB, type), CAMPAIGN_SCREEN);
    _vanimEvent->Owner()->SetActive(true);
    if (co_await _vanimEvent->Load(Format(TC_MAIN_BUNDLE, type), "Login_ani_login_campaign_vanim", "Login_ani_login_campaign_info")) {
        // Slots count from 1 with two digits, so drops[0] goes to the one that ends in 01.
        for (std::size_t i = 0; i < drops.size(); ++i) _vanimEvent->SetPicture(Format("{0}{1:d2}", StageAnimation::DROP_SLOT, i + 1), drops[i]);
        _vanimEvent->SetPicture(CAMPAIGN_SCREEN_DUMMY, caption);
        // If the film can't be loaded, page and bars stay and the popup opens over them.
        _objBase->SetActive(false);
        MenuManager::Instance()->SetBarsActive(false);
        co_await _vanimEvent->Play(int(drops.size()), "itemGet");
    }
    // Set before the popup opens, as onClickPopUpOk() ignores presses on other pages; its change
    // to None ends the wait below.
    _page = Page::TurnToMain;
    _objPopUp->onOpenPopUp(Owner());
    co_await Until([this] { return _page != Page::TurnToMain; });
    _objPopUp->Owner()->SetActive(false);
}

void TcHomeBaseObj::onClickPopUpOk() {
    if (_page != Page::TurnToMain || _objPopUp->IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    _page = Page::None;
}

// ---- The list of rewards ---------------------------------------------------------------------------------------------

void TcHomeBaseObj::onClickInner() {
    if (!_busy.IsFree()) return;
    // A member keeps the hold, as the list stays open after this method returns; onClickInnerOk()
    // gives it back.
    _open = _busy.Take();
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    _page = Page::TurnToInner;
    MenuManager::Instance()->SetInteractable(false);
    _txtInnerRewardStatus->SetText(_txtRewardStatus->GetText());
    _imgInnerComplete->SetActive(rewardsLeft() == 0);
    showRewards();
    _objInner->SetActive(true);
}

void TcHomeBaseObj::showRewards() {
    // Without this the rows of the last opening would stay beside the new ones.
    for (auto row : _objItemLoopTop->Children()) Destroy(row);
    for (auto group : Work::Mode().Tc().Rewards()) {
        const auto rewards = RewardData::AllOf(RewardGroups::Of(group.RewardGroupId()));
        // A group of two with one highlight gets the PickUpMulti row; an empty group counts as
        // single.
        const bool isSpecial = std::ranges::any_of(rewards, &RewardData::IsHighlight), isSingle = rewards.size() < 2;
        const auto look = isSpecial ? (isSingle ? _objItemLoopPanelPickUp : _objItemLoopPanelPickUpMulti)
                                    : (isSingle ? _objItemLoopPanelNormal : _objItemLoopPanelNormalMulti);
        const auto row = Spawn(*look->Owner(), _objItemLoopTop);
        row->SetActive(true);
        row->Get<TcRewardSetting>()->Show(rewards, group.IsGet());
    }
}

void TcHomeBaseObj::onClickInnerOk() {
    if (_page != Page::TurnToInner) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    _objInner->SetActive(false);
    MenuManager::Instance()->SetInteractable(true);
    _page = Page::None;
    _open = {};
}

// ---- The ways out ----------------------------------------------------------------------------------------------------

void TcHomeBaseObj::onClickHelp() {
    if (_busy.IsFree()) Start(help());
}

Routine TcHomeBaseObj::help() {
    const auto busy = _busy.Take();
    WebViewManager::OpenWebViewSite(TC_URL);
    // Keeps _busy taken until the web view is closed, so no draw or list starts behind it.
    co_await Until([] { return !WebViewManager::IsWebViewOpen(); });
}

void TcHomeBaseObj::onClickBack() {
    if (!_busy.IsFree()) return;
    // This hold isn't given back here, so a second press or a draw does nothing while the scene
    // changes.
    _open = _busy.Take();
    SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}

void TcHomeBaseObj::OnBackKeyRecieved() {
    // Closes what lies on top before the screen is left. During a draw without its popup this ends
    // in onClickBack(), which finds _busy taken and does nothing.
    if (_page == Page::TurnToInner) onClickInnerOk();
    else if (_page == Page::TurnToMain) onClickPopUpOk();
    else onClickBack();
}
