// How a draw becomes a show, and what plates say of the next one.
#include "client/gacha/menu/GachaPlateTexts.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/gacha/show/GachaUtil.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Gacha.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/data/Json.h"
#include "engine/data/Random.h"
#include "tests/client/master/MasterTables.h"

using namespace CSDEF::GACHA;

namespace {

// Fills the master tables with two lotteries, 7 and 8, and what belongs to them. Tests then feed
// replies either to the play data of a show or to the work data that the plates read.
struct Draws : MasterTables {
    void SetUp() override {
        MasterTables::SetUp();
        use("MasterCard", "id\tcard_grade\tcard_rarity_id\tcard_series_id\tformation_id\n1\t40\t1\t0\t0\n2\t90\t5\t0\t7\n");
        use("MasterCardRarity", "id\tcard_rarity_id\tcard_series_id\tball_id\n1\t1\t0\t1\n4\t4\t0\t4\n5\t5\t0\t5\n");
        use("MasterSoundVoiceAnnouncer", "id\tname\tannouncer\tvariant\n1\tA\tvelmhorst\tjpn\n");
        use("MasterGacha", "id\tbillboard_tex\tconsume_num\tmax_play_count\tcount_per_lap\tlottery_counter_reset_cat\tlottery_counter_last_value\tcard_num\n"
                           "7\tstar\t300\t0\t5\t1\t8\t10\n8\t\t100\t5\t0\t0\t0\t1\n");
        // The row from grade 80 on gives its whole weight to one column, so the effect does not
        // hang on luck.
        use("MasterGachaEffect", "id\tgrade_cond\tprob_cat1\tprob_cat2\tprob_cat3\tprob_cat4\tprob_cat5\tprob_cat6\tprob_cat7\tprob_cat8\tprob_cat9\tprob_cat10\n"
                                 "1\t0\t0\t0\t0\t0\t0\t0\t0\t0\t0\t0\n2\t80\t0\t0\t0\t0\t0\t0\t0\t0\t1000\t0\n");
        // Lottery 7 costs 300: its first draw has 150 off, its second 400, more than the price.
        use("MasterGachaDiscount", "id\tgacha_id\tdiscount_counter_value\tdiscount_num\n1\t7\t1\t150\n2\t7\t2\t400\n");
        use("MasterGachaLottery", "id\tgacha_id\tis_first_counter\tlottery_counter_value\tleftup_caption1_blueprint_name\tleftup_caption1_priority\tleftup_caption1_num\t"
                                  "leftup_caption2_blueprint_name\tleftup_caption2_priority\tleftup_caption2_num\n"
                                  "1\t7\t0\t5\tstep\t3\t5\tsure\t7\t4\n2\t7\t1\t5\t\t0\t\t\t0\t\n3\t7\t0\t4\t\t0\t\t\t0\t\n");
    }
    void TearDown() override { Qm::WorkData::Work::Init(); MasterTables::TearDown(); }

