/*
 * Measures reading master tables: looking up a column by id, loading a table from disk and
 * downloading as many bytes in bundles. Two of the benchmarks are yardsticks, a plain hash map for
 * the lookup and a bare file read for the loading, so that what the tables themselves cost can be
 * told from the rest. All but the hash map work on the one generated table.
 */
#include "client/master/MasterData.h"
#include "client/master/MasterDataContainer.h"
#include "client/master/tables/Card.h"
#include "engine/asset/BundleCache.h"
#include "engine/asset/BundleRequest.h"
#include "engine/asset/Pack.h"
#include "standin/content/MasterTables.h"
#include "standin/server/HttpServer.h"
#include "tests/bench/Measure.h"

#include <filesystem>
#include <fstream>
#include <sstream>

using Qm::MasterData;
using Qm::MasterDataDic;

namespace {

namespace fs = std::filesystem;

constexpr int CARDS = 10'000;

// The size of all static tables together.
const std::string& Table() {
    // Made once, on the first call. The benchmarks make that call before their timed loops, so
    // generating it isn't measured.
    static const std::string table = [] {
        std::string source = "id\tclub_id";
        for (int column = 0; column < 70; ++column) source += "\tcolumn_" + std::to_string(column);
        for (int id = 1; id <= CARDS; ++id) {
            // Ids go up in steps of 7, so a row's id isn't its position. Row 3 has id 21, club 3
            // and then 3, 4, 5 and so on in its 70 columns.
            source += "\n" + std::to_string(id * 7) + "\t" + std::to_string(id % 40);
            for (int column = 0; column < 70; ++column) source += "\t" + std::to_string(id + column);
        }
        return content::MakeTable(source + "\n", true);
    }();
    return table;
}

struct File {
    fs::path path = fs::temp_directory_path() / "vmard-bench-table";
    // The stream is a temporary, so the file is written out and closed by the end of this line.
    File() { std::ofstream(path, std::ios::binary) << Table(); }
    ~File() { fs::remove(path); }

    std::string Read() const {
        std::string bytes(fs::file_size(path), 0);
        std::ifstream(path, std::ios::binary).read(bytes.data(), std::streamsize(bytes.size()));
        return bytes;
    }
};

MEASURE(OnlyFind1000IdsInAHashMap, 3us) {
    std::unordered_map<int, int> clubs;
    // The same ids and clubs as in the table, so both lookups do comparable work.
    for (int id = 1; id <= CARDS; ++id) clubs[id * 7] = id % 40;
    for (auto _ : state)
        for (int id = 1; id <= 1000; ++id) benchmark::DoNotOptimize(clubs.find(id * 7)->second);
}

MEASURE(ReadAColumnOf1000CardsById, 9us) {
    Qm::MasterDataContainer::Add({{"MasterCard", MasterDataDic::Read(Table())}});
    for (auto _ : state)
        for (int id = 1; id <= 1000; ++id) benchmark::DoNotOptimize(MasterData::Card[id * 7].ClubId());
    // The container is static and would keep the table for later benchmarks.
    Qm::MasterDataContainer::Clear();
}

MEASURE(OnlyReadTablesFromDisk, 1ms) {
    const File file;
    for (auto _ : state) benchmark::DoNotOptimize(file.Read());
}

MEASURE(LoadTablesFromDisk, 20ms) {
    const File file;
    for (auto _ : state) benchmark::DoNotOptimize(MasterDataDic::Read(file.Read()));
}

// The same bytes in 40 bundles, on the first start of the game.
MEASURE(DownloadAsManyBytes, 100ms) {
    constexpr int BUNDLES = 40;
    // Each bundle carries the same first fortieth of the table. It's cut anywhere, which does no
    // harm as it's never read as a table here.
    const std::string bundle = Pack::Write({{"table.master", Table().substr(0, Table().size() / BUNDLES)}});
    // The handler refers to the bundle, which is declared first and so outlives the server.
    standin::HttpServer server(0, {}, [&](const standin::HttpRequest&) { return standin::HttpReply{.status = 200, .body = bundle}; });
    BundleCache::SetFolder(fs::temp_directory_path() / "vmard-bench-downloads");
    World world;
    for (auto _ : state) {
        // Without this, the second round would find its bundles in the cache and download nothing.
        BundleCache::Clear();
        std::vector<std::unique_ptr<BundleRequest>> requests;
        for (int i = 0; i < BUNDLES; ++i)
            requests.push_back(std::make_unique<BundleRequest>(server.Address() + "/" + std::to_string(i), Hash128::Number(1)));
        while (std::ranges::count_if(requests, [](auto& request) { return request->IsDone(); }) < BUNDLES) world.Frame(1 / 60.);
    }
    BundleCache::Clear();
}

}    // namespace
