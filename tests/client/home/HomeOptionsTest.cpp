// What the server writes behind the names of screens that events and banners lead to.
#include "client/home/MainHomeBaseObj.h"
#include "client/home/banner/BannerPageScrollRect.h"

#include <gtest/gtest.h>

namespace {

using Options = std::map<std::string, std::string>;

TEST(HomeOptions, OfAnEventAreAllOrNothing) {
    // One fault drops the whole set: no name before the "?", a key without a value, or a key given
    // twice. A value starts after the first "=" and may hold another, as in "page=a=b".
    const std::pair<const char*, Options> cases[] = {
        {"", {}},
        {"id=3", {}},                                  // they have a beginning
        {"options?id=3&page=a=b", {{"id", "3"}, {"page", "a=b"}}},
        {"options?id=3&page", {}},
        {"options?id=3&id=4", {}}};
    for (auto& [text, expected] : cases) EXPECT_EQ(MainHomeBaseObj::AnalyzeEventOptions(text), expected) << text;
}

TEST(HomeOptions, OfABannerCountUpToTheFirstFault) {
    // Here a later value replaces an earlier one, so page becomes "normal". "tab" has no value and
    // ends the reading, which loses id=3, while sceneType goes to isSub and not into the options.
    const auto [scene, isSub, options] = BannerPageScrollRect::ReadTarget("AcademyRegular?sceneType=sub&page=event&page=normal&tab&id=3");
    EXPECT_EQ(scene, "AcademyRegular");
    EXPECT_TRUE(isSub);
    EXPECT_EQ(options, (Options{{"page", "normal"}}));

    const auto plain = BannerPageScrollRect::ReadTarget("TcHome");
    EXPECT_EQ(plain.scene, "TcHome");
    EXPECT_FALSE(plain.isSub);
    EXPECT_TRUE(plain.options.empty());
}

}    // namespace
