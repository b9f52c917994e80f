/*
 * Runs the mission screen with its beginner, normal and event pages, and the three tabs of the
 * normal one. Setup chooses the start, and rebuildScreenObject makes the mission data and panels
 * anew and passes the choice to setPage, which goes on to setTab or showEvent. Panels are all made
 * at once; changing page or tab only sorts and switches them. _current says what is shown, and a
 * clock checks it each second for time that has run out. _busy blocks leaving and event notices
 * while a dialog or an exit is under way.
 */
#include "client/rewards/missions/AcademyRegularBaseObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/boot/TitleCommon.h"
#include "client/common/Constants.h"
#include "client/common/cards/parts/Preferred.h"
#include "client/common/widgets/Extensions.h"
#include "client/common/widgets/lists/DelaySettingVerticalScrollContent.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/util/Texts.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/options/FirstExplainManager.h"
#include "client/options/TutorialDataManager.h"
#include "client/platform/WebViewManager.h"
#include "client/rewards/ReceivedView.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/ClubSupporters.h"
#include "client/workdata/nodes/Home.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Systems.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

using namespace Qm;
using WorkData::Work, TextResources::GetText, AcademyCommon::EventState;
using CSDEF::HOME::MISSION_LINK_TO;

STORED(AcademyRegularBaseObj, _pageList, _limitRoot, _bodyArea, _receiveAllArea, _normalEmptyRoot, _limitText, _eventLimitText,
       _eventEmptyText, _autoYellText, _eventBanner, _itemsBanner, _supportersBanner, _itemsRoot, _supportersRoot, _eventEmptyRoot,
       _pickups, _receiveAllButtons, _tabs, _tabRoot, _changer, _normalList, _eventList, _beginnerList, _panelTemplate, _received)
HANDLERS(AcademyRegularBaseObj, OnTabNormalClicked, OnTabWeeklyClicked, OnTabDailyClicked, OnCloseButtonClicked,
         OnEventHelpButtonClicked, onClickClubSupportersBanner, OnGetAllRewardButtonClicked)

namespace {

using MissionCategory = AcademyCommon::MissionCategory;
using PAGE = AcademyCommon::PAGE;
using TAB = AcademyCommon::TAB;

// The number put in is the event's banner number, not its id.
constexpr char HELP_URL[] = "mode/mission/mission_event_{0}.php";
// Indexed by the value of PAGE, so the order must follow the enum, and PAGE::None, being -1, may
// not be looked up. The names are compared with those of the objects in _pageList.
constexpr const char *PAGE_NAMES[] = {"PageNormal", "PageEvent", "PageBeginner"};

// Daily and weekly missions have a line with the time that is left, and less room below it.
struct NormalLayout { float bodyY, bodyHeight, buttonY; };
constexpr NormalLayout WITH_LIMIT{-64, -352, -258}, WITHOUT_LIMIT{-40, -304, -210};

// The values of TAB also index _tabs and _contentPos: 0 normal, 1 weekly, 2 daily. Those lists
// have to keep this order.
MissionCategory categoryOf(TAB tab) {
    switch (tab) {
        case TAB::Normal: return MissionCategory::Normal;
        case TAB::Weekly: return MissionCategory::Weekly;
        case TAB::Daily: return MissionCategory::Daily;
        default: return MissionCategory::None;
    }
}

// An empty result means that the time is up; updateLimitText relies on that.
std::string restTime(DateTime end, const char* minutes, const char* hours, const char* days) {
    return Util::GetRestTimeString(HxTime::GetNowJST(), end, {GetText(minutes), GetText(hours), GetText(days)});
}

void setY(Ref<Object> area, float y) { area->Place().SetAnchoredPosition({area->Place().AnchoredPosition().x, y}); }

}    // namespace

void AcademyRegularBaseObj::OnCreated() {
    _panelPool.emplace(_panelTemplate->Owner());
    // The template serves for copying and isn't itself a mission, so it is hidden.
    _panelTemplate->Owner()->SetActive(false);
}

