#include "engine/asset/AssetKind.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/BundleCache.h"
#include "engine/asset/BundleRequest.h"
#include "engine/asset/Bundles.h"
#include "engine/asset/Resources.h"
#include "engine/asset/TextAsset.h"
#include "engine/device/Clock.h"
#include "engine/scene/Scene.h"
#include "standin/server/HttpServer.h"
#include "tests/engine/InWorld.h"

#include <csignal>
#include <filesystem>
#include <fstream>
#include <thread>

namespace {

namespace fs = std::filesystem;

class Sign : public Component {
    COMPONENT(Sign, Component)
public:
    std::shared_ptr<TextAsset> _text;
    Ref<Object> _other;
};
STORED(Sign, _text, _other)

struct Download : InWorld {
    const fs::path folder = fs::temp_directory_path() / ("vmard-downloads-" + std::to_string(getpid()));
    std::string served;    // every address gives this
    int status = 200, requests = 0;
    std::optional<standin::HttpServer> server;
    std::string url;

    Download() {
        Clock::Drive(DateTime(2018, 9, 3));
        fs::remove_all(folder);
        BundleCache::SetFolder(folder);
        server.emplace(0, std::map<std::string, std::string>{}, [this](const standin::HttpRequest&) {
            ++requests;
            return standin::HttpReply{.status = status, .body = served};
        });
        url = server->Address() + "/home_v3";
    }
    ~Download() override {
        Clock::Release();
        fs::remove_all(folder);
    }

