// The match viewer as developers have it, without the game around it.
#include "client/profile/ChoiceList.h"
#include "client/tools/Views.h"
#include "client/tools/matchviewer/DumpView.h"
#include "client/tools/matchviewer/Dumps.h"
#include "client/tools/matchviewer/MatchParam.h"
#include "engine/asset/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "tests/engine/InWorld.h"
#include "tests/support/DataFolder.h"

using namespace match_viewer;

namespace {

struct ViewerTest : InWorld {
    DataFolder folder;

    void SetUp() override {
        InWorld::SetUp();
        Resources::Open("developer.pack");
    }
    void TearDown() override { Resources::Use(nullptr); }

    // Loading a scene runs over several frames and needs a component to run on. Matches are put
    // before this call, so that the viewer finds one to select when it opens.
    void Open() {
        NewObject("Starter")->Add<Component>()->Start(Scene::Load("MatchViewer"));
        Frames(3);
        TakeFirstError();
    }
    void PutMatch(std::uint32_t seed) {
        auto record = Dumps::Record::GetDummyData();
        record.match.uRandSeed = seed;
        Dumps::Keep(record);
    }
    static std::filesystem::path EditsOf(const std::string& name) { return Dumps::GetUserEditPath() / name; }
    // Calls the handlers directly, even if the button can't be used at the moment. That lets a
    // test see whether the handler itself refuses.
    static void Tap(const std::string& name) { FindObject(name)->Get<Button>()->Clicked.Call(FindObject(name)->Get<Button>()); }
    void Choose(const std::string& name) {
        for (const auto entry : FindFirst<ChoiceList>()->Entries()) if (entry->Name == name) entry->TheButton()->Clicked.Call(entry->TheButton());
        Frames(2);
    }
};

TEST_F(ViewerTest, ACopyWhoseEditsAreDamagedIsNotSelected) {
    PutMatch(7);
    Open();
    EXPECT_TRUE(Param().IsValid && Param().IsOrigin);
    EXPECT_EQ(Param().mData.mSeed, 7u);
    // The copy made last is the one selected, and with it the viewer leaves the original.
    Tap("Copy"), Tap("Copy");
    const auto copies = Dumps::GetFiles(Dumps::GetUserAIPath());
    ASSERT_EQ(copies.size(), 2u);
    EXPECT_EQ(Param().mSelectName, copies[1]);
    EXPECT_FALSE(Param().IsOrigin);

    const auto damaged = EditsOf(Dumps::GetEditName(copies[0]));
    // JSON that breaks off after the colon, so it can't be read.
    Files::Write(damaged, "{\"mSeed\":");
    Choose(copies[0]);
    EXPECT_FALSE(Param().IsValid);
    Frames(1);
    EXPECT_FALSE(FindObject("Save")->Get<Button>()->IsUsable());
    // The button is out of use, but its handler runs all the same. It must leave the damaged file
    // as it was instead of writing other edits over it.
    Tap("Save");
    EXPECT_EQ(Files::Read(damaged), "{\"mSeed\":");
    Choose(copies[1]);
    EXPECT_TRUE(Param().IsValid);
    TakeFirstError();
}

TEST_F(ViewerTest, ACopyThatCannotBeDeletedStaysInTheList) {
    PutMatch(7);
    Open();
    Tap("Copy");
    const std::string copy = Param().mSelectName;
    const auto edits = EditsOf(Dumps::GetEditName(copy));
    // A folder with something in it can't be removed like a file, so the deletion fails. The copy
    // has to stay on offer for a second try, which succeeds once the folder is out of the way.
    std::filesystem::remove(edits);
    Files::Write(edits / "something", "");             // a folder in its place
    Tap("Delete");
    EXPECT_NE(TakeFirstError().find("削除に失敗しました"), std::string::npos);
    Frames(1);
    EXPECT_EQ(FindFirst<ChoiceList>()->Entries().size(), 1u);
    std::filesystem::remove_all(edits);
    Tap("Delete");
    EXPECT_TRUE(FindFirst<ChoiceList>()->Entries().empty() && !Param().IsValid);
}

TEST_F(InWorld, TenPagesAreRemembered) {
    const auto views = NewObject("views")->Add<tools::Views>();
    NewObject("Title", views->Owner())->Add<Text>();
    views->Fill(Data::Table{{"_header", "Title"}}, *views->Owner());
    std::vector<Ref<tools::ViewBase>> pages;
    // Eleven pages for a history of ten, so the first falls out. The page on view is itself the
    // newest entry: one step back from pages[10] leaves pages[9] on top.
    for (int i = 0; i < 11; ++i) pages.push_back(NewObject("page", views->Owner())->Add<tools::ViewBase>());
    EXPECT_FALSE(views->BackView());
    for (const auto page : pages) views->ChangeView(page);
    EXPECT_EQ(views->History(), std::vector(pages.begin() + 1, pages.end()));
    EXPECT_TRUE(views->BackView());
    EXPECT_EQ(views->PeekHistory(), pages[9]);
}

}    // namespace
