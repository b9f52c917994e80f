/*
 * Puts a performance meter into a small layout and checks its bars and its rate text. Entries are
 * set first, which makes the bars; a lap then gives the named entries their width, and some frames
 * later the bars and the text can be read.
 */
#include "client/tools/debug/DebugPerfMeter.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "tests/engine/InWorld.h"

struct DebugPerfMeterTest : InWorld {};

TEST_F(DebugPerfMeterTest, ShowsPartsBehindOneAnother) {
    const auto object = NewObject("Top")->Attach(MakeTree(ReadLayout(R"(<Object name="Meter" rect="720x20"><DebugPerfMeter mRateText="Text"/><Object name="Text" rect="fill"><Text/></Object></Object>)")));
    const auto meter = object->Get<DebugPerfMeter>();
    meter->SetEntry("Update", {1, 0, 0});
    meter->SetEntry("Render", {0, 1, 0});
    meter->SetEntry("Render", {0, 0, 1});
    const auto bars = object->GetBelow<Image>();
    ASSERT_EQ(bars.size(), 2u) << "one that is there takes another colour";
    EXPECT_EQ(bars[1]->GetColor(), Color(0, 0, 1));
    meter->LapStart();
    meter->LapTime("Update");
    meter->LapTime("Nobody");
    meter->LapTime("Render");
    Frames(61);
    const auto place = [&](int bar) -> Placement& { return bars[std::size_t(bar)]->Owner()->Place(); };
    EXPECT_FLOAT_EQ(place(0).OffsetMin().x, 10);
    EXPECT_GT(place(0).Size().x, 0);
    // The lap of "Nobody" comes between these two, has no entry, and so leaves no gap between the
    // bars.
    EXPECT_FLOAT_EQ(place(1).OffsetMin().x, place(0).OffsetMax().x);
    EXPECT_NE(object->Find("Text")->Get<Text>()->GetText().find("     x1"), std::string::npos);
}
