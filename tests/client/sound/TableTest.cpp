/*
 * Loads sound tables as binary bytes, XML and JSON text through AudioManager and checks which
 * masters, categories and labels the running SoundLibrary then holds. The helpers build tables in
 * memory, so a test can set, leave out or spoil single fields. The fixture brings the master
 * "Master", the category "SE" and the clip "tone" that many of these tables refer to. Binary
 * tables and XML masters and categories are checked right after the call, while XML labels and
 * JSON tables get frames first.
 */
#include "engine/device/Files.h"
#include "tests/client/sound/SoundTest.h"

using namespace Tonvi::AudioManager;

namespace {

// Copies the value as it lies in memory, so the argument's type sets the width: 0 and 0.5f take 4
// bytes, 0.5 would take 8. A literal goes to the overload below, which writes its length as an int
// and then its characters without a terminator. A std::string would end up here and give the bytes
// of the object instead of its text.
std::string Bytes(auto value) { return {reinterpret_cast<const char*>(&value), sizeof value}; }
std::string Bytes(const char* text) { return Bytes(int(std::strlen(text))) + text; }

// The kind is four bare characters without a length, unlike the text "tool" before it. The count
// is taken from the records given, so the two agree unless the result is cut afterwards.
std::string Table(const char* kind, const std::vector<std::string>& records, int version = 3) {
    std::string table = "ver " + Bytes(version) + Bytes(0) + Bytes("tool") + kind + Bytes(int(records.size()));
    for (auto& record : records) table += record;
    return table;
}

// A stored label of which only these fields, by their place in the record, aren't 0.
std::string Record(const std::map<int, std::string>& fields, int version = 3) {
    std::string record;
    for (int i = 0; i < 55; i++) {
        // Version 1 has 53 fields, version 2 adds place 54 and version 3 adds place 13. Places
        // keep their numbers in older versions, and a value given for a missing place is dropped.
        if ((i == 13 && version < 3) || (i == 54 && version < 2)) continue;
        const auto field = fields.find(i);
        // Four zero bytes read as the number 0, as 0.0f, as an empty text or as a list of no
        // entries, so one filler does for fields of different types.
        record += field == fields.end() ? Bytes(0) : field->second;
    }
    return record;
}

// Returns a copy, which later loads don't alter. The label must exist, as the result of Find is
// used unchecked.
AudioLabelSettings Settings(std::string_view label) { return *SoundLibrary::Running()->Labels.Find(label)->Settings; }

TEST_F(SoundTest, BinaryTablesHoldAllThreeKinds) {
    // Spelled out byte by byte instead of built by Table, so the loader also meets a layout that
    // doesn't depend on the helpers.
    const unsigned char master[] = {0x76, 0x65, 0x72, 0x20, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0x6D, 0x73, 0x74, 0x72,
                                    1, 0, 0, 0, 3, 0, 0, 0, 0x42, 0x47, 0x4D, 0, 0, 0, 0x3F};
    EXPECT_TRUE(LoadBinaryTable({reinterpret_cast<const char*>(master), sizeof master}, 0));
    EXPECT_EQ(library().Masters.Find("BGM")->volume, 0.5f);
    EXPECT_TRUE(LoadBinaryTable(Table("ctgr", {Bytes("Music") + Bytes(0.8f) + Bytes(2) + Bytes("BGM")}), 0));
    EXPECT_EQ(GetMasterNameSettingOfCategory("Music"), "BGM");

    // One label in the layout of each version. Places 15, 39 and 53 lie behind the optional place
    // 13, so they come out right only if the loader leaves out the same places as Record. A list
    // is its count and then its texts, and the 2 at place 54 reads as true.
    for (int version = 1; version <= 3; version++) {
        const std::string a = Record({{0, Bytes("a")}, {1, Bytes("tone")}, {3, Bytes(0.5f)}, {6, Bytes("Music")}, {13, Bytes(2.f)},
                                      {15, Bytes(100)}, {39, Bytes(1) + Bytes("b")}, {53, Bytes(3.f)}, {54, Bytes(2)}}, version);
        // A label of an unknown category is left out, but the load still succeeds and keeps its
        // neighbour.
        const std::string lost = Record({{0, Bytes("lost")}, {6, Bytes("unknown")}}, version);
        // Without this, the label of the previous round would be changed in place, and a value
        // left from it could pass for a loaded one.
        RemoveLabelAll();
        EXPECT_TRUE(LoadBinaryTable(Table("lbl ", {a, lost}, version), 7));
        const AudioLabelSettings label = Settings("a");
        EXPECT_EQ(label.volume, 0.5f);
        EXPECT_EQ(label.playInterval, version >= 3 ? 2 : 0);
        EXPECT_EQ(label.pitchShiftCent, 100);
        EXPECT_EQ(label.randomSource, Names{"b"});
        EXPECT_EQ(label.restoreTime, 3);
        EXPECT_EQ(label.isAndroidNative, version >= 2);
        EXPECT_EQ(label.loadId, 7);
        EXPECT_FALSE(FindLabel("lost"));
    }
}

TEST_F(SoundTest, ReloadedLabelsChangeInPlace) {
    Define(Label("a"));
    Define(Label("b"));
    // Set by hand, so that the record below, whose list at place 39 is empty, has something it
    // could wrongly wipe.
    library().Labels.Find("a")->Settings->randomSource = {"b"};
    const int id = Play("a");
    Frame(2);
    // The reload stops the playing instance of "a", and "b" is taken out because its new category
    // is unknown.
    EXPECT_TRUE(LoadBinaryTable(Table("lbl ", {Record({{0, Bytes("a")}, {3, Bytes(0.25f)}, {6, Bytes("SE")}}),
                                               Record({{0, Bytes("b")}, {6, Bytes("unknown")}})}), 9));
    EXPECT_EQ(GetInstanceStatus(id), Status::STOP);
    EXPECT_EQ(Settings("a").volume, 0.25f);
    EXPECT_EQ(Settings("a").randomSource, Names{"b"});    // an empty list says nothing
    // The record has no clip name either, yet the label still has a length.
    EXPECT_GT(GetLabelLength("a"), 0);
    EXPECT_FALSE(FindLabel("b"));
}

TEST_F(SoundTest, DamagedTablesChangeNothing) {
    const std::string whole = Table("lbl ", {Record({{0, Bytes("a")}, {6, Bytes("SE")}}), Record({{0, Bytes("b")}, {6, Bytes("SE")}})});
    engine::Log = [](std::string_view) {};
    // The table has 474 bytes: 28 of header and 223 for each record. A cut at 251 leaves the first
    // record whole, and still that label may not be kept, which the count of 0 below proves.
    for (std::size_t size = 0; size < whole.size(); size++) ASSERT_FALSE(LoadBinaryTable(whole.substr(0, size), 0)) << size;
    EXPECT_FALSE(LoadBinaryTable(Table("lbl_", {}), 0));
    // Versions 4 and 0 lie just outside the known 1 to 3 and are refused even without records.
    EXPECT_FALSE(LoadBinaryTable(Table("mstr", {}, 4), 0));
    EXPECT_FALSE(LoadBinaryTable(Table("mstr", {}, 0), 0));
    EXPECT_FALSE(LoadBinaryTable(Table("lbl ", {Record({{0, Bytes("a")}, {6, Bytes("SE")}, {39, Bytes(-1)}})}), 0));
    EXPECT_FALSE(LoadBinaryTable(Table("mstr", {Bytes("Master") + Bytes(std::nanf(""))}), 0));
    EXPECT_EQ(GetLabelNum(), 0);
    // The undamaged table loads, so the refusals above came from the damage.
    EXPECT_TRUE(LoadBinaryTable(whole, 0));
    EXPECT_EQ(GetLabelNum(), 2);
}

// Whatever is passed as rest replaces the default, so it has to bring its own FileName. An empty
// rest gives a label without a file.
std::string LabelSet(std::string name, std::string rest = "<FileName>tone</FileName>") {
    return "<LabelSet><LabelName>" + name + "</LabelName>" + rest + "</LabelSet>";
}

TEST_F(SoundTest, XmlTablesReadWhatTheyKnow) {
    // A master without a volume is accepted, but one with the unknown element Vol is left out,
    // while the call and the status still report success.
    EXPECT_TRUE(LoadMasterXml("<t><MasterSet><MasterName>BGM</MasterName><Volume>0.5</Volume></MasterSet>"
                              "<MasterSet><MasterName>Plain</MasterName></MasterSet>"
                              "<MasterSet><MasterName>Odd</MasterName><Vol>1</Vol></MasterSet></t>"));
    EXPECT_EQ(GetLoadXmlStatus(), AudioDefine::LOAD_XML_STATUS::FINISH);
    EXPECT_EQ(GetMasterNameList(), (Names{"Master", "BGM", "Plain"}));
    EXPECT_EQ(library().Masters.Find("BGM")->volume, 0.5f);
    EXPECT_TRUE(LoadCategoryXml("<t><CategorySet><CategoryName>Music</CategoryName><MasterName>BGM</MasterName><MaxNum>2</MaxNum>"
                                "</CategorySet></t>"));
    EXPECT_EQ(library().Categories.Find("Music")->attachMaster, library().Masters.Find("BGM"));

    // Blanks around numbers and truth values are dropped, an empty Pan and an unknown element do
    // no harm to a label, and a line break separates the ducking categories. "noFile" and "lost"
    // are left out, while "free" shows that a label needs no category.
    LoadLabelXml(5, "<t>" + LabelSet("a", "<FileName>tone</FileName><CategoryName>Music</CategoryName><Volume> 0.25 </Volume>"
                                          "<CategoryBehavior>QUEUE</CategoryBehavior><Loop> True</Loop><Odd>1</Odd><Pan/>"
                                          "<Pitch>-100</Pitch><DuckingCategory>SE\r\nMusic</DuckingCategory>") +
                    LabelSet("noFile", "") + LabelSet("lost", "<FileName>tone</FileName><CategoryName>?</CategoryName>") +
                    LabelSet("free") + "</t>");
    Frame(2);
    EXPECT_EQ(GetLoadXmlStatus(), AudioDefine::LOAD_XML_STATUS::FINISH);
    EXPECT_EQ(GetLabelNameList(), (Names{"a", "free"}));
    const AudioLabelSettings label = Settings("a");
    EXPECT_EQ(std::tuple(label.volume, label.maxPlaybacksBehavior, label.isLoop, label.pitchShiftCent, label.loadId),
              std::tuple(0.25f, BEHAVIOR::QUEUE, true, -100, 5));
    EXPECT_EQ(label.duckingCategories, (Names{"SE", "Music"}));
}

TEST_F(SoundTest, XmlTablesThatBreakTheirSchemaAreLeftOut) {
    const std::string head = R"(<xs:schema xmlns:xs="http://www.w3.org/2001/XMLSchema">)";
    // Elements occur exactly once by default, so this demands a MasterName followed by a decimal
    // Volume.
    const std::string schema = head + R"(<xs:element name="t"><xs:complexType><xs:sequence><xs:element name="MasterSet"><xs:complexType><xs:sequence>
        <xs:element name="MasterName"/><xs:element name="Volume" type="xs:decimal"/></xs:sequence></xs:complexType></xs:element></xs:sequence></xs:complexType></xs:element></xs:schema>)";
    const std::string elsewhere = testing::TempDir() + "masters.xsd";
    Files::Write(elsewhere, schema);
    engine::Log = [](std::string_view) {};

