// One deck as a page: its name, which the player may change here, its formation and club, what it's worth, and its cards.
#pragma once

#include "client/deck/DeckCards.h"
#include "client/deck/FormationDataManager.h"
#include "engine/object/Counted.h"

namespace engine { class Button; class InputField; }

class FormationMainDeckInfo : public Component {
    COMPONENT(FormationMainDeckInfo, Component)

    Ref<FormationMainFormationInfo> _pitch;
    Ref<menu::formation::FormationDeckParamObj> _FormationDeckParamObj;
    Ref<InputField> _ipDeckName;
    Ref<Text> _txtFormationName, _txtClubName;
    Ref<Image> _imgEmblem;
    Ref<Object> _objEditDeckName, _objTFormDetailButton;    // the second one leads to what the formation has learnt

    std::uint32_t _ownDeckId = 0;
    Counted _saving;

    void OnValueChangeDeckName(std::string text);
    void OnEndEditDeckName(std::string text);
    Routine saveDeckName(std::string name);

public:
    struct Look {
        bool isEdited, isEnemy;
        Constants::Card::SORT sort;                    // by which the reserves beside it are sorted
    };
    void Show(const FormationDataManager::DeckData& deck, const FormationDataManager::DeckParam& param, Look look);
    std::uint32_t OwnDeckId() const { return _ownDeckId; }
    const std::vector<Ref<FormationMainCardInfo>>& Cards() const { return _pitch->Cards(); }
    bool IsBusy() const { return !_saving.IsFree(); }
};
