// How replies are merged into what the game knows.
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"

namespace Qm::WorkData {

using engine::Data;
using engine::ParseJson;

// One merge as three JSON texts. Results are compared as text, so the order of keys and the
// spelling of numbers such as 1.0 count too.
struct Merge {
    const char* tree;
    const char* reply;
    const char* expected;
};

class MergeRules : public testing::TestWithParam<Merge> {};

// The first export shows that importing into an empty tree loses nothing. Each case then merges
// its reply and looks at the result and at the copy made before.
TEST_P(MergeRules, Hold) {
    const auto [tree, reply, expected] = GetParam();
    WorkData data;
    data.UpdateWork(ParseJson(tree));
    EXPECT_EQ(data.Export(), tree);

    // The copy must still export the old tree afterwards, so a merge may not change nodes that the
    // copy can see.
    const WorkData before = data.Copy();
    data.UpdateWork(ParseJson(reply));
    EXPECT_EQ(data.Export(), expected);
    EXPECT_EQ(before.Export(), tree);
}

// Tables merge key by key, and other values, lists included, replace what was there. The mark
// _isDelete works by being present: even false removes card 12. With _isOverWrite the new table is
// taken whole, so the marks inside it stay as plain data, but _isDelete beside it wins and removes
// the table. Result lasts for one reply: a table without it drops it, whereas null or a list
// leaves everything as it is.
INSTANTIATE_TEST_SUITE_P(, MergeRules, testing::Values(
    Merge{R"({"User":{"Money":3,"Level":7}})", R"({"User":{"Money":5}})", R"({"User":{"Money":5,"Level":7}})"},
    Merge{R"({"User":{"Cards":{"12":{"Exp":1},"13":{}}}})", R"({"User":{"Cards":{"12":{"_isDelete":false}}}})",
          R"({"User":{"Cards":{"13":{}}}})"},
    Merge{R"({"A":{"B":{"C":1,"D":2}}})", R"({"A":{"B":{"C":3}}})", R"({"A":{"B":{"C":3,"D":2}}})"},
    Merge{R"({"A":{"B":1,"C":{"D":1}}})", R"({"A":{"C":{"E":2},"B":3}})", R"({"A":{"B":3,"C":{"D":1,"E":2}}})"},
    Merge{R"({"A":{"B":1}})", R"({"A":{"B":2,"C":{"D":{"_isDelete":1}}}})", R"({"A":{"B":2,"C":{}}})"},
    Merge{"{}", R"({"A":{"B":{"12":{"_isDelete":1},"13":{"C":2}}}})", R"({"A":{"B":{"13":{"C":2}}}})"},
    Merge{R"({"Mode":{"Tm2":{"B":2}}})", R"({"Mode":{"Tm2":{"_isOverWrite":0,"A":{"_isDelete":1}}}})",
          R"({"Mode":{"Tm2":{"_isOverWrite":0,"A":{"_isDelete":1}}}})"},
    Merge{R"({"A":{"B":1}})", R"({"A":{"_isOverWrite":1,"_isDelete":1}})", "{}"},
    Merge{R"({"A":[1,2,3]})", R"({"A":[{"_isDelete":1}]})", R"({"A":[{"_isDelete":1}]})"},
    Merge{R"({"A":{"B":1},"C":2})", R"({"A":1,"C":{"D":1.0}})", R"({"A":1,"C":{"D":1.0}})"},
    Merge{R"({"A":{"B":"old"}})", R"({"A":{"B":null}})", R"({"A":{"B":null}})"},
    Merge{R"({"Result":{"A":1},"B":9223372036854775807})", R"({"C":{}})", R"({"B":9223372036854775807,"C":{}})"},
    Merge{R"({"Result":{"A":1}})", R"({"Result":{"B":1}})", R"({"Result":{"B":1}})"},
    Merge{R"({"Result":{"A":1}})", "null", R"({"Result":{"A":1}})"},
    Merge{R"({"Result":{"A":1}})", "[]", R"({"Result":{"A":1}})"}));

TEST(Work, KeepsTheStateBeforeTheLatestReply) {
    int updates = 0;
    engine::World world;
    const engine::Callback<> count(world.Top(), [&] { ++updates; });
    Work::OnUpdated.Add(count);
    Work::Init();
    const User::UserWork user = Work::User();
    // This node was taken before any import and still follows the current tree, as the check for 2
    // below shows.
    Work::Import(ParseJson(R"({"User":{"Money":1},"Result":{"Mode":{"Vs":{"Polling":{"IsMatchingFailed":true}}}}})"));
    Work::Import(ParseJson(R"({"User":{"Money":2}})"));
    EXPECT_EQ(user.Money(), 2u);
    EXPECT_FALSE(Work::Result().Exists());
    EXPECT_EQ(Work::Before().User().Money(), 1u);
    EXPECT_TRUE(Work::Before().Result().Exists());

    // Even an empty reply counts: the state before moves on to Money 2, and the handler runs a
    // third time.
    Work::Import({});
    EXPECT_EQ(Work::Before().User().Money(), 2u);
    EXPECT_EQ(updates, 3);
    // The handler refers to a local counter, so it must be gone from the shared event before this
    // test ends.
    Work::OnUpdated.Remove(count);

    // Init starts another tree instead of emptying the current one, which the older node still
    // holds.
    Work::Init();
    EXPECT_FALSE(Work::User().Exists());
    EXPECT_EQ(user.Money(), 2u);    // goes on reading the older tree
}

TEST(Work, TellsNoSecrets) {
    WorkData data;
    data.UpdateWork(ParseJson(R"({"User":{"XmppPassword":"hush","UserName":"Taro"}})"));
    EXPECT_EQ(data.Export(), R"({"User":{"UserName":"Taro"}})");
    EXPECT_EQ(data.User().Serialize(), R"({"UserName":"Taro"})");
    // Lookup by path hides the password like both exports do. Only the typed accessor gives it
    // out.
    EXPECT_EQ(data.GetStr("User.XmppPassword"), "");
    EXPECT_EQ(data.GetStr("User.UserName"), "Taro");
    EXPECT_EQ(data.User().XmppPassword(), "hush");
}

}    // namespace Qm::WorkData
