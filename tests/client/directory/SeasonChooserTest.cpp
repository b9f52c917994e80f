/*
 * Builds a season chooser with its two arrows, hands it lists of seasons and taps the arrows like
 * a finger would. Show sets the seasons and the current one, a tap moves by one step, and each
 * step is told to the listener, which collects them for comparison. The state of the arrows has to
 * follow the place in the list.
 */
#include "client/directory/SeasonChooser.h"
#include "engine/ui/Button.h"
#include "tests/client/common/widgets/WithWidgets.h"

namespace {

struct SeasonChooserTest : WithWidgets {
    Ref<SeasonChooser> chooser;
    std::vector<int> steps;

    void SetUp() override {
        WithWidgets::SetUp();
        chooser = Make(R"(<Object name="S" rect="300x100"><SeasonChooser textSeason="Name" btnSeasonDown="Down" btnSeasonUp="Up"/><Object name="Name"><Text/></Object>
            <Object name="Down" rect="left 100"><Image/><Button clicked="OnClickChangeSeason -1"/></Object><Object name="Up" rect="right 100"><Image/><Button clicked="OnClickChangeSeason 1"/></Object></Object>)")->Get<SeasonChooser>();
        chooser->Changed.Add({chooser, [this](int step) { steps.push_back(step); }});
    }
    // One letter for each arrow, down first: "-" is hidden, "o" can be pressed, "x" is shown but
    // can't.
    std::string arrows() {
        std::string all;
        for (const auto name : {"Down", "Up"}) {
            const auto arrow = chooser->Owner()->Find(name);
            all += !arrow->IsOn() ? "-" : arrow->Get<Button>()->Interactable() ? "o" : "x";
        }
        return all;
    }
    std::uint32_t show(std::vector<std::uint32_t> seasons, std::uint32_t season) {
        chooser->Show(std::move(seasons), season);
        return chooser->Season();
    }
};

TEST_F(SeasonChooserTest, ArrowsLeadFromTheFirstToTheLast) {
    EXPECT_EQ(show({201901, 201902, 202001}, 201901), 201901u);
    EXPECT_EQ(arrows(), "xo");
    // Two taps reach the last season. The third meets a disabled arrow and isn't told as a step.
    for (int i = 0; i < 3; ++i) Tap({320, 200});
    EXPECT_EQ(chooser->Season(), 202001u);
    EXPECT_EQ(arrows(), "ox");
    Tap({80, 200});
    EXPECT_EQ(chooser->Season(), 201902u);
    EXPECT_EQ(steps, (std::vector{1, 1, -1}));
}

TEST_F(SeasonChooserTest, WhatIsntOnOfferBecomesTheLatest) {
    EXPECT_EQ(show({201902, 202001}, 201901), 202001u);
    EXPECT_EQ(show({201902}, 201901), 201902u);
    EXPECT_EQ(arrows(), "--");
    // With nothing on offer, the season asked for stays.
    EXPECT_EQ(show({}, 201901), 201901u);
    EXPECT_EQ(arrows(), "--");
}

}    // namespace
