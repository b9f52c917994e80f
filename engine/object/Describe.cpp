/*
 * Describes component classes as plain data by walking the registered classes and the kinds of
 * their fields. Classes and store records both lead to describe(FieldKind), which nests lists in
 * place but gathers each record type once in _records and refers to it by name. So _records is
 * complete only after both walks, and goes into the result last.
 */
#include "engine/object/Describe.h"

#include "engine/asset/Store.h"
#include "engine/object/Stored.h"

namespace engine {

namespace {

class Describer {
public:
    Data All() {
        Data::Table classes;
        // A class whose Make() gives nothing is left out, but still shows under "is" in those
        // derived from it.
        for (auto* type : Class::All())
            if (type->Make()) classes.push_back({std::string(type->Name()), describe(*type)});
        Data::List stores;
        for (auto& record : StoreRecords()) {
            // Called only for the entry it leaves in _records.
            describe(*record.kind);
            stores.push_back(std::string(record.type));
        }
        return Data::Table{{"classes", classes}, {"records", _records}, {"stores", stores}};
    }

private:
    Data::Table describe(const Class& type) {
        Data::List bases, handlers;
        for (auto* base = type.Base(); base; base = base->Base()) bases.push_back(std::string(base->Name()));
        for (auto& operation : type.Operations(CalledBy::WIDGETS)) handlers.push_back(std::string(operation.name));
        Data::Table fields;
        for (auto& field : type.Fields()) fields.push_back({std::string(field.name), describe(*field.type->kind)});
        return {{"is", bases}, {"fields", fields}, {"handlers", handlers}};
    }

    // A std::array<int, 3> becomes a list of "int" with count 3; a std::vector has count 0.
    Data::Table describe(const FieldKind& kind) {
        const std::string type(kind.type);
        switch (kind.is) {
        case FieldKind::Is::VALUE:
            if (kind.names) return {{"value", type}, {"names", kind.names}};
            return {{"value", type}};
        case FieldKind::Is::REFERENCE: return {{"reference", type}};
        case FieldKind::Is::ASSET: return {{"asset", type}};
        case FieldKind::Is::LIST: return {{"list", describe(*kind.item)}, {"count", std::int64_t(kind.count)}};
        case FieldKind::Is::RECORD: break;
        }
        if (!_records.Find(type)) {
            _records.push_back({type, {}});    // it may hold others of its own kind
            Data::Table members;
            for (auto& [name, member] : kind.members()) members.push_back({std::string(name), describe(*member)});
            // Looked up anew, since describing the members may have added more records.
            _records[type] = members;
        }
        return {{"record", type}};
    }

    Data::Table _records;
};

}    // namespace

Data DescribeClasses() { return Describer().All(); }

}    // namespace engine
