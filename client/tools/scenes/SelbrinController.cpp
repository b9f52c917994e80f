/*
 * Leads from a menu to pages that show pieces of the game with made-up values, or into whole
 * scenes of the game. Pages are found by the name of their object and shown through one shared set
 * of views. What a page or a scene is to show doesn't travel with the call: it is put into static
 * fields or data managers first, and only then is the view changed or the scene requested. That
 * order has to be kept in each handler.
 */
#include "client/tools/scenes/SelbrinController.h"

#include "client/framework/scene/SceneNames.h"
#include "client/match/setup/ResultInfo.h"
#include "client/rewards/draws/ScratchDataManager.h"
#include "client/tools/SignIn.h"
#include "client/tools/scenes/Previews.h"
#include "client/workdata/nodes/Reward.h"
#include "engine/data/Json.h"

namespace selbrin {

STORED(SelbrinController, _views)
HANDLERS(SelbrinController, OnClickPreview, OnClickMatchResult, OnClickMatchStart, OnClickTutorialMatch, OnClickJwMatchBefore, OnClickJwResult, OnClickScratch)

using CSDEF::MATCH::TYPE;
using Qm::SceneManager;

namespace {

class SelbrinSelectButtonListBaseObj : public tools::ViewBase {
    COMPONENT(SelbrinSelectButtonListBaseObj, ViewBase)

public:
    std::string GetHeaderText() override { return "画面テスト"; }
};

STORED(SelbrinSelectButtonListBaseObj)

void play(TYPE type, std::uint32_t id, const char* scene) {
    // Set before the request, so the type and id are in place whenever the scene begins to load.
    MatchDataManager::SetMatchType({.type = type, .matchId = id});
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, scene);
}

}    // namespace

// The name has to be that of an object below the views which carries a ViewBase.
void SelbrinController::OnClickPreview(std::string name) { _views->ChangeView(_views->Owner()->FindBelow(name)->Get<tools::ViewBase>()); }

void SelbrinController::OnClickMatchResult(CSDEF::MATCH::RESULT result) {
    SelbrinMatchResult3BaseObj::Result = result;
    OnClickPreview("MatchResult3");
}

void SelbrinController::OnClickMatchStart(int gap) {
    using Page = SelbrinMatchStartBaseObj;
    // A gap of 0 stands for the VS mode. In that case TMPowerGap isn't touched and keeps the value
    // of an earlier tap.
    Page::MatchType = gap ? TYPE::TOURNAMENT2 : TYPE::VS_MODE;
    if (gap) Page::TMPowerGap = CSDEF::TM2::MATCH_POWER_GAP(gap);
    OnClickPreview("MatchStart");
}

void SelbrinController::OnClickTutorialMatch() { play(TYPE::TUTORIAL, 0, Qm::SceneNames::kMatchInGame); }

// With the player's own team.
Routine SelbrinController::OnClickJwMatchBefore() {
    constexpr std::uint32_t FIRST_STAGE = 101;
    // If the sign-in fails, no scene is requested and the page stays.
    if (co_await tools::EnsureSignedIn()) play(TYPE::JOURNEY_THE_WOLRD, FIRST_STAGE, Qm::SceneNames::kMatchBefore);
}

void SelbrinController::OnClickJwResult() {
    // The two halves have to agree: the result says that challenge 1 of stage 1 in world 1 was met
    // for the first time, and the mode lists the same challenge as met and the other two as not.
    MatchDataManager::reported.after.UpdateWork(engine::ParseJson(
        R"({"Result": {"Mode": {"Jw": {"EndMatch": {"WorldId": 1, "StageId": 1, "FirstClearChallenges": {"1": {"Value": true}}}}}},
            "Mode": {"Jw": {"Worlds": {"1": {"Stages": {"1": {"Challenges": {"1": {"Value": true}, "2": {"Value": false}, "3": {"Value": false}}}}}}}}})"));
    OnClickPreview("JwResult");
}

void SelbrinController::OnClickScratch() {
    namespace WorkData = Qm::WorkData;
    using engine::Data;
    const auto money = [](int value) { return Data::Table{{"RewardCat1", int(CSDEF::REWARD::CATE::MONEY)}, {"RewardValue", value}}; };
    const Data::Table rewards{{"1", money(100)}, {"2", money(500)}, {"3", money(1000)}};
    // The kind serves as the card's id and as its Times, so card 2 has Times 2. Both cards share
    // the same three rewards of 100, 500 and 1000.
    const auto card = [&](int kind) { return Data::Table{{"ScratchCardId", kind}, {"Times", kind}, {"Rewards", rewards}}; };
    const auto tree = std::make_shared<const WorkData::WorkTree>(WorkData::WorkTree{{{"1", card(1)}, {"2", card(2)}}});
    Scratch::DataManager::SetResults({WorkData::WorkNode(tree)}, "Selbrin");
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, Qm::SceneNames::kScratch);
}

void SelbrinController::OnClickBack() {
    // Only the menu leaves the screen. From another page the way back leads to the menu, whichever
    // page was seen before it.
    if (_views->PeekHistory()->Owner()->Name() == "Menu") return TestScreen::OnClickBack();
    OnClickPreview("Menu");
}

}    // namespace selbrin
