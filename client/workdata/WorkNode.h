// What the classes of nodes are made of. Nodes are how the game reads what the server has told it: see WorkData.h.
//
//     struct RoomWork : WorkNode {
//         KEY(uint64, HostUserId)                    // room.HostUserId()
//         KEY_ENUM(CSDEF::EM::GROUP_MATCH_STATE, MatchState)
//         CHILD(Common::TeamWork, Team)              // room.Team().TeamName(), with the header of TeamWork
//         CHILDREN(Common::CardWork, Cards)          // room.Cards()[id].Level(), for (auto card : room.Cards())
//     };
//
// These lines are this plain because hundreds of files read thousands of them.
#pragma once

#include "engine/text/DateTime.h"

#include <iterator>

#define KEY(TYPE, NAME) TYPE NAME() const { return get_##TYPE(#NAME); }
#define KEY_ENUM(TYPE, NAME) TYPE NAME() const { return TYPE(get_int32(#NAME)); }
#define CHILD(NODE, NAME) template <class T = NODE> T NAME() const { return T{WorkNode(*this, #NAME)}; }
#define CHILDREN(NODE, NAME) template <class T = NODE> WorkNodeDic<T> NAME() const { return {{*this, #NAME}}; }

namespace Qm::WorkData {

// A tree of values. The version tells nodes when to look for their place in it again.
struct WorkTree {
    engine::Data::Table dic;
    std::uint64_t version = 1;
};

// A place in a tree. It holds no values: every read sees the tree as it is then. What is missing reads as 0, false, no
// text, the earliest date or an empty node; a value of another kind is an error. Cheap to copy and safe to keep.
class WorkNode {
public:
    using Table = engine::Data::Table;

    WorkNode() = default;                                      // in no tree: reads as empty
    explicit WorkNode(std::shared_ptr<const WorkTree> tree);   // its top
    WorkNode(const WorkNode& parent, const char* key);         // the key is not copied
    WorkNode(const WorkNode& parent, std::uint64_t id);
    WorkNode(const WorkNode& parent, const engine::Data::Entry& member);

    const Table& Dic() const;                                  // what the tree holds here, in its order
    std::vector<std::uint64_t> GetKeys() const;                // of its members, which have to be ids
    std::size_t Count() const;                                 // without the marks that the server sets
    bool Exists() const { return Count() > 0; }
    bool IsDeleted() const;
    bool ContainsKey(std::string_view key) const { return Dic().Find(key); }
    bool ContainsKey(std::integral auto id) const { return ContainsKey(std::to_string(id)); }
    std::string Serialize() const;                             // as JSON, without secrets

protected:
    using int32 = std::int32_t;
    using uint32 = std::uint32_t;
    using int64 = std::int64_t;
    using uint64 = std::uint64_t;
    using text = const std::string&;
    using date = engine::DateTime;

    // A number that is too long for its type is cut down to its low bits.
    int32 get_int32(const char* key) const { return int32(get_int64(key)); }
    uint32 get_uint32(const char* key) const { return uint32(get_int64(key)); }
    uint64 get_uint64(const char* key) const { return uint64(get_int64(key)); }
    int64 get_int64(const char* key) const;
    bool get_bool(const char* key) const;
    text get_text(const char* key) const;
    date get_date(const char* key) const;

private:
    struct Place;

    // Keeps a place, and with it all above it, for as long as somebody is interested. Belongs to the main thread.
    class Hold {
    public:
        Hold() = default;
        explicit Hold(Place* place);
        Hold(const Hold& other) : Hold(other._place) {}
        Hold(Hold&& other) noexcept : _place(std::exchange(other._place, nullptr)) {}
        Hold& operator=(Hold other) noexcept { std::swap(_place, other._place); return *this; }
        ~Hold();
        Place* operator->() const { return _place; }
        explicit operator bool() const { return _place; }

    private:
        Place* _place = nullptr;
    };

    Hold _place;

    template <class T> const T* find(const char* key) const;
};

// The object without what must neither be shown, logged nor exported.
engine::Data::Table WithoutSecrets(engine::Data::Table dic);

// The server's marks for the merge: see WorkData.h. Objects that replaced others whole still carry theirs.
inline constexpr const char* DeleteFlagKey = "_isDelete";
inline constexpr const char* OverwriteFlagKey = "_isOverWrite";
bool IsMark(std::string_view key);

// The members of a node as they were at the start, and the nodes that stand for them.
class WorkNodeMembers {
public:
    explicit WorkNodeMembers(const WorkNode& of) : _of(of), _members(of.Dic()) { skipMarks(); }

    bool AtEnd() const { return _next == _members.size(); }
    void Step() { ++_next; skipMarks(); }
    WorkNode Node() const { return {_of, _members.begin()[_next]}; }

private:
    WorkNode _of;
    WorkNode::Table _members;
    std::size_t _next = 0;

    void skipMarks() { while (!AtEnd() && IsMark(_members.begin()[_next].name)) ++_next; }
};

// A node whose members are nodes too, by ids or positions. There is a node for every id, if only an empty one.
template <class T>
struct WorkNodeDic : WorkNode {
    class Iterator;

    T operator[](auto id) const { return T{WorkNode(*this, std::uint64_t(id))}; }
    Iterator begin() const { return Iterator(*this); }
    std::default_sentinel_t end() const { return {}; }
};

template <class T>
class WorkNodeDic<T>::Iterator {
public:
    using value_type = T;
    using difference_type = std::ptrdiff_t;

    explicit Iterator(const WorkNode& of) : _members(of) {}
    T operator*() const { return T{_members.Node()}; }
    Iterator& operator++() { _members.Step(); return *this; }
    void operator++(int) { _members.Step(); }
    bool operator==(std::default_sentinel_t) const { return _members.AtEnd(); }

private:
    WorkNodeMembers _members;
};

// A node like this one that no later reply changes.
template <class T>
T DeepCopy(const T& node) { return T{WorkNode(std::make_shared<WorkTree>(node.Dic()))}; }

}    // namespace Qm::WorkData
