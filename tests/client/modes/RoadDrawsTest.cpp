// What the boxes of the second road's event hold, and where the roads go on after a season.
#include "client/framework/scene/SceneManager.h"
#include "client/modes/road/BoxPrizes.h"
#include "client/modes/road/Road.h"
#include "client/modes/road/RoadBox.h"
#include "engine/data/Json.h"
#include "engine/ui/CanvasGroup.h"
#include "tests/client/common/widgets/WithWidgets.h"
#include "tests/client/match/setup/SetupTables.h"

namespace {

// JSON in the shape of the server's answer is put into Work, and the road's functions combine it
// with the tables of SetupTables. haveBox wraps the state of the boxes for have, which imports
// anything under RoadToGlory. From this come the prizes left in the current and later boxes and
// the scene that follows a season. The last test uses widgets instead and needs neither of them.
struct RoadDraws : SetupTables {
    void have(const std::string& road) { Qm::WorkData::Work::Import(engine::ParseJson(R"({"Mode": {"RoadToGlory": )" + road + "}}")); }
    void haveBox(const std::string& box) { have(R"({"VictoryRoad": {"BoxGacha": {"BoxGroupId": 1, )" + box + "}}}"); }
};

}    // namespace

TEST_F(RoadDraws, CountWhatIsLeftInTheirBox) {
    haveBox(R"("LapForMst": 2, "LapForDisp": 2, "GetRewards": {"8": {"RewardId": 8, "GetCnt": 5}, "1": {"RewardId": 1, "GetCnt": 1}})");
    const auto boxes = RoadBox::FromNowOn();
    ASSERT_EQ(boxes.size(), 2u);
    EXPECT_TRUE(boxes[0].IsNow && !boxes[0].IsLast && boxes[1].IsLast);
    // Five and one prizes were drawn from a box of 60, which leaves 54. GetRewards goes by reward
    // id, so the order of its entries doesn't matter.
    EXPECT_EQ(boxes[0].CountLeft(), 54u);
    EXPECT_EQ(boxes[0].CountAll(), 60u);
    EXPECT_EQ(boxes[0].Prizes[0].Left, 0u);
    EXPECT_EQ(boxes[1].CountLeft(), 100u) << "nothing of it was drawn yet";
}

TEST_F(RoadDraws, CountTheLastBoxOnAsItComesAgain) {
    // LapForMst picks the box in the tables and LapForDisp is the number shown. They part when the
    // last box, the third, is drawn again and again, here for the twelfth lap.
    haveBox(R"("LapForMst": 3, "LapForDisp": 12)");
    EXPECT_EQ(RoadBox::Now().Lap, 12u);
    haveBox(R"("LapForMst": 1, "LapForDisp": 1)");
    EXPECT_EQ(RoadBox::FromNowOn().back().Lap, 3u);
    // The tables have no ninth box. Now still returns one, and a price of 0 tells that it is
    // empty.
    haveBox(R"("LapForMst": 9)");
    EXPECT_EQ(RoadBox::Now().Price, 0u) << "there is none to draw from";
}

TEST_F(RoadDraws, LeadToTheStagesOrToTheEndOfTheRoad) {
    struct Case { const Road& road; std::uint32_t stage, rank; const char* stages; const char* scene; };
    constexpr char NONE[] = "{}", NEXT[] = R"({"2": {"StageId": 2}})";
    // How good a place must be depends on road and stage: on the second road, second place is
    // enough on stage 1 but not on stage 3, while the first road lets even a fourth place pass
    // there. In the last case the server has already opened stage 2, so third place goes on where
    // it would otherwise end the road. That case comes last, so its stage can't reach the others.
    for (auto& [road, stage, rank, stages, scene] : {Case{Road::Second, 1, 2, NONE, "CR2SelectLeague"}, {Road::Second, 1, 3, NONE, "CR2GameOver"}, {Road::First, 1, 3, NONE, "CRGameOver"},
                                                     {Road::Second, 3, 1, NONE, "CR2SelectLeague"}, {Road::Second, 3, 2, NONE, "CR2GameOver"}, {Road::First, 3, 4, NONE, "CRSelectLeague"},
                                                     {Road::Second, 1, 3, NEXT, "CR2SelectLeague"}}) {
        have(std::string(R"({"Stages": )") + stages + "}");
        EXPECT_EQ(road.AfterSeason(stage, rank), scene) << "after place " << rank << " on stage " << stage;
    }
}

using BoxPrizesTest = WithWidgets;

TEST_F(BoxPrizesTest, AreShownWithoutTheFilmThatOpensThem) {
    // The film object has an animation component but nothing to play, and the item starts out
    // invisible. Open must therefore reach its end state by itself, with the item opaque and the
    // panel off, within two frames.
    const auto prize = Make(R"(<Object name="Prize"><CR2GetItemObj cgItem="Item" kujiIcon="Panel" openEffect="Film"/>
        <Object name="Item" rect="20x20"><CanvasGroup alpha="0"/></Object><Object name="Panel" rect="20x20"><Image/><ImageSelecter/></Object>
        <Object name="Film" rect="20x20"><StageAnimation/></Object></Object>)");
    const auto view = prize->Get<CR2GetItemObj>();
    view->Start(view->Open());
    Frames(2);
    EXPECT_EQ(prize->Find("Item")->Get<CanvasGroup>()->Alpha(), 1);
    EXPECT_FALSE(prize->Find("Panel")->IsOn());
}
