// Small parts that screens place on their objects.
#include "client/common/Constants.h"
#include "client/common/cards/parts/OverSeaIcon.h"
#include "client/common/cards/parts/PosAptitudeGraph.h"
#include "client/common/cards/parts/Preferred.h"
#include "client/common/cards/parts/RadarChartScript.h"
#include "client/common/cards/parts/RarityStar.h"
#include "client/common/events/CommonCampaignInfo.h"
#include "client/common/events/ScrollFit.h"
#include "client/common/labels/ChatItemObj.h"
#include "client/common/labels/CostCoinPanel.h"
#include "client/common/labels/RestTime.h"
#include "client/common/labels/TextReplace.h"
#include "client/framework/scene/ResidentManager.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "engine/device/Clock.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "tests/client/common/widgets/WithWidgets.h"
#include "tests/client/master/MasterTables.h"

namespace {

// Builds small widgets from markup and checks what they show: texts by key, coins, remaining time,
// card strengths, campaign banners and scroll views. Tables go straight into the shared master
// data, and the clock is driven, so texts and remaining times are known beforehand. Banner adds a
// campaign widget with its whole tree on top of this. Tests set values through a component and
// read the result from its objects, passing frames where the work is spread over time.
struct Labels : WithWidgets {
    void SetUp() override {
        WithWidgets::SetUp();
        Clock::Drive(DateTime(2018, 9, 3, 6));
        use("MasterString",
            "key\tvalue\nA\tone\nB\ttwo\nTXT_SYS__MINUTE\t{0} min\nTXT_SYS__HOUR\t{0} h\nTXT_MT__00010\trest {0}\n");
    }
    // Clock and master data are shared by the whole program, so both are given back here.
    void TearDown() override {
        Clock::Release();
        Qm::MasterDataContainer::Clear();
    }
    static void use(const std::string& name, const std::string& source) {
        Qm::MasterDataContainer::Add({{name, MasterTables::table(source)}});
    }
    static const std::string& textOf(Ref<Object> object) { return object->Get<Text>()->GetText(); }
};

TEST_F(Labels, TextsFollowTheirIds) {
    const auto label = Make(R"(<Object name="L" rect="100x50"><Text/><TextReplace textKey="A"/></Object>)");
    const auto replace = label->Get<TextReplace>();
    Frames(1);
    EXPECT_EQ(textOf(label), "one");
    // A text set by hand survives the same key, because only a changed key writes the text again.
    label->Get<Text>()->SetText("other");
    replace->SetTextKey("A");
    EXPECT_EQ(textOf(label), "other");
    replace->SetTextKey("B");
    EXPECT_EQ(textOf(label), "two");
    // While the component is disabled, a new key leaves the text as it is.
    replace->SetEnabled(false);
    replace->SetTextKey("A");
    EXPECT_EQ(textOf(label), "two");
}

TEST_F(Labels, CoinsRunShort) {
    const auto panel = Make(R"(<Object name="P" rect="fill"><CostCoinPanel totalCoinText="Total" costCoinText="Cost"/>
        <Object name="Total" rect="fill"><Text/></Object><Object name="Cost" rect="fill"><Text/></Object></Object>)");
    const auto coins = panel->Get<CostCoinPanel>();
    struct Case { int cost, total; const char* shown; bool isShort, isFull; };
    // A cost is negative when coins are spent: -150 against 100 falls short. Zero has no sign. A
    // total of 99999999 already counts as full, and the last case would overflow an int if cost
    // and total were simply added.
    for (auto [cost, total, shown, isShort, isFull] : {Case{-150, 100, "-150", true, false},
                                                       {0, 100, "0", false, false},
                                                       {50, 100, "+50", false, false},
                                                       {0, 99999999, "0", false, true},
                                                       {2147483647, 2147483647, "+2147483647", false, true}}) {
        coins->SetCoinNum(cost, total);
        EXPECT_EQ(textOf(panel->Find("Cost")), shown);
        EXPECT_EQ(panel->Find("Cost")->Get<Text>()->GetColor() == Constants::Menu::Common::DEFAULT_MINUS_VALUE_COLOR,
                  isShort)
            << cost;
        EXPECT_EQ(coins->IsCoinShortage(), isShort) << cost;
        EXPECT_EQ(coins->IsCoinCounterStop(), isFull) << cost;
    }
}

TEST_F(Labels, RestTimeStartsAnew) {
    const auto label = Make(R"(<Object name="L" rect="fill"><Text/><RestTime text="."/></Object>)");
    const auto rest = label->Get<RestTime>();
    rest->ChangeDateEnd(Qm::HxTime::GetNowJST().AddSeconds(3600), true);
    EXPECT_EQ(textOf(label), "rest 1 h");
    // With true a running countdown gives way to the new one; with false, as below, it keeps going
    // and the end in 60 seconds is ignored.
    rest->ChangeDateEnd(Qm::HxTime::GetNowJST().AddSeconds(7200), true);
    EXPECT_EQ(textOf(label), "rest 2 h");
    rest->ChangeDateEnd(Qm::HxTime::GetNowJST().AddSeconds(60), false);
    Frames(70);
    EXPECT_EQ(textOf(label), "rest 2 h");
}

TEST_F(Labels, CardsShowTheirStrengths) {
    const auto chart = Make(R"(<Object name="C" rect="200x100"><RadarChartScript/></Object>)")->Get<RadarChartScript>();
    // Values are divided by the maximum of 100, so 25 becomes 0.25.
    chart->setChartData({50, 100, 25, 0, 100, 75}, 100);
    EXPECT_EQ(chart->getChartData(), (std::vector{0.5f, 1.f, 0.25f, 0.f, 1.f, 0.75f}));

    const auto graph = Make(R"(<Object name="G" rect="fill"><PosAptitudeGraph><aptitudeList><Item img="GK"/><Item img="CB"/></aptitudeList></PosAptitudeGraph>
        <Object name="GK"><Image/></Object><Object name="CB"><Image/></Object></Object>)");
    using enum CSDEF::CARD::ROLE_APPROPRIATENESS;
    const auto aptitudes = graph->Get<PosAptitudeGraph>();
    // GK was never given an aptitude, so its image stays off while CB's takes the colour for GOOD.
    aptitudes->SetAppropriateness(CSDEF::CARD::ROLE::CB, GOOD);
    EXPECT_FALSE(graph->Find("GK")->Get<Image>()->IsEnabled());
    EXPECT_EQ(graph->Find("CB")->Get<Image>()->GetColor(), Color::Bytes(0, 132, 255));
    EXPECT_EQ(aptitudes->GetAppropriateness(CSDEF::CARD::ROLE::CB), GOOD);
    // Numbers 0 and 14 are outside the real roles and have to give NONE without reaching past the
    // list.
    EXPECT_EQ(aptitudes->GetAppropriateness(CSDEF::CARD::ROLE(0)), NONE);
    EXPECT_EQ(aptitudes->GetAppropriateness(CSDEF::CARD::ROLE(14)), NONE);

    const auto stars = Make(R"(<Object name="S" rect="fill"><RarityStar content="Row" template="Row/Star"/>
        <Object name="Row" rect="fill"><Object name="Star"><Image/></Object></Object></Object>)");
    const auto shown = [&] {
        return std::ranges::count_if(stars->Find("Row")->Children(), [](auto& star) { return star->IsOn(); });
    };
    // The order matters: going from 3 to 1 has to switch stars off again, and 102 has to stop at
    // 5.
    for (const std::uint32_t rarity : {3u, 1u, 102u}) {
        stars->Get<RarityStar>()->SetDirectRarity(rarity, false);
        EXPECT_EQ(shown(), int(std::min(rarity, 5u))) << rarity;
    }

    const auto icon = Make(R"(<Object name="I" rect="fill"><OverSeaIcon objOverSea="O" objOverSea2="A"/><Object name="O"/><Object name="A"/></Object>)");
    // NONE switches off the whole object, so the next call has to switch it on again before an
    // icon can be seen.
    icon->Get<OverSeaIcon>()->SetDisp(OverSeaIcon::GLOBAL_TYPE::NONE);
    EXPECT_FALSE(icon->IsOn());
    icon->Get<OverSeaIcon>()->SetDisp(OverSeaIcon::GLOBAL_TYPE::ASIA);
    EXPECT_TRUE(icon->IsOn() && icon->Find("A")->IsOn() && !icon->Find("O")->IsOn());
}

struct Banner : Labels {
    Ref<Object> banner;

