/*
 * Hands XML layouts to ReadLayout, which merges in the layouts they use and gives plain Data;
 * MakeTree builds objects from that, and the checks read the outcome back from the fields of Shown
 * through Find and Get. InWorld sends the log into a string, so a missing asset can be compared as
 * text. Further checks cover the description of the classes as JSON, rectangles given in words,
 * error messages with their line, and packs that store layouts and texts as bytes and load them as
 * assets.
 */
#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/asset/Pack.h"
#include "engine/asset/TextAsset.h"
#include "engine/data/Json.h"
#include "engine/data/Xml.h"
#include "engine/object/Describe.h"
#include "tests/engine/InWorld.h"

namespace {

// Has plain values, references to an object and to components, a list of records and an asset, so
// that one layout can try them all. Layouts leave out the leading underscore: the attribute text
// fills _text.
class Shown : public Component {
    COMPONENT(Shown, Component)
public:
    struct Row {
        int count = 0;
        Ref<Object> mark;
        RECORD(count, mark)
    };
    std::string _text;
    int _count = 0;
    float _part = 0;
    bool _open = false;
    Ref<Object> _target;
    std::vector<Ref<Shown>> _others;
    std::vector<Row> _rows;
    std::shared_ptr<TextAsset> _note;
    void OnTap() {}
};
// The order here is the order of the fields that ClassesAreDescribed expects, so moving or adding
// one changes the text there.
STORED(Shown, _text, _count, _part, _open, _target, _others, _rows, _note)
HANDLERS(Shown, OnTap)

constexpr char BUTTON[] = R"(<Object name="Button"><Shown text="Label" count="1"/><Object name="Icon"><Shown/></Object></Object>)";

TEST_F(InWorld, LayoutBecomesObjects) {
    const Data layout = ReadLayout(R"(
        <Object name="Bar" tag="Marker" layer="5">
            <Shown text="12" count="3" part="0.5" open="true" target="Deep" others="Left; Left/Deep" note="hello">
                <rows><Item count="7" mark="Left"/><Item/></rows>
            </Shown>
            <Object name="Left" rect="left 144" active="false"><Shown/><Object name="Deep"><Shown/></Object></Object>
            <Use layout="Button" name="OK"><Shown text="OK"/><At path="Icon"><Shown count="9"/></At></Use>
        </Object>)", [](const std::string&) { return ReadLayout(ParseXml(BUTTON), {}); });
    // Reading a pack does not by itself offer its assets to MakeTree: the text hello is in this
    // one, and the log still reports it as missing.
    const auto pack = Pack::Read(Pack::Write({{"menu/Bar.layout", ""}, {"texts/hello.txt", "Hello"}}));
    const auto tree = MakeTree(layout);
    EXPECT_EQ(Told(), "(anonymous namespace)::Shown.note: there is no engine::TextAsset hello ");

    const auto bar = tree->Get<Shown>();
    EXPECT_EQ(bar->_text, "12");
    EXPECT_EQ(bar->_count, 3);
    EXPECT_EQ(bar->_part, 0.5f);
    EXPECT_TRUE(bar->_open);
    // A bare name is enough for a deeper object: the layout says Deep, which stands below Left.
    EXPECT_EQ(bar->_target, tree->Find("Left/Deep"));
    ASSERT_EQ(bar->_others.size(), 2);
    EXPECT_EQ(bar->_others[1]->Owner(), tree->Find("Left/Deep"));
    ASSERT_EQ(bar->_rows.size(), 2);
    EXPECT_EQ(bar->_rows[0].count, 7);
    EXPECT_EQ(bar->_rows[0].mark, tree->Find("Left"));
    EXPECT_FALSE(tree->Find("Left")->IsOn());
    EXPECT_EQ(tree->Tag, "Marker");
    // What is written inside Use wins over the used layout, and the rest stays: the text Label
    // becomes OK, the count is still 1, and At reaches the Icon below.
    EXPECT_EQ(tree->Find("OK")->Get<Shown>()->_text, "OK");
    EXPECT_EQ(tree->Find("OK")->Get<Shown>()->_count, 1);
    EXPECT_EQ(tree->Find("OK/Icon")->Get<Shown>()->_count, 9);
}

TEST_F(InWorld, SharedLayoutsAreSetWithOneWord) {
    // The finder passes itself on, since Question uses Button in turn. It captures itself by
    // reference, so it must outlive each ReadLayout that is given it.
    const LayoutFinder find = [&](const std::string& name) {
        return ReadLayout(ParseXml(name == "Button" ? R"(<Object name="Button"><Sets text="Icon:Shown.text; Icon:active=true" count="Shown.count"/>
                                                            <Shown/><Object name="Icon" active="false"><Shown/></Object></Object>)"
                                                    : R"(<Object name="Question"><Sets yes="Yes:text"/><Use layout="Button" name="Yes" count="2"/></Object>)"), find);
    };
    // The word yes travels through two layouts: Question hands it to the text of its Button, and
    // Button sets the text of the Icon's Shown with it and also switches the Icon on.
    const auto tree = MakeTree(ReadLayout(R"(<Use layout="Question" yes="OK"/>)", find));
    EXPECT_EQ(tree->Find("Yes")->Get<Shown>()->_count, 2);
    EXPECT_EQ(tree->Find("Yes/Icon")->Get<Shown>()->_text, "OK");
    EXPECT_TRUE(tree->Find("Yes/Icon")->IsOn());
    EXPECT_THROW(ReadLayout(R"(<Use layout="Question" no="OK"/>)", find), std::invalid_argument);
}