    // Sets up the shared play data from a reply. The returned reference is to that one object, so
    // the next call changes what an earlier caller still holds.
    static GachaCommon::LocalPlayData& show(const std::string& reply, const GachaCommon::LotteryIds& captions = {}) {
        using Disp = Qm::WorkData::Result::Common::GachaDispWork;
        auto tree = std::make_shared<Qm::WorkData::WorkTree>();
        tree->dic = ParseJson(reply).As<Data::Table>();
        auto& data = GachaCommon::GetLocalPlayData();
        data.Setup(Disp{Qm::WorkData::WorkNode(tree)}, captions);
        return data;
    }
    // The text added at the end closes the four tables opened around the lottery.
    static void tell(const std::string& gacha) { Qm::WorkData::Work::Import(ParseJson(R"({"Mode":{"Gacha":{"Gachas":{"7":)" + gacha + "}}}}")); }
};

// Begins without a brace but ends with the one that closes the whole reply, so that tests can put
// further fields in front.
constexpr char TWO_CARDS[] = R"("TargetIndex":1,"GachaResults":{"1":{"Card":{"CardId":1}},"2":{"Card":{"CardId":2,"IsKira":true},"IsNewFormation":true}}})";

TEST_F(Draws, ThatAreStillToBeChosenNameCardsByTheirPlaces) {
    const auto& data = show(R"({"GachaId":7,"ShootBallId":4,"IsConfirmedRetryDlg":true,"RetryRestCnt":3,)" + std::string(TWO_CARDS), {1});
    ASSERT_EQ(data.rewardItemList.size(), 2u);
    // The reply has no user card ids while a retry is still possible, so the second card goes by
    // its place, counted from 0.
    EXPECT_EQ(data.rewardItemList[1].userCardId, 1u);
    EXPECT_EQ(data.rewardItemList[1].formIconType, GachaCommon::FormationIconType::New);
    EXPECT_EQ(data.rewardType, GachaCommon::RewardType::CardOnly);
    EXPECT_EQ(data.retryRestCnt, 3u);
    EXPECT_EQ(data.billboardName, "star");
    EXPECT_FALSE(data.shootIsKira) << "no staging has said how often balls shine";
    ASSERT_EQ(data.leftupCaptionList.size(), 2u);
    // Captions are sorted by priority: "sure" has 7 and comes before "step" with 3, though it
    // stands second in the table row.
    EXPECT_EQ(data.leftupCaptionList[0].blueprintName, "sure");
}

TEST_F(Draws, HideTheTopBallOnlyBehindALowerOne) {
    const auto ball = [](const std::string& balls) {
        const auto& data = show(R"({"ShootBallId":5,"Balls":{)" + balls + "}," + TWO_CARDS);
        // Copies both values out, since the next call of show() overwrites them.
        return std::pair(data.shootBallId, data.effectCat);
    };
    // The ball to shoot is 5. With 1, 3 and 5 at hand the show begins with 3, the highest below
    // it, and an effect goes with the change. Where 5 is alone it stays, without an effect.
    EXPECT_EQ(ball(R"("1":{"BallId":1,"Prob":5},"3":{"BallId":3,"Prob":5},"5":{"BallId":5,"Prob":1})"), std::pair(3u, GACHA_EFFECT_CAT::VOICE_WHITEOUT_1));
    EXPECT_EQ(ball(R"("5":{"BallId":5,"Prob":1})"), std::pair(5u, GACHA_EFFECT_CAT::NONE));
    // There are no balls here and the target index lies past the single result. One reward that is
    // no card is enough for ItemMixed.
    EXPECT_EQ(show(R"({"ShootBallId":5,"TargetIndex":9,"GachaResults":{"1":{"Reward":{"RewardCat1":2}}}})").rewardType, GachaCommon::RewardType::ItemMixed);
}

TEST_F(Draws, ComeTrueAsOftenAsTheyShould) {
    // A fixed seed makes the number of hits the same in each run.
    Random::Shared() = Random(5);
    int hits = 0;
    for (int i = 0; i < 2000; ++i) {
        // The ends must hold exactly: a chance of 0 does not hit even once, one of 100 in 100 does
        // not miss.
        EXPECT_FALSE(gacha::GachaUtil::Lottery(0, 100));
        EXPECT_TRUE(gacha::GachaUtil::Lottery(100, 100));
        hits += gacha::GachaUtil::Lottery(30, 100);
    }
    EXPECT_NEAR(hits, 600, 60);
}

TEST_F(Draws, CostWhatTheNextOneIsWorth) {
    // The counters tell what has been drawn, while the price and number are those of the next
    // draw: discount row 1 makes 300 - 150 = 150, and the number is 4 + 1 = 5.
    tell(R"({"GachaId":7,"FirstDiscountCnt":0,"LotteryCnt":4,"FirstLotteryCnt":4})");
    EXPECT_EQ(gacha::PriceOf(7), 150u);
    EXPECT_EQ(gacha::CountOf(7).number, 5);
    EXPECT_FALSE(gacha::CountOf(7).isOver);
    // Captions also belong to the next draw, so the row with counter value 5 is taken and not the
    // one with 4.
    EXPECT_EQ(GachaCommon::GetGachaLotteryIds(Qm::WorkData::Work::Mode().Gacha().Gachas()[7]), GachaCommon::LotteryIds{1});
    tell(R"({"FirstDiscountCnt":1,"LotteryCnt":7})");
    EXPECT_EQ(gacha::PriceOf(7), 0u) << "more off than it costs";
    // The next draw would be number 8, which reaches lottery_counter_last_value.
    EXPECT_TRUE(gacha::CountOf(7).isOver);
    tell(R"({"FirstDiscountCnt":2})");
    // There is no discount row for a third draw, so the full price is back.
    EXPECT_EQ(gacha::PriceOf(7), 300u);
    // A lottery with a limit on plays counts down instead, and a negative number stands for the
    // plays left.
    EXPECT_EQ(gacha::CountOf(8).number, -5) << "none drawn yet, five left";
}

}    // namespace
