// The league's panel on the home screen: of the normal league, or of the special league that stands in its place.
#pragma once

#include "client/modes/league/League.h"

#include <array>

namespace engine { class Image; class Sprite; class Text; }

class MainHomePopupObj;

class MainHomeLeagueInfo : public Component {
    COMPONENT(MainHomeLeagueInfo, Component)

    Ref<Object> _objBadge, _objNoAccess, _objNotice;   // a reward waits; it's locked; and why, for who taps it all the same
    Ref<Image> _imgDivision;
    Ref<Text> _txtRank, _txtNotice;

public:
    void Reset();
    void Refuse(std::string notice);                   // what a tap tells instead of leading there
    void Lock(std::string notice);                     // the same, and it can be seen
    void ShowBadge(bool on) { _objBadge->SetActive(on); }
    void ShowRank(std::uint32_t rank, bool isSeen);    // results that the player hasn't looked at stay a secret
    void ShowDivision(Answer<std::shared_ptr<Sprite>> icon);
    void Appear();
    void InitSpLeague2();

    bool IsRefused() const;
    Ref<Object> Notice() const { return _objNotice; }
};

class HomeLeague : public Component {
    COMPONENT(HomeLeague, Component)

    // At most one of them is shown.
    Ref<MainHomeLeagueInfo> _normal, _gp, _open, _special, _special2;
    Counted _bRunLeagueWindow;

    std::array<Ref<MainHomeLeagueInfo>, 5> panels() const { return {_normal, _gp, _open, _special, _special2}; }
    void showLeague();
    void showSpLeague();
    void showSpLeague2();
    Routine closeLeagueWindow(Ref<Object> notice);

public:
    void checkLeague();
    void OnClickLeague(Ref<MainHomeLeagueInfo> target);
    void OnClickPanel();                               // of the one that is shown

    static bool isLeagueTutorialActive(Ref<MainHomePopupObj> popup);    // the league has just opened for the player, who must hear of it
};
