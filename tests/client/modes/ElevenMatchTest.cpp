// Eleven Match: who may play what, where somebody is missing, and what is believed of the lobby's chat.
#include "client/modes/eleven/ElevenMatch.h"

#include "client/framework/scene/ResidentManager.h"
#include "client/modes/eleven/ElevenRooms.h"
#include "client/modes/rooms/Campaigns.h"
#include "client/modes/rooms/LobbyChat.h"
#include "client/modes/rooms/LobbyIcon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Em.h"
#include "engine/data/Json.h"
#include "engine/device/Clock.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "tests/client/common/widgets/WithWidgets.h"
#include "tests/client/master/MasterTables.h"

using namespace TBElevenMatch;
using CSDEF::CARD::ROLE;
using Qm::WorkData::Work;

namespace {

// Work data is global, so each test leaves it empty for the next. The master tables are taken down
// by the base class afterwards.
struct ElevenMatches : MasterTables {
    void TearDown() override {
        Work::Init();
        MasterTables::TearDown();
    }
    static void know(const std::string& work) { Work::Import(ParseJson(work)); }
};

// A difficulty opens when the one before it is cleared and the player has reached its level. The
// easiest is open regardless: its row asks for level 50, yet level 9 is enough. The card level in
// the last column plays no part in the lock.
TEST_F(ElevenMatches, OpenDifficultiesOneAfterTheOther) {
    use("MasterEmMatch", "id\tem_match_group_id\tdifficulty\tunlock_user_level\tunlock_card_level\n1\t7\t1\t50\t1\n2\t7\t2\t10\t20\n3\t7\t3\t20\t40\n");
    const auto open = [](int level, int cleared) {
        know(R"({"User": {"Level": )" + std::to_string(level) + R"(}, "Mode": {"Em": {"Matches": {"1": {"EmId": 1, "EmMatchGroupId": 7, "ClearedDifficulty": )" + std::to_string(cleared) + "}}}}}");
        std::string all;
        for (const auto each : {DIFFICULTY::EASY, DIFFICULTY::NORMAL, DIFFICULTY::HARD}) all += GetLock(7, each).isOpen ? 'x' : '-';
        return all;
    };
    // A high level alone opens nothing beyond the first, since nothing has been cleared.
    EXPECT_EQ(open(99, 0), "x--");
    EXPECT_EQ(open(9, 1), "x--");
    EXPECT_EQ(open(10, 1), "xx-");
    // All three are cleared, but the hard one asks for level 20 and stays shut at 19.
    EXPECT_EQ(open(19, 3), "xx-");
    EXPECT_EQ(open(20, 2), "xxx");
    // The table has no row for group 8, and what was cleared in group 7 doesn't help.
    EXPECT_FALSE(GetLock(8, DIFFICULTY::NORMAL).isOpen) << "another event's";
}

TEST_F(ElevenMatches, RememberTheCardWhileThePlayerHasIt) {
    const auto card = [](std::uint64_t last, const char* cards, int captain) {
        // Starts from nothing, because later calls give the player fewer cards than earlier ones
        // did.
        Work::Init();
        know(std::string(R"({"User": {"Cards": )") + cards + R"(, "Decks": {"1": {"DeckId": 1, "CpPosIndex": )" + std::to_string(captain) + R"(, "Pos1UserCardId": 5, "Pos2UserCardId": 6, "Pos3UserCardId": 7}}}})");
        ROOMS.keepBrought({last});
        return TeamRooms::LoadCurrenUserCardId(ROOMS);
    };
    constexpr char ALL[] = R"({"5": {"CardId": 1}, "6": {"CardId": 1}, "7": {"CardId": 1}, "9": {"CardId": 1}})";
    // The choice falls through in steps: the remembered card if the player still has it, then the
    // captain's, then the first card of the deck that he has, and 0 if there is none. With only
    // card 7 left, both the remembered 8 and the captain 6 are passed over.
    EXPECT_EQ(card(9, ALL, 2), 9u);
    EXPECT_EQ(card(8, ALL, 2), 6u) << "the captain";
    // A captain's position of 0 names no place, as places count from 1, so the first card of the
    // deck is taken.
    EXPECT_EQ(card(8, ALL, 0), 5u);
    EXPECT_EQ(card(8, R"({"7": {"CardId": 1}})", 2), 7u);
    EXPECT_EQ(card(8, "{}", 2), 0u);
}

TEST_F(ElevenMatches, ShowWhereSomebodyIsMissing) {
    using enum TBnxMarkerObj::Type;
    // Goalkeeper and centre-back have the same rate of 30, so only their places tell them apart:
    // one place makes it crowded, two don't. The forward has a place but no rate, which must count
    // as nobody rather than as unknown.
    TBnxCardSelectBaseObj::Rates rates{.places = {{ROLE::GK, 1}, {ROLE::CB, 2}, {ROLE::CF, 1}}, .rates = {{ROLE::GK, 30}, {ROLE::CB, 30}}, .low = 20, .high = 50};
    EXPECT_EQ(rates.Of(ROLE::GK), Crowded);
    EXPECT_EQ(rates.Of(ROLE::CB), Available) << "two places share it";
    EXPECT_EQ(rates.Of(ROLE::CF), Empty) << "nobody wants to play there";
    // The widest limits an int can hold must not make a role look crowded or empty, nor upset the
    // comparison.
    rates.low = std::numeric_limits<int>::min(), rates.high = std::numeric_limits<int>::max();
    EXPECT_EQ(rates.Of(ROLE::GK), Available) << "the server has no limits";
}

TEST_F(ElevenMatches, SpreadWhoSharesARole) {
    UseAllOfTheGame();
    const auto points = NewObject("Points");
    // Each point carries role and number in its name, and the tag decides whether it counts. The
    // height and sideways place are used, the depth isn't.
    const auto point = [&](const char* name, Vec3 at, const char* tag = "TBnxRoleMarker") {
        const auto object = NewObject(name, points);
        object->Tag = tag;
        object->Place().SetPosition(at);
    };
    point("DummyMark_CB_0", {-10, 0, 0});
    point("DummyMark_CB_1", {10, 4, 0});
    point("DummyMark_GK_0", {1, 2, 0});
    point("DummyMark_CF_0", {9, 9, 0}, "");
    const RoleSpots spots(points);
    EXPECT_EQ(spots.GetRoleMarkerPos(ROLE::CB, 0, 2), (Vec2{-10, 0}));
    // Players are spread evenly between the two points of the role. The second of three stands at
    // the middle of (-10, 0) and (10, 4), which is (0, 2), and the first of two at the first point
    // itself.
    EXPECT_EQ(spots.GetRoleMarkerPos(ROLE::CB, 1, 3), (Vec2{0, 2}));
    // One player alone stands in the middle too; dividing by the number of gaps would mean
    // dividing by zero here.
    EXPECT_EQ(spots.GetRoleMarkerPos(ROLE::CB, 0, 1), (Vec2{0, 2}));
    // With a single point there is nothing to spread over, so the second goalkeeper stands where
    // the first does.
    EXPECT_EQ(spots.GetRoleMarkerPos(ROLE::GK, 1, 2), (Vec2{1, 2}));
    EXPECT_EQ(spots.GetRoleMarkerPos(ROLE::CF, 0, 1), (Vec2{})) << "that one isn't meant";
    const auto all = spots.Of(1);
    // All eleven places are listed, although points were set up for two roles only.
    ASSERT_EQ(all.size(), 11u);
    EXPECT_EQ(all.front().role, ROLE::CF);
    EXPECT_EQ(all.back().place, 1u);
}

TEST_F(ElevenMatches, BelieveTheChatServiceWhoSpeaks) {
    know(R"({"User": {"UserId": 5}})");
    // The sender comes from the chat service and the text from the player. An empty result means
    // that the message was ignored.
    const auto read = [](const char* sender, const char* text) {
        const auto exchange = LobbyChat::Read({sender, text});
        return exchange ? std::to_string(exchange->userId) + (exchange->isOn ? " on" : " off") : "";
    };
    EXPECT_EQ(read("7", R"({"type":"chat","username":"7","state":"1"})"), "7 on");
    EXPECT_EQ(read("7", R"({"type":"chat","username":"8","state":"1"})"), "7 on") << "he speaks for himself only";
    EXPECT_EQ(read("7", R"({"type":"chat","state":"2"})"), "7 off");
    // The largest number of 64 bits: read as a signed number or as a double it would be lost or
    // changed.
    EXPECT_EQ(read("18446744073709551615", R"({"type":"chat","state":"1"})"), "18446744073709551615 on");
    // A message without a sender is the service's own, and only there does the name in the text
    // say who has left.
    EXPECT_EQ(read("", R"({"type":"left","username":"7"})"), "7 off");
    // Ignored are a departure claimed by a player, a chat line without a sender, the player's own
    // line (he is 5), other types, a sender that is no number, and texts that are no JSON object
    // or whose type isn't a string.
    for (const auto& [sender, text] : std::initializer_list<std::pair<const char*, const char*>>{
             {"7", R"({"type":"left","username":"8"})"}, {"", R"({"type":"chat","username":"7","state":"1"})"}, {"5", R"({"type":"chat","state":"1"})"},
             {"7", R"({"type":"heartbeat"})"}, {"x", R"({"type":"chat","state":"1"})"}, {"7", "[1]"}, {"7", R"({"type":1})"}, {"7", "no json"}})
        EXPECT_EQ(read(sender, text), "") << sender << text;
}

struct ElevenWidgets : WithWidgets {
    void SetUp() override {
        WithWidgets::SetUp();
        NewObject("Resident")->Add<Qm::ResidentManager>();
        Clock::Drive(DateTime(2018, 9, 3, 6));         // 15:00 in Japan
        // Two campaigns have rows here, with names that come out as A and B; the strip test also
        // sends a third, 9, that has none.
        Qm::MasterDataContainer::Add({{"MasterString", MasterTables::table("key\tvalue\nA\tA\nB\tB\n")},
                                      {"MasterCampaign", MasterTables::table("id\tcampaign_name\tcampaign_icon_id\n1\tA\t0\n2\tB\t0\n")}});
    }
    void TearDown() override {
        // Clock and master data are global, so what SetUp put there has to be taken back.
        Clock::Release();
        Qm::MasterDataContainer::Clear();
    }
};

TEST_F(ElevenWidgets, CampaignsTakeTurnsFromTheirBeginningToTheirEnd) {
    const auto strip = Make(R"(<Object name="S" rect="fill"><TBnxCampaignManager baseImage="Base" campObjs="One; Two"/><Object name="Base"/>
        <Object name="One"><TBnxCampaignObj group="." iconImage="Icon" nameText="Name" timeText="Rest"/><CanvasGroup alpha="0"/><Object name="Icon"><Image/></Object><Object name="Name"><Text/></Object><Object name="Rest"><Text/></Object></Object>
        <Object name="Two"><TBnxCampaignObj group="." iconImage="Icon" nameText="Name" timeText="Rest"/><CanvasGroup alpha="0"/><Object name="Icon"><Image/></Object><Object name="Name"><Text/></Object><Object name="Rest"><Text/></Object></Object></Object>)");
    // The times in the reply and the one passed at the end are Japanese, nine hours ahead of the
    // clock driven in SetUp. Campaign 2, shown as B, runs from second 6 to 20, and campaign 1,
    // shown as A, until second 12.
    strip->Get<TBnxCampaignManager>()->Setup(Qm::WorkData::WorkUtil::LoadDebug<Qm::WorkData::Mode::Em::MatchWork>(R"({"StartDt": "2018-09-03 00:00:00", "EndDt": "2018-09-10 00:00:00", "Campaigns": {
        "1": {"CampaignId": 2, "StartDt": "2018-09-03 15:00:06", "EndDt": "2018-09-03 15:00:20"}, "2": {"CampaignId": 1, "StartDt": "2018-09-01 00:00:00", "EndDt": "2018-09-03 15:00:12"},
        "3": {"CampaignId": 9, "StartDt": "2018-09-01 00:00:00", "EndDt": "2018-09-09 00:00:00"}}})"), DateTime(2018, 9, 3, 15));
    std::string seen;
    for (int second = 0; second <= 24; ++second, Frames(64)) {
        // Half-faded names are left out, so a change from one to the other doesn't count as both
        // being seen.
        for (auto name : {"One", "Two"}) if (strip->Find(name)->Get<CanvasGroup>()->Alpha() > 0.9f) seen += strip->Find(name)->Find("Name")->Get<Text>()->GetText();
        if (!strip->Find("Base")->IsOn()) seen += '-';
    }
    // A is alone at first, then both take turns, and B is alone once A is over. The dashes come
    // when nothing is left to show and the base goes off too. Changes come a little after the
    // times given, so A is still seen after its end at 12.
    EXPECT_EQ(seen, "AAAAAAABBBAAAABBBBBBBBB--");
}

