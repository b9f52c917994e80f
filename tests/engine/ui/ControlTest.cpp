/*
 * Drives buttons, toggles, sliders, scroll views, text fields and dropdowns with made-up input and
 * compares what they tell and show. Handlers and lambdas append words to the shared text `told`;
 * Told() hands it over and begins anew, so an expectation covers what happened since the last
 * call, and a bare Told() drops what a setup step caused. Screen sits on the canvas and answers
 * bindings stored by name, while Control() puts the widget under test on a picture in the lower
 * left corner. The input helpers run a frame after each event, so the order of calls is the order
 * of frames.
 */
#include "tests/engine/ui/OnScreen.h"

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"

#include <list>

namespace {

class Screen : public Component {
    COMPONENT(Screen, Component)

public:
    void OnClickBack() { told += "back "; }
    void OnClickTab(int tab) { told += "tab" + std::to_string(tab) + " "; }
    void OnToggle(bool on) { told += on ? "on " : "off "; }
};

STORED(Screen)
HANDLERS(Screen, OnClickBack, OnClickTab, OnToggle)

struct ControlTest : OnScreen {
    // The picture gives the control a surface to touch: {10, 10} hits it, {60, 60} doesn't.
    // ScrollTest hangs its view and its content on the same object.
    Ref<Object> box = Picture("Box", {{0, 0}, {50, 50}})->Owner();

    ControlTest() { canvas->Add<Screen>(); }

