// Records by their ids, for what is added to without code: the panels of a match, its cameras, its effects. They are
// written in NAME.store.xml: content/README.md tells how.
//
//     struct MatchCameraConfig : Asset {                       // records of one store may share a base
//         float FieldOfView = 40;
//         RECORD(FieldOfView)
//     };
//     struct MatchCameraFixedConfig : MatchCameraConfig {
//         Vec3 Position;
//         std::shared_ptr<Blueprint> Marker;
//         RECORD_ON(MatchCameraConfig, Position, Marker)
//     };
//     const bool KNOWN = AddStoreRecords<MatchCameraFixedConfig>();    // in a .cpp file; any number at once
//
//     const auto cameras = pack->Load<Store>("MatchCameraDB");
//     const auto main = cameras->Find<MatchCameraConfig>("main");
#pragma once

#include "engine/asset/Asset.h"
#include "engine/object/FieldKind.h"

#include <map>

namespace engine {

class Store : public Asset {
public:
    // None if there is no such id, or if it's a record of another class. Its `Name` is the id.
    template <class T> std::shared_ptr<T> Find(std::string_view id) const {
        const auto found = _records.find(id);
        return found == _records.end() ? nullptr : std::dynamic_pointer_cast<T>(found->second);
    }
    const std::map<std::string, std::shared_ptr<Asset>, std::less<>>& All() const { return _records; }
    void Add(std::string id, std::shared_ptr<Asset> record);    // in place of the one that it has

private:
    std::map<std::string, std::shared_ptr<Asset>, std::less<>> _records;
};

// A class that stores may hold records of.
struct StoreRecord {
    std::string_view type;                       // "match::panel::MatchPanelRadarConfig"
    const FieldKind* kind;
    std::shared_ptr<Asset> (*make)();
    void (*read)(Asset& record, const Data& fields);
};

const std::vector<StoreRecord>& StoreRecords();
bool AddStoreRecord(StoreRecord record);

template <std::derived_from<Asset>... T>
bool AddStoreRecords() {
    return (AddStoreRecord({NameOf<T>(), &FIELD_KIND<T>, []() -> std::shared_ptr<Asset> { return std::make_shared<T>(); },
                            [](Asset& record, const Data& fields) { Read(static_cast<T&>(record), fields); }}) && ...);
}

}    // namespace engine