    // Gives whether the load finished and whether the master is there. The call returns true even
    // for a refused table, so the status has to be asked. Each name is used once, as a master from
    // an earlier load would be found too.
    const auto load = [](std::string name, std::string rest, std::string_view schema) {
        EXPECT_TRUE(LoadMasterXml("<t><MasterSet><MasterName>" + name + "</MasterName>" + rest + "</MasterSet></t>", schema));
        return std::pair(GetLoadXmlStatus() == AudioDefine::LOAD_XML_STATUS::FINISH, library().Masters.Find(name) != nullptr);
    };
    EXPECT_EQ(load("Good", "<Volume>0.5</Volume>", schema), std::pair(true, true));
    EXPECT_EQ(load("Loud", "<Volume>loud</Volume>", schema), std::pair(false, false));
    // Without a schema a missing volume is fine, as "Plain" shows above.
    EXPECT_EQ(load("Short", "", schema), std::pair(false, false));
    // A schema that isn't one makes the load fail instead of letting the table in unchecked.
    EXPECT_EQ(load("Lawless", "<Volume>0.5</Volume>", "<t/>"), std::pair(false, false));
    // The included file holds the rules that let "Good" through, so it's the include that isn't
    // accepted.
    EXPECT_EQ(load("Outside", "<Volume>0.5</Volume>", head + "<xs:include schemaLocation='" + elsewhere + "'/></xs:schema>"), std::pair(false, false));
}