void AcademyRegularBaseObj::Setup() {
    _isExecEventNotify = false;
    rebuildScreenObject(checkInitPageAndTab());
    // An event that is over is told at once only if the beginner's explanation has been seen.
    // Otherwise explainToBeginner does it at its own end, so that the two don't overlap.
    if (FirstExplainManager::IsAlreadyDisp(Constants::FirstExplain::BEGGINER_EXPLAIN_ID)) checkEventEnd();
    else Start(explainToBeginner());
    Start(followClock());
}

// Who opens the screen may say what it begins with: by an option, or before that by SetStartPage. Else the home screen's
// link decides.
AcademyRegularBaseObj::StartPage AcademyRegularBaseObj::checkInitPageAndTab() const {
    const auto options = SceneManager::Instance()->GetActiveSceneOptions();
    const auto page = options.GetValue<std::string>("academyPage", ""), tab = options.GetValue<std::string>("academyTab", "");
    StartPage start = AcademyCommon::GetStartPage();
    if (page == "event") {
        // No event is named, so the id is 0 and rebuildScreenObject puts the first running event
        // in its place.
        start = {.page = PAGE::Event};
    } else if (page == "normal" || (start.page != PAGE::Event && start.page != PAGE::Beginner)) {
        if (tab == "normal") start = {PAGE::Normal, TAB::Normal};
        else if (tab == "daily") start = {PAGE::Normal, TAB::Daily};
        else if (tab == "weekly") start = {PAGE::Normal, TAB::Weekly};
        else start.page = PAGE::None;
    }

    // Counts the missions of the last build, since Setup calls this before the new one is made.
    const bool isBeginner = AcademyCommon::GetCategoryTotalNum(MissionCategory::Beginner) > 0;
    if (isBeginner || !FirstExplainManager::IsAlreadyDisp(Constants::FirstExplain::BEGGINER_EXPLAIN_ID)) return start;
    const auto link = Work::Mode().Home().Mission();
    // A link to one of these four targets replaces what was found above, while any other target
    // keeps it.
    switch (link.LinkTo()) {
        case MISSION_LINK_TO::EVENT: return {PAGE::Event, TAB::None, link.LinkToEventId()};
        case MISSION_LINK_TO::DAILY: return {PAGE::Normal, TAB::Daily};
        case MISSION_LINK_TO::WEEKLY: return {PAGE::Normal, TAB::Weekly};
        case MISSION_LINK_TO::NORMAL: return {PAGE::Normal, TAB::Normal};
        default: return start;
    }
}

Routine AcademyRegularBaseObj::explainToBeginner() {
    // Held over the explanation and both requests, so that the player can't leave the screen in
    // between.
    auto busy = _busy.Take();
    co_await FirstExplainManager::ShowExplain(Constants::FirstExplain::BEGGINER_EXPLAIN_ID);
    co_await TutorialDataManager::setTutorialFlags(TutorialDataManager::TUTORIAL_FLAGS::FLAG4);
    LocalSaveData::SaveLoginBonusFlag(true);           // also if the game ends before the reply
    [[maybe_unused]] const auto reply = co_await Net::Request(Net::User::DoDailyLogin{});    // if it fails, the next start of the game does it
    TitleCommon::LoginTime = HxTime::GetNowJST();
    TitleCommon::IsSyncTimeFinished = true;
    // Given back before the check, because checkEventEnd does nothing while the screen is busy.
    busy = {};
    checkEventEnd();
}

// ---- What is shown -------------------------------------------------------------------------------------------------

