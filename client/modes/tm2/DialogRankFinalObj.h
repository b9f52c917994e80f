// The ranking of the cup, within the player's club or of all. A tap on somebody offers to support them.
#pragma once

#include "client/modes/tm2/Requests.h"
#include "client/modes/tm2/Dialogs.h"

namespace engine { class Text; class Toggle; }
class CellGrid;

namespace tm2 {

class RankUserPanelObj : public Component {
    COMPONENT(RankUserPanelObj, Component)

    Callback<> _callback;

    void OnClick() { if (_callback) _callback(); }

public:
    void Init(const Qm::WorkData::Result::Mode::Tm2::GetRanking::RankingUserWork& user, bool isLit, Callback<> callback);
};

class DialogRankFinalObj : public DialogBaseObj {
    COMPONENT(DialogRankFinalObj, DialogBaseObj)

    Ref<CellGrid> _list;
    Ref<Toggle> _allClubs;
    Ref<Text> _TxtScore;
    Ref<Object> _ObjCollect, _ObjNonData;

    std::vector<Qm::WorkData::Result::Mode::Tm2::GetRanking::RankingUserWork> _users;
    bool _isAll = false;
    Running _running;

    Routine Setup() override;
    Routine Fill() override;
    Routine SetRankingData();
    void OnClickToggle();
    void fillRow(Ref<Object> row, int index);
};

}    // namespace tm2
