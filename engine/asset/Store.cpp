/*
 * Turns a JSON file of records into a Store, and keeps the list of classes that a record may be
 * of. Static initialisers fill that list through AddStoreRecord. For each entry the loader looks
 * up its class there, makes an empty record and reads the fields into it one at a time. An entry
 * that fails is logged and left out, and the others still load.
 */
#include "engine/asset/Store.h"

#include "engine/asset/AssetKind.h"
#include "engine/object/Ref.h"

#include <algorithm>

namespace engine {

namespace {

// Made at its first use, so static initialisers can add to it in whatever order they run.
auto& known() { static std::vector<StoreRecord> all; return all; }

struct Stored {
    std::string is;
    Data with = Data::Table();
    RECORD(is, with)
};

// A field that can't be read, such as an asset that isn't there, keeps its first value.
std::shared_ptr<Asset> make(const Stored& stored, const std::string& where) {
    const auto type = std::ranges::find(known(), stored.is, &StoreRecord::type);
    if (type == known().end()) throw std::invalid_argument("a record of the unknown class " + stored.is);
    auto record = type->make();
    for (auto& [name, value] : stored.with.As<Data::Table>())
        try { type->read(*record, Data::Table{{name, value}}); } catch (...) { LogError({}, where + "." + name); }
    return record;
}

const bool KNOWN = AddAssetKind<Store>({"store"}, [](const AssetFile& file) {
    auto store = std::make_shared<Store>();
    const Data all = ParseJson(file.bytes);
    for (auto& [id, data] : all.As<Data::Table>()) {
        const std::string where = file.name + ": " + id;
        try {
            Stored stored;
            Read(stored, data);
            store->Add(id, make(stored, where));
        } catch (...) {
            LogError({}, where);
        }
    }
    return store;
});

}    // namespace

void Store::Add(std::string id, std::shared_ptr<Asset> record) {
    // Copied first, since the next line moves the id away.
    record->Name = id;
    _records[std::move(id)] = std::move(record);
}

const std::vector<StoreRecord>& StoreRecords() { return known(); }

bool AddStoreRecord(StoreRecord record) {
    known().push_back(record);
    return true;
}

}    // namespace engine
