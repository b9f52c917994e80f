// Where the player enters a special league: who may play in it, when it is played, what it gives.
#pragma once

#include "client/modes/league/LeagueBody.h"

namespace engine { class ScrollView; class Text; }

class LeagueSpecialEntryBaseObj : public LeagueBody {
    COMPONENT(LeagueSpecialEntryBaseObj, LeagueBody)

    Ref<Object> _objBtnEntry, _objEntryComp;           // one or the other
    Ref<Object> _objBtnTargetPlayer;
    Ref<ScrollView> _scrPrecondition;
    Ref<Text> _txtPrecondition, _txtGameSchedule, _txtConditionOk, _txtConditionNg;
    Ref<Object> _before, _now, _after;                 // what is to come, is running, or is over
    Ref<Text> _beforeText, _nowText, _afterText;

    Routine fill(std::uint32_t targetDay, bool isBack) override;
    std::uint32_t explanation() const override;
    void showEntered();
    void showAgenda();
    Routine doEntry();

    void OnClickEntry();
    void OnClickBack();
};