    // Fill() gets the canvas along with the fields; handler names among them are answered by the
    // Screen that sits there.
    template <class T> Ref<T> Control(const Data::Table& fields) {
        const auto control = box->Add<T>();
        control->Fill(fields, *canvas);
        return control;
    }
};

TEST_F(ControlTest, ButtonsCallWhatLayoutsAndCodeBound) {
    // Three bindings in one text: the first names no object and reaches Screen, the second asks
    // Box, which has no such handler and is reported, and the third hands over the number 3.
    const auto button = Control<Button>({{"clicked", "OnClickBack; Box:OnClickBack; OnClickTab 3"}});
    button->Clicked.Add({button, [] { told += "code "; }});
    Tap({10, 10});
    EXPECT_EQ(Told(), "back Box finds no OnClickBack tab3 code ") << "named objects are asked alone";
    // BindingCount() covers the stored bindings alone: with all of them off, the one added by code
    // still answers.
    for (int i = 0; i < button->Clicked.BindingCount(); ++i) button->Clicked.SwitchBinding(i, false);
    Tap({10, 10});
    EXPECT_EQ(Told(), "code ");

    // The copy's bindings are off like the original's, so turning on number 0 gives "back " and
    // nothing else.
    const auto copy = Spawn(*canvas)->Find("Box")->Get<Button>();
    copy->Clicked.SwitchBinding(0, true);
    Pointers::Click(copy->Owner());
    EXPECT_EQ(Told(), "back ") << "a copy takes what is stored";
    // The copy covers the same pixels and its first binding is on, so if it stayed active it could
    // answer the taps below.
    copy->Owner()->Parent()->SetActive(false);

    // One tap comes while the button itself is off, one while the group above it is. Both must be
    // silent, and the button is usable again once both are on.
    button->SetInteractable(false);
    Tap({10, 10});
    button->SetInteractable(true);
    const auto group = canvas->Add<CanvasGroup>();
    group->SetInteractable(false);
    EXPECT_FALSE(button->IsUsable());
    Tap({10, 10});
    EXPECT_EQ(Told(), "");
    group->SetInteractable(true);
    EXPECT_TRUE(button->IsUsable());
}

// The tint gets ten frames to arrive and must then equal the wanted colour exactly. The last
// change comes from a group on the canvas, so the button has to notice what happens above it
// without a touch or a call of its own.
TEST_F(ControlTest, ControlsShowThatTheyArePressedOrOff) {
    const auto button = Control<Button>({});
    const auto image = box->Get<Image>();
    Down({10, 10});
    Frames(10);
    EXPECT_EQ(image->Tint(), button->GetTints().pressed);
    Up({10, 10});
    Frames(10);
    EXPECT_EQ(image->Tint(), Color());
    canvas->Add<CanvasGroup>()->SetInteractable(false);
    Frames(10);
    EXPECT_EQ(image->Tint(), button->GetTints().disabled);
}

TEST_F(ControlTest, TogglesTellOnlyRealChanges) {
    const auto toggle = Control<Toggle>({{"changed", "OnToggle"}});
    // A toggle begins off, so this changes nothing, and neither does the second SetOn(true): three
    // calls give one "on ".
    toggle->SetOn(false);
    toggle->SetOn(true);
    toggle->SetOn(true);
    EXPECT_EQ(Told(), "on ");
    // Answers a change from within the change: the tap turns it off, Screen hears "off ", then
    // this handler turns it on and Screen hears "on ". The inner call runs the handler again with
    // on = true, where it does nothing, so it ends there.
    toggle->Changed.Add({toggle, [toggle](bool on) { if (!on) toggle->SetOn(true); }});
    Tap({10, 10});
    EXPECT_EQ(Told(), "off on ");
}

TEST_F(ControlTest, InAGroupTheChosenOneTellsLast) {
    const auto group = canvas->Add<ToggleGroup>();
    std::vector<Ref<Toggle>> toggles;
    for (const char* name : {"A", "B", "C"}) {
        // A copy of the Ref, not a reference into the vector, which may move its elements as it
        // grows.
        const auto toggle = toggles.emplace_back(NewObject(name, canvas)->Add<Toggle>());
        toggle->SetGroup(group);
        toggle->Changed.Add({toggle, [toggle](bool on) { told += toggle->Owner()->Name() + (on ? "+" : "-"); }});
    }
    // Joining the group turned none on, or an "A-" would come first. When A is chosen, B goes off
    // before A tells, so a listener to "A+" finds the group already settled.
    toggles[1]->SetOn(true);
    toggles[0]->SetOn(true);
    EXPECT_EQ(Told(), "B+B-A+");
    toggles[0]->SetOn(false);
    EXPECT_EQ(Told(), "") << "one stays on";
    group->SetAllowsNone(true);
    toggles[0]->SetOn(false);
    EXPECT_FALSE(group->AnyOn());
}

TEST_F(ControlTest, SlidersRememberWhatWasAskedFor) {
    const auto slider = Control<Slider>({});
    slider->Changed.Add({slider, [](float value) { told += std::to_string(int(value)) + " "; }});
    // The slider keeps the 30 it was asked for and limits it anew whenever a limit changes. The
    // first maximum makes it 1; a minimum of 5 above that maximum makes it 5; a maximum of 50 lets
    // the 30 through; a maximum of 2 brings back 5, since the minimum wins when the two are
    // crossed.
    slider->SetValue(30);
    slider->SetMin(5);
    slider->SetMax(50);
    EXPECT_EQ(slider->Value(), 30);
    slider->SetMax(2);
    EXPECT_EQ(slider->Value(), 5) << "limits in the wrong order";
    EXPECT_EQ(slider->Share(), 0);
    EXPECT_EQ(Told(), "1 5 30 5 ");

    slider->SetMin(0);
    slider->SetMax(10);
    slider->SetWhole(true);
    // It begins without a width and gets one from the slider: 3 of 10 on a control 50 wide is 15.
    const auto fill = Box("Fill", box, {{0, 0}, {0, 10}});
    slider->SetParts(fill, nullptr);
    slider->SetValue(3);
    EXPECT_FLOAT_EQ(fill->Place().Size().x, 15);
    // Drops what the new limits and the value 3 have told.
    Told();
    // The press alone sets the value: 26 of 50 pixels is 5.2 of 10, rounded to 5. At 44 it is 8.8,
    // which gives 9.
    Down({26, 10});
    EXPECT_EQ(slider->Value(), 5);
    Move({44, 10});
    Up({44, 10});
    EXPECT_EQ(Told(), "5 9 ");
}

struct ScrollTest : ControlTest {
    Ref<ScrollView> view = box->Add<ScrollView>();
    Ref<Object> content = Box("Content", box, {{0, -150}, {50, 50}});    // four times as high, at its upper end

