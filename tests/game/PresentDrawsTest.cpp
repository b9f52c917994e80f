// Scratch cards and the mallet, as the present box hands them over.
#include "client/framework/scene/SceneNames.h"
#include "client/rewards/draws/KozuchiCommon.h"
#include "client/rewards/draws/ScratchDataManager.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/UserResult.h"
#include "engine/data/Json.h"
#include "engine/device/Window.h"
#include "tests/support/Game.h"

namespace {

using Qm::WorkData::Work;

struct PresentDraws : Game {
    Window window{{.width = 720, .height = 1280, .offScreen = true}};

    // Wraps results as the OpenMail part of a server reply, imports it and returns the node read
    // back. The argument must be one whole JSON object, since only the three outer braces are
    // closed here.
    static auto opened(const std::string& results) {
        Work::Import(ParseJson(R"({"Result":{"User":{"OpenMail":)" + results + "}}}"));
        return Work::Result().User().OpenMail();
    }
    // Doesn't wait for the scene to arrive: the script starts at once and has to allow for the
    // change itself.
    void play(const std::string& scene, const std::string& file) {
        scenes->RequestScene(Action::Ahead, scene);
        Play(file);
    }
};

TEST_F(PresentDraws, CardsAreScratchedOneAfterTheOther) {
    // Two cards with unlike counts: the first has Times 2 and five rewards, one of them marked
    // IsMail, the second Times 3 and a single reward.
    const auto mail = opened(R"({"ScratchCardResults":{
        "1":{"ScratchCardId":1,"Times":2,"Rewards":{"1":{"RewardCat1":2,"RewardValue":1000},"2":{"RewardCat1":2,"RewardValue":1000},"3":{"RewardCat1":9,"RewardValue":1,"IsMail":true},
                                                    "4":{"RewardCat1":4,"RewardCat2":1,"RewardCat3":1,"RewardValue":1},"5":{"RewardCat1":2,"RewardValue":1000}}},
        "2":{"ScratchCardId":2,"Times":3,"Rewards":{"1":{"RewardCat1":1,"RewardValue":50}}}}})");
    // The results go in before the scene is requested, because the scene request itself carries
    // none of them.
    Scratch::DataManager::SetResults(mail.ScratchCardResults(), Qm::SceneNames::kHome);
    play(Qm::SceneNames::kScratch, "scratch.play");
}

TEST_F(PresentDraws, TheMalletDropsMoneyWithEachTap) {
    // Seven rewards stand against a TapNum of 2, so rewards and taps don't pair off one to one.
    // 2000 and 2001 lie side by side on purpose of comparison, and the sixth has another category.
    const auto mail = opened(R"({"KozuchiResults":{"1":{"KozuchiId":1,"TapNum":2,"Rewards":{
        "1":{"RewardCat1":2,"RewardValue":300},"2":{"RewardCat1":2,"RewardValue":1500},"3":{"RewardCat1":2,"RewardValue":5000},"4":{"RewardCat1":2,"RewardValue":500},
        "5":{"RewardCat1":2,"RewardValue":2000},"6":{"RewardCat1":9,"RewardValue":1},"7":{"RewardCat1":2,"RewardValue":2001}}}}})");
    KozuchiCommon::SetData(mail.KozuchiResults());
    play(Qm::SceneNames::kKozuchiTop, "mallet.play");
}

}    // namespace
