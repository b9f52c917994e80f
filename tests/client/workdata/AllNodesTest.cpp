// Reads every key of every node, from an empty tree and from a filled one. For that the headers of the nodes are read
// once more here, under another name, with lines that also tell of themselves.
#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Announcement.h"
#include "client/workdata/enums/BoxGacha.h"
#include "client/workdata/enums/Camp.h"
#include "client/workdata/enums/Campaign.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Chat.h"
#include "client/workdata/enums/CoinStore.h"
#include "client/workdata/enums/Deck.h"
#include "client/workdata/enums/Em.h"
#include "client/workdata/enums/Emblem.h"
#include "client/workdata/enums/Errors.h"
#include "client/workdata/enums/Gacha.h"
#include "client/workdata/enums/Heatmap.h"
#include "client/workdata/enums/Home.h"
#include "client/workdata/enums/Item.h"
#include "client/workdata/enums/Jd.h"
#include "client/workdata/enums/Knack.h"
#include "client/workdata/enums/League.h"
#include "client/workdata/enums/Legion.h"
#include "client/workdata/enums/Mail.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Match3d.h"
#include "client/workdata/enums/Migration.h"
#include "client/workdata/enums/Mission.h"
#include "client/workdata/enums/ModeFm.h"
#include "client/workdata/enums/Option.h"
#include "client/workdata/enums/Player.h"
#include "client/workdata/enums/PlayerDir.h"
#include "client/workdata/enums/Pravel.h"
#include "client/workdata/enums/Rd.h"
#include "client/workdata/enums/Reward.h"
#include "client/workdata/enums/RivalMatch.h"
#include "client/workdata/enums/Rs.h"
#include "client/workdata/enums/Rs2.h"
#include "client/workdata/enums/SoundVoice.h"
#include "client/workdata/enums/SpLeague.h"
#include "client/workdata/enums/SpLeague2.h"
#include "client/workdata/enums/SpMatch.h"
#include "client/workdata/enums/Spskill.h"
#include "client/workdata/enums/Stadium.h"
#include "client/workdata/enums/Store.h"
#include "client/workdata/enums/Suspend.h"
#include "client/workdata/enums/Systems.h"
#include "client/workdata/enums/Team.h"
#include "client/workdata/enums/Teamskill.h"
#include "client/workdata/enums/Tformation.h"
#include "client/workdata/enums/Tm2.h"
#include "client/workdata/enums/Tutorial.h"
#include "client/workdata/enums/Uniform.h"
#include "client/workdata/enums/User.h"
#include "client/workdata/enums/UserStats.h"
#include "client/workdata/enums/Vs.h"

namespace Every::WorkData {

using engine::Data;
using engine::DateTime;
using Node = Qm::WorkData::WorkNode;
using Qm::WorkData::WorkNodeDic;

// An empty type for each line number. It tells the overloads of Tell within a node apart.
template <int> struct Line {};
// Stands in for WorkNode as the base of the nodes read again below. Its number is the line on
// which the name WorkNode stood in the header, so LINE tells where the keys of that node begin.
template <int FIRST_LINE>
struct Named : Node {
    static constexpr int LINE = FIRST_LINE;
    void Tell() const {}    // for nodes without keys
};

// Hears of every key: either makes an object with values that suit the keys, or compares with such an object.
class Teller {
public:
    Data::Table made;

    // Comparing without an expected object means that nothing is there, and all keys must read as
    // their defaults.
    explicit Teller(bool making, const Data* expected = nullptr) : _making(making), _expected(expected) {}

    void operator()(const char* key, std::int64_t value);
    // Without these three, such a number would fit both the 64-bit and the bool overload equally
    // well, and the call would be ambiguous.
    void operator()(const char* key, std::int32_t value) { (*this)(key, std::int64_t(value)); }
    void operator()(const char* key, std::uint32_t value) { (*this)(key, std::int64_t(value)); }
    void operator()(const char* key, std::uint64_t value) { (*this)(key, std::int64_t(value)); }
    void operator()(const char* key, bool value);
    void operator()(const char* key, const std::string& value);
    void operator()(const char* key, DateTime value);
    // The type of the child is known where the key is declared, so its Tell comes along as a
    // function pointer.
    void operator()(const char* key, const Node& node, void (*tell)(const Node&, Teller&));

private:
    bool _making;
    const Data* _expected;

    // Null both for a missing key and where the whole object is missing, so absence carries on
    // down the tree.
    const Data* find(const char* key) const { return _expected ? _expected->As<Data::Table>().Find(key) : nullptr; }
};

// Declared ahead because CHILD names it within the headers, before its body can be written.
template <class T> void Tell(const Node& node, Teller& teller);

}    // namespace Every::WorkData

#undef KEY
#undef KEY_ENUM
#undef CHILD
#undef CHILDREN
#define TELL(...) void Tell(Line<__LINE__>, Teller& teller) const { teller(__VA_ARGS__); }
// The getter's return type picks the overload of Teller.
#define KEY(TYPE, NAME) TELL(#NAME, get_##TYPE(#NAME))
// Read as a plain number, since the made-up values needn't be among those of the enum.
#define KEY_ENUM(TYPE, NAME) TELL(#NAME, get_int32(#NAME))
// Tell is qualified because the node's own Tell methods would hide the template.
#define CHILD(NODE, NAME) TELL(#NAME, Node(*this, #NAME), WorkData::Tell<NODE>)
#define CHILDREN(NODE, NAME) CHILD(WorkNodeDic<NODE>, NAME)
// Both names are replaced only after the includes and aliases above, which need the real ones. A
// node that derives from WorkNode now gets a base with its own line, and all of them land in
// Every, so they don't clash with the real nodes in Qm.
#define WorkNode Named<__LINE__>
#define Qm Every