    ScrollTest() {
        // With pivot and anchors at the upper edge, y is the distance scrolled: 0 at the top and
        // 150 at the end, as 50 of 200 are in view. The position comes last because it is measured
        // from them.
        content->Place().SetPivot({0, 1});
        content->Place().SetAnchors({0, 1}, {1, 1});
        content->Place().SetAnchoredPosition({});
        view->SetContent(content);
        view->SetHorizontal(false);
        Frames(2);
    }
    float Y() { return content->Place().AnchoredPosition().y; }
};

TEST_F(ScrollTest, ContentFollowsTheFingerAndGlidesOn) {
    EXPECT_EQ(view->NormalizedPosition(), Vec2(0, 1));
    Down({10, 10});
    // These 10 pixels begin the drag and aren't made up for: the content is led from {10, 20}, so
    // the next 20 pixels give 20. The 5 pixels sideways do nothing because horizontal scrolling is
    // off.
    Move({10, 20});
    EXPECT_EQ(Y(), 0) << "from where the drag began";
    Move({15, 40});
    EXPECT_NEAR(Y(), 20, 1e-3f);
    EXPECT_EQ(content->Place().AnchoredPosition().x, 0);
    Up({15, 40});
    EXPECT_GT(view->Velocity().y, 0);
    const float released = Y();
    Frames(5);
    EXPECT_GT(Y(), released);
    Down({10, 10});
    EXPECT_EQ(view->Velocity(), Vec2()) << "a touch stops it";
    Up({10, 10});
    // Fast enough to shoot past the end at 150; the 200 frames leave time for the way back.
    view->SetVelocity({0, 1e5f});
    Frames(200);
    EXPECT_NEAR(Y(), 150, 0.1f) << "comes back from beyond the end";
    EXPECT_NEAR(view->NormalizedPosition().y, 0, 1e-3f);
}

TEST_F(ScrollTest, WhoStopsItChoosesNothing) {
    // The button fills the content, so a finger that lands in the view presses it.
    const auto cell = Box("Cell", content, {{0, 0}, {50, 200}})->Add<Button>();
    cell->Owner()->Add<Image>();
    cell->Clicked.Add({cell, [] { told += "click "; }});
    const auto fling = [&](float way) {
        Down({10, 20});
        // Two moves, because the first one just begins the drag: of 50 pixels, 25 start it and 25
        // move the content. The finger then lifts without resting, which leaves the content
        // gliding.
        for (const float share : {0.5f, 1.f}) Move({10, 20 + way * share});
        Up({10, 20 + way});
    };
    fling(50);
    // This tap is used up by stopping the glide. The next one finds the content at rest and
    // clicks.
    Tap({10, 10});
    EXPECT_EQ(view->Velocity(), Vec2());
    EXPECT_EQ(Told(), "");
    Tap({10, 10});
    EXPECT_EQ(Told(), "click ");
    fling(50);
    const float before = Y();
    Down({10, 10});
    Move({10, 20});
    // The touch stops the glide close to `before`, 10 pixels begin a new drag and 20 move the
    // content. The tolerance leaves room for what it glided until the touch counted.
    Move({10, 40});
    Up({10, 40});
    EXPECT_NEAR(Y(), before + 20, 5) << "the same finger moves it on";
    EXPECT_EQ(Told(), "");
    fling(-50);
    Frames(30);
    EXPECT_NE(view->Velocity(), Vec2());
    Tap({10, 10});
    EXPECT_EQ(Told(), "click ") << "it nearly stood";
    // However fast it is, a glide that SetVelocity() began leaves the tap to the button.
    view->SetVelocity({0, 500});
    Tap({10, 10});
    EXPECT_EQ(Told(), "click ") << "code leads it to what was chosen";
}

TEST_F(ScrollTest, WhoSeesTheEndStillDoesInAnotherShape) {
    // A list leaves its elements in place as it grows, and the windows live until the test ends.
    std::list<Window> windows;
    const auto pull = [&](float height) {
        // Window and view change together. The end then lies at 200 less the height: 110 for a
        // view of 90, 150 for one of 50.
        windows.emplace_back(Window::Options{.width = 100, .height = int(height) + 50});
        box->Place().SetHeight(height);
        Frames(30);
        return Y();
    };
    view->SetNormalizedPosition({0, 0});
    Frames(2);
    EXPECT_EQ(pull(90), 110);
    EXPECT_EQ(pull(50), 150);
    // With nothing left to scroll, the place alone can't tell the top from the end, so the view
    // has to remember which one was seen: afterwards it returns to 150 here and to 0 below.
    pull(300);                                             // all of it can be seen
    EXPECT_EQ(pull(50), 150);
    view->SetNormalizedPosition({0, 1});
    Frames(2);
    pull(300);
    EXPECT_EQ(pull(50), 0);

    view->SetNormalizedPosition({0, 0});
    Frames(2);
    box->Place().SetHeight(10);                            // by code: what else moves it counts
    // The view was at its end, yet content put at the top by code stays there and isn't pulled to
    // the new end, which would be 190.
    content->Place().SetAnchoredPosition({});
    Frames(30);
    EXPECT_EQ(Y(), 0);
}

TEST_F(ScrollTest, OfTwoFingersTheNewerOneMovesIt) {
    Down({10, 10});
    Move({10, 20});
    Move({10, 40});
    // The first finger has brought the content to 20. The second takes over: 10 pixels begin its
    // drag and 10 more make 30. Lifting the first doesn't end the drag, which goes on to 50 with
    // the second's next 20 pixels.
    Down({40, 5}, 1);
    Move({40, 15}, 1);
    Move({40, 25}, 1);
    EXPECT_NEAR(Y(), 30, 1e-3f);
    Move({10, 45});
    EXPECT_NEAR(Y(), 30, 1e-3f);
    Up({10, 45});
    EXPECT_TRUE(view->IsDragged());
    Move({40, 45}, 1);
    EXPECT_NEAR(Y(), 50, 1e-3f);
    Up({40, 45}, 1);
    EXPECT_FALSE(view->IsDragged());
}

TEST_F(ScrollTest, EndsHoldOrGiveWay) {
    int moves = 0;
    view->Moved.Add({view, [&](Vec2) { ++moves; }});
    Down({10, 30});
    Move({10, 20});
    Move({10, 0});
    EXPECT_LT(Y(), -1);
    EXPECT_GT(Y(), -20) << "it is pulled less far than the finger";
    Up({10, 0});
    Frames(100);
    EXPECT_NEAR(Y(), 0, 1e-3f);
    EXPECT_GT(moves, 0);
    // The same gesture as before, now against an end that doesn't give way.
    view->SetLimit(ScrollLimit::CLAMPED);
    Down({10, 30});
    Move({10, 20});
    Move({10, 0});
    EXPECT_NEAR(Y(), 0, 1e-3f);
    Up({10, 0});
    // Content of 20 in a view of 50 has no way to scroll that the position could be a share of,
    // and it still reads as the top.
    content->Place().SetHeight(20);
    Frames(2);
    EXPECT_NEAR(Y(), 0, 1e-3f) << "what fits stays at the top";
    EXPECT_EQ(view->NormalizedPosition(), Vec2(0, 1));
}

TEST_F(ScrollTest, BarsShowAndMoveTheContent) {
    const auto bar = Picture("Bar", {{90, 0}, {100, 100}})->Owner()->Add<Scrollbar>();
    const auto handle = Box("Handle", bar->Owner(), {{0, 0}, {10, 0}});
    bar->SetHandle(handle, SlideDirection::UP);
    view->SetBars(nullptr, bar);
    Frames(2);
    // Corner 0 is the lower left and corner 1 the upper left, so this is the handle's lower and
    // upper edge.
    const auto span = [&] { return Vec2(handle->Place().WorldCorners()[0].y, handle->Place().WorldCorners()[1].y); };
    // A quarter of the content is in view, 50 of 200, so the handle takes 25 of the bar's 100.
    // Dragging it down by the remaining 75 goes through the whole content.
    EXPECT_EQ(span(), Vec2(75, 100));
    Down({95, 90});
    Move({95, 15});
    EXPECT_EQ(span(), Vec2(0, 25));
    EXPECT_EQ(Y(), 150);
    Up({95, 15});
    // One step takes 60 off the 150. That is 0.4 of the way from the end, and 0.4 of the handle's
    // 75 puts its lower edge at 30.
    Input::Add({.kind = Kind::SCROLL, .position = {10, 10}, .movement = {0, 1}});
    Frames(2);
    EXPECT_EQ(Y(), 90) << "a turn of the wheel goes up";
    EXPECT_NEAR(span().x, 30, 0.01f);
}

TEST_F(ControlTest, FieldsTakeWhatIsTyped) {
    const auto field = Control<InputField>({{"limit", 5}});
    field->Changed.Add({field, [](const std::string& text) { told += text + " "; }});
    field->Ended.Add({field, [](const std::string& text) { told += "end:" + text + " "; }});
    // Typed without the focus, so the field takes nothing.
    Type("x");
    Tap({10, 10});
    // Six characters for a limit of five. It counts characters and not bytes, of which each of
    // these has three in UTF-8. HOME and RIGHT below tell nothing, as they move the caret and
    // leave the text alone.
    Type("本田圭佑です");
    Press(Key::BACKSPACE);
    Press(Key::HOME);
    Press(Key::DELETE);
    Press(Key::RIGHT);
    Type("A");
    EXPECT_EQ(Told(), "本田圭佑で 本田圭佑 田圭佑 田A圭佑 ");

    const auto other = Picture("Other", {{50, 50}, {100, 100}})->Owner()->Add<Button>();
    other->Clicked.Add({other, [] { told += "click "; }});
    // A press elsewhere ends the editing, and Ended is told before the button's click, so the
    // click's handler finds the text finished.
    Tap({60, 60});
    EXPECT_EQ(Told(), "end:田A圭佑 click ");
    EXPECT_FALSE(InputField::Focused());
}

TEST_F(ControlTest, OneLineIsMadeOfWhatIsPasted) {
    const auto field = Control<InputField>({{"limit", 5}});
    field->Focus();
    // Line ends and tabs go before the limit is applied: five of the ten characters remain and
    // just fit. If the limit came first, it would cut after 台.
    Type("\r\n灯台\tの\r\n港町");
    EXPECT_EQ(field->GetText(), "灯台の港町");
}

TEST_F(ControlTest, FieldsShowWhatAnInputMethodIsMaking) {
    const auto label = Box("Label", box, {{0, 0}, {50, 50}})->Add<Text>();
    label->SetFontSize(10);
    const auto field = Control<InputField>({{"limit", 5}});
    field->SetParts(label, nullptr);
    field->SetText("田中");
    const auto compose = [&](const char* text) {
        // Each event carries the whole of what is being made, not an addition to it; an empty text
        // takes it away.
        Input::Add({.kind = Kind::COMPOSING, .text = text});
        Frames(1);
    };
    field->Focus();
    // The focus put the caret at the end, so this moves it between the two characters, where the
    // composition then shows.
    Press(Key::LEFT);
    compose("なか");
    EXPECT_EQ(label->GetText(), "田なか中");
    EXPECT_EQ(field->GetText(), "田中");
    Press(Key::BACKSPACE);                                 // is the input method's
    compose("");
    EXPECT_EQ(label->GetText(), "田中");
    compose("なか");
    // What is typed takes the place of なか. The い after it is still being made when the editing
    // ends, and is kept.
    Type("仲");
    compose("い");
    field->EndEdit();
    EXPECT_EQ(field->GetText(), "田仲い中") << "what was seen stays";
    EXPECT_EQ(label->GetText(), field->GetText());
}

TEST_F(ControlTest, FieldsShowTheEndOfALongTextWhileItIsWritten) {
    const auto label = Box("Label", box, {{0, 0}, {50, 50}})->Add<Text>();
    label->SetFontSize(10);
    // Even at size 8 the ten characters don't fit into 50, so with the caret at the end the label
    // gets the last part of the text. With the caret at the start it gets the whole.
    label->SetLeastSize(8);
    const auto field = Control<InputField>({});
    field->SetParts(label, nullptr);
    const std::string text = "アイウエオカキクケコ";
    field->SetText(text);
    field->Focus();
    EXPECT_TRUE(text.ends_with(label->GetText()) && label->GetText() != text) << label->GetText();
    EXPECT_LE(label->Lines().Width(), 50);
    Press(Key::HOME);
    EXPECT_EQ(label->GetText(), text);
    Press(Key::END);
    for (int i = 0; i < 6; ++i) Press(Key::BACKSPACE);
    EXPECT_EQ(label->GetText(), "アイウエ");
    Input::Add({.kind = Kind::COMPOSING, .text = text});
    Frames(1);
    // This object is stretched along the composition. Ten composed characters leave no room for
    // the four before them, so it is as wide as the line.
    const auto line = label->Owner()->Find("Caret");
    EXPECT_NEAR(line->Place().Size().x, label->Lines().Width(), 0.01f) << "all that is seen is still being made";

    std::string page;
    for (int i = 0; i < 2000; ++i) page += text;
    Type(page);                                            // a page that is pasted holds nobody up
    EXPECT_TRUE(page.ends_with(label->GetText()) && !label->GetText().empty());
    EXPECT_LE(label->Lines().Width(), 50);
}

TEST_F(ControlTest, DropdownsOfferTheirOptions) {
    const auto caption = NewObject("Caption", box)->Add<Text>();
    caption->Place().Fill();
    const auto dropdown = Control<Dropdown>({});
    dropdown->SetCaption(caption);
    dropdown->Changed.Add({dropdown, [](int index) { told += std::to_string(index) + " "; }});
    // As a later sibling it lies in front of the box, but it lets the taps through.
    Picture("Cover", {{0, 0}, {100, 100}})->SetCatchesTouches(false);
    // The rows take this height: they lie at 10 to 20, 20 to 30 and 30 to 40, so a tap at 25 meets
    // the middle one, index 1.
    box->Place().SetHeight(10);
    // The first option becomes the choice without a call of Changed, as the "1 " below stands
    // alone.
    dropdown->AddOptions({"2027", "2026", "2025"});
    EXPECT_EQ(caption->GetText(), "2027");
    Tap({5, 5});
    Frames(1);
    EXPECT_TRUE(dropdown->IsOpen());
    Tap({5, 25});    // three rows above the control, the first one on top
    EXPECT_EQ(Told(), "1 ");
    EXPECT_EQ(caption->GetText(), "2026");
    EXPECT_FALSE(dropdown->IsOpen());
    Tap({5, 5});
    // A tap beside the list closes it and chooses nothing.
    Tap({80, 80});
    EXPECT_FALSE(dropdown->IsOpen());
    EXPECT_EQ(Told(), "");
}

}    // namespace
