// How nodes read the tree.
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"

namespace Qm::WorkData {

using engine::DateTime;
using engine::ParseJson;

// Has one key of each kind that nodes can read. As it is also its own child and collection, tests
// can go down to any depth with this one type.
struct Sample : WorkNode {
    KEY(int32, Int)
    KEY(uint32, Uint)
    KEY(int64, Long)
    KEY(uint64, Ulong)
    KEY(bool, Bool)
    KEY(text, Text)
    KEY(date, Date)
    KEY_ENUM(CSDEF::MATCH::TYPE, Enum)
    CHILD(Sample, Child)
    CHILDREN(Sample, Children)
};

// Puts a node on a tree of its own, without WorkData. The text must be a JSON object, since the
// root is taken as a table.
Sample Over(const char* json) {
    return {WorkNode(std::make_shared<WorkTree>(ParseJson(json).As<engine::Data::Table>()))};
}

TEST(Node, ReadsByType) {
    const Sample big = Over(R"({"Int":4294967301,"Uint":4294967301,"Long":-1,"Ulong":-1,"Bool":true,"Text":"a",
                                "Date":"2018-09-03 15:00:00","Enum":13})");
    // 4294967301 is 2^32 + 5, and a 32-bit key keeps the low half, 5. In the same way -1 read as
    // unsigned 64 bits becomes the largest value.
    EXPECT_EQ(big.Int(), 5);
    EXPECT_EQ(big.Uint(), 5u);
    EXPECT_EQ(big.Long(), -1);
    EXPECT_EQ(big.Ulong(), UINT64_MAX);
    EXPECT_TRUE(big.Bool());
    EXPECT_EQ(big.Text(), "a");
    EXPECT_EQ(big.Date(), DateTime(2018, 9, 3, 15));
    EXPECT_EQ(int(big.Enum()), 13);    // no member of the enumeration

    // A child that is missing, empty or no table at all counts as not existing. Its keys give
    // defaults, and further steps down from it stay harmless, so callers can chain them without
    // asking first.
    for (const char* json : {"{}", R"({"Child":{}})", R"({"Child":1})"}) {
        const Sample empty = Over(json).Child();
        EXPECT_FALSE(empty.Exists());
        EXPECT_EQ(empty.Int(), 0);
        EXPECT_EQ(empty.Text(), "");
        EXPECT_EQ(empty.Date(), DateTime());
        EXPECT_FALSE(empty.Child().Children()[3].Child().Bool());
    }
}

TEST(Node, OtherKindsOfValuesAreErrors) {
    // Nothing is converted between kinds: 1.0 is no integer, 1 is no bool, and an enumeration is
    // not read by name here.
    const Sample text = Over(R"({"Int":"1","Uint":1.5,"Long":1.0,"Bool":1,"Text":1,"Date":"soon","Enum":"CAMP"})");
    EXPECT_THROW(text.Int(), std::invalid_argument);
    EXPECT_THROW(text.Uint(), std::invalid_argument);
    EXPECT_THROW(text.Long(), std::invalid_argument);
    EXPECT_THROW(text.Bool(), std::invalid_argument);
    EXPECT_THROW(text.Text(), std::invalid_argument);
    EXPECT_THROW(text.Date(), std::invalid_argument);
    EXPECT_THROW(text.Enum(), std::invalid_argument);

    // A null differs from a missing key, which gives the default. Only text accepts it, as empty.
    const Sample none = Over(R"({"Int":null,"Bool":null,"Text":null,"Date":null})");
    EXPECT_THROW(none.Int(), std::invalid_argument);
    EXPECT_THROW(none.Bool(), std::invalid_argument);
    EXPECT_THROW(none.Date(), std::invalid_argument);
    EXPECT_EQ(none.Text(), "");
}

// Goes through the collection with its iterator, so it shows the order of the walk as well as the
// values.
std::vector<int> all(const WorkNodeDic<Sample>& nodes) {
    std::vector<int> ints;
    for (auto node : nodes) ints.push_back(node.Int());
    return ints;
}

TEST(Node, CollectionsFollowTheirMembers) {
    WorkData data;
    data.UpdateWork(ParseJson(
        R"({"User":{"Children":{"20":{"Int":1},"7":{"Int":2},"18446744073709551615":{"Int":3}}}})"));
    const Sample user{data.User()};
    const auto nodes = user.Children();
    const Sample seventh = nodes[7];
    EXPECT_EQ(all(nodes), (std::vector{1, 2, 3}));
    // Keys come in the order of the tree, 20 before 7, not sorted by number.
    EXPECT_EQ(nodes.GetKeys(), (std::vector<std::uint64_t>{20, 7, UINT64_MAX}));
    // The index is unsigned, so -1 turns into UINT64_MAX and finds the third member.
    EXPECT_EQ(nodes[-1].Int(), 3);
    EXPECT_TRUE(nodes.ContainsKey(7));
    EXPECT_FALSE(nodes.ContainsKey(-5));

    // Members that change or go while somebody walks through them read as they are then.
    std::vector<int> seen;
    const auto change = ParseJson(
        R"({"User":{"Children":{"20":{"Int":5},"7":{"_isDelete":1},"18446744073709551615":{"Int":6},"21":{"Int":4}}}})");
    // The change arrives in the first round, before anything is read. The walk keeps the keys it
    // began with: 20 already reads 5, the deleted 7 reads 0, the last reads 6, and the new 21 is
    // not visited until the next walk.
    for (auto node : nodes) {
        if (seen.empty()) data.UpdateWork(change);
        seen.push_back(node.Int());
    }
    EXPECT_EQ(seen, (std::vector{5, 0, 6}));
    EXPECT_EQ(seventh.Int(), 0);
    EXPECT_EQ(all(nodes), (std::vector{5, 6, 4}));

    // A collection that replaced another whole keeps the mark, which is no member.
    data.UpdateWork(ParseJson(R"({"User":{"Children":{"_isOverWrite":1,"7":{"Int":5}}}})"));
    EXPECT_EQ(nodes.Count(), 1u);
    // The node for 7 was made before the member was deleted, and it finds the new one because it
    // looks up its key at each read.
    EXPECT_EQ(seventh.Int(), 5);
    EXPECT_EQ(all(nodes), std::vector{5});
    data.UpdateWork(ParseJson(R"({"User":{"Children":{"_isOverWrite":1}}})"));
    // A collection with nothing but the mark counts as empty, and so as not existing.
    EXPECT_FALSE(nodes.Exists());
}

TEST(Node, KeysOfCollectionsAreNumbers) {
    EXPECT_EQ(all(Over(R"({"Children":{"007":{"Int":1}}})").Children()), std::vector{0});    // as [7], which is missing
    EXPECT_THROW(all(Over(R"({"Children":{"x":{}}})").Children()), std::invalid_argument);
    // A negative index is converted, but a negative key in the data is refused.
    EXPECT_THROW(Over(R"({"-1":{}})").GetKeys(), std::invalid_argument);
}

TEST(Node, DeepCopiesStay) {
    WorkData data;
    data.UpdateWork(ParseJson(R"({"User":{"Team":{"TeamName":"Old"}}})"));
    // An ordinary node would show the new name after the next update. The deep copy is cut off
    // from the tree and keeps the old one.
    const auto copy = DeepCopy(data.User().Team());
    data.UpdateWork(ParseJson(R"({"User":{"Team":{"TeamName":"New"}}})"));
    EXPECT_EQ(copy.TeamName(), "Old");
    EXPECT_EQ(data.User().Team().TeamName(), "New");
}

}    // namespace Qm::WorkData
