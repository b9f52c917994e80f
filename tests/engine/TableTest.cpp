/*
 * Checks that tables share their contents only until a change, and that searching, order and
 * erasing work alike at several sizes.
 */
#include <gtest/gtest.h>

namespace engine {

static std::string names(const Data::Table& table) {
    std::string all;
    for (auto& [name, value] : table) all += name + ' ';
    return all;
}

TEST(Table, CopiesShareUntilOneIsChanged) {
    Data::Table table{{"a", 1}, {"b", Data::Table{{"c", 2}}}};
    const Data::Table copy = table;
    std::get<Data::Table>(table["b"].value)["c"] = 3;
    EXPECT_EQ(copy.Find("b")->As<Data::Table>().Find("c")->As<std::int64_t>(), 2);
    EXPECT_EQ(table.Find("b")->As<Data::Table>().Find("c")->As<std::int64_t>(), 3);
}

// Small tables are searched through, large ones have an index.
TEST(Table, FindsKeepsOrderAndErases) {
    for (const int size : {1, 16, 17, 1000}) {
        Data::Table table;
        std::string expected;
        // The names are multiples of 7, so 1 is never among them.
        for (int id = 0; id < size; ++id) table.push_back({std::to_string(id * 7), id});
        for (int id = 0; id < size; ++id) EXPECT_EQ(table.Find(std::to_string(id * 7))->As<std::int64_t>(), id);
        EXPECT_FALSE(table.Find("1"));
        EXPECT_FALSE(table.Find(""));

        table["new"] = true;
        // The same name may be pushed twice: Find gives the later value, but both entries count,
        // hence size + 2.
        table.push_back({"0", "later"});
        EXPECT_EQ(table.Find("0")->As<std::string>(), "later");
        EXPECT_EQ(table.size(), std::size_t(size + 2));

        // Both entries named 0 go, the unknown name is passed over, and the rest keep their order.
        table.Erase({"0", "unknown"});
        EXPECT_FALSE(table.Find("0"));
        for (int id = 1; id < size; ++id) expected += std::to_string(id * 7) + ' ';
        EXPECT_EQ(names(table), expected + "new ");
        EXPECT_TRUE(table.Find("new")->As<bool>());
    }
}

}    // namespace engine
