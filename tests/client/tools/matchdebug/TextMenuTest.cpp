// The text menu of developers: its lines, its cursor, and fingers on it.
#include "client/tools/matchdebug/TextMenu.h"

#include "engine/device/Input.h"
#include "engine/device/Window.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "tests/engine/InWorld.h"

using namespace match::debugmenu;

namespace {

struct TextMenu : InWorld {
    Window window{{.width = 700, .height = 1400}};
    Ref<Object> canvas = NewObject("Canvas");
    // The comma puts the canvas component in place before the text is made below it.
    Ref<Text> text = (canvas->Add<Canvas>(), NewObject("Text", canvas)->Add<Text>());
    Menu menu{"Match"};
    std::string heard;

    std::string Shown() {
        menu.Draw(text);
        return text->GetText();
    }
    std::shared_ptr<CheckBoxMenuItem> Box(std::string name) {
        const auto box = std::make_shared<CheckBoxMenuItem>(name);
        // Set before the item joins a menu, because the starting state is told as well: an
        // unchecked "slow" is heard as "slow- ".
        box->OnCheckStateChanged = [this](auto& item, bool on) { heard += item.Text + (on ? "+ " : "- "); };
        return box;
    }
    // Tests count from the top, the input from the bottom: 10 from the top of a window 1400 high
    // is 1390. The frame has to be taken before the menu is updated, or the new event wouldn't be
    // seen.
    void Touch(InputEvent::Kind kind, float fromTop) {
        Input::Add({.kind = kind, .position = {100, 1400 - fromTop}});
        Input::TakeFrame();
        menu.Update();
    }
    void Tap(float fromTop) {
        Touch(InputEvent::Kind::POINTER_DOWN, fromTop);
        Touch(InputEvent::Kind::POINTER_UP, fromTop);
    }
};

TEST_F(TextMenu, LinesOpenAndTellWhatWasChosen) {
    menu.AddItem(Box("slow"));
    const auto list = std::make_shared<ExpandableListMenuItem>("camera");
    list->OnSelectedIndexChanged = [this](auto&, int no) { heard += std::to_string(no) + " "; };
    list->AddItem("far");
    list->AddItem("near");
    menu.AddItem(list);
    const auto node = std::make_shared<ExpandableNodeMenuItem>("more");
    node->AddItem(Box("inner"));
    menu.AddItem(node);
    EXPECT_EQ(std::exchange(heard, ""), "slow- 0 ");          // what lies in a node isn't told
    EXPECT_EQ(Shown(), "> Match +\n");

    menu.SelectItem();
    menu.MoveDown(), menu.SelectItem();                       // slow
    menu.MoveDown(), menu.SelectItem();                       // the list opens
    menu.MoveDown(), menu.SelectItem();                       // that one is chosen already
    menu.MoveDown(), menu.SelectItem();
    menu.MoveDown(), menu.SelectItem();
    EXPECT_EQ(heard, "slow+ 1 ");
    EXPECT_EQ(Shown(), "  Match -\n    + slow\n    camera -\n      far\n      [near]\n>   more -\n      - inner\n");
    menu.CancelItem();
    // These are more steps than there are lines below. The cursor stays on the last line and
    // doesn't start again at the top; going round six lines, it would have stopped at "camera".
    for (int i = 0; i < 9; ++i) menu.MoveDown();
    EXPECT_EQ(Shown(), "  Match -\n    + slow\n    camera -\n      far\n      [near]\n>   more +\n");
}

TEST_F(TextMenu, FingersChooseAndScroll) {
    for (int i = 0; i < 20; ++i) menu.AddItem(std::make_shared<ActionMenuItem>(std::to_string(i)));
    const auto hears = std::make_shared<ActionMenuItem>("last");
    hears->OnAction = [this](auto& item) { heard += item.Text; };
    menu.AddItem(hears);
    Shown();
    // A finger on the first line opens the menu, which has 22 lines from then on.
    Tap(10);
    const int lines = menu.DispLineCount();
    const float line = 1400.0F / float(lines);
    ASSERT_GT(lines, 4);
    EXPECT_TRUE(Shown().starts_with("> Match -\n    0\n"));
    EXPECT_TRUE(Shown().ends_with("\n  v"));

    // Three and a half lines upwards scroll by three whole ones. The arrow takes the place of the
    // first line then in view, "2", so "3" follows it.
    Touch(InputEvent::Kind::POINTER_DOWN, line * 5);
    Touch(InputEvent::Kind::POINTER_MOVE, line * 1.5F);
    Touch(InputEvent::Kind::POINTER_UP, line * 1.5F);    // a drag chooses nothing
    EXPECT_TRUE(Shown().starts_with("  ^\n    3\n")) << Shown();
    // Thirty steps are enough to pass the 22 lines, and moving the cursor sets off no action.
    for (int i = 0; i < 30; ++i) menu.MoveDown();
    const std::string end = Shown();
    EXPECT_TRUE(end.ends_with(">   last\n")) << end;
    EXPECT_EQ(heard, "");
    // Half a line above the lower edge is the middle of the last line shown.
    Tap(line * (float(lines) - 0.5F));
    EXPECT_EQ(heard, "last");
}

}    // namespace
