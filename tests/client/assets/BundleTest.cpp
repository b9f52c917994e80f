/*
 * Packs small bundles, serves them from a local test server and loads them through
 * Qm::AsBundleManager, with frames run by hand so that each test decides how far a download gets.
 * The fixture restarts the manager in SetUp, and tests then make a download fail by renaming the
 * file on the server and let it succeed by renaming it back. What is checked is who keeps a bundle
 * in memory, what comes from the cache and what the player is asked when a download fails. The
 * later tests go on to versions, tables delivered in bundles and fetching ahead.
 */
#include "client/assets/AssetBundleContainer.h"
#include "client/assets/DownloadTask.h"
#include "client/master/MasterData.h"
#include "client/master/MasterDataContainer.h"
#include "client/master/tables/Profile.h"
#include "client/net/ServerUrl.h"
#include "client/workdata/WorkData.h"
#include "engine/asset/AssetKind.h"
#include "engine/asset/TextAsset.h"
#include "engine/ui/Button.h"
#include "standin/content/MasterTables.h"
#include "tests/client/assets/WithBundles.h"

using AssetBundles::AssetBundleManager;
using AssetBundles::ErrorAction;

namespace {

// An asset that refers to another one: the "text" in page.json is a name, and the TextAsset behind
// it has to be found before the page is complete.
struct Page : Asset {
    std::shared_ptr<TextAsset> text;
    RECORD(text)
};
// Registers the kind while globals are initialised, before a test runs, so that bundles can make a
// Page from its JSON.
[[maybe_unused]] const bool KNOWN = AddRecordKind<Page>();

// Three small ones; `menu` needs `shared`.
struct Bundles : WithBundles {
    // The base has to come first because it empties the folder, and serve() last because it writes
    // the manifest from what add() has collected.
    void SetUp() override {
        WithBundles::SetUp();
        add("shared", {{"common.txt", "shared text"}});
        // The page names "common", which lies in `shared`, so it can only be completed while that
        // bundle is loaded as well.
        add("menu", {{"a.txt", "text a"}, {"b.txt", "text b"}, {"page.json", R"({"text": "common"})"}}, {"shared"});
        // Callers ask for "texts" without the ending; the manager loads it, and lists it as
        // loaded, under "texts.jpn".
        add("texts.jpn", {{"a.txt", "日本語"}});
        serve();
    }

    // Only the server's file goes. The manifest still lists the bundle and a copy in the cache
    // stays usable, so a test that wants a failure must make sure that nothing is cached.
    void hide(const std::string& name) { fs::rename(folder / "server/Android" / name, folder / "server/Android" / (name + ".hidden")); }
    void unhide(const std::string& name) { fs::rename(folder / "server/Android" / (name + ".hidden"), folder / "server/Android" / name); }

