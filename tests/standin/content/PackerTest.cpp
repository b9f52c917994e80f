#include "standin/content/Packer.h"

#include "engine/asset/BundleManifest.h"
#include "engine/asset/Pack.h"
#include "engine/asset/Store.h"
#include "engine/asset/TextAsset.h"
#include "engine/data/Json.h"
#include "engine/object/Describe.h"

#include <fstream>

namespace {

namespace fs = std::filesystem;
using engine::Pack;

struct Lens : engine::Asset {
    float Width = 40;
    RECORD(Width)
};
struct FixedLens : Lens {
    engine::Vec3 From;
    std::shared_ptr<engine::TextAsset> Note;
    std::vector<engine::CalledBy> Users;
    RECORD_ON(Lens, From, Note, Users)
};
const bool KNOWN = engine::AddStoreRecords<Lens, FixedLens>();

struct PackerTest : testing::Test {
    const fs::path folder = fs::temp_directory_path() / ("vmard-packer-" + std::to_string(getpid())), out = folder / "out";

    PackerTest() {
        Write("shared/default/Screen.layout.xml", "<Object/>");
        Write("shared/default/List.layout.xml", "<Object><Rest><VerticalGroup/></Rest></Object>");
        Write("shared/default/Component.layout.xml", "<Object/>");
    }
    ~PackerTest() override { fs::remove_all(folder); }

    void Write(const std::string& path, const std::string& text) const {
        const fs::path file = folder / "content" / path;
        fs::create_directories(file.parent_path());
        std::ofstream(file) << text;
    }

    // What it complains about.
    std::string Run() const {
        const content::Workshop workshop(folder / "content", folder / "kept", ToJson(engine::DescribeClasses()));
        content::Packer packer(workshop);
        packer.AddSources();
        testing::internal::CaptureStderr();
        const bool isFine = packer.Run(out);
        const std::string told = testing::internal::GetCapturedStderr();
        EXPECT_EQ(isFine, told.empty());
        return told;
    }
};

TEST_F(PackerTest, BundlesKnowWhoseAssetsTheyUse) {
    Write("bundles/qm/common/ball.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='8' height='8' data-border='1 2 3 4'/>");
    Write("bundles/qm/page/Page.layout.xml", "<Object><Image sprite='ball'/></Object>");
    Write("bundles/qm/home/Home.layout.xml", "<Object><Image sprite='ball'/></Object>");
    ASSERT_EQ(Run(), "");

    const fs::path home = out / "bundles/Android/qm/home";
    const auto before = fs::last_write_time(home);
    EXPECT_EQ(Pack::Open(home)->Needs(), std::vector<std::string>{"qm/common"});
    const auto common = Pack::Open(out / "bundles/Android/qm/common");
    EXPECT_EQ(common->File("ball.sprite"), R"({"border": "1 2 3 4"})");
    const auto manifest = Pack::Open(out / "bundles/Android/Android")->Load<engine::BundleManifest>("AssetBundleManifest");
    EXPECT_EQ(manifest->Needs("qm/home"), std::vector<std::string>{"qm/common"});
    EXPECT_EQ(manifest->Names().size(), 3);

    fs::remove_all(folder / "content/bundles/qm/page");
    ASSERT_EQ(Run(), "");
    EXPECT_EQ(fs::last_write_time(home), before) << "what did not change is not written again";
    EXPECT_FALSE(fs::exists(out / "bundles/Android/qm/page"));

    Write("bundles/qm/home/Home.layout.xml", "<Object><Image sprite='bell'/></Object>");
    EXPECT_EQ(Run(), (folder / "content/bundles/qm/home/Home.layout.xml").string() + ": there is no engine::Sprite bell\n");
}

TEST_F(PackerTest, StoresHoldRecordsOfSeveralClasses) {
    Write("bundles/qm/match/Lenses.store.xml", "<store><FixedLens id='main' Width='56' From='1 2 0.5' Note='hello' Users='1; 0'/><Lens id='wide'/></store>");
    Write("bundles/qm/texts/hello.txt", "Hello");
    ASSERT_EQ(Run(), "");
    const auto pack = Pack::Open(out / "bundles/Android/qm/match");
    EXPECT_EQ(pack->Needs(), std::vector<std::string>{"qm/texts"});
    const auto store = pack->Load<engine::Store>("Lenses");
    const auto main = store->Find<FixedLens>("main");
    ASSERT_TRUE(main);
    EXPECT_EQ(main->Width, 56);
    EXPECT_EQ(main->From, engine::Vec3(1, 2, 0.5f));
    EXPECT_EQ(main->Users.size(), 2);
    EXPECT_FALSE(main->Note) << "its bundle isn't loaded; the rest of the record is there";
    EXPECT_EQ(store->Find<Lens>("main"), main);
    EXPECT_FALSE(store->Find<FixedLens>("wide"));
    EXPECT_FALSE(store->Find<Lens>("none"));

    const std::pair<const char*, const char*> CASES[] = {
        {"<Lense id='a'/>", "there is no record Lense"},
        {"<Lens/>", "Lens needs its id"},
        {"<Lens id='a' From='1 2 3'/>", "(anonymous namespace)::Lens has no From"},
    };
    for (auto& [record, error] : CASES) {
        Write("bundles/qm/match/Lenses.store.xml", "<store>\n" + std::string(record) + "</store>");
        EXPECT_EQ(Run(), (folder / "content/bundles/qm/match/Lenses.store.xml").string() + ": line 2: " + error + "\n");
    }
}

TEST_F(PackerTest, LayoutsNameOnlyWhatThereIs) {
    const std::pair<const char*, const char*> CASES[] = {
        {"<Imago/>", "there is no component Imago"},
        {"<Image colour='#fff'/>", "Image has no colour"},
        {"<Image type='slices'/>", "there is no SLICES"},
        {"<Button clicked='Popup:OnClickClose 1; OnClickNothing'/>", "there is no handler OnClickNothing"},
    };
    for (auto& [component, error] : CASES) {
        Write("bundles/qm/page/Page.layout.xml", "<Object>\n" + std::string(component) + "</Object>");
        EXPECT_EQ(Run(), (folder / "content/bundles/qm/page/Page.layout.xml").string() + ": line 2: " + error + "\n");
    }
    Write("shared/Sign.layout.xml", "<Object name='Sign'><Sets clicked='Button.clicked'/><Button/></Object>");
    Write("bundles/qm/page/Page.layout.xml", "<Object><Use layout='Sign' clicked='OnClickNothing'/></Object>");
    EXPECT_TRUE(Run().ends_with("Sign: there is no handler OnClickNothing\n"));
}

TEST_F(PackerTest, DrawingsLeaveSharedNamesAlone) {
    const auto drawing = [](const std::string& id) { return "<svg xmlns='http://www.w3.org/2000/svg' width='8' height='8'><defs/><g id=\"" + id + "\"/></svg>"; };
    Write("shared/definitions.svg", R"(<defs><filter id="soft"/><linearGradient id="pitch"/></defs>)");
    Write("bundles/qm/page/board.svg", drawing("pitch"));
    EXPECT_EQ(Run(), (folder / "content/bundles/qm/page/board.svg").string() + ": id=\"pitch\" is taken by shared/definitions.svg\n");
    Write("bundles/qm/page/board.svg", drawing("board\"/><use href=\"#bord"));
    EXPECT_TRUE(Run().ends_with("board.svg: nothing in the drawing is called bord\n"));
    Write("bundles/qm/page/board.svg", drawing("board"));
    EXPECT_EQ(Run(), "");
}

}    // namespace
