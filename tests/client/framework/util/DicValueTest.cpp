#include "client/framework/util/DicValue.h"
#include "engine/data/Json.h"

namespace Qm::Util {

TEST(DicValue, FollowsPaths) {
    const Data dic = ParseJson(R"({"a":{"b":[{"c":"first"},{"c":2,"d":true}],"7":null}})");
    EXPECT_EQ(GetDicStr(dic, "a.b[0].c"), "first");
    EXPECT_EQ(GetDicStr(dic, "a.b[1].c"), "2");
    EXPECT_EQ(GetDicStr(dic, "a.b[1].d"), "True");
    EXPECT_TRUE(GetDicValue(dic, "a[7]"));
    for (const char* path : {"a[7]", "a.b[2]", "a.b[-1]", "a.b[x]", "a.b[0].c.d", "b"})
        EXPECT_EQ(GetDicStr(dic, path), "") << path;
}

}    // namespace Qm::Util
