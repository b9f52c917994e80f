// The club supporters' screen: the club that the player cheers for, the points for it, and its matches by matchday.
#pragma once

#include "client/Client.h"

namespace engine { class Image; class Text; }

class ClubSupportersTopMatchDataObj;
class PravelTabMgr;
class PreferredBadge;
class ScrollRectEx;

class ClubSupportersTopBaseObj : public Component {
    COMPONENT(ClubSupportersTopBaseObj, Component)

    Ref<Text> _txtLimitDate, _txtYellFlagNum, _txtClubYellNum, _txtClubTeamName, _txtNoPlayoff;
    Ref<Image> _imgClubEmblem;
    Ref<Object> _objAutoYellOnButton, _objAutoYellOffButton, _foot;
    Ref<ScrollRectEx> _scrollRect;
    Ref<Object> _objMatchData;                         // that all rows are copies of
    Ref<PreferredBadge> _budgeMission;
    Ref<PravelTabMgr> _tabButtonMgr;

    std::uint32_t _eventId = 0, _entryClubId = 0;
    std::vector<Ref<ClubSupportersTopMatchDataObj>> _displayMatchList;
    Counted _busy;
    Counted::Hold _leaving, _missions;                 // the mission screen is open above this one

    void setYellNumText();
    void updateAutoYellButton();
    void updateMissionBudge();
    void makeRoomForMissions(bool on);
    int getCurrentTabNo() const;
    void setupMatchObj(int tabIndex, bool isPlayoff);
    bool beginTabMove() const;
    void updateMatchInfo();

    Routine onClickHelp();
    Routine onClickMissionButton();
    Routine onClickAutoYellButton();
    void onClickTabLeftButton();
    void onClickTabRightButton();
    void onClickChangePeriodButton(int no);
    Routine onClickUpdateInfoButton();

public:
    void Init();
    void OnMissionsClosed();
    void onClickBack();
};
