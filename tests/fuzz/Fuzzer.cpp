// Makes up data for one way into the game, and watches which code it reaches to find more. ./fuzz starts it with a folder
// of that way's name, which holds the samples, what was found on the way, and data that broke the game.
#include "engine/asset/Pack.h"
#include "engine/asset/Resources.h"
#include "engine/audio/Audio.h"
#include "engine/data/Json.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "tests/fuzz/WaysIn.h"

#include <iostream>
#include <random>

namespace fs = std::filesystem;

// There is none in the tests, which only try what was kept.
extern "C" [[gnu::weak]] std::size_t LLVMFuzzerMutate(std::uint8_t* bytes, std::size_t size, std::size_t most);

void TryWayIn(const WayIn& way, const std::string& data) {
    static Audio audio(Audio::Output::MEMORY);
    Clock::Drive({});    // frames wait for what goes on in the background
    World world;
    try { way.use(data, world); } catch (const std::exception&) {}
    world.Frame(0.1);
}

namespace {

const WayIn* way;

// The smallest ones: they are tried over and over.
void writeSamples(const fs::path& folder) {
    std::multimap<std::size_t, std::string> samples;
    const auto open = [&](const fs::path& file) {
        const auto pack = Pack::Open(file);
        for (auto& path : pack->Paths())
            if (std::ranges::any_of(way->endings, [&](auto ending) { return path.ends_with("." + std::string(ending)); }))
                samples.emplace(pack->File(path)->size(), *pack->File(path));
    };
    open(Resources::Folder() / "builtin.pack");
    for (auto& file : fs::recursive_directory_iterator(Resources::Folder() / "bundles")) if (file.is_regular_file()) open(file);
    if (way->sample) samples.emplace(0, way->sample());

    std::size_t count = 0, size = 0;
    for (auto& [bytes, sample] : samples)
        if (++count <= 200 && (size += bytes) < 4'000'000) Files::Write(folder / ("sample" + std::to_string(count)), sample);
}

void collect(Data& data, std::vector<Data*>& all) {
    all.push_back(&data);
    if (auto* list = std::get_if<Data::List>(&data.value)) for (auto& item : *list) collect(item, all);
    if (auto* table = std::get_if<Data::Table>(&data.value))
        for (std::size_t i = 0; i < table->size(); ++i) collect((*table)[std::string(table->begin()[i].name)], all);
}

// A value becomes an odd one, the same as another, or comes twice, or goes.
void change(Data& top, std::minstd_rand& chance) {
    static const Data ODD[] = {0l, 1l, -1l, long(INT32_MAX), long(INT32_MIN), INT64_MAX, INT64_MIN, 0.5, -1e30, 1e300, 1e-300, "",
                               "nan", "inf inf", std::string(300, 'x'), true, Data(), Data::List(), Data::Table()};
    std::vector<Data*> all;
    collect(top, all);
    Data &target = *all[chance() % all.size()], other = ParseJson(ToJson(*all[chance() % all.size()]));
    auto* list = std::get_if<Data::List>(&target.value);
    if (list && !list->empty() && chance() % 2) {
        const auto at = list->begin() + std::ptrdiff_t(chance() % list->size());
        if (chance() % 2) list->erase(at);
        else list->push_back(Data(*at));
    } else {
        target = chance() % 2 ? ODD[chance() % std::size(ODD)] : other;
    }
}

}    // namespace

extern "C" int LLVMFuzzerInitialize(int* count, char*** arguments) {
    const fs::path given = *count > 1 ? (*arguments)[*count - 1] : "", folder = fs::is_directory(given) ? given : given.parent_path();
    const auto found = WaysIn().find(folder.filename());
    if (found == WaysIn().end()) {
        for (auto& [name, each] : WaysIn()) std::cout << name << '\n';
        std::exit(0);
    }
    way = &found->second;
    if (fs::is_empty(folder)) writeSamples(folder);
    Log = [](std::string_view) {};
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const char* bytes, std::size_t size) {
    TryWayIn(*way, {bytes, size});
    return 0;
}

// Values of JSON are changed instead of letters, so that it still is JSON.
extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* bytes, std::size_t size, std::size_t most, unsigned seed) {
    std::minstd_rand chance(seed);
    try {
        Data data = ParseJson({reinterpret_cast<char*>(bytes), size});
        for (auto times = chance() % 3 + 1; times > 0; --times) change(data, chance);
        const std::string text = ToJson(data);
        if (text.size() > most || chance() % 10 == 0) return LLVMFuzzerMutate(bytes, size, most);
        std::ranges::copy(text, bytes);
        return text.size();
    } catch (const std::exception&) {
        return LLVMFuzzerMutate(bytes, size, most);
    }
}