void AcademyRegularBaseObj::rebuildScreenObject(StartPage show) {
    // The data must come first: the panels, the choice of page, the changer and the badges below
    // all read it.
    AcademyCommon::BuildLocalMissionDic();
    createMissionItems();
    // Beginner missions take precedence when no page is asked for. A normal page without a tab
    // opens on the daily missions.
    if (show.page == PAGE::None)
        show.page = AcademyCommon::GetCategoryTotalNum(MissionCategory::Beginner) ? PAGE::Beginner : PAGE::Normal;
    if (show.page == PAGE::Normal && show.tab == TAB::None) show.tab = TAB::Daily;

    const auto events = AcademyCommon::GetActiveEventIdList();
    _changer->Setup(events, show.page);
    // An event that is no longer running gives way to the first that is. With none running the id
    // stays, and the page shows its empty text.
    if (show.page == PAGE::Event && !events.empty() && std::ranges::find(events, show.eventId) == events.end()) show.eventId = events[0];
    // setPage would return early for the page that is already shown. The tab is left as it is, so
    // that leaveTab can still save its scroll position. show is a copy, so this is harmless when
    // _current itself was passed in.
    _current.page = PAGE::None;                        // all of it is shown anew
    setPage(show);
    for (std::size_t tab = 0; tab < _tabs.size(); ++tab)
        _tabs[tab].badge->SetText(AcademyCommon::GetBadgeNumText(AcademyCommon::GetCategoryClearedNum(categoryOf(TAB(tab)))));
}

// Normal, weekly and daily missions share one list; their panels are told apart later by switching
// them on and off.
Ref<ScrollView> AcademyRegularBaseObj::listOf(MissionCategory category) const {
    return category == MissionCategory::EventNormal ? _eventList : category == MissionCategory::Beginner ? _beginnerList : _normalList;
}

void AcademyRegularBaseObj::createMissionItems() {
    // Returned before any is taken out again, so that a rebuild uses the old panels. The
    // dictionary is emptied with them, as its entries would point to panels that now belong to the
    // pool.
    _panelPool->PushAll();
    _missionItemDic.clear();
    for (auto& [id, mission] : AcademyCommon::GetLocalMissionDic()) {
        // listOf would put these among the normal missions.
        if (mission.category == MissionCategory::None) continue;
        const auto panel = _panelPool->Pop();
        panel->SetParent(listOf(mission.category)->Content(), Keep::LOCAL);
        panel->SetName(Format("MissionItemPanel_{0:D4}_{1}", id, NameOf(mission.category)));
        _missionItemDic[id] = panel->Get<MissionPanelItemObj>();
        _missionItemDic[id]->Setup(mission, Owner());
    }
}

// What can be collected stands first.
void AcademyRegularBaseObj::activateMissionItems(MissionCategory category, std::uint32_t eventId, bool hasButtons) {
    std::vector<Ref<MissionPanelItemObj>> panels;
    for (auto& [id, panel] : _missionItemDic) panels.push_back(panel);
    // False sorts before true, so a cleared mission of order 5 stands before an open one of order
    // 1. Equal orders are settled by the mission id, which keeps the sequence the same from one
    // call to the next.
    std::ranges::sort(panels, {}, [](auto& panel) {
        const auto& mission = panel->Mission();
        return std::tuple(!mission.cleared, mission.order, mission.missionId);
    });
    int cleared = 0;
    for (auto panel : panels) {
        // Moving each one to the end in turn leaves the panels of a list in sorted order. This
        // includes those that are about to be hidden.
        panel->Owner()->SetAsLast();
        // Only panels that are shown for this category and event count, so cleared missions on
        // other tabs don't enable the button.
        if (panel->SetItemActive(category, eventId) && panel->Mission().cleared) ++cleared;
    }
    // Without missions the buttons vanish; with missions but nothing cleared they stay and can't
    // be pressed.
    for (auto button : _receiveAllButtons) {
        button->Owner()->SetActive(hasButtons);
        button->SetInteractable(cleared > 0);
    }
}

AcademyRegularBaseObj::MissionCategory AcademyRegularBaseObj::shownCategory() const {
    if (_current.page == PAGE::Normal) return categoryOf(_current.tab);
    return _current.page == PAGE::Event ? MissionCategory::EventNormal : MissionCategory::Beginner;
}

