#include "engine/asset/Blueprint.h"
#include "engine/data/Json.h"
#include "engine/object/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "standin/content/Screens.h"
#include "tests/engine/InWorld.h"

#include <filesystem>
#include <fstream>

namespace {

namespace fs = std::filesystem;

class Team;

class Player : public Component {
    COMPONENT(Player, Component)
public:
    Ref<Text> _txtName;
    Ref<Team> _team;
    Ref<Player> _captain;
    void OnClickDetail() { told += "detail "; }
};
STORED(Player, _txtName, _team, _captain)
HANDLERS(Player, OnClickDetail)

class Team : public Component {
    COMPONENT(Team, Component)
public:
    struct Row {
        int number = 0;
        Ref<Object> mark;
        std::vector<Row> more;
        RECORD(number, mark, more)
    };
    Ref<Text> _txtRank;
    std::vector<Ref<Player>> _players;
    std::array<Row, 2> _rows;
    Ref<Button> _btnEasy, _btnHard;
    Ref<Toggle> _tglSound;
    Ref<Slider> _volume;
    Ref<Object> _logo;
    int _count = 5;
    void OnClickEasy() { told += "easy "; }
    void OnClickBack() { told += "back "; }
    void OnSound(bool on) { told += on ? "on " : "off "; }
};
STORED(Team, _txtRank, _players, _rows, _btnEasy, _btnHard, _tglSound, _volume, _logo, _count)
HANDLERS(Team, OnClickEasy, OnClickBack, OnSound)

struct Completion : InWorld {
    const fs::path folder = fs::temp_directory_path() / ("vmard-completion-" + std::to_string(getpid()));
    const content::Workshop workshop{"content", folder, ToJson(DescribeClasses())};
    std::vector<content::NamedAsset> uses;

    ~Completion() override { fs::remove_all(folder); }

    void SetUp() override {
        told.clear();
        Log = [](std::string_view line) {    // pictures are not there
            if (line.find("engine::Sprite") == line.npos) told += std::string(line) + " ";
        };
    }

    Ref<Object> Open(const std::string& layout) {
        const auto object = NewObject("Screen")->Attach(MakeTree(ParseJson(layout)));
        EXPECT_EQ(Told(), "");
        return object;
    }
    Ref<Object> OpenXml(const std::string& xml) {
        const fs::path file = folder / "Test.layout.xml";
        std::ofstream(file) << xml;
        return Open(MakeLayout(workshop, file, uses));
    }
};

TEST_F(Completion, AClassAloneBecomesAScreen) {
    const auto screen = Open(ToJson(ParseJson(MakeDefaultScene(workshop, "TeamController", "Team", uses)).As<Data::List>().at(0)));
    const auto team = screen->Get<Team>();
    ASSERT_TRUE(team);
    EXPECT_EQ(team->_txtRank->Owner()->Name(), "_txtRank");
    ASSERT_EQ(team->_players.size(), 3);
    for (auto player : team->_players) {
        EXPECT_TRUE(player->_txtName && player->_txtName != team->_txtRank);
        EXPECT_EQ(player->_team, team) << "what is around is not made again";
        EXPECT_EQ(player->_captain, player);
    }
    EXPECT_NE(team->_players[0]->_txtName, team->_players[1]->_txtName);
    EXPECT_TRUE(team->_rows[1].mark && team->_rows[0].mark != team->_rows[1].mark && team->_volume && team->_logo);
    EXPECT_EQ(team->_count, 5);

    Frames(2);
    Told();
    for (auto button : screen->GetBelow<Button>()) button->Clicked.Call(button);
    team->_tglSound->SetOn(true);
    EXPECT_EQ(Told(), "detail detail detail easy back on ") << "each handler has one widget";
    for (auto text : screen->GetBelow<Text>()) EXPECT_GE(text->Place().Size().x, 100) << text->GetText();
}

TEST_F(Completion, DrawnLayoutsKeepWhatTheySay) {
    constexpr char PLAYER[] = R"(<Object name="A"><Text/></Object>)";
    const auto drawn = OpenXml("<Object name='Top'><Player/>" + std::string(PLAYER) + "</Object>");
    EXPECT_FALSE(drawn->Get<Player>()->_txtName);

    const auto rest = OpenXml("<Object name='Top'><Player captain='.'/><Object name='txtName'><Text/></Object><Rest/></Object>");
    EXPECT_EQ(rest->Get<Player>()->_txtName->Owner(), rest->Find("txtName")) << "the names of fields do";

    const auto named = OpenXml("<Object name='Top'><Team btnHard='A'/><Object name='A'><Button clicked='OnClickBack'/></Object><Rest/></Object>");
    EXPECT_EQ(named->Get<Team>()->_btnHard->Owner(), named->Find("A"));
    EXPECT_FALSE(named->FindBelow("OnClickBack"));
}

TEST_F(Completion, MistakesNameTheirLine) {
    const auto whatFails = [&](const std::string& xml) -> std::string {
        try { OpenXml(xml); } catch (const std::exception& error) { return error.what(); }
        return "nothing";
    };
    EXPECT_EQ(whatFails("<Object>\n<Tean/></Object>"), "line 2: there is no component Tean");
    EXPECT_EQ(whatFails("<Object>\n<Object>\n<Text colour='#fff'/></Object></Object>"), "line 3: Text has no colour");
}

}    // namespace
