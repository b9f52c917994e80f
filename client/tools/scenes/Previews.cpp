/*
 * Puts single screens and match scenes under a page's object, so that each can be looked at
 * without playing up to it. A page's show() first fills shared state, such as startInfo, the match
 * statistics or the work data, and then mounts the screen. When the page is disabled, the mounted
 * children are destroyed and end() takes back what the page has set up. New pages should keep that
 * order: data, mount, destroy, end.
 */
#include "client/tools/scenes/Previews.h"

#include "client/framework/scene/PlainScreen.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/scene/MatchSceneObj.h"
#include "client/match/setup/MatchQueries.h"
#include "client/match/setup/ResultInfo.h"
#include "client/match/setup/StartInfo.h"
#include "client/modes/tm2/Tournament.h"
#include "client/sound/Sound.h"
#include "client/tools/SignIn.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Tm2.h"

namespace tools {

namespace {

// Mount takes a routine that returns nothing, so the answer of Setup leaves through the shared
// flag. The pointer is passed by value to keep the flag alive while the routine waits.
Routine setUp(Ref<Qm::PlainBody> body, std::shared_ptr<bool> hasContent) { *hasContent = co_await body->Setup(); }

}    // namespace

Answer<bool> MountScreen(Ref<Object> place, std::string bundle, std::string body) {
    const auto hasContent = std::make_shared<bool>(false);
    const auto mounted = co_await Mount<Qm::PlainBody>(place, bundle, body, [hasContent](Ref<Qm::PlainBody> each) { return setUp(each, hasContent); });
    // A body without content is not told that it has appeared, and the caller gets false, as it
    // does if nothing was mounted.
    if (mounted && *hasContent) mounted->OnAppearSceneEnd();
    co_return *hasContent;
}

}    // namespace tools

namespace selbrin {

STORED(PreviewPage)
STORED(SelbrinMatchResult3BaseObj)
STORED(SelbrinMatchStartBaseObj)

using namespace MatchDataManager;
using CSDEF::MATCH::RESULT;
using MatchScene::MatchSceneObj;
using Qm::WorkData::Work;

void PreviewPage::OnDisabled() {
    // The children go before end(), since a mounted match scene may still use what end() shuts
    // down.
    for (const auto mounted : Owner()->Children()) DestroyNow(mounted);
    end();
}

// ---- Matches -------------------------------------------------------------------------------------------------------

namespace {

void setTeams() {
    // Replaces the whole struct, so nothing of the page shown before remains. What a page adds
    // itself, such as vsChallenge, must therefore come after this call.
    startInfo = {.isHome = true};
    constexpr std::uint32_t EMBLEMS[] = {1, 2}, STREAKS[] = {10, 5}, COUNTRY = 203, TOTAL = 9999;
    for (std::size_t side = 0; side < startInfo.teamInfo.size(); ++side) {
        auto& team = startInfo.teamInfo[side];
        team.teamName = "test";
        team.emblemId = EMBLEMS[side];
        team.countryId = COUNTRY;
        team.deckInfo.Params = {TOTAL};
        team.winningStreak = STREAKS[side];
    }
}

Routine getReady(Ref<MatchSceneObj> scene) { return scene->Init(std::make_shared<MatchScene::MatchSceneConfig>()); }

}    // namespace

Routine SelbrinMatchResult3BaseObj::show() {
    SetMatchType({.type = CSDEF::MATCH::TYPE::CHAMP_ROAD});
    setTeams();
    // Comes before the statistics, which are stored in what Common() returns.
    match::MatchCommon::Init();
    match::MatchEventMan::Init();
    const auto stats = match::MatchCommon::Common().Stats = std::make_shared<match::stats::MatchStats>();
    constexpr int MANY = 3, FEW = 1;
    const bool isDraw = Result == RESULT::DRAW;
    // A win gives 3 to 1 and a defeat 1 to 3. Any other result gives both sides 1; for a draw the
    // shoot-out adds 1 each, so the scores stand at 2 to 2.
    for (auto& [side, score] : {std::pair(0, Result == RESULT::WIN ? MANY : FEW), {1, Result == RESULT::LOSE ? MANY : FEW}}) {
        auto& team = stats->Stats.aTeamStats[std::size_t(side)];
        team.uPKMatchScore = isDraw ? FEW : 0;
        team.uScore = std::uint16_t(score + team.uPKMatchScore);     // with the shoot-out
    }
    if (const auto result = co_await tools::Mount<MatchSceneObj>(Owner(), MatchScene::BUNDLE_BASE, "MatchSceneResultObj", getReady)) result->Play();
}

void SelbrinMatchResult3BaseObj::end() {
    // In the reverse order of show(), where the events come up last.
    match::MatchEventMan::Quit();
    match::MatchCommon::Quit();
}

Routine SelbrinMatchStartBaseObj::show() {
    Qm::SoundManager::StopBgm();
    SetMatchType({.type = MatchType});
    setTeams();
    // A global that outlives the page; end() empties it so that the next preview doesn't start
    // with this gap.
    debugTmPowerGap = TMPowerGap;
    constexpr std::uint32_t CHALLENGES[] = {4, 2}, POINTS = 9999, RATE = 100, FULL_BP = 3;
    // Only this type gets challenge data: 4 for the first side and 2 for the second, with the
    // other values the same for both.
    if (MatchType == CSDEF::MATCH::TYPE::VS_MODE)
        for (std::size_t side = 0; side < startInfo.teamInfo.size(); ++side) startInfo.teamInfo[side].vsChallenge = {CHALLENGES[side], POINTS, RATE, FULL_BP};
    if (const auto start = co_await tools::Mount<MatchSceneObj>(Owner(), MatchScene::BUNDLE_BASE, "MatchSceneStartObj", getReady)) start->Play();
}

void SelbrinMatchStartBaseObj::end() { debugTmPowerGap = {}; }

// ---- Screens -------------------------------------------------------------------------------------------------------

namespace {

// The body of any screen.
class ScreenPreview : public PreviewPage {
    COMPONENT(ScreenPreview, PreviewPage)

