// A deck in figures: the panel with four tabs, and what a change makes better or worse.
#pragma once

#include "client/deck/DeckParam.h"
#include "engine/data/Geometry.h"

namespace engine { class Image; class Text; }

namespace FormationDataManager {

// Blue for more than before, red for less, white for the same.
Color GetParamColor(std::uint32_t now, std::uint32_t prev);
void changeParamTextColor(Ref<Text> text, std::uint32_t now, std::uint32_t prev);

// The tab that all panels show, kept for the whole run.
int DeckParamTabIndex();
void SetDeckParamTabIndex(int index);
extern Event<int> OnDeckParamTabIndexChanged;

}    // namespace FormationDataManager

namespace menu::formation {

// A button that steps through its states; each is an object that is shown.
class FormationToggleButton : public Component {
    COMPONENT(FormationToggleButton, Component)

    std::vector<Ref<Object>> m_stateObjects;
    int m_state = 0;

    void OnStart() override;
    void OnClickState() { SetState(m_state + 1); }

public:
    Event<int> OnStateChanged;
    int State() const { return m_state; }
    void SetState(int state);
};

// The values below one tab. It leaves them alone if it hasn't enough texts.
class FormationDeckParamPanelObj : public Component {
    COMPONENT(FormationDeckParamPanelObj, Component)

    std::vector<Ref<Text>> Values;

    void show(std::size_t index, std::uint32_t now, std::uint32_t prev);

public:
    void SetEmpty();
    void SetTotal(const DeckParam& param);
    void SetRanks(const NowAndPrev<RankTally>& skills);    // points from D to A
};

class FormationDeckParamObj : public Component {
    COMPONENT(FormationDeckParamObj, Component)

    struct Tab {
        Ref<FormationToggleButton> TabButton;
        Ref<Text> TabValue;
        Ref<FormationDeckParamPanelObj> Panel;
        RECORD(TabButton, TabValue, Panel)
    };
    Ref<Image> _imgTeamIcon;
    std::vector<Tab> Tabs;                         // parameters, team skills, special skills, senses

    void OnStart() override;
    void changeTab(int index);
    void onTabChanged(int index);
    void showHead(std::size_t tab, std::uint32_t now, std::uint32_t prev);

public:
    void SetParams(const DeckParam& param);
};

class FormationSimpleDeckParamObj : public Component {
    COMPONENT(FormationSimpleDeckParamObj, Component)

    struct Row {
        Ref<Text> Before, After, Diff;
        RECORD(Before, After, Diff)
    };
    Row Total, TeamSkill, SpSkill, Sense;
    Color WinColor = ToColor("#54bcff"), LoseColor = ToColor("#ff3328"), DrawColor = ToColor("#ffffff");

    void show(Row& row, std::int64_t before, std::int64_t after, bool isBeforeEmpty);

public:
    void SetParams(const DeckParam& before, const DeckParam& after);
};

}    // namespace menu::formation
