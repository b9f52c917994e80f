// What a tactical formation has learnt: its rank, its experience, and nine masteries. The player spends points on them here,
// or takes all points back for a price. With a last state it only shows how the formation grew to that.
#pragma once

#include "client/common/LevelExpManager.h"
#include "client/formation/MasteryPoints.h"
#include "client/framework/dialog/WindowPopup.h"
#include "engine/object/Counted.h"

namespace engine { class Button; class Image; class Slider; class Text; }
namespace Qm::WorkData::Common { struct FormationWork; }
class NumberPlate;
class TFormationMasteryItem;

// Which price to pay.
class TFormationResetSelectPopup : public Component {
    COMPONENT(TFormationResetSelectPopup, Component)

public:
    enum class ResultType { None, Cancel, Money, RarePt };

private:
    Ref<Text> _moneyText, _rarePtText;
    Ref<Button> _moneyButton, _rarePtButton;
    ResultType _result{};

    void OnSelect(int result);

public:
    void Open(std::uint32_t money, std::uint32_t rarePt);      // only what the player has enough of can be chosen
    Answer<ResultType> Choice();                                // the next one; it stays open
    void Close() { Owner()->SetActive(false); }
    bool IsOpen() const { return Owner()->IsActive(); }
    void Cancel() { OnSelect(int(ResultType::Cancel)); }
};

class TFormationDetailPopup : public WindowPopup {
    COMPONENT(TFormationDetailPopup, WindowPopup)

    Ref<TFormationMasteryItem> _masteryItem;           // that all nine are copies of
    Ref<Button> _btnReset, _btnClear, _btnDecide, _btnClose;
    Ref<Object> _btnHelp;
    std::uint32_t _helpId = 0;                         // a page of the help; 0 for none
    Ref<Image> _formIcon;
    Ref<NumberPlate> _numRestPoint, _numFormRank;
    Ref<Slider> _barExp;
    Ref<Text> _restValue, _notesText;
    Ref<Object> _rankupEffect;
    Ref<TFormationResetSelectPopup> _resetSelectPopup;

    std::vector<Ref<TFormationMasteryItem>> _masterItems;
    MasteryPoints _points;
    LevelExpManager _lem;
    std::uint32_t _formationId = 0;
    bool _isEditable = false;
    Counted _busy;

    void loadWork(const Qm::WorkData::Common::FormationWork& work, bool flash);
    void showExp(std::uint64_t exp);
    void showPoints();
    Routine grow(std::uint64_t from, std::uint64_t to);
    Routine decide();
    Routine reset();
    Answer<bool> confirmReset(TFormationResetSelectPopup::ResultType price, std::uint32_t cost);

    void OnMasteryItemTouched(int item);
    void OnEditPointClearButtonClicked();
    void OnEditPointDecideButtonClicked();
    void OnBonusPointResetButtonClicked();
    void OnCloseButtonClicked();
    void OnHelpButtonClicked();

public:
    void ShowTFormation(const Qm::WorkData::Common::FormationWork& base, const Qm::WorkData::Common::FormationWork* last);
    void OnBackKeyRecieved() override;
};