void AcademyRegularBaseObj::setPage(StartPage show) {
    // The tab isn't compared: a change of tab within the normal page has to go through setTab. On
    // the event page another event counts as a change.
    if (show.page == _current.page && (show.page != PAGE::Event || show.eventId == _current.eventId)) return;
    // Saves the scroll position and sets the tab to None, without which setTab could take the new
    // tab for the one already shown and return early.
    leaveTab();
    _current.page = show.page;
    _current.eventId = show.eventId;
    for (auto page : _pageList) page->SetActive(page->Name() == PAGE_NAMES[int(show.page)]);
    // Cleared before showEvent, which may set it again for the new event.
    _isEventEndDisp = false;
    _tabRoot->SetActive(show.page != PAGE::Beginner);
    if (show.page == PAGE::Beginner) activateMissionItems(MissionCategory::Beginner, 0, true);
    if (show.page == PAGE::Event) showEvent(show.eventId);
    if (show.page == PAGE::Normal) setTab(show.tab);
    if (show.page != PAGE::Beginner) {
        setTabsSelectable(show.page == PAGE::Normal);
        _changer->setChangerButtonImage(show.page == PAGE::Event);
    }
    _changer->ClosePopup();
}

void AcademyRegularBaseObj::showEvent(std::uint32_t eventId) {
    // From here on _current must already hold this page and event, because updateLimitText reads
    // them from there.
    setEventHeader(eventId);
    const int missions = AcademyCommon::GetCategoryTotalNum(MissionCategory::EventNormal, eventId);
    const bool isOn = AcademyCommon::GetEventInfo(eventId).State == EventState::Event;
    _eventEmptyRoot->SetActive(missions == 0);
    _eventEmptyText->SetText(GetText(isOn ? "TXT_AC__00034" : "TXT_AC__00025"));
    // Only noted here; checkEventEnd acts on it later, once the page is complete and the screen is
    // free.
    _isEventEndDisp = updateLimitText();
    activateMissionItems(MissionCategory::EventNormal, eventId, missions > 0);
}

void AcademyRegularBaseObj::setTab(TAB tab) {
    _changer->ClosePopup();
    // Switching the toggles can call onTabClicked again, which ignores such calls while this is
    // set.
    _tglStatusChangeBusy = true;
    for (std::size_t i = 0; i < _tabs.size(); ++i) _tabs[i].tgl->SetOn(TAB(i) == tab);    // a tap on the one that is on has switched it off
    _tglStatusChangeBusy = false;
    // Comes after the toggles are set, so that a tap on the current tab still puts its mark back.
    if (tab == _current.tab) return;
    // Stopped before leaveTab reads the position, and so that the swing of the old tab doesn't
    // carry on in the new one.
    _normalList->StopMovement();
    _eventList->StopMovement();
    leaveTab();
    _current.tab = tab;
    updateLimitText();

    const int missions = AcademyCommon::GetCategoryTotalNum(categoryOf(tab));
    activateMissionItems(categoryOf(tab), 0, missions > 0);
    _normalEmptyRoot->SetActive(missions == 0);
    // The tabs share this list, so each gets back its own saved position after its panels have
    // been switched on.
    _normalList->Content()->Get<DelaySettingVerticalScrollContent>()->SetDelayLocalPositionY(_contentPos[std::size_t(tab)]);
}

// Its list will be where the player has left it.
void AcademyRegularBaseObj::leaveTab() {
    // With no tab open there is nothing to save, and None, being -1, would be no index.
    if (_current.tab != TAB::None) _contentPos[std::size_t(_current.tab)] = _normalList->Content()->Place().AnchoredPosition().y;
    _current.tab = TAB::None;
}

void AcademyRegularBaseObj::setTabsSelectable(bool on) {
    // Only the mark of the chosen tab is hidden. The tabs can still be tapped on the event page,
    // and lead back to the normal one.
    for (auto& tab : _tabs) tab.onImage->SetAlpha(on ? 1 : 0);
}