    void SetUp() override {
        Labels::SetUp();
        use("MasterCampaign", "id\tcampaign_name\tcampaign_icon_id\n1\tA\t0\n2\tB\t0\n");
        // The attributes name objects by their path below B, so renaming an object in this tree
        // means changing its path there too.
        banner = Make(
            R"(<Object name="B" rect="fill"><CommonCampaignInfo objTop="Top" objCampaignMain="Top/Main" objLimitTime="Top/Limit"
                imgCampaignIcon="Top/Main/Icon" txtCampaignText="Top/Main/Name" txtLimitTime="Top/Limit/Rest"/>
            <Object name="Top" rect="fill"><CanvasGroup/>
                <Object name="Main" rect="fill"><HorizontalGroup/><Object name="Icon"><Image/></Object><Object name="Name"><Text/></Object></Object>
                <Object name="Limit" rect="fill"><HorizontalGroup/><Object name="Rest"><Text/></Object></Object>
            </Object></Object>)");
    }
    float alpha() const { return banner->Find("Top")->Get<CanvasGroup>()->Alpha(); }
    const std::string& name() const { return textOf(banner->Find("Top/Main/Name")); }
};

TEST_F(Banner, CampaignsTakeTurnsAndRestWhileUnseen) {
    banner->Get<CommonCampaignInfo>()->setCampaignInfo({1, 2}, Alignment::MIDDLE_LEFT, false);
    int frames = 0;
    // All waits draw on one budget of 3000 frames, so the last check shows that none of them gave
    // up.
    const auto wait = [&](auto condition) { for (; frames < 3000 && !condition(); ++frames) Frames(1); };
    wait([&] { return alpha() > 0.5f; });
    EXPECT_EQ(name(), "one");
    const float before = alpha();
    // While the banner is off its fading has to pause, or 64 frames would carry alpha well away
    // from the value noted before.
    banner->SetActive(false);
    Frames(64);
    banner->SetActive(true);
    EXPECT_NEAR(alpha(), before, 0.21f);               // goes on where it stood
    wait([&] { return name() == "two"; });
    // The name changes while the banner is mostly faded out, so the player doesn't see the text
    // jump.
    EXPECT_LT(alpha(), 0.5f);
    wait([&] { return name() == "one"; });
    EXPECT_LT(frames, 3000);
}

TEST_F(Banner, OneCampaignStays) {
    banner->Get<CommonCampaignInfo>()->setCampaignInfo({2}, Alignment::MIDDLE_LEFT, true);
    Frames(10);
    // Without an end time the limit stays empty, and a lone campaign has no other to fade to.
    EXPECT_EQ(name() + textOf(banner->Find("Top/Limit/Rest")), "two");
    EXPECT_EQ(alpha(), 1);
    EXPECT_EQ(banner->Place().OffsetMax().x, 20);
    // The type is written out because campaigns can also be passed as work nodes, and bare empty
    // braces wouldn't say which list is meant.
    banner->Get<CommonCampaignInfo>()->setCampaignInfo(std::vector<std::uint32_t>(), Alignment::MIDDLE_LEFT, false);
    EXPECT_EQ(alpha(), 0);
}

TEST_F(Banner, CampaignsGoAtTheirEnd) {
    using Qm::WorkData::Common::CampaignWork;
    NewObject("Resident")->Add<Qm::ResidentManager>();
    const auto campaign = [](int id, int hour) {
        // Format takes doubled braces as plain ones. The end is Japanese time, nine hours ahead of
        // the driven clock: 6:00 there is 15:00 here, which leaves five minutes until 15:05.
        return Qm::WorkData::WorkUtil::LoadDebug<CampaignWork>(Format(R"({{"CampaignId":{0},"EndDt":"2018-09-03T{1}:05:00"}})", id, hour));
    };
    banner->Get<CommonCampaignInfo>()->setCampaignInfo({campaign(1, 15), campaign(2, 16)}, Alignment::MIDDLE_LEFT, false);
    Frames(64);
    EXPECT_EQ(name() + " " + textOf(banner->Find("Top/Limit/Rest")), "one rest 5 min");
    // It is now 16:00 in Japan: campaign 1 is over and campaign 2 has five minutes left.
    Clock::Drive(DateTime(2018, 9, 3, 7));
    Frames(3 * 64);
    // Three looks, 64 frames apart, make sure that the remaining campaign neither fades nor gives
    // way to the ended one.
    for (int second = 0; second < 3; ++second, Frames(64)) EXPECT_EQ(name() + std::to_string(alpha()), "two" + std::to_string(1.F)) << "the other one stays";
    // At 17:00 in Japan both have ended, so the banner disappears.
    Clock::Drive(DateTime(2018, 9, 3, 8));
    Frames(2 * 64);
    EXPECT_EQ(alpha(), 0);
}

TEST_F(Labels, ScrollViewsAreAsTallAsTheyNeedToBe) {
    // Content of 123.2 exceeds the limit of 100, so the view stops there and scrolls. Content of
    // 80.1 fits: the height is rounded up to 81, so nothing is cut off, and scrolling is switched
    // off.
    for (auto [content, preferred, scrolls] : {std::tuple{"123.2", 100.f, true}, {"80.1", 81.f, false}}) {
        const auto view = Make(R"(<Object name="V" rect="200x100"><LayoutElement/><ScrollView content="C"/><Object name="C" rect="top )" + std::string(content) + R"("/></Object>)");
        const auto scroll = view->Get<ScrollView>();
        view->Parent()->Get<Canvas>()->Start(ScrollFit::changeScrollHeightAndSize(scroll, 100));
        // The routine needs a few frames before the height is settled.
        Frames(6);
        EXPECT_EQ(view->Get<LayoutElement>()->PreferredHeight(), preferred);
        EXPECT_EQ(scroll->IsEnabled(), scrolls);
    }
}

}    // namespace
