/*
 * Checks that JSON survives parsing and writing unchanged, in plain and in escaped style, and that
 * malformed text throws.
 */
#include "engine/data/Json.h"

namespace {

using engine::Data, engine::JsonStyle, engine::ParseJson, engine::ToJson;

TEST(Json, KeepsOrderAndTellsWholeNumbersFromOthers) {
    // The id is 2^53 + 1, which a double cannot hold, and 1.0 must not become 1.
    const std::string text = R"({"z":1,"a":[1.0,-0.5,1e+300,true,null],"id":9007199254740993,"e":{},"l":[]})";
    EXPECT_EQ(ToJson(ParseJson(text)), text);
    EXPECT_EQ(ToJson(ParseJson("18446744073709551615")), "-1") << "the same 64 bits";
}

TEST(Json, WritesTextThatReadsBack) {
    const std::string text = "\"\\\n\x01é通😀";
    EXPECT_EQ(ToJson(Data(text)), "\"\\\"\\\\\\n\\u0001é通😀\"");
    // The emoji needs two escapes, as a surrogate pair.
    EXPECT_EQ(ToJson(Data(text), JsonStyle::ESCAPED), R"("\"\\\n\u0001\u00e9\u901a\ud83d\ude00")");
    for (auto style : {JsonStyle::PLAIN, JsonStyle::ESCAPED})
        EXPECT_EQ(ParseJson(ToJson(Data(text), style)).As<std::string>(), text);
}

TEST(Json, RefusesWhatIsNoJson) {
    // The last text holds a byte that is not UTF-8.
    for (auto text : {"", "{", "{\"a\":1,}", "{\"a\":1} x", "nul", "\"\xff\""})
        EXPECT_ANY_THROW(ParseJson(text)) << text;
}

}    // namespace