// Whether the event on the screen is over.
bool AcademyRegularBaseObj::updateLimitText() {
    if (_current.page == PAGE::Event) {
        const auto event = AcademyCommon::GetEventInfo(_current.eventId);
        // EndDt belongs to the present state: during the event it is the start of the results,
        // afterwards the end of collecting. The texts differ accordingly.
        const std::string rest = event.State == EventState::Event ? restTime(event.EndDt, "TXT_AC__00020", "TXT_AC__00019", "TXT_AC__00018")
                                                                  : restTime(event.EndDt, "TXT_AC__00023", "TXT_AC__00022", "TXT_AC__00021");
        _eventLimitText->SetText(rest);
        return rest.empty();
    }
    const bool hasLimit = _current.tab != TAB::Normal, isDaily = _current.tab == TAB::Daily;
    const NormalLayout& layout = hasLimit ? WITH_LIMIT : WITHOUT_LIMIT;
    setY(_bodyArea, layout.bodyY);
    _bodyArea->Place().SetSizeDifference({_bodyArea->Place().SizeDifference().x, layout.bodyHeight});
    setY(_receiveAllArea, layout.buttonY);
    _limitRoot->SetActive(hasLimit);
    std::string rest;
    if (hasLimit) {
        const DateTime end = isDaily ? Work::Systems().NextDatelineDt() : Work::User().Mission().WeeklyEndDt();
        rest = restTime(end, "TXT_AC__00008", "TXT_AC__00007", "TXT_AC__00006");
        // A day or week that has run out gets a fixed text. The result is false all the same, as
        // the notice is meant for events alone.
        if (rest.empty()) rest = GetText(isDaily ? "TXT_AC__00027" : "TXT_AC__00028");
    }
    _limitText->SetText(rest);
    return false;
}

// An event that is over gives its rewards for some days yet, and is shown anew then.
Routine AcademyRegularBaseObj::followClock() {
    for (;;) {
        co_await Seconds(1);
        // Beginner missions have no line with the time left.
        if (_current.page == PAGE::Beginner) continue;
        const bool hasEnded = updateLimitText();
        // While a dialog is open or the screen is being left, the end is found again on a later
        // round.
        if (!hasEnded || IsBusy()) continue;
        // Needed before isEventOn, which would otherwise still find the event in the old data. If
        // its rewards can still be collected it is now in state Reward and is redrawn; if it is
        // gone the player is told.
        AcademyCommon::BuildLocalMissionDic();
        if (isEventOn()) rebuildScreenObject(_current);
        else Start(tellEventEnd());
    }
}

// True in state Reward as well. An event that isn't running comes back with Id 0.
bool AcademyRegularBaseObj::isEventOn() const { return AcademyCommon::GetEventInfo(_current.eventId).Id; }

void AcademyRegularBaseObj::setEventHeader(std::uint32_t eventId) {
    // All are hidden first, so an event without a schedule is left with no header.
    for (auto header : {_itemsRoot, _supportersRoot, _eventBanner->Owner()}) header->SetActive(false);
    for (auto schedule : Work::User().Mission().EventSchedule()) {
        if (schedule.EventId() != eventId || eventId == 0) continue;
        // showPickups also fills the pickup views, and being on the left it runs for supporters'
        // events too. One of the three headers results: supporters first, then pickups, then the
        // plain banner.
        const bool isForSupporters = schedule.IsClubSupporters(), hasItems = showPickups(schedule) > 0 && !isForSupporters;
        const bool isPlain = !hasItems && !isForSupporters;
        _itemsRoot->SetActive(hasItems);
        _supportersRoot->SetActive(isForSupporters);
        _eventBanner->Owner()->SetActive(isPlain);
        if (isPlain) ShowPicture(_eventBanner, TextureLoader::BannerAgent::Load(schedule.BannerNo()));
        else ShowPicture(hasItems ? _itemsBanner : _supportersBanner, TextureLoader::MissionItemBannerAgent::Load(schedule.MissionBannerNo()));
        if (isForSupporters) _autoYellText->SetText(Work::Mode().ClubSupporters().IsAutoYell() ? "ON" : "OFF");
    }
}