    // Waits for at most 600 frames and turns the outcome into a text: the content, "none" when
    // there is no such asset, or "still loading". The bundle keeps a user for each call, which the
    // caller has to give back with UnloadAssetBundle. With canThrough a failed download ends as
    // "none" and no dialog opens.
    std::string load(const std::string& bundle, const std::string& asset, bool canThrough = false) {
        const auto operation = Qm::AsBundleManager::LoadAssetAsync(bundle, asset, NameOf<TextAsset>(), canThrough);
        for (int i = 0; i < 600 && !operation->IsDone(); ++i) Frames(1);
        if (!operation->IsDone()) return "still loading";
        const auto found = operation->GetAsset<TextAsset>();
        return found ? found->Bytes : "none";
    }
};

TEST_F(Bundles, LoadWithWhatTheyNeedAndGoWithTheLastUser) {
    const auto loader = AssetBundleManager::Instance();
    EXPECT_EQ(load("menu", "a"), "text a");
    EXPECT_EQ(load("menu", "b"), "text b");
    EXPECT_EQ(load("menu", "missing"), "none");
    EXPECT_EQ(load("texts", "a"), "日本語");
    EXPECT_TRUE(loader->ContainsLoadedAssetBundle("shared"));
    // The three loads from `menu` count as three users, even the one whose asset was missing. So
    // the bundle must still be there before each of the three unloads and gone after the last, and
    // `shared`, which was loaded only because `menu` needs it, goes with it.
    for (int users = 3; users > 0; --users) {
        EXPECT_TRUE(loader->ContainsLoadedAssetBundle("menu"));
        Qm::AsBundleManager::UnloadAssetBundle("menu");
    }
    EXPECT_FALSE(loader->ContainsLoadedAssetBundle("menu") || loader->ContainsLoadedAssetBundle("shared"));

    // Left under way on purpose: the restart has to end this operation too, or whoever waits for
    // it would wait forever.
    const auto cutOff = Qm::AsBundleManager::LoadAssetAsync("menu", "a", NameOf<TextAsset>());
    // With the file gone from the server, the load after the restart can only succeed from the
    // cache.
    hide("menu");
    start();                                           // a restart drops everything, but nothing is downloaded twice
    EXPECT_FALSE(AssetBundleManager::Instance()->ContainsLoadedAssetBundle("texts.jpn"));
    EXPECT_EQ(load("menu", "a"), "text a");
    EXPECT_TRUE(cutOff->IsDone());
}

TEST_F(Bundles, PlayerDecidesOverFailedDownloads) {
    hide("menu");
    const auto operation = Qm::AsBundleManager::LoadAssetAsync("menu", "a", NameOf<TextAsset>());
    for (int i = 0; i < 600 && !dialogs->IsActiveMsgDialog(); ++i) Frames(1);
    EXPECT_TRUE(dialogs->IsActiveMsgDialog());
    // The file has to be back before the button is pressed, since the press starts the second
    // attempt.
    unhide("menu");
    Frames(60);
    PressBack();                                       // tries again
    for (int i = 0; i < 600 && !operation->IsDone(); ++i) Frames(1);
    EXPECT_EQ(operation->GetAsset<TextAsset>()->Bytes, "text a");

    // Giving back `menu` lets go of `shared` too, and clearing the cache forces a new download.
    // Without both, the hidden file would not be missed.
    Qm::AsBundleManager::UnloadAssetBundle("menu");
    BundleCache::Clear();
    hide("shared");
    EXPECT_EQ(load("shared", "common", true), "none");    // skipped without a word, in the frame in which it has failed
    EXPECT_FALSE(dialogs->IsActiveMsgDialog());
    // This name isn't in the manifest at all, and the answer is the same as for a failed download.
    EXPECT_EQ(load("nowhere", "x", true), "none");
}

// Then nobody keeps the bundles that the asset needs.
TEST_F(Bundles, AssetsThatNobodyWaitsForAreNotMade) {
    // Unloading after 0 to 19 frames hits the load at a different stage each time, from a request
    // just made to a finished page.
    for (int frames = 0; frames < 20; ++frames) {
        SCOPED_TRACE(frames);
        auto operation = Qm::AsBundleManager::LoadAssetAsync("menu", "page", NameOf<Page>());
        Frames(frames);
        // An operation may be unfinished, but one that says it is done must hand out a page whose
        // text has been found.
        EXPECT_TRUE(!operation->IsDone() || operation->GetAsset<Page>()->text);
        Qm::AsBundleManager::UnloadAssetBundle("menu");
        // The handle is dropped only after the bundle was given back, and the ten frames let
        // whatever is still under way run out. Anything it logged would show up in Told().
        operation = nullptr;
        Frames(10);
        EXPECT_EQ(Told(), "");
    }
}

// A screen that holds what it loads, and one that doesn't.
class Album : public Component {
    COMPONENT(Album, Component)

