// The main screen of the second special league: its days, and of the chosen one how the player stands and its sections with the results to
// uncover.
#pragma once

#include "client/modes/league/LeagueBody.h"

namespace engine { class Button; class ScrollView; class Text; }
class LeagueDayFigures;
class LeagueMainMatchInfo;
class LeagueSpecialDivisionPopupObj;
class LeagueSpecialRankingObj;

// A day, as a star among the others.
class LeagueDayTab : public Component {
    COMPONENT(LeagueDayTab, Component)

    Ref<Object> _over, _chosen, _coming;           // one of them is shown
    Ref<Object> _way, _comingWay;                  // to the next star; the last one has none
    Ref<Object> _star;                             // of a chosen day: it grows

    void grow(float scale) { _star->Place().SetScale({scale, scale, 1}); }

public:
    void Show(bool isChosen, bool isReached, bool isNextReached);
};

class LeagueSpecialMainObj : public LeagueBody {
    COMPONENT(LeagueSpecialMainObj, LeagueBody)

    using Day = std::uint32_t;                     // from 1 on

    std::vector<Ref<LeagueDayTab>> _tabs;          // by the days
    Ref<Object> _before, _now, _after;             // what is to come, is running, or is over
    Ref<Text> _beforeText, _nowText, _afterText;
    Ref<Text> _txtLeagueCoin, _totalPoint;
    Ref<Object> _cautionIcon, _objBtnReward;       // caution: cards of the deck may not play

    Ref<CanvasGroup> _shown;                       // all that belongs to the chosen day
    Ref<LeagueDayFigures> _figures;
    Ref<Object> _caution;                          // results of the day wait
    Ref<Button> _rankingButton, _divisionButton, _reloadButton;
    Ref<ScrollView> _sections;
    Ref<LeagueMainMatchInfo> _secInfo;

    Ref<LeagueSpecialRankingObj> _ranking;
    Ref<LeagueSpecialDivisionPopupObj> _divisions;

    static inline Day _day = 0;                    // who comes back from a match or a deck finds it again
    Counted::Hold _oneFinger;

    void OnCreated() override;
    void OnDestroyed() override { _oneFinger = nullptr; }
    Routine fill(Day targetDay, bool isBack) override;
    std::uint32_t explanation() const override { return 0; }
    void showTeam();
    void changeTab(Day day);
    void updateInfo();
    void fillSections();

    void onClickReplay(std::uint32_t section);
    void OnClickShowResult(Ref<LeagueMainMatchInfo> row, std::uint32_t section);
    void OnClickDay(int day);
    void OnRankingClicked();
    void OnDivisionClicked();
    void OnReloadClicked();
};
