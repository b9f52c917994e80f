/*
 * Keeps named values in the order they were added, in a vector behind a shared pointer. Beyond 32
 * entries a hash index of positions takes over the look-up from a plain search. The methods that
 * change a table go through own() first, which gives it entries of its own if others share them.
 * Names may repeat, and with or without the index the last one is found.
 */
#include "engine/data/Data.h"

#include <algorithm>
#include <bit>
#include <unordered_set>

namespace engine {

namespace {

// Up to this many names are compared one by one; with more, an index is quicker.
constexpr std::size_t FEW = 32;

// The number of slots must be a power of two, so that the mask works as a remainder.
std::size_t slotOf(std::string_view name, std::size_t slots) {
    return std::hash<std::string_view>()(name) & (slots - 1);
}

}    // namespace

struct Data::Table::Entries {
    std::vector<Entry> all;
    std::vector<std::uint32_t> index;    // positions from 1 on, at or behind the slot that the name's hash gives

    Entry* Find(std::string_view name) {
        if (index.empty()) {
            // Most names differ in their length or end.
            const char end = name.empty() ? 0 : name.back();
            for (auto at = all.rbegin(); at != all.rend(); ++at)
                if (at->name.size() == name.size() && (name.empty() || at->name.back() == end) && at->name == name)
                    return &*at;
            return nullptr;
        }
        // A 0 marks a free slot and ends the search. At least half of the slots are free, so there
        // is always one to stop at.
        for (std::size_t slot = slotOf(name, index.size()); index[slot]; slot = (slot + 1) & (index.size() - 1)) {
            Entry& entry = all[index[slot] - 1];
            if (entry.name == name) return &entry;
        }
        return nullptr;
    }

    void Add(Entry entry) {
        all.push_back(std::move(entry));
        // The 33rd entry brings the first index. Later a new one is made only when more than half
        // the slots would be needed: 128 slots last until the 65th entry.
        if (all.size() > std::max(FEW, index.size() / 2)) Index();
        else if (!index.empty()) Index(all.size() - 1);
    }

    void Index() {
        index.clear();
        if (all.size() <= FEW) return;
        index.resize(std::bit_ceil(std::max(all.size(), all.capacity())) * 2);
        for (std::size_t at = 0; at < all.size(); ++at) Index(at);
    }

private:
    void Index(std::size_t at) {
        std::size_t slot = slotOf(all[at].name, index.size());
        while (index[slot] && all[index[slot] - 1].name != all[at].name) slot = (slot + 1) & (index.size() - 1);
        index[slot] = std::uint32_t(at + 1);
    }
};

Data::Table::Entries& Data::Table::own() {
    if (!_entries) _entries = std::make_shared<Entries>();
    else if (_entries.use_count() > 1) _entries = std::make_shared<Entries>(*_entries);
    return *_entries;
}

Data::Table::Table(std::initializer_list<Entry> entries) : Table(std::vector(entries)) {}

Data::Table::Table(std::vector<Entry> entries) {
    if (entries.empty()) return;
    _entries = std::make_shared<Entries>();
    _entries->all = std::move(entries);
    _entries->Index();
}

const Data* Data::Table::Find(std::string_view name) const {
    const Entry* found = _entries ? _entries->Find(name) : nullptr;
    return found ? &found->value : nullptr;
}

Data& Data::Table::operator[](std::string_view name) {
    Entries& entries = own();
    if (Entry* found = entries.Find(name)) return found->value;
    entries.Add({std::string(name), {}});
    return entries.all.back().value;
}

void Data::Table::Erase(const std::vector<std::string_view>& names) {
    // Leaves shared entries uncopied if there is nothing to erase.
    if (std::ranges::none_of(names, [&](auto name) { return Find(name); })) return;
    const Table gone = std::exchange(*this, {});    // keeps the names readable even if they are our own
    Entries& left = own();
    const std::unordered_set<std::string_view> out(names.begin(), names.end());
    left.all.reserve(gone.size());
    // Copied and not moved, since other tables may share these entries.
    for (auto& entry : gone) if (!out.contains(entry.name)) left.all.push_back(entry);
    left.Index();
}

void Data::Table::push_back(Entry entry) { own().Add(std::move(entry)); }
void Data::Table::reserve(std::size_t size) { own().all.reserve(size); }

const Data::Entry* Data::Table::begin() const { return _entries ? _entries->all.data() : nullptr; }
const Data::Entry* Data::Table::end() const { return begin() + size(); }
std::size_t Data::Table::size() const { return _entries ? _entries->all.size() : 0; }

}    // namespace engine
