// The times that screens show, and the addresses that they open.
#include "client/common/Constants.h"
#include "client/common/DrxCommon.h"
#include "client/common/WebAddresses.h"
#include "client/net/BuildSettings.h"
#include "client/net/HxTime.h"
#include "client/net/ServerUrl.h"
#include "engine/device/Clock.h"
#include "engine/ui/Text.h"
#include "tests/client/master/MasterTables.h"

namespace {

// Checks the countdown texts, ages, periods and web addresses that screens use. The fixture drives
// the clock to a set time, so that times given relative to now lead to exact texts, and releases
// it afterwards. Countdowns run as routines on an object, and they advance as Frames passes.
struct RestTimes : MasterTables {
    void SetUp() override {
        MasterTables::SetUp();
        use("MasterString", "key\tvalue\nTXT_SYS__MINUTE\t{0} min\nTXT_SYS__HOUR\t{0} h\nTXT_SYS__DAY\t{0} d\n");
        Clock::Drive(DateTime(2018, 9, 3, 6));
    }
    void TearDown() override { Clock::Release(); MasterTables::TearDown(); }

    static DateTime in(double seconds) { return Qm::HxTime::GetNowJST().AddSeconds(seconds); }
};

TEST_F(RestTimes, CountDownAndTurnRed) {
    const auto screen = NewObject("Screen"), other = NewObject("Other");
    const auto text = screen->Add<Text>(), ignored = other->Add<Text>();
    DrxCommon common;
    screen->Get<Text>()->Start(common.showLimitTime(text, in(601.5), "rest {0}", 10));
    // Both calls share one DrxCommon, which runs one countdown at a time; the second ends without
    // touching its text.
    other->Get<Text>()->Start(common.showLimitTime(ignored, in(60)));
    EXPECT_EQ(text->GetText(), "rest 10 min");
    EXPECT_EQ(ignored->GetText(), "");
    EXPECT_EQ(text->GetColor(), Color());
    // These frames use up the 1.5 seconds above ten minutes. Under the limit of 10 the colour
    // changes as well.
    Frames(3 * 64);
    EXPECT_EQ(text->GetText(), "rest 9 min");
    EXPECT_NE(text->GetColor(), Color());

    screen->SetActive(false);                              // cut off: the next one may begin
    // A time already past shows 0 instead of a negative number.
    ignored->Start(common.showLimitTime(ignored, in(-5)));
    EXPECT_EQ(ignored->GetText(), "0 min");
    ignored->Start(common.showLimitTime(ignored, in(7200)));
    EXPECT_EQ(ignored->GetText(), "2 h");

    Clock::Drive(DateTime(2018, 9, 3, 18));                // a night in a pocket
    Frames(2 * 64);
    EXPECT_EQ(ignored->GetText(), "0 min");
}

TEST_F(RestTimes, AgesChangeOnTheBirthday) {
    // Today is 3 September 2018, so a birthday today counts in full and one tomorrow doesn't yet.
    EXPECT_EQ(DrxCommon::getAge(DateTime(1990, 9, 3)), 28);
    EXPECT_EQ(DrxCommon::getAge(DateTime(1990, 9, 4)), 27);
    // Both ends of a period belong to it.
    EXPECT_TRUE(DrxCommon::IsWithinPeriod(in(0), in(5)) && DrxCommon::IsWithinPeriod(in(-5), in(0)) &&
                !DrxCommon::IsWithinPeriod(in(1), in(5)));
    // The second text ends in a full-width space, which counts as blank too.
    EXPECT_TRUE(DrxCommon::IsNullOrWhiteSpace("") && DrxCommon::IsNullOrWhiteSpace(" \n　") &&
                !DrxCommon::IsNullOrWhiteSpace(" a"));
    EXPECT_FALSE(DrxCommon::IsEnoughParam(DrxCommon::CostType::None, 0));
    EXPECT_EQ(Told(), "costType is not set in IsEnoughParam:None ");
}

TEST(WebAddresses, AreWellFormed) {
    using namespace Constants;
    auto& told = Qm::Net::ServerUrl::OrvaneId;
    Qm::Net::BuildSettings::Instance().AccountUrl = "https://account.example/connect/";
    // An address without a query gets a question mark, and one that has a query gets an ampersand.
    // The address told by the server goes before the one in the settings.
    EXPECT_EQ(OrvaneId::GetOrvaneIdURL(OrvaneId::EntryState::Entry), "https://account.example/connect/?entry=1");
    told = "https://id.example/?a=b";
    EXPECT_EQ(OrvaneId::GetOrvaneIdURL(OrvaneId::EntryState::GetId), "https://id.example/?a=b&entry=0");
    // The address is shared state and would otherwise outlast this test.
    told.reset();
    EXPECT_EQ(Menu::Common::GetDetailHelpListUrlParam(12, 3) + " " + Menu::Common::GetDetailHelpListUrlParam(12, 0),
              "ids=12#3 ids=12");
}

}    // namespace