#include "client/workdata/nodes/Camp.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/CardGrowth.h"
#include "client/workdata/nodes/ClubSupporters.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Em.h"
#include "client/workdata/nodes/EndMatch.h"
#include "client/workdata/nodes/Fm.h"
#include "client/workdata/nodes/Gacha.h"
#include "client/workdata/nodes/Home.h"
#include "client/workdata/nodes/Jd.h"
#include "client/workdata/nodes/Jw.h"
#include "client/workdata/nodes/League.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/Mission.h"
#include "client/workdata/nodes/Pravel.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/RivalMatch.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Rs.h"
#include "client/workdata/nodes/Rs2.h"
#include "client/workdata/nodes/SpLeague.h"
#include "client/workdata/nodes/SpMatch.h"
#include "client/workdata/nodes/StartMatch.h"
#include "client/workdata/nodes/Store.h"
#include "client/workdata/nodes/Supporter.h"
#include "client/workdata/nodes/Systems.h"
#include "client/workdata/nodes/Tc.h"
#include "client/workdata/nodes/Tm2.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/UserResult.h"
#include "client/workdata/nodes/Vs.h"

#undef Qm
#undef WorkNode

namespace Every::WorkData {

// All keys of a node stand in one block below its name.
template <class T, int COUNT = 0>
consteval int CountKeys() {
    if constexpr (requires(T node, Teller& teller) { node.Tell(Line<T::LINE + 1 + COUNT>(), teller); })
        return CountKeys<T, COUNT + 1>();
    return COUNT;
}

template <class T> constexpr bool isCollection = false;
template <class T> constexpr bool isCollection<WorkNodeDic<T>> = true;

template <class T>
void Tell(const Node& node, Teller& teller) {
    if constexpr (isCollection<T>) {
        // One entry stands for the whole collection. The text key and the number must be the same
        // 7, or making and comparing would look in different places.
        teller("7", Node(node, 7), Tell<typename T::Iterator::value_type>);
    } else {
        // Makes the typed node from the plain one and calls its Tell for each counted line, from
        // the top down.
        [&]<int... KEYS>(const T& typed, std::integer_sequence<int, KEYS...>) {
            (typed.Tell(Line<T::LINE + 1 + KEYS>(), teller), ...);
        }(T{node}, std::make_integer_sequence<int, CountKeys<T>()>());
    }
}

// Shared by the tellers of all levels, so numbers and texts each get a value of their own and a
// getter that reads another such key is caught.
int keys = 0;

void Teller::operator()(const char* key, const Node& node, void (*tell)(const Node&, Teller&)) {
    // The child gets a teller for its own part of the expected object, or one that expects nothing
    // if the key is missing.
    Teller inside(_making, find(key));
    tell(node, inside);
    // Comes after tell, which is what fills inside.made. A child without keys is made as an empty
    // table, and such a node counts as not existing.
    if (_making) made[key] = inside.made;
    else EXPECT_EQ(node.Exists(), inside._expected && !inside._expected->As<Data::Table>().empty()) << key;
}

void Teller::operator()(const char* key, std::int64_t value) {
    // While making, the value read is ignored and the key alone matters.
    if (_making) made[key] = ++keys;
    else EXPECT_EQ(value, find(key) ? find(key)->As<std::int64_t>() : 0) << key;
}

void Teller::operator()(const char* key, bool value) {
    // Made objects hold true for each such key, so its presence is the expected value.
    if (_making) made[key] = true;
    else EXPECT_EQ(value, find(key) != nullptr) << key;
}

void Teller::operator()(const char* key, const std::string& value) {
    // Takes the next number as a text, so it differs from those of all other keys.
    if (_making) made[key] = std::to_string(++keys);
    else EXPECT_EQ(value, find(key) ? find(key)->As<std::string>() : "") << key;
}

void Teller::operator()(const char* key, DateTime value) {
    // One date serves for all, so this shows that a date is read, but not from which of the date
    // keys.
    if (_making) made[key] = "2018-09-03 15:00:00";
    else EXPECT_EQ(value, find(key) ? DateTime(2018, 9, 3, 15) : DateTime()) << key;
}

void TellAll(const Node& top, Teller& teller) {
    teller("User", Node(top, "User"), Tell<User::UserWork>);
    teller("Mode", Node(top, "Mode"), Tell<Mode::ModeWork>);
    teller("Result", Node(top, "Result"), Tell<Result::ResultWork>);
    teller("Systems", Node(top, "Systems"), Tell<Systems::SystemsWork>);
}

TEST(AllNodes, ReadWhatIsThereAndNothingElse) {
    // The empty tree is read twice: once to check the defaults, and once to learn the keys and
    // make an object from them.
    Teller maker(true), nothing(false);
    TellAll({}, nothing);
    TellAll({}, maker);
    // Guards the counting itself: if the keys of the headers weren't found, the comparisons would
    // have nothing to compare and would pass.
    EXPECT_GT(keys, 5000);

    // Has to live as long as filled, which keeps a pointer to it.
    const Data expected = maker.made;
    Teller filled(false, &expected);
    TellAll(Node(std::make_shared<Qm::WorkData::WorkTree>(maker.made)), filled);
}

}    // namespace Every::WorkData
