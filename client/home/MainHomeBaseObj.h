// The body of the home screen. It begins with one of four ways: a new player is led to the missions, the first start of a
// day to its log-in bonuses, who comes from a draw of the present box back into that, and all others see what is new. That
// is a row of checks in a fixed order, each of which may tell something or lead elsewhere.
//
// What its parts show is their own: HomeCard, BannerPageScrollRect, HomeLeague, HomeTaikai, HomePravel.
#pragma once

#include "client/common/DrxCommon.h"
#include "client/common/widgets/buttons/TapGuard.h"
#include "client/workdata/enums/Home.h"

namespace engine { class Image; class Text; }
namespace Qm::WorkData::Mode::Home::Event { struct EventWork; }

class BannerPageScrollRect;
class HomeCard;
class HomeLeague;
class HomePravel;
class HomeTaikai;
class MainHomeController;
class MainHomePopupObj;

class MainHomeBaseObj : public Component {
    COMPONENT(MainHomeBaseObj, Component)

public:
    enum class InitMode { Normal, FirstExplain, LoginBonus, FromCardLottery };
    static InitMode getInitMode();

    // Kept from one visit to the next.
    static inline bool bDoCardLottery = false;         // a present led to a draw, which leads back into the box
    static inline bool IsShowMenuDefault = false;      // it opens with its side menu shown

    struct Around {
        Ref<MainHomeController> controller;
        Ref<MainHomePopupObj> popup;
        CSDEF::HOME::PROC_CAT homeCat{};
    };
    using Request = std::optional<Running>;
    static Request CallWebApiAsync(Ref<Component> bindObject);    // none if the start that comes needs no home data
    Routine init(Around around, Request asyncWebApi);

    bool IsBusy() const { return !_bLoadHome.IsFree(); }          // still looking for what is new
    void ShowMoney();
    void checkBudge();                                 // how many presents, missions; what is new in the menu
    TapGuard TapButtons;                               // of all its buttons, also those of its parts

    void OnClickEvent();
    void OnClickMenu();
    void OnClickNews();
    void OnClickMission();
    void OnClickPresent();

    // "options?key=value&key=value". All or nothing.
    static std::map<std::string, std::string> AnalyzeEventOptions(const std::string& options);

private:
    Ref<Object> _objMainButtonTop, _objModeTop;        // the buttons; leagues, tournaments and the like
    Ref<Image> _imageBgTeamName;
    Ref<Text> _txtTeamName, _txtMoney;
    Ref<HomeCard> _card;
    Ref<HomeLeague> _league;
    Ref<HomeTaikai> _taikai;
    Ref<HomePravel> _pravel;
    Ref<BannerPageScrollRect> _srBanner, _subBannerScroll;

    Ref<Object> _objBudgePresent, _objBudgePresentBig, _objBudgePresentAlert, _objBudgeMission, _objBudgeMissionBig, _objBudgeMissionEvent,
        _objBudgeMissionBeginner, _objBudgeMenu, _objBudgeEvent;
    Ref<Object> _eventButtonObj, _eventPrepareBgObj, _eventOpenBgObj;
    Ref<Text> _eventTimeText;
    Ref<Image> _eventLogo;

    Around _around;
    Counted _bLoadHome;
    bool _bRunFirstFlow = false;
    bool _bFirstLoadScene = false;                     // it leads to another screen, or has opened something to read: nothing else may lead away
    bool _isLeaving = false;
    Running _eventTime;

    void OnCreated() override;
    void OnDestroyed() override;

    // The start: MainHomeBaseObj.cpp
    static Routine callWebApiAsync();
    Routine getHomeData(bool bFirstFlow, Request asyncWebApi);
    Routine check(Routine what);
    Routine firstFlow();
    void showClub();                                   // its name and money

    // What it checks on its way: HomeChecks.cpp
    Routine checkReview();
    Routine popupAlert();
    Routine checkSpLeagueEntryDaily();
    Routine checkTcDaily();
    Routine checkHomeDataNonInteractive();
    Routine leaveFor(const char* scene);

    // Buttons and what stands on them: HomeButtons.cpp
    void InitEventButton();
    Routine tellEventIsOver();
    static bool IsCampaignButtonActive();
    Routine showPresent();
};
