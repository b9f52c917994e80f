// Who in a deck has team skills, special skills or senses, and what they do. Below a team skill stand those whom it makes
// stronger.
#pragma once

#include "client/deck/DeckCards.h"
#include "client/deck/FormationDataManager.h"
#include "client/deck/SkillRow.h"

class FormationSkillCardInfo : public Component {
    COMPONENT(FormationSkillCardInfo, Component)

    Ref<FormationMainCardInfo> _objCardView;
    Ref<Text> _txtPlayerName;
    std::vector<Ref<SkillRow>> _rows;
    Ref<Object> _targets, _target;                     // the second one is what all of them are copies of

public:
    void Show(const FormationMainCardInfo::Place& place, const std::vector<SkillInfo>& skills, const std::vector<FormationMainCardInfo::Place>& targets);
};

class FormationSkillList : public Component {
    COMPONENT(FormationSkillList, Component)

public:
    enum class Kind { TEAM_SKILL, SP_SKILL, SENSE };
    static bool HasAny(Kind kind, const FormationDataManager::DeckData& deck);

    void Show(Kind kind, const FormationDataManager::DeckData& deck);

private:
    Ref<FormationSkillCardInfo> _item;                 // that all are copies of
    std::vector<Ref<Object>> _items;
};
