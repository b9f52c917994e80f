// Sound tables as bytes: "ver ", the version, a number and a text that nobody reads, then the kind and the count of the
// records. Everything takes 4 bytes, the lowest first; texts have their length in front.
#include "client/sound/AudioManager.h"
#include "client/sound/SettingsFields.h"
#include "client/sound/SoundLibrary.h"

#include <cstring>

namespace Tonvi {

namespace {

constexpr int OLDEST_VERSION = 1, NEWEST_VERSION = 3;

// Thrown from any depth of reading and caught in LoadBinaryTable, which turns it into false.
struct Damaged {};

// A view of the bytes still to be read, which gets shorter from the front. A copy goes on by
// itself and leaves the first reader where it was; load uses this to look ahead and to start over.
// The bytes aren't copied, so the table has to outlive its readers.
class Reader {
public:
    explicit Reader(std::string_view bytes) : _bytes(bytes) {}

    int Version = 0;

    std::string_view Take(std::size_t count) {
        if (count > _bytes.size()) throw Damaged();
        const auto taken = _bytes.substr(0, count);
        _bytes.remove_prefix(count);
        return taken;
    }

    int Count() {
        int count;
        Read(count);
        // As the bound of a loop, a negative number would pass for an empty list.
        if (count < 0) throw Damaged();
        return count;
    }

    // Copied byte by byte, as a text of odd length in front can leave the number at any address.
    void Read(int& value) { std::memcpy(&value, Take(4).data(), 4); }
    void Read(bool& value) { int number; Read(number); value = number != 0; }
    void Read(BEHAVIOR& value) { int number; Read(number); value = BEHAVIOR(number); }
    void Read(float& value) {
        std::memcpy(&value, Take(4).data(), 4);
        if (!std::isfinite(value)) throw Damaged();
    }
    void Read(std::string& value) { value = Take(Count()); }
    void Read(std::vector<std::string>& value) {    // an empty list leaves what was there
        const int count = Count();
        if (count) value.clear();
        for (int i = 0; i < count; i++) Read(value.emplace_back());
    }

private:
    std::string_view _bytes;
};

template <class Settings>
Settings read(Reader& reader, Settings settings) {
    // The fields follow each other without names, so their order in FieldsOf is the order of the
    // bytes. A field with since 3 isn't in a table of version 2: it is skipped there and keeps the
    // value it came with.
    for (auto& field : FieldsOf<Settings>())
        if (field.since <= reader.Version) std::visit([&](auto at) { reader.Read(settings.*at); }, field.at);
    return settings;
}

// Goes through all records twice: nothing is taken before the last one proves to be whole.
template <class Settings>
void load(const Reader& records, auto known, auto take) {
    for (const bool isWhole : {false, true}) {
        Reader reader = records;
        for (int count = reader.Count(); count > 0; count--) {
            std::string name;
            // The copy reads the name ahead, so known can choose the settings to start from. The
            // record is then read from its beginning, so the name has to be its first field.
            Reader(reader).Read(name);
            const Settings settings = read<Settings>(reader, known(name));
            if (isWhole) take(settings);
        }
    }
}

template <class Settings>
bool loadGroups(SoundLibrary& library, const Reader& records) {
    load<Settings>(records, [](auto&) { return Settings(); }, [&](auto& settings) { library.Define(settings); });
    return true;
}

bool loadLabels(SoundLibrary& library, const Reader& records, int loadId) {
    const auto known = [&](auto& name) {
        const auto label = library.Labels.Find(name);
        // A loaded label starts from its present settings, so a field too new for the table's
        // version, or an empty list, leaves them as they were.
        return label ? *label->Settings : AudioLabelSettings();
    };
    load<AudioLabelSettings>(records, known, [&](AudioLabelSettings settings) {
        settings.loadId = loadId;
        // A record without a category isn't defined; its name goes to Forget instead.
        if (settings.categoryName.empty()) library.Forget(settings.name);
        else library.Define(settings);
    });
    AudioManager::UpdateRandomSourceInfoAll();
    return true;
}

// A wrong mark, version or kind gives false without a word in the log, while bytes that run out
// throw Damaged.
bool load(SoundLibrary& library, Reader reader, int loadId) {
    if (reader.Take(4) != "ver ") return false;
    reader.Read(reader.Version);
    if (reader.Version < OLDEST_VERSION || reader.Version > NEWEST_VERSION) return false;
    reader.Take(4);
    reader.Take(reader.Count());
    const auto kind = reader.Take(4);
    // The reader now stands at the count of the records, and its copies take the version along.
    if (kind == "mstr") return loadGroups<AudioMasterSettings>(library, reader);
    if (kind == "ctgr") return loadGroups<AudioCategorySettings>(library, reader);
    return kind == "lbl " && loadLabels(library, reader, loadId);
}

}    // namespace

bool AudioManager::LoadBinaryTable(Name table, int loadId) {
    try {
        return SoundLibrary::Running() && load(*SoundLibrary::Running(), Reader(table), loadId);
    } catch (Damaged) {
        engine::Log("a sound table is damaged");
        return false;
    }
}

}    // namespace Tonvi
