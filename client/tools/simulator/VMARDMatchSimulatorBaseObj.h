// Many matches of the player's decks against computer teams, and how they ended.
#pragma once

#include "client/tools/TestScreen.h"
#include "client/tools/simulator/VMARDMatchSimulatorDataManager.h"

namespace engine {
class Button;
class Dropdown;
class InputField;
class Slider;
class Text;
class Toggle;
}    // namespace engine
class CellGrid;

// What one deck plays in a run over many teams.
class SimulatedRange : public Component {
    COMPONENT(SimulatedRange, Component)

    std::uint32_t _deckId = 0;
    Ref<Toggle> _tglUseDeck;
    Ref<InputField> _txtMin, _txtMax, _txtRepeat;

public:
    std::optional<VMARDMatchSimulatorDataManager::Range> Chosen() const;       // none if it doesn't take part
};

// A match in a list; or the half of it that one side has played.
class VMARDMatchSimuratorResultObj : public Component {
    COMPONENT(VMARDMatchSimuratorResultObj, Component)

    Ref<Text> _matchNum, _score, _pkScore;
    Ref<Object> _winImg, _drawImg, _loseImg;

    std::size_t _number = 0;

    void OpenMatchDetailScreen();

public:
    void SetResult(std::size_t number, const std::string& score, const std::string& shootout, CSDEF::MATCH::RESULT outcome);
};

class VMARDMatchSimulatorBaseObj : public tools::TestScreen {
    COMPONENT(VMARDMatchSimulatorBaseObj, TestScreen)

    // What is to be played
    Ref<Object> _normalSimurateObj, _rangeSimurateObj; // one deck against one team; several decks against many
    Ref<InputField> _txtHomeId, _txtAwayId, _txtRepeatCount;
    Ref<Button> _btnStart;
    Ref<Text> _txtProgressNum;
    Ref<Slider> _progress;

    // What came of it
    Ref<Text> _txtWin, _txtDraw, _txtLose, _txtWinPercent;
    Ref<Dropdown> _filter;
    Ref<Toggle> _tglResultPKAdapt;                     // level scores are settled by the shoot-out
    Ref<CellGrid> _contentHomeAway, _contentBySide;    // a line for each match; a column for each side, in which the shoot-out always counts
    Ref<Object> _matchDetailScreenObj;
    Ref<Text> _txtHomeDetail, _txtAwayDetail;

    std::vector<std::size_t> _shown;                   // the numbers of the matches in the list
    Counted _busy;

    void OnStart() override;
    std::vector<VMARDMatchSimulatorDataManager::Fixture> chosen();             // none: the player has been told what is missing
    void tell(const std::string& why);
    void showProgress();
    void showResults();
    void fillRow(Ref<Object> cell, int index);
    void fillSides(Ref<Object> cell, int index);
    Routine run();

    void OnFirstStartMatch();
    void OnChangeSimulateType(bool isRange);
    void UpdarePKAdapt();
    void UpdateShowResult();
    void CheckRepeat(bool isBySide);
    void OnCloseScreen();

public:
    void OpenMatchDetail(std::size_t number);
};
