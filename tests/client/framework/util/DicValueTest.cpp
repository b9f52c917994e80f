/*
 * Checks reading values from parsed JSON by a path of names and indexes, and an option table that
 * holds values of mixed types.
 */
#include "client/framework/util/DicValue.h"
#include "client/framework/util/ExtDic.h"
#include "engine/data/Json.h"

namespace Qm::Util {

TEST(DicValue, FollowsPaths) {
    const Data dic = ParseJson(R"({"a":{"b":[{"c":"first"},{"c":2,"d":true}],"7":null}})");
    EXPECT_EQ(GetDicStr(dic, "a.b[0].c"), "first");
    EXPECT_EQ(GetDicStr(dic, "a.b[1].c"), "2");
    EXPECT_EQ(GetDicStr(dic, "a.b[1].d"), "True");
    // The brackets also find a key of a table, and an entry that is null still counts as found,
    // though its text is empty.
    EXPECT_TRUE(GetDicValue(dic, "a[7]"));
    for (const char* path : {"a[7]", "a.b[2]", "a.b[-1]", "a.b[x]", "a.b[0].c.d", "b"})
        EXPECT_EQ(GetDicStr(dic, path), "") << path;
}

TEST(ExtDic, TakesWhatCallersWrite) {
    ExtDic options;
    options["name"] = "abc";
    options["id"] = std::uint32_t(7);
    options["count"] = std::int64_t(-1);
    EXPECT_EQ(options.GetValue("name", std::string()), "abc");
    EXPECT_EQ(options.GetValue<std::uint64_t>("id", 0), 7u);
    // The default value sets the type to read: -1 fits an int, but as unsigned it throws rather
    // than wraps.
    EXPECT_EQ(options.GetValue("count", 0), -1);
    EXPECT_THROW(options.GetValue("count", 0u), std::invalid_argument);
    EXPECT_THROW(options.GetValue("name", 0), std::invalid_argument);
}

}    // namespace Qm::Util
