/*
 * Fills the table of a season, which opens as a window over another screen or on a screen of its
 * own. SeasonTable::Setup() sorts the teams and makes a row for each from one of two models;
 * Show() only opens what is already filled. SeasonTableScreen does both in that order and goes
 * back as soon as the window is closed. The roads differ there just in their season and in the
 * name for the player's team.
 */
#include "client/modes/road/SeasonTable.h"

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/road/Road.h"
#include "client/modes/road/Seasons.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(SeasonTableRow, _rank, _name, _points, _wins, _draws, _losses, _difference)
STORED(SeasonTable, _base, _team, _ownTeam)

using Qm::WorkData::Work, Qm::WorkData::Mode::RoadToGlory::CurrentStageWork, Qm::WorkData::Mode::RoadToGlory::TeamWork;

void SeasonTableRow::Setup(const TeamWork& team, const std::string& name, bool hasRank) {
    _rank->SetText(hasRank ? std::to_string(team.Rank()) : "-");
    _name->SetText(name);
    for (auto& [text, number] : {std::pair{_points, team.WinPt()}, {_wins, team.WinCnt()}, {_draws, team.DrawCnt()}, {_losses, team.LoseCnt()}}) text->SetText(std::to_string(number));
    _difference->SetText(SeasonTable::Difference(team.GoalDiff()));
}

std::string SeasonTable::Difference(int goals) { return Format("{0:+0;-0;0}", goals); }

// Nobody has a rank before the first match.
void SeasonTable::Setup(const CurrentStageWork& season, const std::string& ownName) {
    constexpr float HEAD_AND_FOOT = 300, MOST = 880;
    std::vector<TeamWork> teams;
    for (const auto team : season.Teams()) teams.push_back(team);
    // The id settles the order of teams that share a rank; the sort alone would promise none.
    std::ranges::sort(teams, {}, [](auto& team) { return std::pair(team.Rank(), team.NpcId()); });
    for (auto& team : teams) {
        const auto& original = team.IsPlayer() ? _ownTeam : _team;
        // The copies go beside their model in sorted order. Nothing removes earlier ones, so a
        // second Setup() would list the teams twice.
        const auto row = Spawn(*original->Owner(), original->Owner()->Parent());
        row->SetActive(true);
        row->Get<SeasonTableRow>()->Setup(team, team.IsPlayer() ? ownName : RoadSeasons::TeamName(team.NpcId()), season.SecNo() != 1);
    }
    // If a row is 80 high, 8 teams take 640 and the window gets 940; 12 teams would take 960,
    // which is cut to 880, so the window stops at 1180.
    _base->Place().SetHeight(HEAD_AND_FOOT + std::min(MOST, float(teams.size()) * _team->Owner()->Place().Size().y));
}

void SeasonTable::Show() {
    if (!IsOpened()) open();
}

// ---- On a screen of its own ----------------------------------------------------------------------------------------

// It's left with its window.
struct SeasonTableScreen : Component, Qm::PlainBody {
    COMPONENT(SeasonTableScreen, Component)

    Ref<SeasonTable> _table;

    virtual Road& road() const = 0;
    virtual std::string ownName() const = 0;       // of the player's team

    Answer<bool> Setup() override {
        const auto season = road().CurrentStage();
        // Without a season there are no teams to show, and the answer is false.
        if (!season.StageId()) co_return false;
        _table->Setup(season, ownName());
        co_return true;
    }
    void OnAppearSceneEnd() override { Start(show()); }
    Routine show() {
        const auto busy = _busy.Take();
        _table->Show();
        co_await Until([this] { return !_table->IsOpened(); });
        OnClickBackButton();
    }
    void OnClickBackButton() override { go(Qm::SceneManager::Action::Back); }
};

struct CRRankingBaseObj : SeasonTableScreen {
    COMPONENT(CRRankingBaseObj, SeasonTableScreen)
    Road& road() const override { return Road::First; }
    std::string ownName() const override { return Work::User().Team().TeamName(); }
};

struct CR2RankingBaseObj : SeasonTableScreen {
    COMPONENT(CR2RankingBaseObj, SeasonTableScreen)
    Road& road() const override { return Road::Second; }
    std::string ownName() const override { return Work::User().UserName(); }
};

STORED(SeasonTableScreen, _table)
STORED(CRRankingBaseObj)
STORED(CR2RankingBaseObj)
