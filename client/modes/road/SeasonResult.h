// How a season has ended. The champion sees a film first; then a board tells everybody's rank and figures, and after it what the season has
// brought. The roads differ in where that leads.
#pragma once

#include "client/framework/scene/PlainScreen.h"

struct Road;
namespace engine { class Text; }
class SeasonTable;
class StageAnimation;

class SeasonResult : public Component, public Qm::PlainBody {
    COMPONENT(SeasonResult, Component)

    Ref<Object> _imgVictoryAnime, _objButtonVictoryOk;     // the champion's film, and the way on from it
    Ref<StageAnimation> _objVanimVictory, _objVanimBg;
    Ref<Object> _psKamiFubuki, _board, _imgPopUpOpenLeague;
    Ref<Text> _txtWinPoint, _txtWin, _txtDraw, _txtLose, _txtGoalDiff;
    Ref<SeasonTable> _table;

    bool _isConfirmed = false;

    Routine begin();
    Routine celebrate();
    void onChampionEvent(const std::string& event);
    void onBoardEvent(const std::string& event);
    void showRank(std::uint32_t rank);
    Routine confirm();

    void onClickVanimVictoryOk();
    void onClickRanking();
    void onClickOk();

protected:
    virtual Road& road() const = 0;
    virtual std::string ownName() const = 0;       // of the player's team
    virtual void goOn(std::uint32_t rank) = 0;

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    void OnAppearSceneEnd() override { Start(begin()); }
    void OnClickBackButton() override { onClickOk(); }
};
