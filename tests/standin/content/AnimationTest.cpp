#include "engine/vanim/Timeline.h"
#include "standin/content/Animation.h"

#include <gtest/gtest.h>

namespace {

TEST(AnimationTest, IsMadeFromXml) {
    const auto [data, info, pictures] = content::MakeAnimation(R"(
        <animation size="720 1280">
            <clip name="medal" frames="40">
                <part name="light" clip="light" at="0 10" alpha="0.5"/>
                <part picture="plate" from="2" at="5 5">
                    <key frame="2" scale="0.5"/>
                    <key frame="20" scale="1 2" ease="easeOutBack"/>
                </part>
                <label frame="10" name="in"/>
                <event frame="40" name="animeEnd"/>
                <stop frame="40"/>
            </clip>
            <clip name="light"><part picture="a_light" shines="true" added="#ff0000"/></clip>
        </animation>)");
    EXPECT_EQ(info, "add\na_light\nplate\n");

    const auto timeline = engine::Timeline::Parse(data);
    const auto& medal = timeline.clips.at(0);
    EXPECT_EQ(timeline.size, engine::Vec2(720, 1280));
    EXPECT_EQ(medal.parts.at(0).keys.at(0).at, engine::Vec2(0, 10));
    EXPECT_NEAR(medal.parts.at(0).keys.at(0).color.a, 0.5, 0.01);
    EXPECT_EQ(medal.parts.at(1).keys.at(0).scale, engine::Vec2(0.5f, 0.5f));
    EXPECT_EQ(medal.parts.at(1).keys.at(1).scale, engine::Vec2(1, 2));
    EXPECT_EQ(medal.parts.at(1).keys.at(1).at, engine::Vec2(5, 5));
    EXPECT_EQ(medal.FrameOf("in"), 10);
    EXPECT_EQ(medal.jumps.at(0).frame, 40);
    EXPECT_TRUE(timeline.Find("light").parts.at(0).shines);
}

TEST(AnimationTest, MistakesNameTheirLine) {
    const auto told = [](const std::string& xml) {
        try { return content::MakeAnimation(xml), std::string(); } catch (const std::exception& error) { return std::string(error.what()); }
    };
    EXPECT_EQ(told("<animation>\n<clip name=\"a\">\n<part pictur=\"x\"/>\n</clip></animation>"), "line 3: part has no pictur");
    EXPECT_EQ(told("<animation>\n<part/></animation>"), "line 2: part stands outside of clips");
    EXPECT_EQ(told("<animation><clip name=\"a\"><part clip=\"b\"/></clip></animation>"), "no clip b");
}

}    // namespace