std::size_t AcademyRegularBaseObj::showPickups(const WorkData::User::MissionEventScheduleWork& schedule) {
    std::size_t count = 0;
    for (auto pickup : schedule.PickupMissions()) {
        // Pickups beyond the number of views are left out.
        if (count == _pickups.size()) break;
        auto& view = _pickups[count++];
        ShowPicture(view.icon, TextureLoader::IconAgent::Load(CSDEF::REWARD::CATE(pickup.RewardCat1()), pickup.RewardCat2(), pickup.RewardCat3()));
        // A pickup that is missing from the player's missions counts as done and gets its mark
        // instead of a number. One that is there with progress 0 shows "0".
        std::optional<std::uint32_t> progress;         // none once it is done
        for (auto mission : Work::User().Mission().Missions())
            if (mission.MissionId() == pickup.MissionId()) progress = mission.Progress();
        view.count->SetText(std::to_string(progress.value_or(0)));
        view.count->Owner()->SetActive(progress.has_value());
        view.cleared->SetEnabled(!progress);
    }
    // With three views and two pickups the third is hidden.
    for (std::size_t i = 0; i < _pickups.size(); ++i) _pickups[i].icon->Owner()->SetActive(i < count);
    return count;
}

void AcademyRegularBaseObj::checkEventEnd() {
    if (!IsBusy() && _isEventEndDisp) Start(tellEventEnd());
}

Routine AcademyRegularBaseObj::tellEventEnd() {
    // Kept until the rebuild is through, so the clock can't start a second notice under this one.
    const auto busy = _busy.Take();
    co_await DialogManager::Instance()->Tell("TXT_AC__00024", "TXT_AC__00025");
    AcademyCommon::BuildLocalMissionDic();
    // After the fresh build the event may still be on for its rewards, and then it stays on the
    // screen. Otherwise the daily missions take its place.
    rebuildScreenObject(isEventOn() ? _current : StartPage{PAGE::Normal, TAB::Daily});
}

// ---- What is touched -----------------------------------------------------------------------------------------------

void AcademyRegularBaseObj::onTabClicked(TAB tab) {
    if (_tglStatusChangeBusy) return;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    // From the event page the whole page must change, and setPage then calls setTab itself.
    if (_current.page == PAGE::Event) setPage({PAGE::Normal, tab});
    else setTab(tab);
}

void AcademyRegularBaseObj::OnClickChangeButton(AcademyButtonChanger::ViewType view, std::uint32_t eventId) {
    if (view == AcademyButtonChanger::ViewType::Event) {
        setPage({PAGE::Event, TAB::None, eventId});
        // Has to follow setPage, which finds out whether this event is over.
        checkEventEnd();
    } else {
        setPage({PAGE::Normal, TAB::Daily});
    }
}

void AcademyRegularBaseObj::OnClickMissionBanner(Ref<MissionPanelEventObj> panel) {
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    setPage({PAGE::Event, TAB::None, panel->EventId()});
    checkEventEnd();
}

// Or the back key, which closes the list of events first.
void AcademyRegularBaseObj::OnCloseButtonClicked() {
    // An open list uses up the tap or key, and the screen stays.
    if (IsBusy() || _changer->TakeBackKey()) return;
    // Kept in a member, so the screen remains busy after this method returns and takes no second
    // request to leave.
    _leaving = _busy.Take();
    _isExecEventNotify = true;
    SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}

void AcademyRegularBaseObj::OnClickMissionPanel(Ref<MissionPanelItemObj> panel) {
    const std::string scene = panel->Mission().sceneName;
    // A mission without a scene name has nowhere to lead, so the tap does nothing.
    if (IsBusy() || scene.empty()) return;
    _leaving = _busy.Take();
    const auto scenes = SceneManager::Instance();
    _isExecEventNotify = scenes->BackStack().back().mainPath == scene;    // it's the one below, which stays
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    scenes->RequestScene(SceneManager::Action::Reset, scene);
}

void AcademyRegularBaseObj::onClickClubSupportersBanner() {
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    _changer->ClosePopup();
    _leaving = _busy.Take();
    _isExecEventNotify = true;
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kClubSupportersTop);
}

void AcademyRegularBaseObj::OnEventHelpButtonClicked() {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // Banner number 12 gives "mode/mission/mission_event_12.php".
    WebViewManager::OpenWebViewSite(Format(HELP_URL, AcademyCommon::GetEventInfo(_current.eventId).BannerNo));
}
