// The main screen of a league that has one list of sections: its schedule with the results to uncover, its table, and the best cards of a
// grand prix.
#pragma once

#include "client/modes/league/LeagueBody.h"
#include "client/modes/league/SectionLeague.h"
#include "client/workdata/nodes/League.h"

namespace engine { class Button; class ScrollView; class Text; }
class CardRanking;
class LeagueBoard;
class LeagueMainMatchInfo;
class LeagueMainRankingInfo;

class LeagueMainBaseObj : public LeagueBody {
    COMPONENT(LeagueMainBaseObj, LeagueBody)

    Ref<Object> _main, _ranking, _cardRanking;     // the pages, one of which is shown
    Ref<Text> _txtSubTitle, _txtLeagueCoin;
    Ref<Text> _txtSpConditionNg;                   // cards of the deck may not play
    Ref<LeagueBoard> _board, _rankingBoard;
    Ref<Button> _btnRanking;
    Ref<Object> _objBtnReward, _objBtnTargetPlayer, _objTopButtons, _btnMvp, _btnScorer, _btnAssist;

    Ref<ScrollView> _scrSchedule, _scrRanking;
    Ref<Object> _objPlayOffs, _objLoopTopReplace;  // the promotion matches, above the schedule; where they stand
    Ref<LeagueMainMatchInfo> _objLoopItem;
    Ref<LeagueMainRankingInfo> _objLoopItemRanking;
    std::vector<Ref<Object>> _borders;             // of the table: up, up by play-offs, down by play-offs, down
    Ref<CardRanking> _cards;

    void showHeads(const menu::league::SectionLeague& league, bool isNews = false);
    Ref<Object> fillSchedule(const menu::league::SectionLeague& league, std::uint32_t last);   // returns the row to begin with
    Ref<Object> fillTable();                       // returns the player's row
    void open(Ref<Object> page);

    static inline std::uint32_t _lastSecNo = 0;    // whose match or rival the player has gone to see, and finds again

    void onClickReplay(std::uint32_t section);
    void onClickRival(std::uint32_t section, std::uint64_t rival);
    void OnClickShowResult(Ref<LeagueMainMatchInfo> row, std::uint32_t section);
    Routine showReplaceMatch();
    Routine showCardRanking(int category);

    Routine fill(std::uint32_t targetDay, bool isBack) override;
    std::uint32_t explanation() const override;

public:
    void OnClickBackButton() override;
    void OnClickRanking();
    void OnClickCardRanking(int category);
    void OnClickReload();
};
