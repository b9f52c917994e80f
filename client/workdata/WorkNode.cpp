/*
 * Lets nodes read the tree by path while it changes under them. A node holds a Place, which knows
 * its key and its parent's Place, up to the top, where the tree is kept alive. Dic() finds the
 * table along that chain and remembers it for one version of the tree, so further reads cost a
 * comparison. The getters build on it: a missing value gives a default, and one of the wrong type
 * an exception that names the path.
 */
#include "client/workdata/WorkNode.h"

#include "engine/data/Json.h"

#include <charconv>

namespace Qm::WorkData {

using engine::Data;

namespace {

const Data::Table NOTHING;

// The whole key has to be a number: "12" gives 12, while "12a" and numbers beyond 64 bits throw.
std::uint64_t toId(std::string_view key) {
    std::uint64_t id = 0;
    const auto [end, error] = std::from_chars(key.data(), key.data() + key.size(), id);
    if (error == std::errc() && end == key.data() + key.size()) return id;
    throw std::invalid_argument(std::string(key) + " is no id");
}

}    // namespace

Data::Table WithoutSecrets(Data::Table dic) {
    dic.Erase({"XmppPassword"});
    const Data* user = dic.Find("User");
    // The right side is evaluated before dic["User"], so user is read before the write can move
    // anything. The Erase() above also serves a call with the user's table itself.
    if (user && std::holds_alternative<Data::Table>(user->value)) dic["User"] = WithoutSecrets(user->As<Data::Table>());
    return dic;
}

bool IsMark(std::string_view key) { return key == DeleteFlagKey || key == OverwriteFlagKey; }

// One step of a path, shared by the nodes below it and counted in holds. key may point into
// digits, so a Place has to stay where it was made. Neither the count nor the spare list has a
// lock, so nodes belong on one thread.
struct WorkNode::Place {
    const WorkTree* tree;
    std::shared_ptr<const WorkTree> keep;    // only at the top, for all that is below
    Hold parent;
    std::string_view key;
    std::array<char, 20> digits;             // an id as a key
    std::uint32_t holds = 0;

    // What was found here, and in which version of the tree.
    std::uint64_t version = 0;
    const Table* found = nullptr;

    // Asks the parent once for each version. What is missing or no object reads as an empty table,
    // and is looked for again after the next merge. A new Place has version 0 and no table, so a
    // tree's version must not be 0, or the null pointer would be used.
    const Table& Dic() {
        if (version == tree->version) return *found;
        found = &tree->dic;
        if (parent) {
            const Data* value = parent->Dic().Find(key);
            found = value ? std::get_if<Table>(&value->value) : nullptr;
            if (!found) found = &NOTHING;
        }
        version = tree->version;
        return *found;
    }

    void SetKey(std::uint64_t id) {
        // The largest 64-bit id has 20 digits, so digits has room for it.
        key = std::string_view(digits.begin(), std::to_chars(digits.begin(), digits.end(), id).ptr);
    }

    // Nodes come and go by the thousand, so the memory of one is kept for the next.
    struct Spare { Spare* next; };
    static inline Spare* spare = nullptr;
    // A spare block is handed out whatever the size, so no larger class may derive from Place.
    // Freed blocks are linked through their own memory and don't go back to the heap.
    static void* operator new(std::size_t size) {
        return spare ? std::exchange(spare, spare->next) : ::operator new(size);
    }
    static void operator delete(void* memory) { spare = new (memory) Spare{spare}; }

    std::string Path() const { return parent ? parent->Path() + std::string(key) + " > " : ""; }
};

WorkNode::Hold::Hold(Place* place) : _place(place) { if (_place) ++_place->holds; }
// Deleting a Place also drops its hold on the parent, so a chain that nobody uses goes up to the
// top.
WorkNode::Hold::~Hold() { if (_place && --_place->holds == 0) delete _place; }

// Braces are evaluated from left to right, so get() is called before the pointer is moved away.
WorkNode::WorkNode(std::shared_ptr<const WorkTree> tree) : _place(new Place{tree.get(), std::move(tree)}) {}

WorkNode::WorkNode(const WorkNode& parent, const char* key) {
    // The text of key isn't copied and has to outlive the node, as a literal does. A parent
    // without a Place gives a node without one, which reads as empty.
    if (parent._place) _place = Hold(new Place{parent._place->tree, nullptr, parent._place, key});
}

WorkNode::WorkNode(const WorkNode& parent, std::uint64_t id) : WorkNode(parent, "") {
    if (_place) _place->SetKey(id);
}

WorkNode::WorkNode(const WorkNode& parent, const Data::Entry& member) : WorkNode(parent, toId(member.name)) {
    // Who walks through members may come to one that the tree no longer holds.
    const Table& dic = parent.Dic();
    // std::less also orders pointers into different arrays, where a plain < promises nothing. A
    // parent without a Place has no members, so isThere is false and _place isn't touched below.
    const bool isThere = std::less_equal<>()(dic.begin(), &member) && std::less<>()(&member, dic.end());
    const auto* table = std::get_if<Table>(&member.value.value);
    // A name such as "007" becomes the id 7 and the key "7", which would be another member. Then
    // Dic() searches as usual.
    if (!isThere || !table || _place->key != member.name) return;
    _place->found = table;
    _place->version = _place->tree->version;
}

const Data::Table& WorkNode::Dic() const { return _place ? _place->Dic() : NOTHING; }

std::vector<std::uint64_t> WorkNode::GetKeys() const {
    std::vector<std::uint64_t> keys;
    // toId() would throw on a mark.
    for (auto& [key, value] : Dic()) if (!IsMark(key)) keys.push_back(toId(key));
    return keys;
}

std::size_t WorkNode::Count() const {
    // Each mark counts as 1 if it's there: 5 members with one mark make 4.
    return Dic().size() - ContainsKey(DeleteFlagKey) - ContainsKey(OverwriteFlagKey);
}

bool WorkNode::IsDeleted() const { return ContainsKey(DeleteFlagKey); }

std::string WorkNode::Serialize() const { return engine::ToJson(WithoutSecrets(Dic())); }

// The value as a T, or none if there is no value.
template <class T>
const T* WorkNode::find(const char* key) const {
    const Data* value = Dic().Find(key);
    if (!value) return nullptr;
    const T* found = std::get_if<T>(&value->value);
    // _place is set here, since a node without one finds no value. The message starts like "User >
    // Money is no".
    if (!found) throw std::invalid_argument(_place->Path() + key + " is no " + std::string(engine::NameOf<T>()));
    return found;
}

std::int64_t WorkNode::get_int64(const char* key) const {
    const auto* value = find<std::int64_t>(key);
    return value ? *value : 0;
}

bool WorkNode::get_bool(const char* key) const {
    const auto* value = find<bool>(key);
    return value && *value;
}

const std::string& WorkNode::get_text(const char* key) const {
    static const std::string NONE;
    const Data* value = Dic().Find(key);
    // A null reads as no text, whereas the other getters throw on it. The reference points into
    // the tree, so it must not be kept beyond the next merge.
    if (!value || std::holds_alternative<std::monostate>(value->value)) return NONE;
    return *find<std::string>(key);
}

engine::DateTime WorkNode::get_date(const char* key) const {
    const auto* value = find<std::string>(key);
    return value ? engine::DateTime::Parse(*value) : engine::DateTime();
}

}    // namespace Qm::WorkData