TEST_F(SoundTest, LongXmlTablesTakeTheirFrames) {
    using enum AudioDefine::LOAD_XML_STATUS;
    std::string table = "<t>";
    for (int i = 0; i < 61; i++) table += LabelSet("label" + std::to_string(i));
    EXPECT_TRUE(LoadLabelXml(0, table + "</t>"));
    EXPECT_FALSE(LoadCategoryXml("<t/>"));
    // The call itself reads 1 label and each frame up to 30 more: 1, 31, 61. At 61 the status is
    // still LOADING, and the next frame ends it. Until then another XML load is refused.
    for (int labels : {1, 31, 61}) {
        EXPECT_EQ(std::pair(GetLabelNum(), GetLoadXmlStatus()), std::pair(labels, LOADING));
        Frame();
    }
    EXPECT_EQ(GetLoadXmlStatus(), FINISH);

    std::string told;
    // A static is reachable without a capture, so the lambda can stay free of captures.
    static std::string* log;
    log = &told;
    engine::Log = [](std::string_view line) { *log += line; };
    EXPECT_TRUE(LoadMasterXml("<t><MasterSet>"));
    EXPECT_EQ(GetLoadXmlStatus(), ERROR);
    EXPECT_NE(told, "");
    // With the blank added below, the last one is a lone space, which is an error, unlike the
    // empty Pan above. "good" stays although its neighbour fails, so XML labels aren't all or
    // nothing as binary tables are.
    for (std::string volume : {"0,5", "nan", ""}) {
        EXPECT_TRUE(LoadLabelXml(0, "<t>" + LabelSet("good") + LabelSet("bad", "<Volume>" + volume + " </Volume>") + "</t>"));
        Frame();
        EXPECT_EQ(GetLoadXmlStatus(), ERROR);
    }
    EXPECT_TRUE(FindLabel("good"));
    EXPECT_FALSE(FindLabel("bad"));
}

