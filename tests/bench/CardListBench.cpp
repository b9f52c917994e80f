/*
 * Measures the list of cards as the game runs it: scrolling through 1,000 cards and opening it
 * with 200. CardList sets up what the grid needs, which is master tables, the player's cards, a
 * layout packed in memory and a local server with a picture for each kind of card. Open then makes
 * a grid from the layout, and Frame steps the world and draws it. The tables and the player's data
 * are shared by the whole process, so the destructor empties them for the next benchmark.
 */
#include "client/assets/AsBundleManager.h"
#include "client/cards/list/CardListGrid.h"
#include "client/common/cards/CardManager.h"
#include "client/framework/scene/ResidentManager.h"
#include "client/master/MasterDataContainer.h"
#include "client/workdata/WorkData.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/BundleCache.h"
#include "engine/asset/LayoutFile.h"
#include "engine/asset/Pack.h"
#include "engine/data/Json.h"
#include "engine/device/Window.h"
#include "engine/render/Painter.h"
#include "engine/text/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/ShownList.h"
#include "standin/content/MasterTables.h"
#include "standin/content/TableFiles.h"
#include "standin/content/WritePacks.h"
#include "standin/server/GameServer.h"
#include "tests/bench/Measure.h"

#include <filesystem>
#include <unistd.h>

namespace {

// The attributes find their objects by these paths, so renaming an object means changing them too.
// Five cells of 124 with four gaps of 10 take 660 of the view's 720.
constexpr char LIST[] = R"(<Object name="Cards" rect="0x0">
    <CardListGrid cardViewArea="View" cardViewContent="View/Content" cardViewItemBlueprint="Templates/Cell" cardViewCursor="View/Cursor"/>
    <Object name="View" rect="720x720"><RectMask/><ScrollView content="Content" horizontal="false"/><CardListViewRectUpdate content="Content" face="../Templates/Face"/>
        <Object name="Content" rect="top 0" pivot="0.5 1"><GridGroup cell="124 162" spacing="10 14" columns="5"/><SizeFitter height="preferred"/></Object>
        <Object name="Cursor" active="false"><CardListCursorObj/></Object></Object>
    <Object name="Templates" active="false"><Object name="Cell" rect="124x162"><CardListItemObj/></Object>
        <Object name="Face" rect="fill"><TouchArea/><TouchEx/>
            <CardListItemFace cardView="Picture" imgPosition="Position" txtPosition="Position/Label" textSingleCenter="Single" textTwinLeft="Left" textTwinRight="Right" rarityStar="Stars" favicon="Favorite"
                activeFrame="Chosen" checkImage="Check" maskImage="Mask" lockImage="Lock" exclamationImage="Material" foot="Foot" touchEx="."/>
            <Object name="Picture" rect="fill"><Image/><CardView cardImage="." cardSize="SMALL"/></Object>
            <Object name="Position" rect="top 26"><Image/><Object name="Label" rect="fill"><Text size="20" bold="true"/></Object></Object>
            <Object name="Single" rect="bottom 36"><Text/></Object><Object name="Left" rect="bottom 36"><Text/></Object><Object name="Right" rect="bottom 36"><Text/></Object>
            <Object name="Stars" active="false"><RarityStar/></Object><Object name="Favorite"><Image/></Object><Object name="Chosen"><Image/></Object><Object name="Check"><Image/></Object><Object name="Mask"><Image/></Object>
            <Object name="Lock"><Image/></Object><Object name="Material"><Image/></Object><Object name="Foot"/></Object></Object></Object>)";

// The player's cards and the served pictures both take their ids from this, 1001 to 1060, so that
// each card finds its picture.
constexpr int KINDS = 60;    // of cards, each with its picture

// A player with so many cards of the game's own tables opens the list.
struct CardList {
    // Members go in reverse order, so the window and the world outlast the server, the canvas and
    // the pack.
    Window window{{}};
    World world;
    // The process id keeps two runs at the same time out of each other's files.
    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("vmard-cards-" + std::to_string(getpid()));
    std::optional<standin::GameServer> server;
    Ref<Object> canvas;
    std::shared_ptr<Pack> pack;

