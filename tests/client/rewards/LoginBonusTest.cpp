// Which log-in bonus comes next, and how long one goes on.
#include "client/net/HxTime.h"
#include "client/rewards/login/LoginBonusAgentController.h"
#include "client/rewards/login/LoginBonusHomeBaseObj.h"
#include "client/rewards/login/LongLoginBonusHomeBaseObj.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "engine/data/Json.h"
#include "engine/device/Clock.h"
#include "tests/support/DataFolder.h"

#include <gtest/gtest.h>

using Qm::LocalSaveData;

namespace {

struct LoginBonus : testing::Test {
    World world;
    DataFolder folder;

    ~LoginBonus() override { Qm::WorkData::Work::Init(); }

    static std::string next(bool flag, const std::string& bonus) {
        // Starts from empty data, or a bonus from an earlier call could remain.
        Qm::WorkData::Work::Init();
        Qm::WorkData::Work::Import(ParseJson(R"({"User":{"UserId":7)" + (bonus.empty() ? "" : R"(,"LoginBonus":)" + bonus) + "}}"));
        LocalSaveData::SaveLoginBonusFlag(flag);
        const std::string scene = LoginBonusAgentController::ChooseNext().scene;
        // The flag is used up by each choice, whichever scene comes out.
        EXPECT_FALSE(LocalSaveData::LoadLoginBonusFlag());
        return scene;
    }
};

TEST_F(LoginBonus, LeadsFromOneToTheNext) {
    EXPECT_EQ(next(false, R"({"LoginCnt":3,"LoginBonusId":12})"), "MainHome");
    EXPECT_EQ(next(true, ""), "MainHome");
    // The ordinary bonus goes first, and the special one is reached with LoginCnt 0. With LoginCnt
    // 3 but no LoginBonusId neither is shown, even if SpLoginBonusId is set.
    EXPECT_EQ(next(true, R"({"LoginCnt":3,"LoginBonusId":12,"SpLoginBonusId":5})"), "LoginBonusHome");
    EXPECT_EQ(next(true, R"({"LoginCnt":0,"LoginBonusId":12,"SpLoginBonusId":5})"), "SpLoginBonusHome");
    EXPECT_EQ(next(true, R"({"LoginCnt":3,"LoginBonusId":0,"SpLoginBonusId":5})"), "MainHome");
}

TEST_F(LoginBonus, ShowsAStampCardOnceToEachPlayer) {
    const std::string card = R"({"LoginCnt":1,"LoginBonusId":1,"LoginStampNo":1,"LoginStampRewardGroupId":7,"LoginStampProgress":4})";
    EXPECT_EQ(next(true, card), "LongLoginBonusHome");
    // Setting the parameters marks the card as shown. The mark outlasts the Init in next, so the
    // same card is passed over.
    LongLoginBonusHomeBaseObj::setLoginStampParams(LongLoginBonusHomeBaseObj::getLoginStampParams());
    EXPECT_EQ(next(true, card), "LoginBonusHome");
    // Changes just the player and leaves the card as it is, so the mark must belong to player 7.
    Qm::WorkData::Work::Import(ParseJson(R"({"User":{"UserId":8}})"));
    EXPECT_TRUE(LongLoginBonusHomeBaseObj::CanExecuteLoginStamp());
}

TEST_F(LoginBonus, TellsOfTomorrowOnlyIfItBringsSomething) {
    Qm::HxTime::SetServerOffsetMs(0);
    const DateTime start(2018, 9, 1, 3), end(2018, 9, 8, 3);
    const auto isOver = [&](DateTime japan, std::uint32_t day) {
        // The clock is driven in UTC, while the dates are in Japanese time, 9 hours ahead.
        Clock::Drive(japan.AddSeconds(-9 * 3600));
        return LoginBonusHomeBaseObj::isGetAllRewardsOrNoTime(day, start, end, 10);
    };
    // The bonus runs for 7 days, from 3:00 to 3:00, and has 10 rewards. On the 7th at 4:00 less
    // than 24 hours are left, so tomorrow brings nothing; on day 7 the 7 days are used up.
    EXPECT_FALSE(isOver({2018, 9, 3, 12}, 3));
    EXPECT_TRUE(isOver({2018, 9, 7, 4}, 3));           // its last day
    EXPECT_TRUE(isOver({2018, 9, 3, 12}, 7));          // as many days as it has
    EXPECT_TRUE(isOver({2018, 9, 3, 12}, 10));         // all rewards
    Clock::Release();
}

}    // namespace
