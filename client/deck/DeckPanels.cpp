/*
 * Shows decks in figures, coloured against an earlier value, and keeps the panels with tabs on one
 * common tab. A click steps a FormationToggleButton, whose event sets the shared index; the
 * index's own event then reaches each FormationDeckParamObj, which switches its panels and
 * buttons. That sets off button events again, and the circle ends because both setters keep still
 * when nothing changes.
 */
#include "client/deck/DeckPanels.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace FormationDataManager {

Event<int> OnDeckParamTabIndexChanged;

static int tabIndex = 0;

Color GetParamColor(std::uint32_t now, std::uint32_t prev) {
    return ToColor(now > prev ? "#54bcff" : now < prev ? "#ff3328" : "#ffffff");
}

void changeParamTextColor(Ref<Text> text, std::uint32_t now, std::uint32_t prev) { text->SetColor(GetParamColor(now, prev)); }

int DeckParamTabIndex() { return tabIndex; }

void SetDeckParamTabIndex(int index) {
    // The new index is stored before the event goes out, so handlers that read it or set it again
    // find it in place. Choosing the same tab raises nothing.
    if (std::exchange(tabIndex, index) != index) OnDeckParamTabIndexChanged(index);
}

}    // namespace FormationDataManager

namespace menu::formation {

STORED(FormationToggleButton, m_stateObjects, m_state)
HANDLERS(FormationToggleButton, OnClickState)
STORED(FormationDeckParamPanelObj, Values)
STORED(FormationDeckParamObj, _imgTeamIcon, Tabs)
STORED(FormationSimpleDeckParamObj, Total, TeamSkill, SpSkill, Sense, WinColor, LoseColor, DrawColor)

void FormationToggleButton::OnStart() {
    if (m_stateObjects.empty()) return;
    // A stored state out of range is pulled in: with two objects, 5 becomes 1. No event is raised
    // for the starting state.
    m_state = std::clamp(m_state, 0, int(m_stateObjects.size()) - 1);
    // Sets every object once, so that SetState later needs to switch only the old and the new one.
    for (int i = 0; i < int(m_stateObjects.size()); ++i) m_stateObjects[std::size_t(i)]->SetActive(i == m_state);
}

// A state past the end is held at the last one, so the button doesn't go round. With two states a
// click leads from 0 to 1, and the next asks for 2, gets 1 and changes nothing. Without objects
// the limit is -1, which returns as well.
void FormationToggleButton::SetState(int state) {
    state = std::min(state, int(m_stateObjects.size()) - 1);
    if (state < 0 || state == m_state) return;
    // m_state is already the new one when OnStateChanged runs, so a handler may call State or
    // SetState.
    m_stateObjects[std::size_t(std::exchange(m_state, state))]->SetActive(false);
    m_stateObjects[std::size_t(state)]->SetActive(true);
    OnStateChanged(state);
}

void FormationDeckParamPanelObj::show(std::size_t index, std::uint32_t now, std::uint32_t prev) {
    Values[index]->SetText(std::to_string(now));
    FormationDataManager::changeParamTextColor(Values[index], now, prev);
}

void FormationDeckParamPanelObj::SetEmpty() {
    for (auto& value : Values) value->SetText("-"), value->SetColor(ToColor("#ffffff"));
}

void FormationDeckParamPanelObj::SetTotal(const DeckParam& param) {
    if (Values.size() < param.Param.Now.size()) return;
    for (std::size_t kind = 0; kind < param.Param.Now.size(); ++kind) show(kind, param.Param.Now[kind], param.Param.Prev[kind]);
}

void FormationDeckParamPanelObj::SetRanks(const NowAndPrev<RankTally>& skills) {
    if (Values.size() < RankTally::RANKS - 1) return;
    // Rank 0 has no text, so rank 1 goes to the first one, and RANKS - 1 texts are enough.
    for (std::size_t rank = 1; rank < RankTally::RANKS; ++rank) show(rank - 1, skills.Now.PointTotal[rank], skills.Prev.PointTotal[rank]);
}

void FormationDeckParamObj::OnStart() {
    for (int i = 0; i < int(Tabs.size()); ++i) {
        if (!Tabs[std::size_t(i)].TabButton) continue;
        Tabs[std::size_t(i)].TabButton->OnStateChanged.Add({this, [i](int state) {
            // State 0 is passed over: it comes from changeTab switching off the other buttons, and
            // must not choose their tab.
            if (state) FormationDataManager::SetDeckParamTabIndex(i);
        }});
    }
    // Called directly and not through onTabChanged, so that a panel opens on the common tab
    // without the sound.
    changeTab(FormationDataManager::DeckParamTabIndex());
    FormationDataManager::OnDeckParamTabIndexChanged.Add({this, &FormationDeckParamObj::onTabChanged});
}

void FormationDeckParamObj::onTabChanged(int index) {
    changeTab(index);
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_SWITCH);
}

