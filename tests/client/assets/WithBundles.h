// A server with bundles that tests put there.
#pragma once

#include "client/assets/AsBundleManager.h"
#include "client/framework/scene/CommonController.h"
#include "engine/asset/BundleCache.h"
#include "engine/asset/Hash128.h"
#include "engine/data/Json.h"
#include "standin/server/GameServer.h"
#include "tests/support/Screens.h"

#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

struct WithBundles : Screens {
    // The process id keeps test programs that run at the same time out of each other's files.
    fs::path folder = fs::temp_directory_path() / ("vmard-bundles-" + std::to_string(getpid()));
    std::unique_ptr<standin::GameServer> server;
    // The manifest to be: hash and needed bundles under each bundle's name, filled by add() and
    // written by serve().
    Data::Table list;

    ~WithBundles() override { fs::remove_all(folder); }
    void SetUp() override {
        Screens::SetUp();
        Destroy(FindFirst<CommonController>());        // the game itself does not start
        fs::remove_all(folder);
    }

    // The hash is taken from the very bytes that are served. A bundle added after serve() is on
    // the server but not in its manifest.
    void add(const std::string& name, const Pack::Files& files, std::vector<std::string> needs = {}) {
        const std::string bytes = Pack::Write(files, name, needs);
        list[name] = Data::Table{{"hash", Hash128::Of(bytes).Text()}, {"needs", Write(needs)}};
        write("Android/" + name, bytes);
    }
    // The path is relative to the server's root. The manifest isn't touched, so tests can also put
    // files there that it doesn't know.
    void write(const std::string& name, const std::string& bytes) {
        fs::create_directories((folder / "server" / name).parent_path());
        std::ofstream(folder / "server" / name, std::ios::binary) << bytes;
    }

    // What has been added can be downloaded from here on.
    void serve() {
        // The manifest is itself a bundle, named like the folder it lies in.
        write("Android/Android", Pack::Write({{"AssetBundleManifest.json", ToJson(list)}}));
        write("Android_Master/Android_Master", Pack::Write({{"AssetBundleManifest.json", "{}"}}));
        BundleCache::SetFolder(folder / "cache");
        server = std::make_unique<standin::GameServer>(standin::GameServer::Options{.Downloads = folder / "server"});
        start();
    }
    // Also serves as a restart, because the server and the cache stay as they are. The final
    // Told() throws away what starting has logged, so tests read only their own messages.
    void start() {
        const auto service = Qm::AsBundleManager::Instance();
        const Data::Table addresses = server->Addresses();
        service->SetAssetBundleURL(addresses.Find("asset")->As<std::string>());
        service->StartUp();
        for (int i = 0; i < 600 && !service->IsDone(); ++i) Frames(1);
        ASSERT_TRUE(service->IsDone());
        Told();
    }
    // Gives up after 600 frames with a failed check, but the test goes on from there.
    void runUntil(const std::function<bool()>& isSo) {
        for (int i = 0; i < 600 && !isSo(); ++i) Frames(1);
        EXPECT_TRUE(isSo());
    }
};