    BundleRequest& Finish(BundleRequest&& request) {
        for (int frames = 0; !request.IsDone() && frames < 20; ++frames) Frames(1);
        EXPECT_TRUE(request.IsDone());
        EXPECT_EQ(bool(request.Bundle()), request.Error().empty());
        return request;
    }
};

const Hash128 VERSION = Hash128::Number(3);

TEST_F(Download, BundlesAreKeptByAddressAndVersion) {
    served = Pack::Write({{"hello.txt", "Hello"}}, "home");
    for (int time = 0; time < 2; ++time) {
        EXPECT_EQ(BundleCache::Has(url, VERSION), time > 0);
        BundleRequest request(url, VERSION);
        EXPECT_EQ(Finish(std::move(request)).Bundle()->Load<TextAsset>("hello")->Bytes, "Hello");
        EXPECT_EQ(request.Progress(), 1);
        EXPECT_EQ(requests, 1);
    }
    EXPECT_FALSE(BundleCache::Has(url, {}) || BundleCache::Has(url + "4", VERSION));
    const Hash128 contents = Hash128::Of(served);
    BundleCache::Store("http://a:1/home", contents, served);
    EXPECT_TRUE(BundleCache::Has("http://b:2/home", contents)) << "its server has moved";
    EXPECT_FALSE(BundleCache::Has("http://b:2/shop", contents));
    EXPECT_TRUE(Finish(BundleRequest(url + "/plain")).Bundle());
    EXPECT_FALSE(BundleCache::Has(url + "/plain", {}));

    for (auto& file : fs::directory_iterator(folder)) fs::resize_file(file.path(), 60);
    EXPECT_TRUE(Finish(BundleRequest(url, VERSION)).Bundle()) << "a damaged one is downloaded again";
    EXPECT_EQ(requests, 3);
    EXPECT_TRUE(BundleCache::Clear());
    EXPECT_FALSE(BundleCache::Has(url, VERSION));
}

TEST_F(Download, BundlesThatNobodyReadsAnyMoreGo) {
    for (const int version : {1, 2}) BundleCache::Store(url, Hash128::Number(version), "bytes");
    for (auto& file : fs::directory_iterator(folder)) fs::last_write_time(file.path(), fs::file_time_type::clock::now() - std::chrono::days(200));
    EXPECT_TRUE(BundleCache::Load(url, Hash128::Number(2)));
    BundleCache::SetFolder(folder);
    EXPECT_FALSE(BundleCache::Has(url, Hash128::Number(1)));
    EXPECT_TRUE(BundleCache::Has(url, Hash128::Number(2)));
}

TEST_F(Download, ErrorsAreToldAndNotKept) {
    served = "<html>not a bundle</html>";
    EXPECT_EQ(Finish(BundleRequest(url, VERSION)).Error(), "no pack");
    status = 404;
    EXPECT_EQ(Finish(BundleRequest(url, VERSION)).Error(), "HTTP status 404");
    server.reset();
    EXPECT_NE(Finish(BundleRequest(url, VERSION)).Error(), "");
    EXPECT_TRUE(fs::is_empty(folder));
}

TEST_F(Download, NeedsNoFolder) {
    std::ofstream(folder / "file");
    BundleCache::SetFolder(folder / "file" / "bundles");
    served = Pack::Write({{"hello.txt", "Hello"}}, "home");
    for (int time = 1; time <= 2; ++time) {
        EXPECT_TRUE(Finish(BundleRequest(url, VERSION)).Bundle());
        EXPECT_EQ(requests, time);
    }
    EXPECT_TRUE(BundleCache::Clear());
    BundleCache::SetFolder(folder / "file");
    EXPECT_FALSE(BundleCache::Clear()) << "it's none";
}

TEST_F(Download, AKilledRunLeavesOnlyWholeBundles) {
    server.reset();
    const std::string bytes(10'000'000, 'x');
    const auto storeUntilKilled = [&] {
        std::thread([&] { for (;;) BundleCache::Store(url, VERSION, bytes); }).detach();
        while (!BundleCache::Has(url, VERSION)) std::this_thread::yield();
        std::this_thread::sleep_for(std::chrono::milliseconds(7));
        std::raise(SIGKILL);
    };
    EXPECT_EXIT(storeUntilKilled(), testing::KilledBySignal(SIGKILL), "");
    BundleCache::SetFolder(folder);
    EXPECT_EQ(std::distance(fs::directory_iterator(folder), {}), 1);
    EXPECT_EQ(BundleCache::Load(url, VERSION), bytes);
}

TEST_F(Download, AssetsFindWhatTheirBundleNeeds) {
    constexpr char SIGN[] = R"([{"name": "Top", "parts": [{"is": "Sign", "with": {"text": "hello", "other": "Below"}}]}, {"name": "Below"}])";
    const auto texts = Pack::Read(Pack::Write({{"hello.txt", "Hello"}}, "texts"));
    const auto others = Pack::Read(Pack::Write({{"hello.txt", "Wrong"}}, "others"));
    auto home = Pack::Read(Pack::Write({{"Home.scene", SIGN}}, "home", {"texts"}));
    for (auto& bundle : {others, texts, home}) Bundles::Add(bundle);

    for (int time = 0; time < 2; ++time) {
        const auto host = NewObject("host")->Add<Sign>();
        host->Start(Scene::Load("Home"));
        Frames(2);
        const auto sign = FindObject("Top")->Get<Sign>();
        EXPECT_EQ(sign->_text->Bytes, "Hello");
        EXPECT_EQ(sign->_other, FindObject("Below"));
        Scene::Unload("Home");
    }
    home.reset();
    EXPECT_FALSE(Bundles::Find("home"));
    EXPECT_TRUE(Bundles::Find("texts"));
    EXPECT_EQ(Told(), "");
}

struct Prices : Asset {
    std::map<std::string, int> coins;
    std::shared_ptr<TextAsset> note;
    RECORD(coins, note)
};
const bool KNOWN = AddRecordKind<Prices>();

TEST_F(Download, RecordsAreAssets) {
    const auto pack = Pack::Read(Pack::Write({{"shop/prices.json", R"({"coins": {"ball": 5}, "note": "hello"})"}, {"hello.txt", "Hello"}}));
    const auto prices = pack->Load<Prices>("shop/prices");
    EXPECT_EQ(prices->coins["ball"], 5);
    EXPECT_EQ(prices->note->Bytes, "Hello");
}

TEST_F(Download, LoadsEndBetweenFrames) {
    const auto pack = Pack::Read(Pack::Write({{"hello.txt", "Hello"}, {"bad.layout", "[1"}}));
    const auto hello = AssetLoad::From<TextAsset>(pack, "hello"), missing = AssetLoad::From<TextAsset>(pack, "bye");
    const auto bad = AssetLoad::From<Blueprint>(pack, "bad");
    EXPECT_FALSE(hello.IsDone());
    Frames(1);
    EXPECT_TRUE(hello.IsDone() && missing.IsDone() && bad.IsDone());
    EXPECT_EQ(hello.Get<TextAsset>()->Bytes, "Hello");
    EXPECT_FALSE(missing.Get() || bad.Get());
    EXPECT_TRUE(Told().starts_with("bad: "));
}

}    // namespace