    Qm::AssetBundleContainer _bundles;

public:
    // The container is a member of the screen, so its hold on the bundle ends when the component
    // is destroyed.
    Routine LoadAndHold() { co_await _bundles.Load<TextAsset>("menu", "a"); }
    // Nothing keeps the bundle here once the routine is through, even though the screen is still
    // open.
    Routine Load() { co_await Qm::Assets::Load<TextAsset>("menu", "a"); }
};
STORED(Album)

TEST_F(Bundles, GoWithTheScreenAlsoWhenItLeavesEarly) {
    const auto isLoaded = [] { return AssetBundleManager::Instance()->ContainsLoadedAssetBundle("menu"); };
    // With 0 frames the screen leaves while the download has hardly begun, with 60 it leaves after
    // the load has finished.
    for (const auto load : {&Album::Load, &Album::LoadAndHold})
        for (const int frames : {0, 60}) {
            // Otherwise only the first round would download, and the later ones would find the
            // bundle in the cache.
            BundleCache::Clear();
            const auto album = NewObject("Album")->Add<Album>();
            album->Start((album.Get()->*load)());
            Frames(frames);
            // True in one of the four rounds: after 60 frames with LoadAndHold. With 0 frames
            // nothing has arrived yet, and Load has let go by then.
            EXPECT_EQ(isLoaded(), frames && load == &Album::LoadAndHold);
            DestroyNow(album->Owner());
            // Gives a download that was cut off time to arrive, because a bundle that comes after
            // its screen has gone must be dropped as well.
            Frames(60);
            EXPECT_FALSE(isLoaded() || AssetBundleManager::Instance()->ContainsLoadedAssetBundle("shared"));
        }
}

TEST_F(Bundles, PlayerIsAskedOnceForAllThatFail) {
    for (auto file : {"menu", "texts.jpn"}) hide(file);
    const auto menu = Qm::AsBundleManager::LoadAssetAsync("menu", "a", NameOf<TextAsset>());
    const auto texts = Qm::AsBundleManager::LoadAssetAsync("texts", "a", NameOf<TextAsset>());
    runUntil([&] { return dialogs->IsActiveMsgDialog(); });
    // Time for the second failure to arrive while the dialog is open, so that a single press has
    // to restart both downloads.
    Frames(60);
    for (auto file : {"menu", "texts.jpn"}) unhide(file);
    PressBack();                                       // tries again
    runUntil([&] { return menu->GetAsset<TextAsset>() && texts->GetAsset<TextAsset>(); });
}

TEST_F(Bundles, PlayerWhoLeavesForTheTitleIsAskedNoMore) {
    for (auto file : {"menu", "texts.jpn"}) hide(file);
    const auto menu = Qm::AsBundleManager::LoadAssetAsync("menu", "a", NameOf<TextAsset>());
    runUntil([&] { return dialogs->IsActiveMsgDialog(); });
    Frames(60);
    // Picks the dialog's button by its object name; this is the one that gives up and leaves for
    // the title, while PressBack tries again.
    for (auto button : FindAll<Button>()) if (button->Owner()->Name() == "Button0") button->OnPointerClick({});
    runUntil([&] { return menu->IsDone() && !dialogs->IsActiveMsgDialog(); });
    // `texts.jpn` is still hidden and canThrough is false, so this would normally open a dialog.
    // After the choice to leave it just ends as "none".
    EXPECT_EQ(load("texts", "a"), "none");             // the screen that is left may still want more
    EXPECT_FALSE(dialogs->IsActiveMsgDialog());
}

// With a list of versions a bundle's version stands in its address, and the list in that of the build.
TEST_F(Bundles, OfANewVersionAreDownloadedAnew) {
    // Build 7 with version 12 writes bundleversion_v7, which says {"menu": 12}, and menu_v12 with
    // the text. The build number is set before start(), which makes the manager read the list that
    // belongs to it.
    const auto serveVersion = [&](int build, int version, const std::string& text) {
        write("Android/bundleversion_v" + std::to_string(build), Pack::Write({{"BundleVer.txt", R"({"menu": )" + std::to_string(version) + "}"}}));
        write("Android/menu_v" + std::to_string(version), Pack::Write({{"a.txt", text}}, "menu", {"shared"}));
        Qm::AsBundleManager::Instance()->SetBundleBuildNo(std::uint32_t(build));
        start();
    };
    Qm::WorkData::Work::Import(Data::Table{{"Systems", Data::Table{{"UseCdn", true}}}});
    Qm::Net::ServerUrl::Set(server->Addresses());
    serveVersion(7, 12, "the old one");
    EXPECT_EQ(load("menu", "a"), "the old one");
    // The list names only `menu`; a bundle without an entry is still found under its plain name.
    EXPECT_EQ(load("shared", "common"), "shared text");
    serveVersion(8, 13, "the new one");
    // The manifest hasn't been written again and still has the old hash, so only the version tells
    // that the cached copy is out of date.
    EXPECT_EQ(load("menu", "a"), "the new one");
    Qm::WorkData::Work::Init();
}

TEST_F(Bundles, ListOfTablesWithoutNamesIsRefused) {
    write("Android_Master/qm/masterdata/masterloadmasters",
          Pack::Write({{"MasterLoadMasters.master", content::MakeTable("id\ttitle\n1\tMasterCard\n", false)}}));
    const auto loading = dialogs->Start(Qm::MasterData::Load());
    runUntil([&] { return !loading; });
    EXPECT_NE(Told().find("the list of tables could not be loaded"), std::string::npos);
}

TEST_F(Bundles, HoldTheTablesOfOldMatches) {
    using Qm::MasterData, Qm::MasterDataContainer;
    const auto badges = [](int order) { return content::MakeTable("id\torder_no\n1\t" + std::to_string(order) + "\n", true); };
    MasterDataContainer::Add({{"MasterBadge", Qm::MasterDataDic::Read(badges(5))}});
    // The file name is in lower case, while the table inside keeps its capitals and carries the
    // revision too.
    write("Android_Master/qm/masterdata_for_replay/masterbadge_rev12", Pack::Write({{"MasterBadge_rev12.master", badges(3)}}));
    // The early round must come first: its 5 shows that the replay table never took effect. In the
    // second round the table is allowed to arrive and gives 3.
    for (const bool isOverEarly : {true, false}) {
        const auto switching = dialogs->Start(MasterData::SwitchToReplayMode({{"MasterBadge", 12}}));
        // Goes back while the replay tables are still loading; what arrives afterwards must not
        // replace the normal table.
        if (isOverEarly) MasterData::SwitchToDefaultMode();
        runUntil([&] { return !switching; });
        EXPECT_EQ(MasterData::Badge[1].OrderNo(), isOverEarly ? 5u : 3u);
    }
    MasterData::SwitchToDefaultMode();
    EXPECT_EQ(MasterData::Badge[1].OrderNo(), 5u);
    MasterDataContainer::Clear();
}

TEST_F(Bundles, AreFetchedAheadOfTheirUse) {
    // The progress is reckoned from these sizes, not from the real files: 30 of 200 is 15 percent,
    // 100 of 200 is 50, and 200 of 200 is 100.
    const std::string rows = "id\tname\tsize\n1\tshared\t30\n2\tmenu\t70\n3\ttexts.jpn\t100\n";
    Qm::MasterDataContainer::Add({{"MasterLoadBundles", Qm::MasterDataDic::Read(content::MakeTable(rows, true))}});
    using Qm::DownloadTask;
    std::string seen;
    const auto create = [&] {
        return DownloadTask::Create(DownloadTask::GetMasterBundleList(),
            {dialogs, [&](Ref<DownloadTask> task) { seen += std::to_string(int(task->LoadedRate() * 100)) + " "; }},
            {dialogs, [&](Ref<DownloadTask> task) { seen += task->IsCanceled() ? "cancelled" : "done"; }});
    };
    const auto first = create();
    first->Run();
    first->Cancel();                                   // the bundle under way is still counted
    runUntil([&] { return !first->IsBusy(); });
    EXPECT_EQ(std::exchange(seen, ""), "15 cancelled");
    // Only `shared` was fetched before the cancelling took effect, which leaves 70 + 100.
    EXPECT_EQ(DownloadTask::GetTotalUncachedBundleSize(), 170);
    first->Dispose();

    const auto second = create();
    second->SetPause(true);
    // Run is called twice, and while paused: nothing may start yet, and the steps must not be
    // reported twice later.
    second->Run(), second->Run();
    Frames(20);
    EXPECT_EQ(seen, "");
    second->SetPause(false);
    runUntil([&] { return !second->IsBusy(); });
    // The 15 is reported again although `shared` is cached by now, so the bar covers the whole
    // list and not just what is left.
    EXPECT_EQ(seen, "15 50 100 done");
    EXPECT_EQ(DownloadTask::GetTotalUncachedBundleSize(), 0);
    // Fetching ahead fills the cache but leaves no bundle loaded.
    EXPECT_FALSE(AssetBundleManager::Instance()->ContainsLoadedAssetBundle("menu"));
    Qm::MasterDataContainer::Clear();
}

}    // namespace