TEST_F(SoundTest, JsonTablesReplaceLabels) {
    using enum AudioDefine::LOAD_JSON_STATUS;
    // Two frames pass before the status is read, because the table isn't necessarily done when
    // LoadJson returns.
    const auto load = [&](const char* json) {
        LoadJson(json, 3);
        Frame(2);
        return GetLoadJsonStatus();
    };
    engine::Log = [](std::string_view) {};
    EXPECT_FALSE(LoadJson("", 0));
    EXPECT_EQ(GetLoadJsonStatus(), ERROR);
    // The volume reported is programVolume, not volume.
    EXPECT_EQ(load(R"({"master":[{"masterName": "BGM", "volume": 0.5, "programVolume": 0.25}]})"), FINISH);
    EXPECT_EQ(GetMasterVolume("BGM"), 0.25f);
    EXPECT_EQ(load(R"({"category":[{"categoryName": "Music", "masterName": "BGM", "maxPlaybacksNum": 1}]})"), FINISH);
    Define(Label("a"));
    const int id = Play("a");
    // The behaviour is given by number here, 2 being QUEUE. The label moves from "SE" to "Music",
    // which stops its instance.
    EXPECT_EQ(load(R"({"label":[{"name": "a", "clipName": "tone", "categoryName": "Music", "maxPlaybacksBehavior": 2},
                               {"name": "lost", "categoryName": "unknown"}]})"), FINISH);
    EXPECT_EQ(GetInstanceStatus(id), Status::STOP);
    EXPECT_EQ(GetCategoryNameSettingOfLabel("a"), "Music");
    EXPECT_EQ(Settings("a").maxPlaybacksBehavior, BEHAVIOR::QUEUE);
    EXPECT_EQ(GetLabelNameList(), Names{"a"});
    // A label without a clip name is left out, but the load counts as finished.
    EXPECT_EQ(load(R"({ "label":[{"name": "b", "categoryName": "Music"}]})"), FINISH);
    EXPECT_FALSE(FindLabel("b"));
    EXPECT_EQ(load(R"({"label":[{)"), ERROR);
}

}    // namespace
