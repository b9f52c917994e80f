// What the display shows of a match: names and numbers, the score, the radar.
#include "client/match/hud/MatchPanelMan.h"
#include "client/match/hud/ScoreDisplay.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/Pitch.h"
#include "engine/asset/AssetKind.h"
#include "engine/asset/Blueprint.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "tests/engine/InWorld.h"

using namespace match;
using namespace match::panel;
using defines::MatchHalf, defines::Side;

namespace {

// Two accounts and two teams of 18, with the players of both teams owned by user 7. The destructor
// ends the panels before MatchCommon, the opposite order of their start.
struct DisplayTest : InWorld {
    std::shared_ptr<data::MatchData> data = std::make_shared<data::MatchData>();

    DisplayTest() {
        MatchCommon::Init();
        MatchCommon::Common().Data = data;
        data->UserID = UserID(7);
        data->AccountData = {{UserID(7), "Taro", {}}, {UserID(8), "Jiro", {}}};
        data->TeamsData[0].TeamName = "<b>Home</b>", data->TeamsData[1].TeamName = "Away";
        // Cards are numbered 1 to 36 and names start again for each team, so card 23 of the away
        // team is P4, just as card 5 at home. User 8 gets no player, on which the account names
        // below depend.
        for (int i = 0; i < 36; ++i) {
            const auto card = std::make_shared<data::MatchCardData>(data::MatchCardData{.ID = CardID(i + 1), .PlayerName = "P" + std::to_string(i % 18)});
            data->CardData.push_back(card);
            data->TeamsData[std::size_t(i / 18)].PlayersData.push_back({.UserID = UserID(7), .CardID = card->ID, .Position = CSDEF::CARD::ROLE::GK});
        }
        data->Optimize();
        MatchPanelMan::Init();
    }
    ~DisplayTest() override {
        MatchPanelMan::Quit();
        MatchCommon::Quit();
    }
    // The text starts as a dash, so a name that the binder doesn't know can be told from one that
    // it fills with nothing.
    std::string Shown(const std::string& name) const {
        const auto text = NewObject(name)->Add<Text>();
        text->SetText("-");
        MatchPanelMan::Binder().BindValue(text->Owner());
        return text->GetText();
    }
};

TEST(TimeStrings, AddedTimeIsCountedByItself) {
    // Seconds count from the start of the half, and added minutes are rounded up: 2830 is 130 over
    // 2700, told as +2:10 and +3. The second half starts at 45:00, so 3305 is 90:00 and 605 more,
    // which makes +10:05 and +11.
    const struct { MatchHalf half; int seconds; const char *time, *added; } CASES[] = {
        {MatchHalf::First, 754, "12:34", "+0"},        {MatchHalf::First, 2700, "45:00", "+0"},
        {MatchHalf::First, 2701, "45:00(+0:01)", "+1"}, {MatchHalf::First, 2830, "45:00(+2:10)", "+3"},
        {MatchHalf::Second, 0, "45:00", "+0"},         {MatchHalf::Second, 3305, "90:00(+10:05)", "+11"}};
    for (auto& each : CASES) {
        const auto strings = TimeStrings::Of(each.half, each.seconds);
        EXPECT_EQ(strings.Time, each.time);
        EXPECT_EQ(strings.AdditionalTime, each.added);
    }
}

TEST_F(DisplayTest, NamesOfObjectsSayWhatTheyShow) {
    auto& binder = MatchPanelMan::Binder();
    binder.SetTargetPlayer({Side::Away, 4});
    binder.SetTargetNumber(12);
    // The number after a side counts from one, so Away3 is P2, while the 4 of the target player
    // counts from zero.
    const std::pair<const char*, const char*> CASES[] = {
        {"_Time", "00:00"}, {"_Number", "12"}, {"_AwayTeamName", "Away"}, {"_TeamName", "<b>Home</b>"}, {"_PlayerName", "P4"},
        {"_Away3PlayerName", "P2"}, {"_19PlayerName", "P4"}, {"_Nothing", "-"}, {"Label", "-"}, {"Label _Number", "-"}};
    for (auto& [name, shown] : CASES) EXPECT_EQ(Shown(name), shown) << name;
    // The index picks a word of the name, counted from zero: at 1 it is _Number, at 0 it was
    // Label.
    binder.SetTargetIndex(1);
    EXPECT_EQ(Shown("Label _Number"), "12");
    binder.SetTargetIndex(0);
    binder.RoledName = true;
    EXPECT_EQ(Shown("_PlayerAccountName"), "Taro(GK)");
    // RoledName is still on, but user 8 has no player whose role could be added.
    binder.SetTargetStamp(UserID(8), StampID(1));
    EXPECT_EQ(Shown("_PlayerAccountName"), "Jiro") << "none of the players is his alone";

    // A bound text follows the score by events until it is unbound; the 3 that comes afterwards
    // must leave the 2 standing.
    const auto score = NewObject("_AwayScore")->Add<Text>();
    binder.BindValue(score->Owner());
    MatchEventMan::GetInstance()->InvokeScoreChanged(Side::Away, 2);
    EXPECT_EQ(score->GetText(), "2");
    binder.UnbindValue(score->Owner());
    MatchEventMan::GetInstance()->InvokeScoreChanged(Side::Away, 3);
    EXPECT_EQ(score->GetText(), "2");
}

TEST_F(DisplayTest, LampsBeginAgainAfterTheRegularKicks) {
    const auto display = NewObject("Display");
    display->Attach(MakeTree(Data::Table{{"name", "Row"}}));
    std::string rows;
    // Each team gets a single lamp, so one kick each makes a round, and the next round has to use
    // the same lamps again.
    for (const std::string side : {"Our", "Their"}) {
        NewObject(side, display)->Add<Text>();
        for (const std::string kind : {"Off", "Failed", "Success"}) NewObject(side + kind, display)->Add<Image>();
        rows += (rows.empty() ? "" : ",") + (R"({"ScoreText":")" + side + R"(","ScoreLamps":[{"Off":")" + side + R"(Off","Failed":")" + side +
                                             R"(Failed","Success":")" + side + R"(Success"}]})");
    }
    const auto component = display->Add<MatchPanelPenaltyShootoutScoreComponent>();
    component->Fill(ParseJson(R"({"Scores":[)" + rows + "]}"), *display);
    Frames(1);
    const auto isLit = [&](const char* lamp) { return display->Find(lamp)->Get<Image>()->IsEnabled(); };
    const auto hub = MatchEventMan::GetInstance();
    hub->OnPenaltyShootoutKicked({Side::Home, 3}, true);
    hub->OnPenaltyShootoutKickerChanged({Side::Away, 3});
    EXPECT_TRUE(isLit("OurSuccess")) << "the other team has a kick left";
    hub->OnPenaltyShootoutKicked({Side::Away, 3}, false);
    EXPECT_TRUE(isLit("TheirFailed"));
    // Both have kicked by now, so the change of kicker begins a new round and puts the lamps out
    // before the next kick.
    hub->OnPenaltyShootoutKickerChanged({Side::Home, 4});
    EXPECT_FALSE(isLit("OurSuccess"));
    hub->OnPenaltyShootoutKicked({Side::Home, 4}, true);
    // Home scored in both rounds: the lamps start over, the count doesn't.
    EXPECT_EQ(display->Find("Our")->Get<Text>()->GetText(), "2");
}

}    // namespace
