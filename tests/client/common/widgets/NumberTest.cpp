/*
 * Checks how numbers and running texts look after a known count of frames. The fixture builds an
 * object that carries a Text beside its NumberPlate, and the checks compare what that Text shows,
 * so clamping, counting and skipping are seen from outside. Frames() moves time on, and the
 * expected values take 64 frames to the second: half of a one-second count is 32. The marquee
 * checks read positions instead, and for a Marquee they measure the text against the left edge of
 * its strip.
 */
#include "tests/client/common/widgets/WithWidgets.h"

#include "client/common/widgets/NumberPlate.h"
#include "client/common/widgets/moving/Marquee.h"
#include "client/common/widgets/moving/MarqueeText.h"
#include "client/common/widgets/moving/SimpleAnimation.h"
#include "engine/ui/Text.h"

namespace {

struct NumberTest : WithWidgets {
    Ref<NumberPlate> plate(const std::string& settings = "") {
        return Make("<Object name='N' rect='100x50'><Text/><NumberPlate " + settings + "/></Object>")->Get<NumberPlate>();
    }
    static std::string shown(Ref<Component> widget) { return widget->Owner()->Get<Text>()->GetText(); }
};

TEST_F(NumberTest, PlateShowsWhatFits) {
    // Without maxDigit nine digits fit, and a larger number shows as nine nines; below zero it
    // shows 0. With ten digits the cap is 2147483646, one less than the largest signed 32-bit
    // value. Commas don't use up digits: 7 in four digits is "0,007".
    struct { const char* settings; std::int64_t number; const char* text; } const cases[] = {
        {"", 1234, "1234"},
        {"", -5, "0"},
        {"", 1'234'567'890, "999999999"},
        {"maxDigit='10'", 99'999'999'999, "2147483646"},
        {"isCommaDisp='true'", 1234567, "1,234,567"},
        {"isAllDisp='true' maxDigit='3'", 7, "007"},
        {"isAllDisp='true' isCommaDisp='true' maxDigit='4'", 7, "0,007"},
        {"isAllDisp='true' isCommaDisp='true'", 1234, "000,001,234"},
    };
    for (auto& [settings, number, text] : cases) {
        const auto made = plate(settings);
        made->SetDispNum(number);
        EXPECT_EQ(shown(made), text) << settings;
    }
}

TEST_F(NumberTest, PlateCounts) {
    const auto number = plate();
    number->SetGoalNum(1000, 1);
    Frames(32);
    EXPECT_EQ(shown(number), "500");
    Frames(32);
    EXPECT_EQ(shown(number), "1000");
    EXPECT_FALSE(number->IsBusy());

    // 10 steps spread over the whole second would change the text about every six frames, so the
    // plate has to be done within 12 frames here, whatever time was asked for.
    number->SetGoalNum(990, 1);                            // so slowly that it would seem to stand still
    Frames(12);
    EXPECT_FALSE(number->IsBusy());
    EXPECT_EQ(shown(number), "990");

    number->SetDispText("---");
    Frames(2);
    EXPECT_EQ(shown(number), "---");
    // The count goes on from the last number, 990, not from the "---" that stood in its place.
    number->SetGoalNum(2000, 1);
    EXPECT_EQ(shown(number), "990");
    number->StartExpandAnime(true);
    Frames(13);
    EXPECT_GT(number->Place().Scale().x, 1.9f);
    number->Skip();
    EXPECT_EQ(shown(number), "2000");
    EXPECT_EQ(number->Place().Scale().x, 1);
}

TEST_F(NumberTest, AnimationsEndAtTheirGoalOrAtATap) {
    const auto number = plate();
    using enum SimpleAnimation::EaseType;
    const auto count = [&](std::uint32_t from, std::uint32_t to, bool canSkip) {
        return canvas->Get<Canvas>()->Start(SimpleAnimation::CountUpNumber(linear, number->Owner()->Get<Text>(), 1, from, to, "{0} pt", 0.25f, canSkip));
    };
    count(1000, 0, false);
    // The wait of 0.25 seconds takes 16 frames and half the count another 32, and the middle
    // already shows after 47. The goal lies below the start, so the unsigned values have to be
    // counted downwards without wrapping.
    Frames(15 + 32);
    EXPECT_EQ(shown(number), "500 pt");
    Frames(40);
    EXPECT_EQ(shown(number), "0 pt");

    const auto running = count(0, 100, true);
    // This tap falls into the wait, where it must not skip. After 20 more frames the count is
    // running, and then the press alone ends it, before the finger is lifted.
    Tap({5, 5});                                           // too early
    Frames(20);
    EXPECT_NE(shown(number), "100 pt");
    Down({5, 5});
    EXPECT_EQ(shown(number), "100 pt");
    Up({5, 5});
    EXPECT_FALSE(running);

    EXPECT_NEAR(SimpleAnimation::Easing(easeInOutBack, 0.5, 1), 0.2375, 1e-9);      // its two halves don't meet
    // Time 1 of 2 is half the way, and 1 - 0.5 * 0.5 = 0.75. A type without a curve gives the
    // plain share of the time, 1 / 4 = 0.25.
    EXPECT_DOUBLE_EQ(SimpleAnimation::Easing(easeOutQuad, 1, 2), 0.75);
    EXPECT_DOUBLE_EQ(SimpleAnimation::Easing(easeInElastic, 1, 4), 0.25);          // has no curve here
}

TEST_F(NumberTest, MarqueeRestsAtTheLeftAndRunsOut) {
    const auto strip = Make(R"(<Object name="M" rect="200x40"><Marquee waitSecond="1"/><Object name="Text" rect="left 100"><Text size="20"/></Object></Object>)");
    const auto marquee = strip->Get<Marquee>();
    const auto text = strip->Find("Text");
    const auto x = [&] { return text->Place().WorldCorners()[0].x - strip->Place().WorldCorners()[0].x; };
    marquee->SetTexts({"ABCDE", "FGHIJ"});
    EXPECT_EQ(text->Get<Text>()->GetText(), "ABCDE  FGHIJ");
    // Two spaces join the texts to 12 characters, each half of size 20 wide: 120 pixels at 100
    // pixels a second make 1.2 seconds.
    EXPECT_FLOAT_EQ(marquee->GetMarqueeTime(), 12 * 20 * 0.5f / 100);
    // 60 frames are still within the one-second wait. After 124 about 60 frames of running lie
    // behind it, some 94 pixels.
    Frames(60);
    EXPECT_NEAR(x(), 0, 0.01);
    Frames(64);
    EXPECT_LT(x(), -80);
    // The limit of 200 frames lets the check fail instead of hanging if the text never leaves.
    for (int i = 0; i < 200 && x() < 0; ++i) Frames(1);
    EXPECT_NEAR(x(), 200, 0.01);                           // it's gone, and comes in from the right
    Frames(20);
    EXPECT_NEAR(x(), 0, 0.01);                             // quickly

    marquee->SetNoMove(true);
    marquee->SetText("A");
    Frames(128);
    EXPECT_NEAR(x(), 0, 0.01);
}

TEST_F(NumberTest, OnlyATextThatIsTooLongRuns) {
    for (const char* words : {"A", "A text that is much too long"}) {
        const auto text = Make("<Object name='T' rect='100x40'><Text text='" + std::string(words) + "'/><MarqueeText/></Object>");
        const float before = text->Place().Position().x;
        Frames(30);
        const float later = text->Place().Position().x;
        // Both sides are compared as truth values, so one line serves both texts: "A" must stay,
        // the long one must have moved.
        EXPECT_EQ(before == later, std::string(words) == "A");
        Frames(2);
        EXPECT_EQ(text->Place().Position().x < later, std::string(words) != "A");
        text->Get<Text>()->SetText("B");
        Frames(2);
        EXPECT_EQ(text->Place().Position().x, 0) << "another one that fits";
    }
}

}    // namespace
