// What a screen was opened with, as its texts show it.
#include "client/tools/debug/SceneDataAccessor.h"
#include "engine/data/Json.h"
#include "engine/ui/Text.h"
#include "tests/support/Screens.h"

namespace {

TEST_F(Screens, ShowWhatTheyWereOpenedWith) {
    Qm::SceneOptions options;
    options["teams"] = ParseJson(R"([{"name":"Wings"},{"name":"Rovers"}])");
    options["round"] = std::uint32_t(3);
    Qm::SceneManager::Instance()->RequestScene(Action::Reset, "A", {}, options);
    Settle();

    // The dash put in beforehand tells a text that was left alone from one that was emptied: there
    // are two teams, so teams[2] leads nowhere and its dash stays.
    const auto show = [](const std::string& path) {
        const auto text = NewObject("Text")->Add<Text>();
        text->SetText("-");
        text->Owner()->Add<SceneDataAccessor>()->Path = path;
        return text;
    };
    const auto round = show("round"), name = show("teams[1].name"), missing = show("teams[2].name");
    const auto list = NewObject("List");
    const auto row = NewObject("Row");
    row->Add<Text>();
    row->Add<SceneDataAccessor>();
    row->SetActive(false);
    // The inactive row is the pattern, copied once for each of the two teams. Its accessor was
    // given no path, so a copy shows its whole team as JSON.
    list->Add<SceneDataListAccessor>()->Fill(ParseJson(R"({"originalSceneObj":"Row","path":"teams"})"), *row);
    Frames(2);
    EXPECT_EQ(round->GetText(), "3");
    EXPECT_EQ(name->GetText(), "Rovers");
    EXPECT_EQ(missing->GetText(), "-");
    ASSERT_EQ(list->Children().size(), 2u);
    EXPECT_EQ(list->Children()[1]->Get<Text>()->GetText(), R"({"name":"Rovers"})");
}

}    // namespace