TEST(Layout, ClassesAreDescribed) {
    const Data all = DescribeClasses();
    // The full name includes the namespace, so it is taken from the class and put into the
    // expected text.
    const std::string name(Shown::CLASS.Name());
    EXPECT_EQ(ToJson(*all.As<Data::Table>().Find("classes")->As<Data::Table>().Find(name)),
              R"({"is":["Component"],"fields":{"_text":{"value":"std::string"},"_count":{"value":"int"},"_part":{"value":"float"},)"
              R"("_open":{"value":"bool"},"_target":{"reference":"engine::Object"},"_others":{"list":{"reference":")" + name + R"("},"count":0},)"
              R"("_rows":{"list":{"record":")" + name + R"(::Row"},"count":0},"_note":{"asset":"engine::TextAsset"}},"handlers":["OnTap"]})");
    EXPECT_EQ(ToJson(*all.As<Data::Table>().Find("records")->As<Data::Table>().Find(name + "::Row")),
              R"({"count":{"value":"int"},"mark":{"reference":"engine::Object"}})");
}

TEST_F(InWorld, RectanglesInWords) {
    const auto parent = NewObject("parent");
    parent->Place().SetSize({720, 1280});
    // The parent reaches from -360 to 360 and from -640 to 640. For top 96 4 10 the upper edge is
    // 640 - 4 = 636, the lower one 636 - 96 = 540, and 10 go off at each side. The four numbers
    // after fill are left, bottom, right and top.
    const std::pair<const char*, Box> cases[] = {
        {"fill", {{-360, -640}, {360, 640}}},          {"fill 10", {{-350, -630}, {350, 630}}},
        {"fill 1 2 3 4", {{-359, -638}, {357, 636}}},  {"left 144", {{-360, -640}, {-216, 640}}},
        {"top 96 4 10", {{-350, 540}, {350, 636}}},    {"bottom 96", {{-360, -640}, {360, -544}}},
        {"300x200", {{-150, -100}, {150, 100}}},       {"center 300x200 0 40", {{-150, -60}, {150, 140}}},
        {"top-right 100x50 8 4", {{252, 586}, {352, 636}}}};
    for (auto& [text, expected] : cases) {
        const auto child = parent->Attach(MakeTree(ReadLayout("<Object rect='" + std::string(text) + "'/>")));
        const auto corners = child->Place().WorldCorners();
        EXPECT_EQ((Box{corners[0], corners[2]}), expected) << text;
    }
    for (auto wrong : {"", "left x", "left 1 2 3 4", "center", "middle 3", "center 3by4"}) EXPECT_THROW(ReadRect(wrong), std::invalid_argument) << wrong;
}

TEST(Layout, ErrorsNameTheLine) {
    const auto whatFails = [](const char* xml) -> std::string {
        try { ReadLayout(xml); } catch (const std::exception& error) { return error.what(); }
        return "nothing";
    };
    EXPECT_EQ(whatFails("<Object>\n<Object colour='red'/></Object>"), "line 2: objects have no colour");
    EXPECT_EQ(whatFails("<Object>\n\n<Use layout='Missing'/></Object>"), "line 3: there is no layout Missing");
}

TEST_F(InWorld, PackGivesTheSameAssetAndRefusesDamage) {
    const std::string bytes = Pack::Write({{"menu/Bar.layout", R"({"name": "Bar", "parts": [{"is": "Shown", "with": {"note": "hello"}}]})"},
                                           {"texts/hello.txt", "Hello"}});
    const auto pack = Pack::Read(bytes);
    const auto bar = pack->Load<Blueprint>("menu/Bar");
    ASSERT_TRUE(bar);
    EXPECT_EQ(bar->Name, "Bar");
    EXPECT_EQ(bar->Top().Get<Shown>()->_note->Bytes, "Hello");
    bar->Top().Get<Shown>()->_count = 5;
    // Spawning copies the blueprint as it is now. If the short name gives the very asset changed
    // above, the copy has its 5, otherwise the 0 of an unchanged one.
    EXPECT_EQ(Spawn(*pack->Load<Blueprint>("Bar"))->Get<Shown>()->_count, pack->Load<Blueprint>("Bar") == bar ? 5 : 0);
    EXPECT_FALSE(pack->Load<Blueprint>("Foo") || pack->Load<TextAsset>("menu/Bar"));
    // Cuts the pack at every seventh byte, starting with nothing at all; the whole pack is left
    // out, as it would be read.
    for (std::size_t size = 0; size < bytes.size(); size += 7) EXPECT_THROW(Pack::Read(bytes.substr(0, size)), std::exception) << size;
}

}    // namespace