// The buttons use state 1 for the open tab and 0 for the others. If tab 2 was clicked, its button
// is at 1 already and keeps still; in other panels it changes now and sets the index to 2 once
// more, which has no effect.
void FormationDeckParamObj::changeTab(int index) {
    for (int i = 0; i < int(Tabs.size()); ++i) {
        auto& tab = Tabs[std::size_t(i)];
        if (!tab.Panel || !tab.TabButton) continue;
        tab.Panel->Owner()->SetActive(i == index);
        tab.TabButton->SetState(i == index);
    }
}

void FormationDeckParamObj::showHead(std::size_t tab, std::uint32_t now, std::uint32_t prev) {
    Tabs[tab].TabValue->SetText(std::to_string(now));
    FormationDataManager::changeParamTextColor(Tabs[tab].TabValue, now, prev);
}

void FormationDeckParamObj::SetParams(const DeckParam& param) {
    const bool isEmpty = param.IsEmpty();
    if (_imgTeamIcon)
        Qm::ShowPicture(_imgTeamIcon, Qm::TextureLoader::EmblemAgent::Load(isEmpty ? 0 : param.emblemId,
                                                                           Qm::TextureLoader::EmblemAgent::Form::LARGE));
    // With fewer than four tabs only the emblem is shown, since the code below uses the tabs by
    // fixed number.
    if (Tabs.size() < 4) return;
    if (isEmpty) {
        for (auto& tab : Tabs) {
            tab.TabValue->SetText("-");
            tab.TabValue->SetColor(ToColor("#ffffff"));
            if (tab.Panel) tab.Panel->SetEmpty();
        }
        return;
    }
    using LocalCardData::TotalOf;
    showHead(0, TotalOf(param.Param.Now), TotalOf(param.Param.Prev));
    Tabs[0].Panel->SetTotal(param);
    std::size_t tab = 1;
    // The order must match that of Tabs, from the second on.
    for (auto* skills : {&param.TeamSkill, &param.SpSkill, &param.Sense}) {
        // The team skills' head is compared with itself and so stays white; the ranks in its panel
        // are still coloured against Prev.
        showHead(tab, skills->Now.Point, tab == 1 ? skills->Now.Point : skills->Prev.Point);
        Tabs[tab++].Panel->SetRanks(*skills);
    }
}

// The values are signed because the change may fall below 0: from 130 to 100 it is -30 and takes
// LoseColor. If there was no deck before, a dash is shown, but the change is still reckoned from
// the number passed.
void FormationSimpleDeckParamObj::show(Row& row, std::int64_t before, std::int64_t after, bool isBeforeEmpty) {
    const std::int64_t change = after - before;
    const Color color = change > 0 ? WinColor : change < 0 ? LoseColor : DrawColor;
    row.Before->SetText(isBeforeEmpty ? "-" : std::to_string(before));
    row.After->SetText(std::to_string(after));
    row.After->SetColor(color);
    row.Diff->SetText(Format("{0:  (+#);  (-#);}", change));
    row.Diff->SetColor(color);
    row.Diff->Owner()->SetActive(change != 0);
    // Without a change the difference is hidden, and the value moves from the right to the middle.
    row.After->SetAlign(change ? Alignment::MIDDLE_RIGHT : Alignment::MIDDLE_CENTER);
}

// Compares the Now values of both decks; what either holds as Prev plays no part.
void FormationSimpleDeckParamObj::SetParams(const DeckParam& before, const DeckParam& after) {
    using LocalCardData::TotalOf;
    const bool isEmpty = before.IsEmpty();
    show(Total, TotalOf(before.Param.Now), TotalOf(after.Param.Now), isEmpty);
    show(TeamSkill, before.TeamSkill.Now.Point, after.TeamSkill.Now.Point, isEmpty);
    show(SpSkill, before.SpSkill.Now.Point, after.SpSkill.Now.Point, isEmpty);
    show(Sense, before.Sense.Now.Point, after.Sense.Now.Point, isEmpty);
}

}    // namespace menu::formation
