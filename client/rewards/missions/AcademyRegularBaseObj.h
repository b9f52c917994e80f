/*
 * Holds the state of the mission screen and declares the reactions to its clicks. The controller
 * calls Setup once the scene has arrived. From then on the panels report clicks through their
 * IEventNotify interfaces. A click on a reward or a hint starts a routine that holds _busy while
 * it awaits dialogs or the server, and further clicks of that kind are dropped meanwhile. _current
 * tells which page and event a reward request is for, and after a successful receipt the screen is
 * rebuilt from it.
 */
#pragma once

#include "client/common/widgets/SimpleSceneObjectPool.h"
#include "client/rewards/missions/AcademyButtonChanger.h"
#include "client/rewards/missions/MissionPanelEventObj.h"
#include "client/rewards/missions/MissionPanelItemObj.h"

#include <array>

namespace engine {
class ScrollView;
class Toggle;
}    // namespace engine

class ReceivedView;

namespace Qm::WorkData::User { struct MissionEventScheduleWork; }

// The interface methods are private here but public in the interfaces, so the panels reach them
// through pointers such as &IEventNotify::OnClickGetReward. A changed signature there has to be
// followed here, or the override no longer compiles.
class AcademyRegularBaseObj : public Component,
                              public MissionPanelItemObj::IEventNotify,
                              public MissionPanelEventObj::IEventNotify,
                              public AcademyButtonChanger::IEventNotify {
    COMPONENT(AcademyRegularBaseObj, Component)

public:
    using PAGE = AcademyCommon::PAGE;
    using TAB = AcademyCommon::TAB;
    using StartPage = AcademyCommon::StartPage;
    using MissionCategory = AcademyCommon::MissionCategory;

    struct TabInfo {
        Ref<Toggle> tgl;                               // "ToggleNormal", "ToggleWeekly", "ToggleDaily"
        Ref<PreferredBadge> badge;
        Ref<Image> onImage;                            // seen while the tabs belong to the page that is shown
        RECORD(tgl, badge, onImage)
    };

    struct PickupInfo {                                // a prize of an event, and how far the player is on the way to it
        Ref<Image> icon, cleared;
        Ref<Text> count;
        RECORD(icon, cleared, count)
    };

    void Setup();
    // True as long as some routine has a hold on _busy. Reward and hint clicks are then ignored,
    // and the back key gives a refusing sound instead of closing the screen.
    bool IsBusy() const { return !_busy.IsFree(); }
    // Read by the controller when the scene disappears: if true, the other screens are told to
    // refresh their mission data.
    bool IsExecEventNotify() const { return _isExecEventNotify; }
    void OnCloseButtonClicked();

private:
    std::vector<Ref<Object>> _pageList;                // "PageNormal", "PageEvent", "PageBeginner"
    Ref<Object> _limitRoot, _bodyArea, _receiveAllArea, _normalEmptyRoot;
    Ref<Text> _limitText;
    Ref<Text> _eventLimitText, _eventEmptyText, _autoYellText;
    Ref<Image> _eventBanner, _itemsBanner, _supportersBanner;
    Ref<Object> _itemsRoot, _supportersRoot, _eventEmptyRoot;
    std::array<PickupInfo, 3> _pickups;
    std::vector<Ref<Button>> _receiveAllButtons;
    std::array<TabInfo, 3> _tabs;                      // by their numbers
    Ref<Object> _tabRoot;
    Ref<AcademyButtonChanger> _changer;
    Ref<ScrollView> _normalList, _eventList, _beginnerList;
    Ref<MissionPanelItemObj> _panelTemplate;
    // Shows the outcome of receiving everything at once, errors included. A single reward goes
    // through DialogManager instead.
    Ref<ReceivedView> _received;

    // receiveAll picks missions by this event id and sends the same id to the server, so it must
    // agree with the list on the screen.
    StartPage _current;
    // The reward and hint routines take a hold as a local variable, so leaving by an early
    // co_return gives it back too.
    Counted _busy;
    Counted::Hold _leaving;
    bool _isExecEventNotify = false;
    bool _isEventEndDisp = false;                      // the event on the screen is over, and the player has not been told
    bool _tglStatusChangeBusy = false;                 // code sets the tabs
    std::array<float, 3> _contentPos{};                // where the player left the list of each tab
    std::map<std::uint32_t, Ref<MissionPanelItemObj>> _missionItemDic;
    // Empty at first, so it has to be filled before anything is taken from it.
    std::optional<SimpleSceneObjectPool> _panelPool;

    void OnCreated() override;

    StartPage checkInitPageAndTab() const;
    Routine explainToBeginner();
    void rebuildScreenObject(StartPage show);
    void createMissionItems();
    void activateMissionItems(MissionCategory category, std::uint32_t eventId, bool hasButtons);
    // Serves receiveAll twice: to find the finished missions on view, and as the category in the
    // request.
    MissionCategory shownCategory() const;
    Ref<ScrollView> listOf(MissionCategory category) const;

    void setPage(StartPage show);
    void showEvent(std::uint32_t eventId);
    void setTab(TAB tab);
    void leaveTab();
    void setTabsSelectable(bool on);
    bool updateLimitText();
    Routine followClock();
    bool isEventOn() const;                            // the one on the screen, if only to collect its rewards
    void setEventHeader(std::uint32_t eventId);
    std::size_t showPickups(const Qm::WorkData::User::MissionEventScheduleWork& schedule);    // how many there are
    void checkEventEnd();
    Routine tellEventEnd();
    void onTabClicked(TAB tab);

    // The three handlers take no argument, so each one supplies its own tab to the common
    // onTabClicked.
    void OnTabNormalClicked() { onTabClicked(TAB::Normal); }
    void OnTabWeeklyClicked() { onTabClicked(TAB::Weekly); }
    void OnTabDailyClicked() { onTabClicked(TAB::Daily); }
    void OnEventHelpButtonClicked();
    void onClickClubSupportersBanner();
    void OnGetAllRewardButtonClicked();

    void OnClickMissionPanel(Ref<MissionPanelItemObj> panel) override;
    void OnClickGetReward(Ref<MissionPanelItemObj> panel) override;
    void OnClickHintIcon(Ref<MissionPanelItemObj> panel) override;
    void OnClickMissionBanner(Ref<MissionPanelEventObj> panel) override;
    void OnClickChangeButton(AcademyButtonChanger::ViewType view, std::uint32_t eventId) override;

    // Rewards: MissionReceiving.cpp.
    Answer<bool> isTooLate(AcademyCommon::LocalMissionData mission);
    // The mission is passed by value because the routine is suspended while it waits, and a
    // reference into a panel could go stale when that panel is set up anew.
    Routine receiveOne(AcademyCommon::LocalMissionData mission);
    Routine receiveAll();
    // Takes the number of rewards just received, which is 1 after receiveOne.
    Routine tellIfBeginnersAreDone(int received);
    Routine showHint(std::string hint);
    void rebuildAfterReceiving();
};
