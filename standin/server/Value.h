#pragma once

#include "engine/data/Data.h"

namespace standin {

using engine::Data;

// A place in a tree of values, such as a player's account or the parameters of a command. What is not there reads as 0,
// "", false or nothing, and appears when it is written.
//
//     player["Money"] = player["Money"].Number() + 100;
//     for (auto id : params["DeckIds"].Numbers()) player["Decks"][id]["FormationId"] = 1;
class Value {
public:
    explicit Value(Data& tree, std::string path = "") : _tree(tree), _path(std::move(path)) {}
    Value(const Value&) = default;

    Value operator[](std::string_view path) const;    // "Team.TeamName"
    Value operator[](std::uint64_t id) const { return (*this)[std::to_string(id)]; }

    bool Exists() const { return Find(); }
    std::int64_t Number() const;                      // of another kind is an error, here and below
    std::string Text() const;
    bool Flag() const;
    std::vector<std::uint64_t> Numbers() const;
    Data::Table Table() const;
    const Data* Find() const;

    template <class T> void operator=(T value) const { set(engine::Write(value)); }
    void operator=(const Value& other) const { set(other.Find() ? *other.Find() : Data()); }
    void operator+=(std::int64_t amount) const { set(Number() + amount); }
    void Remove() const;

private:
    void set(Data value) const;

    Data& _tree;
    std::string _path;
};

// What turns one tree into the other when the client merges it: members that changed, and marks where one is gone.
Data::Table Changes(const Data::Table& before, const Data::Table& after);
Data::Table Changed(Data::Table before, const Data::Table& changes);

// Both in one. Where both say something, the second counts.
Data::Table Merged(Data::Table first, const Data::Table& second);

}    // namespace standin
