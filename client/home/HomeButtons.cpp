// The buttons of the home screen, and what stands on them.
#include "client/assets/pictures/PackAgents.h"
#include "client/common/cards/parts/Preferred.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/home/MainHomeController.h"
#include "client/home/MainHomePopupObj.h"
#include "client/home/mailbox/MailBoxMainBaseObj.h"
#include "client/home/matchmenu/MTDataManager.h"
#include "client/modes/rival/RivalMatch.h"
#include "client/net/HxTime.h"
#include "client/platform/WebViewManager.h"
#include "client/rewards/draws/TcHomeBaseObj.h"
#include "client/rewards/missions/AcademyCommon.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/store/premium/PBStoreCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Home.h"
#include "client/workdata/nodes/Mission.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Tc.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using WorkData::Work;
using Action = SceneManager::Action;

namespace {

constexpr double ALERT_DAYS = 7;

enum EventStatus { CAT_NONE, CAT_PREPARE, CAT_OPENED };

// At most one of the two badges is on: a text that ends in '+' goes to the big one, other text to
// the small one, and an empty text hides both.
void showCount(int count, Ref<Object> small, Ref<Object> big) {
    const std::string text = AcademyCommon::GetBadgeNumText(count);
    const bool isMany = text.ends_with('+');
    small->SetActive(!text.empty() && !isMany);
    big->SetActive(isMany);
    (isMany ? big : small)->Get<PreferredBadge>()->SetText(text);
}

void play(const char* sound) { Tonvi::AudioManager::Play(sound); }

}    // namespace

// ---- Badges --------------------------------------------------------------------------------------------------------

void MainHomeBaseObj::checkBudge() {
    const DateTime now = HxTime::GetNowJST();
    int presents = 0;
    bool isUrgent = false;
    for (auto mail : Work::User().Mails()) {
        // A mail that expires exactly now is already out, and counts neither as a present nor as
        // urgent.
        if (mail.ExpiryDt() <= now) continue;
        ++presents;
        // Seven days are 604800 seconds. A mail with six days left raises the alert, one with
        // exactly seven doesn't, and a single urgent mail is enough.
        isUrgent |= mail.ExpiryDt() < now.AddSeconds(ALERT_DAYS * 24 * 3600);
    }
    _objBudgePresentAlert->SetActive(isUrgent);
    // With an urgent present the alert takes the place of the number, so 0 is passed instead of
    // the count.
    showCount(isUrgent ? 0 : presents, _objBudgePresent, _objBudgePresentBig);

    using AcademyCommon::MissionCategory;
    // Built anew before the counts below are asked for.
    AcademyCommon::BuildLocalMissionDic();
    const bool isBeginner = AcademyCommon::GetCategoryTotalNum(MissionCategory::Beginner) > 0;
    // As long as there are beginner missions, cleared or not, the badge counts only the cleared
    // ones among them; after that it counts the cleared ones of all categories.
    showCount(isBeginner ? AcademyCommon::GetCategoryClearedNum(MissionCategory::Beginner) : AcademyCommon::GetAllClearedNum(), _objBudgeMission,
              _objBudgeMissionBig);
    bool isEvent = false;
    // The start belongs to the period and the start of the results doesn't, so the mark goes out
    // once results are shown.
    for (auto event : Work::User().Mission().EventSchedule()) isEvent |= event.EventStartDt() <= now && now < event.EventResultStartDt();
    _objBudgeMissionBeginner->SetActive(isBeginner);
    _objBudgeMissionEvent->SetActive(isEvent && !isBeginner);

    _objBudgeMenu->SetActive(CoinStoreCommon::IsNewArrivalStoreAll() || PBStoreCommon::IsUnderCampaign() || TcHomeBaseObj::IsGetCpUnderCampaign());
}

// ---- The event -----------------------------------------------------------------------------------------------------

void MainHomeBaseObj::InitEventButton() {
    const auto event = Work::Mode().Home().Event();
    const auto status = event.Status();
    // The button needs all three: an event, a status other than none, and a present time within
    // its whole period, preparation included.
    _eventButtonObj->SetActive(event.Exists() && status != CAT_NONE && DrxCommon::IsWithinPeriod(event.StartDt(), event.EndDt()));
    if (!_eventButtonObj->IsOn() || (status != CAT_PREPARE && status != CAT_OPENED)) return;

    (void)_eventTime.Stop();
    const bool isPrepared = status == CAT_PREPARE;
    // The countdown before this one is stopped first, so that two don't write into the same text.
    // A prepared event counts down to its start, an opened one to its end.
    _eventTime = Start(MTDataManager::ShowTimeUntil(_eventTimeText, isPrepared ? event.EventStartDt() : event.EndDt(), TextResources::GetText("TXT_MY__00063"),
                                                    isPrepared ? MTDataManager::ON_NOW : MTDataManager::OVER));
    ShowPicture(_eventLogo, TextureLoader::EventIconAgent::Load(event.iconNo()));
    if (_eventPrepareBgObj) _eventPrepareBgObj->SetActive(isPrepared);
    if (_eventOpenBgObj) _eventOpenBgObj->SetActive(!isPrepared);
    // The badge is only for an event that leads to the rival match, and only while a rival exists
    // and that event is in its main state.
    if (_objBudgeEvent && event.SceneName() == SceneNames::kRivalMatchTop && RivalMatchDataManager::checkExistRival() &&
        RivalMatchDataManager::GetEventState() == EventCommon::State::Event)
        _objBudgeEvent->SetActive(true);
}

