#include "client/tools/scenes/Previews.h"

#include "client/framework/scene/PlainScreen.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/scene/MatchSceneObj.h"
#include "client/match/setup/MatchQueries.h"
#include "client/match/setup/ResultInfo.h"
#include "client/match/setup/StartInfo.h"
#include "client/sound/Sound.h"

namespace tools {

namespace {

Routine setUp(Ref<Qm::PlainBody> body, std::shared_ptr<bool> hasContent) { *hasContent = co_await body->Setup(); }

}    // namespace

Answer<bool> MountScreen(Ref<Object> place, std::string bundle, std::string body) {
    const auto hasContent = std::make_shared<bool>(false);
    const auto mounted = co_await Mount<Qm::PlainBody>(place, bundle, body, [hasContent](Ref<Qm::PlainBody> each) { return setUp(each, hasContent); });
    if (mounted && *hasContent) mounted->OnAppearSceneEnd();
    co_return *hasContent;
}

}    // namespace tools

namespace selbrin {

STORED(PreviewPage, _place)
STORED(SelbrinMatchResult3BaseObj)
STORED(SelbrinMatchStartBaseObj)

using namespace MatchDataManager;
using CSDEF::MATCH::RESULT;
using MatchScene::MatchSceneObj;

void PreviewPage::OnDisabled() {
    for (const auto mounted : _place->Children()) DestroyNow(mounted);
    end();
}

// ---- Matches -------------------------------------------------------------------------------------------------------

namespace {

void setTeams() {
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
    match::MatchCommon::Init();
    match::MatchEventMan::Init();
    const auto stats = match::MatchCommon::Common().Stats = std::make_shared<match::stats::MatchStats>();
    constexpr int MANY = 3, FEW = 1;
    const bool isDraw = Result == RESULT::DRAW;
    for (auto& [side, score] : {std::pair(0, Result == RESULT::WIN ? MANY : FEW), {1, Result == RESULT::LOSE ? MANY : FEW}}) {
        auto& team = stats->Stats.aTeamStats[std::size_t(side)];
        team.uPKMatchScore = isDraw ? FEW : 0;
        team.uScore = std::uint16_t(score + team.uPKMatchScore);     // with the shoot-out
    }
    if (const auto result = co_await tools::Mount<MatchSceneObj>(_place, MatchScene::BUNDLE_BASE, "MatchSceneResultObj", getReady)) result->Play();
}

void SelbrinMatchResult3BaseObj::end() {
    match::MatchEventMan::Quit();
    match::MatchCommon::Quit();
}

Routine SelbrinMatchStartBaseObj::show() {
    Qm::SoundManager::StopBgm();
    SetMatchType({.type = MatchType});
    setTeams();
    debugTmPowerGap = TMPowerGap;
    constexpr std::uint32_t CHALLENGES[] = {4, 2}, POINTS = 9999, RATE = 100, FULL_BP = 3;
    if (MatchType == CSDEF::MATCH::TYPE::VS_MODE)
        for (std::size_t side = 0; side < startInfo.teamInfo.size(); ++side) startInfo.teamInfo[side].vsChallenge = {CHALLENGES[side], POINTS, RATE, FULL_BP};
    if (const auto start = co_await tools::Mount<MatchSceneObj>(_place, MatchScene::BUNDLE_BASE, "MatchSceneStartObj", getReady)) start->Play();
}

void SelbrinMatchStartBaseObj::end() { debugTmPowerGap = {}; }

// ---- Screens -------------------------------------------------------------------------------------------------------

namespace {

// The body of any screen.
class ScreenPreview : public PreviewPage {
    COMPONENT(ScreenPreview, PreviewPage)

    std::string _bundle, _body;

    Routine show() override { co_await tools::MountScreen(_place, _bundle, _body); }
};

STORED(ScreenPreview, _bundle, _body)

}    // namespace

}    // namespace selbrin
