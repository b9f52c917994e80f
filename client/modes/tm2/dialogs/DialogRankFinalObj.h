// The rankings of the cup's stages, in dialogs. Who opens one has said which stage: CacheManager::DispStageDialogRank.
#pragma once

#include "client/modes/tm2/RankRows.h"
#include "client/modes/tm2/Requests.h"
#include "client/modes/tm2/dialogs/Dialogs.h"

namespace engine { class ScrollView; class Text; class Toggle; }
class CellGrid;

namespace tm2 {

// Of the whole stage, within the player's club or of all. A tap on somebody offers to support them.
class DialogRankFinalObj : public DialogBaseObj {
    COMPONENT(DialogRankFinalObj, DialogBaseObj)

    Ref<CellGrid> _list;
    Ref<Toggle> _allClubs;
    Ref<Text> _TxtScore;
    Ref<Object> _ObjCollect, _ObjNonData;

    std::vector<RankingUserWork> _users;
    bool _isAll = false;
    Running _running;

    Routine Setup() override;
    Routine Fill() override;
    Routine SetRankingData();
    void OnClickToggle();
    void fillRow(Ref<Object> row, int index);
};

// Of a stage that leads on, day by day: the best ones, and the last who would go on. The last tab always stands for the last day.
class DialogRankQualifiersObj : public DialogBaseObj {
    COMPONENT(DialogRankQualifiersObj, DialogBaseObj)

    std::uint32_t _ElementNum = 10;
    std::vector<Ref<Toggle>> _tabs;
    Ref<ScrollView> _list;
    Ref<RankUserPanelObj> _ObjElement, _ObjBorder;
    Ref<Object> _ObjCollect, _ObjNonData;

    std::vector<std::uint32_t> _days;
    std::size_t _shown = 0;                            // the tab that is on
    Running _running;

    std::uint32_t dayOf(std::size_t tab) const { return tab + 1 == _tabs.size() ? _days.back() : _days.front() + std::uint32_t(tab); }
    Routine Setup() override;
    Routine Fill() override;
    Routine SetDayData();
    void OnClickToggle();
};

}    // namespace tm2