// Reads all or nothing: a key without a value, or one that comes twice, discards the pairs already
// read and gives an empty map, as does text without the prefix.
std::map<std::string, std::string> MainHomeBaseObj::AnalyzeEventOptions(const std::string& options) {
    constexpr std::string_view PREFIX = "options?";
    std::map<std::string, std::string> read;
    if (options.find(PREFIX) == options.npos) return read;
    for (auto& [key, value] : SceneUtil::SplitOptions(options.substr(PREFIX.size())))
        if (!value || !read.emplace(key, *value).second) return {};
    return read;
}

void MainHomeBaseObj::OnClickEvent() {
    const auto event = Work::Mode().Home().Event();
    if (!event.Exists() || DialogManager::Instance()->IsActiveAnyDialog()) return;
    const auto status = event.Status();
    if (status != CAT_PREPARE && status != CAT_OPENED) return;
    // The clock is asked again at the tap, as the status may have been fetched long before. Say
    // the period starts on the 1st, the event on the 5th, and both end on the 10th: with a
    // prepared status, a tap on the 3rd opens the preparatory scene, on the 6th the event itself,
    // and on the 12th tells that it is over.
    const bool hasBegun = DrxCommon::IsWithinPeriod(event.EventStartDt(), event.EndDt());
    if (!hasBegun && (status == CAT_OPENED || !DrxCommon::IsWithinPeriod(event.StartDt(), event.EndDt()))) {
        Start(tellEventIsOver());
        return;
    }
    const std::string main = hasBegun ? event.SceneName() : event.PreSceneName(), sub = hasBegun ? event.SubSceneName() : event.PreSubSceneName();
    SceneOptions options;
    for (auto& [key, value] : AnalyzeEventOptions(hasBegun ? event.Options() : event.PreOptions())) options[key] = value;
    play(SoundManager::SE_OK);
    // A sub scene wins over a main one. If both names are empty, the tap only makes its sound.
    if (!sub.empty()) SceneManager::Instance()->RequestScene(Action::Ahead, {}, sub, options);
    else if (!main.empty()) SceneManager::Instance()->RequestScene(Action::Ahead, main, {}, options);
}

Routine MainHomeBaseObj::tellEventIsOver() {
    co_await DialogManager::Instance()->Ask({.message = TextResources::GetText("TXT_MY__00062")});
    // Waits for the dialog to be closed, then has the home screen rebuilt, since its event button
    // is out of date.
    _around.controller->RebuildMainHome();
}

// ---- The others ----------------------------------------------------------------------------------------------------

bool MainHomeBaseObj::IsCampaignButtonActive() {
    const auto campaign = Work::Mode().Tc();
    return campaign.Exists() && campaign.IsDispMyPage() && DrxCommon::IsWithinPeriod(campaign.StartDt(), campaign.EndDt());
}

void MainHomeBaseObj::OnClickMenu() {
    // A tap that can't take TapButtons is dropped before any sound or scene change, here and in
    // the three handlers below.
    if (!TapButtons.Take()) return;
    play(SoundManager::SE_WINDOW_OPEN);
    _around.popup->ShowMenu(IsCampaignButtonActive());
}

void MainHomeBaseObj::OnClickNews() {
    if (!TapButtons.Take()) return;
    WebViewManager::OpenWebViewSite("news/index.php");
    // Keeps the time of this visit to the news, in the same Japanese time that the badges are
    // reckoned in.
    LocalSaveData::SaveLastDispNews(HxTime::GetNowJST());
}

void MainHomeBaseObj::OnClickMission() {
    if (!TapButtons.Take()) return;
    play(SoundManager::SE_WINDOW_OPEN);
    SceneManager::Instance()->RequestScene(Action::Ahead, {}, SceneNames::kAcademyRegular);
}

void MainHomeBaseObj::OnClickPresent() {
    if (!TapButtons.Take()) return;
    play(SoundManager::SE_WINDOW_OPEN);
    Start(showPresent());
}

// Who comes back from a draw sees the home screen's news only after the box has been closed.
Routine MainHomeBaseObj::showPresent() {
    const auto layer = _around.popup->MailBox();
    if (const auto box = layer->GetFirstBelow<MailBoxMainBaseObj>(Among::ALL)) {
        box->init(layer);
        // The box is closed when its layer is switched off or destroyed; testing the reference
        // first keeps the wait from touching a dead layer.
        co_await Until([layer] { return !layer || !layer->IsOn(); });
    }
    // Presents may have been taken in the meantime, so money and badges are refreshed, even if no
    // box was found.
    ShowMoney();
    checkBudge();
    if (!bDoCardLottery) co_return;
    _around.controller->ShowLoading(true);
    co_await getHomeData(false, {});
    _around.controller->ShowLoading(false);
    // Cleared only after the home data request has finished, so the flag stays set while it is
    // under way.
    bDoCardLottery = false;
}
