#include "client/assets/AsBundleManager.h"
#include "client/assets/Assets.h"
#include "engine/asset/BundleCache.h"
#include "engine/asset/Hash128.h"
#include "engine/asset/TextAsset.h"
#include "engine/data/Json.h"
#include "standin/server/GameServer.h"
#include "tests/support/Screens.h"

#include <filesystem>
#include <fstream>

using AssetBundles::AssetBundleManager;
using AssetBundles::ErrorAction;

namespace {

namespace fs = std::filesystem;

// A server with three small bundles; `menu` needs `shared`.
struct Bundles : Screens {
    fs::path folder = fs::temp_directory_path() / "vmard-bundle-test";
    std::unique_ptr<standin::GameServer> server;

    void SetUp() override {
        Screens::SetUp();
        fs::remove_all(folder);
        Data::Table list;
        const auto add = [&](const std::string& name, const Pack::Files& files, Data::List needs = {}) {
            const std::string bytes = Pack::Write(files);
            list[name] = Data::Table{{"hash", Hash128::Of(bytes).Text()}, {"needs", needs}};
            write("Android/" + name, bytes);
        };
        add("shared", {{"common.txt", "shared text"}});
        add("menu", {{"a.txt", "text a"}, {"b.txt", "text b"}}, {Data("shared")});
        add("texts.jpn", {{"a.txt", "日本語"}});
        write("Android/Android", Pack::Write({{"AssetBundleManifest.json", ToJson(list)}}));
        write("Android_Master/Android_Master", Pack::Write({{"AssetBundleManifest.json", "{}"}}));

        BundleCache::SetFolder(folder / "cache");
        server = std::make_unique<standin::GameServer>(standin::GameServer::Options{.Downloads = folder / "server"});
        start();
    }

    void write(const std::string& name, const std::string& bytes) {
        fs::create_directories((folder / "server" / name).parent_path());
        std::ofstream(folder / "server" / name, std::ios::binary) << bytes;
    }

    void hide(const std::string& name) { fs::rename(folder / "server/Android" / name, folder / "server/Android" / (name + ".hidden")); }
    void unhide(const std::string& name) { fs::rename(folder / "server/Android" / (name + ".hidden"), folder / "server/Android" / name); }

    void start() {
        const auto service = Qm::AsBundleManager::Instance();
        const Data::Table addresses = server->Addresses();
        service->SetAssetBundleURL(addresses.Find("asset")->As<std::string>());
        service->StartUp();
        for (int i = 0; i < 600 && !service->IsDone(); ++i) Frames(1);
        ASSERT_TRUE(service->IsDone());
        Told();
    }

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
    for (int users = 3; users > 0; --users) {
        EXPECT_TRUE(loader->ContainsLoadedAssetBundle("menu"));
        Qm::AsBundleManager::UnloadAssetBundle("menu");
    }
    EXPECT_FALSE(loader->ContainsLoadedAssetBundle("menu") || loader->ContainsLoadedAssetBundle("shared"));

    const auto cutOff = Qm::AsBundleManager::LoadAssetAsync("menu", "a", NameOf<TextAsset>());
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
    unhide("menu");
    Frames(60);
    PressBack();                                       // tries again
    for (int i = 0; i < 600 && !operation->IsDone(); ++i) Frames(1);
    EXPECT_EQ(operation->GetAsset<TextAsset>()->Bytes, "text a");

    Qm::AsBundleManager::UnloadAssetBundle("menu");
    BundleCache::Clear();
    hide("shared");
    EXPECT_EQ(load("shared", "common", true), "none");    // skipped without a word
    EXPECT_FALSE(dialogs->IsActiveMsgDialog());
    EXPECT_EQ(load("nowhere", "x", true), "none");
}

}    // namespace
