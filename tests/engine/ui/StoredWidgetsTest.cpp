/*
 * Reads a page of widgets from layout text, attaches it to the canvas and checks that the
 * attributes have reached the components. It also covers references between objects by name, and a
 * value that can't be read, which is logged without spoiling the widget it belongs to.
 */
#include "tests/engine/ui/OnScreen.h"

#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/ui/GridGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"

namespace {

using StoredWidgetsTest = OnScreen;

// The words that layouts use for properties.
TEST_F(StoredWidgetsTest, LayoutsNameProperties) {
    const auto top = canvas->Attach(MakeTree(ReadLayout(R"(
        <Object name="Page" rect="fill">
            <ToggleGroup noneAllowed="true"/>
            <ScrollView content="List" horizontal="false" limit="clamped" elasticity="0.2"/>
            <Object name="List" rect="top 60">
                <GridGroup cell="40 20" spacing="5 6" padding="1 2" columns="2" align="upper-center"/>
                <Object name="Title">
                    <Text text="A &lt;b&gt;" size="20" bold="true" rich="false" wrap="false" align="lower-right" color="#ff0000" touches="false"/>
                </Object>
                <Object name="Choice">
                    <Image type="filled" fill="radial-90" fillOrigin="1" amount="0.25" keepAspect="true"/>
                    <Toggle on="true" group="Page" mark="Mark" tints="" interactable="false"/>
                    <Object name="Mark"><Image/></Object>
                </Object>
                <Object name="Volume"><Slider min="1" max="9" value="4" whole="true" direction="up"/></Object>
            </Object>
        </Object>)")));
    // The grid gives its children their places during a frame, so sizes are checked only after
    // one.
    Frames(1);
    EXPECT_EQ(Told(), "engine::Toggle.tints: stored value is no engine::Data::Table ") << "what can't be read is logged, and the rest is there";

    const auto list = top->Find("List");
    const auto scroll = top->Get<ScrollView>();
    // Vertical isn't named in the layout and keeps its default, which is on.
    EXPECT_TRUE(scroll->Content() == list && scroll->Limit() == ScrollLimit::CLAMPED && !scroll->Horizontal() && scroll->Vertical());
    const auto grid = list->Get<GridGroup>();
    // Each of the two numbers in the padding stands for two opposite sides.
    EXPECT_EQ(grid->GetPadding(), (Padding{1, 1, 2, 2}));
    EXPECT_EQ(grid->Align(), Alignment::UPPER_CENTER);
    // Title has no rect of its own: its size is the cell of the grid.
    EXPECT_EQ(list->Find("Title")->Place().Size(), Vec2(40, 20));
    const auto text = list->Find("Title")->Get<Text>();
    // The escaped brackets are decoded by the reader, and the tag stays in the text as plain
    // letters.
    EXPECT_TRUE(text->GetText() == "A <b>" && !text->Rich() && !text->Wraps() && text->Bold() && !text->CatchesTouches());
    EXPECT_EQ(text->GetColor(), Color(1, 0, 0));
    const auto toggle = list->Find("Choice")->Get<Toggle>();
    // The group is named by the object that has it, further up the tree. FirstOn() shows that the
    // toggle has also joined it, and not just kept a reference.
    EXPECT_TRUE(toggle->IsOn() && toggle->Group()->AllowsNone() && toggle->Group()->FirstOn() == toggle && !toggle->IsUsable());
    EXPECT_EQ(list->Find("Choice")->Get<Image>()->Fill(), FillMethod::RADIAL_90);
    // The share is (4 - 1) / (9 - 1) = 3 / 8, which a float holds exactly.
    EXPECT_EQ(list->Find("Volume")->Get<Slider>()->Share(), 3 / 8.f);
}

}    // namespace
