#pragma once

#include "engine/data/Data.h"

#include <map>
#include <set>
#include <vector>

namespace engine { struct Draft; struct XmlElement; }

namespace content {

// The component classes of the game, as `vmard --describe` lists them.
class Classes {
public:
    struct Type;
    using Members = std::vector<std::pair<std::string, Type>>;

    // What a field holds. One of the first four is set.
    struct Type {
        std::string value, reference, asset, record;   // of that class
        std::vector<Type> list;                        // of this, in a list
        int count = 0;                                 // of a list that always has as many
        std::string names;                             // of an enumeration: see ENUM
    };

    struct Class {
        std::string name;
        std::vector<std::string> bases, handlers;
        Members fields;

        bool Is(std::string_view other) const;         // itself or derived from it
        const Type* Field(std::string_view stored) const;    // as layouts name it
    };

    Classes() = default;
    explicit Classes(const std::string& description);

    const Class* Find(std::string_view name) const;    // "Qm::Title" or "Title"; none if there is no such class
    const Members& Record(const std::string& name) const { return _records.at(name); }
    const std::string& StoreRecord(std::string_view name) const;    // the whole name of one that stores may hold; else an error
    const std::map<std::string, Class, std::less<>>& All() const { return _all; }

    // An error, with its line, for what a layout names and nobody knows: components, fields, handlers, enumerators.
    void Check(const engine::XmlElement& layout) const;
    void Check(const engine::Draft& layout) const;     // put together with others: no lines any more
    void CheckRecord(const std::string& type, const engine::Data& fields) const;
    void CheckCalls(const std::string& bindings) const;    // "OnClickTab 3; Popup:OnClickClose"

private:
    static Type readType(const engine::Data& data);
    static Members readMembers(const engine::Data& data);
    void checkComponent(const engine::XmlElement& component) const;
    void checkField(const std::string& component, const std::string& name, const std::string& value) const;
    void checkValue(const Type& type, const std::string& value) const;

    std::map<std::string, Class, std::less<>> _all;
    std::multimap<std::string, const Class*, std::less<>> _byShortName;
    std::map<std::string, Members> _records;
    std::vector<std::string> _stores;                  // which records may stand in stores
    std::set<std::string, std::less<>> _handlers;      // of all classes
};

}    // namespace content