TEST_F(ElevenWidgets, MarkersAreSeenOnceItIsKnownWhoIsWanted) {
    const auto marker = Make(R"(<Object name="M" rect="60x76"><TBnxMarkerObj icon="Pin" shadow="Shadow"/><Object name="Shadow"><Image/></Object><Object name="Pin"><Image/></Object></Object>)");
    // The objects stay on and only their images are disabled, which is why IsEnabled is asked and
    // not IsOn.
    for (auto part : {"Pin", "Shadow"}) EXPECT_FALSE(marker->Find(part)->Get<Image>()->IsEnabled());
    marker->Get<TBnxMarkerObj>()->SetType(TBnxMarkerObj::Type::Empty);
    EXPECT_TRUE(marker->Find("Shadow")->Get<Image>()->IsEnabled());
}

TEST_F(ElevenWidgets, WhoLooksForAnotherCardTakesHisMarkAlong) {
    const auto icon = Make(R"(<Object name="I"><TBnxLobbyIcon cardView="Card" taken="Taken" free="Free" trade="Trade" teamName="Name" epMedal="Medal"/><Object name="Card"><Image/><CardView cardImage="."/></Object>
        <Object name="Taken"/><Object name="Free"/><Object name="Trade" active="false"/><Object name="Name"><Text/></Object><Object name="Medal"><Image/></Object></Object>)")->Get<TBnxLobbyIcon>();
    icon->Show({.userId = 7});
    icon->SetExchange(true);
    // The same player with new details: showing him again must not wipe his mark. Another userId
    // in the same place must, as the next lines check.
    icon->Show({.userId = 7, .usesItem = true});
    EXPECT_TRUE(icon->Exchange());
    icon->Show({.userId = 8});
    EXPECT_FALSE(icon->Exchange()) << "of who has his place at once";
}

}    // namespace
