/*
 * Plays an experience gauge frame by frame and puts two drag helpers to the test with made-up
 * angles and events. The gauge takes a start, a gain and the table of levels through SetData,
 * needs Init before Play, and shows its progress in the level it has reached. The other tests
 * settle where a drag stops being a scroll, and who hears about it.
 */
#include "client/common/widgets/lists/DragBase.h"
#include "client/common/widgets/lists/DragScroll.h"
#include "client/deck/ExpGaugeObj.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/ui/Slider.h"
#include "tests/engine/InWorld.h"

namespace {

struct ExpGauge : InWorld {
    // Each pair is a level and the total it needs. The upper ones don't fit into 32 bits.
    const LevelExpManager::Levels levels{{1, 0}, {2, 100}, {3, 10'000'000'000}, {4, 20'000'000'000}};
    Ref<ExpGaugeObj> gauge;

    void SetUp() override {
        InWorld::SetUp();
        const auto top = NewObject("Gauge");
        top->Attach(MakeTree(ReadLayout("<Object name='Exp'><ExpGaugeObj slider_add='Add'/><Object name='Add'><Slider/></Object></Object>")));
        gauge = top->GetFirstBelow<ExpGaugeObj>();
    }
    std::uint32_t level() const { return gauge->level_exp_manager.levelAfter; }
};

TEST_F(ExpGauge, LongGainsRunForwardsAndEndAtOnceWithTheBackKey) {
    // 50 + 9'999'999'960 = 10'000'000'010, which is 10 past level 3.
    gauge->SetData(50, 9'999'999'960, levels);
    gauge->Init();
    EXPECT_TRUE(gauge->ExpUpable());
    Running play = gauge->Start(gauge->Play());
    Frames(64);
    EXPECT_EQ(level(), 2);
    EXPECT_TRUE(play);
    gauge->OnBackKeyRecieved();
    Frames(2);
    EXPECT_EQ(level(), 3);
    EXPECT_FALSE(play);

    // The last level is already reached, so more experience can't raise it.
    gauge->SetData(20'000'000'000, 10, levels);
    gauge->Init();
    EXPECT_FALSE(gauge->ExpUpable());
}

TEST(DragScrolls, TellsAlongFromAcross) {
    const World world;
    const auto scroll = NewObject("Entry")->Add<DragScroll>();
    // Less than 30 degrees from the horizontal counts as along, in both directions.
    for (auto [degrees, isAlong] : {std::pair{0, true}, {29, true}, {30, false}, {90, false}, {149, false}, {150, true}, {180, true}})
        EXPECT_EQ(scroll->IsScroll(float(degrees)), isAlong) << degrees;
}

TEST(DragBases, TellTheLatestListenerWhileEnabled) {
    const World world;
    const auto drag = NewObject("Card")->Add<DragBase>();
    std::string heard;
    const auto listen = [&](const std::string& name) {
        drag->SetCallback(DragBase::EVENT_TYPE::DRAG_BEGIN, {drag, [&heard, name](const PointerEvent&) { heard += name; }});
    };
    listen("a");
    listen("b");
    drag->OnBeginDrag({});
    // Ending has no callback set and must do no harm. The "b" comes from the first drag alone.
    drag->OnEndDrag({});                           // nobody listens
    drag->SetEnable(false);
    drag->OnBeginDrag({});
    EXPECT_EQ(heard, "b");
}

}    // namespace
