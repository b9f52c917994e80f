/*
 * Checks line breaking for Japanese text, where some signs may not begin or end a line.
 * GetWordList cuts a text into pieces that must stay whole; the Kinsoku component puts line feeds
 * between such pieces and writes the result to the Text on the same object.
 */
#include "client/framework/text/Kinsoku.h"
#include "engine/ui/Text.h"
#include "tests/engine/ui/OnScreen.h"

namespace {

std::string joined(const std::vector<std::string>& words) {
    std::string all;
    for (auto& word : words) all += word + "|";
    return all;
}

struct KinsokuTest : OnScreen {
    Ref<Text> widget = Box("Text", canvas, {{0, 0}, {100, 100}})->Add<Text>();
    Ref<Kinsoku> kinsoku = widget->Owner()->Add<Kinsoku>();

    KinsokuTest() { widget->SetFontSize(20); }    // so that 5 Japanese letters fit
};

TEST_F(KinsokuTest, KeepsTogetherWhatBelongsTogether) {
    // Closing signs, small letters and the long vowel mark stay with the letter before them, an
    // opening bracket with the one after. A combining mark (U+3099) is not parted from its letter,
    // and a line feed is a piece of its own.
    const std::pair<const char*, const char*> CASES[] = {
        {"あいう。", "あ|い|う。|"}, {"「あい」", "「あ|い」|"}, {"ab あ", "ab| |あ|"}, {"first second", "first| second|"},
        {"ゲームっ!", "ゲー|ムっ!|"}, {"あ\n\nい", "あ|\n|\n|い|"}, {"か\u3099き", "か\u3099|き|"}, {"", ""},
    };
    for (auto& [text, words] : CASES) EXPECT_EQ(joined(Kinsoku::GetWordList(text)), words) << text;
}

TEST_F(KinsokuTest, BreaksLinesBetweenWords) {
    // A letter is 20 wide and the box 100. "あいうえお。" would need 120, and since "お。" is one piece,
    // both go to the next line. A piece wider than the box stays whole on its own line, without an
    // empty line before it. Color tags take no width.
    const std::pair<const char*, const char*> CASES[] = {
        {"あいうえお", "あいうえお"}, {"あいうえおか", "あいうえお\nか"}, {"あいうえお。", "あいうえ\nお。"},
        {"あいうえ「お」", "あいうえ\n「お」"}, {"あい\nうえおかき", "あい\nうえおかき"}, {"あ\n\nい", "あ\n\nい"},
        {"WWWWWWWWWWWWWWWW", "WWWWWWWWWWWWWWWW"}, {"あ\nWWWWWWWWWWWWWWWWい", "あ\nWWWWWWWWWWWWWWWW\nい"},
        {"WWWWWWWWWWWWWWWW\nあ", "WWWWWWWWWWWWWWWW\nあ"}, {"WWWWWWWWWWWWWWWW<color=#ff0000>あ</color>", "WWWWWWWWWWWWWWWW<color=#ff0000>\nあ</color>"},
        {"あい<color=#ff0000>うえ</color>おか", "あい<color=#ff0000>うえ</color>お\nか"},
        {"あいうえ<color=red>WWW</color>", "あいう\nえ<color=red>WWW</color>"},
    };
    for (auto& [text, lines] : CASES) {
        kinsoku->SetText(text);
        EXPECT_EQ(widget->GetText(), lines);
    }
}

TEST_F(KinsokuTest, FollowsItsRectangleWhileItIsOn) {
    kinsoku->SetText("あいうえおか");
    // 60 hold three letters of 20; the lines are broken anew by the next frame.
    kinsoku->SetTextWidth(60);
    Frames(1);
    EXPECT_EQ(widget->GetText(), "あいう\nえおか");

    kinsoku->SetEnabled(false);
    // While the component is off, the new text is kept but the widget is left as it was.
    kinsoku->SetText("かき");
    EXPECT_EQ(widget->GetText(), "あいう\nえおか");
    EXPECT_EQ(kinsoku->GetText(), "かき");
}

}    // namespace