    explicit CardList(int cards) {
        for (const std::string name : {"MasterCard", "MasterCardRarity", "MasterCardLevel", "MasterCardSeriesGroup", "MasterCardFilter"})
            Qm::MasterDataContainer::Add({{name, Qm::MasterDataDic::Read(content::MakeTable(content::ReadTable("content/master/" + name + ".tsv"), true))}});
        std::string own;
        for (int i = 1; i <= cards; ++i) {
            const std::string id = std::to_string(i);
            // Card 1 becomes "1":{"UserCardId":1,"CardId":1002,"Level":1}, and card 60 is back at
            // CardId 1001. The comma comes before each entry but the first, as JSON allows none at
            // the end.
            own += (i > 1 ? "," : "") + ("\"" + id) + R"(":{"UserCardId":)" + id + R"(,"CardId":)" + std::to_string(1001 + i % KINDS) + R"(,"Level":1})";
        }
        Qm::WorkData::Work::Import(ParseJson(R"({"User":{"Cards":{)" + own + "}}}"));
        pack = Pack::Read(Pack::Write({{"Cards.layout", ToJson(ReadLayout(LIST))}}));
        servePictures();
        canvas = NewObject("Canvas");
        canvas->Add<Canvas>();
        canvas->Add<CanvasScaler>();
    }
    ~CardList() {
        // These two are static and would otherwise carry this player's cards and tables into the
        // next benchmark.
        Qm::WorkData::Work::Init();
        Qm::MasterDataContainer::Clear();
        std::filesystem::remove_all(folder);
    }

    // The order matters: the bundles are written before the server offers them, the cache is set
    // before anything is asked for, and the manager gets its address only once there is a server.
    void servePictures() {
        content::Packs packs;
        // Dividing and multiplying by 100 drops the last two digits, so 1001 to 1060 all lie in
        // the folder for 1000.
        for (int id = 1001; id < 1001 + KINDS; ++id)
            packs[Format("packdata/card/{0:d9}/cardpack_{1:d9}", id / 100 * 100, id)][Format("card_{0:d9}_s.png", id)] = Texture(124, 162).ToPng();
        content::WritePacks(folder, packs);
        // Inside the folder of this run, the cache goes away with it and brings nothing over from
        // an earlier run.
        BundleCache::SetFolder(folder / "cache");
        server.emplace(standin::GameServer::Options{.Downloads = (folder / "bundles").string()});
        NewObject("ResidentManager")->Add<Qm::ResidentManager>();
        NewObject("CardManager")->Add<Qm::CardManager>();
        const auto bundles = NewObject("AsBundleManager")->Add<Qm::AsBundleManager>();
        bundles->SetAssetBundleURL(server->Addresses().Find("asset")->As<std::string>());
        // The start goes on over several frames, so the world is stepped until the manager is
        // done. No benchmark's timed loop includes this wait.
        bundles->StartUp();
        while (!bundles->IsDone()) world.Frame(1 / 60.);
    }

    // Each call makes another grid under the same canvas. Whoever calls it repeatedly has to
    // destroy the old one, or they pile up.
    Ref<CardListGrid> Open() {
        const auto grid = Spawn(*pack->Load<Blueprint>("Cards"), canvas)->Get<CardListGrid>();
        grid->Setup(canvas);
        grid->List({.sortType = Constants::Card::SORT::GRADE}, {});
        grid->SetSortType(Constants::Card::SORT::GRADE);
        Frame();
        return grid;
    }
    // Drawing is part of the measured work, as it is in a real frame.
    void Frame() {
        world.Frame(1 / 60.);
        Painter painter({720, 1280});
        ShownList::Draw(painter);
    }
};

MEASURE(CardListOf1000Scrolls, 2ms) {
    CardList list(1000);
    const auto view = list.Open()->Owner()->Find("View")->Get<ScrollView>();
    float speed = -2000;
    for (auto _ : state) {
        const float position = view->NormalizedPosition().y;
        // At either end the direction turns, and in between the speed stays. The velocity is set
        // anew in each frame, so the list neither slows down nor comes to rest.
        if (position <= 0 || position >= 1) speed = position >= 1 ? 2000 : -2000;
        view->SetVelocity({0, speed});
        list.Frame();
    }
}

// With all frames until the first cards are there.
MEASURE(CardListOf200Opens, 30ms) {
    CardList list(200);
    for (auto _ : state) {
        const auto grid = list.Open();
        // Open has already run one frame, so this is the second that is timed.
        list.Frame();
        state.PauseTiming();
        // Taking the list down isn't part of opening it, so it happens while the clock is stopped.
        DestroyNow(grid->Owner());
        state.ResumeTiming();
    }
}

}    // namespace
