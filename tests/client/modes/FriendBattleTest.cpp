// Battles between friends: codes, what first meetings bring, and what a followed player's team is worth.
#include "client/modes/friends/FriendBattle.h"

#include "client/framework/scene/CommonController.h"
#include "client/master/tables/Gacha.h"
#include "client/modes/friends/FriendLists.h"
#include "client/platform/Platform.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/StartMatch.h"
#include "engine/data/Json.h"
#include "tests/client/master/MasterTables.h"

using namespace FBDataManager;
using Qm::WorkData::Work;

namespace {

struct FriendBattles : MasterTables {
    void TearDown() override {
        Work::Init();
        MasterTables::TearDown();
    }
};

// With a dash, a code is found anywhere in the text, even inside longer numbers: 1234-5678 holds
// 234-567. Without one, the six digits must stand alone but for blanks and line ends. Two codes in
// one text give none, as it isn't clear which is meant.
TEST_F(FriendBattles, FindTheCodeInWhatWasCopied) {
    for (const auto& [text, code] : std::initializer_list<std::pair<const char*, const char*>>{
             {"123456", "123-456"}, {" 123456\r\n", "123-456"}, {"123-456", "123-456"}, {"いっしょに試合をしよう！\nルームコード：123-456", "123-456"},
             {"1234-5678", "234-567"}, {"123-456 654-321", ""}, {"12345", ""}, {"code 123456", ""}, {"", ""}})
        EXPECT_EQ(FindCode(text), code) << text;
}

// Without the managers that it makes.
struct Common : CommonController {
    COMPONENT(Common, CommonController)
    void OnCreated() override {}
    void OnStart() override {}
};
STORED(Common)

TEST_F(FriendBattles, TakeTheCodeOfALinkOnceAndTellNobody) {
    NewObject("Common")->Add<Common>();
    const auto follow = [](const char* link) {
        IntentPlugin::Launch(link);
        // The controller looks for a link when the app comes back, so the world is paused and
        // woken to make it look.
        World::Pause(true);
        World::Pause(false);
        return InviteCode;
    };
    // A link needs the dash, unlike a copied text, where 123456 alone would do.
    EXPECT_EQ(follow("jp.orvane.vmard://room_friend=123456"), "");
    EXPECT_EQ(follow("jp.orvane.vmard://room_friend=123-456"), "123-456");
    EXPECT_EQ(follow("jp.orvane.vmard://room_friend=654-321"), "123-456") << "the first one is still held";
    EXPECT_EQ(told.find("123-456"), told.npos);
    // The code and the link's leftovers are global and would be found by the next test.
    InviteCode.clear();
    IntentPlugin::ClearRoomFriend();
}

TEST_F(FriendBattles, CountFirstMeetings) {
    // Group 7 gives 30 for meetings 1 to 3 and 10 for meetings 4 to 10. The rows stand in the
    // wrong order on purpose, and group 8 must be left out.
    use("MasterReward", "id\treward_group_id\treward_range_start\treward_range_end\treward_cat_1_id\treward_num\n"
                        "1\t7\t4\t10\tEB\t10\n2\t7\t1\t3\tEB\t30\n3\t8\t1\t99\tEB\t5\n");
    const auto meetings = [](int left) {
        Work::Import(ParseJson(R"({"Mode": {"Fm": {"FirstMeetingRewardGroupId": 7, "RemainFirstMeetingBonusNum": )" + std::to_string(left) + "}}}"));
        const auto now = GetFirstMeetings();
        // The end of the last range is the number of meetings that bring something; the reply only
        // says how many remain.
        EXPECT_EQ(now.most, 10u);
        return std::pair(now.had, now.next ? now.next->Num : 0);
    };
    EXPECT_EQ(meetings(10), std::pair(0u, 30u));
    // 7 of 10 remain, so 3 are had, and the next one is the fourth, which falls in the range that
    // gives 10.
    EXPECT_EQ(meetings(7), std::pair(3u, 10u));
    EXPECT_EQ(meetings(0), std::pair(10u, 0u));
    // 10 - 12 would wrap around in unsigned numbers, so it has to stop at 0 had.
    EXPECT_EQ(meetings(12), std::pair(0u, 30u)) << "more than there are";
    // The rewards are sorted by range: the one for meetings 1 to 3 comes first although its row is
    // the second.
    EXPECT_EQ(GetRewards().front().RewardNum(), 30u);
}

// Their cards stand at the places in this order, and are at their first level.
std::uint32_t powerOf(std::initializer_list<int> cards) {
    std::string json;
    int place = 0;
    for (const int card : cards) {
        const std::string no = std::to_string(++place);
        // Places count from 1 and serve both as key and as PosIndex; each entry but the first
        // begins with a comma.
        json += (place > 1 ? ", \"" : "\"") + no + R"(": {"PosIndex": )" + no + R"(, "Card": {"Level": 1, "CardId": )" + std::to_string(card) + "}}";
    }
    Work::Import(ParseJson(R"({"Result": {"StartMatch": {"HomeTeam": {"FormationId": 1, "Cards": {)" + json + "}}}}}"));
    return FBFollowMatchBaseObj::GetDeckParam(Work::Result().StartMatch().HomeTeam());
}

// The skill of 1010 makes full-backs faster and more dangerous, by a hundredth each.
TEST_F(FriendBattles, CountWhatAFollowedTeamIsWorth) {
    UseAllOfTheGame();
    constexpr int PLAIN = 1003, SKILLED = 1010, PLAIN_VALUE = 1528, SKILLED_VALUE = 2552;
    EXPECT_EQ(powerOf({}), 0u);
    EXPECT_EQ(powerOf({PLAIN, PLAIN, PLAIN, PLAIN}), 4u * PLAIN_VALUE);
    // The skill reaches a plain full-back, who gains 2 + 3, and the skilled card itself, which
    // gains 6 + 6. Together that is 6112 + 5 + 2552 + 12 = 8681.
    EXPECT_EQ(powerOf({PLAIN, PLAIN, PLAIN, PLAIN, SKILLED}), 4u * PLAIN_VALUE + (2 + 3) + SKILLED_VALUE + (6 + 6));
    // A second card with the skill raises the same two full-backs again by the same amounts, so
    // the gains are added and not compounded: 6112 + 10 + 5104 + 24 = 11250.
    EXPECT_EQ(powerOf({PLAIN, PLAIN, PLAIN, PLAIN, SKILLED, SKILLED}), 4u * PLAIN_VALUE + 2 * (2 + 3) + 2u * SKILLED_VALUE + 2 * (6 + 6)) << "it counts twice";
}

}    // namespace