    std::string _bundle, _body;

protected:
    Routine show() override { co_await tools::MountScreen(Owner(), _bundle, _body); }
};

STORED(ScreenPreview, _bundle, _body)

// Of the cup that is played now.
class CupPreview : public ScreenPreview {
    COMPONENT(CupPreview, ScreenPreview)

protected:
    // Called when the cup's id is known and before the body is mounted, so that a page can put its
    // own data in between.
    virtual void setUp() {}
    Routine show() override {
        if (!co_await tools::EnsureSignedIn()) co_return;
        // With several cups the last one stays; with none the id keeps its former value.
        for (const auto cup : Work::Mode().Tm2().Taikais()) tm2::DataManager::Id = cup.TmId();
        setUp();
        co_await ScreenPreview::show();
    }
};

STORED(CupPreview)

// Its first or last day, with the player at the top.
class SelbrinTMDaysResultBaseObj : public CupPreview {
    COMPONENT(SelbrinTMDaysResultBaseObj, CupPreview)

    bool _isFinal = false;

    // Also while none is played.
    static int lastDay() {
        // Starting at 1 gives a valid day even if the table is empty.
        int last = 1;
        for (const auto row : Qm::MasterData::TmDaily) last = std::max(last, int(row.Day()));
        return last;
    }
    void setUp() override {
        const Data::Table scores{{"1", Data::Table{{"Value", 5400}}}, {"2", Data::Table{{"Value", 4800}}}, {"3", Data::Table{{"Value", 3900}}}};
        // The first day is 1 and the final one the highest day in the table; the rank is 1 for
        // both.
        const Data::Table cup{{"LastDailyResult", Data::Table{{"Day", _isFinal ? lastDay() : 1}, {"Rank", 1}}},
                              {"User", Data::Table{{"ClubId", 1}, {"EpHiScores", scores}}}};
        // Filed under the id that show() has just chosen, so this can't run before that loop.
        Work::Import(Data::Table{{"Mode", Data::Table{{"Tm2", Data::Table{{"Taikais", Data::Table{{std::to_string(tm2::DataManager::Id), cup}}}}}}}});
    }
};

STORED(SelbrinTMDaysResultBaseObj, _isFinal)

}    // namespace

}    // namespace selbrin
